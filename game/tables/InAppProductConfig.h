#pragma once

#include "game/tables/KeyedTable.h"

namespace game {

struct InAppProduct {
  std::string ProductId;
  bool IsUaLogging = false;

  static ColumnList<InAppProduct> Columns() {
    return {{"product_id", &InAppProduct::ProductId}, {"is_ua_logging", &InAppProduct::IsUaLogging}};
  }
};

// Which purchases say that an advertisement for the game has paid off.
class InAppProductConfig : public KeyedTable<InAppProductConfig, InAppProduct, &InAppProduct::ProductId> {
 public:
  static constexpr std::string_view NAME = FlightTable::IN_APP_PRODUCT_CONFIG;

  bool IsUALogging(const std::string& productId) const {
    const Row product = Find(productId);
    return product && product->IsUaLogging;
  }

 protected:
  void Add(Row row) override {
    if (!row->ProductId.empty()) KeyedTable::Add(std::move(row));
  }
};

}  // namespace game
