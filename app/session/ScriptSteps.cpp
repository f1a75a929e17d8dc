// The steps of scripts that are made of their words alone. What needs the session as well is in Script.cpp.

#include <cstdio>

#include "app/session/Fumbler.h"
#include "app/session/Options.h"
#include "app/session/PopupSamples.h"
#include "app/session/Script.h"
#include "app/session/StepWords.h"
#include "engine/base/Enumeration.h"
#include "engine/base/Text.h"
#include "engine/scene/Facts.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Steering.h"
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

// For steps that can't go on without the fact. The message lists the facts there are, to help with
// a misspelt name.
std::string GetFact(const std::string& name) {
  const auto fact = Facts::Get(name);
  if (fact) return *fact;
  std::string known;
  for (const std::string& other : Facts::Names()) known += " " + other;
  throw StepFailure("there is no fact \"" + name + "\" now; there are:" + known);
}

// Frames don't add up to a length of time exactly.
bool HasPassed(double seconds, double time) {
  // Ten steps of 0.1 add up to 0.9999999999999999, which has to count as 1.
  constexpr double kInaccuracy = 1e-6;
  return time >= seconds - kInaccuracy;
}

// The stick is set anew each frame and centred in the last one, or the player would walk on into
// the next step.
bool Hold(const glm::vec2& stick, double seconds, double time) {
  const bool isOver = HasPassed(seconds, time);
  Input::HoldStick(isOver ? glm::vec2(0) : stick);
  return isOver;
}

// Steers afresh each frame, so it also follows a place that moves. The stick is let go on arrival
// and before giving up.
bool WalkTo(const glm::vec3& place, double time) {
  constexpr float kNear = 0.4f;
  ISteered* steered = ISteered::Current();
  if (!steered) throw StepFailure("there is nobody to steer");
  const glm::vec3 way = place - steered->SteeredPosition();
  // Height is ignored, which is why "walk X Z" can pass 0 for it.
  const bool isThere = glm::length(glm::vec2(way.x, way.z)) < kNear;
  Input::HoldStick(isThere ? glm::vec2(0) : steered->StickTowards(place));
  // Arrival goes first: whoever is there in the very frame in which the time runs out has still
  // made it.
  if (!isThere && time > kLongestWalk) {
    Input::HoldStick({});
    // An open popup is a likely reason for standing still, so the message names it.
    const std::string popup = Facts::Get("popup").value_or("none");
    throw StepFailure(engine::Format("nobody got there in {0} s; the player stands at {1}{2}", kLongestWalk,
                                     Facts::Get("player").value_or("?"),
                                     popup == "none" ? "" : ", behind the popup " + popup));
  }
  return isThere;
}

bool Expect(const std::string& name, const std::string& sign, const std::string& value) {
  const std::string fact = GetFact(name);
  // Compare has no result for an unknown operator; CheckComparison has refused those while the
  // script was read, so there is one to dereference here.
  if (!*Facts::Compare(fact, sign, value)) throw StepFailure(name + " is " + fact);
  return true;
}

// What isn't known yet may come with the next scene.
bool IsReached(const std::string& name, const std::string& sign, const std::string& value, double time) {
  // A missing fact is waited for during the first 60 seconds. After that GetFact below throws and
  // lists the known ones.
  if (!Facts::Get(name) && time < kLongestAbsence) return false;
  // After an hour Expect compares once more, only to throw with the value the fact has now. Up to
  // then an unmet comparison just returns false and is tried again in the next frame.
  return *Facts::Compare(GetFact(name), sign, value) || (time > kLongestUntil && Expect(name, sign, value));
}

bool Tap(const std::string& name) {
  // Input::Tap answers with the reason why it couldn't tap, or with an empty text when it did.
  if (const std::string refusal = Input::Tap(name); !refusal.empty()) throw StepFailure(refusal);
  return true;
}

// The next of the films, for nothing.
bool ShowFilm() {
  // Both callbacks do nothing, so watching the film to its end earns nothing.
  game::FilmScreen::Show({.format = platform::AdFormat::Rewarded, .earn = [] {}, .close = [] {}});
  return true;
}

