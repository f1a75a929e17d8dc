#pragma once

#include "engine/motion/Animator.h"
#include "engine/ui/Bar.h"
#include "engine/ui/Label.h"
#include "game/store/stations/ResourceSign.h"
#include "game/terms/UnlockType.h"

namespace game {

class UnlockPlot;

// Keeps in sight what the player can buy next, what it still costs, and how much of that he has. A tap shows
// where. A store that waits for him comes first (WayOnUI).
class NextGoalUI : public engine::Component {
 public:
  struct Picture {
    UnlockType Type{};
    engine::Ref<engine::SceneObject> Shown;

    static auto Fields() { return engine::Fields<&Picture::Type, &Picture::Shown>(); }
  };

  engine::Ref<engine::SceneObject> panel;  // away while there is nothing to buy
  engine::Ref<ResourceSign> itemPicture;   // of what is grown, made or sold there
  std::vector<Picture> otherPictures;      // of what has to do with no goods
  engine::Ref<engine::Image> workerPicture;
  engine::Ref<engine::Image> storePicture;
  engine::Ref<engine::Label> nameText;
  engine::Ref<engine::Image> priceIcon;
  engine::Ref<engine::Label> priceText;
  engine::Ref<engine::Bar> savedBar;
  // Plays "Pulse" for a new goal; its flag "IsCalling" is set once there is enough.
  engine::Ref<engine::Animator> animator;

  static engine::FieldList<NextGoalUI> Fields();

  static engine::HandlerList Handlers() { return engine::Handlers<&NextGoalUI::ShowWhere>(); }

  // The player asks where that is.
  void ShowWhere();

  void OnEnabled() override;

 private:
  engine::FrameTask Watch();
  void Show(const UnlockPlot& plot);
  static void HintAt(const UnlockPlot& plot);
  void ShowPicture(const UnlockPlot& plot) const;

  std::string shownKey_;
};

}  // namespace game
