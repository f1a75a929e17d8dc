#include "game/services/VideoViewerHelper.h"

#include "framework/AndroidPlugin.h"

namespace game {
namespace {

constexpr framework::AndroidPlugin kPlugin("com.brimvel.corvex.utils.VideoUtilities");

}  // namespace

void VideoViewerHelper::PlayURL(const std::string& videoURL) const {
  kPlugin.Tell("playVideoURL", "VideoViewerHelper.PlayURL: open failed!", videoURL);
}

void VideoViewerHelper::PlayFile(const std::string& videoPath) const {
  kPlugin.Tell("playVideoFile", "VideoViewerHelper.PlayFile: open failed!", videoPath);
}

}  // namespace game
