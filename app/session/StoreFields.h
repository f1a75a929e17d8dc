#pragma once

#include <string>
#include <vector>

#include "engine/walk/Footprint.h"

namespace engine {
class SceneObject;
}
namespace game {
class ResourceProcessor;
}

namespace app {

// The stretches of ground on which something happens to the player, as they lie now, and what is wrong with
// them: a sentence for each fault.
class StoreFields {
 public:
  StoreFields();

  // Where he pays, loses his goods or sees a film, though he stands at something else.
  std::vector<std::string> FindTakersBesideOthers() const;
  // Where he buys a bin, though he has stopped at something else as soon as he was near enough.
  std::vector<std::string> FindBinsAtEdges() const;
  // Where he loses what he carries, though he trades, or has run on a little beside his cash.
  std::vector<std::string> FindBinsBesideOthers() const;
  // Where a pet shows him what it brings, though he pays or trades.
  std::vector<std::string> FindPetsBesideFields() const;
  // Where he is still given goods, though he is at another station.
  std::vector<std::string> FindOverlaps() const;
  // Where he is given goods on his way to others, and has no hands for those any more.
  std::vector<std::string> FindSourcesOnWays() const;
  // Where he loses what he carries when he is held up for a moment.
  std::vector<std::string> FindBinsOnWays() const;

 private:
  struct Field {
    const engine::SceneObject* place;
    engine::Footprint ground;
    std::string name{};
    std::string key{};                                 // of the node that it belongs to
    const game::ResourceProcessor* station = nullptr;  // none where no goods change hands
    int itemId = -1;

    bool IsSource() const;
    bool IsTaker() const;  // of something that the player hasn't come to give
    bool SellsBin() const;
    bool IsServedTill() const;
    bool IsPlot() const;
    // Whoever wants something here doesn't want what that one gives.
    bool IsApartFrom(const Field& source) const;
  };

  template <class Fits>
  const Field* FindNext(const Field& from, const Fits& fits) const;
  std::vector<const Field*> FindStarts(const Field& source) const;
  static bool LeadsThrough(const std::vector<glm::vec2>& way, const Field& field, const Field& start,
                           const Field& end);

  std::vector<Field> fields_;
};

}  // namespace app
