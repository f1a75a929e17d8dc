#pragma once

#include <map>
#include <vector>

#include "engine/ui/Bar.h"
#include "engine/ui/Group.h"
#include "engine/ui/Label.h"
#include "game/stage/MonoInstance.h"
#include "game/terms/RvBoosterType.h"

namespace game {

struct LockMainMenuEvent;
struct OnBoostBegunEvent;

// The bar of boosts that run: a picture of each, and how long it still lasts. It is their clock, too: in the
// town, where it isn't seen, they wait for the player.
class UpgradeCharacter : public MonoInstance<UpgradeCharacter> {
 public:
  engine::Ref<engine::Group> canvasGroup;
  engine::Ref<engine::SceneObject> bar;  // there while there is something in it
  // ---- by the numbers of the boosts
  std::vector<engine::Ref<engine::SceneObject>> activeBoost;
  std::vector<engine::Ref<engine::Label>> timerTextUpgradeItem;
  std::vector<engine::Ref<engine::Ring>> timeRings;

  static engine::FieldList<UpgradeCharacter> Fields();

  // Also where there is no bar. -1 is the time that the boost usually lasts.
  static void ActivateBuff(RvBoosterType type, int duration);
  // For the debug menu: it is about to end.
  static void RemoveActivatedUpgrade(RvBoosterType type);

  void OnCreated() override;
  void OnEnabled() override;

 private:
  void OnBoostBegun(OnBoostBegunEvent& event);
  void LockRVButtons(LockMainMenuEvent& event);

  engine::FrameTask CountDown(RvBoosterType type);
  void VisibleBuff(RvBoosterType type, bool enable);
  void ShowTime(RvBoosterType type);

  std::map<RvBoosterType, engine::TaskHandle> buffFrameTasks;
  std::map<RvBoosterType, int> longest_;  // that it had left since it is shown
  int lockChangeMapEventPostedNum = 0;
};

}  // namespace game
