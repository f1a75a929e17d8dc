/*
 * Decides whether the save is older than both the latest known version and the running
 * application, and if so runs the upgrade steps that lie between. The version stored in the save
 * is the only record of progress: each step moves it on, and the next step is chosen by reading it
 * again. The same check runs when a save is replaced by a copy, so both ways in end with the store
 * plans applied.
 */
#include "game/start/SaveDataUpgrader.h"

#include "framework/ApplicationInfo.h"
#include "framework/BvDebug.h"
#include "framework/SaveDataHelper.h"
#include "game/cloudsave/SaveExchange.h"
#include "game/save/Collections.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/save/SaveDataManager.h"
#include "game/start/upgrades/SaveUpgrade.h"
#include "game/start/upgrades/StorePlans.h"

namespace game {
namespace {

using framework::BvDebug;
using framework::SaveDataHelper;

constexpr std::string_view kKey = "SaveDataVersion";
// A save without a version counts as the oldest, so no step is passed over for it.
constexpr SaveDataVersion kWithoutKey = SaveDataVersion::v_0_1_0;
constexpr SaveDataVersion kLatest = SaveDataVersion::v_1_4_11;

// A damaged main file takes the version with it. Steps that take the save for an old one would then delete
// what the other files still hold.
bool IsMainFileLost() {
  const auto splitKeys = PlayerPrefsProperties::SINGLE_SAVE_DATA_KEYS();
  const auto keys = SaveDataHelper::Instance().GetFullSaveData().Keys();
  // A fresh install has no keys, and all_of would be true for it; the first check keeps it from
  // being taken for a damaged save.
  return !keys.empty() &&
         std::ranges::all_of(keys, [&](const std::string& key) { return Contains(splitKeys, key); });
}

// A copy from the cloud may be one that an older version made.
void UpgradeIfNeeded() {
  SaveDataUpgrader& upgrader = SaveDataUpgrader::Instance();
  if (upgrader.NeedUpgradeData()) upgrader.UpgradeToLatestVersion();
  FollowStorePlans();
}
const framework::Hears<OnSaveReplacedEvent, &UpgradeIfNeeded> upgradesCopies;

}  // namespace

SaveDataVersion SaveDataUpgrader::StringToSaveDataVersion(std::string_view versionText) {
  int value = 0;
  int count = 0;
  for (const std::string_view part : engine::Split(engine::Trim(versionText), '.')) {
    const auto number = engine::ParseNumber<int>(part);
    if (!number) return {};
    // Two decimal digits for each part: "1.4.11" goes 1, 104, 10411. A part must stay below 100,
    // or it runs into the one before it: "1.2.100" would equal "1.3.0". Fewer than three parts
    // give 0, and parts after the third are ignored.
    value = value * 100 + *number;
    if (++count == 3) return static_cast<SaveDataVersion>(value);
  }
  return {};
}

void SaveDataUpgrader::Initialize() {
  applicationVersion_ = StringToSaveDataVersion(framework::ApplicationInfo::Version());
}

SaveDataVersion SaveDataUpgrader::StoredVersion() const {
  return SaveDataHelper::Instance().GetEnum(kKey, kWithoutKey);
}

bool SaveDataUpgrader::NeedUpgradeData() {
  SaveDataHelper& store = SaveDataHelper::Instance();
  if (!store.HasKey(kKey)) store.SetEnum(kKey, IsMainFileLost() ? kLatest : kWithoutKey);
  // An application version of 0, from a text that is no version, is never above the stored one, so
  // nothing is upgraded then.
  return StoredVersion() != kLatest && StoredVersion() < applicationVersion_;
}

void SaveDataUpgrader::UpgradeToLatestVersion() {
  SaveDataHelper& store = SaveDataHelper::Instance();
  // Only what lies in one file can reach it together.
  const auto splitKeys = PlayerPrefsProperties::SINGLE_SAVE_DATA_KEYS();
  store.DeleteSingleSaveKeys(splitKeys, true);
  if (PlayerPrefsProperties::IsNewUser()) {
    // Who has nothing to lose yet need not wait for the disk after every step.
    store.SaveTogether([this] { RunUpgrades(); });
  } else {
    RunUpgrades();
  }
  store.InitSingleSaveKeys(splitKeys);
  SaveDataManager::Instance().Reinitialize();
}

void SaveDataUpgrader::RunUpgrades() {
  BvDebug::LogFormat("Old version: {0}", StoredVersion());
  try {
    for (const auto& steps : {kUpgradesTo1_0, kUpgradesTo1_2, kUpgradesTo1_4}) {
      for (const SaveUpgrade& step : steps) {
        // The stored version rises with each step, so the steps must be listed in ascending order:
        // one placed behind a newer one would be skipped.
        if (StoredVersion() < step.version && step.version <= applicationVersion_) Run(step);
      }
    }
    BvDebug::LogFormat("Current version: {0}", applicationVersion_);
    // May lie above the last step: application 1.4.12 stores 10412 though the steps end earlier.
    // Not reached when a step throws.
    SaveDataHelper::Instance().SetEnum(kKey, applicationVersion_);
  } catch (const std::exception& failure) {
    BvDebug::LogErrorFormat("Upgrade save data error: {0}", failure.what());
  }
}

void SaveDataUpgrader::Run(const SaveUpgrade& step) {
  BvDebug::LogFormat("Start upgrade version: {0}", step.version);
  SaveDataHelper::Instance().SaveTogether([&step] {
    // A step without a function only raises the version.
    if (step.upgrade) step.upgrade();
    SaveDataHelper::Instance().SetEnum(kKey, step.version);
  });
  BvDebug::LogFormat("Upgrade save data version {0} finish.", step.version);
}

}  // namespace game
