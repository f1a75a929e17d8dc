/*
 * Registers the pop-up through a constant built during static initialization, so no function here
 * does it.
 */
#include "game/tables/save/CloudSaveSelectFilePopup.h"

namespace game {
namespace {

const engine::Registered<CloudSaveSelectFilePopup> registered;

}  // namespace
}  // namespace game
