/*
 * Tells the chat's opener when the game resumes, and answers a shake with a screenshot of the
 * game.
 */
#include "game/services/ParlivoReceiver.h"

#include "engine/picture/Window.h"
#include "framework/UtilityApi.h"
#include "platform/AndroidBridge.h"

namespace game {

void ParlivoReceiver::OnCreated() {
  MonoSingleton::OnCreated();
  // Only the instance that serves as the singleton outlives a scene.
  if (Instance() == this) Owner().SurviveSceneLoads();
}

void ParlivoReceiver::OnPause(bool isPaused) {
  if (isPaused) return;
  framework::UtilityApi::SafeCallback(onCloseCallback_);
}

void ParlivoReceiver::OnStartShakeScreenshot(const std::string&) {
  StartTask(SendScreenshot());
}

engine::FrameTask ParlivoReceiver::SendScreenshot() {
  co_await engine::NextFrame();
  const auto helper = platform::AndroidBridge::FindClass("com.brimvel.parlivo.shake.ShakeHelper");
  // Without the helper or an open window nothing is sent.
  if (!helper || !engine::Window::IsOpen()) co_return;
  // Draws first if the window isn't seen, so the picture taken below is a current one.
  if (!engine::Window::IsSeen()) engine::Window::Draw();
  helper->Call<platform::AndroidHandle>("getInstance")
      ->Call("onEngineScreenshotReady", engine::Window::Jpeg(engine::Window::Size()));
}

}  // namespace game
