#pragma once

#include <vector>

#include "engine/ui/Bar.h"
#include "engine/ui/Group.h"
#include "engine/ui/Label.h"
#include "game/popups/BasePopup.h"

namespace game {

class DailyQuestElement;
struct HideDailyQuestPopupEvent;
struct OnClickDailyQuestButtonEvent;

// Today's quests, what they give together, and when there are new ones.
class DailyQuestPopup : public BasePopup {
 public:
  engine::Ref<engine::Group> canvasGroup;
  std::vector<engine::Ref<DailyQuestElement>> dailyQuests;
  engine::Ref<engine::Label> gemRewardText;
  engine::Ref<engine::Label> refreshRemainTimeText;
  engine::Ref<engine::Bar> progressBar;
  engine::Ref<engine::Label> progressText;
  engine::Ref<engine::SceneObject> claimBtn;  // what the gems look like before they are his
  engine::Ref<engine::SceneObject> claimedObj;

  static engine::FieldList<DailyQuestPopup> Fields();

  // It has not been shown in this run.
  static bool isFirstTimeShowing();

  // Closes again at once when there are no quests to be had.
  void ShowPopUp(engine::Callback<> onShow, engine::Callback<> onClose) override;
  void OnClickCloseButton() override;

 protected:
  void SetPopupType() override;

 private:
  bool isVisible() const { return canvasGroup->Alpha == 1; }
  void ShowQuests();
  void ShowDay();
  engine::FrameTask CountDown();
  engine::FrameTask ClaimDay();
  void OnQuestClaimed();
  void OnHide(HideDailyQuestPopupEvent& event);
  void OnChoice(OnClickDailyQuestButtonEvent& event);

  bool isBusy = false;  // the gems for the whole day are about to come
  bool isClosing_ = false;
};

}  // namespace game
