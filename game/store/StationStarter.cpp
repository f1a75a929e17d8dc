#include "game/store/StationStarter.h"

#include "game/store/UnlockObject.h"

namespace game {
namespace {

const engine::Registered<StationStarter> registered;

}  // namespace

void StationStarter::OnStart() {
  for (UnlockObject* station : Owner().FindAll<UnlockObject>()) station->Init();
}

}  // namespace game
