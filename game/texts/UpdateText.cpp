#include "game/texts/UpdateText.h"

namespace game {
namespace {

const engine::Registered<UpdateText> registeredUpdateText;

}  // namespace
}  // namespace game
