#include "app/session/WindowCamera.h"

#include "engine/picture/Window.h"
#include "engine/scene/Frame.h"
#include "engine/scene/Time.h"

namespace app {

WindowCamera::WindowCamera(const std::string& file) : film_(file) {
  engine::Frame::On(engine::FramePart::Overlay) += engine::Callback<>::To<&WindowCamera::Take>(this);
}

WindowCamera::~WindowCamera() {
  engine::Frame::On(engine::FramePart::Overlay) -= engine::Callback<>::To<&WindowCamera::Take>(this);
}

// Nobody draws a hidden window unless he is asked to, and then all who draw have their turn, this one too.
void WindowCamera::Take() {
  if (!isRunning_ || isTaking_ || !engine::Window::IsOpen()) return;
  seconds_ += engine::Time::RealDelta();
  if (!film_.IsDue(seconds_)) return;
  isTaking_ = true;
  if (!engine::Window::IsSeen()) engine::Window::Draw();
  film_.Take(seconds_);
  isTaking_ = false;
}

}  // namespace app
