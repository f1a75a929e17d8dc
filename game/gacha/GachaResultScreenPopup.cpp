/*
 * Plays the opening of a box and then shows the prize with the buttons that lead on. Show() stores
 * the prize and starts Reveal(), which hides what was there, shows the box for a moment, fills in
 * a currency or an item and offers the ways on. Until it ends, isAnimationEnd_ keeps the screen
 * from closing and from opening another box. A further result reuses the screen that is already
 * up, so each step has to undo what the last prize left behind. The prize is expected to have been
 * given already; nothing here pays it out.
 */
#include "game/gacha/GachaResultScreenPopup.h"

#include "engine/base/PerRun.h"
#include "framework/EventCenter.h"
#include "game/gacha/GachaEvents.h"
#include "game/gacha/RarityLooks.h"
#include "game/gacha/VideoBoxConfig.h"
#include "game/popups/PopupEvents.h"
#include "game/popups/UIManager.h"
#include "game/tables/EnableFeatureTable.h"
#include "game/terms/PopUpType.h"
#include "game/terms/WeakDevice.h"
#include "game/texts/Wording.h"
#include "game/wallet/CurrencyFlyIns.h"
#include "game/wallet/Wallet.h"
#include "game/wallet/WalletEvents.h"
#include "game/wardrobe/CustomizeItemData.h"
#include "game/wardrobe/WardrobeEvents.h"
#include "game/wardrobe/WardrobeItem.h"

