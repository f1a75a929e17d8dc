#pragma once

#include "game/tables/ValueTable.h"

namespace game {

// Colours are red, green, blue and perhaps alpha, from 0 to 1, for UIManager::ParseColor.
template <class Table>
struct UIValues {
  using Float = const Setting<Table, float>;
  using Text = const Setting<Table, std::string>;

  static inline Float UnlockableNodeUiAlpha{"UnlockableNodeUiAlpha", 1, Between(0, 1)};
  static inline Float CustomerUiAlpha{"CustomerUiAlpha", 1, Between(0, 1)};
  static inline Text CustomerUiTextFullColor{"CustomerUiTextFullColor", "0,0.84,0", ColorText()};
  static inline Text ConsumeUiBgColor{"ConsumeUiBgColor", "0,0,0,0.4", ColorText()};
  static inline Text ConsumeUiTextFullColor{"ConsumeUiTextFullColor", "0.9,0.9,0.9", ColorText()};
};

// How the signs over plots, stations and customers look.
class UIConfigTable : public ValueTable<UIConfigTable>, public UIValues<UIConfigTable> {
 public:
  static constexpr std::string_view NAME = FlightTable::UI_CONFIG;
};

}  // namespace game
