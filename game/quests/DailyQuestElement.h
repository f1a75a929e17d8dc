#pragma once

#include "engine/ui/Bar.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/terms/DailyQuestType.h"

namespace game {

struct DailyQuestData;
struct OnDailyQuestProgressUpdate;

// One of today's quests: what is to be done, how far it is and what it gives. Its button shows the way there,
// and then hands over the reward.
class DailyQuestElement : public engine::Component {
 public:
  engine::Ref<engine::Label> titleText;
  engine::Ref<engine::Image> typeIcon;
  engine::Ref<engine::SceneObject> claimBtnObj;
  engine::Ref<engine::SceneObject> guideBtnObj;
  engine::Ref<engine::SceneObject> claimedObj;
  engine::Ref<engine::SceneObject> maskObj;
  engine::Ref<engine::Label> unavailableText;
  engine::Ref<engine::Bar> progressBar;
  engine::Ref<engine::Label> progressText;
  engine::Ref<engine::SceneObject> rewardObj;
  engine::Ref<engine::Image> rewardIcon;
  engine::Ref<engine::Label> rewardText;
  engine::Ref<engine::SceneObject> battlePassMedalObj;
  engine::Ref<engine::Label> battlePassMedalText;

  static engine::FieldList<DailyQuestElement> Fields();
  static engine::HandlerList Handlers();

  // Shows the quest that has that place in the day.
  void Init(int taskIndex);
  void OnClickClaimButton();
  void OnClickGuideButton();

  void OnCreated() override;

 private:
  void Refresh();
  void ShowReward(const DailyQuestData& quest);
  void OnProgress(OnDailyQuestProgressUpdate& event);
  engine::FrameTask ShowUnavailableText();

  int taskIndex = -1;
  engine::TaskHandle messageTask_;
};

}  // namespace game
