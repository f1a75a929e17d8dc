#pragma once

#include <memory>

#include "game/progression/upgrades/LevelTrackRow.h"

namespace game {

class AnimalMachineData;

// The levels of an animal or a machine.
class UpgradePanelElementV3 : public LevelTrackRow {
 public:
  using Data = std::shared_ptr<AnimalMachineData>;

  static auto Fields() { return LevelTrackRow::Fields() + engine::NoFields<UpgradePanelElementV3>(); }

  void Init(const Data& data);

 protected:
  bool HasData() const override { return upgradeData != nullptr; }
  Track GetTrack() const override;
  bool IsUnlocked() const override;
  std::string PerfectKey() const override;
  LogNames GetLogNames() const override;
  void RaiseLevel() override;
  void ApplyLevel() override;
  engine::SceneObject* Target() const override;
  engine::IconRef GetPortrait(const InGameDataManager& pictures) const override;

 private:
  Data upgradeData;
};

}  // namespace game
