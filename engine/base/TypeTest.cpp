/*
 * Exercises type descriptions, enumeration names, object references, callback lists and per-run
 * values on small types declared beside the tests that use them. Tray is the richest of these: it
 * inherits Shelf's fields, nests a record in a map, and refers to objects through both of its base
 * types. The type tests change or fill a member through its description and then look at the real
 * member. The per-run tests reset every static through ResetStatics, so they must not count on
 * values from an earlier test.
 */
#include <gtest/gtest.h>

#include <map>

#include "engine/base/Callback.h"
#include "engine/base/PerRun.h"
#include "engine/base/Type.h"

namespace game {

// The gap between Apple, which is 0, and Corn, which is 10, leaves values such as 3 without a
// name.
enum class Fruit { None = -1, Apple, Corn = 10 };
enum class PopUp { Settings, Upgrade, Reward = 128, Invalid = 1000 };
enum class Coin { Gem = 1, Ticket = 2, Money = 4, All = 7 };
// With isFlags a value is read as a sum of its bits, so 5 is 1 + 4, Gem and Money.
constexpr engine::EnumReach ReachOf(Coin) {
  return {.isFlags = true};
}

struct Shelf : engine::Object {
  int Capacity = 6;
  Fruit Item = Fruit::None;
  static auto Fields() { return engine::Fields<&Shelf::Capacity, &Shelf::Item>(); }
};

struct IUnlockable {
  virtual ~IUnlockable() = default;
};

// IUnlockable comes first, so in the usual layouts the Shelf part doesn't start where the Tray
// does. A field taken over from Shelf is then found only if its address is worked out from the
// whole Tray.
struct Tray : IUnlockable, Shelf {
  struct Row {
    std::vector<float> Steps;
    static auto Fields() { return engine::Fields<&Row::Steps>(); }
  };
  std::map<std::string, Row> Rows;
  engine::Ref<Shelf> Next;
  engine::Ref<IUnlockable> Door;

  static auto Fields() {
    return Shelf::Fields() + engine::Fields<&Tray::Rows, &Tray::Next, &Tray::Door>() +
           engine::MarkedFields<engine::FieldMark::NotSaved, &Tray::secret_>();
  }

