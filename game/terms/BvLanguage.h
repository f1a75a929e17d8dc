#pragma once

#include "engine/base/Enumeration.h"

namespace game {

// The languages of the game. Tables of texts and saves call them by these names.
enum class BvLanguage {
  English = 0,
  Arabic = 1,
  Russian = 2,
  Portuguese = 3,
  Dutch = 4,
  French = 5,
  German = 6,
  Indonesian = 7,
  Italian = 8,
  Japanese = 9,
  Korean = 10,
  Polish = 11,
  Spanish = 12,
  Swedish = 13,
  Thai = 14,
  Turkish = 15,
  Vietnamese = 16,
  Finnish = 17,
  Norwegian = 18,
  Filipino = 19,
  Hindi = 20,
  Malay = 21,
  ChineseSimplified = 22,
  ChineseTraditional = 23,
};

}  // namespace game
