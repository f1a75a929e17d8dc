/*
 * Keeps the enabled handlers in the order they came and gives the back key to the last. One frame
 * task looks for the key; it is started when a handler arrives and none is running, and stopped
 * when the list empties.
 */
#include "game/services/AndroidBackButtonHelper.h"

#include "engine/ui/Input.h"
#include "framework/GlobalContext.h"
#include "framework/SceneObjectApi.h"

namespace game {

using framework::GlobalContext;
using framework::SceneObjectApi;

void AndroidBackButtonHelper::Add(AndroidBackButton& component) {
  uiList_.emplace_back(&component);
  if (!checkButtonFrameTask_ && GlobalContext::Instance()) {
    SceneObjectApi::BvStartFrameTask(checkButtonFrameTask_, GlobalContext::Instance(), CheckButton());
  }
}

void AndroidBackButtonHelper::Remove(AndroidBackButton& component) {
  std::erase(uiList_, engine::Ref(&component));
  if (uiList_.empty() && GlobalContext::Instance()) {
    SceneObjectApi::BvStopFrameTask(GlobalContext::Instance(), checkButtonFrameTask_);
  }
}

engine::FrameTask AndroidBackButtonHelper::CheckButton() {
  // Lets a frame pass first, so that a press in the frame that started the task isn't answered.
  co_await engine::NextFrame();
  while (HasUi()) {
    // OnBack may change the list, so the last handler is looked up anew in each frame, after HasUi
    // has shown that there is one.
    if (engine::Input::IsBackPressed() && uiList_.back()) uiList_.back()->OnBack();
    co_await engine::NextFrame();
  }
}

}  // namespace game
