#pragma once

#include "engine/ui/Label.h"
#include "game/store/people/CustomerNeedUIBase.h"
#include "game/store/stations/ResourceSign.h"

namespace game {

// The picture of a good, and how many of it have been collected: "1/3".
class CustomerNeedUI : public CustomerNeedUIBase {
 public:
  engine::Ref<ResourceSign> resourceSprite;
  engine::Ref<engine::Label> textResourceNeed;

  static auto Fields() {
    return CustomerNeedUIBase::Fields() +
           engine::Fields<&CustomerNeedUI::resourceSprite, &CustomerNeedUI::textResourceNeed>();
  }

  // A line that has just become complete is seen for a moment more.
  void SetNeed(int id, int fullAmount);
  void SetAmount(int amount, const engine::Color& fullColor);
  void ResetUI(const engine::Color& textColor) override;

  void OnDisabled() override;

 private:
  void ShowNeed();
  engine::FrameTask ShowNeedLater();

  bool isComplete_ = false;
  engine::TaskHandle change_;
};

}  // namespace game
