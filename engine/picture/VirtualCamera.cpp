#include "engine/picture/VirtualCamera.h"

#include "engine/base/PerRun.h"

namespace engine {
namespace {

const Registered<VirtualCamera> registeredVirtualCamera;
PerRun<std::vector<VirtualCamera*>> running;  // the one switched on last at the end

}  // namespace

VirtualCamera* VirtualCamera::Current() {
  return running->empty() ? nullptr : running->back();
}

void VirtualCamera::OnEnabled() {
  running->push_back(this);
}

void VirtualCamera::OnDisabled() {
  std::erase(*running, this);
}

glm::vec3 VirtualCamera::Goal() const {
  if (!Follow) return Owner().Position();
  return Follow->Position() - Owner().Forward() * Distance - Owner().Up() * Lift;
}

}  // namespace engine
