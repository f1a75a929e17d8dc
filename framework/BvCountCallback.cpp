/*
 * Counts pending jobs down and calls the end callback once no counter is above zero, while a
 * delayed task watches the time. Finishing stops that task.
 */
#include "framework/BvCountCallback.h"

#include <algorithm>

#include "framework/BvDebug.h"
#include "framework/GlobalContext.h"
#include "framework/SceneObjectApi.h"
#include "framework/StringApi.h"
#include "framework/UtilityApi.h"

namespace framework {

BvCountCallback::BvCountCallback(std::function<void()> endCallback, float timeoutSeconds,
                                 std::function<void()> timeoutCallback, std::vector<int> counts)
    : endCallback_(std::move(endCallback)),
      countList_(std::move(counts)),
      timeoutCallback_(std::move(timeoutCallback)) {
  // The task runs on the root object and may outlast this one, hence the Ref.
  timeoutFrameTask_ =
      SceneObjectApi::DelayCallback(GlobalContext::Instance(), timeoutSeconds, [self = engine::Ref(this)] {
        if (self) self->OnTimeout();
      });
}

void BvCountCallback::Check(int countIndex) {
  const int count = static_cast<int>(countList_.size());
  if (countIndex >= count) {
    BvDebug::LogErrorFormat("BvCountCallback.Check: Error! countIndex={0},countList.Count={1}", countIndex,
                            count);
    return;
  }
  if (countIndex >= 0) {
    // A counter below zero brings a warning but still counts as done.
    const int left = --countList_[static_cast<size_t>(countIndex)];
    if (left < 0) {
      BvDebug::LogWarningFormat("BvCountCallback.Check: countList[{0}]={1}", countIndex, left);
    }
  }
  // With counts {1, 2} it takes Check(0) once and Check(1) twice. An empty list is done at the
  // first Check().
  if (std::ranges::any_of(countList_, [](int left) { return left > 0; })) return;
  // Whoever is called may let go of this object.
  const engine::Ref<BvCountCallback> self = this;
  UtilityApi::SafeCallback(endCallback_);
  // The callback may also have ended the root object, so both are tested before the task is
  // touched.
  if (self && GlobalContext::Instance()) {
    SceneObjectApi::BvStopFrameTask(GlobalContext::Instance(), timeoutFrameTask_);
  }
}

void BvCountCallback::OnTimeout() {
  const std::string text =
      "BvCountCallback: Timeout! countList=" + StringApi::SerializeList(countList_, ",", "[", "]") +
      ",endCallback=" + (endCallback_ ? "waiting" : "");
  IsTimeoutShowError ? BvDebug::LogError(text) : BvDebug::LogWarning(text);
  timeoutFrameTask_ = {};
  UtilityApi::SafeCallback(timeoutCallback_);
}

}  // namespace framework
