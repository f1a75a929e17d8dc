#include "engine/picture/Visual.h"

#include <algorithm>

#include "engine/picture/Picture.h"

namespace engine {

void Visual::OnEnabled() {
  Picture::Add(*this);
}

// Whoever goes with the whole object needs no notice.
void Visual::OnDisabled() {
  Picture::Remove(*this);
  if (Owner().IsActive()) SetOnScreen(false);
  isOnScreen_ = false;
}

void Visual::SetOnScreen(bool isOnScreen) {
  if (isOnScreen == isOnScreen_) return;
  isOnScreen_ = isOnScreen;
  const auto hears = [](const Component* component) { return component->GetType().hearsOfSight; };
  if (std::ranges::none_of(Owner().Components(), hears)) return;
  Owner().TellAll([isOnScreen](Component& component) {
    if (!component.IsRunning()) return;
    isOnScreen ? component.OnBecameVisible() : component.OnBecameInvisible();
  });
}

}  // namespace engine
