#pragma once

#include <vector>

#include "engine/base/Curve.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/stage/MonoInstance.h"

namespace game {

enum class AnimRewardType { Money = 0, Gem = 1, RvTicket = 2, Hat = 3, Invalid = 1000 };

struct RewardAnimData {
  AnimRewardType RewardType{};
  int Amount = 0;  // of a hat its number
};

// Several rewards at once: they pop up one after another, with a plus between them.
class RewardAnim : public MonoInstance<RewardAnim> {
 public:
  struct RewardAnimUnit {
    engine::Ref<engine::Image> icon;
    engine::Ref<engine::Label> rewardAmountText;

    static auto Fields() {
      return engine::Fields<&RewardAnimUnit::icon, &RewardAnimUnit::rewardAmountText>();
    }
  };

  engine::Ref<engine::SceneObject> strip;
  std::vector<RewardAnimUnit> rewardAnimUnits;        // each on an object of its own, below the strip
  std::vector<engine::Ref<engine::Image>> plusIcons;  // each behind the unit of its number
  std::vector<engine::IconName> rewardIcons;          // by the numbers of the currencies
  engine::Curve scaleCurve{{0, 0}, {0.6f, 1.2f}, {1, 1}};
  engine::Curve iconFadeCurve{{0, 0}, {0.4f, 1}};
  engine::Curve textFadeCurve{{0.4f, 0}, {1, 1}};
  int frameNum = 24;  // that each takes to pop up

  static engine::FieldList<RewardAnim> Fields();

  // No more of them than there are units. It calls back once they are gone again.
  void Play(const std::vector<RewardAnimData>& rewards, engine::Callback<> callback);

  void OnDisabled() override { HideAll(); }

 private:
  engine::FrameTask C_Anim(std::vector<RewardAnimData> rewards, engine::Callback<> callback);
  engine::FrameTask PopUp(engine::Ref<engine::Image> icon, engine::Ref<engine::Label> text,
                          engine::Ref<engine::Image> next);
  void SetRewardIcon(const RewardAnimUnit& unit, const RewardAnimData& reward) const;
  void HideAll() const;
};

}  // namespace game
