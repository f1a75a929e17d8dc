/*
 * Fills a pop-up with upgrade rows on three pages and keeps them in step with the wallet. OnStart
 * settles the tutorial lock, shows the chosen page and starts a frame task that waits for the
 * tables and then copies rows from templates into the pages. The panel keeps no list of these
 * rows: price checks, lookups and the panel's height are worked out from the children of each
 * page's content. OnUpdate compares the balance with the one last seen and has the rows look at
 * their prices again when it differs. The lock has to be settled before the rows are made, since
 * they take theirs from isTutorial, and isClosing_ is shared by the two ways of closing so that
 * one of them wins.
 */
#include "game/progression/upgrades/UpgradePanel.h"

#include "engine/base/PerRun.h"
#include "engine/ui/Interface.h"
#include "framework/EventCenter.h"
#include "game/growth/AnimalMachineConfigTable.h"
#include "game/growth/GrowthProperties.h"
#include "game/growth/MapUpgradeConfigTable.h"
#include "game/growth/PlayerUpgradeConfig.h"
#include "game/growth/RemodelSystemManager.h"
#include "game/popups/MenuEntry.h"
#include "game/popups/PopupEvents.h"
#include "game/popups/UIManager.h"
#include "game/progression/AffordableUpgrades.h"
#include "game/progression/HireHint.h"
#include "game/progression/ProgressionEvents.h"
#include "game/progression/upgrades/UpgradePanelElement.h"
#include "game/progression/upgrades/UpgradePanelElementV2.h"
#include "game/progression/upgrades/UpgradePanelElementV3.h"
#include "game/progression/upgrades/WorkerUpgradeElement.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/services/FirebaseHelper.h"
#include "game/services/Localytics.h"
#include "game/stage/SceneFrameTask.h"
#include "game/stage/SceneLoader.h"
#include "game/store/building/StoreManager.h"
#include "game/store/office/HRSystemManager.h"
#include "game/store/player/MainPlayerController.h"
#include "game/tables/EnableFeatureTable.h"
#include "game/terms/PopUpType.h"
#include "game/tutorial/TutorialPointers.h"
#include "game/wallet/CurrencyUIController.h"
#include "game/wallet/Wallet.h"
#include "game/wardrobe/CustomizeScrollRect.h"

