/*
 * Reads a script into a list of steps and plays them frame by frame. The constructor parses every
 * line, so a misspelt step is reported before anything is played. Step() calls the function of the
 * current line with the seconds since that line began, until it returns true, and then goes on to
 * the next line. Steps that need the session or the picture folder are made here; the others come
 * from a table that MoreSteps objects fill, which must happen before a Script is made.
 */
#include "app/session/Script.h"

#include <filesystem>
#include <fstream>
#include <map>
#include <sstream>

#include "app/session/Options.h"
#include "app/session/Session.h"
#include "app/session/StepWords.h"
#include "engine/base/Clock.h"
#include "engine/base/Files.h"
#include "engine/base/Text.h"
#include "engine/picture/Window.h"
#include "engine/scene/Time.h"

namespace app {
namespace {

// Forty years in seconds, leap days included; a restart may go as far in either direction.
constexpr float kLongestAway = 40 * 365.25f * 24 * 3600;

// Words apart by blanks, up to a comment; a text in quotation marks is one word.
Words SplitWords(const std::string& line) {
  Words words;
  std::istringstream rest(line);
  // A "#" starts a comment only at the beginning of a word: "tap a#b # note" gives the words "tap"
  // and "a#b".
  for (std::string word; rest >> std::ws && rest.peek() != EOF && rest.peek() != '#'; words.push_back(word)) {
    if (rest.peek() == '"') {
      rest.get();
      // getline stops at the closing mark without reaching the end, even if the mark is the last
      // character of the line. The end is reached only when the mark is missing.
      if (std::getline(rest, word, '"').eof()) throw UsageError("a quotation mark is missing");
    } else {
      rest >> word;
    }
  }
  return words;
}

// Until noon of the next such day of a year: "02-29".
std::optional<double> SecondsUntil(const std::string& day) {
  // After 29 February 2096 the next one is in 2104, since 2100 is no leap year.
  constexpr int kLongestWithoutLeapDay = 8;
  const engine::DateTime now = engine::Clock::UtcNow();
  for (int year = now.Year(); year <= now.Year() + kLongestWithoutLeapDay; ++year) {
    const auto date = engine::DateTime::Parse(engine::Format("{0}-{1}", year, day), "yyyy-MM-dd");
    // A year without that day is passed over. A text that is a date in none of the years ends in
    // nullopt, by which MakeRestart tells a day from a number of seconds.
    if (!date) continue;
    const engine::TimeSpan time = *date + engine::TimeSpan::FromHours(12) - now;
    // If noon has passed today or is right now, the same day of the next year is taken.
    if (time > engine::TimeSpan()) return time.TotalSeconds();
  }
  return std::nullopt;
}

using StepMaker = Script::Run (*)(const Words& words);

// Made at the first call, so that MoreSteps objects in other files can register during static
// initialization, whichever file comes first.
std::map<std::string, StepMaker>& Steps() {
  static std::map<std::string, StepMaker> steps;
  return steps;
}

}  // namespace

Script::MoreSteps::MoreSteps(const char* name, Run (*make)(const std::vector<std::string>& words)) {
  // emplace keeps the first of two steps with the same name.
  Steps().emplace(name, make);
}

Script::Script(Session& session, const std::string& file, std::string pictureFolder)
    : session_(session), file_(file), pictureFolder_(std::move(pictureFolder)) {
  std::ifstream text(file);
  std::string line;
  // Empty lines and comments are counted too, so that the numbers in messages match the file.
  for (int number = 1; std::getline(text, line); ++number) {
    try {
      const auto words = SplitWords(line);
      if (!words.empty()) lines_.push_back({number, words, MakeStep(words)});
    } catch (const UsageError& error) {
      throw UsageError(file + ":" + std::to_string(number) + ": " + error.what());
    }
  }
}

Script::Run Script::MakeStep(const Words& words) {
  const std::string& step = words.front();
  if (step == "leave") return MakeLeave(words);
  if (step == "restart") return MakeRestart(words);
  if (step == "picture") return MakePicture(words);
  if (step == "network") return MakeSwitch(words, &Session::SetOnline);
  if (step == "permissions") return MakeSwitch(words, &Session::SetAllowed);
  // The five names above win over a registered step of the same name.
  if (const auto known = Steps().find(step); known != Steps().end()) return known->second(words);
  std::string others;
  for (const auto& [name, make] : Steps()) others += name + ", ";
  throw UsageError("there is no step \"" + step + "\": use " + others +
                   "leave, network, permissions, picture or restart");
}

Script::Run Script::MakeLeave(const Words& words) {
  if (words.size() != 3) Need(words, 1, "leave SECONDS, or leave SECONDS NOTIFICATION");
  const std::string notification = words.size() == 3 ? words[2] : "";
  return [this, seconds = ReadNumber(words[1], 0, kLongestAway), notification](double time) {
    // The first call of a step gets a time of exactly 0, so the player leaves once, however many
    // frames follow.
    if (time == 0) session_.Leave(seconds, notification);
    return time > 0;  // the first frame after it belongs to this step
  };
}

Script::Run Script::MakeRestart(const Words& words) {
  Need(words, 1, "restart SECONDS, or restart MM-DD");
  if (SecondsUntil(words[1])) {
    // The day was only checked while reading. The seconds are worked out again when the step runs,
    // because the clock has moved on by then.
    return [this, day = words[1]](double) { return session_.Restart(*SecondsUntil(day)), true; };
  }
  // Less than none: somebody has set the clock back meanwhile.
  return [this, seconds = ReadNumber(words[1], -kLongestAway, kLongestAway)](double) {
    return session_.Restart(seconds), true;
  };
}

Script::Run Script::MakeSwitch(const Words& words, void (Session::*change)(bool isOn)) {
  const std::string form = words[0] + " on, or " + words[0] + " off";
  Need(words, 1, form);
  if (words[1] != "on" && words[1] != "off") throw UsageError("write it as: " + form);
  return [this, change, isOn = words[1] == "on"](double) { return (session_.*change)(isOn), true; };
}

Script::Run Script::MakePicture(const Words& words) const {
  Need(words, 1, "picture FILE.png");
  return [path = PicturePath(words[1])](double time) {
    if (time == 0) return false;  // the next frame shows what the step before this one did
    // A bare file name has no parent folder until the path is made absolute.
    engine::Files::MakeFolder(std::filesystem::absolute(path).parent_path().string());
    engine::Window::SavePicture(path);
    return true;
  };
}

// A name with a folder of its own is kept; "shop.png" with the picture folder "out" becomes
// "out/shop.png".
std::string Script::PicturePath(const std::string& name) const {
  const std::filesystem::path path(name);
  return path.has_parent_path() || pictureFolder_.empty()
             ? name
             : (std::filesystem::path(pictureFolder_) / name).string();
}

bool Script::Step() {
  // Steps that are done at once all run before the same frame; the loop stops at the first that
  // needs more time.
  while (next_ < lines_.size()) {
    const Line& line = lines_[next_];
    // Below 0 means that the step hasn't begun. Its start is noted just before its first call,
    // which is what makes the time 0 there.
    if (stepStart_ < 0) stepStart_ = engine::Time::RealNow();
    try {
      if (!line.run(engine::Time::RealNow() - stepStart_)) {
        // An unfinished step would wait for frames that no longer come. Thrown inside the try,
        // this also gets the file and line in front.
        if (session_.IsOver()) throw StepFailure("the game was ended before this was done");
        return true;
      }
    } catch (const std::exception& failure) {
      throw StepFailure(file_ + ":" + std::to_string(line.number) + ": " + line.words.front() + ": " +
                        failure.what());
    }
    ++next_;
    stepStart_ = -1;
  }
  return false;
}

}  // namespace app
