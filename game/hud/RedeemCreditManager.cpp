/*
 * Turns what the backend reports into gifts. The type name picks a function from a table, which
 * credits the player and returns the name to show, with the balances from before. Crediting comes
 * first and doesn't depend on the notice being read; the notices then come one at a time from a
 * queue. Only after the last one do the bars count, from the oldest balance of each currency. An
 * offer at arrival makes the request and waits until it has finished.
 */
#include "game/hud/RedeemCreditManager.h"

#include <deque>
#include <optional>

#include "engine/base/PerRun.h"
#include "engine/base/Text.h"
#include "framework/AlertViewHelper.h"
#include "framework/BvDebug.h"
#include "framework/DeviceInfoUtility.h"
#include "framework/EventCenter.h"
#include "framework/RedeemCreditHelper.h"
#include "game/ads/AdProperties.h"
#include "game/ads/AdsEvents.h"
#include "game/growth/CashReward.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/save/SaveDataManager.h"
#include "game/save/SaveTogether.h"
#include "game/shop/ShopEvents.h"
#include "game/shop/ShopProperties.h"
#include "game/shop/StoreResourcePackTable.h"
#include "game/shop/StoreStarterPackTable.h"
#include "game/stage/Offers.h"
#include "game/terms/WeakDevice.h"
#include "game/texts/LocalizationHelperBase.h"
#include "game/wallet/Wallet.h"
#include "game/wardrobe/HatConfigTable.h"
#include "game/wardrobe/OutfitConfigTable.h"
#include "game/wardrobe/PetConfigTable.h"

