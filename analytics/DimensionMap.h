#pragma once

#include "analytics/Getter.h"

namespace analytics {

// What is true of the player at the moment, and goes with every log.
//
//   ZephraCloud::Dimensions().Set("newest_store", "bakery");
//   ZephraCloud::Dimensions().Set("level", [] { return Player::Level(); });
class DimensionMap {
 public:
  using Map = engine::Value::Map;

  template <class T>
  void Set(std::string_view name, T value) {
    values_[name] = ValueOf(std::move(value));
  }
  bool Remove(std::string_view name) { return values_.Remove(name); }
  void Clear() { values_.clear(); }

  // As they were set, so maybe getters.
  const Map& Values() const { return values_; }
  // As they are right now.
  Map MakeUntrackedMap() const { return Getter::Evaluate(values_); }

 private:
  Map values_;
};

}  // namespace analytics
