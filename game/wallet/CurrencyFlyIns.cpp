/*
 * Finds the template for a currency, loads it, copies it into the layer and starts the animation
 * on the copy. Direct calls, closed purchase messages and the joint start of three currencies all
 * pass through PlayCollectCurrencyAnim. It posts the start event; the end event comes from the
 * animation itself, or from here if the load fails or the copy has no animation. When the first
 * icon arrives, the matching bar is pulsed.
 */
#include "game/wallet/CurrencyFlyIns.h"

#include "framework/BvDebug.h"
#include "framework/EventCenter.h"
#include "game/popups/PopupEvents.h"
#include "game/stage/AddressableLoadManager.h"
#include "game/tables/EnableFeatureTable.h"
#include "game/wallet/CollectCurrencyAnimation.h"
#include "game/wallet/WalletEvents.h"

namespace game {
namespace {

using framework::EventCenter;

const engine::Registered<CurrencyFlyIns> registeredCurrencyFlyIns;

void Tell(bool isStart, CurrencyType type) {
  EventCenter::PostEvent(CollectCurrencyAnimationEvent{.IsStart = isStart, .CurrencyType = type});
}

// What was bought when that was said.
CurrencyType BoughtWith(MessageType message) {
  switch (message) {
    case MessageType::BuyGemSuccess: return CurrencyType::Gem;
    case MessageType::BuyRvTicketSuccess: return CurrencyType::RvTicket;
    case MessageType::BuyEnergySuccess: return CurrencyType::Energy;
    default: return CurrencyType::Invalid;
  }
}

}  // namespace

// The numbers are positions in collectCurrencyAnimRef, so the order of that list and this switch
// must change together.
int CurrencyFlyIns::ConvertCurrencyTypeToIndex(CurrencyType type) {
  switch (type) {
    case CurrencyType::Gem: return 0;
    case CurrencyType::RvTicket: return 1;
    case CurrencyType::Money: return 2;
    case CurrencyType::NanoToken: return 3;
    case CurrencyType::Energy: return 4;
    case CurrencyType::LE_money: return 5;
    default: return -1;
  }
}

void CurrencyFlyIns::OnCreated() {
  MonoInstance::OnCreated();
  EventCenter::RegisterEvent<OnCurrencyMoveToBarEvent, &CurrencyFlyIns::OnCurrencyMoveToBar>(this);
  EventCenter::RegisterEvent<OnCloseCommonPopupEventEvent, &CurrencyFlyIns::OnMessageClosed>(this);
}

const engine::TemplateRef* CurrencyFlyIns::FindTemplate(CurrencyType type) const {
  const int index = ConvertCurrencyTypeToIndex(type);
  // A list that is too short also gives null: with three templates, Energy at index 4 has none.
  return index >= 0 && index < std::ssize(collectCurrencyAnimRef) ? &collectCurrencyAnimRef[index] : nullptr;
}

void CurrencyFlyIns::PlayIAPAllCurrencyAnim() {
  if (!EnableFeatureTable::EnableNonLEDCollectAnim()) return;
  // Lifts the hold on the bars before the flights start, so that changes still waiting there can
  // be counted when the icons arrive.
  EventCenter::PostEvent(OnDelayCurrencyUpdateAnim{.IsDelayAnim = false, .CurrencyType = CurrencyType::All});
  for (const CurrencyType type : {CurrencyType::Gem, CurrencyType::Money, CurrencyType::RvTicket}) {
    PlayCollectCurrencyAnim(type);
  }
}

bool CurrencyFlyIns::PlayCollectCurrencyAnim(CurrencyType type) {
  const engine::TemplateRef* flyIn = FindTemplate(type);
  if (!flyIn || !EnableFeatureTable::EnableNonLEDCollectAnim()) return false;
  // Told before the load begins, so that the end can't come ahead of the start, even if the load
  // fails at once.
  Tell(true, type);
  AddressableLoadManager::Instance().LoadSceneObject(
      *flyIn, {this, [this, type](const engine::Template& loaded) { Start(loaded, type); },
               [type] { Tell(false, type); }});
  return true;
}

void CurrencyFlyIns::Start(const engine::Template& flyIn, CurrencyType type) {
  auto* animation = flyIn->Copy(collectCurrencyAnimLayer.Get()).Find<CollectCurrencyAnimation>();
  // Without the component no animation would ever post the end, so it is posted here.
  animation ? animation->PlayAnim() : Tell(false, type);
}

void CurrencyFlyIns::OnMessageClosed(OnCloseCommonPopupEventEvent& event) {
  const CurrencyType bought = BoughtWith(event.MessageType);
  // Messages that tell of no purchase map to Invalid and stop here.
  if (bought == CurrencyType::Invalid || !EnableFeatureTable::EnableNonLEDCollectAnim()) return;
  EventCenter::PostEvent(OnDelayCurrencyUpdateAnim{.IsDelayAnim = false, .CurrencyType = bought});
  PlayCollectCurrencyAnim(bought);
}

void CurrencyFlyIns::OnCurrencyMoveToBar(OnCurrencyMoveToBarEvent& event) {
  const auto pulse = [](const engine::Ref<engine::Animator>& bar, std::string_view state) {
    if (bar) bar->Play(state);
  };
  switch (event.CurrencyType) {
    case CurrencyType::Gem: return pulse(gemBarAnimation, "GemBarPulse");
    case CurrencyType::RvTicket: return pulse(rvTicketBarAnimation, "RvTicketBarPulse");
    case CurrencyType::Money: return pulse(moneyBarAnimation, "MoneyBarPulse");
    // NanoToken, Energy and LE_money have a template index but no bar to pulse here, so their
    // arrival is only logged.
    default:
      framework::BvDebug::LogFormat("PlayCollectCurrencyAnim type is {0}",
                                    engine::EnumText(event.CurrencyType));
  }
}

}  // namespace game
