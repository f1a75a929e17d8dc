/*
 * Builds the debug panel from blueprint text, fills it with the registered command sections, and
 * runs commands on its behalf. Menu() creates the one instance when it is first needed. Opening
 * makes the rows once, refreshes them and stops game time; closing starts time again and then lets
 * the rows carry out what was written in them. The chosen time scale is kept here, apart from the
 * engine's own, so that it can change while the open panel holds time at zero. The frame rate
 * label works without the panel, by a task of its own.
 */
#include "game/debug/Debugger.h"

#include "engine/base/PerRun.h"
#include "engine/scene/Blueprint.h"
#include "engine/ui/Toggle.h"
#include "framework/AlertViewHelper.h"
#include "framework/ApplicationInfo.h"
#include "framework/DeviceInfoUtility.h"
#include "framework/EventCenter.h"
#include "framework/FlightHelper.h"
#include "game/ads/AdTimer.h"
#include "game/ads/AdsManager.h"
#include "game/debug/DebugCommand.h"
#include "game/debug/DebugRow.h"
#include "game/stage/StageEvents.h"
#include "game/texts/LocalizationHelperBase.h"

namespace game {
namespace {

using engine::Callback;
using engine::SceneObject;
using framework::EventCenter;

const engine::Registered<Debugger> registeredDebugger;

// Here and not among the content, see DebugRow.cpp.
constexpr std::string_view kMenu = R"(
object DebugMenu
  Canvas Order=900
  Debugger debugButton=Open mainVisibleObj=Panel closeButton=Panel/CloseButton
    list: Panel/View/Rows
    stateText: Panel/State
    fpsText: Fps
  object Open from ui/button off
    Rect Anchor=Left Position="0 -330" Size="120 60"
    Panel Tint=#6E7B95C0 Radius=20 Raised=0
    object Text
      Rect Anchor=Fill Size="-14 -8"
      Label Text=debug Size=30
  object Fps off
    Rect Anchor=Left Position="8 -230" Size="330 124"
    Label Size=30 Align=Left Outline=5 OutlineColor=#4A3B45
  object Panel off
    Rect Anchor=Fill Size="-60 -140"
    Panel Tint=#FFF9F0 Radius=50 Raised=10
    object Title
      Rect Anchor=AlongTop Position="0 -26" Size="-200 70"
      Label Text="Debug menu" Size=52 Tint=#4A3B45
    object State
      Rect Anchor=AlongTop Position="0 -100" Size="-120 112"
      Label Size=28 Tint=#6E7B95
    object View
      Rect Anchor=Fill Position="0 -96" Size="-120 -252"
      ScrollView Content=Rows
      object Rows
        Rect Anchor=Top Size="880 100"
        Column Spacing=22 Along=Start
        SizeFitter FitsWidth=false
    object CloseButton from ui/close-button
)";

constexpr std::string_view kSection = R"(
object Section
  Rect Size="880 84"
  Panel Tint=#27BFAE Radius=30 Raised=0
  Toggle
  object Text
    Rect Anchor=Fill Size="-60 -12"
    Label Size=42
)";

// Starts at 1, so closing the panel before a scale was ever chosen gives normal speed.
engine::PerRun<float> timeScale([] { return 1.0f; });

void OnStoreReady() {
  // The build is checked first because Menu() would create the menu; in other builds this event
  // leaves none behind.
  if (framework::GlobalContext::Environment().IsDebugBuild()) Debugger::Menu().TurnOnDebug();
}
const framework::Hears<OnMapInitializedEvent, &OnStoreReady> turnsOn;

}  // namespace

engine::FieldList<Debugger> Debugger::Fields() {
  return engine::Fields<&Debugger::debugButton, &Debugger::mainVisibleObj, &Debugger::list,
                        &Debugger::stateText, &Debugger::fpsText, &Debugger::closeButton>();
}

Debugger& Debugger::Menu() {
  // Copy() has to have created the component and set the instance by the time it returns, since
  // the next line dereferences it.
  if (!Instance()) engine::Blueprint::Parse(kMenu, "debug menu")->Copy();
  return *Instance();
}

void Debugger::OnCreated() {
  // This override hides the base class's own step, so it has to be called by name.
  MonoSingletonPersistent::OnCreated();
  EventCenter::RegisterEvent<framework::OnFlightDownloadedEvent, &Debugger::OnFlightDownloaded>(this);
  debugButton->OnClick() += Callback<>::To<&Debugger::EnableDebugger>(this);
  closeButton->OnClick() += Callback<>::To<&Debugger::Close>(this);
}

void Debugger::TurnOnDebug() {
  // Button and panel take turns: if the event comes while the panel is open, the button stays
  // hidden until Close() shows it.
  debugButton->Owner().SetActive(!IsOpen());
}

// ---- the panel

