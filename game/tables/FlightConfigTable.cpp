#include "game/tables/FlightConfigTable.h"

#include <algorithm>

#include "core/device/DeviceSpy.h"
#include "engine/scene/Frame.h"
#include "framework/AlertViewHelper.h"
#include "framework/FlightHelper.h"
#include "framework/GeoHelper.h"
#include "game/terms/StartState.h"

namespace game {
namespace {

constexpr std::string_view kCountries = "GeoFilteredCountries";

std::string ToUpper(std::string text) {
  std::ranges::transform(text, text.begin(), [](unsigned char letter) { return std::toupper(letter); });
  return text;
}

std::string FindCountry() {
  const std::string& found = framework::GeoHelper::Instance().CountryCode();
  return found.empty() ? ToUpper(core::DeviceSpy::CountryISOString()) : found;
}

bool IsForAllCountries(std::string_view countries) {
  return countries.empty() || countries == "-";
}

}  // namespace

void FlightConfigTable::Parse(std::string_view tableKey) {
  tableData_ = framework::FlightHelper::GetTableData(tableKey);
  if (tableData_ || StartState::IsFlightBroken()) return;
  framework::GlobalContext::Flight().SetLastUpdateHash("");
  // Whoever starts the framework tells the player otherwise, as soon as there are alerts.
  if (StartState::IsCorvexInit()) {
    framework::AlertViewHelper::Instance().ShowAlertView(std::string(tableKey) + "Flight Borken!",
                                                         "Please turn on network and restart the game", "OK",
                                                         &engine::Frame::Quit);
  }
  StartState::SetFlightBroken();
}

FlightConfigTable FlightConfigTable::Find(std::string_view tableKey) {
  FlightConfigTable table;
  table.tableData_ = framework::FlightHelper::GetTableData(tableKey);
  return table;
}

const framework::FlightRowData* FlightConfigTable::FindRow(std::string_view key,
                                                           std::string_view column) const {
  const auto* row = tableData_ ? FindTableWith(key, column, *tableData_).TryGetRowData(key) : nullptr;
  return row && row->Data().Contains(column) ? row : nullptr;
}

std::string FlightConfigTable::FindCountries(std::string_view key) const {
  const framework::FlightRowData* row = FindRow(key, framework::FlightColumns::VALUE);
  const std::string* countries = row ? row->Data().Find(kCountries) : nullptr;
  return countries ? *countries : "";
}

bool FlightConfigTable::GetValueAfterGEOFiltered(std::string_view key, bool defaultValue) const {
  switch (GetValue(key, defaultValue ? GeoFilterState::Enable : GeoFilterState::Disable)) {
    case GeoFilterState::Disable: return false;
    case GeoFilterState::Enable: return true;
    case GeoFilterState::EnableForGEOFiltered: break;
    default: LogError(key, "that is neither 0, 1 nor 2"); return defaultValue;
  }
  const std::string countries = ToUpper(FindCountries(key));
  return IsForAllCountries(countries) ||
         std::ranges::count(engine::Split(countries, ','), std::string_view(FindCountry())) > 0;
}

bool FlightConfigTable::DependsOnCountry(std::string_view key) const {
  return !IsForAllCountries(FindCountries(key));
}

}  // namespace game
