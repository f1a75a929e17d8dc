#include "engine/picture/Visual.h"

#include "engine/picture/Picture.h"
#include "engine/scene/Time.h"

namespace engine {

void Visual::Flash(const Color& color, float seconds) {
  flash_ = color;
  flashStart_ = Time::Now();
  flashSeconds_ = seconds;
}

Color Visual::CurrentTint() const {
  const auto passed = static_cast<float>(Time::Now() - flashStart_);
  if (passed >= flashSeconds_) return tint_;
  return flash_.WithAlpha(flash_.a * (1 - passed / flashSeconds_));
}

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
  Owner().TellAll([isOnScreen](Component& component) {
    if (!component.IsRunning()) return;
    isOnScreen ? component.OnBecameVisible() : component.OnBecameInvisible();
  });
}

}  // namespace engine
