#include "game/hud/Quit.h"

#include "engine/scene/Frame.h"
#include "game/services/FirebaseHelper.h"

namespace game {
namespace {

const engine::Registered<Quit> registeredQuit;

}  // namespace

void Quit::OnClickQuitGame() {
  isQuitGame = true;
  engine::Frame::Quit();
}

// With the whole game nothing is left to be told.
void Quit::OnDisabled() {
  if (isQuitGame) return;
  BaseFunctionPopup::OnDisabled();
  FirebaseHelper::Instance().LogEvent("close_quitgame");
}

}  // namespace game
