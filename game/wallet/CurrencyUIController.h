#pragma once

#include "game/stage/MonoInstance.h"
#include "game/terms/CurrencyType.h"
#include "game/wallet/PlayerCurrencyUIs.h"

namespace game {

struct OnCurrencyUpdated;

// The bars with what the player has of each currency. Which of them are seen is a mask of CurrencyType bits.
class CurrencyUIController : public MonoSingleton<CurrencyUIController> {
 public:
  static constexpr auto mainGameUIs = static_cast<CurrencyType>(7);    // gems, tickets, money
  static constexpr auto liveEventUIs = static_cast<CurrencyType>(98);  // tickets, energy, the event's money
  static constexpr auto eventUpgradeUIs =
      static_cast<CurrencyType>(38);                               // tickets, energy, the player's money
  static constexpr auto moneyUIs = static_cast<CurrencyType>(68);  // the player's, and that of the event

  engine::Ref<MoneyUI> moneyUI;
  engine::Ref<GemUI> gemUI;
  engine::Ref<RvTicketUI> rvticketUI;
  engine::Ref<NanoTokenUI> nanoTokenUI;
  engine::Ref<CurrencyUI> energyUI;
  engine::Ref<CurrencyUI> lEMoneyUI;

  static engine::FieldList<CurrencyUIController> Fields();

  // A saved mask comes back by ResetCurrentUIs after another one was shown for a while. Without a live event
  // its bars are never seen.
  void ShowUI(CurrencyType showType, bool saveType);
  void ResetCurrentUIs() { ShowUI(currentShowType, false); }
  // The same; what came or went on a bar that goes is seen first.
  void ResetCurrentUIsOnceSeen();
  bool isMainCurrencyShow() const;
  bool isNanoTokenShow() const;

  // Where something of one currency flies to; zero when it has no bar now.
  glm::vec3 GetCurrencyUIPosition(CurrencyType type) const;
  const engine::Image* GetCurrencyPicture(CurrencyType type) const;

  void OnStart() override;

 private:
  std::vector<CurrencyUI*> Bars() const;
  CurrencyUI* FindBar(CurrencyType type) const;
  void InitLECurrencys();
  void OnAmountChanged(OnCurrencyUpdated& event);
  engine::FrameTask ResetLater();

  engine::TaskHandle resetting_;
  bool hasNews_ = false;  // on a bar that is shown for a while
  CurrencyType currentShowType = CurrencyType::Invalid;
};

}  // namespace game
