/*
 * Holds the game's save in one main document plus one document for each split-off key, and orders
 * its file work so that a game killed halfway can pick up at the next start. Initialize reads the
 * main file, InitSingleSaveKeys the split ones, and CheckAndFixSaveData judges what those two have
 * loaded before it repairs the store or keeps a copy of it. Later changes of the main document are
 * gathered by Save and written by frame tasks, while SaveSingleData hands a split document over at
 * once. Uploads send all documents merged into one.
 */
#include "framework/SaveDataHelper.h"

#include "engine/base/Cipher.h"
#include "framework/AES.h"
#include "framework/AlertViewHelper.h"
#include "framework/BvAuthentication.h"
#include "framework/BvMultiplayer.h"
#include "framework/DeviceValues.h"
#include "framework/FileHelper.h"
#include "framework/GlobalContext.h"
#include "framework/SaveFiles.h"
#include "framework/UtilityApi.h"

namespace framework {
namespace {

const std::string kFileName = "saveData";
// All documents merged into one, written at a start that found no damage; during an override it
// holds the new copy instead.
const std::string kLastStart = "saveData.lastStart";
// What the store held before OverrideSaveData replaced it.
const std::string kOther = "saveData.other";
const std::string kOverride = "saveData.override";  // there while a copy takes the place of all the others

bool IsEnciphered() {
  return GlobalContext::Environment().encryptSaveData;
}

std::string FileOf(std::string_view splitKey) {
  return kFileName + engine::ToBase64(splitKey);
}

}  // namespace

constinit SaveEpoch SaveEpoch::now{.save = 1};

// ---- the start

void SaveDataHelper::Initialize() {
  defaultSaveData_ = files_->Read(kFileName);
  lastUpdateTimeBeforeLaunch_ = defaultSaveData_.LastUpdateTime();
}

SaveDataHelper::SaveDataHelper() : files_(std::make_unique<SaveFiles>()) {}

SaveDataHelper::~SaveDataHelper() {
  // A save that still waits for its task is written here, or the last changes would be lost.
  if (IsSaveScheduled()) WriteDocument(kFileName, defaultSaveData_);
  BeginEpoch();
}

void SaveDataHelper::InitSingleSaveKeys(const std::vector<std::string>& keys) {
  BeginEpoch();
  singleSaveDataMap_.clear();
  SaveData before = defaultSaveData_;
  bool hasMoved = false;
  for (const std::string& key : keys) {
    // A value in the main document wins over the file of its key, which is written over.
    if (std::optional<SaveData> moved = defaultSaveData_.Extract(key)) {
      WriteDocument(FileOf(key), *moved);
      singleSaveDataMap_[key] = std::move(*moved);
      hasMoved = true;
    } else {
      singleSaveDataMap_[key] = files_->Read(FileOf(key));
    }
  }
  if (!hasMoved) return;
  if (files_->Finish()) {
    // Else the next start would find the old values there, and move them over the newer ones.
    Save();
  } else {
    defaultSaveData_ = std::move(before);  // where they are safe; they are moved when there is room
  }
}

bool SaveDataHelper::IsAnythingDamaged() const {
  // Without either file this is a first start, not a loss.
  const bool isMainFileLost = !SaveFiles::Exists(kFileName) && SaveFiles::Exists(kLastStart);
  return isMainFileLost || !defaultSaveData_.CanDeserialize() ||
         std::ranges::any_of(singleSaveDataMap_,
                             [](const auto& entry) { return !entry.second.CanDeserialize(); });
}

void SaveDataHelper::CheckAndFixSaveData() {
  // Comes first: an override that was cut off may have left no main file, which would look like
  // damage below.
  if (SaveFiles::Exists(kOverride)) FinishOverride();
  if (!IsAnythingDamaged()) return KeepForNextStart();
  GoBackToLastStart();
  lastUpdateTimeBeforeLaunch_ = defaultSaveData_.LastUpdateTime();
}

// The copy waits in the last start's file. Before the main file went, nothing had changed.
void SaveDataHelper::FinishOverride() {
  // Unreadable stands for no copy to finish: while the main file is there, only the marker has to
  // go.
  SaveData copy = SaveFiles::Exists(kFileName) ? SaveData::Unreadable() : files_->Read(kLastStart);
  if (!copy.CanDeserialize()) return files_->Delete(kOverride);
  lastUpdateTimeBeforeLaunch_ = copy.LastUpdateTime();
  ReplaceAll(std::move(copy), &SaveFiles::Delete);
}

void SaveDataHelper::KeepForNextStart() {
  const SaveData whole = GetFullSaveData();
  // An empty store doesn't take the place of an earlier copy that holds values.
  if (!whole.Keys().empty()) WriteDocument(kLastStart, whole);
}

void SaveDataHelper::GoBackToLastStart() {
  SaveData last = files_->Read(kLastStart);
  if (!SaveFiles::Exists(kLastStart) || !last.CanDeserialize()) return BeginDamagedAnew();
  const engine::DateTime day = SaveFiles::WriteTime(kLastStart).ToLocal();
  ReplaceAll(std::move(last), &SaveFiles::SetAside);
  TellOfDamage(engine::Format("Your saved game was damaged. You are back at {0:d MMMM yyyy, HH:mm}.", day));
}

void SaveDataHelper::BeginDamagedAnew() {
  BeginEpoch();
  const bool isAllLost = !defaultSaveData_.CanDeserialize();
  if (isAllLost) {
    files_->SetAside(kFileName);
    defaultSaveData_ = SaveData();
  }
  for (auto& [key, document] : singleSaveDataMap_) {
    if (document.CanDeserialize()) continue;
    files_->SetAside(FileOf(key));
    document = SaveData();
  }
  TellOfDamage(isAllLost ? "Your saved game was damaged, so a new one begins."
                         : "A part of your saved game was damaged and is lost.");
}

// As long as the main file is missing, the files are those of the last start, whatever else is there. So a
// game that is killed meanwhile finds all of the old ones or all of the new ones, which the last start's file
// holds.
void SaveDataHelper::ReplaceAll(SaveData whole, void (SaveFiles::*remove)(const std::string& name)) {
  BeginEpoch();
  ((*files_).*remove)(kFileName);
  for (auto& [key, document] : singleSaveDataMap_) {
    ((*files_).*remove)(FileOf(key));
    // The keys stay in the map but their documents are empty: the values now live in the main
    // document, where FindDocument looks first, until InitSingleSaveKeys moves them out again.
    document = SaveData();
  }
  defaultSaveData_ = std::move(whole);
  WriteDocument(kFileName, defaultSaveData_);
  // The marker goes only once the new files are on disk; otherwise it stays, and FinishOverride
  // deals with it at the next start.
  if (files_->Finish()) files_->Delete(kOverride);
}

void SaveDataHelper::TellOfDamage(std::string message) {
  damage_ = std::move(message);
  EventCenter::RegisterEvent<OnGlobalContextReadyEvent, &SaveDataHelper::OnReady>(this);
}

void SaveDataHelper::OnReady() {
  GlobalContext::Instance()->StartTask(TellOnceThereAreAlerts());
}

engine::FrameTask SaveDataHelper::TellOnceThereAreAlerts() {
  while (!AlertViewHelper::Instance().CanShowAlerts()) co_await engine::NextFrame();
  AlertViewHelper::Instance().ShowAlertView("Sorry!", damage_, "OK");
}

// ---- values

const SaveData* SaveDataHelper::FindDocument(std::string_view key) const {
  // A key can be in both, for instance after InitSingleSaveKeys had to put the main document back;
  // then the main one counts.
  return defaultSaveData_.HasKey(key) ? &defaultSaveData_ : singleSaveDataMap_.Find(key);
}

SaveData* SaveDataHelper::FindSplitDocument(std::string_view key) {
  // Inside SaveTogether there is no split document to write to, since only changes of the main
  // document are noted and can be undone.
  return isSavingTogether_ || defaultSaveData_.HasKey(key) ? nullptr : singleSaveDataMap_.Find(key);
}

bool SaveDataHelper::HasKey(std::string_view key) const {
  return FindDocument(key) != nullptr;
}

bool SaveDataHelper::DeleteKey(std::string_view key) {
  const bool wasInDefault = defaultSaveData_.DeleteKey(key);
  if (wasInDefault) Save();
  // Removed from both places, or the value in the split document would show up once the main one
  // is gone.
  SaveData* split = singleSaveDataMap_.Find(key);
  const bool wasInSplit = split && split->DeleteKey(key);
  if (split) SaveSingleData(key);
  return wasInDefault || wasInSplit;
}

void SaveDataHelper::DeleteAll() {
  BeginEpoch();
  defaultSaveData_.DeleteAll();
  // Else the deleted values would come back if the next start found the main file damaged.
  files_->Delete(kLastStart);
  for (auto& [key, document] : singleSaveDataMap_) {
    document.DeleteAll();
    files_->Delete(FileOf(key));
  }
  Save();
}

// ---- files

void SaveDataHelper::Save() {
  if (isSavingTogether_) return;
  GlobalContext* root = GlobalContext::Instance();
  if (!root) {
    SaveImmediate();
  } else if (!isScheduleSaving_) {
    isScheduleSaving_ = true;
    root->StartTask(SaveNextFrame());
  }
}

engine::FrameTask SaveDataHelper::SaveNextFrame() {
  co_await engine::NextFrame();
  // One writer at a time: it may still be waiting for the files, and then takes this frame's
  // changes along.
  if (!std::exchange(isWriteDue_, true)) GlobalContext::Instance()->StartTask(WriteWhenRested());
  // Cleared before the report, whose listeners may call Save again; with the flag still set, that
  // save would be dropped.
  isScheduleSaving_ = false;
  ReportWrite();
}

engine::FrameTask SaveDataHelper::WriteWhenRested() {
  while (files_->IsResting()) co_await engine::NextFrame();
  // SaveImmediate and DeleteSaveFile may have cleared the flag meanwhile, and then there is
  // nothing left to write.
  if (std::exchange(isWriteDue_, false)) WriteDocument(kFileName, defaultSaveData_);
}

void SaveDataHelper::SaveTogether(const std::function<void()>& change) {
  // Calls may nest. An inner failure goes back only to its own mark and is thrown on; only the
  // outermost call saves, once for all changes.
  const bool isPartOfMore = std::exchange(isSavingTogether_, true);
  const size_t changes = defaultSaveData_.NoteChanges();
  try {
    change();
  } catch (...) {
    ++SaveEpoch::now.undone;
    defaultSaveData_.UndoChanges(changes);
    if (!isPartOfMore) defaultSaveData_.KeepChanges();
    isSavingTogether_ = isPartOfMore;
    throw;
  }
  isSavingTogether_ = isPartOfMore;
  if (isPartOfMore) return;
  defaultSaveData_.KeepChanges();
  Save();
}

bool SaveDataHelper::SaveImmediate() {
  const bool isHandedOver = WriteDocument(kFileName, defaultSaveData_);
  // Finish comes first in the condition, so that files handed over earlier are completed even if
  // this one could not be written.
  const bool isOnDisk = files_->Finish() && isHandedOver;
  isScheduleSaving_ = isWriteDue_ = false;
  ReportWrite();
  return isOnDisk;
}

void SaveDataHelper::SaveSingleData(std::string_view key) {
  // The key must be in the map, as the pointer is not checked.
  WriteDocument(FileOf(key), *singleSaveDataMap_.Find(key));
  if (!GlobalContext::Instance()) files_->Finish();
  ReportWrite();
}

bool SaveDataHelper::WriteDocument(const std::string& file, const SaveData& document) {
  if (!document.CanDeserialize()) return false;  // what lies in the file may still be saved by hand
  try {
    files_->Write(file, document);
    return true;
  } catch (const std::exception& error) {
    BvDebug::LogErrorFormat(kSaveDataTag, "{0} error:{1}",
                            file == kFileName ? "SaveImmediate" : "SaveSingleData", error.what());
    FileHelper::ShowStorageAlert();
    return false;
  }
}

// Whoever is told may set values again: those belong to the next write.
void SaveDataHelper::ReportWrite() {
  UtilityApi::SafeCallback(overrideSaveDataCallback_);
  EventCenter::PostEvent(OnSaveFinishEvent{.keyList = std::exchange(currentSaveKeyList_, {})});
}

void SaveDataHelper::DeleteSaveFile() {
  SaveDataHelper& store = Instance();
  BeginEpoch();
  store.files_->Delete(kLastStart);  // else it would be taken for the save that is missing
  store.files_->Delete(kOther);
  store.defaultSaveData_.DeleteAll();
  store.files_->Delete(kFileName);
  // A write waiting in WriteWhenRested would otherwise make the main file anew.
  store.isWriteDue_ = false;
  for (auto& [key, document] : store.singleSaveDataMap_) {
    document.DeleteAll();
    store.files_->Delete(FileOf(key));
  }
}

void SaveDataHelper::DeleteSingleSaveKeys(const std::vector<std::string>& keys, bool mergeToDefaultSaveData) {
  if (!mergeToDefaultSaveData) ++SaveEpoch::now.undone;
  for (const std::string& key : keys) {
    const SaveData* held = singleSaveDataMap_.Find(key);  // may be newer than its file
    const SaveData document = !mergeToDefaultSaveData ? SaveData() : held ? *held : files_->Read(FileOf(key));
    singleSaveDataMap_.Remove(key);
    if (!document.CanDeserialize()) files_->SetAside(FileOf(key));
    // Merge would raise at a key that is there already; the main document's value stays.
    if (document.HasKey(key) && !defaultSaveData_.HasKey(key)) defaultSaveData_.Merge(document);
  }
  // The values have to be safe in their new place before the old one goes.
  if (mergeToDefaultSaveData && !(WriteDocument(kFileName, defaultSaveData_) && files_->Finish())) return;
  for (const std::string& key : keys) files_->Delete(FileOf(key));
}

// ---- the whole store as one document

SaveData SaveDataHelper::GetFullSaveData() const {
  SaveData full = defaultSaveData_;
  full.EnableLastUpdateTime = true;
  for (const auto& [key, document] : singleSaveDataMap_) {
    // A value in the main document hides the split one here too, as it does in FindDocument.
    if (!defaultSaveData_.HasKey(key)) full.Merge(document);
  }
  return full;
}

void SaveDataHelper::OverrideSaveData(SaveData cloudSaveData, std::function<void()> finishCallback) {
  cloudSaveData = DeviceValues::PutInto(std::move(cloudSaveData), GetFullSaveData());
  // The order of the steps below matters: the old state goes beside, the copy into the last
  // start's file, then the marker that tells FinishOverride what that file holds. Until all of it
  // is on disk the main file is untouched, so a failed step leaves the local data in force. Of the
  // marker only its existence counts, hence the empty document.
  if (!cloudSaveData.CanDeserialize()) {
    BvDebug::LogError(kSaveDataTag, "OverrideSaveData: the copy can't be read, so the local data stays");
  } else if (KeepBeside(GetFullSaveData()) && WriteDocument(kLastStart, cloudSaveData) &&
             WriteDocument(kOverride, SaveData()) && files_->Finish()) {
    lastUpdateTimeBeforeLaunch_ = cloudSaveData.LastUpdateTime();
    ReplaceAll(std::move(cloudSaveData), &SaveFiles::Delete);
  } else {
    BvDebug::LogError(kSaveDataTag,
                      "OverrideSaveData: there is no room for the copy, so the local data stays");
  }
  // Set before Save, which reports at once when there is no context. It is set after a refused
  // copy too.
  overrideSaveDataCallback_ = std::move(finishCallback);
  Save();
}

bool SaveDataHelper::KeepBeside(const SaveData& other) {
  return WriteDocument(kOther, other) && files_->Finish();
}

std::string SaveDataHelper::ToSaveText() const {
  const std::string text = GetFullSaveData().Serialize();
  return IsEnciphered() ? AES::Encrypt(text) : text;
}

SaveData SaveDataHelper::FromSaveText(const std::string& text) {
  // Needs the same encryption setting that ToSaveText had when it made the text.
  return SaveData(IsEnciphered() ? AES::Decrypt(text) : text);
}

// ---- its copy at the backend

void SaveDataHelper::UploadCloudSave() {
  GlobalContext* root = GlobalContext::Instance();
  if (!root || !BvAuthentication::Instance().IsLogin()) {
    UploadCloudSaveImmediate();
  } else if (!isScheduleUploadCloud_) {
    // Calls until the next frame share one upload, which sends the store as it is then.
    isScheduleUploadCloud_ = true;
    root->StartTask(UploadNextFrame());
  }
}

engine::FrameTask SaveDataHelper::UploadNextFrame() {
  co_await engine::NextFrame();
  UploadCloudSaveImmediate();
}

void SaveDataHelper::UploadCloudSaveImmediate() {
  // Cleared before the login check, or a logout in the waiting frame would block every later
  // scheduled upload.
  isScheduleUploadCloud_ = false;
  const BvAuthentication& account = BvAuthentication::Instance();
  if (!account.IsLogin()) {
    BvDebug::LogError(kSaveDataTag, "Brimvel cloud save uploading failed, error = client is not logged in");
    return;
  }
  BvMultiplayer::Instance().UpdateUserShareDataLarge(
      account.UserId(), account.AuthToken(), GetFullSaveData().Serialize(),
      [](const HttpRequestResult& result) {
        if (result.isSuccess) {
          BvDebug::Debug(kSaveDataTag, "Brimvel cloud save uploaded");
        } else {
          BvDebug::LogErrorFormat(kSaveDataTag, "Brimvel cloud save uploading failed, error = {0}", result);
        }
      });
}

void SaveDataHelper::DownloadCloudSave(OnDownloadCloudSaveCallback callback) {
  const BvAuthentication& account = BvAuthentication::Instance();
  if (!account.IsLogin()) {
    BvDebug::LogError(kSaveDataTag, "Brimvel cloud save downloading failed, error = client is not logged in");
    UtilityApi::SafeCallback(callback, std::nullopt);
    return;
  }
  BvMultiplayer::Instance().GetUserShareData(
      account.UserId(), account.AuthToken(), account.UserId(), true,
      [callback](const BvMultiplayer::GetUserShareDataResult& result) {
        if (!result.isSuccess) {
          BvDebug::LogErrorFormat(kSaveDataTag, "Brimvel cloud save downloading failed, error = {0}", result);
        }
        // The local store is left alone: the copy is only handed over, and a failure gives
        // nullopt. Even after a success the document may be unreadable, so a receiver that reads
        // it directly has to ask CanDeserialize first.
        if (callback) callback(result.isSuccess ? std::optional(SaveData(result.data)) : std::nullopt);
      });
}

}  // namespace framework
