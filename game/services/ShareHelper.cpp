/*
 * Shares pictures of the game and recorded videos through the Android share plugin. For a picture,
 * one frame task starts a second one that writes the file, waits for the file to appear and then
 * hands its path to the plugin. A video exists already, so its path goes to the plugin directly,
 * once it has been found usable. The device's answer comes back separately, through the receivers
 * that Initialize adds.
 */
#include "game/services/ShareHelper.h"

#include "engine/base/Files.h"
#include "engine/base/Folders.h"
#include "engine/picture/Window.h"
#include "framework/AndroidPlugin.h"
#include "framework/GlobalContext.h"
#include "framework/SceneObjectApi.h"
#include "game/services/ScreenRecordingHelper.h"
#include "game/services/ShareReceivers.h"

namespace game {
namespace {

using engine::Files;
using framework::BvDebug;
using framework::GlobalContext;
using framework::SceneObjectApi;

constexpr framework::AndroidPlugin kSharePlugin("com.brimvel.corvex.utils.ShareUtils");
// About two seconds at 60 frames a second.
constexpr int kMostFramesToWait = 120;

void ShareVideo(const std::string& message, const std::string& path) {
  kSharePlugin.Tell("shareVideo", "ShareHelper: ShareVideo failed!", message, std::string(), path);
}

}  // namespace

void ShareHelper::Initialize() {
  engine::SceneObject& anchor = GlobalContext::Instance()->ReceiverAnchor();
  anchor.Add<ShareScreenReceiver>();
  anchor.Add<ShareVideoReceiver>();
}

// ---- pictures

void ShareHelper::ShowShareScreen(const std::string& customMessage,
                                  std::function<void()> onShareScreenCallback) {
  // There is one place for the callback: a second request replaces that of the first.
  onShareScreenCallback_ = std::move(onShareScreenCallback);
  SceneObjectApi::BvStartFrameTask(GlobalContext::Instance(), ShareScreen(customMessage));
}

// The message is taken by value because the task goes on over later frames, when the caller's text
// may be gone.
engine::FrameTask ShareHelper::ShareScreen(std::string message) {
  std::string folder = kSharePlugin.Ask("getInternalScreenshotDirectoryPath", std::string(),
                                        "ShareHelper: there is no folder for pictures");
  // Without a folder from the device, the game's own data folder serves.
  if (folder.empty()) folder = engine::Folders::Data();
  const std::string path = Files::Join(folder, "shareImage.png");
  Files::Delete(path);  // or an old picture would be taken for the new one
  TakeScreenshot(path);
  // The picture is written by another task, two frames later at the earliest. When the limit is
  // reached the share goes ahead all the same.
  for (int frame = 0; frame < kMostFramesToWait && !Files::IsFile(path); ++frame) {
    co_await engine::NextFrame();
  }
  kSharePlugin.Tell("shareImage", "ShareHelper: ShareScreen failed!", message, std::string(), path);
  // Runs once the plugin has been told, not when the player has finished sharing.
  if (onShareScreenCallback_) onShareScreenCallback_();
}

void ShareHelper::TakeScreenshot(const std::string& filePath, bool saveToDisk) {
  if (saveToDisk) SceneObjectApi::BvStartFrameTask(GlobalContext::Instance(), SavePicture(filePath));
}

engine::FrameTask ShareHelper::SavePicture(std::string filePath) {
  co_await engine::Frames(2);  // whoever asked may still be changing what is seen
  if (!engine::Window::IsOpen()) co_return BvDebug::LogWarning("ShareHelper: there is nothing to be seen");
  try {
    // For "/a/b/shareImage.png" this makes "/a/b".
    Files::MakeFolder(filePath.substr(0, filePath.rfind('/')));
    engine::Window::SavePicture(filePath);
  } catch (const std::exception& failure) {
    // Only logged: ShareScreen learns of it by the file not appearing.
    BvDebug::LogErrorFormat("ShareHelper", "TakeScreenshot: {0}", failure.what());
  }
}

// ---- videos

void ShareHelper::ShowShareVideo(const std::string& customMessage, const std::string& customFilepath) {
  // Both choices are existing strings, so the reference binds to one of them without a copy.
  const std::string& path =
      customFilepath.empty() ? ScreenRecordingHelper::Instance().RecordedVideoFilePath() : customFilepath;
  if (path.empty()) return BvDebug::Log("ShareHelper.ShowShareVideo: Video file is not available!");
  ShareVideo(customMessage, path);
}

void ShareHelper::ShowShareVideoWithCustomFile(const std::string& customMessage,
                                               const std::string& filepath) {
  // Here the file itself must exist, while ShowShareVideo only asks for a path that isn't empty.
  if (Files::IsFile(filepath)) return ShareVideo(customMessage, filepath);
  BvDebug::Log("ShareHelper.ShowShareVideoWithCustomFile: Video file is not available!");
}

}  // namespace game
