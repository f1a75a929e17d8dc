#include "game/shop/ShopTiles.h"

#include <algorithm>

#include "engine/scene/Blueprint.h"
#include "framework/EventCenter.h"
#include "game/growth/CashReward.h"
#include "game/popups/PopupEvents.h"
#include "game/services/Localytics.h"
#include "game/shop/IAPManager.h"
#include "game/shop/StoreInstantMoneyTable.h"
#include "game/wallet/Purchase.h"
#include "game/wallet/WalletEvents.h"

namespace game {
namespace {

using framework::EventCenter;

const engine::Registered<ShopTiles> registeredShopTiles;

bool IsWorthSomething(const StoreInstantMoneyTable::Row& money) {
  return money->amount > 0;
}

void LogMoney(int amount, IAPLoggingState state, const std::string& error) {
  Localytics::Log_LTVIncome(state, "coin", "store_instant_money", amount, 0, 0, 0, "iap_store", error);
}

void BuyMoney(int amount, int gems) {
  const Purchase money{
      .Currency = CurrencyType::Gem,
      .Price = gems,
      .Source = "iap_store",
      .ItemType = "coin",
      .ItemId = "store_instant_money",
      .Log = [=](IAPLoggingState state, const std::string& error) { LogMoney(amount, state, error); },
      .Grant = [=] { Wallet::Of(CurrencyType::Money).Gain(amount); }};
  if (!money.TryBuy()) return;
  EventCenter::PostEvent<OnMenuSpendGemsEvent>();
  Localytics::Log_SoftCurrencyPurchase(money.ItemId, "Store Instant Money", gems, "Store Item",
                                       money.Currency, -gems);
}

}  // namespace

engine::FieldList<ShopTiles> ShopTiles::Fields() {
  return engine::Fields<&ShopTiles::row, &ShopTiles::tile, &ShopTiles::icon, &ShopTiles::kind>();
}

void ShopTiles::OnCreated() {
  if (const ProductRules* rules = ProductKind::Find(kind)) {
    for (const Product& product : rules->all()) AddProduct(product);
  } else {
    for (const auto& money : StoreInstantMoneyTable::Instance().DataList()) {
      if (IsWorthSomething(money)) AddMoney(CashReward::Worth(money->amount), money->gems);
    }
  }
}

bool ShopTiles::HasAny(std::string_view kind) {
  const ProductRules* rules = ProductKind::Find(kind);
  return rules ? !rules->all().empty()
               : std::ranges::any_of(StoreInstantMoneyTable::Instance().DataList(), &IsWorthSomething);
}

engine::SceneObject& ShopTiles::Add(int amount) {
  const auto count = static_cast<float>(row->Children().size());
  engine::SceneObject& made = engine::Blueprint::GetTemplate(tile.Key)->Copy(row.Get());
  made.Name = std::to_string(amount);
  engine::SceneObject& picture = *made.FindChild("Picture");
  picture.Find<engine::Image>()->Icon = icon;
  engine::Rect::Of(picture).Size = glm::vec2(96 + 18 * count);
  made.FindChild("Amount")->Find<engine::Label>()->Text = engine::Format("{0:N0}", amount);
  return made;
}

void ShopTiles::AddProduct(const Product& product) {
  engine::SceneObject& made = Add(product.gems + product.rvTickets);
  engine::SceneObject& button = *made.FindChild("Buy");
  button.FindChild("Text")->Find<engine::Label>()->Text = product.PriceText();
  button.Find<engine::Button>()->OnClick() += engine::Callback<>(this, [product] {
    EventCenter::PostEvent<OnUIInteractEvent>();
    if (auto* purchases = IAPManager::Instance()) purchases->Buy(product, "iap_store_pop_up");
  });
}

void ShopTiles::AddMoney(int amount, int gems) {
  engine::SceneObject& made = Add(amount);
  auto& button = *made.FindChild("Buy")->Find<GemPurchaseButton>();
  button.SetPrice(gems);
  button.button->OnClick() += engine::Callback<>(this, [=] { BuyMoney(amount, gems); });
}

}  // namespace game
