/*
 * Ends the program, either at once by a command of the section below or half a second later
 * through DebugQuit::Soon.
 */
#include "game/debug/DebugQuit.h"

#include "engine/scene/Frame.h"
#include "framework/GlobalContext.h"
#include "game/debug/DebugCommand.h"
#include "game/debug/Debugger.h"
#include "game/hud/DeleteData.h"

namespace game {
namespace {

constexpr double kSecondsToQuit = 0.5;

engine::FrameTask QuitLater() {
  // The coroutine hands control back for this while, so the game runs on and what was changed can
  // still be saved before it quits.
  co_await engine::RealSeconds(kSecondsToQuit);
  engine::Frame::Quit();
}

void ClearData() {
  DeleteData::ClearAndQuit(*framework::GlobalContext::Instance());
}

// Because speed names a greatest value, DebugRow gives it a slider in place of a field.
const DebugSection program{
    120,
    "The program",
    {{"speed", "How fast time goes", &Debugger::SetTimeScale, {.now = &Debugger::TimeScale, .greatest = 5}},
     {"quit", "Quit", &engine::Frame::Quit},
     {"wipe", "Delete all data of the player, and quit", &ClearData}}};

}  // namespace

void DebugQuit::Soon() {
  framework::GlobalContext::Instance()->StartTask(QuitLater());
}

}  // namespace game
