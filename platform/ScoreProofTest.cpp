/*
 * Compares chains with digests made by hand, and a continued chain with fresh ones.
 */
#include <gtest/gtest.h>

#include "engine/base/Cipher.h"
#include "platform/ScoreProof.h"

namespace platform {
namespace {

std::string Anew(int64_t end) {
  return ScoreProof::Begin("id", 1000, 300).ReachTo(end);
}

TEST(ScoreProofTest, HasALinkForEveryStepBelowTheEnd) {
  const std::string first = engine::Md5("id1000");
  const std::string second = engine::Md5(first + "id1300");
  // An end before the start still gives the one link that every chain has.
  EXPECT_EQ(Anew(900), first);
  EXPECT_EQ(Anew(1300), first);
  EXPECT_EQ(Anew(1600), second);
  EXPECT_EQ(Anew(1601), engine::Md5(second + "id1600"));
}

TEST(ScoreProofTest, GoesOnFromWhereItWasAlsoWhenTheClockWasSetBack) {
  ScoreProof proof = ScoreProof::Begin("id", 1000, 300);
  // 9000 leads to a last link at 8800, so 1600 begins anew, and so does 50; the others continue or
  // change nothing.
  for (const int64_t end : {1001, 1300, 1301, 9000, 9000, 9100, 1600, 50, 1601}) {
    EXPECT_EQ(proof.ReachTo(end), Anew(end)) << end;
  }
}

}  // namespace
}  // namespace platform
