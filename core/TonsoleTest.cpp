/*
 * Checks which lines Tonsole writes, at which level and in exactly which words, and how filters
 * and settings alter that. Calls go through Tonsole or TAssert into the log, where log_ catches
 * them. Tests that use Take empty the capture each time, so every such expectation covers just the
 * lines since the one before. Settings are changed in place through CurrentSettings and act on the
 * calls that follow.
 */
#include "core/Exceptions.h"
#include "core/SceneFixture.h"
#include "core/TAssert.h"
#include "core/Tonsole.h"
#include "engine/scene/SceneObject.h"

namespace core {
namespace {

using engine::LogLevel;

class TonsoleTest : public SceneFixture {
 protected:
  // The text is copied before the capture is cleared. Whoever wants a line's level or context has
  // to read Lines() before calling this, as nothing is left afterwards.
  std::string Take() {
    const std::string text = log_.Text();
    log_.Clear();
    return text;
  }
  engine::LogCapture log_;
};

TEST_F(TonsoleTest, SaysWhoSpeaksOfWhat) {
  // The first label is the prefix from the settings, the second the name of the template argument,
  // which here happens to be the same.
  Tonsole::Warn<Tonsole>("a");
  EXPECT_EQ(log_.Lines()[0].level, LogLevel::Warning);
  EXPECT_EQ(Take(), "[Tonsole] [Tonsole] a\n");
  Tonsole::Verbose("v");
  EXPECT_EQ(log_.Lines()[0].level, LogLevel::Info);
  EXPECT_EQ(Take(), "[Tonsole] v\n");
  Tonsole::Error("b", &engine::SceneObject::Create("shelf"));
  EXPECT_EQ(Take(), "[Tonsole] [SceneObject] b\n(scene path: \"/shelf\")\n");
  // This object has no place in a scene, so the line names it as an asset instead of giving a
  // scene path.
  const engine::Object other;
  Tonsole::Log("c", &other);
  EXPECT_EQ(Take(), "[Tonsole] [Object] c\n(asset name: \"Object\")\n");
  Tonsole::CurrentSettings().IncludeContextInMessages = false;
  Tonsole::Log("d", &other);
  // The setting takes the context out of the text only; the line still carries the object's id.
  EXPECT_EQ(log_.Lines()[0].context, other.GetId());
  EXPECT_EQ(Take(), "[Tonsole] d\n");
}

TEST_F(TonsoleTest, SaysSomeThingsOnce) {
  // Room for four: the loop below fills three places, as "a" with a context counts apart from "a"
  // without one. The second round writes nothing.
  Tonsole::CurrentSettings().LogOnceMemorySize = 4;
  const engine::Object other;
  for (int i = 0; i < 2; ++i) {
    Tonsole::ErrorOnce("a");
    Tonsole::ErrorOnce("b");
    Tonsole::ErrorOnce("a", &other);
  }
  EXPECT_EQ(Take(), "[Tonsole] a\n[Tonsole] b\n[Tonsole] [Object] a\n(asset name: \"Object\")\n");
  // "c" takes the fourth place and the memory starts anew, so "a" is written again although it was
  // remembered before.
  Tonsole::WarnOnce("c");
  Tonsole::WarnOnce("a");
  EXPECT_EQ(Take(), "[Tonsole] c\n[Tonsole] a\n");
  Tonsole::CurrentSettings().LogOnceMemorySize = 0;
  Tonsole::LogOnce("a");
  EXPECT_EQ(Take(), "[Tonsole] a\n");
}

TEST_F(TonsoleTest, LeavesOutWhatContentWantsIgnored) {
  // The first filter has no expression and so drops every warning. The second needs both a fitting
  // level and a final digit: "skipping 5" goes, "skipping all" stays.
  engine::Files::Write((engine::Content::Folder() / "settings/Tonsole.settings").string(), R"(
Prefix: "[T]"
IgnoreFilters:
  - Types=Warning
  - Types="Log, Error"
    MessageRegex: ^skipping .*\d$
)");
  Tonsole::Warn("a");
  Tonsole::Log("skipping 5");
  // Ignored as well, because the dot of the expression also matches the line break.
  Tonsole::Error("skipping \n5");
  Tonsole::Log("skipping all");
  // The same text as above, but a caught failure is no Log or Error line, so the second filter
  // lets it through. The FauxException after it leaves no line at all.
  Tonsole::NFE(std::runtime_error("skipping 5"));
  Tonsole::NFE(FauxException("silent"));
  EXPECT_EQ(Take(), "[T] skipping all\nruntime_error: skipping 5\n");
}

TEST_F(TonsoleTest, FiltersMatchByLevelAndText) {
  struct Case {
    TonsoleFilter filter;
    // What is expected for the warning "skip", the log line "a" and the log line "skip", in this
    // order.
    bool warning, log, skippingLog;
  };
  // Inverting turns the whole answer around, not just the levels: the inverted "^skip" filter
  // matches a warning "skip", since that isn't a Log line. The last expression doesn't compile and
  // is found nowhere.
  const Case cases[] = {
      {TonsoleFilter(LogTypeFlags::Warning), true, false, false},
      {TonsoleFilter(LogTypeFlags::Warning).Inverted(), false, true, true},
      {TonsoleFilter(LogTypeFlags::Log, "^skip"), false, false, true},
      {TonsoleFilter(LogTypeFlags::Log, "^skip").Inverted(), true, true, false},
      {TonsoleFilter(LogTypeFlags::Log, "("), false, false, false},
  };
  for (const Case& one : cases) {
    EXPECT_EQ(one.filter.IsMatch(LogLevel::Warning, "skip"), one.warning);
    EXPECT_EQ(one.filter.IsMatch(LogLevel::Info, "a"), one.log);
    EXPECT_EQ(one.filter.IsMatch(LogLevel::Info, "skip"), one.skippingLog);
  }
  // Would take years.
  const TonsoleFilter slow(LogTypeFlags::Log, "(a+)+$");
  // The run of letters can be split among the nested repeats in exponentially many ways, and the
  // final b makes each of them fail.
  EXPECT_FALSE(slow.IsMatch(LogLevel::Info, std::string(5000, 'a') + "b"));
}

TEST_F(TonsoleTest, SeesWhereTheProgramComesBy) {
  // The label is put before the message, and the format's text before both. ReachedOnce has no
  // message, so its line ends with the space after "Reached!".
  Tonsole::Reached<Tonsole>("here");
  Tonsole::ReachedOnce();
  Tonsole::ReachedOnce();
  EXPECT_EQ(log_.Text(LogLevel::Warning), "[Tonsole] Reached! [Tonsole] here\n[Tonsole] Reached! \n");
  Tonsole::CurrentSettings().ReachedFormat = {LogLevel::Info, "Here"};
  // The new format moves the line to another level. With Reached the object's label stands before
  // the prefix, whereas Error puts it behind.
  Tonsole::Reached("a", &engine::SceneObject::Create("shelf"));
  EXPECT_EQ(log_.Text(LogLevel::Info), "[SceneObject] [Tonsole] Here a\n(scene path: \"/shelf\")\n");
}

TEST_F(TonsoleTest, AssertsForSeveralAtOnce) {
  // Otherwise the first failing assertion would throw and end the test.
  Tonsole::CurrentSettings().AssertionsRaiseExceptions = false;
  const int here = 1;
  const int* const missing = nullptr;
  TAssert::AllTrue(nullptr, true, true);
  // Parameters count from 1 and only the first failure is told: the third is null too, yet one
  // line names #2.
  TAssert::AllNotNull(nullptr, &here, missing, missing);
  TAssert::AllNotEmpty(nullptr, std::string("a"), std::string());
  TAssert::AllFalse(nullptr, true);
  EXPECT_EQ(Take(),
            "[Tonsole] Assertion failed! Parameter #2 (of 3): Value was null  (expected: NOT null).\n"
            "[Tonsole] Assertion failed! Parameter #2 (of 2): Collection was empty  (expected: NOT empty).\n"
            "[Tonsole] Assertion failed! Parameter #1 (of 1): Value was true  (expected: false).\n");
}

TEST_F(TonsoleTest, AssertionsRaiseUnlessToldOtherwise) {
  EXPECT_NO_THROW(TAssert::True(true));
  EXPECT_THROW(TAssert::NotEmpty(std::string()), AssertionException);
  Tonsole::CurrentSettings().AssertionsRaiseExceptions = false;
  TAssert::Exists(engine::Ref<engine::Object>());
  // Just one line, from Exists: the assertion that threw before it left none at this level.
  EXPECT_EQ(log_.Text(LogLevel::Assert),
            "[Tonsole] Assertion failed! Value was null  (expected: NOT null).\n");
}

}  // namespace
}  // namespace core
