/*
 * Answers each key with an empty text, so FormatText formats an empty one.
 */
#include "game/shell/LocalizationHelperBase.h"

namespace game {

std::string LocalizationHelperBase::GetText(std::string_view) {
  return {};
}

}  // namespace game
