#pragma once

#include <string>

#include "engine/base/Preferences.h"

namespace game {

// A copy of the save that the player wants deleted, which takes an account that answers. Until then no start
// takes anything from it. Since the save itself has gone, the wish lies in the preferences.
class UnwantedCopy {
 public:
  explicit UnwantedCopy(std::string preference) : preference_(std::move(preference)) {}

  bool IsThere() const { return engine::Preferences::Has(preference_); }
  void Note() const {
    engine::Preferences::SetInt(preference_, 1);
    engine::Preferences::Flush();
  }
  // It was deleted, or written over.
  void Forget() const { engine::Preferences::Delete(preference_); }

 private:
  const std::string preference_;
};

}  // namespace game
