// What the backend hears of somebody who plays.

#include <gtest/gtest.h>

#include "app/session/Session.h"
#include "engine/base/Files.h"
#include "engine/base/Folders.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/ui/Input.h"

namespace app {
namespace {

// The types of the logs: "s" for the start of a session, "c" for its end.
std::string TakeSessions(const std::string& folder) {
  std::string sessions;
  const std::string text = engine::Files::ReadText(folder + "/backend/events.jsonl");
  for (const std::string_view line : engine::Split(text, '\n', engine::EmptyParts::Drop)) {
    const std::string type = (*engine::ReadJson(line))["type"].Format();
    if (type != "e") sessions += type;
  }
  return sessions;
}

TEST(Analytics, FollowsWhoLeavesAndComesBack) {
  const engine::LogCapture quiet;
  const engine::ScratchFolders folders;
  const auto play = [&](uint64_t day) {
    Session session({.isHeadless = true,
                     .seed = day,
                     .date = engine::DateTime::FromUnixSeconds(1.8e9 + 86400.0 * static_cast<double>(day)),
                     .dataFolder = folders.Path()});
    session.Run(20);
    engine::Input::SetPaused(true);
    engine::Input::SetPaused(false);
    session.Run(60);
  };
  play(1);
  EXPECT_EQ(TakeSessions(folders.Path()), "s");
  play(2);
  EXPECT_EQ(TakeSessions(folders.Path()), "scs");
}

}  // namespace
}  // namespace app
