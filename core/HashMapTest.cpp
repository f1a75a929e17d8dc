/*
 * Tests HashMap as a whole: its results, the order of its entries, growth, fixed size, walks and
 * set operations. Two tests run random operations beside a model, one a std::unordered_map for the
 * contents and one a plain table for the exact bucket order. The others set up small maps and
 * check return values, counts and messages. Many expected numbers follow from the default
 * parameters, where 17 buckets hold 12 entries and 47 hold 34.
 */
#include <gtest/gtest.h>

#include <map>
#include <random>
#include <stdexcept>
#include <unordered_map>

#include "core/HashMap.h"
#include "engine/base/Log.h"
#include "engine/base/Value.h"

namespace core {
namespace {

using Stock = HashMap<std::string, int>;

// Copies the entries into a std::map, so that maps can be compared whatever the order of their
// buckets.
template <class K, class V, class S>
std::map<K, V> Sorted(const HashMap<K, V, S>& map) {
  std::map<K, V> sorted;
  for (const auto& [key, value] : map) sorted.emplace(key, value);
  return sorted;
}

Stock Numbered(int count) {
  Stock stock;
  for (int i = 1; i <= count; ++i) stock.Map(std::to_string(i), i);
  return stock;
}

template <class K>
K MakeKey(int number) {
  if constexpr (std::same_as<K, std::string>) {
    // Every third key is too long for the buffer inside a usual std::string and lies on the heap,
    // so a key that is copied, moved or freed wrongly is more likely to show.
    return number % 3 == 0 ? "a name that is longer than " + std::to_string(number) : std::to_string(number);
  } else {
    return number;
  }
}

// Any operations, in any order, beside a map that is known to be right.
template <class K>
void CompareWithReference(int operations, int keys) {
  // The fixed seed makes a failing run repeat itself exactly.
  std::mt19937 random(1);
  const auto below = [&](int end) { return static_cast<int>(random() % end); };
  HashMap<K, int> map;
  std::unordered_map<K, int> reference;

  for (int i = 0; i < operations; ++i) {
    const K key = MakeKey<K>(1 + below(keys));
    // Looked up before the operation, so it tells what the map should have found. The cases that
    // erase must read held->second first, because erasing invalidates the iterator.
    const auto held = reference.find(key);
    const bool isHeld = held != reference.end();
    int value = 0;
    switch (below(9)) {
      case 0:
      case 1:
        ASSERT_EQ(map.Map(key, i), !isHeld);
        reference.try_emplace(key, i);
        break;
      case 2:
        ASSERT_TRUE(map.OverMap(key, i));
        reference[key] = i;
        break;
      case 3:
        ASSERT_EQ(map.Remap(key, i), isHeld);
        if (isHeld) held->second = i;
        break;
      case 4:
        ASSERT_EQ(map.Unmap(key), isHeld);
        reference.erase(key);
        break;
      case 5:
        ASSERT_EQ(map.Pop(key, value), isHeld);
        ASSERT_EQ(value, isHeld ? held->second : 0);
        reference.erase(key);
        break;
      default: ASSERT_EQ(map.Find(key, value), isHeld); ASSERT_EQ(value, isHeld ? held->second : 0);
    }
    // A walk starts once in 2 * keys operations on average, which is every 80 for 40 keys.
    if (below(2 * keys) == 0) {
      size_t seen = 0;
      // The odds are drawn anew for each walk: 1 removes every entry, 4 about a quarter of them.
      const int odds = 1 + below(4);
      for (auto walk = map.GetEnumerator(); walk.MoveNext(); ++seen) {
        ASSERT_EQ(walk.CurrentValue(), reference.at(walk.CurrentKey()));
        if (below(odds) == 0) {
          reference.erase(walk.CurrentKey());
          walk.UnmapCurrent();
          // Cancels the ++seen of the loop, so that entries still held are counted. At 0 it wraps
          // around and the increment brings it back to 0.
          --seen;
        } else if (below(4) == 0) {
          reference[walk.CurrentKey()] = i;
          walk.RemapCurrent(i);
        }
      }
      // The walk has ended with the loop, so its removals must be in the count by the time size()
      // is checked below.
      ASSERT_EQ(seen, reference.size());
    }
    if (below(5 * keys) == 0) map.TrimExcess();
    if (below(9 * keys) == 0) map = HashMap<K, int>(map);
    ASSERT_EQ(map.size(), reference.size());
  }
  EXPECT_EQ(Sorted(map), (std::map<K, int>(reference.begin(), reference.end())));
}

// Where the entries must lie: each in the first free bucket of its probe.
struct PlainTable {
  // Starts with the 17 buckets of the default parameters. A 0 marks a free bucket, so 0 can't be a
  // key.
  std::vector<int> buckets = std::vector<int>(17);
  int count = 0;

