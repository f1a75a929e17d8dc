#include "game/liveevents/LiveEventCurrencyUIs.h"

#include "engine/base/Text.h"
#include "engine/ui/Icon.h"
#include "framework/EventCenter.h"
#include "game/liveevents/LiveEventEvents.h"
#include "game/liveevents/LiveEventManager.h"
#include "game/stage/SceneLoader.h"
#include "game/tables/GameConfigTable.h"
#include "game/wallet/Wallet.h"
#include "game/wallet/WalletEvents.h"

namespace game {
namespace {

const engine::Registered<EnergyUI> registeredEnergy;
const engine::Registered<LEMoneyUI> registeredMoney;

LiveEventManager& Event() {
  return LiveEventManager::Instance();
}

const Wallet::Registered registeredEnergyKeeper(
    CurrencyType::Energy, {.Amount = [] { return Event().TotalEnergy(); },
                           .Change = [](int change) { Event().ChangeEnery(change, true, false); },
                           .ItemId = [] { return Event().CurrentEventEnergyItemId(); }});
const Wallet::Registered registeredMoneyKeeper(
    CurrencyType::LE_money, {.Amount = [] { return Event().MoneyAmount(); },
                             .Change = [](int change) { Event().ChangeMoneyAmount(change, true, false); },
                             .ItemId = [] { return Event().CurrentEventMoneyItemId(); }});

}  // namespace

// Its store can still be paid in while the player is there.
bool LiveEventCurrencyUI::IsThere() const {
  return Event().IsEventStarted() || Event().IsInEventShopPeriod() || SceneLoader::IsLiveEventLevel();
}

glm::vec3 LiveEventCurrencyUI::FlyInPosition() const {
  return Event().IsEventStarted() ? CurrencyUI::FlyInPosition() : glm::vec3(0);
}

void LiveEventCurrencyUI::Init() {
  CurrencyUI::Init();
  if (icon) icon->Show(Event().GetIcon(IconType()));
}

void EnergyUI::Init() {
  LiveEventCurrencyUI::Init();
  const auto listener =
      framework::EventCallbackWithData<OnEnergyRecoverTimeUpdate>::To<&EnergyUI::OnRecoverTimeUpdate>(this);
  framework::EventCenter::UnregisterEvent<OnEnergyRecoverTimeUpdate>(listener);
  framework::EventCenter::RegisterEvent<OnEnergyRecoverTimeUpdate>(listener);
  framework::EventCenter::UnregisterEvent<LiveEventEndEvent, &EnergyUI::OnEventEnd>(this);
  framework::EventCenter::RegisterEvent<LiveEventEndEvent, &EnergyUI::OnEventEnd>(this);
}

// It went with the event, also for who still looks around in its store.
void EnergyUI::OnEventEnd() {
  ShowPresentAmount();
  _timerObject->SetActive(false);
  RefreshPlusButton();
}

bool EnergyUI::IsSold() const {
  return Event().IsEventStarted();
}

std::string EnergyUI::TextOf(int amount) const {
  return engine::Format("{0:N0}/{1}", amount, GameConfigTable::LiveEventEnergyLimit());
}

void EnergyUI::OnRecoverTimeUpdate(OnEnergyRecoverTimeUpdate& event) {
  if (!Owner().IsActive() || !Event().IsEventStarted()) return;
  ShowPresentAmount();
  _timerObject->SetActive(PresentAmount() < GameConfigTable::LiveEventEnergyLimit());
  _timerText->Text = engine::Format("{0}:{1:00}", event.remainTime.Minutes(), event.remainTime.Seconds());
}

void EnergyUI::OnPlusButtonClicked() {
  Event().ShowCurrentEventPopup(LiveEventPopupType::EnergyShop);
}

}  // namespace game
