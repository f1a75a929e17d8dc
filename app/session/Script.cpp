#include "app/session/Script.h"

#include <charconv>
#include <cstdio>
#include <filesystem>
#include <fstream>
#include <map>
#include <sstream>

#include "app/session/Fumbler.h"
#include "app/session/Options.h"
#include "app/session/PopupSamples.h"
#include "app/session/Session.h"
#include "engine/base/Clock.h"
#include "engine/base/Enumeration.h"
#include "engine/base/Files.h"
#include "engine/base/Text.h"
#include "engine/picture/Window.h"
#include "engine/scene/Facts.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Steering.h"
#include "engine/scene/Time.h"
#include "engine/ui/Input.h"
#include "engine/ui/Screen.h"
#include "game/ads/films/FilmScreen.h"
#include "game/automation/AutoPlaySetting.h"
#include "game/popups/UIManager.h"
#include "game/texts/LocalizationHelperBase.h"

namespace app {
namespace {

using engine::Facts;
using engine::Input;
using engine::ISteered;

constexpr double kLongestWalk = 30;
constexpr double kLongestUntil = 3600;
constexpr double kLongestAbsence = 60;  // until what a fact tells of is there
constexpr float kWeek = 7 * 24 * 3600;
constexpr float kLongestAway = 40 * 365.25f * 24 * 3600;

// Words apart by blanks, up to a comment; a text in quotation marks is one word.
std::vector<std::string> SplitWords(const std::string& line) {
  std::vector<std::string> words;
  std::istringstream rest(line);
  for (std::string word; rest >> std::ws && rest.peek() != EOF && rest.peek() != '#'; words.push_back(word)) {
    if (rest.peek() == '"') {
      rest.get();
      if (std::getline(rest, word, '"').eof()) throw UsageError("a quotation mark is missing");
    } else {
      rest >> word;
    }
  }
  return words;
}

float ReadNumber(const std::string& word) {
  float number = 0;
  const auto [end, error] = std::from_chars(word.data(), word.data() + word.size(), number);
  if (error != std::errc{} || end != word.data() + word.size() || !std::isfinite(number)) {
    throw UsageError("\"" + word + "\" is no number");
  }
  return number;
}

// The line that ends with a huge number would play on for years.
float ReadNumber(const std::string& word, float least, float most) {
  const float number = ReadNumber(word);
  if (number >= least && number <= most) return number;
  throw UsageError(engine::Format("{0} isn't from {1:0} to {2:0}", word, least, most));
}

float ReadSeconds(const std::string& word) {
  return ReadNumber(word, 0, kWeek);
}

// Until noon of the next such day of a year: "02-29".
std::optional<double> SecondsUntil(const std::string& day) {
  constexpr int kLongestWithoutLeapDay = 8;
  const engine::DateTime now = engine::Clock::UtcNow();
  for (int year = now.Year(); year <= now.Year() + kLongestWithoutLeapDay; ++year) {
    const auto date = engine::DateTime::Parse(engine::Format("{0}-{1}", year, day), "yyyy-MM-dd");
    if (!date) continue;
    const engine::TimeSpan time = *date + engine::TimeSpan::FromHours(12) - now;
    if (time > engine::TimeSpan()) return time.TotalSeconds();
  }
  return std::nullopt;
}

std::string GetFact(const std::string& name) {
  const auto fact = Facts::Get(name);
  if (fact) return *fact;
  std::string known;
  for (const std::string& other : Facts::Names()) known += " " + other;
  throw StepFailure("there is no fact \"" + name + "\" now; there are:" + known);
}

bool Hold(const glm::vec2& stick, double seconds, double time) {
  const bool isOver = time >= seconds - 1e-6;
  Input::HoldStick(isOver ? glm::vec2(0) : stick);
  return isOver;
}

bool WalkTo(const glm::vec3& place, double time) {
  constexpr float kNear = 0.4f;
  ISteered* steered = ISteered::Current();
  if (!steered) throw StepFailure("there is nobody to steer");
  const glm::vec3 way = place - steered->SteeredPosition();
  const bool isThere = glm::length(glm::vec2(way.x, way.z)) < kNear;
  Input::HoldStick(isThere ? glm::vec2(0) : steered->StickTowards(place));
  if (!isThere && time > kLongestWalk) {
    Input::HoldStick({});
    const std::string popup = Facts::Get("popup").value_or("none");
    throw StepFailure("nobody got there in 30 s; the player stands at " + Facts::Get("player").value_or("?") +
                      (popup == "none" ? "" : ", behind the popup " + popup));
  }
  return isThere;
}

bool Expect(const std::string& name, const std::string& sign, const std::string& value) {
  const std::string fact = GetFact(name);
  if (!*Facts::Compare(fact, sign, value)) throw StepFailure(name + " is " + fact);
  return true;
}

// What isn't known yet may come with the next scene.
bool IsReached(const std::string& name, const std::string& sign, const std::string& value, double time) {
  if (!Facts::Get(name) && time < kLongestAbsence) return false;
  return *Facts::Compare(GetFact(name), sign, value) || (time > kLongestUntil && Expect(name, sign, value));
}

bool Tap(const std::string& name) {
  if (const std::string refusal = Input::Tap(name); !refusal.empty()) throw StepFailure(refusal);
  return true;
}

// The next of the films, for nothing.
bool ShowFilm() {
  game::FilmScreen::Show({.format = platform::AdFormat::Rewarded, .earn = [] {}, .close = [] {}});
  return true;
}

bool OpenPopup(const std::string& name) {
  if (name == "Film") return ShowFilm();
  if (PopupSamples::Open(name)) return true;
  if (!game::UIManager::Instance()) throw StepFailure("the game isn't far enough yet to open any popup");
  std::string known;
  for (const std::string& other : PopupSamples::Names()) known += " " + other;
  throw StepFailure("there is no popup \"" + name + "\"; there are:" + known);
}

bool Speak(const std::string& language) {
  const auto known = engine::ParseEnum<game::BvLanguage>(language);
  if (!known) throw StepFailure("the game doesn't know the language \"" + language + "\"");
  game::LocalizationHelperBase::SetCurrentLanguage(*known);
  return true;
}

using Words = std::vector<std::string>;
using MakeStep = Script::Run (*)(const Words& words);

std::map<std::string, MakeStep>& Steps() {
  static std::map<std::string, MakeStep> steps;
  return steps;
}

// ---- the steps, each with its words

void Need(const Words& words, size_t count, const std::string& form) {
  if (words.size() != count + 1) throw UsageError("write it as: " + form);
}

Script::Run MakeWait(const Words& words) {
  Need(words, 1, "wait SECONDS");
  return [seconds = ReadSeconds(words[1])](double time) { return time >= seconds - 1e-6; };
}

Script::Run MakeHold(const Words& words) {
  Need(words, 3, "hold X Y SECONDS");
  return [stick = glm::vec2(ReadNumber(words[1]), ReadNumber(words[2])),
          seconds = ReadSeconds(words[3])](double time) { return Hold(stick, seconds, time); };
}

Script::Run MakeWalk(const Words& words) {
  if (words.size() != 2) {
    Need(words, 2, "walk X Z, or walk OBJECT");
    return [place = glm::vec3(ReadNumber(words[1]), 0, ReadNumber(words[2]))](double time) {
      return WalkTo(place, time);
    };
  }
  return [name = words[1]](double time) {
    const engine::SceneObject* place = engine::SceneObject::FindByName(name);
    if (!place) throw StepFailure("there is no object \"" + name + "\"");
    return WalkTo(place->Position(), time);
  };
}

Script::Run MakeTap(const Words& words) {
  Need(words, 1, "tap NAME");
  return [name = words[1]](double) { return Tap(name); };
}

Script::Run MakeTouch(const Words& words) {
  Need(words, 2, "touch X Y, each from 0 to 1");
  return [place = glm::vec2{ReadNumber(words[1], 0, 1), ReadNumber(words[2], 0, 1)}](double time) {
    if (time > 0) return Input::Release(), true;
    Input::Press(place * engine::Screen::Size());
    return false;
  };
}

Script::Run MakeBack(const Words& words) {
  Need(words, 0, "back");
  return [](double) { return Input::PressBack(), true; };
}

Script::Run MakeFumble(const Words& words) {
  Need(words, 2, "fumble PRESSES SEED");
  const auto presses = static_cast<int>(ReadNumber(words[1], 0, 100'000));
  const auto seed = static_cast<uint64_t>(ReadNumber(words[2], 0, 1'000'000));
  return [fumbler = Fumbler(presses, seed)](double time) mutable { return fumbler.Step(time); };
}

// Besides on and off it takes when the bot is to leave for another store, and whether it buys upgrades.
Script::Run MakeBot(const Words& words) {
  using game::AutoPlaySetting;
  using Intention = AutoPlaySetting::MapTravelIntention;
  Need(words, 1, "bot on, or bot off");
  const std::string& word = words[1];
  if (word == "on") return [](double) { return AutoPlaySetting::StartAutoPlay(), true; };
  if (word == "off") return [](double) { return AutoPlaySetting::StopAutoPlay(), true; };
  if (word == "frugal") return [](double) { return AutoPlaySetting::Instance().BuyUpgrade = false, true; };
  const auto intention = engine::EnumerationOf<Intention>().Find(word);
  if (!intention) throw UsageError("write it as: bot on, bot off, bot frugal, or bot GoToNewestMap");
  return [intention](double) {
    AutoPlaySetting::Instance().mapTravelSetting = static_cast<Intention>(*intention);
    return true;
  };
}

Script::Run MakeOpen(const Words& words) {
  Need(words, 1, "open POPUP");
  return [name = words[1]](double) { return OpenPopup(name); };
}

Script::Run MakeSpeak(const Words& words) {
  Need(words, 1, "speak LANGUAGE");
  return [language = words[1]](double) { return Speak(language); };
}

Script::Run MakePrint(const Words& words) {
  if (words.size() < 2) throw UsageError("write it as: print FACT ...");
  return [names = std::vector(words.begin() + 1, words.end())](double) {
    for (const std::string& name : names) std::printf("%s = %s\n", name.c_str(), GetFact(name).c_str());
    return true;
  };
}

void CheckComparison(const Words& words) {
  Need(words, 3, words[0] + " FACT OP VALUE");
  if (!Facts::Compare("", words[2], ""))
    throw UsageError("\"" + words[2] + "\" compares nothing: use = != < <= > >=");
  if (words[2] != "=" && words[2] != "!=") ReadNumber(words[3]);
}

Script::Run MakeExpect(const Words& words) {
  CheckComparison(words);
  return [words](double) { return Expect(words[1], words[2], words[3]); };
}

Script::Run MakeUntil(const Words& words) {
  CheckComparison(words);
  return [words](double time) { return IsReached(words[1], words[2], words[3], time); };
}

const Script::MoreSteps kSteps[]{{"wait", &MakeWait},     {"hold", &MakeHold},   {"walk", &MakeWalk},
                                 {"tap", &MakeTap},       {"touch", &MakeTouch}, {"back", &MakeBack},
                                 {"fumble", &MakeFumble}, {"bot", &MakeBot},     {"open", &MakeOpen},
                                 {"speak", &MakeSpeak},   {"print", &MakePrint}, {"expect", &MakeExpect},
                                 {"until", &MakeUntil}};

}  // namespace

Script::MoreSteps::MoreSteps(const char* name, Run (*make)(const std::vector<std::string>& words)) {
  Steps().emplace(name, make);
}

Script::Script(Session& session, const std::string& file, std::string pictureFolder)
    : session_(session), file_(file), pictureFolder_(std::move(pictureFolder)) {
  std::ifstream text(file);
  std::string line;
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
  if (const auto known = Steps().find(step); known != Steps().end()) return known->second(words);
  std::string others;
  for (const auto& [name, make] : Steps()) others += name + ", ";
  throw UsageError("there is no step \"" + step + "\": use " + others + "leave, restart or picture");
}

Script::Run Script::MakeLeave(const Words& words) {
  if (words.size() != 3) Need(words, 1, "leave SECONDS, or leave SECONDS NOTIFICATION");
  const std::string notification = words.size() == 3 ? words[2] : "";
  return [this, seconds = ReadNumber(words[1], 0, kLongestAway), notification](double time) {
    if (time == 0) session_.Leave(seconds, notification);
    return time > 0;  // the first frame after it belongs to this step
  };
}

Script::Run Script::MakeRestart(const Words& words) {
  Need(words, 1, "restart SECONDS, or restart MM-DD");
  if (SecondsUntil(words[1])) {
    return [this, day = words[1]](double) { return session_.Restart(*SecondsUntil(day)), true; };
  }
  // Less than none: somebody has set the clock back meanwhile.
  return [this, seconds = ReadNumber(words[1], -kLongestAway, kLongestAway)](double) {
    return session_.Restart(seconds), true;
  };
}

Script::Run Script::MakePicture(const Words& words) const {
  Need(words, 1, "picture FILE.png");
  return [path = PicturePath(words[1])](double time) {
    if (time == 0) return false;  // the next frame shows what the step before this one did
    engine::Files::MakeFolder(std::filesystem::absolute(path).parent_path().string());
    engine::Window::SavePicture(path);
    return true;
  };
}

std::string Script::PicturePath(const std::string& name) const {
  const std::filesystem::path path(name);
  return path.has_parent_path() || pictureFolder_.empty()
             ? name
             : (std::filesystem::path(pictureFolder_) / name).string();
}

bool Script::Step() {
  while (next_ < lines_.size()) {
    const Line& line = lines_[next_];
    if (stepStart_ < 0) stepStart_ = engine::Time::RealNow();
    try {
      if (!line.run(engine::Time::RealNow() - stepStart_)) {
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
