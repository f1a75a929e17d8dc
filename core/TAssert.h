#pragma once

#include "core/Tonsole.h"

namespace core {

// What has to be true for the code to make sense. See Tonsole::FailAssertion for what happens when it isn't.
class TAssert {
 public:
  using Context = Tonsole::Context;

  static void True(bool value, Context context = nullptr) {
    True(value, "Value was false  (expected: true).", context);
  }
  static void True(bool value, std::string_view message, Context context = nullptr) {
    if (!value) Tonsole::FailAssertion(message, context);
  }
  static void False(bool value, Context context = nullptr) {
    True(!value, "Value was true  (expected: false).", context);
  }
  // A pointer, or a reference to an object that may be gone.
  static void Exists(const auto& reference, Context context = nullptr) {
    True(static_cast<bool>(reference), "Value was null  (expected: NOT null).", context);
  }
  static void NotEmpty(const auto& collection, Context context = nullptr) {
    True(!std::empty(collection), "Collection was empty  (expected: NOT empty).", context);
  }
};

}  // namespace core
