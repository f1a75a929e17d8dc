// Switches of the configuration, for this run.

#include "engine/base/Device.h"
#include "framework/FlightHelper.h"
#include "game/debug/DebugCommand.h"
#include "game/tables/FlightTable.h"

namespace game {
namespace {

constexpr std::string_view kColumn = "value";

// Only those who make the game may change its configuration, which whoever calls this does.
void SetFeature(std::string name, bool isOn) {
  using framework::FlightHelper;
  if (FlightHelper::GetValue<std::string>(FlightTable::ENABLE_FEATURE, name, kColumn, "", false).empty()) {
    throw std::runtime_error("the configuration has no feature \"" + name + "\"");
  }
  bool& isEditor = engine::Device::Current().isEditor;
  const bool wasEditor = std::exchange(isEditor, true);
  framework::GlobalContext::Flight().SetFlightValue(FlightTable::ENABLE_FEATURE, name, kColumn,
                                                    isOn ? "1" : "0");
  isEditor = wasEditor;
}

const DebugSection features{105, "Features", {{"feature", "Until the next start", &SetFeature}}};

}  // namespace
}  // namespace game
