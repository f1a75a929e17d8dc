#pragma once

#include <optional>

#include "game/stage/MonoInstance.h"
#include "game/tables/GameItemMap.h"

namespace game {

// The catalogue of hats, outfits and pets, by their ids. The game begins with those that come with it,
// `content/assets/Head_ID.asset`, `Outfit_ID` and `Pet_ID`.
class CustomizeManager : public MonoInstance<CustomizeManager> {
 public:
  static engine::FieldList<CustomizeManager> Fields() { return {}; }

  // ---- none for an id that isn't known
  engine::TemplateRef GetHeadModelRef(int id) const;
  engine::TemplateRef GetOutfitModelRef(int id) const;
  engine::TemplateRef GetPetModelRef(int id) const;
  engine::TemplateRef GetPetPreviewModelRef(int id) const;  // only its looks
  engine::IconRef GetHeadIconRef(int id) const;
  engine::IconRef GetOutfitIconRef(int id) const;
  engine::IconRef GetPetIconRef(int id) const;

  // ---- the ids of all that there is, the rarest first
  std::vector<int> GetHeadRarityOrder() const;
  std::vector<int> GetOutfitRarityOrder() const;
  std::vector<int> GetPetRarityOrder() const;

  void OnCreated() override;
  void OnStart() override;

 private:
  // Live events bring items that didn't come with the game.
  void CheckRemoteSkins();
  void CheckRemotePets();

  std::optional<GameItemMap<HeadItem>> headItemMap;
  std::optional<GameItemMap<OutfitItem>> outfitItemMap;
  std::optional<GameItemMap<PetItem>> petItemMap;
};

}  // namespace game
