#include "game/wallet/CurrencyUIController.h"

#include <algorithm>

#include "framework/EventCenter.h"
#include "game/stage/StageEvents.h"
#include "game/wallet/WalletEvents.h"

namespace game {
namespace {

const engine::Registered<CurrencyUIController> registeredCurrencyUIController;

bool Has(CurrencyType mask, CurrencyType type) {
  return static_cast<int>(mask) & static_cast<int>(type);
}

bool IsOfLiveEvent(CurrencyType type) {
  return type == CurrencyType::Energy || type == CurrencyType::LE_money;
}

bool IsShown(const CurrencyUI* bar) {
  return bar && bar->Owner().IsActive();
}

}  // namespace

engine::FieldList<CurrencyUIController> CurrencyUIController::Fields() {
  return engine::Fields<&CurrencyUIController::moneyUI, &CurrencyUIController::gemUI,
                        &CurrencyUIController::rvticketUI, &CurrencyUIController::nanoTokenUI,
                        &CurrencyUIController::energyUI, &CurrencyUIController::lEMoneyUI>();
}

std::vector<CurrencyUI*> CurrencyUIController::Bars() const {
  std::vector<CurrencyUI*> bars{moneyUI.Get(),     gemUI.Get(),    rvticketUI.Get(),
                                nanoTokenUI.Get(), energyUI.Get(), lEMoneyUI.Get()};
  std::erase(bars, nullptr);
  return bars;
}

void CurrencyUIController::OnStart() {
  for (CurrencyUI* bar : Bars()) {
    if (bar->IsThere()) bar->Init();
  }
  framework::EventCenter::RegisterEvent<LiveEventStartEvent, &CurrencyUIController::InitLECurrencys>(this);
  framework::EventCenter::RegisterEvent<OnCurrencyUpdated, &CurrencyUIController::OnAmountChanged>(this);
  ShowUI(mainGameUIs, true);
}

void CurrencyUIController::InitLECurrencys() {
  for (CurrencyUI* bar : Bars()) {
    if (IsOfLiveEvent(bar->GetCurrencyType())) bar->Init();
  }
}

void CurrencyUIController::OnAmountChanged(OnCurrencyUpdated& event) {
  const CurrencyUI* bar = FindBar(event.type);
  hasNews_ |= IsShown(bar) && !Has(currentShowType, event.type);
}

void CurrencyUIController::ShowUI(CurrencyType showType, bool saveType) {
  StopTask(resetting_);
  hasNews_ = false;
  if (saveType) currentShowType = showType;
  for (CurrencyUI* bar : Bars()) {
    const bool isShown = bar->IsThere() && Has(showType, bar->GetCurrencyType());
    // An event's may be there only since the store began. One that is in sight goes on counting.
    if (isShown && !IsShown(bar)) bar->Init();
    bar->Owner().SetActive(isShown);
  }
}

void CurrencyUIController::ResetCurrentUIsOnceSeen() {
  if (!hasNews_) return ResetCurrentUIs();
  StopTask(resetting_);
  StartTask(resetting_, ResetLater());
}

engine::FrameTask CurrencyUIController::ResetLater() {
  constexpr double kSecondsToSee = 2.5;
  co_await engine::Seconds(kSecondsToSee);
  resetting_ = {};
  ResetCurrentUIs();
}

CurrencyUI* CurrencyUIController::FindBar(CurrencyType type) const {
  const std::vector<CurrencyUI*> bars = Bars();
  const auto found = std::ranges::find(bars, type, &CurrencyUI::GetCurrencyType);
  return found == bars.end() ? nullptr : *found;
}

bool CurrencyUIController::isMainCurrencyShow() const {
  return IsShown(moneyUI.Get()) && IsShown(gemUI.Get()) && IsShown(rvticketUI.Get());
}

bool CurrencyUIController::isNanoTokenShow() const {
  return IsShown(nanoTokenUI.Get());
}

glm::vec3 CurrencyUIController::GetCurrencyUIPosition(CurrencyType type) const {
  const CurrencyUI* bar = FindBar(type);
  return bar ? bar->FlyInPosition() : glm::vec3(0);
}

const engine::Image* CurrencyUIController::GetCurrencyPicture(CurrencyType type) const {
  const CurrencyUI* bar = FindBar(type);
  return bar ? bar->icon.Get() : nullptr;
}

// ---- each place has its own

namespace {

void ShowCurrencies(OnChangePlaceEvent& event) {
  using Bars = CurrencyUIController;
  Bars* bars = Bars::Instance();
  if (bars && event.To == LoadSceneType::CurrentMap) bars->ShowUI(Bars::mainGameUIs, true);
  if (bars && event.To == LoadSceneType::LiveEvent) bars->ShowUI(Bars::liveEventUIs, true);
}
const framework::Hears<OnChangePlaceEvent, &ShowCurrencies> showsCurrencies;

}  // namespace

}  // namespace game
