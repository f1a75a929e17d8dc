#pragma once

#include "engine/ui/Button.h"
#include "game/progression/upgrades/UpgradeRow.h"

namespace game {

class LevelBar;

// A row with one counter of levels, each for money or for gems. They raise by turns how much somebody carries
// or something holds, and how fast it is; a bar for each shows what has come of it.
class LevelTrackRow : public UpgradeRow {
 public:
  engine::Ref<LevelBar> stackBar;
  engine::Ref<LevelBar> speedBar;
  engine::Ref<engine::Label> levelText;
  engine::Ref<engine::Button> cashUpgradeButton;
  engine::Ref<engine::Button> gemUpgradeButton;
  engine::Ref<engine::Label> cashUpgradePriceText;
  engine::Ref<engine::Label> gemUpgradePriceText;
  engine::Ref<engine::SceneObject> checkImgObj;  // there is nothing left to buy
  engine::Ref<engine::Label> infoText;           // which says so
  engine::Ref<engine::SceneObject> lockObj;      // there is nothing to buy yet

  static engine::FieldList<LevelTrackRow> Fields();
  static engine::HandlerList Handlers();

  void OnCashUpgradeClick() { BuyLevel(CurrencyType::Money); }
  void OnGemUpgradeClick() { BuyLevel(CurrencyType::Gem); }
  // As if the player had pressed the button that sells what is next here for money.
  virtual void PressUpgrade() { OnCashUpgradeClick(); }
  // Empty until it knows whom it is about.
  std::string Id() const { return HasData() ? GetTrack().id : ""; }
  void CheckAffordable() override;
  bool HasAffordable() const override { return IsForSale(*cashUpgradeButton); }

  void OnEnabled() override;

 protected:
  struct Track {
    std::string id;
    int level;
    int lastLevel;
    int stackLevel;
    int speedLevel;
    int cashPrice;  // of the next level
    int gemPrice;

    bool IsComplete() const { return level >= lastLevel; }
  };
  static bool IsForSale(const engine::Button& button) {
    return button.Interactable && button.Owner().IsActiveSelf();
  }
  template <class Data>
  static Track TrackOf(const Data& data) {
    const int level = data.CurrentLevel();
    return {.id = data.ID(),
            .level = level,
            .lastLevel = data.TotalLevel(),
            .stackLevel = data.StackLevel(),
            .speedLevel = data.SpeedLevel(),
            .cashPrice = level < data.TotalLevel() ? data.UpgradePrice()[level] : 0,
            .gemPrice = data.GetGemUpgradePrice()};
  }
  // How the analytics call what is bought here.
  struct LogNames {
    std::string type;
    std::string name;
    std::string choice;
  };

  virtual bool HasData() const = 0;
  virtual Track GetTrack() const = 0;
  virtual bool IsUnlocked() const = 0;
  virtual std::string PerfectKey() const = 0;  // what is said when there is nothing left to buy
  virtual LogNames GetLogNames() const = 0;
  // One level more, which is saved.
  virtual void RaiseLevel() = 0;
  // What it means to whoever has it.
  virtual void ApplyLevel() {}
  virtual engine::SceneObject* Target() const = 0;

  virtual void CheckIsUnlockedOrNot();
  void ShowLevels();
  // A level, or what comes before the first. False when the player can't pay.
  bool Sell(const std::string& what, const LogNames& names, CurrencyType currency, int price,
            std::function<void()> grant) const;

 private:
  void BuyLevel(CurrencyType currency);
};

}  // namespace game
