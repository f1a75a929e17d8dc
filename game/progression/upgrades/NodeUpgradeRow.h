#pragma once

#include <memory>

#include "game/progression/upgrades/UpgradeRow.h"
#include "game/terms/UpgradeCategory.h"

namespace game {

struct MapUpgradeConfigData;

enum class UpgradeTrack { Stack, Speed };

// A row for the upgrades of a node, or of the player himself, as the store's table lists them: how much he or
// it holds gets better step by step, and apart from that how fast he or it is. A step costs money or a video.
class NodeUpgradeRow : public UpgradeRow {
 public:
  using Data = std::shared_ptr<MapUpgradeConfigData>;

  engine::Ref<engine::Label> lockedText;  // why nothing is sold yet

  static engine::FieldList<NodeUpgradeRow> Fields();

  const Data& UpgradeData() const { return upgradeData; }
  UpgradeCategory Category() const;

  // What a step is paid with: in a live event with its energy, but not for the player himself.
  static CurrencyType CurrencyFor(const MapUpgradeConfigData& data);

  bool HasAffordable() const override;

  // As if the player had pressed the button that sells the next step.
  virtual void PressUpgrade(UpgradeTrack track) = 0;

 protected:
  void SetUp(const Data& data);
  bool IsPlayer() const { return Category() == UpgradeCategory::Player; }
  bool IsUnlocked() const;

  // ---- a track, and how far the player has come on it
  bool Has(UpgradeTrack track) const { return !Prices(track).empty(); }
  int Level(UpgradeTrack track) const;
  int LastLevel(UpgradeTrack track) const { return static_cast<int>(Prices(track).size()); }
  bool IsMax(UpgradeTrack track) const { return Level(track) >= LastLevel(track); }
  // Of the next step, which there must be. Below 0 it is a video.
  int Price(UpgradeTrack track) const { return Prices(track)[Level(track)]; }
  CurrencyType Currency() const { return CurrencyFor(*upgradeData); }
  bool CanAfford(UpgradeTrack track) const;
  // What a level is worth: how much is carried, or how many times as fast it goes.
  std::string ValueText(UpgradeTrack track, int level) const;
  // With what the next step makes of it, where it is to be seen.
  void PutLevel(engine::Label& label, UpgradeTrack track, bool isNextShown = false) const;
  void PutPrice(engine::Label& label, UpgradeTrack track) const;

  // Sells the next step, which counts at once. False when it can't be paid.
  bool Upgrade(UpgradeTrack track, Purchase step);
  // What a video has paid for.
  static Purchase Free() { return {}; }
  // Who or what became better.
  engine::SceneObject* Target() const;

  // ---- for the analytics
  std::string GetLogItemType(UpgradeTrack track) const;
  std::string GetLogItemName(UpgradeTrack track) const;
  std::string GetLogChoice(UpgradeTrack track) const;

  engine::IconRef GetPortrait(const InGameDataManager& pictures) const override;

 private:
  const std::vector<int>& Prices(UpgradeTrack track) const;
  void SaveLevel(UpgradeTrack track, int level);
  void Apply(UpgradeTrack track);

  Data upgradeData;
};

}  // namespace game
