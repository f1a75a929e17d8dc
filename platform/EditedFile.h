#pragma once

#include <string>

#include "engine/base/Value.h"

namespace platform {

// What a file of JSON says that may be edited by hand at any time; none when it isn't there. One that can't
// be read, or isn't like its sample, counts as missing: it is set aside, and the log names it and says why.
//
//   {"*": {"since": 0, "players": {}}}     an object with any members, each an object, in which, if they are
//                                          there, "since" is a whole number and "players" an object of
//                                          anything
//   [{"amount": ""}]                       a list of objects with a text
engine::Value ReadEditedFile(const std::string& path, const engine::Value& sample);

}  // namespace platform