namespace game {
namespace {

using framework::EventCenter;
namespace Saved = PlayerPrefsProperties;

const engine::Registered<UpgradePanel> registeredUpgradePanel;

engine::PerRun<engine::Ref<UpgradePanel>> instance;
engine::PerRun<bool> isAnimationDisabled;

const MapUpgradeConfigData& PlayerData() {
  return *PlayerUpgradeConfig::Instance().PlayerUpgradeConfigData();
}

// A scene without a StoreManager counts as ready, or the tasks that wait for this would wait
// forever there. A store that does exist has to be through with its own setup.
bool IsReady() {
  const StoreManager* store = StoreManager::Instance();
  return (!store || store->IsInit()) && MapUpgradeConfigTable::Instance().IsInit() &&
         PlayerUpgradeConfig::Instance().IsInit() && AnimalMachineConfigTable::Instance().IsInit();
}

// The list is a copy, so the erasing leaves the table whole. Its entries are still the table's own
// shared pointers, which is what lets GetTargetUpgradeElement find a row by comparing pointers.
std::vector<std::shared_ptr<MapUpgradeConfigData>> RowsOf(UpgradeCategory category) {
  auto rows = MapUpgradeConfigTable::Instance().DataList();
  std::erase_if(rows, [category](const auto& row) { return row->Category != category; });
  return rows;
}

// Empty both on a map that doesn't use the table and where the table has no list for the map, so
// callers can loop over the result without asking first.
std::vector<AnimalMachineConfigTable::Row> TracksOf(UpgradeCategory category) {
  const MapName map = Saved::CurrentMap();
  if (!AnimalMachineConfigTable::IsUsedIn(map)) return {};
  const auto& table = AnimalMachineConfigTable::Instance();
  return (category == UpgradeCategory::Animal ? table.GetAnimalDataList(map) : table.GetMachineDataList(map))
      .value_or(std::vector<AnimalMachineConfigTable::Row>());
}

// Being a child of the page's content is all that makes a row part of the panel: RowsOn and
// FitHeight walk these children. The template must carry a Row, as the result of Find is
// dereferenced at once.
template <class Row>
Row& Make(const engine::TemplateRef& ref, const UpgradePanel::Page& page) {
  return *engine::Blueprint::GetTemplate(ref.Key)->Copy(page.content.Get()).template Find<Row>();
}

// All of one kind, also those on the pages behind. Whatever he earns has them look at their prices.
template <class Row>
std::vector<Row*> RowsOn(const UpgradePanel& panel) {
  std::vector<Row*> rows;
  // Children without a Row are passed over. Asked for a base such as UpgradeRow, this gathers rows
  // of different templates in one list; asked for LevelTrackRow, it leaves the node rows out.
  for (const UpgradePanel::Page* page : {&panel.workers, &panel.animals, &panel.machines}) {
    for (const engine::SceneObject* object : page->content->Children()) {
      if (Row* row = object->Find<Row>()) rows.push_back(row);
    }
  }
  return rows;
}

}  // namespace

void UpgradePanel::SetPopupType() {
  popUpType = PopUpType::Upgrade;
}

engine::FieldList<UpgradePanel::Page> UpgradePanel::Page::Fields() {
  return engine::Fields<&Page::panel, &Page::content, &Page::button, &Page::dot>();
}

engine::FieldList<UpgradePanel> UpgradePanel::Fields() {
  return BasePopup::Fields() +
         engine::Fields<&UpgradePanel::workers, &UpgradePanel::animals, &UpgradePanel::machines,
                        &UpgradePanel::UpgradePanelElementRef, &UpgradePanel::UpgradePanelElementV2Ref,
                        &UpgradePanel::UpgradePanelElementV3Ref, &UpgradePanel::WorkerUpgradeElementRef,
                        &UpgradePanel::activeTabColor, &UpgradePanel::inactiveTabColor,
                        &UpgradePanel::labelSelectedColor, &UpgradePanel::labelDefaultColor,
                        &UpgradePanel::workerScrollRect, &UpgradePanel::closeButton>();
}

engine::HandlerList UpgradePanel::Handlers() {
  return BasePopup::Handlers() +
         engine::Handlers<&UpgradePanel::OnClickWorkersButton, &UpgradePanel::OnClickAnimalsButton,
                          &UpgradePanel::OnClickMachinesButton>();
}

UpgradePanel* UpgradePanel::Instance() {
  return instance->Get();
}
bool UpgradePanel::DebugDisableUpgradeAnimation() {
  return *isAnimationDisabled;
}
void UpgradePanel::SetDebugDisableUpgradeAnimation(bool isDisabled) {
  *isAnimationDisabled = isDisabled;
}

// ---- it comes and goes

void UpgradePanel::ShowPopUp(engine::Callback<> onShow, engine::Callback<> onClose, int index) {
  // OnStart shows whatever page this leaves chosen. With 2 it is the machines; with 3 or -1
  // nothing changes, and that is the workers' page unless another was chosen before.
  if (index >= workerIndex && index <= machineIndex) selectUpgradeTable = index;
  ShowPopUp(std::move(onShow), std::move(onClose));
}

void UpgradePanel::OnCreated() {
  *instance = this;
  BasePopup::OnCreated();
  // Has to be read here, before the first FitHeight: that one writes to the same Size.y, and a
  // later reading would take the shrunken height for the limit.
  fullHeight_ = engine::Rect::Of(Owner()).Size.y;
  EventCenter::RegisterEvent<OnFirstUpgrade, &UpgradePanel::OnFirstUpgradeDone>(this);
}

void UpgradePanel::OnEnabled() {
  BasePopup::OnEnabled();
  Localytics::Log_InteractWithPopUp("show", "upgrade_panel", "show", "mainmenu", SecondsSinceClick(), 0,
                                    "none");
  StampStartTime();
  StartTask(MarkTabs());
  ShowPurses(true);
  HireHint::OnListOpened();
}

// The lock comes first, because the task started below reads isTutorial for each node or worker
// row it makes. The handle is kept so that OnDestroyed can stop the task.
void UpgradePanel::OnStart() {
  LockForTutorial();
  UpdateUpgradePanelUi(selectUpgradeTable);
  initFrameTask = SceneFrameTask::StartFrameTask(InitElementsRoutine());
}

void UpgradePanel::OnDisabled() {
  BasePopup::OnDisabled();
  ShowPurses(false);
  Localytics::Log_InteractWithPopUp("close", "upgrade_panel", "close", "mainmenu", 0, SecondsShown(), "none");
  FirebaseHelper::Instance().LogEvent("close_upgrade_panel");
}

// His own upgrades cost the town's money also in an event, which shows only its own.
void UpgradePanel::ShowPurses(bool isShown) {
  using Bars = CurrencyUIController;
  Bars* bars = Bars::Instance();
  // The same test guards showing and resetting, so outside an event the bars are left alone both
  // when the panel opens and when it closes.
  if (!bars || !SceneLoader::IsLiveEventLevel()) return;
  isShown ? bars->ShowUI(Bars::eventUpgradeUIs, false) : bars->ResetCurrentUIs();
}

void UpgradePanel::OnDestroyed() {
  // The task may still be between two rows when the panel goes. Resumed after that, it would work
  // on pages that no longer exist.
  SceneFrameTask::StopFrameTask(initFrameTask);
}

void UpgradePanel::OnClickCloseButton() {
  // Has to come before isClosing_ is set. If a press in the tutorial set it, OnFirstUpgradeDone
  // would take the panel for one that is closing already and leave it open.
  if (isLocked) return TutorialPointers::CallToButton();
  // The old value is tested while the new one is stored, so a second press during the hiding does
  // nothing, and neither does a first upgrade that is reported late.
  if (std::exchange(isClosing_, true)) return;
  CheckIfCloseLastPopup();
  EventCenter::PostEvent<OnClosePopupEvent>();
  EventCenter::PostEvent(SetPopupCanvasInteractableEvent{.IsInteractable = false});
  HideAndReturn();
}

// ---- pages

void UpgradePanel::OnClickTab(int index) {
  EventCenter::PostEvent<OnUIInteractEvent>();
  // Pressing the tab in front again leaves the page where he has scrolled it, since
  // RevealAffordable isn't started.
  if (index == selectUpgradeTable) return;
  UpdateUpgradePanelUi(selectUpgradeTable = index);
  StartTask(RevealAffordable());
}

void UpgradePanel::UpdateUpgradePanelUi(int index) {
  // i counts along with the list, so the pages must stand in the order of workerIndex, animalIndex
  // and machineIndex. With index 1, workers meet i = 0 and are hidden, animals meet 1 and are
  // shown, machines meet 2 and are hidden.
  for (int i = workerIndex; const Page* page : {&workers, &animals, &machines}) {
    const bool isChosen = i++ == index;
    page->panel->SetActive(isChosen);
    SetTabBtnSprite(*page, isChosen);
  }
}

void UpgradePanel::SetTabBtnSprite(const Page& page, bool isActive) const {
  const engine::Color& label = isActive ? labelSelectedColor : labelDefaultColor;
  page.button->Find<BtnColorChanger>()
      ->SetImageFillColor(std::array{isActive ? activeTabColor : inactiveTabColor, label})
      .SetTMPFillColor(std::array{label});
}

// ---- rows

engine::FrameTask UpgradePanel::InitElementsRoutine() {
  // Which tabs and rows there are is read from these tables, and one that isn't loaded yet would
  // look like a store with nothing to upgrade.
  co_await engine::Until([] { return IsReady(); });
  HRSystemManager& office = HRSystemManager::Instance();
  office.CheckIfCurrentStoreEnableHR();
  // An office without workers counts as none, and the workers' page then gets the node upgrades
  // instead of an empty list.
  const bool hasOffice = office.IsCurrStoreEnableHRSystem() && !office.WorkerData().empty();
  const bool hasPlayerRow = !PlayerData().stackRequires.empty();
  const auto hasAny = [](UpgradeCategory category) {
    return !RowsOf(category).empty() || !TracksOf(category).empty();
  };
  // The tabs are settled before the first row is made, so they don't change while rows come in.
  // The player's row counts for the workers' tab because it stands on that page.
  workers.button->Owner().SetActive(hasPlayerRow || hasOffice || hasAny(UpgradeCategory::Worker));
  animals.button->Owner().SetActive(hasAny(UpgradeCategory::Animal));
  machines.button->Owner().SetActive(hasAny(UpgradeCategory::Machine));
  // Made before the others, which puts his row at the top of the workers' page. The tutorial
  // relies on that, as it stops the dragging there.
  if (hasPlayerRow) {
    co_await engine::NextFrame();
    InitPlayerElement();
  }
  if (hasOffice) {
    co_await InitHiredWorkers();
  } else {
    co_await InitNodeElements(workers, UpgradeCategory::Worker);
  }
  // Animals and machines get their rows from one source per map: level tracks where the table is
  // used, node upgrades elsewhere.
  if (AnimalMachineConfigTable::IsUsedIn(Saved::CurrentMap())) {
    co_await InitLevelTracks(animals, UpgradeCategory::Animal);
    co_await InitLevelTracks(machines, UpgradeCategory::Machine);
  } else {
    co_await InitNodeElements(animals, UpgradeCategory::Animal);
    co_await InitNodeElements(machines, UpgradeCategory::Machine);
  }
  // Waits until the rows are there, as a search among half of them could miss the one to show.
  co_await RevealAffordable();
}

void UpgradePanel::InitPlayerElement() {
  const auto& data = PlayerUpgradeConfig::Instance().PlayerUpgradeConfigData();
  // The saved capacity follows from the saved level and the table, so it is worked out again here
  // and picks up a changed table. It is stored before the player is told, whose call gets no
  // number passed.
  Saved::PlayerUpgradeInHandCapacity.Set(data->GetStackValue(Saved::PlayerStackUpgradeLevel()));
  if (auto* player = MainPlayerController::Instance()) player->SetPlayerInHandCapacity();
  InitNodeElement(workers, data);
}

engine::FrameTask UpgradePanel::InitHiredWorkers() {
  for (const auto& worker : HRSystemManager::Instance().WorkerData()) {
    // With a condition of 3, a store at level 2 leaves the worker out and one at level 3 gives him
    // a row. The test stands before the wait, so a worker who is left out costs no frame.
    if (RemodelSystemManager::Instance().GetCurrentStoreLevel() < worker->UnlockPrestigeCondition()) continue;
    co_await engine::NextFrame();
    auto& row = Make<WorkerUpgradeElement>(WorkerUpgradeElementRef, workers);
    row.Init(worker);
    row.LockAllButtons(isTutorial);
  }
}

// The page is taken by value because a coroutine keeps its own copy of such a parameter across the
// waits, but of a reference just the reference. The list from RowsOf is a temporary that the loop
// keeps alive for as long as it runs.
engine::FrameTask UpgradePanel::InitNodeElements(Page page, UpgradeCategory category) {
  for (const auto& data : RowsOf(category)) {
    co_await engine::NextFrame();
    InitNodeElement(page, data);
  }
}

engine::FrameTask UpgradePanel::InitLevelTracks(Page page, UpgradeCategory category) {
  for (const auto& data : TracksOf(category)) {
    co_await engine::NextFrame();
    Make<UpgradePanelElementV3>(UpgradePanelElementV3Ref, page).Init(data);
  }
}

void UpgradePanel::InitNodeElement(const Page& page,
                                   const std::shared_ptr<MapUpgradeConfigData>& data) const {
  const bool isPlayer = data->Category == UpgradeCategory::Player;
  // Worker upgrades keep the plain row even when the feature is on; the player, animals and
  // machines then get the V2 row. Both branches must treat the tutorial alike: his own row stays
  // usable and gets the pointer, the others are locked.
  if (EnableFeatureTable::EnableRvOrSkipitOpportunities() && data->Category != UpgradeCategory::Worker) {
    auto& row = Make<UpgradePanelElementV2>(UpgradePanelElementV2Ref, page);
    row.Init(data);
    row.LockAllButtons(isTutorial && !isPlayer);
    if (isTutorial && isPlayer) row.ShowTutorial();
  } else {
    auto& row = Make<UpgradePanelElement>(UpgradePanelElementRef, page);
    row.Init(data);
    row.LockAllButtons(isTutorial && !isPlayer);
    if (isTutorial && isPlayer) row.ShowTutorial();
  }
}

NodeUpgradeRow* UpgradePanel::GetTargetUpgradeElement(
    const std::shared_ptr<MapUpgradeConfigData>& data) const {
  for (NodeUpgradeRow* row : RowsOn<NodeUpgradeRow>(*this)) {
    // Compares pointers and not contents, so a copy of the data with equal values finds no row.
    if (row->UpgradeData() == data) return row;
  }
  return nullptr;
}

LevelTrackRow* UpgradePanel::GetTargetUpgradeElement(const std::string& trackId) const {
  for (LevelTrackRow* row : RowsOn<LevelTrackRow>(*this)) {
    if (row->Id() == trackId) return row;
  }
  return nullptr;
}

// The store goes on earning behind the panel.
void UpgradePanel::OnUpdate() {
  // Done every frame because rows arrive one at a time and the panel has to grow along with them.
  FitHeight();
  const std::array balance{Wallet::Of(CurrencyType::Money).Amount(), Wallet::Of(CurrencyType::Gem).Amount(),
                           Wallet::Of(CurrencyType::RvTicket).Amount(),
                           Wallet::Of(CurrencyType::Energy).Amount()};
  // Stores the new balance and compares the old one in a single step. If money goes from 100 to
  // 150, the rows are checked in that frame and not again in the next. Node rows made later check
  // themselves when they are set up.
  if (std::exchange(lastBalance_, balance) != balance) CheckEveryElementsAvaliable();
}

// As high as its longest page, so that the tabs stay where they are.
void UpgradePanel::FitHeight() {
  constexpr float kAroundRows = 292;
  constexpr float kBetweenRows = 22;
  float longest = 0;
  for (const Page* page : {&workers, &animals, &machines}) {
    float height = 0;
    for (engine::SceneObject* row : page->content->Children()) {
      // With rows 100 high, a page of two gives 244 and a page of three 366, so the panel becomes
      // 292 + 366 = 658 high. If its full height is 600 it stays at 600 and the page has to
      // scroll. Pages without rows leave 292.
      height += engine::Rect::Of(*row).Size.y + kBetweenRows;
    }
    longest = std::max(longest, height);
  }
  engine::Rect::Of(Owner()).Size.y = std::min(fullHeight_, kAroundRows + longest);
}

// The menu counts what can be bought on all pages, and the one in front may have none of it. What is free, or
// had for a video, changes that without any payment.
engine::FrameTask UpgradePanel::MarkTabs() const {
  constexpr double kSecondsBetweenLooks = 0.5;
  co_await engine::Until([] { return IsReady(); });
  // The wait stands in the loop's step, so the first look comes at once and the later ones half a
  // second apart. The loop has no end of its own.
  for (;; co_await engine::Seconds(kSecondsBetweenLooks)) {
    workers.dot->SetActive(AffordableUpgrades::Count(UpgradeCategory::Worker) > 0);
    animals.dot->SetActive(AffordableUpgrades::Count(UpgradeCategory::Animal) > 0);
    machines.dot->SetActive(AffordableUpgrades::Count(UpgradeCategory::Machine) > 0);
  }
}

// Or whoever comes for what the menu counts sees only what he can't pay for, and whoever follows the finger
// doesn't find whom it is about. In the tutorial his own row, the first, is all that can be pressed.
engine::FrameTask UpgradePanel::RevealAffordable() const {
  co_await engine::NextFrame();  // the panel is as high as its rows need it
  engine::Interface::Update();   // and they have their places, also when nobody sees them
  if (isTutorial) co_return;
  const std::array pages{workers, animals, machines};
  // Read after the wait, so it is the page in front now, even if another tab was pressed
  // meanwhile. The array has to keep the order of the index constants.
  engine::SceneObject& page = *pages[selectUpgradeTable].panel;
  const auto rows = page.FindAll<UpgradeRow>();
  // A row that is pointed at goes before one that can merely be paid for. With neither, the page
  // stays where it is.
  auto first = std::ranges::find_if(rows, &UpgradeRow::IsPointedAt);
  if (first == rows.end()) first = std::ranges::find_if(rows, &UpgradeRow::HasAffordable);
  if (first == rows.end()) co_return;
  engine::Rect& row = engine::Rect::Of((*first)->Owner());
  const auto view = engine::Rect::Of(page).Corners();
  const auto isSeen = [&](const glm::vec2& corner) {
    // The product is zero or less just when the corner lies between the two edges, whichever of
    // them is the upper one. With edges at 100 and 500, a corner at 300 gives 200 * -200 and is
    // seen; one at 550 gives 450 * 50 and isn't.
    return (corner.y - view[0].y) * (corner.y - view[1].y) <= 0;
  };
  // One hidden corner is enough to scroll, so a row that is cut off at the edge is brought in
  // whole. A row in full view doesn't move the page.
  if (!std::ranges::all_of(row.Corners(), isSeen)) page.Find<engine::ScrollView>()->Reveal(row);
}

void UpgradePanel::CheckEveryElementsAvaliable() const {
  for (UpgradeRow* row : RowsOn<UpgradeRow>(*this)) row->CheckAffordable();
}

// ---- tutorial

// Whoever can't pay for the upgrade yet must be able to leave and earn it, and so must he for whom it costs a
// video, since there may be none.
void UpgradePanel::LockForTutorial() {
  const auto& prices = PlayerData().stackRequires;
  // The list is tested for being empty before front() is read. A first price of -1 stands for a
  // video and doesn't lock him in. With a price of 50 and 20 in his purse he may leave, with 80 he
  // is held.
  isTutorial = Saved::PlayerStackUpgradeLevel() == 0 && EnableFeatureTable::EnableNewOnboardingToggle() &&
               !SceneLoader::IsLiveEventLevel() && !prices.empty() && prices.front() >= 0 &&
               Wallet::Of(CurrencyType::Money).Has(prices.front());
  isLocked = isTutorial;
  closeButton->Alpha = isTutorial ? 0 : 1;  // one that does nothing would only be in his way
  // With the dragging stopped, his row at the top can't be moved away from under the pointer.
  workerScrollRect->IsStopDrag = isTutorial;
  animals.button->Interactable = !isTutorial;
  machines.button->Interactable = !isTutorial;
}

// The store takes over again at once.
void UpgradePanel::OnFirstUpgradeDone() {
  // The first upgrade is also reported when he wasn't held here, for example after a video, and
  // then the panel stays open. In that case the exchange isn't reached, so isClosing_ stays false
  // and the close button goes on working.
  if (!isTutorial || std::exchange(isClosing_, true)) return;
  CheckIfCloseLastPopup();
  ReturnPopupToPool();
}

// ---- how the game opens it

void UIManager::OpenUpgradePanel(Callback onShow, Callback onClose, int index) {
  // Stamped before the panel is fetched, so the opening time that OnEnabled logs includes the
  // fetching.
  BasePopup::StampClickOpenTime();
  // The lambda holds copies of the callbacks and the index, so it doesn't depend on this call
  // still running when the panel is there.
  Fetch<UpgradePanel>(PopUpType::Upgrade, onClose,
                      [=](UpgradePanel& popup) { popup.ShowPopUp(onShow, onClose, index); });
}

namespace {

// From the first one on, or once the store's office is there.
bool AreUpgradesSold() {
  // Where the store has the office system, the room alone decides, whatever the player's level is.
  // Elsewhere a level of 0 hides the entry and 1 shows it, provided the onboarding toggle is on.
  const HRSystemManager& office = HRSystemManager::Instance();
  if (office.IsCurrStoreEnableHRSystem()) return static_cast<bool>(office.HRRoom);
  return EnableFeatureTable::EnableNewOnboardingToggle() &&
         PlayerPrefsProperties::PlayerStackUpgradeLevel() > 0;
}
void Open(engine::Callback<> onShow, engine::Callback<> onClose) {
  UIManager::Instance()->OpenUpgradePanel(std::move(onShow), std::move(onClose));
}
const MenuEntry upgradesEntry{{.name = "Upgrades",
                               .opens = PopUpType::Upgrade,
                               .order = 10,
                               .isShown = &AreUpgradesSold,
                               .open = &Open,
                               .logName = "open_upgrade_panel",
                               .isMilestone = true}};

}  // namespace

}  // namespace game