namespace game {
namespace {

using framework::EventCenter;

const engine::Registered<GachaResultScreenPopup> registeredGachaResultScreenPopup;
// Set when the popup is created; ShowGachaScreenResult() looks here for a screen to reuse.
engine::PerRun<engine::Ref<GachaResultScreenPopup>> instance;

constexpr double kBoxSeconds = 1.1;

std::string IconOf(RewardType currency) {
  switch (currency) {
    case RewardType::Money: return "cash";
    case RewardType::Gem: return "gem";
    case RewardType::RvTicket: return "ticket";
    default: return "star";
  }
}

// The default also serves things to wear and pets: ShowItem() passes Invalid to get the sound of
// an item.
void SoundClaim(CurrencyType currency) {
  switch (currency) {
    case CurrencyType::Money: return EventCenter::PostEvent<OnClaimCashEvent>();
    case CurrencyType::Gem: return EventCenter::PostEvent<OnClaimGemsEvent>();
    default: return EventCenter::PostEvent<OnClaimItemEvent>();
  }
}

}  // namespace

engine::FieldList<GachaResultScreenPopup> GachaResultScreenPopup::Fields() {
  using Popup = GachaResultScreenPopup;
  return BaseFunctionPopup::Fields() +
         engine::Fields<&Popup::boxes, &Popup::prize, &Popup::itemIcon, &Popup::itemName, &Popup::stateText,
                        &Popup::perkText, &Popup::banner, &Popup::rarityText, &Popup::tokens,
                        &Popup::equipButton, &Popup::okButton, &Popup::nextBoxButton, &Popup::nextButtonGroup,
                        &Popup::remainCountText>();
}
engine::HandlerList GachaResultScreenPopup::Handlers() {
  using Popup = GachaResultScreenPopup;
  return BasePopup::Handlers() + engine::Handlers<&Popup::OnClickEquip, &Popup::OnClickGemOpenBoxButton>();
}
GachaResultScreenPopup* GachaResultScreenPopup::Instance() {
  return instance->Get();
}

void GachaResultScreenPopup::OnCreated() {
  BaseFunctionPopup::OnCreated();
  *instance = this;
  // Whichever way of paying is chosen in the group, it ends in OpenAnother(), as the gem button
  // does.
  nextButtonGroup->OnChosen() += engine::Callback<RvPayment>::To<&GachaResultScreenPopup::OpenAnother>(this);
}

// The shop below makes room for it.
void GachaResultScreenPopup::OnEnabled() {
  BaseFunctionPopup::OnEnabled();
  EventCenter::PostEvent(OnGachaResultVisibleEvent{.IsVisible = true});
}
void GachaResultScreenPopup::OnDisabled() {
  // Reveal() turns the token display on for an item, so it has to be turned off again when the
  // screen goes.
  EventCenter::PostEvent(SetGahcaResultNanoTokenVisibleEvent{.IsVisible = false});
  EventCenter::PostEvent(OnGachaResultVisibleEvent{.IsVisible = false});
  BaseFunctionPopup::OnDisabled();
}

void GachaResultScreenPopup::ShowPopUp(GachaBoxType box, GachaItemList::Row gachaData, bool isDuplicate,
                                       engine::Callback<> onShow, engine::Callback<> onClose,
                                       bool isTutorial) {
  // This is the overload of BasePopup with two callbacks, not a call to itself.
  ShowPopUp(std::move(onShow), std::move(onClose));
  Show(box, std::move(gachaData), isDuplicate, isTutorial);
}

// The members are set before the task starts, because Reveal() reads them from its first steps on.
void GachaResultScreenPopup::Show(GachaBoxType box, GachaItemList::Row gachaData, bool isDuplicate,
                                  bool isTutorial) {
  box_ = box;
  gachaData_ = std::move(gachaData);
  isDuplicate_ = isDuplicate;
  isTutorial_ = isTutorial;
  StartTask(reveal_, Reveal());
}

// ---- the box, and what was in it

engine::FrameTask GachaResultScreenPopup::Reveal() {
  isAnimationEnd_ = false;
  const auto item = gachaData_->GetItem();
  EventCenter::PostEvent(SetGahcaResultNanoTokenVisibleEvent{.IsVisible = item != nullptr});
  // On a reused screen the last prize is still to be seen, so everything is hidden before the new
  // box appears.
  prize->SetActive(false);
  for (const auto& box : boxes) box->SetActive(false);
  // A weak device skips the box, its event and the wait, and goes straight to the prize.
  if (!WeakDevice::Is()) {
    EventCenter::PostEvent<OnGachaBoxOpenEvent>();
    // The number of the box type is the index, so `boxes` needs an entry for each type that is
    // shown, in the order of the enum.
    const auto& box = boxes[static_cast<size_t>(box_)];
    box->SetActive(true);
    co_await engine::Seconds(kBoxSeconds);
    box->SetActive(false);
  }
  prize->SetActive(true);
  item ? ShowItem(*item) : ShowCurrency();
  // Only a new item can be put on from here; currencies and duplicates get the plain button.
  OfferWaysOn(item && !isDuplicate_);
  // Comes last, so that closing and opening another box become possible only once the prize and
  // its buttons are in place.
  isAnimationEnd_ = true;
}

void GachaResultScreenPopup::ShowCurrency() {
  const CurrencyType currency = gachaData_->GetCurrencyType();
  banner->Owner().SetActive(false);
  tokens->Owner().SetActive(false);
  // The icon has two sources, a picture and a named icon. Each kind of prize clears the one it
  // doesn't use, or the last prize would show through.
  itemIcon->Show({});
  itemIcon->Icon = {IconOf(gachaData_->ItemType)};
  // Amount() and not Value, as cash is worth a different sum to each player.
  itemName->Text = engine::Format("{0:N0}", gachaData_->Amount());
  stateText->Text.clear();
  perkText->Text.clear();
  EventCenter::PostEvent(OnDelayCurrencyUpdateAnim{.IsDelayAnim = false, .CurrencyType = currency});
  if (auto* flyIns = CurrencyFlyIns::Instance()) flyIns->PlayCollectCurrencyAnim(currency);
  SoundClaim(currency);
}

void GachaResultScreenPopup::ShowItem(const CustomizeItemData& item) {
  banner->Owner().SetActive(true);
  banner->Tint = RarityLooks::ColorOf(item.ItemRarity);
  // The functions for the texts hold copies, and the prize as a shared pointer, so they stay valid
  // when the next Show() replaces gachaData_.
  Wording::Put(*rarityText, [rarity = item.ItemRarity] { return RarityLooks::NameOf(rarity); });
  itemIcon->Icon = {};
  itemIcon->Show(gachaData_->GetPicture());
  Wording::Put(*itemName, [prize = gachaData_] { return prize->GetItem()->GetLocalizedName(); });
  // Whoever gets tokens instead isn't to think that he has gained it once more.
  Wording::Put(*perkText, [prize = gachaData_, isNew = !isDuplicate_] {
    const bool isShown = isNew && EnableFeatureTable::EnableItemPerks();
    return isShown ? prize->GetItem()->GetItemBuffLocalizedInfo() : "";
  });
  tokens->Owner().SetActive(true);
  tokens->Init();
  if (!isDuplicate_) {
    Wording::Put(*stateText, "GACHA_NEW");
    return SoundClaim(CurrencyType::Invalid);
  }
  const int gained = gachaData_->TokensForDuplicate();
  Wording::Put(*stateText, "GACHA_DUPLICATE", gained);
  const Wallet wallet = Wallet::Of(CurrencyType::NanoToken);
  // The tokens are in the wallet already, so the count starts from before them: with 40 in it and
  // 3 gained it runs from 37. It never starts below zero.
  wallet.ShowFrom(std::max(0, wallet.Amount() - gained));
  EventCenter::PostEvent<OnClaimNanoTokensEvent>();
}

// ---- the ways on

void GachaResultScreenPopup::OfferWaysOn(bool canWear) {
  // Exactly one of the two is shown, so there is always a button that leads out.
  equipButton->SetActive(canWear);
  okButton->SetActive(!canWear);
  // Another box for gems is offered outside the tutorial, for any type but the video box, and only
  // while the box has something to give.
  nextBoxButton->Owner().SetActive(!isTutorial_ && box_ != GachaBoxType::VideoBox &&
                                   GachaBox(box_).IsOffered());
  // OnClickGemOpenBoxButton() pays the price that the button holds, so it has to be set anew for
  // each box.
  nextBoxButton->SetPrice(GachaBox(box_).Price());
  OfferVideoBox();
}

void GachaResultScreenPopup::OfferVideoBox() {
  const VideoBoxConfig& box = VideoBoxConfig::Instance();
  const bool isOffered = !isTutorial_ && box_ == GachaBoxType::VideoBox && GachaBox(box_).IsOffered();
  nextButtonGroup->Owner().SetActive(isOffered);
  remainCountText->Owner().SetActive(isOffered);
  // Once the day's draws are used up, the group stays visible but can't be pressed.
  nextButtonGroup->SetInteractable(box.HaveRvDrawLeft());
  // The count can fall below zero, and -1 is shown as 0.
  Wording::Put(*remainCountText, "LeftToday", std::max(0, box.RemainCount()));
}

void GachaResultScreenPopup::Wear() const {
  EventCenter::PostEvent<OnEquipCustomizationEvent>();
  // Needs a prize that is an item, as GetItem() gives null for a currency; the equip button is
  // shown only for a new item.
  WardrobeItem::Of(*gachaData_->GetItem()).PutOn();
}

void GachaResultScreenPopup::OnClickEquip() {
  LogChoice("quip", gachaData_->GetItem()->ItemName);
  Wear();
  // Goes through the override below, so it closes only after the reveal has ended.
  OnClickCloseButton();
}

void GachaResultScreenPopup::OpenAnother(RvPayment payment) {
  // Without this, a tap during the reveal would pay for another box before the player has seen
  // what was in this one.
  if (!isAnimationEnd_) return;
  payment == RvPayment::Gem ? EventCenter::PostEvent<OnMenuSpendGemsEvent>()
                            : EventCenter::PostEvent<OnUIInteractEvent>();
  LogChoice("open_box");
  GachaBox(box_).Open(payment);
}

void GachaResultScreenPopup::OnClickCloseButton() {
  // A tap on close during the reveal is dropped, not kept for later.
  if (isAnimationEnd_) BaseFunctionPopup::OnClickCloseButton();
}

// ---- how the game opens it

void UIManager::ShowGachaScreenResult(GachaBoxType boxType, std::shared_ptr<const GachaData> gachaData,
                                      bool isDuplicate, Callback onShow, Callback onClose, bool isTutorial) {
  // A screen that is up shows the new prize in place. `onShow` and `onClose` of this call are not
  // used then; the popup keeps those it was opened with.
  if (auto* shown = GachaResultScreenPopup::Instance()) {
    return shown->Show(boxType, gachaData, isDuplicate, isTutorial);
  }
  // Captures copies, the shared pointer to the prize among them, so the function may run after
  // this call has returned.
  Fetch<GachaResultScreenPopup>(PopUpType::GachaResultScreen, onClose, [=](GachaResultScreenPopup& popup) {
    popup.ShowPopUp(boxType, gachaData, isDuplicate, onShow, onClose, isTutorial);
  });
}

}  // namespace game
