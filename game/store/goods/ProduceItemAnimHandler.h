#pragma once

#include "engine/base/Callback.h"
#include "engine/motion/Animator.h"

namespace game {

// Shows a machine's product being made. Its object is seen only meanwhile.
class ProduceItemAnimHandler : public engine::Component {
 public:
  static constexpr bool kIsForEyes = true;

  engine::Ref<engine::Animator> createProduceItemAnimator;  // plays the state "ProduceItem"

  static auto Fields() { return engine::Fields<&ProduceItemAnimHandler::createProduceItemAnimator>(); }

  void PlayCreateProduceItemAnim(engine::Callback<> finishedCallback);
  float GetAnimationLength() const;

 private:
  void HandleCreateProduceItem();

  engine::Callback<> finishedCallback;
};

}  // namespace game
