/*
 * Writes the switches of a scene component over the feature values of the loaded configuration. A
 * table pairs each feature's key with the member that holds its state, and SetValue() goes through
 * it when the component is created and again after each download event.
 */
#include "game/debug/FeatureOverrides.h"

#include "framework/BvDebug.h"
#include "framework/EventCenter.h"
#include "framework/FlightHelper.h"
#include "game/tables/FlightTable.h"

namespace game {
namespace {

const engine::Registered<UnitTest> registeredUnitTest;

struct Override {
  const char* feature;
  // A pointer to a member, so that one constant table serves every instance; SetValue() applies it
  // to its own.
  bool UnitTest::*isOn;
};
constexpr Override kOverrides[] = {
    {"InteractWithMenuToggle", &UnitTest::interactWithMenuToggle},
    {"InteractWithPopupToggle", &UnitTest::interactWithPopupToggle},
    {"EnableLoggingShowStateToggle", &UnitTest::enableLoggingShowStateToggle},
    {"EnableZephraCloud", &UnitTest::enableZephraCloud},
    {"EnableInterstitialBySaleNum", &UnitTest::enableInterstitialBySaleNum},
    {"EnableExpansion", &UnitTest::enableExpansion},
    {"EnableShowAllCustomerNeedsUI", &UnitTest::enableShowAllCustomerNeedsUI},
};

}  // namespace

engine::FieldList<UnitTest> UnitTest::Fields() {
  using U = UnitTest;
  // A new switch has to be named here and in kOverrides; without an entry there it changes no
  // feature.
  return engine::Fields<&U::enableUnitTest, &U::interactWithMenuToggle, &U::interactWithPopupToggle,
                        &U::enableLoggingShowStateToggle, &U::enableZephraCloud,
                        &U::enableInterstitialBySaleNum, &U::enableExpansion,
                        &U::enableShowAllCustomerNeedsUI>();
}

void UnitTest::OnCreated() {
  framework::EventCenter::RegisterEvent<framework::OnFlightDownloadedEvent, &UnitTest::OnFlightDownloaded>(
      this);
  SetValue();
}

void UnitTest::SetValue() {
  // Only this flag leaves the configuration alone. Once it is set, a switch that is false is
  // written as "0" and not skipped, so the component decides all seven features.
  if (!enableUnitTest) return;
  framework::BvDebug::Log("Setup Unit Test...");
  for (const auto& [feature, isOn] : kOverrides) {
    framework::GlobalContext::Flight().SetFlightValue(FlightTable::ENABLE_FEATURE, feature, "value",
                                                      this->*isOn ? "1" : "0");
  }
}

}  // namespace game
