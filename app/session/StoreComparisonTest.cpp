/*
 * Fails when CompareStores finds two stores of the town too much alike.
 */
#include <gtest/gtest.h>

#include "app/session/StoreComparison.h"

namespace app {
namespace {

TEST(StoreComparison, FindsNoTwoStoresOfTheTownAlike) {
  EXPECT_TRUE(CompareStores()) << "the table above says which";
}

}  // namespace
}  // namespace app
