#pragma once

namespace game {

class ResourceProcessor;

// Whom a station serves: somebody who brings goods or fetches them.
class IStationWorker {
 public:
  virtual ~IStationWorker() = default;
  // He brings goods to a machine, rather than fetch its product.
  virtual bool IsFillingFoodProcessor() const = 0;
  // It is his turn. When he is done he calls ResourceProcessor::RemoveWorker.
  virtual void HandleProcessor(ResourceProcessor& station) = 0;
};

}  // namespace game
