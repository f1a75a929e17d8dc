/*
 * Keeps a shop card in step with its box and turns clicks into openings or popups. When enabled,
 * the card hides itself if the box isn't offered; otherwise Watch refreshes it each second. What a
 * click may do is decided by GachaBox, not by what the card shows.
 */
#include "game/gacha/GachaBoxCard.h"

#include "framework/EventCenter.h"
#include "game/gacha/GachaBox.h"
#include "game/gacha/GachaEvents.h"
#include "game/gacha/GachaProperties.h"
#include "game/gacha/VideoBoxConfig.h"
#include "game/popups/BasePopup.h"
#include "game/popups/PopupEvents.h"
#include "game/popups/UIManager.h"
#include "game/tables/EnableFeatureTable.h"
#include "game/terms/PopUpType.h"
#include "game/texts/TimeLeft.h"
#include "game/texts/Wording.h"
#include "game/wallet/WalletEvents.h"

namespace game {
namespace {

using framework::EventCenter;

const engine::Registered<GachaBoxCard> registeredGachaBoxCard;

}  // namespace

engine::FieldList<GachaBoxCard> GachaBoxCard::Fields() {
  return engine::Fields<&GachaBoxCard::boxType, &GachaBoxCard::gemButton, &GachaBoxCard::openButton,
                        &GachaBoxCard::openText, &GachaBoxCard::redDot, &GachaBoxCard::hint>();
}
engine::HandlerList GachaBoxCard::Handlers() {
  return engine::Handlers<&GachaBoxCard::OnClickOpen, &GachaBoxCard::OnClickGemOpen,
                          &GachaBoxCard::OnClickInfoBtn>();
}

void GachaBoxCard::OnEnabled() {
  const bool isOffered = GachaBox(boxType).IsOffered();
  Owner().SetActive(isOffered);
  if (isOffered) StartTask(Watch());
}

engine::FrameTask GachaBoxCard::Watch() {
  // The wait stands in the loop's step, so the first refresh comes at once and not after a second.
  for (;; co_await engine::RealSeconds(1)) Refresh();
}

void GachaBoxCard::Refresh() {
  const bool isForGems = boxType != GachaBoxType::VideoBox;
  gemButton->Owner().SetActive(isForGems);
  openButton->Owner().SetActive(!isForGems);
  // Cards for gems end here and leave the dot, the hint and the open text untouched.
  if (isForGems) return gemButton->SetPrice(GachaBox(boxType).Price());
  const bool isFree = GachaBox(boxType).IsFree();
  const auto& box = VideoBoxConfig::Instance();
  redDot->SetActive(isFree);
  hint->SetActive(PlayerPrefsProperties::IsFirstGacha());
  openButton->Interactable = isFree || box.HaveRvDrawLeft();
  if (isFree) {
    Wording::Put(*openText, "Free");
  } else if (EnableFeatureTable::EnableRotatingStoreSystem()) {
    TimeLeft::Put(*openText, box.RemainTime());
  } else {
    // The count is held at 0: with -1 left of 5 the label says "0/5".
    openText->Text = engine::Format("{0}/{1}", std::max(0, box.RemainCount()), box.RvSkipLimitPerDay());
  }
}

void GachaBoxCard::OnClickOpen() {
  EventCenter::PostEvent<OnUIInteractEvent>();
  // Asked again at the click, since the card may be up to a second old. When it isn't free, the
  // popup offers the ways to pay.
  if (GachaBox(boxType).IsFree()) return GachaBox(boxType).Open(RvPayment::Free);
  BasePopup::StampClickOpenTime();
  UIManager::Instance()->OpenPopUp(PopUpType::GachaSkipConfirm);
}

void GachaBoxCard::OnClickGemOpen() {
  EventCenter::PostEvent<OnMenuSpendGemsEvent>();
  // Passes the price that the player saw; Open compares it with the boxes he owns now.
  GachaBox(boxType).Open({RvPayment::Gem, gemButton->Price()});
}

void GachaBoxCard::OnClickInfoBtn() {
  EventCenter::PostEvent<OnUIInteractEvent>();
  EventCenter::PostEvent<OnClickcGachaInfoButtonEvent>();
  BasePopup::StampClickOpenTime();
  // The popup is found by name: PetBox looks for "PetBoxDropRate". A box without such a member in
  // PopUpType opens nothing.
  const auto chances = engine::ParseEnum<PopUpType>(engine::EnumText(boxType) + "DropRate");
  if (chances) UIManager::Instance()->OpenPopUp(*chances);
}

}  // namespace game
