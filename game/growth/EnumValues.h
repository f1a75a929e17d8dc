#pragma once

#include <vector>

#include "framework/Singleton.h"

namespace game {

enum class MapName : int;

class EnumValues : public framework::Singleton<EnumValues> {
 public:
  // The stores that can be played, from the first to the last one that the configuration has.
  const std::vector<MapName>& MapNames();

 private:
  std::vector<MapName> mapNames_;
};

}  // namespace game
