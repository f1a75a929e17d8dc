#pragma once

#include <functional>
#include <string>

#include "engine/base/DateTime.h"

namespace platform {

// The player's games account, which keeps his saved games for all of his devices. Every question gets one
// answer, in a later frame. The stand-in keeps them in a folder; see GamesService.cpp for how it can be told
// to fail.
class GamesService {
 public:
  enum class SignInStatus { Success, InternalError, Canceled };
  enum class RequestStatus { Success, TimeoutError, InternalError, AuthenticationError, BadInputError };

  struct SavedGame {
    std::string name;
    std::string description;
    double playedSeconds = 0;
    engine::DateTime time;

    static auto Fields() {
      return engine::Fields<&SavedGame::name, &SavedGame::description, &SavedGame::playedSeconds,
                            &SavedGame::time>();
    }
  };
  struct Update {
    engine::TimeSpan playedTime;
    std::string description;
  };

  using OnSignIn = std::function<void(SignInStatus status)>;
  using OnGame = std::function<void(RequestStatus status, const SavedGame& game)>;
  using OnBytes = std::function<void(RequestStatus status, const std::string& bytes)>;

  static void Authenticate(OnSignIn answer);
  // Makes it if there is none. When several devices have written one, the most recently saved counts.
  static void OpenWithAutomaticConflictResolution(const std::string& name, OnGame answer);
  // No bytes when nothing was saved yet.
  static void ReadBinaryData(const SavedGame& game, OnBytes answer);
  static void CommitUpdate(const SavedGame& game, const Update& update, std::string bytes, OnGame answer);

  // All that can be answered by now, within this call: for a game that may get no more frames, since it is
  // being left.
  static void AnswerNow();
  // The same, and whoever leaves waits for it as long as he can.
  static void AnswerWithin(double seconds);
};

}  // namespace platform
