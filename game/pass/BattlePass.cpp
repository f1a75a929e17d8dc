#include "game/pass/BattlePass.h"

#include "engine/base/Text.h"
#include "framework/EventCenter.h"
#include "game/growth/GrowthProperties.h"
#include "game/pass/BattlePassManager.h"
#include "game/pass/BattlePassRewardTrackConfigTable.h"
#include "game/pass/PassEvents.h"
#include "game/pass/PassProperties.h"
#include "game/pass/StoreBattlePassTable.h"
#include "game/popups/BasePopup.h"
#include "game/popups/PopupEvents.h"
#include "game/popups/UIManager.h"
#include "game/services/FirebaseHelper.h"
#include "game/services/Localytics.h"
#include "game/shop/IAPManager.h"
#include "game/shop/ShopCard.h"
#include "game/shop/ShopEvents.h"
#include "game/tables/EnableFeatureTable.h"
#include "game/texts/TimeLeft.h"

namespace game {
namespace {

using enum BattlePassRewardType;
using framework::EventCenter;
namespace Saved = PlayerPrefsProperties;

const engine::Registered<BattlePass> registeredBattlePass;

constexpr std::string_view kKind = "battle_pass";

Product ToProduct(const StoreBattlePassData& row) {
  return {.id = row.productId, .kind = std::string(kKind), .price = row.iapDefaultText};
}
std::vector<Product> AllPasses() {
  std::vector<Product> passes;
  for (const auto& row : StoreBattlePassTable::Instance().DataList()) passes.push_back(ToProduct(*row));
  return passes;
}

void GivePremium(const Product&) {
  BattlePassManager::Instance().GetPremium();
}
void TellOfPremium() {
  OnBuyBattlePassEvent event;
  event.iapState = IapState::Completed;
  EventCenter::PostEvent(event);
}

// The device's store has it used up as soon as it is the player's: what it still held at the end of a season
// could not be sold for the next one, or would come back in it.
const ProductKind premiumPass{{.name = kKind,
                               .isUsedUp = true,
                               .all = &AllPasses,
                               .grant = &GivePremium,
                               .announce = &TellOfPremium,
                               .title = "PremiumPass"}};

const ShopCard premiumPassCard{{.page = TargetPackType::BattlePass,
                                .looks = "battle-pass",
                                .order = 10,
                                .isShown = &BattlePass::IsForSale}};

}  // namespace

engine::FieldList<BattlePass> BattlePass::Fields() {
  return engine::Fields<&BattlePass::priceText, &BattlePass::petBoxNum, &BattlePass::outfitBoxNum,
                        &BattlePass::cashNum, &BattlePass::nanotokenNum, &BattlePass::gemNum,
                        &BattlePass::skipTicketNum, &BattlePass::timeText>();
}

bool BattlePass::IsForSale() {
  return EnableFeatureTable::EnableIapStoreFeature() && BattlePassManager::Instance().IsSeasonRunning() &&
         !Saved::HasBattlePassPremium() && !Saved::isFirstBattlepassSkip() &&
         StoreBattlePassTable::Instance().CurrentBattlePassPremiumData();
}

void BattlePass::OpenShop(engine::Callback<> onClose) {
  BasePopup::StampClickOpenTime();
  UIManager::Instance()->OpenIAPPopup(TargetPackType::BattlePass, {}, std::move(onClose));
  Localytics::Log_InteractWithMenu("other", "mainmenu", "open_iap_store");
  FirebaseHelper::Instance().LogEvent("open_iap_store");
}

void BattlePass::OnCreated() {
  const auto total = [](BattlePassRewardType type) {
    return BattlePassRewardTrackConfigTable::Instance().GetPremiumRewardValueAmount(type);
  };
  petBoxNum->Text = std::to_string(total(PET_BOX));
  outfitBoxNum->Text = std::to_string(total(OUTFIT_BOX));
  const int thousands = total(CASH) / 1000;
  cashNum->Text =
      thousands < 10'000 ? engine::Format("{0:N0}k", thousands) : engine::Format("{0:N0}M", thousands / 1000);
  nanotokenNum->Text = std::to_string(total(NANO_TOKEN));
  gemNum->Text = std::to_string(total(GEM));
  skipTicketNum->Text = std::to_string(total(SKIP_IT));
  if (const auto product = StoreBattlePassTable::Instance().CurrentBattlePassPremiumData()) {
    priceText->Text = product->IapPriceText();
  }
  EventCenter::RegisterEvent<OnBattlePassRemainTimeUpdate, &BattlePass::ShowTimeLeft>(this);
  ShowTimeLeft();
}

// All that it holds is to be earned before the season ends.
void BattlePass::ShowTimeLeft() {
  TimeLeft::PutDays(*timeText, BattlePassManager::Instance().RemainTimeSpan(), "BattlePass_timeRemain");
}

void BattlePass::OnClickBuyBattlePass() {
  EventCenter::PostEvent<OnUIInteractEvent>();
  IAPManager* purchases = IAPManager::Instance();
  if (!purchases || !IsForSale()) return;
  purchases->Buy(ToProduct(*StoreBattlePassTable::Instance().CurrentBattlePassPremiumData()),
                 "iap_store_pop_up");
}

}  // namespace game
