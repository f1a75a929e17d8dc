#pragma once

#include <optional>

#include "app/session/Options.h"
#include "engine/base/Clock.h"
#include "engine/scene/Scenes.h"
#include "framework/DataFolder.h"

namespace app {

// The game from its start to its end, with or without anybody to see it. Tests play through it too: it can be
// ended and started again on the same files.
class Session {
 public:
  // Throws a std::runtime_error when something is missing that nothing goes without, or when the saved game
  // is in use or can't be read just now.
  explicit Session(const Options& options);
  ~Session();
  Session(const Session&) = delete;
  Session& operator=(const Session&) = delete;

  static constexpr double kFrame = 1.0 / 60;
  // Throws a std::runtime_error when the scene to begin with can't be loaded.
  void RunFrame(double seconds = kFrame);
  // Puts the game into the background, and comes back that much later, by the notification with that tag if
  // one is named. The next frame is the first since then.
  void Leave(double seconds, const std::string& notification = {});
  // Ends the game, and starts it again on the same files, that much later by the clock of a run that nobody
  // sees.
  void Restart(double seconds);
  // Also after a restart, until it is said otherwise: whether there is a network, and whether the player lets
  // the game do what it asks for.
  void SetOnline(bool isOnline);
  void SetAllowed(bool isAllowed);
  // Frames for that long, as fast as the processor allows.
  void Run(double seconds);
  bool IsOver() const;

 private:
  void Start();
  void AddFacts();

  Options options_;
  std::optional<framework::DataFolder> folder_;
  // Without anybody to see the game, its dates go with its frames and it speaks English, so that the same
  // seed gives the same run.
  std::optional<engine::FakeClock> clock_;
  std::shared_ptr<engine::SceneLoad> start_;
  double away_ = 0;  // since the last frame
  bool isOnline_ = true;
  bool isAllowed_ = true;
};

}  // namespace app
