#pragma once

#include "core/Tonsole.h"
#include "engine/base/Text.h"

namespace core {

// What has to be true for the code to make sense. See Tonsole::FailAssertion for what happens when it isn't.
//
//   TAssert::True(count > 0, "nothing to sell", this);
//   TAssert::AllExist(shelf, customer);
class TAssert {
 public:
  using Context = Tonsole::Context;

  static void True(bool value, Context context = nullptr) { True(value, FAIL_BOOL_F, context); }
  static void True(bool value, std::string_view message, Context context = nullptr) {
    if (!value) Tonsole::FailAssertion(message, context);
  }
  static void False(bool value, Context context = nullptr) { False(value, FAIL_BOOL_T, context); }
  static void False(bool value, std::string_view message, Context context = nullptr) {
    True(!value, message, context);
  }
  // A pointer, a callback, or a value that may be missing.
  static void NotNull(const auto& reference, Context context = nullptr) {
    NotNull(reference, FAIL_NULL_T, context);
  }
  static void NotNull(const auto& reference, std::string_view message, Context context = nullptr) {
    True(static_cast<bool>(reference), message, context);
  }
  // The same for a reference to an object, which may be gone.
  static void Exists(const auto& reference, Context context = nullptr) { NotNull(reference, context); }
  static void Exists(const auto& reference, std::string_view message, Context context = nullptr) {
    NotNull(reference, message, context);
  }
  static void NotEmpty(const auto& collection, Context context = nullptr) {
    NotEmpty(collection, FAIL_EMPTY_T, context);
  }
  static void NotEmpty(const auto& collection, std::string_view message, Context context = nullptr) {
    True(!std::empty(collection), message, context);
  }

  // Of several only the first one that fails is reported, by its number.
  static void AllExist(const auto&... references) { AllNotNull(nullptr, references...); }
  static void AllTrue(Context context, const auto&... values) {
    All(FAIL_BOOL_F, context, static_cast<bool>(values)...);
  }
  static void AllFalse(Context context, const auto&... values) {
    All(FAIL_BOOL_T, context, !static_cast<bool>(values)...);
  }
  static void AllNotNull(Context context, const auto&... references) {
    All(FAIL_NULL_T, context, static_cast<bool>(references)...);
  }
  static void AllNotEmpty(Context context, const auto&... collections) {
    All(FAIL_EMPTY_T, context, !std::empty(collections)...);
  }

 private:
  static constexpr std::string_view FAIL_BOOL_F = "Value was false  (expected: true).";
  static constexpr std::string_view FAIL_BOOL_T = "Value was true  (expected: false).";
  static constexpr std::string_view FAIL_NULL_T = "Value was null  (expected: NOT null).";
  static constexpr std::string_view FAIL_EMPTY_T = "Collection was empty  (expected: NOT empty).";

  static void All(std::string_view message, Context context, std::same_as<bool> auto... hold) {
    int index = 0;
    if ((... && (++index, hold))) return;
    Tonsole::FailAssertion(engine::Format("Parameter #{0} (of {1}): {2}", index, sizeof...(hold), message),
                           context);
  }
};

}  // namespace core
