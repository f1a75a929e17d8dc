/*
 * Checks reading, writing and converting JSON by round trips and by exact expected texts. Several
 * tests share the record Log, whose defaults show which fields were kept when a conversion failed.
 * Provider, pretty printing and makers are settings shared by all calls, so a test that changes
 * them does so through a Scope, which puts them back before the next test.
 */
#include <gtest/gtest.h>

#include <map>

#include "core/JsonAuthority.h"
#include "core/SerialVersion.h"
#include "core/TypeMembers.h"
#include "engine/base/Json.h"
#include "engine/base/WrittenTypes.h"

namespace core {
namespace {

using engine::DateTime;
using engine::Value;
using Map = Value::Map;
using List = Value::List;

enum class Network { Offline = 0, Mobile = 1, Wifi = 2 };
enum class Use { Ads = 1, Sales = 2, Both = 3 };
// Makes the numbers bits that can be combined: "Ads, Sales" is read as 1 | 2 = 3, and 3 is written
// as "Both".
constexpr engine::EnumReach ReachOf(Use) {
  return {.isFlags = true};
}

struct Device : engine::Object {};

struct Log {
  std::optional<std::string> Name;
  bool IsSent = false;
  char16_t Letter = u'x';
  int32_t Count = 7;
  float Weight = 0.1f;
  double Size = 1e15;
  Network Over = Network::Wifi;
  Use For = static_cast<Use>(3);
  // Ticks of 100 nanoseconds, here 2024-01-01 12:00 UTC. Lasting is written in them too, one
  // second as 10000000.
  DateTime At = DateTime(638397072000000000, DateTime::Zone::Utc);
  engine::TimeSpan Lasting = engine::TimeSpan::FromSeconds(1);
  SerialVersion By = "1.2";
  std::vector<std::vector<int>> Rows;
  std::map<std::string, int> Sums;
  engine::Ref<Device> From;
  int Secret = 5;

