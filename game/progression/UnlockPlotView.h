#pragma once

#include "engine/picture/Sprite.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/stage/ShakingAnimator.h"

namespace engine {
class Animator;
}

namespace game {

// How a pad looks: a plate that fills up, and a sign with what it sells and what that costs.
class UnlockPlotView : public engine::Component {
 public:
  using Part = engine::Ref<engine::SceneObject>;

  Part look;  // all that is seen of it
  engine::Ref<engine::Sprite> GroundPicImage;
  engine::Color GroundPic_Normal;
  engine::Color GroundPic_NoMoney;
  engine::Ref<engine::Sprite> panel;  // with what lies on it, it can be shaken
  engine::Ref<engine::Sprite> plotPic;
  ShakingAnimator shakingAnimator;
  Part rvFill;  // grows along its y axis, from 0 to 1
  engine::Ref<engine::Label> nameText;
  engine::Ref<engine::Label> reqText;
  engine::Ref<engine::Animator> signAnimator;  // plays "Bump" with every step that is paid
  Part needMoreCashPanel;
  Part moneyIconObj;
  Part rvIconObj;
  Part rvTicketIconObj;
  Part gemIconObj;
  Part energyIconObj;
  Part hallPointCanvas;
  engine::Ref<engine::Label> hallPointText;
  Part payPlace;  // where the bills go; in the middle when nothing is said

  static engine::FieldList<UnlockPlotView> Fields();

  void Show(bool isShown);
  void ShowName(const std::string& name);
  void ShowRequirement(const std::string& requirement);
  void ShowIcon(const Part& icon);  // of the currency: one of those above
  void ShowMedals(bool isShown, int medals);
  void NoEnoughMoneyCondition(bool isEntered);
  // Whoever pays has to read what is left, even across his own face.
  void KeepReadable(bool isPaidNow);
  engine::SceneObject& PayPlace() const { return payPlace ? *payPlace : Owner(); }

  // The player looks for it.
  void Call();

  // ---- how much is paid, from 0 to 1
  void ShowFill(float part);
  void OnPaid(float part);
  engine::FrameTask FillUp(float seconds);

 private:
  engine::FrameTask EaseFill(float to);

  engine::TaskHandle fillFrameTask;
};

}  // namespace game
