#pragma once

#include <vector>

#include "engine/motion/Animator.h"
#include "engine/scene/Assets.h"
#include "game/stage/MonoInstance.h"
#include "game/terms/CurrencyType.h"

namespace game {

struct OnCloseCommonPopupEventEvent;
struct OnCurrencyMoveToBarEvent;

// Lets what the player gets fly into the bar of its currency.
class CurrencyFlyIns : public MonoInstance<CurrencyFlyIns> {
 public:
  std::vector<engine::TemplateRef> collectCurrencyAnimRef;  // see ConvertCurrencyTypeToIndex
  engine::Ref<engine::SceneObject> collectCurrencyAnimLayer;
  engine::Ref<engine::Animator> moneyBarAnimation;
  engine::Ref<engine::Animator> gemBarAnimation;
  engine::Ref<engine::Animator> rvTicketBarAnimation;

  static auto Fields() {
    return engine::Fields<&CurrencyFlyIns::collectCurrencyAnimRef, &CurrencyFlyIns::collectCurrencyAnimLayer,
                          &CurrencyFlyIns::moneyBarAnimation, &CurrencyFlyIns::gemBarAnimation,
                          &CurrencyFlyIns::rvTicketBarAnimation>();
  }

  // CollectCurrencyAnimationEvent says when it starts, and that it is over in any case. False when nothing of
  // that currency flies.
  bool PlayCollectCurrencyAnim(CurrencyType type);
  void PlayIAPAllCurrencyAnim();
  // -1 for what doesn't fly.
  static int ConvertCurrencyTypeToIndex(CurrencyType type);

  void OnCreated() override;

 private:
  const engine::TemplateRef* FindTemplate(CurrencyType type) const;
  void Start(const engine::Template& flyIn, CurrencyType type);
  void OnMessageClosed(OnCloseCommonPopupEventEvent& event);
  void OnCurrencyMoveToBar(OnCurrencyMoveToBarEvent& event);
};

}  // namespace game