  static auto Fields() {
    return engine::Fields<&Log::Name, &Log::IsSent, &Log::Letter, &Log::Count, &Log::Weight, &Log::Size,
                          &Log::Over, &Log::For, &Log::At, &Log::Lasting, &Log::By, &Log::Rows, &Log::Sums,
                          &Log::From>() +
           engine::MarkedFields<engine::FieldMark::NotSaved, &Log::Secret>();
  }
};

TEST(JsonAuthority, WritesRecordsAndValuesByOneSetOfRules) {
  Device device;
  Log log;
  log.Rows = {{1, 2}, {}};
  log.Sums = {{"", 1}};
  log.From = &device;
  // Floats are written with the digits of a double, so 0.1f shows what it really holds. From is
  // written as {} because no Scope names the class of its object.
  EXPECT_EQ(JsonAuthority::Write(log),
            R"({"Name":null,"IsSent":false,"Letter":"x","Count":7,"Weight":0.10000000149011612,"Size":1E+15,)"
            R"("Over":"Wifi","For":"Both","At":"2024-01-01T12:00:00.0000000Z","Lasting":10000000,"By":"1.2",)"
            R"("Rows":[[1,2],[]],"Sums":{"":1},"From":{}})");
  EXPECT_EQ(JsonAuthority::Write(List{0.1f, log.At, Map{{"a", nullptr}}}),
            R"([0.10000000149011612,"2024-01-01T12:00:00.0000000Z",{"a":null}])");
  EXPECT_EQ(JsonAuthority::Write(glm::vec3(0.1f, 1, -2)), R"({"x":0.10000000149011612,"y":1,"z":-2})");
  EXPECT_EQ(JsonAuthority::Write(nullptr), "null");
  EXPECT_EQ(JsonAuthority::Write(Network::Mobile), "\"Mobile\"");
  EXPECT_EQ(JsonAuthority::Write(Map{{"a", 1}, {"b", List{}}}, true), "{\n  \"a\": 1,\n  \"b\": [\n\n  ]\n}");
}

TEST(JsonAuthority, WhatItWritesReadsBack) {
  Log log;
  log.Name = "";
  log.Weight = 1e-5f;
  log.Over = Network::Offline;
  log.For = Use::Ads;
  log.Lasting = engine::TimeSpan(-3);
  log.Rows = {{}, {1, 2}};
  log.Sums = {{"", 1}, {"b", 2}};
  const std::string json = JsonAuthority::Write(log);
  const auto read = JsonAuthority::TryRead<Log>(json);
  ASSERT_TRUE(read);
  // Log has no comparison of its own, so the second writing serves as one: a written field that
  // was lost or changed would alter the text.
  EXPECT_EQ(JsonAuthority::Write(*read), json);
  EXPECT_EQ(read->At, log.At);

  EXPECT_EQ(JsonAuthority::TryRead<glm::vec2>(JsonAuthority::Write(glm::vec2(0.1f, -2))),
            glm::vec2(0.1f, -2));

  const Map withEmptyKey{{"", Map{{"", 1}}}};
  EXPECT_EQ(JsonAuthority::ReadDictionary(JsonAuthority::Write(withEmptyKey)), withEmptyKey);
}

// One field after the other, since none knows of the others.
TEST(JsonAuthority, FieldsTakeWhateverCanMeanThem) {
  // Left the member that is read, right what the record must write afterwards. Halves go to the
  // even neighbour, so 2.5 gives 2 and 3.5 gives 4, whereas the text "3.5" is no whole number and
  // 3000000000 exceeds an int32_t, so both leave the 7. The 1.5 for At is in seconds since 1970.
  const std::pair<std::string, std::string> cases[] = {
      {R"("IsSent":"yes")", R"("IsSent":true)"},
      {R"("IsSent":"False")", R"("IsSent":false)"},
      {R"("IsSent":2.5)", R"("IsSent":true)"},
      {R"("Letter":"\u00e9a")", R"("Letter":"\u00e9")"},
      {R"("Count":"3")", R"("Count":3)"},
      {R"("Count":"")", R"("Count":0)"},
      {R"("Count":null)", R"("Count":0)"},
      {R"("Count":true)", R"("Count":1)"},
      {R"("Count":2.5)", R"("Count":2)"},
      {R"("Count":3.5)", R"("Count":4)"},
      {R"("Count":"3.5")", R"("Count":7)"},       // kept
      {R"("Count":3000000000)", R"("Count":7)"},  // kept
      {R"("Name":12)", R"("Name":"12")"},
      {R"("Name":0.1)", R"("Name":"0.1")"},
      {R"("Name":[true])", R"("Name":"[true]")"},
      {R"("Over":"Mobile")", R"("Over":"Mobile")"},
      {R"("Over":"1")", R"("Over":"Mobile")"},
      {R"("Over":1)", R"("Over":"Mobile")"},
      {R"("Over":"Pigeon")", R"("Over":"Wifi")"},  // kept
      {R"("For":"Ads, Sales")", R"("For":"Both")"},
      {R"("At":1.5)", R"("At":"1970-01-01T00:00:01.5000000Z")"},
      {R"("At":5233041986427387904)", R"("At":"1970-01-01T00:00:00.0000000Z")"},
      {R"("At":"yesterday")", R"("At":"2024-01-01T12:00:00.0000000Z")"},  // kept
      {R"("By":{"m_String":"v3"})", R"("By":"3")"},
      {R"("By":4)", R"("By":"4")"},
      {R"("By":[4])", R"("By":"1.2")"},  // kept
      {R"("Rows":[[1],["2"]])", R"("Rows":[[1],[2]])"},
      {R"("Rows":[[1],["x"]])", R"("Rows":[[9]])"},  // kept, all of it
      {R"("From":{})", R"("From":null)"},
      {R"("Secret":1)", R"("IsSent":false)"},
  };
  for (const auto& [json, expected] : cases) {
    Log log;
    // Not empty, so that a list that was kept can be told from one that was cleared.
    log.Rows = {{9}};
    JsonAuthority::TryPopulate("{" + json + "}", log);
    EXPECT_NE(JsonAuthority::Write(log).find(expected), std::string::npos)
        << json << JsonAuthority::Write(log);
    // Secret is marked NotSaved, so JSON can't set it. Its case rests on this line, as the IsSent
    // text is there anyway.
    EXPECT_EQ(log.Secret, 5);
  }
}

TEST(JsonAuthority, ReadsAndWritesStreams) {
  std::stringstream stream;
  JsonAuthority::Write(stream, List{1, "a"});
  EXPECT_EQ(JsonAuthority::ReadArray(stream), (List{1, "a"}));
  std::istringstream sums(R"({"a":1})");
  EXPECT_EQ((JsonAuthority::TryRead<std::map<std::string, int>>(sums)),
            (std::map<std::string, int>{{"a", 1}}));
}

TEST(JsonAuthority, LeavesTextsAloneWhenAsked) {
  {
    const JsonAuthority::Scope scope(JsonProvider::None);
    EXPECT_EQ(JsonAuthority::ReadDictionary("abc"), (Map{{"json", "abc"}}));
    EXPECT_EQ(JsonAuthority::ReadArray("abc"), List{"abc"});
    EXPECT_EQ(JsonAuthority::TryRead<std::string>("abc"), "abc");
    EXPECT_EQ(JsonAuthority::Write("abc"), "abc");
    EXPECT_EQ(JsonAuthority::Write(nullptr), "null");
    // Parses whatever the provider is, so a text that Read hands through is still no JSON here.
    EXPECT_FALSE(JsonAuthority::IsValidJson("abc"));
    EXPECT_FALSE(JsonAuthority::TrySetProvider(JsonProvider::ExternalJson));
  }
  EXPECT_EQ(JsonAuthority::Provider(), JsonProvider::MiniJson);
}

TEST(JsonAuthority, ShowsOnlyObjectsOfWhiteClasses) {
  struct Phone : Device {
    int Age = 3;
    static auto Fields() { return engine::Fields<&Phone::Age>(); }
  } phone;
  Log log;
  // From is declared as Device, yet the fields written below are those of Phone, the object's own
  // class.
  log.From = &phone;
  EXPECT_NE(JsonAuthority::Write(log).find(R"("From":{})"), std::string::npos);
  const JsonAuthority::Scope scope({MiniJson::ObjectType::Of<Phone>()});
  EXPECT_NE(JsonAuthority::Write(log).find(R"("From":{"Age":3})"), std::string::npos);
}

TEST(TypeMembers, TellWhatATypeIsMadeOf) {
  const engine::Type* const log = &engine::TypeOf<Log>();
  const engine::Type* const rows = &TypeMembers::TryGetField(log, "Rows")->type();
  EXPECT_EQ(TypeMembers::NiceName(nullptr), "null");
  EXPECT_EQ(TypeMembers::NiceName(TypeMembers::GetListElementType(rows)), "vector<int>");
  EXPECT_EQ(TypeMembers::GetListElementType(log), nullptr);
  EXPECT_TRUE(TypeMembers::IsEngineStruct(&engine::TypeOf<std::vector<glm::vec3>>()));
  EXPECT_FALSE(TypeMembers::IsEngineStruct(&engine::TypeOf<SerialVersion>()));
  EXPECT_TRUE(TypeMembers::TryGetField(log, "Secret"));
  // NotSaved hides a field from this lookup, not from the one above.
  EXPECT_FALSE(TypeMembers::TryGetSerializableField(log, "Secret"));
  EXPECT_EQ(*std::static_pointer_cast<int>(TypeMembers::ConstructWith(&engine::TypeOf<int>(), "5")), 5);
}

TEST(JsonAuthority, TellsWhetherAnythingWasRead) {
  Log log;
  // One field that could be read is enough: Count fails on "x", IsSent takes the 1.
  EXPECT_TRUE(JsonAuthority::TryPopulate(R"({"Count":"x","IsSent":1})", log));
  EXPECT_FALSE(JsonAuthority::TryPopulate(R"({"Count":"x"})", log));
  EXPECT_FALSE(JsonAuthority::TryPopulate("[1]", log));
  EXPECT_FALSE(JsonAuthority::TryPopulate("", log));

  using Sums = std::map<std::string, int>;
  Sums sums{{"b", 9}};
  // Filling a map ends at a key it already holds: a goes in as 1, b keeps its 9, and c isn't
  // reached.
  EXPECT_FALSE(JsonAuthority::TryPopulate(R"({"a":"1","b":2,"c":3})", sums));
  EXPECT_EQ(sums, (Sums{{"a", 1}, {"b", 9}}));
  EXPECT_EQ(JsonAuthority::TryRead<Sums>(R"({"a":1.0})"), (Sums{{"a", 1}}));
  EXPECT_EQ(JsonAuthority::TryRead<std::vector<int>>("[1,\"2\"]"), (std::vector{1, 2}));
  EXPECT_FALSE(JsonAuthority::TryRead<std::vector<int>>("[1,{}]"));
  EXPECT_EQ(JsonAuthority::TryRead<SerialVersion>("\"1.2\"")->Minor(), 2);
  EXPECT_EQ(JsonAuthority::TryRead<int64_t>("5"), 5);
  // A Value holds whole numbers as int64_t, and TryRead asks for exactly T when a Value can be
  // made from one. Inside a vector the numbers are converted instead.
  EXPECT_FALSE(JsonAuthority::TryRead<int32_t>("5"));
  EXPECT_FALSE(JsonAuthority::ReadArray("{}"));
}

TEST(JsonAuthority, WhatIsNoJsonIsNone) {
  for (const std::string text : {"", " ", "{\"a\":1", "\"\\u12G4\"", "[:]", "OK", "{a:1}"}) {
    EXPECT_TRUE(JsonAuthority::Read(text).IsNone()) << text;
    EXPECT_FALSE(JsonAuthority::IsValidJson(text)) << text;
  }
  // Nesting this deep has to end as none as well, without using up the stack.
  EXPECT_TRUE(JsonAuthority::Read(std::string(1'000'000, '[')).IsNone());
  // Parses to a none value like the failures above, so IsValidJson compares this text by itself.
  EXPECT_TRUE(JsonAuthority::IsValidJson("null"));
}

TEST(JsonAuthority, ScopesPutBackWhatTheyChange) {
  int made = 0;
  {
    const JsonAuthority::Scope pretty(true);
    // Keeps the pretty printing of the outer scope, since it names only a maker. They end in
    // reverse order, so each restores what it found.
    const JsonAuthority::Scope counting([&made] { return ++made, Map(); });
    EXPECT_EQ(JsonAuthority::Write(JsonAuthority::Read("[{},{}]")[0]), "{\n\n}");
  }
  EXPECT_EQ(JsonAuthority::Write(JsonAuthority::Read("{}")), "{}");
  EXPECT_EQ(made, 2);
}

TEST(JsonAuthority, FindsWhatLiesAtAPath) {
  const Value json = JsonAuthority::Read(R"({"a":{"b":[5,6],"log":{"Count":"8"}},"c":1})");
  // Empty steps are dropped, so "a..b.[0]" is b's first item. Nothing comes of an index past the
  // end, of a member of a number, or of a list or map where a number is wanted, which is what
  // "a.b" and the empty path, the root, lead to.
  const std::pair<const char*, std::optional<int64_t>> cases[] = {
      {"a.b[1]", 6}, {"a..b.[0]", 5}, {"c", 1},  {"a.b[2]", {}},
      {"a.b", {}},   {"c.d", {}},     {"d", {}}, {"", {}}};
  for (const auto& [path, number] : cases)
    EXPECT_EQ(JsonAuthority::ResolvePath<int64_t>(json, path), number) << path;
  EXPECT_EQ(JsonAuthority::ResolvePath<std::string>(json, "a.b[1]"), "6");
  EXPECT_EQ(JsonAuthority::ResolvePath<Log>(json, "a.log")->Count, 8);
  EXPECT_FALSE(JsonAuthority::ResolvePath<Log>(json, "a"));
  EXPECT_EQ(JsonAuthority::ResolvePath<List>(json, "a.b")->size(), 2u);
}

TEST(JsonAuthority, WritesTables) {
  const List rows{Map{{"a", 1}, {"b", "x \"y\", z"}}, Map{{"b", true}}};
  // The columns are the first row's keys; the second row has no a and gets an empty cell. Quotes
  // inside a cell are doubled.
  EXPECT_EQ(JsonAuthority::WriteCSV(rows), "\"a\",\"b\"\n\"1\",\"x \"\"y\"\", z\"\n\"\",\"true\"\n");
  EXPECT_EQ(JsonAuthority::WriteCSV({}, {"a"}), "\"a\"\n");
  EXPECT_EQ(JsonAuthority::WriteCSV({}), "");
}

}  // namespace
}  // namespace core
