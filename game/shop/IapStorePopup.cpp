/*
 * Builds the shop out of cards and says how the game opens it. Static ShopCard objects carry the
 * rules: looks, order and condition. RefreshCards turns those that hold into copies of templates,
 * and runs again when a purchase ends or an offer expires. Menu entries and requests for more
 * currency open the shop through UIManager::OpenIAPPopup; ShowPopUp then starts SnapTo, which
 * scrolls to the wanted card once the layout is there.
 */
#include "game/shop/IapStorePopup.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/scene/Blueprint.h"
#include "engine/ui/Interface.h"
#include "framework/EventCenter.h"
#include "game/ads/AdsManager.h"
#include "game/gacha/GachaBox.h"
#include "game/gacha/GachaEvents.h"
#include "game/gacha/GachaProperties.h"
#include "game/gacha/VideoBoxConfig.h"
#include "game/popups/MenuEntry.h"
#include "game/popups/SideMenu.h"
#include "game/popups/UIManager.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/services/SessionProperties.h"
#include "game/shop/ShopProducts.h"
#include "game/shop/ShopProperties.h"
#include "game/shop/ShopTiles.h"
#include "game/shop/StarterPackOffer.h"
#include "game/tables/EnableFeatureTable.h"
#include "game/tables/GameConfigTable.h"
#include "game/terms/PopUpType.h"
#include "game/wallet/CurrencyUIController.h"
#include "game/wallet/WalletEvents.h"
#include "game/wardrobe/WardrobeEvents.h"

