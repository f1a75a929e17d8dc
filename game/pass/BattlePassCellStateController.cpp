#include "game/pass/BattlePassCellStateController.h"

#include "engine/base/Text.h"
#include "engine/scene/Settings.h"
#include "framework/BvDebug.h"
#include "game/growth/GrowthProperties.h"
#include "game/pass/BattlePassRewardSpriteDataSo.h"
#include "game/pass/BattlePassUiManager.h"
#include "game/popups/UIManager.h"
#include "game/terms/PopUpType.h"
#include "game/texts/Wording.h"

namespace game {
namespace {

using enum BattlePassRewardType;
using Texts = LocalizationHelperBase;

const engine::Registered<BattlePassCellStateController> registeredBattlePassCellStateController;

const engine::Color kBright{1, 1, 1, 1};
const engine::Color kDim{0.85f, 0.84f, 0.88f, 1};

const BattlePassRewardSpriteDataSo& Pictures() {
  static const auto pictures = engine::LoadSettings<BattlePassRewardSpriteDataSo>("pass-rewards");
  return pictures;
}

std::string TextOf(BattlePassRewardType type, int value) {
  switch (type) {
    case HEAD: return Texts::GetText("Hat_" + std::to_string(value));
    case OUTFIT: return Texts::GetText("Outfit_" + std::to_string(value));
    case PET: return Texts::GetText("Pet_" + std::to_string(value));
    case OUTFIT_BOX: return engine::Format("{0} x{1}", Texts::GetText("WardrobeBox"), value);
    case PET_BOX: return engine::Format("{0} x{1}", Texts::GetText("PetBox"), value);
    case STACK_UPGRADE: return engine::Format("{0} +{1}", Texts::GetText("All_Talents_3"), value);
    case MOVE_SPEED: return engine::Format("{0}{1}%", Texts::GetText("All_Talents_1"), value);
    default: return engine::Format("{0:N0}", value);
  }
}

}  // namespace

engine::FieldList<BattlePassCellStateController> BattlePassCellStateController::Fields() {
  using Cell = BattlePassCellStateController;
  return engine::Fields<&Cell::background, &Cell::rewardIcon, &Cell::rewardText, &Cell::claimBtn,
                        &Cell::claimableObj, &Cell::claimedIcon, &Cell::lockedIcon, &Cell::buffTip,
                        &Cell::isPremium>();
}

BattlePassRewardType BattlePassCellStateController::Type() const {
  return isPremium ? rewardData->PremiumRewardType : rewardData->F2PRewardType;
}
int BattlePassCellStateController::Value() const {
  return isPremium ? rewardData->PremiumRewardValue : rewardData->F2PRewardValue;
}

void BattlePassCellStateController::SetIndex(int level) {
  rewardData = BattlePassRewardTrackConfigTable::Instance().GetRewardTrack(level - 1);
  Owner().SetActive(rewardData && rewardData->Of(isPremium).type != NONE);
  if (Owner().IsActiveSelf()) SetContent();
}

void BattlePassCellStateController::SetContent() {
  Wording::Put(*rewardText,
               [reward = rewardData->Of(isPremium)] { return TextOf(reward.type, reward.value); });
  const auto picture = Pictures().GetIconData(Type(), Value());
  if (!picture || !picture->icon) {
    return framework::BvDebug::LogErrorFormat("BattlePass", "Get battlePass icon error {0} {1}", Type(),
                                              Value());
  }
  rewardIcon->Show(picture->icon);
  if (picture->size <= 0) return;
  engine::Rect& place = rewardIcon->Place();
  place.Position.y += static_cast<float>(picture->y_offset);
  place.Size = glm::vec2(static_cast<float>(picture->size));
}

void BattlePassCellStateController::SetState(BattlePassCellState newState, int gap) {
  expGap = gap;
  const bool isBought = !isPremium || PlayerPrefsProperties::HasBattlePassPremium();
  state = isBought ? newState : BattlePassCellState::locked;
  buffTip->Owner().SetActive(false);
  lockedIcon->SetActive(!isBought);
  claimedIcon->SetActive(state == BattlePassCellState::claimed);
  claimableObj->SetActive(state == BattlePassCellState::unlocked);
  const bool isBright = state == BattlePassCellState::unlocked || expGap < 0;
  if (!plainTint_) plainTint_ = background->Tint;
  background->Tint = isBright ? *plainTint_ : *plainTint_ * kDim;  // its fade belongs to the button
  rewardIcon->FadeTo(isBright ? kBright : kDim);
}

void BattlePassCellStateController::OnClaimClicked() {
  BattlePassUiManager* popup = BattlePassUiManager::Instance();
  if (!popup || popup->IsPlayingLevelUpAnim()) return;
  state == BattlePassCellState::unlocked ? popup->GetAllReward() : OpenToolTip();
}

void BattlePassCellStateController::OpenToolTip() const {
  UIManager* interface = UIManager::Instance();
  switch (Type()) {
    case HEAD:
    case OUTFIT:
    case PET:
      return interface->OpenCustomizePreviewPopup(Type(), static_cast<float>(Value()),
                                                  static_cast<float>(expGap), isPremium);
    case OUTFIT_BOX: return interface->OpenPopUp(PopUpType::WardrobeBoxDropRate);
    case PET_BOX: return interface->OpenPopUp(PopUpType::PetBoxDropRate);
    case STACK_UPGRADE: return ShowBuffTip("BattlePass_StackTip");
    case MOVE_SPEED: return ShowBuffTip("BattlePass_SpeedTip");
    default: break;
  }
}

// Another press hides it, and so does whatever shows the levels anew.
void BattlePassCellStateController::ShowBuffTip(const char* text) const {
  const bool isShown = buffTip->Owner().IsActiveSelf();
  BattlePassUiManager::Instance()->TryInvokeOnPannelRefresh();
  Wording::Put(*buffTip, text, Value());
  buffTip->Owner().SetActive(!isShown);
}

}  // namespace game
