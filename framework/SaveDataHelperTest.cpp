#include <sys/mman.h>
#include <sys/wait.h>
#include <unistd.h>

#include <atomic>
#include <csignal>
#include <filesystem>

#include "engine/base/Clock.h"
#include "engine/base/Files.h"
#include "engine/base/Preferences.h"
#include "engine/base/Random.h"
#include "framework/AES.h"
#include "framework/AlertViewHelper.h"
#include "framework/CannotStart.h"
#include "framework/FrameworkTest.h"
#include "framework/Paths.h"
#include "framework/SaveDataHelper.h"
#include "framework/SaveFiles.h"

namespace framework {
namespace {

using engine::Files;

struct Listener : engine::Object {
  std::string story;
  void OnSaved(OnSaveFinishEvent& event) {
    for (const std::string& key : event.keyList) story += key;
    story += ";";
  }
};

struct Alerts : engine::Object, IAlertView {
  Alerts() { AlertViewHelper::Instance().SetAlertViewAdapter(this); }
  std::vector<std::string> messages;
  void ShowAlertView(const std::string&, const std::string& message, const std::string&,
                     std::function<void()>, const std::string&, std::function<void()>) override {
    messages.push_back(message);
  }
};

class SaveDataHelperTest : public FrameworkTest {
 protected:
  static SaveDataHelper& Store() { return SaveDataHelper::Instance(); }
  // As the game does it before anything else.
  SaveDataHelper& Open(const std::vector<std::string>& splitKeys = {}) {
    Store().InitSingleSaveKeys(splitKeys);
    Store().CheckAndFixSaveData();
    return Store();
  }
  static std::string PathOf(const std::string& file) {
    return Paths::Combine(Paths::DocumentsDirectory(), file);
  }
  static std::string ReadFile(const std::string& file) { return AES::Decrypt(Files::ReadText(PathOf(file))); }
};

TEST_F(SaveDataHelperTest, ManySetsInAFrameGiveOneWrite) {
  Open();
  Store().SetInt("z", 1);
  EXPECT_TRUE(Files::IsFile(PathOf("saveData")));  // nobody is there yet who could wait a frame

  Start();
  Listener listener;
  EventCenter::RegisterEvent<OnSaveFinishEvent, &Listener::OnSaved>(&listener);
  const std::string before = ReadFile("saveData");
  for (const char* key : {"a", "b", "c", "a", "d", "e", "f", "g", "h", "i"}) Store().SetInt(key, 5);
  EXPECT_EQ(ReadFile("saveData"), before);
  RunFrames();
  EXPECT_EQ(listener.story, "abcadefghi;");
  RunFrames(3);
  EXPECT_EQ(listener.story, "abcadefghi;");

  End();
  EXPECT_EQ(Open().GetInt("i", 0), 5);
  EXPECT_EQ(Store().GetInt("z", 0), 1);
}

TEST_F(SaveDataHelperTest, SplitKeysHaveFilesOfTheirOwn) {
  Open().SetList<int>("StackLevel", {1});
  Store().SetInt("Money", 7);
  End();

  Open({"StackLevel", "Empty"});
  EXPECT_EQ(ReadFile("saveData").find("StackLevel"), std::string::npos);
  EXPECT_TRUE(Files::IsFile(PathOf("saveDataU3RhY2tMZXZlbA==")));
  EXPECT_TRUE(Store().HasKey("Empty"));
  EXPECT_EQ(Store().GetInt("Empty", 4), 4);
  Start();
  const std::string before = ReadFile("saveData");
  Store().SetList<int>("StackLevel", {1, 2});
  EXPECT_EQ(ReadFile("saveData"), before);

  End();
  Open({"StackLevel"});
  EXPECT_EQ(Store().GetList<int>("StackLevel", {}), (std::vector{1, 2}));
  EXPECT_EQ(Store().GetFullSaveData().GetList<int>("StackLevel", {}), (std::vector{1, 2}));
  Store().DeleteSingleSaveKeys({"StackLevel"}, true);

  End();
  EXPECT_EQ(Open().GetList<int>("StackLevel", {}), (std::vector{1, 2}));
  EXPECT_EQ(Store().GetInt("Money", 0), 7);
}

TEST_F(SaveDataHelperTest, ADamagedFileIsKeptAndTheGameStarts) {
  Open({"Stack"}).SetInt("Money", 7);
  Store().SetInt("Stack", 3);
  const std::string whole = Files::ReadText(PathOf("saveData"));
  const std::string damaged = whole.substr(0, whole.size() / 2);
  Files::Write(PathOf("saveData"), damaged);
  Files::Write(PathOf("saveDataU3RhY2s="), "");
  End();
  TakeLog();

  Open({"Stack"});
  EXPECT_EQ(Store().GetInt("Money", 1), 1);
  EXPECT_EQ(Store().GetInt("Stack", 1), 1);
  EXPECT_EQ(Files::ReadText(PathOf("saveData.damaged")), damaged);
  const std::string log = TakeLog();
  EXPECT_NE(log.find("saveData can't be read and is kept as"), std::string::npos) << log;
  EXPECT_EQ(log.find(damaged), std::string::npos);
  Store().SetInt("Money", 2);
  End();
  EXPECT_EQ(Open().GetInt("Money", 0), 2);
}

TEST_F(SaveDataHelperTest, APlainFileIsReadToo) {
  Files::Write(PathOf("saveData"), R"({"_Name":"Ann"})");
  EXPECT_EQ(Open().GetString("Name", ""), "Ann");
  EXPECT_EQ(TakeLog(), "Encryption> Decrypt str: {\"_Name\"... (15 bytes), Exception: not Base64\n");
}

TEST_F(SaveDataHelperTest, AFullDiskIsShownOnceAndWrittenToWhenThereIsRoom) {
  const Alerts alerts;
  Open({"Stack"}).SetInt("Money", 7);
  Store().SetInt("Stack", 1);
  const std::string before = ReadFile("saveData");
  {
    const engine::DiskFault fault(20);
    for (int money = 8; money <= 30; ++money) Store().SetInt("Money", money);
    Store().SetInt("Stack", 2);
    EXPECT_FALSE(Store().SaveImmediate());
  }
  EXPECT_EQ(alerts.messages.size(), 1u);
  EXPECT_EQ(ReadFile("saveData"), before);
  EXPECT_TRUE(Store().SaveImmediate());
  EXPECT_EQ(SaveFiles().Read("saveDataU3RhY2s=").GetInt("Stack", 0), 2);
  End();
  EXPECT_EQ(Open().GetInt("Money", 0), 30);
}

TEST_F(SaveDataHelperTest, AFullDiskAtTheStartLosesNothing) {
  Open().SetInt("Stack", 3);
  End();
  {
    const engine::DiskFault fault;
    EXPECT_EQ(Open({"Stack"}).GetInt("Stack", 0), 3);
  }
  Store().SetInt("Money", 1);
  EXPECT_EQ(SaveFiles().Read("saveData").GetInt("Stack", 0), 3);
  End();
  EXPECT_EQ(Open({"Stack"}).GetInt("Stack", 0), 3);
}

// Either all is as it was, or all is as the last start found it.
TEST_F(SaveDataHelperTest, ADamagedByteNeverMixesTwoDays) {
  namespace fs = std::filesystem;
  for (const bool isEnciphered : {true, false}) {
    const auto open = [&]() -> SaveDataHelper& {
      End();
      GlobalContext::Environment().encryptSaveData = isEnciphered;
      return Open({"Stack"});
    };
    const auto set = [](int day) {
      Store().SetInt("Money", day);
      Store().SetInt("Stack", day);
    };
    open();
    set(1);
    open();
    set(2);
    End();
    const std::string folder = Paths::DocumentsDirectory();
    const std::string whole = folders.Path() + "/whole";
    fs::remove_all(whole);
    fs::copy(folder, whole);
    int returns = 0;
    for (const char* file : {"saveData", "saveDataU3RhY2s="}) {
      const size_t length = Files::ReadBytes(PathOf(file)).size();
      for (size_t place = 0; place < length; place += 7) {
        End();
        fs::remove_all(folder);
        fs::copy(whole, folder);
        std::string bytes = Files::ReadBytes(PathOf(file));
        bytes[place] ^= 1;
        Files::Write(PathOf(file), bytes);
        open();
        const int day = Store().GetInt("Money", 0);
        ASSERT_TRUE(day == 1 || day == 2) << file << " " << place;
        ASSERT_EQ(Store().GetInt("Stack", 0), day) << file << " " << place;
        returns += day == 1;
        // Also after the next start, and with what is set from here on.
        Store().SetInt("Stack", 5);
        open();
        ASSERT_EQ(Store().GetInt("Money", 0), day);
        ASSERT_EQ(Store().GetInt("Stack", 0), 5);
      }
    }
    EXPECT_GT(returns, 20);
    TakeLog();
  }
}

TEST_F(SaveDataHelperTest, ThePlayerIsToldWhichDayHeIsBackAt) {
  engine::FakeClock clock;
  Open().SetInt("Money", 7);
  End();
  clock.Advance(engine::TimeSpan::FromDays(1));
  Open();
  End();
  clock.Advance(engine::TimeSpan::FromDays(1));
  Files::Write(PathOf("saveData"), "x");
  Open();
  Start();
  const Alerts alerts;
  RunFrames(2);
  EXPECT_EQ(alerts.messages,
            std::vector<std::string>{"Your saved game was damaged. You are back at 2 January 2024, 12:00."});
}

TEST_F(SaveDataHelperTest, AFileThatCannotBeReadJustNowEndsTheStartAndStays) {
  namespace fs = std::filesystem;
  Open({"Stack"}).SetInt("Money", 7);
  Store().SetInt("Stack", 1);
  for (const std::string file : {"saveData", "saveDataU3RhY2s="}) {
    End();
    fs::rename(PathOf(file), PathOf("elsewhere"));
    fs::create_directory(PathOf(file));  // reading it fails, whoever tries
    Boot boot;
    boot.CodeLoaded = {[] { Store().InitSingleSaveKeys({"Stack"}); }, [] { Store().SetInt("Money", 0); }};
    EXPECT_THROW(boot.Run(), CannotStart);
    End();
    fs::remove(PathOf(file));
    fs::rename(PathOf("elsewhere"), PathOf(file));
  }
  EXPECT_EQ(Open({"Stack"}).GetInt("Money", 0), 7);
  EXPECT_EQ(Store().GetInt("Stack", 0), 1);
}

TEST_F(SaveDataHelperTest, WhatIsSetAtTheVeryEndIsKept) {
  Open();
  Start();
  Store().SetInt("Money", 7);
  engine::Preferences::SetInt("volume", 3);
  End();
  EXPECT_EQ(Open().GetInt("Money", 0), 7);
  EXPECT_EQ(engine::Preferences::GetInt("volume"), 3);
}

TEST_F(SaveDataHelperTest, WhatBelongsToTheDeviceStaysWhenACopyComes) {
  Open({"Stack"}).SetBool("CmpIsConsent", false);
  Store().SetInt("stability_mode_last_anr_count", 4);
  SaveData copy;
  copy.SetBool("CmpIsConsent", true);
  copy.SetBool("StabilityMode", true);  // this device was never that slow
  copy.SetInt("Money", 100);
  const engine::DateTime time = copy.LastUpdateTime();
  Store().OverrideSaveData(copy);

  End();
  Open({"Stack"});
  EXPECT_FALSE(Store().GetBool("CmpIsConsent", true));
  EXPECT_FALSE(Store().HasKey("StabilityMode"));
  EXPECT_EQ(Store().GetInt("stability_mode_last_anr_count", 0), 4);
  EXPECT_EQ(Store().GetInt("Money", 0), 100);
  EXPECT_EQ(Store().LastUpdateTimeBeforeLaunch(), time);
}

TEST_F(SaveDataHelperTest, ACopyFromElsewhereTakesThePlaceOfAll) {
  Open({"Stack", "Hats"}).SetString("Stack", "local");
  Store().SetString("Hats", "local");
  Store().SetInt("Money", 7);
  SaveData copy;
  copy.SetInt("Money", 100);
  copy.SetString("Stack", "cloud");
  Start();
  int finished = 0;
  Store().OverrideSaveData(SaveData(std::string("damaged")), [&] { finished += 1; });
  RunFrames();
  EXPECT_EQ(Store().GetInt("Money", 0), 7);
  EXPECT_EQ(Store().GetString("Stack", ""), "local");
  Store().OverrideSaveData(copy, [&] { finished += 10; });
  EXPECT_EQ(finished, 1);
  RunFrames();
  EXPECT_EQ(finished, 11);

  End();
  Open({"Stack", "Hats"});
  EXPECT_EQ(Store().GetInt("Money", 0), 100);
  EXPECT_EQ(Store().GetString("Stack", ""), "cloud");
  EXPECT_EQ(Store().GetString("Hats", "none"), "none");
  EXPECT_TRUE(SaveDataHelper::FromSaveText(Store().ToSaveText()).CheckEqual(copy));

  Store().DeleteAll();
  End();
  EXPECT_EQ(Open({"Stack"}).GetString("Stack", "none"), "none");
}

TEST_F(SaveDataHelperTest, WhatBelongsTogetherIsWrittenAtOnceOrNotAtAll) {
  Open().SetInt("Money", 7);
  Listener listener;
  EventCenter::RegisterEvent<OnSaveFinishEvent, &Listener::OnSaved>(&listener);
  Store().SaveTogether([] {
    Store().SetInt("Money", 8);
    Store().SetInt("Gems", 1);
  });
  EXPECT_EQ(listener.story, "MoneyGems;");
  EXPECT_THROW(Store().SaveTogether([] {
    Store().DeleteAll();
    throw std::runtime_error("out of order");
  }),
               std::runtime_error);
  EXPECT_EQ(Store().GetInt("Money", 0), 8);
  EXPECT_EQ(Store().GetFullSaveData().Keys(), (std::vector<std::string>{"Money", "Gems"}));

  End();
  EXPECT_EQ(Open().GetInt("Money", 0), 8);
}

TEST_F(SaveDataHelperTest, SomeTypesAreRefused) {
  Open();
  Listener listener;
  EventCenter::RegisterEvent<OnSaveFinishEvent, &Listener::OnSaved>(&listener);
  using Dates = engine::OrderedMap<int, engine::DateTime>;
  Store().SetDictionary("Dates", Dates{{1, engine::DateTime(5)}});
  EXPECT_EQ(Store().GetDictionary("Dates", Dates{}), Dates{});
  Store().SetList<engine::Value>("Any", {1, "a"});
  EXPECT_EQ(TakeLog(),
            "SaveData> SetDictionary T2 unsupported DateTime type!\n"
            "SaveData> Unsupported T2 type: DateTime\n"
            "SaveData> SetList unsupported Value type!\n");
  EXPECT_EQ(listener.story, "");
}

// What the games below have finished writing, seen by the process that ends them.
struct Finished {
  std::atomic<int> money;
  std::atomic<int> stack;
};

// With a root object, all is written on another thread, and is safe once somebody has waited for it.
[[noreturn]] void PlayUntilKilled(Finished& finished, int seed) {
  const bool hasRoot = seed % 3 == 0;  // which takes longer to begin
  SaveDataHelper& store = SaveDataHelper::Instance();
  store.InitSingleSaveKeys({"Stack"});
  store.CheckAndFixSaveData();
  if (hasRoot) Boot().Run();
  engine::Random chance(seed);
  std::optional<engine::DiskFault> full;
  for (int count = std::max(store.GetInt("Money", 0), store.GetInt("Stack", 0)) + 1;; ++count) {
    if (chance.Range(0, 20) == 0) full.reset();
    if (chance.Range(0, 40) == 0 && !full) full.emplace(chance.Range(0, 100'000));
    store.SetInt("Money", count);
    store.SetInt("Stack", count);
    if (hasRoot) engine::Frame::Run(0.1);
    if ((hasRoot && chance.Range(0, 3) > 0) || !store.SaveImmediate()) continue;
    finished.money = count;
    finished.stack = count;
  }
}

// Comes before all others, while the process is small: that is forked many times faster.
using SaveDataHelperDeathTest = SaveDataHelperTest;

TEST_F(SaveDataHelperDeathTest, NothingWrittenIsLostWhenTheGameIsKilled) {
  Open({"Stack"}).SetString("Story", std::string(50'000, 'x'));
  void* shared = mmap(nullptr, sizeof(Finished), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0);
  Finished& finished = *new (shared) Finished{};
  engine::Random moments(7);
  int killedInAWrite = 0;
  // On a busy machine it can take longer until a kill hits the middle of a write.
  for (int run = 0; run < 60 || (killedInAWrite == 0 && run < 1000); ++run) {
    End();
    const int before = finished.money;
    const pid_t game = fork();
    if (game == 0) PlayUntilKilled(finished, run);
    while (finished.money == before) usleep(100);
    usleep(static_cast<useconds_t>(moments.Range(0, 5000)));
    kill(game, SIGKILL);
    waitpid(game, nullptr, 0);

    for (const std::string& file : Files::List(Paths::DocumentsDirectory())) {
      killedInAWrite += file.ends_with(".part");
    }
    Open({"Stack"});
    ASSERT_GE(Store().GetInt("Money", 0), finished.money) << "in run " << run;
    ASSERT_GE(Store().GetInt("Stack", 0), finished.stack) << "in run " << run;
    ASSERT_EQ(Store().GetString("Story", "").size(), 50'000u);
  }
  EXPECT_GT(killedInAWrite, 0);
  EXPECT_LE(Files::List(Paths::DocumentsDirectory()).size(), 5u);
  munmap(shared, sizeof(Finished));
}

}  // namespace
}  // namespace framework
