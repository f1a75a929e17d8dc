#pragma once

#include <string>
#include <utility>
#include <variant>

namespace engine {

// Why there is no value, in words that can be shown to whoever caused it.
struct Failure {
  std::string reason;
};

// A value, or the reason why there is none.
//
//   Result<Pattern> Compile(...) { if (...) return Failure{"..."}; return Pattern(...); }
//   if (const auto pattern = Compile(...)) pattern->Find(...); else Log::Warning(pattern.Reason());
template <class T>
class Result {
 public:
  Result(T value) : content_(std::move(value)) {}
  Result(Failure failure) : content_(std::move(failure)) {}

  explicit operator bool() const { return std::holds_alternative<T>(content_); }
  T& operator*() { return std::get<T>(content_); }
  const T& operator*() const { return std::get<T>(content_); }
  T* operator->() { return &std::get<T>(content_); }
  const T* operator->() const { return &std::get<T>(content_); }

  const std::string& Reason() const { return std::get<Failure>(content_).reason; }

 private:
  std::variant<T, Failure> content_;
};

}  // namespace engine
