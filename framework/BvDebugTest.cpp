/*
 * Checks the exact text that the logging calls leave behind: how placeholders are filled, how a
 * tag replaces the empty start of a line, and which calls still write when the debug flag and then
 * the development build flag are off. Each TakeLog yields only what was written since the one
 * before.
 */
#include "framework/BvDebug.h"
#include "framework/FrameworkTest.h"

namespace framework {
namespace {

class BvDebugTest : public FrameworkTest {};

TEST_F(BvDebugTest, FillsInWhateverIsSaidWithAndWithoutATag) {
  constexpr std::string_view kTag = "Flight";
  const std::string name = "{corn}";  // a bracket in a value is no pattern
  const char* reason = "why {0}";
  BvDebug::LogErrorFormat("{0} shelf: {1}", name, 3);
  BvDebug::LogWarningFormat("It failed: {0}", reason);
  BvDebug::LogFormat("Shelf", "{0} of {1}", 1, "two");
  // Doubled brackets stand for plain ones, so {{{0}}} becomes {why {0}}; the {0} inside the value
  // is not filled in again.
  BvDebug::LogErrorFormat(kTag, "{{{0}}}", reason);
  BvDebug::LogErrorFormat(LogTag::Of(name), "nothing to fill in");
  BvDebug::LogError(kTag, std::nullopt);
  EXPECT_EQ(TakeLog(),
            "> {corn} shelf: 3\n> It failed: why {0}\nShelf> 1 of two\nFlight> {why {0}}\n{corn}> nothing to "
            "fill in\n"
            "Flight> null\n");
}

TEST_F(BvDebugTest, SaysOnlyWhatIsWrongInAReleasedBuild) {
  const auto sayAll = [] {
    BvDebug::Log("a");
    BvDebug::LogFormat("b {0}", 1);
    BvDebug::LogWarning("c");
    BvDebug::Debug("Tag", "d");
    BvDebug::LogErrorFormat("e {0}", 1);
  };
  sayAll();
  EXPECT_NE(TakeLog().find("> a\n> b 1\n> c\nTag> d, #### frame = "), std::string::npos);
  // Silences only the Debug line.
  GlobalContext::Environment().debugLog = false;
  sayAll();
  EXPECT_EQ(TakeLog(), "> a\n> b 1\n> c\n> e 1\n");
  // From here on only the error gets through.
  engine::Device::Current().isDevelopmentBuild = false;
  sayAll();
  EXPECT_EQ(TakeLog(), "> e 1\n");
}

}  // namespace
}  // namespace framework
