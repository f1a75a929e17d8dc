#include "game/hud/IAPPurchaseAnim.h"

#include "engine/base/Text.h"
#include "engine/ui/Input.h"
#include "framework/EventCenter.h"
#include "game/popups/PopupEvents.h"
#include "game/shop/ShopEvents.h"
#include "game/wallet/CurrencyFlyIns.h"

namespace game {
namespace {

using framework::EventCenter;

const engine::Registered<IAPPurchaseAnim> registeredIAPPurchaseAnim;

void Show(const engine::Ref<engine::Label>& text, int amount) {
  if (!text) return;
  text->Text = engine::Format("{0:N0}", amount);
  text->Owner().Parent()->SetActive(amount > 0);
}

void LetFly(CurrencyType type, int amount) {
  CurrencyFlyIns* flyIns = CurrencyFlyIns::Instance();
  if (amount > 0 && flyIns) flyIns->PlayCollectCurrencyAnim(type);
}

// Whoever waits for a pack of either kind knows it by one type.
IapPuchaseAnimType Told(IapPuchaseAnimType type) {
  switch (type) {
    case IapPuchaseAnimType::StarterNoNoAds: return IapPuchaseAnimType::Starter;
    case IapPuchaseAnimType::ResourceNoNoads: return IapPuchaseAnimType::Resource;
    default: return type;
  }
}

}  // namespace

engine::FieldList<IAPPurchaseAnim> IAPPurchaseAnim::Fields() {
  return engine::Fields<&IAPPurchaseAnim::moneyText, &IAPPurchaseAnim::gemText,
                        &IAPPurchaseAnim::rvTicketText>();
}

void IAPPurchaseAnim::OnStart() {
  engine::Input::OnTouch() += engine::Callback<const engine::Touch&>::To<&IAPPurchaseAnim::OnTouch>(this);
}

void IAPPurchaseAnim::OnTouch(const engine::Touch& touch) {
  if (touch.phase == engine::TouchPhase::Began) AnimEndCallBack();
}

void IAPPurchaseAnim::PlayAnim(IapPuchaseAnimType purchase, const Amounts& bought) {
  type = purchase;
  amounts = bought;
  Show(moneyText, bought.money);
  Show(gemText, bought.gems);
  Show(rvTicketText, bought.rvTickets);
}

void IAPPurchaseAnim::AnimEndCallBack() {
  EventCenter::PostEvent(OnDelayCurrencyUpdateAnim{.IsDelayAnim = false, .CurrencyType = CurrencyType::All});
  LetFly(CurrencyType::Money, amounts.money);
  LetFly(CurrencyType::RvTicket, amounts.rvTickets);
  LetFly(CurrencyType::Gem, amounts.gems);
  if (type != IapPuchaseAnimType::WelcomePack) {
    EventCenter::PostEvent(OnIAPPurchaseAnimEndEvent{.IapPuchaseAnimType = Told(type)});
  }
  Owner().Destroy();
}

}  // namespace game
