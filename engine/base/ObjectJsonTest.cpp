/*
 * Checks the way of records into JSON and back, on small market types that cover scalars, an
 * enumeration, a text form, lists, maps, optionals and a reference. The tests compare whole JSON
 * texts, or read into records that already hold something, which shows what gets replaced and what
 * stays. They also cover a record that changes its shape through hooks, and errors that must reach
 * the caller.
 */
#include <gtest/gtest.h>

#include <deque>
#include <map>

#include "engine/base/Errors.h"
#include "engine/base/Json.h"
#include "engine/base/ObjectJson.h"
#include "engine/base/WrittenTypes.h"

namespace game {

using engine::Value;

// The 20 shows that the value is written and not the index, and the single byte makes 300 too
// large to fit.
enum class Hat : uint8_t { None, Straw, Crown = 20 };

struct Point {
  int x = 0, y = 0;
};

}  // namespace game

template <>
struct engine::TextForm<game::Point> {
  static std::string Write(const game::Point& point) {
    return std::to_string(point.x) + " " + std::to_string(point.y);
  }
  static bool Read(std::string_view text, game::Point& point) {
    // Both numbers must be found. The copy gives sscanf the closing zero that a string_view
    // needn't have.
    return std::sscanf(std::string(text).c_str(), "%d %d", &point.x, &point.y) == 2;
  }
};

namespace game {

struct Stall : engine::Object {
  static auto Fields() { return engine::NoFields<Stall>(); }
};

struct Goods {
  std::string Name = "none";
  Hat Wearing = Hat::None;
  float Price = 1;
  std::optional<int> Left;
  static auto Fields() {
    return engine::Fields<&Goods::Name, &Goods::Wearing, &Goods::Price, &Goods::Left>();
  }
};

struct Market {
  int64_t Money = 100;
  bool IsOpen = false;
  engine::DateTime Since;
  Point Place;
  std::vector<Goods> Shelves;
  std::map<std::string, Goods> ByName;
  engine::Ref<Stall> Next;
  int Guests = 3;
  static auto Fields() {
    return engine::Fields<&Market::Money, &Market::IsOpen, &Market::Since, &Market::Place, &Market::Shelves,
                          &Market::ByName, &Market::Next>() +
           engine::MarkedFields<engine::FieldMark::NotSaved, &Market::Guests>();
  }
};

// A map that is kept as two lists.
template <class K, class V>
struct Twin : engine::OrderedMap<K, V> {
  std::vector<K> keys;
  std::deque<V> values;

  void OnBeforeWrite() {
    // Emptied first, or a second write would repeat the entries.
    keys.clear();
    values.clear();
    for (const auto& [key, value] : *this) {
      keys.push_back(key);
      values.push_back(value);
    }
  }
  void OnAfterRead() {
    this->clear();
    for (size_t i = 0; i < keys.size(); ++i) (*this)[keys[i]] = values.at(i);
  }
  static auto Fields() { return engine::Fields<&Twin::keys, &Twin::values>(); }
};

TEST(ObjectJson, WritesFieldsByNameAndReadsThemBack) {
  Market market{.Money = 7, .IsOpen = true, .Since = engine::DateTime(12), .Place = {1, -2}, .Guests = 9};
  market.Shelves = {{"Corn", Hat::Crown, 0.1f, 5}, {}};
  market.ByName["first"].Name = "Egg";
  const std::string json = engine::ToJson(market);
  EXPECT_EQ(json, R"({"Money":7,"IsOpen":true,"Since":12,"Place":"1 -2",)"
                  R"("Shelves":[{"Name":"Corn","Wearing":20,"Price":0.1,"Left":5},)"
                  R"({"Name":"none","Wearing":0,"Price":1,"Left":null}],)"
                  R"("ByName":{"first":{"Name":"Egg","Wearing":0,"Price":1,"Left":null}}})");
  Market read;
  // The five shelves and "second" must be gone after reading, or the two texts would differ.
  read.Shelves.resize(5);
  read.ByName["second"];
  engine::FromJson(json, read);
  EXPECT_EQ(engine::ToJson(read), json);
  // The 9 was left out of the JSON, so the default remains.
  EXPECT_EQ(read.Guests, 3);
  EXPECT_EQ(engine::WriteJson(Value::Of(std::make_shared<Market>(market))), json);
}

struct Visit {
  engine::TimeSpan Lasting;
  Value Extra;
  static auto Fields() { return engine::Fields<&Visit::Lasting, &Visit::Extra>(); }
};

TEST(ObjectJson, SmallValuesMayBeMoreThanTexts) {
  const std::string json = R"({"Lasting":-5,"Extra":[1,{"a":null}]})";
  Visit visit;
  engine::FromJson(json, visit);
  EXPECT_EQ(visit.Lasting.Ticks(), -5);
  EXPECT_EQ(engine::ToJson(visit), json);
}

TEST(ObjectJson, WhatDoesNotFitStaysAsItWas) {
  Market market;
  market.Shelves.resize(1);
  // "Guests" would fit, but isn't a saved field and so stays 3 like the ones that can't be
  // converted.
  engine::FromJson(R"({"Money":"abc","IsOpen":null,"Place":"x","Shelves":5,"Guests":8,"Unknown":[1]})",
                   market);
  EXPECT_EQ(market.Money, 100);
  EXPECT_EQ(market.Shelves.size(), 1u);
  EXPECT_EQ(market.Guests, 3);
  // The text "12" and the 1 are converted, 2.5 loses its fraction, and 300 leaves the hat at None.
  engine::FromJson(R"({"Money":"12","IsOpen":1,"Shelves":[{"Left":2.5,"Wearing":300}]})", market);
  EXPECT_EQ(market.Money, 12);
  EXPECT_TRUE(market.IsOpen);
  EXPECT_EQ(market.Shelves[0].Left, 2);
  EXPECT_EQ(market.Shelves[0].Wearing, Hat::None);
  // The first two are no JSON; the others are, but hold no members for a record.
  for (const auto text : {"", "{", "[1]", "5"}) {
    EXPECT_THROW(engine::FromJson(text, market), engine::FormatError) << text;
  }
}

TEST(ObjectJson, ARecordMayBeKeptInAnotherShape) {
  Twin<Hat, bool> hats;
  // Added before Straw, so 20 comes ahead of 1 in the lists.
  hats[Hat::Crown] = true;
  hats[Hat::Straw] = false;
  const std::string json = engine::ToJson(hats);
  EXPECT_EQ(json, R"({"keys":[20,1],"values":[true,false]})");
  Twin<Hat, bool> read;
  // Must vanish, as OnAfterRead clears the map before filling it.
  read[Hat::None] = true;
  engine::FromJson(json, read);
  EXPECT_EQ(read, hats);
  EXPECT_THROW(engine::FromJson(R"({"keys":[1,2],"values":[true]})", read), std::out_of_range);
}

}  // namespace game
