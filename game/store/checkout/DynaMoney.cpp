/*
 * Keeps the count of a pile apart from the height that is drawn. Set stores the count, cuts it to
 * what may be shown, and wakes Settle only if that changed; Settle then moves the height frame by
 * frame through Draw until it rests.
 */
#include "game/store/checkout/DynaMoney.h"

#include <algorithm>
#include <cmath>

#include "core/Tonsole.h"
#include "engine/base/Text.h"

namespace game {
namespace {

const engine::Registered<DynaMoney> registeredDynaMoney;

}  // namespace

engine::FieldList<DynaMoney> DynaMoney::Fields() {
  return engine::Fields<&DynaMoney::m_StackSize, &DynaMoney::m_MaxRenderedSize, &DynaMoney::m_UnitSize>();
}

void DynaMoney::OnCreated() {
  model_ = Find<engine::Model>();
  if (model_) {
    stackPart_ = model_->FindPart("stack");
    topPart_ = model_->FindPart("top");
    model_->SetEnabled(false);
  }
  if (m_StackSize > 0) Set(m_StackSize);
}

bool DynaMoney::Set(int n) {
  // Without a model both parts stay -1, so this also keeps Draw from using an empty model_. The
  // old count remains.
  if (stackPart_ < 0 || topPart_ < 0) {
    core::Tonsole::Warn(
        engine::Format("Could not set stack size of \"{0}\" - incomplete configuration.", Owner().Name));
    return false;
  }
  m_StackSize = std::max(n, 0);
  const int rendered = std::min(m_StackSize, m_MaxRenderedSize);
  // From 250 to 180 bills with a limit of 100 nothing moves, as 100 are drawn both times; the
  // result is still true.
  if (rendered == std::exchange(m_RenderedStackSize, rendered)) return rendered > 0;
  // A task that runs already reads the new goal in its next frame, so it isn't started twice.
  if (!settling_) StartTask(settling_, Settle());
  if (!settling_) Draw(static_cast<float>(rendered) * m_UnitSize.y);  // nobody sees it change
  return true;
}

engine::Pose DynaMoney::GetPose(int n) const {
  engine::Pose pose = Owner().GetPose();
  pose.position += Owner().Up() * (m_UnitSize.y * static_cast<float>(n));
  return pose;
}

engine::FrameTask DynaMoney::Settle() {
  constexpr float kStiffness = 420;
  constexpr float kDamping = 17;
  constexpr float kLongestStep = 1.0f / 60;
  while (true) {
    const float wanted = static_cast<float>(m_RenderedStackSize) * m_UnitSize.y;
    // Long frames are cut up, as a stiff spring overshoots wildly in big steps: 0.04 s becomes two
    // steps of 1/60 and a short rest.
    for (float rest = std::min(engine::Time::Delta(), 0.1f); rest > 0; rest -= kLongestStep) {
      const float step = std::min(rest, kLongestStep);
      speed_ += ((wanted - height_) * kStiffness - speed_ * kDamping) * step;
      height_ = std::max(height_ + speed_ * step, 0.0f);
    }
    // An emptied pile ends below one bill's height, where the top part would sink under the
    // ground.
    const bool isGone = wanted == 0 && height_ < m_UnitSize.y;
    if (isGone || (std::abs(wanted - height_) < 0.001f && std::abs(speed_) < 0.01f)) {
      speed_ = 0;
      Draw(wanted);
      co_return;
    }
    Draw(height_);
    co_await engine::NextFrame();
  }
}

void DynaMoney::Draw(float height) {
  height_ = height;
  model_->SetEnabled(height > 0);
  if (height == 0) return;
  // No bill lies quite as the one below it.
  const float turn = std::sin(static_cast<float>(m_RenderedStackSize) * 2.4f) * 5;
  model_->PosePart(stackPart_, {.scale = {1, height, 1}});
  model_->PosePart(topPart_, {.position = {0, height - m_UnitSize.y, 0},
                              .rotation = engine::RotationFromAngles({0, turn, 0})});
}

}  // namespace game
