#pragma once

#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/OrderedMap.h"
#include "engine/scene/FrameTask.h"
#include "framework/EventCenter.h"
#include "framework/SaveData.h"
#include "framework/SaveEpoch.h"
#include "framework/SaveRule.h"
#include "framework/Singleton.h"

namespace framework {

class SaveFiles;

// After every write of the save store.
struct OnSaveFinishEvent : IEventWithData {
  // The keys set since the one before, in order, as often as they were set.
  std::vector<std::string> keyList;
};

// Everything that the game remembers between runs, by key. Most keys live in one document, the file
// "saveData", which is written one frame after a change, however many there were. Split keys, which
// InitSingleSaveKeys names, have a document and a file each, written at every change. Nobody waits for the
// disk, unless he calls SaveImmediate.
//
// The files as the last start found them are kept in one more. Should any be damaged at the next start, all
// go back to that, since halves of two days don't make a game.
class SaveDataHelper : public Singleton<SaveDataHelper>, public NamedValues<SaveDataHelper> {
 public:
  // ---- the start, in this order and before anything is set
  // Both raise CannotStart when a file can't be read just now.
  void InitSingleSaveKeys(const std::vector<std::string>& keys);
  // Goes back to the last start when a file is damaged, and tells the player. Damaged files are kept under
  // another name. Without a last start only their documents begin anew.
  void CheckAndFixSaveData();

  // ---- values: numbers, bools, texts, dates, enumerations, records, and lists and maps of most of these
  // A missing key gives the default, and so does a type that SaveRule refuses.
  template <class T>
  T Get(std::string_view key, const T& defaultValue) const {
    const SaveData* document = SaveRule<T>::Allows(false) ? FindDocument(key) : nullptr;
    return document ? document->Get(key, defaultValue) : defaultValue;
  }
  template <class T>
  void Set(std::string_view key, const T& value) {
    if (!SaveRule<T>::Allows(true)) return;
    currentSaveKeyList_.emplace_back(key);
    SaveData* split = FindSplitDocument(key);
    (split ? *split : defaultSaveData_).Set(key, value);
    split ? SaveSingleData(key) : Save();
  }

  // True for every split key, whether or not it has a value.
  bool HasKey(std::string_view key) const;
  // False when it had no value.
  bool DeleteKey(std::string_view key);
  void DeleteAll();

  // ---- files
  // In the next frame; at once while there is no root object.
  void Save();
  bool IsSaveScheduled() const { return isScheduleSaving_ || isWriteDue_; }
  // All that `change` sets goes into the file in one write, so that a game that is killed meanwhile finds
  // either all of it or nothing. When it raises, nothing has changed. Split keys that are set here stay with
  // the others until the next start. A call within another one is a part of that one's write.
  void SaveTogether(const std::function<void()>& change);
  // For what must not be lost from here on: returns once all that was set so far is on the disk. False when
  // the disk doesn't take it, of which the player is told; it is tried again with every later write.
  bool SaveImmediate();
  // Empties the store and deletes its files.
  static void DeleteSaveFile();
  // Makes ordinary keys of them, or forgets their values.
  void DeleteSingleSaveKeys(const std::vector<std::string>& keys, bool mergeToDefaultSaveData);

  engine::DateTime LastUpdateTime() const { return defaultSaveData_.LastUpdateTime(); }
  engine::DateTime LastUpdateTimeBeforeLaunch() const { return lastUpdateTimeBeforeLaunch_; }
  // At this start.
  bool WasDamaged() const { return !damage_.empty(); }
  // Whether sets change the time of the last update.
  bool EnableLastUpdateTime() const { return defaultSaveData_.EnableLastUpdateTime; }
  void SetEnableLastUpdateTime(bool isEnabled) { defaultSaveData_.EnableLastUpdateTime = isEnabled; }

  // ---- the whole store as one document
  SaveData GetFullSaveData() const;
  static bool CheckEqual(const SaveData& saveData1, const SaveData& saveData2, bool showDebugInfo = false) {
    return saveData1.CheckEqual(saveData2, showDebugInfo);
  }
  // Puts a copy from elsewhere in the place of all local data, which is kept beside it. A copy that can't be
  // read is refused, and so is any for which the disk has no room. The callback runs in any case, after the
  // next write.
  void OverrideSaveData(SaveData cloudSaveData, std::function<void()> finishCallback = {});
  // Keeps a save that the player doesn't go on with, in the file "saveData.other": the newest of them. False
  // when the disk doesn't take it.
  bool KeepBeside(const SaveData& other);
  std::string ToSaveText() const;
  static SaveData FromSaveText(const std::string& text);

  // ---- its copy at the backend, which needs an account that is logged in
  void UploadCloudSave();
  void UploadCloudSaveImmediate();
  // Gives none when the download failed.
  using OnDownloadCloudSaveCallback = std::function<void(std::optional<SaveData> cloudSave)>;
  void DownloadCloudSave(OnDownloadCloudSaveCallback callback);

  SaveDataHelper();
  // What was set in the last moments of a run is still written.
  ~SaveDataHelper() override;

 protected:
  void Initialize() override;

 private:
  static void BeginEpoch() { ++SaveEpoch::now.save; }

  const SaveData* FindDocument(std::string_view key) const;
  // None for what lies with the others, or is to get there.
  SaveData* FindSplitDocument(std::string_view key);
  void SaveSingleData(std::string_view key);
  // Soon. False when it can't even be tried.
  bool WriteDocument(const std::string& file, const SaveData& document);
  void ReportWrite();
  bool IsAnythingDamaged() const;
  void KeepForNextStart();
  void GoBackToLastStart();
  // The game was killed while a copy took the place of its files.
  void FinishOverride();
  void BeginDamagedAnew();
  // `remove` says what becomes of the files that are there.
  void ReplaceAll(SaveData whole, void (SaveFiles::*remove)(const std::string& name));
  void TellOfDamage(std::string message);
  void OnReady();
  engine::FrameTask TellOnceThereAreAlerts();
  engine::FrameTask SaveNextFrame();
  engine::FrameTask WriteWhenRested();
  engine::FrameTask UploadNextFrame();

  const std::unique_ptr<SaveFiles> files_;
  SaveData defaultSaveData_ = SaveData::Unreadable();  // until it was read, nothing gets into the files
  engine::OrderedMap<std::string, SaveData> singleSaveDataMap_;
  std::vector<std::string> currentSaveKeyList_;
  std::function<void()> overrideSaveDataCallback_;
  engine::DateTime lastUpdateTimeBeforeLaunch_;
  std::string damage_;  // what the player has yet to be told
  bool isSavingTogether_ = false;
  bool isScheduleSaving_ = false;
  bool isWriteDue_ = false;
  bool isScheduleUploadCloud_ = false;
};

}  // namespace framework
