/*
 * Hands a video's address or file path to the device's video plugin, which does the playing; each
 * call carries its own message for the case that opening fails.
 */
#include "game/services/VideoViewerHelper.h"

#include "framework/AndroidPlugin.h"

namespace game {
namespace {

constexpr framework::AndroidPlugin kVideoViewerPlugin("com.brimvel.corvex.utils.VideoUtilities");

}  // namespace

void VideoViewerHelper::PlayURL(const std::string& videoURL) const {
  kVideoViewerPlugin.Tell("playVideoURL", "VideoViewerHelper.PlayURL: open failed!", videoURL);
}

void VideoViewerHelper::PlayFile(const std::string& videoPath) const {
  kVideoViewerPlugin.Tell("playVideoFile", "VideoViewerHelper.PlayFile: open failed!", videoPath);
}

}  // namespace game
