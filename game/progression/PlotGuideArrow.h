#pragma once

#include "engine/picture/Visual.h"

namespace game {

class UnlockPlot;
struct OnPlayerAtLossEvent;
struct ShowPlotGuideArrowEvent;

// The arrow over a pad that the player should go for. The one at the player's feet points to it.
class PlotGuideArrow : public engine::Object {
 public:
  explicit PlotGuideArrow(UnlockPlot& plot) : plot(plot) {}

  // For pads on the way that the player is shown.
  void SetUp();
  void ReturnToPool();
  void OnMoneyChanged(int amount);
  // The next one that the player is shown is another.
  void StopListening();

 private:
  void OnArrived(engine::SceneObject& arrow);
  void ShowGuideArrow(ShowPlotGuideArrowEvent& event);
  void ChangeTargetToThisPlot();
  void CallPlayer(OnPlayerAtLossEvent& event);
  void Show(bool isShown);
  bool IsWanted(int money) const;
  bool IsCalling() const;
  bool IsForMoney() const;
  bool IsAfterAnother() const;

  UnlockPlot& plot;
  engine::Ref<engine::SceneObject> guideArrow;
  engine::Ref<engine::Visual> arrowRenderer;
  bool isLoadingArrow = false;
};

}  // namespace game
