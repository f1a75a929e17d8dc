/*
 * Declares a popup over a single building site, which shows the time left and offers gems or a
 * video to shorten it. ShowPopUp is given the site, and both click handlers work without an
 * argument.
 */
#pragma once

#include "engine/ui/Bar.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/ads/RvButtonUI.h"
#include "game/popups/BaseFunctionPopup.h"

namespace game {

class ConstructingNode;
struct OnContructionNodeEndEvent;

// How long a building still takes, and how to have it sooner.
class ConstructionTimePopup : public BaseFunctionPopup {
 public:
  engine::Ref<engine::Label> TimerTMPText;
  engine::Ref<engine::Bar> loadingBar;
  engine::Ref<engine::Label> skipTimmerGemAmountText;
  engine::Ref<engine::Button> GemSkipButton;
  engine::Ref<RvButtonUI> RvSkipButton;
  engine::Ref<engine::SceneObject> noGemsText;

  static engine::FieldList<ConstructionTimePopup> Fields();
  static engine::HandlerList Handlers();

  using BasePopup::ShowPopUp;
  void ShowPopUp(ConstructingNode& site);
  void UpdateCanvas();
  void OnClickCompleteConstruction();
  void OnClickRvSkipTime();

 private:
  engine::FrameTask Refresh();
  void OnContructionEnd(OnContructionNodeEndEvent& event);
  void Log(const std::string& choice) const;

  engine::Ref<ConstructingNode> parentNode;
};

}  // namespace game