// All sections but the first begin folded up.
void Debugger::MakeRows() {
  for (const DebugSection* section : DebugSection::All()) {
    SceneObject& heading = engine::Blueprint::Parse(kSection, "debug menu")->Copy(list.Get());
    heading.Name = section->Title();
    heading.FindChild("Text")->Find<engine::Label>()->Text = section->Title();
    // The rows of this section alone, for its toggle; rows_ holds those of all sections.
    std::vector<engine::Ref<SceneObject>> rows;
    for (const DebugCommand& command : section->Commands()) {
      rows_.emplace_back(&DebugRow::Make(command, *list));
      rows.emplace_back(&rows_.back()->Owner());
    }
    // Takes a copy of the list, because the toggle keeps this function long after the local one is
    // gone.
    const auto show = [rows](bool isShown) {
      for (const auto& row : rows) row->SetActive(isShown);
    };
    auto* toggle = heading.Find<engine::Toggle>();
    toggle->OnChange() += Callback<bool>(this, show);
    // The comparison is done first and its result assigned, so only the first section starts open.
    // Calling show directly makes the rows agree with the toggle, whether or not assigning IsOn
    // raises OnChange.
    show(toggle->IsOn = section == DebugSection::All().front());
  }
}

void Debugger::EnableDebugger() {
  // The rows are made at the first opening and kept; later openings only refresh them, as values
  // may have changed since.
  if (rows_.empty()) MakeRows();
  for (const auto& row : rows_) row->Refresh();
  // flightInfo_ brings its own line break and is empty until a download was reported, so no blank
  // line is left before that.
  stateText->Text = AdState() + "\n" + framework::ApplicationInfo::Udid() + flightInfo_;
  debugButton->Owner().SetActive(false);
  mainVisibleObj->SetActive(true);
  engine::Time::SetScale(0);
}

void Debugger::Close() {
  // Do() also comes here when a command is run with the panel shut. Without this return, that
  // would show the button and set the time scale again.
  if (!IsOpen()) return;
  mainVisibleObj->SetActive(false);
  if (framework::GlobalContext::Environment().IsDebugBuild()) debugButton->Owner().SetActive(true);
  engine::Time::SetScale(*timeScale);
  // Comes last, when IsOpen() is already false: a time scale set by a row then reaches the engine
  // at once, and a further Close() returns early.
  for (const auto& row : rows_) row->DoWritten();
}

void Debugger::Do(const DebugCommand& command, const std::vector<std::string>& words) {
  try {
    // Settings leave the panel open; other commands run after it has closed and time goes on.
    // Close() is within the try block, so an exception from a written row is shown as well.
    if (!command.IsSetting()) Close();
    command.Run(words);
  } catch (const std::exception& failure) {
    framework::AlertViewHelper::Instance().ShowAlertView(LocalizationHelperBase::GetText("AppName"),
                                                         failure.what(), "OK");
  }
}

// ---- what it shows

std::string Debugger::AdState() const {
  const AdsManager& ads = AdsManager::Instance();
  // The timer may not exist yet, in which case the count is given as 0.
  const AdTimer* timer = AdTimer::Instance();
  return engine::Format("INT: {0}, RV: {1}, Ad Timer: {2}s, ItemCount: {3}", ads.GetAdReadyState(),
                        ads.GetRvReadyState(), ads.NextAdRemainTime(), timer ? timer->ItemCount() : 0);
}

void Debugger::OnFlightDownloaded(framework::OnFlightDownloadedEvent& event) {
  // A download 12 that failed with "timeout" gives "flight: #12 failed timeout" on a new line. An
  // open panel shows it only when it is next opened.
  flightInfo_ = engine::Format("\nflight: #{0}{1}", event.flightNumber,
                               event.isSuccess ? " sucess" : " failed " + event.error);
}

engine::FrameTask Debugger::UpdateFPS() {
  // The wait stands in the loop's last part, so the text is written at once and then after each
  // half second. The loop has no end of its own; ShowFps() stops the task.
  for (;; co_await engine::Seconds(0.5)) {
    const AdTimer* timer = AdTimer::Instance();
    fpsText->Text = engine::Format("FPS: {0:F2}\nAd Timer: {1}s\nItemCount: {2}",
                                   framework::DeviceInfoUtility::Instance().CurrentFPS(),
                                   AdsManager::Instance().NextAdRemainTime(), timer ? timer->ItemCount() : 0);
  }
}

void Debugger::ShowFps(bool isShown) {
  // Creates the menu if need be, even to hide the label.
  Debugger& menu = Menu();
  menu.fpsText->Owner().SetActive(isShown);
  // Stopped in both cases, so that showing the label twice doesn't leave two tasks writing to it.
  StopTask(menu.fps_);
  if (!isShown) return;
  framework::DeviceInfoUtility::Instance().StartCalculateFPS();
  menu.StartTask(menu.fps_, menu.UpdateFPS());
}
std::string Debugger::IsFpsShown() {
  // Asks Instance() and not Menu(), so that reading the state doesn't create the menu.
  return Instance() && Instance()->fpsText->Owner().IsActiveSelf() ? "on" : "off";
}

void Debugger::SetTimeScale(float scale) {
  constexpr float kGreatest = 100;  // more of it, and a frame takes forever
  *timeScale = std::clamp(scale, 0.0f, kGreatest);
  // While the panel is open the value is only stored, and Close() applies it. A scale of 250 is
  // kept as 100, and -1 as 0.
  if (!Instance() || !Instance()->IsOpen()) engine::Time::SetScale(*timeScale);
}
std::string Debugger::TimeScale() {
  return engine::ToText(*timeScale, "0.00");
}

}  // namespace game