bool OpenPopup(const std::string& name) {
  if (name == "Film") return ShowFilm();
  if (PopupSamples::Open(name)) return true;
  // Open returns false without a reason. A game that isn't ready is told apart from an unknown
  // name here, so that nobody hunts for a spelling mistake in a script that is merely too early.
  if (!game::UIManager::Instance()) throw StepFailure("the game isn't far enough yet to open any popup");
  std::string known;
  for (const std::string& other : PopupSamples::Names()) known += " " + other;
  throw StepFailure("there is no popup \"" + name + "\"; there are:" + known);
}

bool Speak(const std::string& language) {
  // Checked only when the step runs, so a wrong language ends the script at this step and not
  // while it is read.
  const auto known = engine::ParseEnum<game::BvLanguage>(language);
  if (!known) throw StepFailure("the game doesn't know the language \"" + language + "\"");
  game::LocalizationHelperBase::SetCurrentLanguage(*known);
  return true;
}

// ---- each with its words

Script::Run MakeWait(const Words& words) {
  Need(words, 1, "wait SECONDS");
  return [seconds = ReadSeconds(words[1])](double time) { return HasPassed(seconds, time); };
}

Script::Run MakeHold(const Words& words) {
  Need(words, 3, "hold X Y SECONDS");
  return [stick = glm::vec2(ReadNumber(words[1]), ReadNumber(words[2])),
          seconds = ReadSeconds(words[3])](double time) { return Hold(stick, seconds, time); };
}

Script::Run MakeWalk(const Words& words) {
  // One word after "walk" is the name of an object, even if it looks like a number; two are
  // coordinates.
  if (words.size() != 2) {
    Need(words, 2, "walk X Z, or walk OBJECT");
    return [place = glm::vec3(ReadNumber(words[1]), 0, ReadNumber(words[2]))](double time) {
      return WalkTo(place, time);
    };
  }
  return [name = words[1]](double time) {
    // Looked up each frame and not kept, as the object may move or be gone by the next one. If it
    // is gone, the step fails.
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
  // The finger goes down in the first call and up in the next, so that there is a frame with it
  // pressed. The place is a part of the screen: 0.5 0.5 is its middle at any resolution.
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
  // Fractions are cut off: 2.7 presses are 2.
  const auto presses = static_cast<int>(ReadNumber(words[1], 0, 100'000));
  const auto seed = static_cast<uint64_t>(ReadNumber(words[2], 0, 1'000'000));
  // The fumbler lives in the step and changes from call to call, so the lambda has to be mutable.
  // The same seed is handed over at each run of the script.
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
  // Any other word must be the name of an intention. It is looked up while the script is read, so
  // a wrong one is reported with its line before the game is played.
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
  // The first word is the step itself and is left out. If a fact is missing, those before it have
  // already been printed when the step fails.
  return [names = std::vector(words.begin() + 1, words.end())](double) {
    for (const std::string& name : names) std::printf("%s = %s\n", name.c_str(), GetFact(name).c_str());
    return true;
  };
}

void CheckComparison(const Words& words) {
  Need(words, 3, words[0] + " FACT OP VALUE");
  // Two empty texts are compared just to learn whether the operator is known; the outcome doesn't
  // matter.
  if (!Facts::Compare("", words[2], ""))
    throw UsageError("\"" + words[2] + "\" compares nothing: use = != < <= > >=");
  // Greater and less need a number, and ReadNumber is called only for its complaint. "=" and "!="
  // take any text, as in "expect popup = DailySpin".
  if (words[2] != "=" && words[2] != "!=") ReadNumber(words[3]);
}

Script::Run MakeExpect(const Words& words) {
  // Run while the script is read, so that a bad operator is found before the first step is played.
  CheckComparison(words);
  return [words](double) { return Expect(words[1], words[2], words[3]); };
}

Script::Run MakeUntil(const Words& words) {
  CheckComparison(words);
  return [words](double time) { return IsReached(words[1], words[2], words[3], time); };
}

// Constructing this array registers the steps during static initialization, before a script is
// read. A new step needs a maker above and an entry here, under a name that MakeStep doesn't
// handle itself.
const Script::MoreSteps kSteps[]{{"wait", &MakeWait},     {"hold", &MakeHold},   {"walk", &MakeWalk},
                                 {"tap", &MakeTap},       {"touch", &MakeTouch}, {"back", &MakeBack},
                                 {"fumble", &MakeFumble}, {"bot", &MakeBot},     {"open", &MakeOpen},
                                 {"speak", &MakeSpeak},   {"print", &MakePrint}, {"expect", &MakeExpect},
                                 {"until", &MakeUntil}};

}  // namespace
}  // namespace app
