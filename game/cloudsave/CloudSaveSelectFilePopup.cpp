#include "game/cloudsave/CloudSaveSelectFilePopup.h"

namespace game {
namespace {

const engine::Registered<CloudSaveSelectFilePopup> registeredCloudSaveSelectFilePopup;

}  // namespace
}  // namespace game
