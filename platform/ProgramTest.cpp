/*
 * Runs small system programs for real and polls them, to check arguments, results and the ending
 * by the destructor.
 */
#include <gtest/gtest.h>

#include <thread>

#include "engine/base/Log.h"
#include "platform/Program.h"

namespace platform {
namespace {

Program::End Await(Program& program) {
  // 500 tries of 10 ms make about five seconds before it gives up.
  for (int tries = 0; tries < 500; ++tries) {
    if (const auto end = program.FindEnd()) return *end;
    std::this_thread::sleep_for(std::chrono::milliseconds(10));
  }
  return {.output = "it never ended"};
}

TEST(ProgramTest, RunsWithoutAShellAndTellsHowItEnded) {
  Program echo({"printf", "%s|", "a b", "$HOME", "`id`", ";ls"});
  const Program::End end = Await(echo);
  EXPECT_TRUE(end.isSuccess);
  // printf repeats its format for each argument; a shell would have replaced $HOME and run `id`.
  EXPECT_EQ(end.output, "a b|$HOME|`id`|;ls|");

  Program failing({"false"});
  EXPECT_FALSE(Await(failing).isSuccess);

  const engine::LogCapture log;
  Program missing({"a-program-that-nobody-has"});
  EXPECT_FALSE(Await(missing).isSuccess);
}

TEST(ProgramTest, EndsWithItsOwner) {
  const auto start = std::chrono::steady_clock::now();
  {
    Program sleeping({"sleep", "60"});
    EXPECT_FALSE(sleeping.FindEnd());
  }
  // Had the destructor only waited, this would take the full 60 seconds.
  EXPECT_LT(std::chrono::steady_clock::now() - start, std::chrono::seconds(30));
}

}  // namespace
}  // namespace platform
