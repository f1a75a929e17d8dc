#pragma once

#include <functional>
#include <string>

#include "engine/scene/FrameTask.h"
#include "framework/Singleton.h"

namespace game {

// Shares what the player sees, or a video of it, with whom he likes. How that went is told by the events of
// ShareReceivers.h.
class ShareHelper : public framework::Singleton<ShareHelper> {
 public:
  // Takes a picture of the game as it is in the next frames. The callback comes once the device has it, so
  // that what was shown for the picture can go away again.
  void ShowShareScreen(const std::string& customMessage = {},
                       std::function<void()> onShareScreenCallback = {});
  // The last one that was recorded, unless another is named.
  void ShowShareVideo(const std::string& customMessage = {}, const std::string& customFilepath = {});
  void ShowShareVideoWithCustomFile(const std::string& customMessage, const std::string& filepath);

  // Written as PNG once the frame is whole; nothing is when there is no window.
  void TakeScreenshot(const std::string& filePath, bool saveToDisk = true);

 protected:
  void Initialize() override;

 private:
  engine::FrameTask ShareScreen(std::string message);
  static engine::FrameTask SavePicture(std::string filePath);

  std::function<void()> onShareScreenCallback_;
};

}  // namespace game