 private:
  int secret_ = 7;
};

TEST(Type, DescribesARecordThroughItsBases) {
  const engine::Type& type = engine::TypeOf<Tray>();
  EXPECT_EQ(type.name, "Tray");
  EXPECT_EQ((engine::TypeName<std::vector<std::pair<uint8_t, uint64_t>>>()), "vector<pair<byte,ulong>>");
  std::vector<std::string> names;
  for (const auto& field : type.fields) names.push_back(field.name);
  // The order is that of Tray::Fields(), which puts the fields of Shelf first. The private member
  // secret_ is listed without its trailing underscore.
  EXPECT_EQ(names, (std::vector<std::string>{"Capacity", "Item", "Rows", "Next", "Door", "secret"}));

  Tray tray;
  EXPECT_EQ(*static_cast<int*>(type.FindField("Capacity")->At(&tray)), 6);
  EXPECT_EQ(*static_cast<int*>(type.FindField("secret")->At(&tray)), 7);

  void* rows = type.FindField("Rows")->At(&tray);
  // Makes the missing entry "first" and returns the address of its Row, which the description of
  // Row then works on.
  void* row = type.FindField("Rows")->type().entry(rows, "first");
  const engine::Type& rowType = engine::TypeOf<Tray::Row>();
  EXPECT_EQ(rowType.name, "Tray.Row");
  rowType.fields[0].type().resize(rowType.fields[0].At(row), 2);
  // The two steps appear in the tray itself, so the entry handed out was the one in the map and no
  // copy.
  EXPECT_EQ(tray.Rows["first"].Steps.size(), 2u);
}

TEST(Type, ReferencesTakeOnlyWhatFitsThem) {
  Tray tray;
  Shelf shelf;
  const engine::Type& type = engine::TypeOf<Tray>();
  const engine::Field& next = *type.FindField("Next");
  const engine::Field& door = *type.FindField("Door");
  EXPECT_TRUE(next.type().refer(next.At(&tray), &shelf));
  EXPECT_EQ(tray.Next, &shelf);
  // A plain Shelf is no IUnlockable, so the reference refuses it and says so by returning false.
  EXPECT_FALSE(door.type().refer(door.At(&tray), &shelf));
  EXPECT_TRUE(door.type().refer(door.At(&tray), &tray));
  // The cast moves the pointer to the IUnlockable part, and the reference has to hold that same
  // address.
  EXPECT_EQ(tray.Door.Get(), static_cast<IUnlockable*>(&tray));
}

TEST(Enumeration, NamesComeFromTheEnumerationItself) {
  EXPECT_EQ(engine::EnumText(Fruit::Corn), "Corn");
  // A value without a name is written as its number.
  EXPECT_EQ(engine::EnumText(static_cast<Fruit>(3)), "3");
  EXPECT_EQ(engine::ParseEnum<Fruit>("None"), Fruit::None);
  // Case counts unless the second argument is true.
  EXPECT_EQ(engine::ParseEnum<Fruit>("corn"), std::nullopt);
  EXPECT_EQ(engine::ParseEnum<Fruit>("corn", true), Fruit::Corn);
  EXPECT_EQ(engine::EnumText(static_cast<Coin>(5)), "Gem, Money");
  EXPECT_EQ(engine::ParseEnum<Coin>("Gem, Money"), static_cast<Coin>(5));
  // One unknown part spoils the whole text, though "Gem" alone would be read.
  EXPECT_EQ(engine::ParseEnum<Coin>("Gem, Paper"), std::nullopt);
  EXPECT_EQ(engine::EnumText(PopUp::Invalid), "Invalid");
  EXPECT_EQ(engine::ParseEnum<PopUp>("Reward"), PopUp::Reward);
  // The number of the new value is left to the call, so the test asks just that name and value
  // lead to each other.
  const auto gift = engine::AddEnumValue<PopUp>("Gift");
  EXPECT_EQ(engine::EnumText(gift), "Gift");
  EXPECT_EQ(engine::ParseEnum<PopUp>("Gift"), gift);
  EXPECT_THROW(engine::AddEnumValue<PopUp>("Upgrade"), std::logic_error);
}

TEST(Object, AReferenceReadsAsNoneOnceItsObjectIsGone) {
  auto shelf = std::make_unique<Shelf>();
  const engine::Ref<Shelf> seen = shelf.get();
  // Read while the shelf still lives; afterwards the id can be had only from the reference.
  const auto id = shelf->GetId();
  shelf.reset();
  const Shelf another;  // takes the same place
  // A new object may lie at the old address, so the address alone can't tell whether the first one
  // still lives. The ids differ and can.
  EXPECT_FALSE(seen);
  EXPECT_TRUE(seen.WasSet());
  EXPECT_EQ(seen.GetId(), id);
  EXPECT_NE(another.GetId(), id);
}

struct Counter : engine::Object {
  int calls = 0;
  void Count(int by) { calls += by; }
};

// During list(1) the third callback takes the first one out and adds it twice, yet that call still
// runs the list it began with, so first.calls is 1. The call with 10 then meets two entries for
// `first` and adds 20, which makes 21. The entry of `second` is passed over, as its object is gone
// by then.
TEST(Callback, ListsRunAsTheyWereWhenTheCallBegan) {
  using Count = engine::Callback<int>;
  engine::CallbackList<int> list;
  Counter first;
  auto second = std::make_unique<Counter>();
  list += Count::To<&Counter::Count>(&first);
  list += Count::To<&Counter::Count>(second.get());
  list += Count(&first, [&](int) {
    list -= Count::To<&Counter::Count>(&first);
    list += Count::To<&Counter::Count>(&first);
    list += Count::To<&Counter::Count>(&first);
  });
  list(1);
  EXPECT_EQ(first.calls, 1);
  EXPECT_EQ(second->calls, 1);
  second.reset();
  list(10);
  EXPECT_EQ(first.calls, 21);
}

TEST(PerRun, EveryRunBeginsAnew) {
  static engine::PerRun<std::vector<int>> numbers([] { return std::vector{1, 2}; });
  numbers->push_back(3);
  engine::ResetStatics();
  // The maker has run again, so the 3 that was pushed is gone and the size is back to 2.
  EXPECT_EQ(numbers->size(), 2u);
  engine::ResetStatics();
}

struct Guest {
  ~Guest();
};
engine::PerRun<std::vector<std::unique_ptr<Guest>>> guests;
// Starts at 1 so that the 0 expected below can come only from the destructor having run.
size_t guestsAtLeaving = 1;
// Defined after `guests`, which it reads. While the old vector is being destroyed it finds an
// empty one there.
Guest::~Guest() {
  guestsAtLeaving = guests->size();
}

TEST(PerRun, AValueMayBeAskedForOnItsWayOut) {
  guests->push_back(std::make_unique<Guest>());
  engine::ResetStatics();
  EXPECT_EQ(guestsAtLeaving, 0u);
}

}  // namespace game
