#pragma once

#include <functional>
#include <string>

#include "engine/scene/Component.h"

namespace framework {

// Frame tasks on a component, the context, which may be missing or inactive. They end when its object does.
// The root object (GlobalContext::Instance()) serves as context for whatever outlives scenes.
class SceneObjectApi {
 public:
  using Context = engine::Ref<engine::Component>;

  static engine::TaskHandle BvStartFrameTask(const Context& context, engine::FrameTask routine,
                                             bool showInactiveWarning = true);
  // The same for an owner whose first step looks at the handle already.
  static void BvStartFrameTask(engine::TaskHandle& handle, const Context& context, engine::FrameTask routine,
                               bool showInactiveWarning = true);
  // Empties the handle, unless the context is missing.
  static void BvStopFrameTask(const Context& context, engine::TaskHandle& handle,
                              bool showContextNullWarning = true);

  // Lets no two tasks of the same routine run at once, whoever hosts them. Gives the key to stop it by, which
  // is also how a routine gets free again whose host went before it had ended.
  //
  //   key = SceneObjectApi::BvStartSingletonFrameTask<&Door::Blink>(this, 3);
  template <auto Routine, bool showInactiveWarning = true, class Host, class... Args>
  static std::string BvStartSingletonFrameTask(Host* context, Args... args) {
    if (!context) return {};
    const std::string key =
        engine::TypeName<Host>() + "." + engine::detail::MemberName(engine::detail::FunctionFor<Routine>());
    StartSingleton(context, (context->*Routine)(std::move(args)...), key, showInactiveWarning);
    return key;
  }
  static void BvStopSingletonFrameTask(const Context& context, std::string& key);

  // Nothing is called, and no handle given, when the context is missing or inactive.
  static engine::TaskHandle DelayCallback(const Context& context, float delayTime,
                                          std::function<void()> action, bool IsRealtime = false);
  // Calls back at once for 0 frames.
  static engine::TaskHandle DelayFrame(const Context& context, int frameCount,
                                       std::function<void()> callback);
  // Destroys the context's object; at the end of this frame when it is inactive.
  static engine::TaskHandle DelayDestroy(const Context& context, float delayTime, bool IsRealtime = false);

 private:
  static void StartSingleton(const Context& context, engine::FrameTask routine, const std::string& key,
                             bool showInactiveWarning);
};

}  // namespace framework
