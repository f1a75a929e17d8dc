#include "game/liveevents/LiveEventResultPopup.h"

#include <algorithm>

#include "engine/base/Text.h"
#include "engine/scene/Blueprint.h"
#include "engine/ui/Rect.h"
#include "framework/EventCenter.h"
#include "game/liveevents/FinalRank.h"
#include "game/popups/PopupEvents.h"
#include "game/popups/UIManager.h"
#include "game/texts/LocalizationHelperBase.h"
#include "game/wallet/CurrencyFlyIns.h"
#include "game/wardrobe/WardrobeItem.h"

namespace game {
namespace {

using Texts = LocalizationHelperBase;

const engine::Registered<LiveEventResultPopup> registeredLiveEventResultPopup;

constexpr int kLastShownRank = 499;

void LetFly(CurrencyType type) {
  framework::EventCenter::PostEvent(OnDelayCurrencyUpdateAnim{.IsDelayAnim = false, .CurrencyType = type});
  if (auto* flyIns = CurrencyFlyIns::Instance()) flyIns->PlayCollectCurrencyAnim(type);
}

}  // namespace

engine::FieldList<LiveEventResultPopup> LiveEventResultPopup::Fields() {
  using Popup = LiveEventResultPopup;
  return LiveEventBasePopup::Fields() +
         engine::Fields<&Popup::rankingText, &Popup::rewards, &Popup::outfitObj, &Popup::outfitRewardIcon,
                        &Popup::headObj, &Popup::headRewardIcon, &Popup::gemRewardObj, &Popup::gemRewardText,
                        &Popup::moneyRewardObj, &Popup::moneyRewardText>();
}

void LiveEventResultPopup::ShowPopUp(const LiveEventResult& result, engine::Callback<> onShow,
                                     engine::Callback<> onClose) {
  result_ = result;
  DisplayResults();
  ShowPopUp(std::move(onShow), std::move(onClose));
}

void LiveEventResultPopup::DisplayResults() {
  const bool isRanked = result_.rank != FinalRank::kNone;
  rankingText->Text =
      !isRanked ? Texts::GetText("LE_Result_Rank_Invalid")
                : Texts::FormatText("LE_Result_Rank", result_.rank <= kLastShownRank
                                                          ? std::to_string(result_.rank)
                                                          : std::to_string(kLastShownRank + 1) + "+");
  outfitObj->SetActive(isRanked && result_.outfitId != -1);
  outfitRewardIcon->Show(WardrobeItem{CustomizeType::Outfit, result_.outfitId}.Picture());
  headObj->SetActive(isRanked && result_.headId != -1);
  headRewardIcon->Show(WardrobeItem{CustomizeType::Hat, result_.headId}.Picture());
  gemRewardObj->SetActive(isRanked && result_.gemReward > 0);
  gemRewardText->Text = std::to_string(result_.gemReward);
  moneyRewardObj->SetActive(isRanked && result_.moneyReward > 0);
  moneyRewardText->Text = engine::Format("{0:N0}", result_.moneyReward);
  const auto groups = {outfitObj, headObj, gemRewardObj, moneyRewardObj};
  if (std::ranges::any_of(groups, [](const auto& group) { return group->IsActiveSelf(); })) return;
  rewards->SetActive(false);
  engine::Rect::Of(Owner()).Size.y -= engine::Rect::Of(*rewards).Size.y;
}

void LiveEventResultPopup::OnClickCloseButton() {
  if (!std::exchange(isCollected_, true)) {
    if (result_.gemReward > 0) LetFly(CurrencyType::Gem);
    if (result_.moneyReward > 0) LetFly(CurrencyType::Money);
  }
  LiveEventBasePopup::OnClickCloseButton();
}

void UIManager::ShowEventResultPopup(const engine::Template& popup, const LiveEventResult& result,
                                     Callback onShow, Callback onClose) {
  popup->Copy(popupLayer.Get())
      .Find<LiveEventResultPopup>()
      ->ShowPopUp(result, std::move(onShow), std::move(onClose));
}

}  // namespace game
