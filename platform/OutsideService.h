#pragma once

#include <functional>
#include <stdexcept>
#include <string>
#include <string_view>

#include "engine/base/Value.h"

namespace platform {

struct ServiceError : std::runtime_error {
  using std::runtime_error::runtime_error;
};

// A service of another company that the game tells things. Its stand-in writes them down, a JSON object a
// line, in `NAME.jsonl` in the data folder. How it does so stands in `services.json` there, if there is one,
// and tests may change it: {"firebase": "late"}.
//
//   well      when nothing else is said
//   late      its answers take ten seconds
//   silent    it never answers
//   failing   it refuses whatever it is told, and says so when it is asked
//   missing   the device hasn't got it
class OutsideService {
 public:
  explicit constexpr OutsideService(const char* name) : name_(name) {}

  bool IsThere() const { return Manner() != "missing"; }
  // Raises a ServiceError when it isn't there, or refuses.
  void Tell(std::string_view operation, engine::Value::Map what = {}) const;
  // By which the service knows this installation; empty when it isn't there.
  std::string InstallationId() const;
  // The answer comes in a later frame.
  void Ask(std::function<void(bool isWell)> answer) const;

  std::string& Manner() const;

 private:
  const char* name_;
};

}  // namespace platform
