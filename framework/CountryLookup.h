#pragma once

#include <string>

namespace framework {

// Where devices ask for the country that they are in, and the proof that they run one of the maker's games.
struct CountryLookup {
  static std::string Address();
  static std::string Hash();
};

}  // namespace framework
