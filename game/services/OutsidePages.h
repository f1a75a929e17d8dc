#pragma once

#include <string>

#include "engine/base/Type.h"

namespace game {

// Where the maker can be reached outside the game, from `content/settings/OutsidePages.settings`.
struct OutsidePages {
  std::string supportAddress;
  std::string supportSubject;
  std::string privacyPolicy;
  std::string termsOfService;
  std::string dataDeletion;  // the folder of the page on which a player asks for it
  std::string videoService;  // that the community page is served by

  static engine::FieldList<OutsidePages> Fields();
  static const OutsidePages& Get();
};

}  // namespace game