  // Starts at the key modulo the size and goes on by the key's own jump until a bucket is free.
  // The size is prime and the load limit leaves free buckets, so the search ends.
  static void Place(std::vector<int>& buckets, int key) {
    const int size = static_cast<int>(buckets.size());
    int64_t index = key % size;
    while (buckets[index] != 0) {
      index = (index + HashMapParams().CalcJump(key, size)) % size;
    }
    buckets[index] = key;
  }
  // The key must not be in the table yet, as Place doesn't look for it. The thirteenth key finds
  // 12 in 17 buckets and moves the table to 47 first. The old buckets are replayed from the first
  // to the last, since with collisions the order decides who lies where.
  void Add(int key) {
    if (count >= HashMapParams().CalcLoadLimit(static_cast<int>(buckets.size()))) {
      std::vector<int> larger(HashMapParams().CalcNextSize(static_cast<int>(buckets.size())));
      for (int held : buckets) {
        if (held != 0) Place(larger, held);
      }
      buckets = larger;
    }
    Place(buckets, key);
    ++count;
  }
  void Remove(int key) {
    // Frees the bucket and moves no other key; a later key may take the gap.
    std::replace(buckets.begin(), buckets.end(), key, 0);
    --count;
  }
  // The map is walked from its last bucket to its first, so the model is read backwards.
  std::vector<int> Walk() const {
    std::vector<int> keys(buckets.rbegin(), buckets.rend());
    std::erase(keys, 0);
    return keys;
  }
};

// Returns the message of a std::logic_error, or an empty string if nothing was thrown. Exceptions
// of other kinds pass through.
template <class Walk>
std::string FailureOf(Walk walk) {
  try {
    walk();
  } catch (const std::logic_error& failure) {
    return failure.what();
  }
  return "";
}
constexpr auto kModified = "HashMap was modified elsewhere while iterating through it.";

}  // namespace

TEST(HashMap, AgreesWithAPlainMapOverAMillionOperations) {
  // Few keys make the same buckets fill and empty over and over, while the 3000 of the next run
  // make the table grow.
  CompareWithReference<int>(300'000, 40);
  CompareWithReference<int>(400'000, 3000);
  CompareWithReference<std::string>(300'000, 500);
}

TEST(HashMap, IsWalkedInTheOrderOfItsBuckets) {
  std::mt19937 random(2);
  HashMap<int, int> map;
  PlainTable plain;
  for (int i = 0; i < 20'000; ++i) {
    // Gives 5000 possible keys from 1 to 1,999,600,001: spread wide, within an int and never 0.
    // Many are large enough for the product in CalcJump to wrap.
    const int key = 1 + static_cast<int>(random() >> 1) % 5000 * 400'000;
    if (random() % 3 != 0) {
      if (map.Map(key, i)) plain.Add(key);
    } else if (map.Unmap(key)) {
      plain.Remove(key);
    }
    if (i % 500 == 0) {
      const auto keys = map.Keys();
      ASSERT_EQ(std::vector<int>(keys.begin(), keys.end()), plain.Walk());
    }
  }
}

TEST(HashMap, IsLenient) {
  Stock stock{{"", 1}, {"corn", 2}, {"corn", 3}};
  EXPECT_EQ(Sorted(stock), (std::map<std::string, int>{{"", 1}, {"corn", 2}}));
  EXPECT_EQ(stock[""], 1);
  EXPECT_EQ(stock["milk"], 0);
  EXPECT_EQ(stock.FindRef("milk"), nullptr);
  EXPECT_EQ(stock.Count(), 2);

  int* mapped = nullptr;
  // A refused key still gets the pointer to the value already held, and a new key the pointer to
  // its own value, which is why ++ below turns 9 into 10.
  EXPECT_EQ(stock.Map("corn", 9, mapped), false);
  EXPECT_EQ(*mapped, 2);
  EXPECT_EQ(stock.Map("milk", 9, mapped), true);
  ++*mapped;
  EXPECT_EQ(stock["milk"], 10);

  HashMap<std::optional<std::string>, int> some;
  // Starts as a valid pointer to show that refusing a null key clears it. The result is then
  // neither true nor false but empty.
  int* refused = mapped;
  EXPECT_EQ(some.Map(std::nullopt, 1, refused), std::nullopt);
  EXPECT_EQ(refused, nullptr);
  EXPECT_TRUE(some.Map("", 1));
  EXPECT_FALSE(some.ContainsKey(std::nullopt));
}

TEST(HashMap, CountsEveryChangeOnce) {
  Stock stock;
  // Gives the change in the version since the last call. The first call counts from 0, the version
  // of a new map.
  auto changes = [&, before = 0]() mutable {
    return stock.Version() - std::exchange(before, stock.Version());
  };
  stock.Map("corn", 1);
  EXPECT_EQ(changes(), 1);
  stock.Map("corn", 2);
  // Writes the value that is found onto itself inside the map, which must not count as a change.
  stock.Find("corn", *stock.FindRef("corn"));
  stock.EnsureCapacity(100);
  stock.TrimExcess();
  EXPECT_EQ(changes(), 0);
  stock.OverMap("corn", 1);
  EXPECT_EQ(changes(), 1);
  stock.SetValueComparator(&IComparator<int>::Default());
  // With a comparator set, an equal value is no change. Before, the same call counted, as nothing
  // compared the values.
  EXPECT_FALSE(stock.OverMap("corn", 1));
  EXPECT_FALSE(stock.Remove("corn", 2));
  EXPECT_EQ(changes(), 0);
  EXPECT_TRUE(stock.Clear());
  EXPECT_FALSE(stock.Clear());
  EXPECT_EQ(changes(), 1);
}

TEST(HashMap, GrowsAndShrinksInSteps) {
  Stock stock = Numbered(12);
  EXPECT_EQ(stock.Capacity(), 12);
  // A key of its own, which must outlive the table that it lies in.
  stock.OverMap(*stock.Keys().begin(), 0);
  // The map was full with 12, so OverMap grew it to 47 buckets although the key was held and no
  // entry was added.
  EXPECT_EQ(stock.Capacity(), 34);
  EXPECT_EQ(stock.Count(), 12);

  EXPECT_TRUE(stock.EnsureCapacity(100));
  EXPECT_EQ(stock.Parameters().StoredSize, 149);
  for (int i = 13; i <= 30; ++i) stock.Map(std::to_string(i), i);
  stock.TrimExcess();
  // 30 / 0.72 truncates to 41, which leads to 47 buckets and so a limit of 34.
  EXPECT_EQ(stock.Capacity(), 34);
  EXPECT_EQ(stock["30"], 30);

  // Sizes whose limit is rounded down.
  for (int count : {43, 92, 334, 455, 956, 1103, 1280, 2278}) {
    EXPECT_EQ(Stock().MapAll(Numbered(count).Keys()), count);
  }
}

TEST(HashMap, MapAllPairsKeysWithValues) {
  const std::vector<std::string> keys{"a", "b", "a", "c"};
  // The second "a" uses up the value 3 and is refused, so "c" finds no value left and gets 0.
  const Stock stock(keys, std::vector{1, 2, 3});
  EXPECT_EQ(Sorted(stock), (std::map<std::string, int>{{"a", 1}, {"b", 2}, {"c", 0}}));

  EXPECT_EQ(Sorted(Stock(Sorted(stock))), Sorted(stock));

  Stock full = Stock::FixedCapacity(2);
  // All or nothing: four keys don't fit into room for two, so not even the first is added.
  EXPECT_EQ(full.MapAll(keys), 0);
  EXPECT_EQ(full.Count(), 0);
}

TEST(HashMap, OfFixedSizeRefusesWhenFull) {
  Stock stock = Stock::FixedCapacity(10);
  for (int i = 0; i < 20; ++i) stock.Map(std::to_string(i), i);
  EXPECT_EQ(stock.Count(), 12);
  // On a full map of fixed size OverMap fails even for a key that is held, while Remap needs no
  // room and succeeds.
  EXPECT_FALSE(stock.OverMap("3", 0));
  EXPECT_TRUE(stock.Remap("3", 0));
  EXPECT_FALSE(stock.EnsureCapacity(13));
  stock.Unmap("3");
  EXPECT_TRUE(stock.Map("new", 1));

  // Union goes past the limit of 12 and uses the 5 free buckets of 17.
  EXPECT_EQ(stock.Union(Numbered(40), false), 5);  // to the last bucket
  EXPECT_EQ(stock.Count(), 17);
  // Of the 17 entries, "0" and "new" are not among the numbers 1 to 40, so 15 are overwritten.
  EXPECT_EQ(stock.Union(Numbered(40), true), 15);
  engine::LogCapture log;
  stock.TrimExcess();
  EXPECT_EQ(log.Text(),
            "[Tonsole] Oh no! A fixed HashMap is trying to change its size! oldSize=17,newSize=23\n");
  EXPECT_EQ(stock["11"], 11);
}

TEST(HashMap, SurvivesKeysThatAllHashAlike) {
  struct Alike : IKeyComparator<int> {
    // One hash for all keys gives them the same first bucket and the same jump, so they form a
    // single long chain.
    int GetHashCode(const int&) const override { return 7; }
  } const alike;
  HashMap<int, int, ChosenComparator<int>> map;
  map.SetKeyComparator(&alike);
  for (int i = 1; i <= 600; ++i) map.Map(i, i);
  EXPECT_EQ(FailureOf([&] { map.SetKeyComparator(nullptr); }),
            "Changing the key comparator of a non-empty HashMap will result in undefined behavior.");
  EXPECT_EQ(map.UnmapAllKeys([](int key) { return key % 5 != 0; }), 480);
  // The keys left must still be found behind the 480 gaps in the chain.
  for (int i = 1; i <= 600; ++i) ASSERT_EQ(map.ContainsKey(i), i % 5 == 0) << i;
  EXPECT_TRUE(map.Map(1, 1));
  EXPECT_EQ(decltype(map)(map).Count(), 121);
}

TEST(HashMap, WalksNoticeWhatOthersChange) {
  // The key is passed by value because some of these changes destroy the string that the walk
  // refers to.
  const std::pair<const char*, void (*)(Stock&, std::string key)> changes[] = {
      {"new", [](Stock& stock, std::string) { stock.Map("new", 1); }},
      {"replaced", [](Stock& stock, std::string key) { stock.Remap(key, 1); }},
      {"removed", [](Stock& stock, std::string key) { stock.Unmap(key); }},
      {"cleared", [](Stock& stock, std::string) { stock.Clear(); }},
      {"moved within", [](Stock& stock, std::string) { stock.TrimExcess(); }},
      {"moved out", [](Stock& stock, std::string) { const Stock taken = std::move(stock); }},
      {"assigned", [](Stock& stock, std::string) { stock = Numbered(12); }}};
  for (const auto& [what, change] : changes) {
    Stock stock = Numbered(12);
    // The change comes at the first entry, and the next step of the walk must throw. That includes
    // TrimExcess, which leaves the version as it was.
    EXPECT_EQ(FailureOf([&] {
                for (const std::string& key : stock.Keys()) change(stock, key);
              }),
              kModified)
        << what;

    // Not after the last entry.
    stock = Numbered(12);
    int seen = 0;
    for (const std::string& key : stock.Keys()) {
      // At the twelfth entry no step to another entry follows, so the loop must end without an
      // exception.
      if (++seen == 12) change(stock, key);
    }
  }

  Stock stock = Numbered(12);
  // Writing through the reference of the walk and reading with FindRef don't disturb it.
  for (auto [key, value] : stock) value = -*stock.FindRef(key);
  EXPECT_EQ(stock["12"], -12);
}

TEST(HashMap, EnumeratorRemovesAndReplaces) {
  Stock stock = Numbered(5);
  auto walk = stock.GetEnumerator();
  auto other = stock.GetEnumerator();
  other.MoveNext();
  ASSERT_TRUE(walk.MoveNext());
  const std::string replaced = walk.CurrentKey();
  walk.RemapCurrent(10);
  // CurrentValue still gives what was read on arrival, while the reference shows the new value.
  EXPECT_NE(walk.CurrentValue(), 10);
  EXPECT_EQ(walk.CurrentValueRef(), 10);
  EXPECT_EQ(FailureOf([&] { other.MoveNext(); }), kModified);

  walk.MoveNext();
  const std::string removed = walk.CurrentKey();
  walk.UnmapCurrent();
  // The second call does nothing, and the removed key stays readable.
  walk.UnmapCurrent();
  EXPECT_EQ(walk.CurrentKey(), removed);
  EXPECT_FALSE(stock.ContainsKey(removed));
  // The removal isn't counted until the walk is reset, although the key can no longer be found.
  EXPECT_EQ(stock.Count(), 5);
  walk.Reset();
  EXPECT_EQ(stock.Count(), 4);

  int seen = 0;
  for (; walk.MoveNext(); ++seen) {
    // A copy walks on by itself. From the first of four entries it sees three more, and the
    // original must then go on as if nothing had happened.
    auto copy = walk;
    if (seen == 0) {
      while (copy.MoveNext()) ++seen;
      EXPECT_EQ(seen, 3);
      seen = 0;
    }
  }
  EXPECT_EQ(seen, 4);
  // After the end of the walk, UnmapCurrent is ignored but RemapCurrent throws.
  walk.UnmapCurrent();
  EXPECT_EQ(FailureOf([&] { walk.RemapCurrent(1); }),
            "HashMap.Enumerator.RemapCurrent(V) cannot be called after disposal.");
  EXPECT_EQ(stock[replaced], 10);
}

TEST(HashMap, CountIsRightWhateverHappensDuringAWalk) {
  Stock stock = Numbered(5);
  {
    auto walk = stock.GetEnumerator();
    walk.MoveNext();
    walk.UnmapCurrent();
    // Trimming while a removal is pending must settle the count, and the end of the walk must not
    // subtract it again.
    stock.TrimExcess();
    EXPECT_EQ(stock.Count(), 4);
  }
  EXPECT_EQ(stock.Count(), 4);

  // Two values are removed and the third call throws, so 4 entries become 2 even though the walk
  // was cut short.
  EXPECT_THROW(stock.UnmapAllValues([left = 2](int) mutable {
    if (left-- == 0) throw std::runtime_error("enough");
    return true;
  }),
               std::runtime_error);
  EXPECT_EQ(stock.Count(), 2);
  EXPECT_EQ(stock.UnmapAllKeys([](const std::string&) { return true; }), 2);
  EXPECT_EQ(stock.Count(), 0);
}

TEST(HashMap, CombinesWithOthers) {
  using Entries = std::map<std::string, int>;
  const Stock mine{{"a", 1}, {"b", 2}};
  const Stock theirs{{"b", 5}, {"c", 3}};
  const Stock none;
  struct {
    const char* what;
    std::function<int(Stock&)> combine;
    int result;
    Entries left;
  } const cases[] = {
      {"union", [&](Stock& map) { return map.Union(theirs, false); }, 1, {{"a", 1}, {"b", 2}, {"c", 3}}},
      {"overwriting union",
       [&](Stock& map) { return map.Union(theirs, true); },
       2,
       {{"a", 1}, {"b", 5}, {"c", 3}}},
      {"union with itself", [&](Stock& map) { return map.Union(map, true); }, 0, {{"a", 1}, {"b", 2}}},
      {"intersection", [&](Stock& map) { return map.Intersect(theirs, false); }, 1, {{"b", 2}}},
      {"overwriting intersection", [&](Stock& map) { return map.Intersect(theirs, true); }, 2, {{"b", 5}}},
      {"intersection with nothing", [&](Stock& map) { return map.Intersect(none, false); }, 2, {}},
      {"difference", [&](Stock& map) { return map.Except(theirs); }, 1, {{"a", 1}}},
      {"difference with itself", [&](Stock& map) { return map.Except(map); }, 2, {}},
      {"symmetric difference",
       [&](Stock& map) { return map.SymmetricExcept(theirs); },
       2,
       {{"a", 1}, {"c", 3}}},
  };
  // The result is the number of entries changed: the overwriting intersection removes "a" and
  // replaces the value of "b", which makes 2.
  for (const auto& [what, combine, result, left] : cases) {
    Stock map = mine;
    EXPECT_EQ(combine(map), result) << what;
    EXPECT_EQ(Sorted(map), left) << what;
  }
}

TEST(HashMap, GrowsWhenACombinationFindsItFull) {
  const Stock many = Numbered(100);
  Stock stock{{"first", 1}};
  EXPECT_EQ(stock.Union(Numbered(16), false), 16);
  // 17 entries now fill all 17 buckets, beyond the limit of 12. The table grows with the next Map.
  EXPECT_EQ(stock.Capacity(), 12);
  EXPECT_EQ(stock.Count(), 17);
  EXPECT_TRUE(stock.Map("next", 1));
  EXPECT_EQ(stock.Capacity(), 34);

  EXPECT_EQ(stock.Union(many, false), 84);
  // Removes the 100 numbers that are held and adds the other 400. With "first" and "next" that
  // leaves 402.
  EXPECT_EQ(stock.SymmetricExcept(Numbered(500)), 500);
  EXPECT_EQ(stock.Count(), 402);
  EXPECT_EQ(stock["500"], 500);
}

TEST(HashMap, ForgetsObjectsThatAreGone) {
  auto object = std::make_unique<engine::Object>();
  const engine::Ref key(object.get());
  HashMap<engine::Ref<engine::Object>, int> map;
  EXPECT_TRUE(map.Map(object.get(), 5));
  EXPECT_EQ(map[object.get()], 5);
  object.reset();
  // Once the object is gone, its reference counts as a null key: it isn't found and can't be
  // mapped. The old entry stays in the table until it is removed by its empty key.
  EXPECT_FALSE(map.ContainsKey(key));
  EXPECT_FALSE(map.Map(key, 6));
  EXPECT_EQ(map.UnmapAllKeys([](const auto& held) { return !held; }), 1);
}

TEST(HashMap, HoldsValuesOfAnyKind) {
  HashMap<std::string, engine::Value> log{{"level", int64_t{3}}, {"name", "corn"}, {"none", nullptr}};
  int64_t level = 0;
  EXPECT_TRUE(log.Find("level", level));
  EXPECT_EQ(level, 3);
  // A value of another type counts as not found and sets the output to 0.
  EXPECT_FALSE(log.Find("name", level));
  EXPECT_EQ(level, 0);
  EXPECT_TRUE(log.ContainsValue(nullptr));
  EXPECT_EQ(log.UnmapNulls(), 1);

  HashMap<std::string, std::unique_ptr<int>> owned;
  owned.Map("one", std::make_unique<int>(1));
  const auto moved = std::move(owned);
  EXPECT_EQ(**moved.FindRef("one"), 1);
  // A map that was moved from can be filled again.
  EXPECT_TRUE(owned.Map("two", nullptr));
}

}  // namespace core
