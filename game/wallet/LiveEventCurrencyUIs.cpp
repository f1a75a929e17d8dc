#include "game/wallet/LiveEventCurrencyUIs.h"

#include "engine/base/Text.h"
#include "engine/ui/Icon.h"
#include "framework/EventCenter.h"
#include "game/liveevents/LiveEventManager.h"
#include "game/tables/GameConfigTable.h"
#include "game/wallet/WalletEvents.h"

namespace game {
namespace {

const engine::Registered<EnergyUI> registeredEnergy;
const engine::Registered<LEMoneyUI> registeredMoney;

}  // namespace

void LiveEventCurrencyUI::Init() {
  CurrencyUI::Init();
  ReleaseIcon();
  eventName = LiveEventManager::Instance().CurrentEventName();
  LiveEventManager::Instance().LoadIcon(IconType(),
                                        {this, [this](const engine::Loaded<engine::Icon>& loaded) {
                                           if (loaded && icon) loaded->ShowOn(*icon);
                                         }});
}

void LiveEventCurrencyUI::ReleaseIcon() {
  if (!eventName.empty()) LiveEventManager::Instance().ReleaseIcon(eventName, IconType());
  eventName.clear();
}

void LiveEventCurrencyUI::OnDestroyed() {
  ReleaseIcon();
}

void EnergyUI::Init() {
  LiveEventCurrencyUI::Init();
  const auto listener =
      framework::EventCallbackWithData<OnEnergyRecoverTimeUpdate>::To<&EnergyUI::OnRecoverTimeUpdate>(this);
  framework::EventCenter::UnregisterEvent<OnEnergyRecoverTimeUpdate>(listener);
  framework::EventCenter::RegisterEvent<OnEnergyRecoverTimeUpdate>(listener);
}

int EnergyUI::PresentAmount() const {
  return LiveEventManager::Instance().TotalEnergy();
}

std::string EnergyUI::TextOf(int amount) const {
  return engine::Format("{0:N0}/{1}", amount, GameConfigTable::LiveEventEnergyLimit());
}

void EnergyUI::OnRecoverTimeUpdate(OnEnergyRecoverTimeUpdate& event) {
  if (!Owner().IsActive() || !LiveEventManager::Instance().IsEventStarted()) return;
  ShowPresentAmount();
  _timerObject->SetActive(PresentAmount() < GameConfigTable::LiveEventEnergyLimit());
  _timerText->Text = engine::Format("{0}:{1:00}", event.remainTime.Minutes(), event.remainTime.Seconds());
}

void EnergyUI::OnPlusButtonClicked() {
  LiveEventManager::Instance().ShowCurrentEventPopup(LiveEventPopupType::EnergyShop);
}

int LEMoneyUI::PresentAmount() const {
  return LiveEventManager::Instance().MoneyAmount();
}

}  // namespace game
