#include "platform/GamesService.h"

#include <algorithm>
#include <list>

#include "engine/base/Cipher.h"
#include "engine/base/Clock.h"
#include "engine/base/Device.h"
#include "engine/base/Files.h"
#include "engine/base/Folders.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/base/ObjectJson.h"
#include "engine/base/PerRun.h"
#include "engine/base/Sleep.h"
#include "engine/scene/Frame.h"

// `games.json` in the data folder, which may be edited while the game runs, says how the service does:
//
//   folder     where the saved games lie; data folders that name the same one are devices of one player
//   answer     "" as it should, "off" to nothing, "rubbish" with bytes that are none of ours, "full" as long
//   as
//              nothing is to be kept, "cancel" when the player doesn't want to sign in
//   seconds    how long each answer takes
//
// A saved game is a folder with a file for each device that has written it, so that two can write at once. A
// file begins with a line of what is known of the game, and behind that come its bytes.

namespace platform {
namespace {

using engine::Files;
using Status = GamesService::RequestStatus;

constexpr double kLongestAnswer = 30;
constexpr std::string_view kEnding = ".save";
constexpr const char* kRubbish = "{\"_Money\": 99999, \"_Mon\xff\x01";

struct Manner {
  std::string folder = "games";
  std::string answer;
  double seconds = 0;

  static auto Fields() { return engine::Fields<&Manner::folder, &Manner::answer, &Manner::seconds>(); }

  static Manner Read() {
    Manner manner;
    const std::string path = Files::Join(engine::Folders::Data(), "games.json");
    try {
      if (Files::IsFile(path)) engine::FromJson(Files::ReadText(path), manner);
    } catch (const std::exception& failure) {  // it may be half written just now
      engine::Log::Exception(failure);
    }
    return manner;
  }
};

struct Question {
  double due;
  std::function<void()> answer;
};

void AnswerWhatIsDue();

struct State {
  State() { engine::Frame::On(engine::FramePart::Outside) += engine::Callback<>::To<&AnswerWhatIsDue>(); }

  std::list<Question> questions;
};
engine::PerRun<State> state;

// One after another: who is answered may ask for more, or end the run.
bool AnswerOne() {
  auto& questions = state->questions;
  const auto due = std::ranges::find_if(
      questions, [](const Question& question) { return question.due <= engine::Clock::RealSeconds(); });
  if (due == questions.end()) return false;
  const auto answer = std::move(due->answer);
  questions.erase(due);
  try {
    answer();
  } catch (const std::exception& failure) {  // the others still have their turn
    engine::Log::Exception(failure);
  }
  return true;
}

void AnswerWhatIsDue() {
  for (size_t left = state->questions.size(); left > 0 && AnswerOne(); --left) {
  }
}

void Later(double seconds, std::function<void()> answer) {
  state->questions.push_back({engine::Clock::RealSeconds() + seconds, std::move(answer)});
}

// `answer` learns how the service does, and whether it does at all.
void Ask(std::function<void(const Manner& manner, Status status)> answer) {
  const double seconds = Manner::Read().seconds;
  const bool isTimeout = seconds > kLongestAnswer;
  Later(isTimeout ? kLongestAnswer : seconds, [isTimeout, answer = std::move(answer)] {
    const Manner manner = Manner::Read();
    answer(manner, isTimeout                ? Status::TimeoutError
                   : manner.answer == "off" ? Status::InternalError
                                            : Status::Success);
  });
}

// What the disk refuses is an answer too.
Status Try(Status status, const std::function<void()>& work) {
  if (status != Status::Success) return status;
  try {
    work();
    return status;
  } catch (const std::exception& failure) {
    engine::Log::Exception(failure);
    return Status::InternalError;
  }
}

std::string FolderOf(const Manner& manner, const std::string& name) {
  return Files::Join(Files::Join(engine::Folders::Data(), manner.folder), name);
}

// Its id alone opens the device's account at the backend, and is nobody else's business.
std::string FileOfThisDevice() {
  return engine::Sha256(engine::Device::Id()).substr(0, 12) + std::string(kEnding);
}

// What is known of the game, and its bytes.
using Content = std::pair<GamesService::SavedGame, std::string>;

Content ReadFile(const std::string& path) {
  const std::string text = Files::ReadBytes(path);
  const size_t end = std::min(text.find('\n'), text.size());
  Content content;
  engine::FromJson(text.substr(0, end), content.first);
  content.second = text.substr(std::min(end + 1, text.size()));
  return content;
}

// The most recently saved of what the devices have written.
Content ReadNewest(const Manner& manner, const std::string& name) {
  Content newest{{.name = name}, ""};
  for (const std::string& file : Files::List(FolderOf(manner, name))) {
    if (!file.ends_with(kEnding)) continue;
    try {
      Content other = ReadFile(file);
      if (other.first.time >= newest.first.time) newest = std::move(other);
    } catch (const std::exception& failure) {  // those of the other devices are still good
      engine::Log::Exception(failure);
    }
  }
  return newest;
}

}  // namespace

void GamesService::Authenticate(OnSignIn answer) {
  Ask([answer = std::move(answer)](const Manner& manner, Status status) {
    answer(manner.answer == "cancel"   ? SignInStatus::Canceled
           : status == Status::Success ? SignInStatus::Success
                                       : SignInStatus::InternalError);
  });
}

void GamesService::OpenWithAutomaticConflictResolution(const std::string& name, OnGame answer) {
  Ask([name, answer = std::move(answer)](const Manner& manner, Status status) {
    SavedGame game;
    status = Try(status, [&] { game = ReadNewest(manner, name).first; });
    answer(status, game);
  });
}

void GamesService::ReadBinaryData(const SavedGame& game, OnBytes answer) {
  Ask([name = game.name, answer = std::move(answer)](const Manner& manner, Status status) {
    std::string bytes;
    status =
        Try(status, [&] { bytes = manner.answer == "rubbish" ? kRubbish : ReadNewest(manner, name).second; });
    answer(status, bytes);
  });
}

void GamesService::CommitUpdate(const SavedGame& game, const Update& update, std::string bytes,
                                OnGame answer) {
  SavedGame next = game;
  next.description = update.description;
  next.playedSeconds = update.playedTime.TotalSeconds();
  // The service's clock doesn't go back, whatever the devices take for the date. Nor does it wait for a game
  // that is left meanwhile: what another device saves then is the newer one.
  const auto delay = engine::TimeSpan::FromSeconds(Manner::Read().seconds);
  next.time = std::max(engine::Clock::UtcNow() + delay, next.time + engine::TimeSpan(1));
  Ask([next, bytes = std::move(bytes), answer = std::move(answer)](const Manner& manner, Status status) {
    status = Try(status, [&] {
      if (manner.answer == "full") throw std::runtime_error("the games account is full");
      Files::Write(Files::Join(FolderOf(manner, next.name), FileOfThisDevice()),
                   engine::ToJson(next) + "\n" + bytes);
    });
    answer(status, next);
  });
}

void GamesService::AnswerNow() {
  while (AnswerOne()) {
  }
}

void GamesService::AnswerWithin(double seconds) {
  constexpr double kLeast = 0.001;  // so that no rounding lets it wait for nothing
  const auto& questions = state->questions;
  const double end = engine::Clock::RealSeconds() + seconds;
  for (AnswerNow(); !questions.empty(); AnswerNow()) {
    const double due = std::ranges::min(questions, {}, &Question::due).due;
    if (due > end) return;
    engine::Sleep(engine::TimeSpan::FromSeconds(std::max(kLeast, due - engine::Clock::RealSeconds())));
  }
}

}  // namespace platform
