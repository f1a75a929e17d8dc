#pragma once

#include <string>
#include <string_view>

#include "engine/base/OrderedMap.h"

namespace engine {

// Everything but letters, digits and "-_.~" as "%" and two digits.
std::string PercentEncode(std::string_view text);
// A "%" that no two digits follow stays.
std::string PercentDecode(std::string_view text);

// The body of a posted form, "name=value&...", in the order of the fields; blanks are written as "+".
std::string FormEncode(const OrderedMap<std::string, std::string>& fields);
OrderedMap<std::string, std::string> FormDecode(std::string_view body);

}  // namespace engine
