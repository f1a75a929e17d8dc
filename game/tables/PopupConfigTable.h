#pragma once

#include "game/tables/KeyedTable.h"
#include "game/terms/PopUpType.h"

namespace game {

struct PopupConfigData {
  std::string Name;  // of the PopUpType
  bool StaysOpen = false;

  static ColumnList<PopupConfigData> Columns() { return {{"close_mode", &PopupConfigData::StaysOpen}}; }
  void OnRead(const std::string& key, int) { Name = key; }
};

class PopupConfigTable : public KeyedTable<PopupConfigTable, PopupConfigData, &PopupConfigData::Name> {
 public:
  static constexpr std::string_view NAME = FlightTable::POPUP_CONFIG;

  // Whether a tap beside it closes a popup; it does where the table says nothing.
  bool IsCloseByTapOutside(PopUpType popUpType) const {
    const Row row = Find(engine::EnumText(popUpType));
    return !row || !row->StaysOpen;
  }
};

}  // namespace game
