#pragma once

#include <array>
#include <memory>

#include "engine/scene/Assets.h"
#include "engine/ui/Button.h"
#include "engine/ui/Group.h"
#include "game/popups/BasePopup.h"
#include "game/stage/BtnColorChanger.h"
#include "game/terms/UpgradeCategory.h"

namespace game {

class CustomizeScrollRect;
class LevelTrackRow;
class NodeUpgradeRow;
struct MapUpgradeConfigData;

// Where the player, workers, animals and machines are made better: a row for each that the current store has,
// on three pages. They come one a frame, so that the panel opens at once.
class UpgradePanel : public BasePopup {
 public:
  static constexpr int workerIndex = 0;
  static constexpr int animalIndex = 1;
  static constexpr int machineIndex = 2;

  struct Page {
    engine::Ref<engine::SceneObject> panel;
    engine::Ref<engine::SceneObject> content;  // where the rows go
    engine::Ref<engine::Button> button;        // its tab; hidden when the store has nothing for it
    engine::Ref<engine::SceneObject> dot;      // on the tab, while something on the page can be paid for

    static engine::FieldList<Page> Fields();
  };

  Page workers;
  Page animals;
  Page machines;
  engine::TemplateRef UpgradePanelElementRef;
  engine::TemplateRef UpgradePanelElementV2Ref;
  engine::TemplateRef UpgradePanelElementV3Ref;
  engine::TemplateRef WorkerUpgradeElementRef;
  engine::Color activeTabColor;
  engine::Color inactiveTabColor;
  engine::Color labelSelectedColor;
  engine::Color labelDefaultColor;
  engine::Ref<CustomizeScrollRect> workerScrollRect;
  engine::Ref<engine::Group> closeButton;

  static engine::FieldList<UpgradePanel> Fields();
  static engine::HandlerList Handlers();

  // None while it is closed.
  static UpgradePanel* Instance();
  // For the bot: the camera doesn't go to what was bought.
  static bool DebugDisableUpgradeAnimation();
  static void SetDebugDisableUpgradeAnimation(bool isDisabled);

  using BasePopup::ShowPopUp;
  // Any other page than the three keeps the one that is chosen.
  void ShowPopUp(engine::Callback<> onShow, engine::Callback<> onClose, int index);
  void OnClickWorkersButton() { OnClickTab(workerIndex); }
  void OnClickAnimalsButton() { OnClickTab(animalIndex); }
  void OnClickMachinesButton() { OnClickTab(machineIndex); }
  // None while the rows are still being made, and for upgrades that have no row of their own.
  NodeUpgradeRow* GetTargetUpgradeElement(const std::shared_ptr<MapUpgradeConfigData>& data) const;
  // By the worker, or by the node of the animal or machine.
  LevelTrackRow* GetTargetUpgradeElement(const std::string& trackId) const;
  void OnClickCloseButton() override;

  void OnCreated() override;
  void OnEnabled() override;
  void OnStart() override;
  void OnUpdate() override;
  void OnDisabled() override;
  void OnDestroyed() override;

 protected:
  void SetPopupType() override;

 private:
  static void ShowPurses(bool isShown);
  void OnClickTab(int index);
  void UpdateUpgradePanelUi(int index);
  void SetTabBtnSprite(const Page& page, bool isActive) const;

  // ---- the rows
  engine::FrameTask InitElementsRoutine();
  void InitPlayerElement();
  engine::FrameTask InitHiredWorkers();
  engine::FrameTask InitNodeElements(Page page, UpgradeCategory category);
  engine::FrameTask InitLevelTracks(Page page, UpgradeCategory category);
  void InitNodeElement(const Page& page, const std::shared_ptr<MapUpgradeConfigData>& data) const;
  void CheckEveryElementsAvaliable() const;
  void FitHeight();
  engine::FrameTask MarkTabs() const;
  engine::FrameTask RevealAffordable() const;

  // ---- the first upgrade of a new player, before which he can't leave
  void LockForTutorial();
  void OnFirstUpgradeDone();

  engine::TaskHandle initFrameTask;
  int selectUpgradeTable = workerIndex;
  float fullHeight_ = 0;
  std::array<int, 4> lastBalance_{};  // what the rows know of
  bool isTutorial = false;
  bool isLocked = false;
  bool isClosing_ = false;
};

}  // namespace game
