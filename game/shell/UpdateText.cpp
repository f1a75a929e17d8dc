#include "game/shell/UpdateText.h"

namespace game {
namespace {

const engine::Registered<UpdateText> registered;

}  // namespace
}  // namespace game
