#include <gtest/gtest.h>

#include "core/JsonAuthority.h"
#include "core/Lists.h"
#include "engine/base/Errors.h"

namespace core {
namespace {

using Map = engine::Value::Map;

TEST(ListsTest, FindsWhatCanMeanTheSame) {
  const Map map =
      *JsonAuthority::ReadDictionary(R"({"birth":7,"code":"42","inner":{"a":1},"none":null,"word":"x"})");
  EXPECT_EQ(Lists::Find<int64_t>(map, "birth"), 7);
  EXPECT_EQ(Lists::Find<std::string>(map, "birth"), "7");
  EXPECT_EQ(Lists::Find<int64_t>(map, "code"), 42);
  EXPECT_EQ(Lists::Find<Map>(map, "inner")->size(), 1u);
  for (const char* key : {"inner", "none", "missing"}) EXPECT_FALSE(Lists::Find<int64_t>(map, key)) << key;
  EXPECT_FALSE(Lists::Find<Map>(map, "birth"));
  EXPECT_THROW(Lists::Find<int64_t>(map, "word"), engine::ConversionError);
}

}  // namespace
}  // namespace core
