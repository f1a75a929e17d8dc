#pragma once

#include <string>

#include "framework/Singleton.h"

namespace game {

// Shows videos outside the game. Nothing in the game uses it yet.
class VideoViewerHelper : public framework::Singleton<VideoViewerHelper> {
 public:
  void PlayURL(const std::string& videoURL) const;
  void PlayFile(const std::string& videoPath) const;
};

}  // namespace game
