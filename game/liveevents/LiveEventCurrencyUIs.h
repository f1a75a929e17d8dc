#pragma once

#include "game/terms/LiveEventIconType.h"
#include "game/wallet/CurrencyUI.h"

namespace game {

struct OnEnergyRecoverTimeUpdate;

// A currency that only the running live event has, with that event's picture of it.
class LiveEventCurrencyUI : public CurrencyUI {
 public:
  static auto Fields() { return CurrencyUI::Fields() + engine::NoFields<LiveEventCurrencyUI>(); }

  bool IsThere() const override;
  void Init() override;
  // Nothing flies in once the event is over.
  glm::vec3 FlyInPosition() const override;

 protected:
  virtual LiveEventIconType IconType() const = 0;
};

// What the event's nodes are paid with. It comes back with time, up to a limit.
class EnergyUI : public LiveEventCurrencyUI {
 public:
  engine::Ref<engine::SceneObject> _timerObject;
  engine::Ref<engine::Label> _timerText;

  static auto Fields() {
    return LiveEventCurrencyUI::Fields() + engine::Fields<&EnergyUI::_timerObject, &EnergyUI::_timerText>();
  }

  CurrencyType GetCurrencyType() const override { return CurrencyType::Energy; }
  void Init() override;
  void OnPlusButtonClicked() override;

 protected:
  bool IsSold() const override;
  std::string TextOf(int amount) const override;
  LiveEventIconType IconType() const override { return LiveEventIconType::Energy_single; }

 private:
  void OnRecoverTimeUpdate(OnEnergyRecoverTimeUpdate& event);
  void OnEventEnd();
};

// The money of the event's store.
class LEMoneyUI : public LiveEventCurrencyUI {
 public:
  static auto Fields() { return LiveEventCurrencyUI::Fields() + engine::NoFields<LEMoneyUI>(); }

  CurrencyType GetCurrencyType() const override { return CurrencyType::LE_money; }

 protected:
  LiveEventIconType IconType() const override { return LiveEventIconType::ThemeCash; }
};

}  // namespace game
