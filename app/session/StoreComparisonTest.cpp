#include "app/session/StoreComparison.h"

#include <gtest/gtest.h>

namespace app {
namespace {

TEST(StoreComparison, FindsNoTwoStoresOfTheTownAlike) {
  EXPECT_TRUE(CompareStores()) << "the table above says which";
}

}  // namespace
}  // namespace app