namespace game {
namespace {

using engine::OrderedMap;
namespace Saved = PlayerPrefsProperties;

// What the player had, for the bars to count from once he has read of his present.
using Balances = OrderedMap<CurrencyType, int>;

// What was given, in the player's language. None when there is no such thing.
struct Gift {
  std::string name;
  // Stays empty for hats, pets, outfits and the removal of advertisements, so no bar counts for
  // them.
  Balances before;
};
using Give = std::optional<Gift> (*)(int amount);

std::string Text(const char* key) {
  return LocalizationHelperBase::GetText(key);
}

// The balance must be read before the amount is added, or the bars would have nothing to count.
// With 200 gems and 50 given, before holds 200 and the wallet 250.
void Keep(CurrencyType type, int amount, Balances& before) {
  const Wallet wallet = Wallet::Of(type);
  before[type] = wallet.Amount();
  wallet.Keep(amount);
}

// The currency is a template parameter so that each one yields a plain function that fits the
// table of types.
template <CurrencyType Type>
std::optional<Gift> GiveCurrency(int amount) {
  constexpr const char* kUnit = Type == CurrencyType::Money      ? "Dollar"
                                : Type == CurrencyType::Gem      ? "GEMS"
                                : Type == CurrencyType::RvTicket ? "RV_SKIP_TICKETS"
                                                                 : "Nanotoken";
  Gift gift{.name = engine::Format("{0:N0} {1}", amount, Text(kUnit))};
  Keep(Type, amount, gift.before);
  return gift;
}

// For a hat, a pet or an outfit the amount is its id. An unknown id returns before anything is
// unlocked, and the caller then writes a warning instead of a notice.
std::optional<Gift> GiveHat(int id) {
  const auto hat = HatConfigTable::Instance().GetHatData(id);
  if (!hat) return {};
  SaveDataManager::Instance().UnlockNewHat(id, true);
  return Gift{.name = hat->GetLocalizedName()};
}
std::optional<Gift> GivePet(int id) {
  const auto pet = PetConfigTable::Instance().GetPetData(id);
  if (!pet) return {};
  SaveDataManager::Instance().UnlockPet(id, true);
  return Gift{.name = pet->GetLocalizedName()};
}
std::optional<Gift> GiveOutfit(int id) {
  const auto outfit = OutfitConfigTable::Instance().GetOutfitData(id);
  if (!outfit) return {};
  SaveDataManager::Instance().UnlockOutfit(id);
  return Gift{.name = outfit->GetLocalizedName()};
}

void TakeAdsAway() {
  Saved::HasNoAds.Set(true);
  framework::EventCenter::PostEvent(NoAdsEvent{.iapState = IapState::Completed, .isRedeemCredit = true});
}

// A weak device has no advertisements anyway.
void TakeAdsAwayWithPack() {
  // Whoever already has no advertisements gets no second NoAdsEvent from a pack.
  if (Saved::HasNoAds() || WeakDevice::Is()) return;
  // Only the packs turn this off as well; the plain noAds gift leaves it as it is.
  Saved::EnableRvAd.Set(false);
  TakeAdsAway();
}

template <class Pack>
Balances GivePack(const Pack& pack) {
  Balances before;
  // The pack's cash is converted by CashReward::Worth first, while tickets and gems are given as
  // they stand. The three currencies differ, so none overwrites the earlier balance of another.
  Keep(CurrencyType::Money, CashReward::Worth(pack.cash), before);
  Keep(CurrencyType::RvTicket, pack.rvTickets, before);
  Keep(CurrencyType::Gem, pack.gems, before);
  return before;
}

// The amount is ignored here: what is given is the pack that the table holds as current, and
// nothing if there is none.
std::optional<Gift> GiveResourcePack(int) {
  const auto pack = StoreResourcePackTable::Instance().CurrentResourcePackData();
  if (!pack) return {};
  Gift gift{.name = Text("RESOURCE_PACK"), .before = GivePack(*pack)};
  TakeAdsAwayWithPack();
  return gift;
}
std::optional<Gift> GiveStarterPack(int) {
  const auto pack = StoreStarterPackTable::Instance().CurrentStarterPackData();
  if (!pack) return {};
  Gift gift{.name = Text("STARTER_PACK"), .before = GivePack(*pack)};
  // The starter pack also sets its purchased mark and brings a pet, though the notice names only
  // the pack.
  Saved::StarterPackIsPurchased.Set(true);
  SaveDataManager::Instance().UnlockPet(pack->petId, true);
  TakeAdsAwayWithPack();
  return gift;
}
std::optional<Gift> GiveNoAds(int) {
  TakeAdsAway();
  return Gift{.name = Text("NoAdsPopupTitle")};
}

// As the support writes them.
const OrderedMap<std::string, Give> kTypes{{"coin", &GiveCurrency<CurrencyType::Money>},
                                           {"gem", &GiveCurrency<CurrencyType::Gem>},
                                           {"rvTicket", &GiveCurrency<CurrencyType::RvTicket>},
                                           {"nanoToken", &GiveCurrency<CurrencyType::NanoToken>},
                                           {"head", &GiveHat},
                                           {"pet", &GivePet},
                                           {"outfit", &GiveOutfit},
                                           {"resourcePack", &GiveResourcePack},
                                           {"startPack", &GiveStarterPack},
                                           {"noAds", &GiveNoAds}};

void ShowGain(const Balances& before) {
  for (const auto& [type, amount] : before) Wallet::Of(type).ShowFrom(amount, /*isNoAnim=*/false);
}

// As long as it isn't empty, the notice of its front is up. OnGetRedeemCredit and OnRead keep this
// together: one shows the first to come, the other each that follows.
engine::PerRun<std::deque<Gift>> unread;  // the first one is shown

void ShowFirst();

// The bars count once, when he has read of all.
void OnRead() {
  // Moved out before the pop destroys the element, since its balances are needed below.
  const Gift read = std::move(unread->front());
  unread->pop_front();
  if (unread->empty()) return ShowGain(read.before);
  // The older balance replaces the newer one. Two gifts of 100 gems to a player with none hold 0
  // and 100; the second takes over the 0, and the bar later counts from 0 to 200 in one go. A
  // currency that only the older gift had is added.
  for (const auto& [type, amount] : read.before) unread->front().before[type] = amount;
  ShowFirst();
}

// One after another: of equal notices that are there together only one is shown, and he would read of a
// single gift.
void ShowFirst() {
  framework::AlertViewHelper::Instance().ShowAlertView(
      Text("Redeem_Title"), Text("Redeem_Message") + "\n\n" + unread->front().name, Text("Ok"), &OnRead);
}

}  // namespace

void RedeemCreditManager::CheckRedeem(std::function<void()> onFinish) {
  framework::RedeemCreditHelper::Instance().GetRedeemCredit(
      [this](const std::string& type, int amount, const std::string& metaData) {
        OnGetRedeemCredit(type, amount, metaData);
      },
      std::move(onFinish), framework::DeviceInfoUtility::Instance().GetAndroidId());
}

void RedeemCreditManager::OnGetRedeemCredit(const std::string& type, int amount, const std::string&) {
  if (type.empty() || engine::ToLower(type) == "optout") return;  // that was seen to before
  const Give* give = kTypes.Find(type);
  std::optional<Gift> gift;
  // The lambda fills gift, which is read right below, so it has to run before SaveAndWait returns.
  if (give) SaveAndWait([&] { gift = (*give)(amount); });  // the backend won't send it again
  // Empty both for a type that isn't in the table and for an id or a pack that doesn't exist.
  if (!gift) {
    return framework::BvDebug::LogWarning("RedeemCreditManager",
                                          "There is no gift \"" + type + "\" " + std::to_string(amount));
  }
  unread->push_back(*gift);
  // With more than one in the queue a notice is already up, and OnRead will bring this one in its
  // turn.
  if (unread->size() == 1) ShowFirst();
}

// ---- when the game offers it by itself

namespace {

bool Always() {
  return true;
}
engine::FrameTask AskForCredits() {
  // Shared between this task and the callback, so that the flag lives as long as either of them
  // needs it.
  const auto isFinished = std::make_shared<bool>(false);
  // The wait is for the end of the request, not for the player to read his notices.
  RedeemCreditManager::Instance().CheckRedeem([isFinished] { *isFinished = true; });
  while (!*isFinished) co_await engine::NextFrame();
}
const Offer creditsAtArrival{OfferMoment::Arrival, 140, &Always, &AskForCredits, Manner::AtOnce};

}  // namespace

}  // namespace game