namespace game {
namespace {

using framework::EventCenter;

const engine::Registered<IapStorePopup> registeredIapStorePopup;

// ---- what is for sale

bool IsStarterPackShown() {
  // With the welcome pack switched on, this card stays away even while the offer is running.
  return StarterPackOffer::IsRunning() && !EnableFeatureTable::EnableWelcomePack();
}
// Nobody pays to be spared what he doesn't know.
bool HasSeenFilm() {
  // One film of either sort is enough.
  return PlayerPrefsProperties::InterstitialCount() + PlayerPrefsProperties::RVCount() > 0;
}
bool IsNoAdsShown() {
  // Comes only after the starter pack was bought or has expired; until then that pack is the way
  // to a game without ads.
  return HasSeenFilm() && GameConfigTable::CanShowStarterPack() && !AdsManager::Instance().HasNoAdsOrLED() &&
         (PlayerPrefsProperties::StarterPackIsPurchased() || PlayerPrefsProperties::StarterPackHasExpired());
}
bool IsOutfitStoreShown() {
  return EnableFeatureTable::EnableRotatingStoreSystem();
}
// Without boxes their card still leads to the token shop, as that of the outfit store does.
bool AreBoxesShown() {
  // With the outfit store switched off the card is there even if no box is offered; with it on, at
  // least one box has to be.
  return GameConfigTable::CanStartGachaTutorial() && (!IsOutfitStoreShown() || GachaBox::IsAnyOffered());
}
bool IsResourcePackShown() {
  return !PlayerPrefsProperties::ResourcePackIsPurchased() && ShopProducts::ResourcePack();
}
bool AreGemsSold() {
  return ShopTiles::HasAny(ShopProducts::kGems);
}
bool AreTicketsSold() {
  return ShopTiles::HasAny(ShopProducts::kTickets);
}
bool IsMoneySold() {
  return ShopTiles::HasAny({});
}

// The orders leave gaps for cards registered elsewhere: the cat's card has 25 and so stands
// between no ads at 22 and the resource pack at 28.
const ShopCard starterPackCard{{.page = TargetPackType::StarterPack,
                                .looks = "starter-pack",
                                .order = 20,
                                .isShown = &IsStarterPackShown}};
const ShopCard noAdsCard{
    {.page = TargetPackType::NoAds, .looks = "no-ads", .order = 22, .isShown = &IsNoAdsShown}};
const ShopCard resourcePackCard{{.page = TargetPackType::ResourcePack,
                                 .looks = "resource-pack",
                                 .order = 28,
                                 .isShown = &IsResourcePackShown}};
const ShopCard boxesCard{
    {.page = TargetPackType::GachaBoxes, .looks = "boxes", .order = 30, .isShown = &AreBoxesShown}};
const ShopCard outfitStoreCard{{.page = TargetPackType::OutfitSotre,
                                .looks = "outfit-store",
                                .order = 40,
                                .isShown = &IsOutfitStoreShown}};
const ShopCard gemsCard{{.page = TargetPackType::Gem, .looks = "gems", .order = 50, .isShown = &AreGemsSold}};
const ShopCard ticketsCard{
    {.page = TargetPackType::RvTicket, .looks = "tickets", .order = 60, .isShown = &AreTicketsSold}};
const ShopCard moneyCard{
    {.page = TargetPackType::Money, .looks = "money", .order = 70, .isShown = &IsMoneySold}};

}  // namespace

engine::FieldList<IapStorePopup> IapStorePopup::Fields() {
  return BaseFunctionPopup::Fields() +
         engine::Fields<&IapStorePopup::cards, &IapStorePopup::list, &IapStorePopup::group>();
}

void IapStorePopup::OnCreated() {
  BaseFunctionPopup::OnCreated();
  EventCenter::RegisterEvent<OnIAPPurchaseAnimStartEvent, &IapStorePopup::Lock>(this);
  EventCenter::RegisterEvent<OnIAPPurchaseAnimEndEvent, &IapStorePopup::OnPurchaseOver>(this);
  EventCenter::RegisterEvent<OnStarterPackExpiredEvent, &IapStorePopup::RefreshCards>(this);
  EventCenter::RegisterEvent<OnBuyEpicCatEvent, &IapStorePopup::RefreshCards>(this);
  // Closing by event takes the same way as the button, so the currency bars are put back too.
  EventCenter::RegisterEvent<CloseIAPStoreEvent, &IapStorePopup::OnClickCloseButton>(this);
  EventCenter::RegisterEvent<OnGachaResultVisibleEvent, &IapStorePopup::OnGachaResultVisible>(this);
  EventCenter::RegisterEvent<OnClickNanoTokenShopButtonEvent>(
      {this, [this] { LogChoice("open_nanotoken_shop"); }});
  EventCenter::RegisterEvent<OnClickcGachaInfoButtonEvent>(
      {this, [this] { LogChoice("open_gacha_info_popup"); }});
  RefreshCards();
}

void IapStorePopup::OnEnabled() {
  BaseFunctionPopup::OnEnabled();
  if (auto* bars = CurrencyUIController::Instance()) bars->ShowUI(CurrencyUIController::mainGameUIs, false);
}

void IapStorePopup::ShowPopUp(TargetPackType page, engine::Callback<> onShow, engine::Callback<> onClose) {
  ShowPopUp(std::move(onShow), std::move(onClose));
  // The boxes count as seen when the shop is opened right at them, not when the player scrolls
  // there himself.
  if (page == TargetPackType::GachaBoxes) PlayerPrefsProperties::WereBoxesSeen.Set(true);
  StartTask(SnapTo(page));
}

void IapStorePopup::OnClickCloseButton() {
  // Takes back the choice of bars that OnEnabled made.
  if (auto* bars = CurrencyUIController::Instance()) bars->ResetCurrentUIs();
  BaseFunctionPopup::OnClickCloseButton();
}

void IapStorePopup::OnGachaResultVisible(OnGachaResultVisibleEvent& event) {
  // The shop is only hidden while the result is on the screen, not closed, so it is there again
  // afterwards.
  SetVisible(!event.IsVisible);
}

void IapStorePopup::OnPurchaseOver(OnIAPPurchaseAnimEndEvent&) {
  group->Interactable = true;
  // What was bought may be for sale only once, like the resource pack, so the conditions are asked
  // again. A cancelled or failed purchase comes through here as well.
  RefreshCards();
}

// A card that can't be made is left out, and the others are there all the same. One that comes while the shop
// is open takes its place among them.
void IapStorePopup::RefreshCards() {
  // A copy, so that sorting leaves the registered list as it is.
  std::vector<ShopCardRules> rules = ShopCard::All();
  // The cards are static objects of several files, which C++ constructs in no fixed order between
  // files, so their order number has to decide the place.
  std::ranges::stable_sort(rules, {}, &ShopCardRules::order);
  int place = 0;
  for (const ShopCardRules& card : rules) {
    const bool isShown = !card.isShown || card.isShown();
    // A card is made when it first has to be shown and afterwards only switched on and off. Until
    // then its entry is empty.
    auto& shown = shown_[card.looks];
    if (isShown && !shown) {
      try {
        // If this throws, the entry stays empty: the card is skipped now and tried again at the
        // next refresh.
        shown = &engine::Blueprint::GetTemplate("shop/" + std::string(card.looks))->Copy(list.Get());
      } catch (const std::exception& failure) {
        engine::Log::Exception(failure, this);
      }
    }
    if (!shown) continue;
    shown->SetActive(isShown);
    // A hidden card keeps a place too: of three made cards with the middle one hidden, the last
    // still has index 2. One that was never made takes none, and the next moves up.
    shown->SetSiblingIndex(place++);
  }
}

engine::FrameTask IapStorePopup::SnapTo(TargetPackType page) {
  co_await engine::NextFrame();
  engine::Interface::Update();  // all cards have their places
  const auto rules = std::ranges::find(ShopCard::All(), page, &ShopCardRules::page);
  // The height that doesn't fit into the view: content of 3000 in a view of 1000 hides 2000. With
  // nothing hidden there is nothing to scroll, and the division below would have no sense.
  const float hidden = cards->ContentSize().y - cards->ViewSize().y;
  if (page == TargetPackType::Store || rules == ShopCard::All().end() || hidden <= 0) co_return;
  const engine::Ref<engine::SceneObject> card = shown_[rules->looks];
  // The card was never made, so the shop stays where it is.
  if (!card) co_return;
  constexpr size_t kLowerLeft = 0, kUpperLeft = 1;
  const auto all = cards->Content->Corners();
  const float top = engine::Rect::Of(*card).Corners()[kUpperLeft].y;
  // The share of the content that lies above the card. As a ratio of corner distances it doesn't
  // depend on the scale of the screen.
  const float above = (all[kUpperLeft].y - top) / (all[kUpperLeft].y - all[kLowerLeft].y);
  // 1 is the top and 0 the end. With 3000 of content and 2000 hidden, a card 500 below the top has
  // a share of 1/6 and gives 1 - 500 / 2000 = 0.75. One at 2600 would give -0.3 and is clamped to
  // 0, since the list can't scroll past its end.
  cards->SetPosition({0, std::clamp(1 - above * cards->ContentSize().y / hidden, 0.0f, 1.0f)});
}

// ---- how the game opens it

void UIManager::OpenIAPPopup(TargetPackType page, Callback onShow, Callback onClose) {
  // The lambda holds page and callbacks by value, so they are still there if the popup comes later
  // than this call returns.
  Fetch<IapStorePopup>(PopUpType::IapStore, onClose,
                       [=](IapStorePopup& popup) { popup.ShowPopUp(page, onShow, onClose); });
}

namespace {

void SellMore(OnMoreWantedEvent& event) {
  UIManager::Instance()->OpenIAPPopup(event.Page, event.Shown, event.Closed);
}
const framework::Hears<OnMoreWantedEvent, &SellMore> hearsOfBars;

bool IsShopOpen() {
  return EnableFeatureTable::EnableIapStoreFeature();
}
bool IsLuckyBoxThere() {
  return GameConfigTable::CanStartGachaTutorial() && GachaBox(GachaBoxType::VideoBox).IsOffered();
}
bool IsFirstBoxThere() {
  return PlayerPrefsProperties::IsFirstGacha() && IsLuckyBoxThere();
}
// Also where it costs a video: the first one of the day.
bool IsLuckyBoxReady() {
  const VideoBoxConfig& box = VideoBoxConfig::Instance();
  // The first box is news even if the video box isn't ready; after that only a ready one is.
  return IsLuckyBoxThere() && (PlayerPrefsProperties::IsFirstGacha() || box.isReady());
}
void OpenShop(engine::Callback<> onShow, engine::Callback<> onClose) {
  // Whoever has yet to open his first box is led straight to the boxes. For Store, SnapTo doesn't
  // scroll.
  UIManager::Instance()->OpenIAPPopup(IsFirstBoxThere() ? TargetPackType::GachaBoxes : TargetPackType::Store,
                                      onShow, onClose);
}
bool IsNoAdsOffered() {
  // The entry leads into the shop, so the shop's own switch has to be on as well as the card's
  // condition.
  return IsShopOpen() && IsNoAdsShown();
}
void OpenNoAds(engine::Callback<> onShow, engine::Callback<> onClose) {
  UIManager::Instance()->OpenIAPPopup(TargetPackType::NoAds, onShow, onClose);
}
// At first it is the starter pack that stands there; it comes with a game without ads.
bool IsStarterPackOffered() {
  // Asks for more than the card in the shop does: the shop's switch and the config have to agree
  // too.
  return IsShopOpen() && GameConfigTable::CanShowStarterPack() && IsStarterPackShown();
}
const MenuEntry starterPackEntry{{.name = "StarterPack",
                                  .opens = PopUpType::StarterPack,
                                  .side = MenuButton::Side::Left,
                                  .order = 90,
                                  .isShown = &IsStarterPackOffered}};
// Has the side and order of the starter pack's entry, whose place it takes once that pack was
// bought or has expired.
const MenuEntry noAdsEntry{{.name = "NoAds",
                            .side = MenuButton::Side::Left,
                            .order = 90,
                            .isShown = &IsNoAdsOffered,
                            .open = &OpenNoAds,
                            .logName = "open_iap_store",
                            .isMilestone = true}};
const MenuEntry shopEntry{{.name = "Shop",
                           .opens = PopUpType::IapStore,
                           .order = 20,
                           .isShown = &IsShopOpen,
                           .hasNews = &IsLuckyBoxReady,
                           .open = &OpenShop,
                           .logName = "open_iap_store",
                           .isMilestone = true}};

}  // namespace

}  // namespace game
