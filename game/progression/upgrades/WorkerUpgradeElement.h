/*
 * Puts hiring on top of the level track that LevelTrackRow brings along. The cash and the gem
 * button end in the same Hire and differ only in the currency they hand over, while the third
 * button has a handler of its own. Through the overrides the base class learns whether there is a
 * worker in the row at all and whether he is unlocked.
 */
#pragma once

#include <memory>

#include "game/progression/upgrades/LevelTrackRow.h"

namespace game {

class HRWorkerData;
class RvButtonUI;

// Somebody whom the store can hire, and then the levels of his.
class WorkerUpgradeElement : public LevelTrackRow {
 public:
  using Data = std::shared_ptr<HRWorkerData>;

  engine::Ref<engine::Button> cashUnlockButton;
  engine::Ref<engine::Button> gemUnlockButton;
  engine::Ref<RvButtonUI> rvUnlockButton;  // in place of money
  engine::Ref<engine::Label> cashUnlockPriceText;
  engine::Ref<engine::Label> gemUnlockPriceText;
  engine::Ref<engine::Label> lockedText;
  engine::Ref<engine::Image> lockedIcon;
  engine::Ref<engine::SceneObject> hireHint;  // on whom the player is led to

  static engine::FieldList<WorkerUpgradeElement> Fields();
  static engine::HandlerList Handlers();

  void Init(const Data& data);
  void PressUpgrade() override;
  void CheckAffordable() override;
  bool HasAffordable() const override {
    // The base answers for its own part first, and the cash button is looked at only if that says
    // no. The gem button has no say here.
    return LevelTrackRow::HasAffordable() || IsForSale(*cashUnlockButton);
  }
  bool IsPointedAt() const override { return hireHint->IsActiveSelf(); }

  void OnCashHireClick() { Hire(CurrencyType::Money); }
  void OnGemHireClick() { Hire(CurrencyType::Gem); }
  void OnRVHireClick();

  void OnCreated() override;

 protected:
  // An empty pointer, as the row starts with, counts as no data.
  bool HasData() const override { return workerData != nullptr; }
  Track GetTrack() const override;
  bool IsUnlocked() const override;
  std::string PerfectKey() const override { return "PerfectWorker"; }
  LogNames GetLogNames() const override;
  void RaiseLevel() override;
  engine::SceneObject* Target() const override;
  engine::IconRef GetPortrait(const InGameDataManager& pictures) const override;
  void CheckIsUnlockedOrNot() override;

 private:
  void Hire(CurrencyType currency);
  static bool IsToBeMet();  // by the player, who sees him come into the store
  void UnlockWorker();
  void ShowHireButtons(bool isShown);
  void ShowWhatIsMissing();
  LogNames GetHireLogNames() const;
  void OnHired();

  Data workerData;
};

}  // namespace game
