#pragma once

#include "framework/EventCenter.h"
#include "framework/FlightEvents.h"
#include "framework/Singleton.h"

namespace game {

// What all tables of the configuration have in common: they are read when somebody first asks for them, and
// again whenever another configuration is in force.
template <class T>
class ConfigTable : public framework::Singleton<T> {
 public:
  virtual void Parse() = 0;

 protected:
  void Initialize() override {
    Parse();
    framework::EventCenter::RegisterEvent<framework::OnFlightUpdateEvent, &ConfigTable::OnFlightUpdate>(this);
  }
  virtual void OnFlightUpdate() { Parse(); }
};

}  // namespace game
