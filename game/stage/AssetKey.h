#pragma once

#include <string>
#include <string_view>

namespace game {

// The key of an asset that is called like something in the code: AssetKey("popups/", "CarDelivery") is
// "popups/car-delivery".
std::string AssetKey(std::string_view folder, std::string_view name);

}  // namespace game
