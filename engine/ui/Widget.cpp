/*
 * Fades a widget's colours by real time, mixed only when asked for.
 */
#include "engine/ui/Widget.h"

#include "engine/scene/Time.h"

namespace engine {

void Widget::FadeTo(const Color& tint, float seconds) {
  // From what is seen now, so that interrupting a fade makes no jump.
  fadeFrom_ = seconds > 0 ? CurrentFade() : tint;
  fadeTo_ = tint;
  fadeStart_ = Time::RealNow();
  fadeSeconds_ = seconds;
}

Color Widget::CurrentFade() const {
  if (fadeSeconds_ <= 0) return fadeTo_;
  return Mix(fadeFrom_, fadeTo_, static_cast<float>(Time::RealNow() - fadeStart_) / fadeSeconds_);
}

}  // namespace engine
