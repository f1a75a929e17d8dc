#include "framework/SaveDataHelper.h"

#include "engine/base/Cipher.h"
#include "engine/base/Files.h"
#include "framework/AES.h"
#include "framework/BvAuthentication.h"
#include "framework/BvMultiplayer.h"
#include "framework/FileHelper.h"
#include "framework/GlobalContext.h"
#include "framework/Paths.h"
#include "framework/UtilityApi.h"

namespace framework {
namespace {

constexpr std::string_view kTag = "SaveData";
constexpr std::string_view kFileName = "saveData";

bool IsEnciphered() {
  return GlobalContext::Environment().encryptSaveData;
}

std::string FileOf(std::string_view splitKey) {
  return std::string(kFileName) + engine::ToBase64(splitKey);
}

SaveData Load(std::string_view file) {
  try {
    return SaveData(FileHelper::LoadFile(Paths::DocumentsDirectory(), file, IsEnciphered()));
  } catch (const engine::FileError& error) {
    BvDebug::LogErrorFormat(kTag, "Load error: {0}", error.what());
    return SaveData(std::string());
  }
}

bool WriteDocument(std::string_view file, const SaveData& document, std::string_view operation) {
  if (!document.CanDeserialize()) return false;  // what lies in the file may still be saved by hand
  try {
    return FileHelper::SaveFile(Paths::DocumentsDirectory(), file, document.Serialize(), IsEnciphered());
  } catch (const std::exception& error) {
    BvDebug::LogErrorFormat(kTag, "{0} error:{1}", operation, error.what());
    FileHelper::ShowStorageAlert();
    return false;
  }
}

void Delete(std::string_view file) {
  FileHelper::DeleteFile(Paths::DocumentsDirectory(), file);
}

void SetAside(std::string_view file) {
  try {
    const std::string place = engine::Files::SetAside(Paths::Combine(Paths::DocumentsDirectory(), file));
    BvDebug::LogErrorFormat(kTag, "{0} can't be read and is kept as {1}", file, place);
  } catch (const engine::FileError& error) {
    BvDebug::LogErrorFormat(kTag, "{0} can't be read: {1}", file, error.what());
  }
}

}  // namespace

// ---- the start

void SaveDataHelper::Initialize() {
  defaultSaveData_ = Load(kFileName);
  lastUpdateTimeBeforeLaunch_ = defaultSaveData_.LastUpdateTime();
}

void SaveDataHelper::InitSingleSaveKeys(const std::vector<std::string>& keys) {
  singleSaveDataMap_.clear();
  bool hasMoved = false;
  for (const std::string& key : keys) {
    if (std::optional<SaveData> moved = defaultSaveData_.Extract(key)) {
      singleSaveDataMap_[key] = std::move(*moved);
      SaveSingleData(key);
      hasMoved = true;
    } else {
      singleSaveDataMap_[key] = Load(FileOf(key));
    }
  }
  // Else the next start would find the old values there, and move them over the newer ones.
  if (hasMoved) Save();
}

void SaveDataHelper::CheckAndFixSaveData() {
  if (!defaultSaveData_.CanDeserialize()) {
    SetAside(kFileName);
    defaultSaveData_ = SaveData();
    lastUpdateTimeBeforeLaunch_ = defaultSaveData_.LastUpdateTime();
  }
  for (auto& [key, document] : singleSaveDataMap_) {
    if (document.CanDeserialize()) continue;
    SetAside(FileOf(key));
    document = SaveData();
  }
}

// ---- values

const SaveData* SaveDataHelper::FindDocument(std::string_view key) const {
  return defaultSaveData_.HasKey(key) ? &defaultSaveData_ : singleSaveDataMap_.Find(key);
}

SaveData* SaveDataHelper::FindSplitDocument(std::string_view key) {
  return isSavingTogether_ || defaultSaveData_.HasKey(key) ? nullptr : singleSaveDataMap_.Find(key);
}

bool SaveDataHelper::HasKey(std::string_view key) const {
  return FindDocument(key) != nullptr;
}

bool SaveDataHelper::DeleteKey(std::string_view key) {
  const bool wasInDefault = defaultSaveData_.DeleteKey(key);
  if (wasInDefault) Save();
  SaveData* split = singleSaveDataMap_.Find(key);
  const bool wasInSplit = split && split->DeleteKey(key);
  if (split) SaveSingleData(key);
  return wasInDefault || wasInSplit;
}

void SaveDataHelper::DeleteAll() {
  defaultSaveData_.DeleteAll();
  for (auto& [key, document] : singleSaveDataMap_) {
    document.DeleteAll();
    Delete(FileOf(key));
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
  SaveImmediate();
}

void SaveDataHelper::SaveTogether(const std::function<void()>& change) {
  SaveData before = defaultSaveData_;
  const bool isPartOfMore = std::exchange(isSavingTogether_, true);
  try {
    change();
  } catch (...) {
    defaultSaveData_ = std::move(before);
    isSavingTogether_ = isPartOfMore;
    throw;
  }
  isSavingTogether_ = isPartOfMore;
  if (!isPartOfMore) Save();
}

void SaveDataHelper::SaveImmediate() {
  WriteDocument(kFileName, defaultSaveData_, "SaveImmediate");
  isScheduleSaving_ = false;
  ReportWrite();
}

void SaveDataHelper::SaveSingleData(std::string_view key, bool isReported) {
  WriteDocument(FileOf(key), *singleSaveDataMap_.Find(key), "SaveSingleData");
  if (isReported) ReportWrite();
}

// Whoever is told may set values again: those belong to the next write.
void SaveDataHelper::ReportWrite() {
  UtilityApi::SafeCallback(overrideSaveDataCallback_);
  EventCenter::PostEvent(OnSaveFinishEvent{.keyList = std::exchange(currentSaveKeyList_, {})});
}

void SaveDataHelper::DeleteSaveFile() {
  SaveDataHelper& store = Instance();
  store.defaultSaveData_.DeleteAll();
  Delete(kFileName);
  for (auto& [key, document] : store.singleSaveDataMap_) {
    document.DeleteAll();
    Delete(FileOf(key));
  }
}

void SaveDataHelper::DeleteSingleSaveKeys(const std::vector<std::string>& keys, bool mergeToDefaultSaveData) {
  for (const std::string& key : keys) {
    singleSaveDataMap_.Remove(key);
    const SaveData document = mergeToDefaultSaveData ? Load(FileOf(key)) : SaveData();
    if (!document.CanDeserialize()) SetAside(FileOf(key));
    if (document.HasKey(key) && !defaultSaveData_.HasKey(key)) defaultSaveData_.Merge(document);
  }
  // The values have to be safe in their new place before the old one goes.
  if (mergeToDefaultSaveData && !WriteDocument(kFileName, defaultSaveData_, "DeleteSingleSaveKeys")) return;
  for (const std::string& key : keys) Delete(FileOf(key));
}

// ---- the whole store as one document

SaveData SaveDataHelper::GetFullSaveData() const {
  SaveData full = defaultSaveData_;
  full.EnableLastUpdateTime = true;
  for (const auto& [key, document] : singleSaveDataMap_) {
    if (!defaultSaveData_.HasKey(key)) full.Merge(document);
  }
  return full;
}

void SaveDataHelper::OverrideSaveData(SaveData cloudSaveData, std::function<void()> finishCallback) {
  if (cloudSaveData.CanDeserialize()) {
    for (auto& [key, document] : singleSaveDataMap_) {
      document = cloudSaveData.Extract(key).value_or(SaveData());
      SaveSingleData(key, false);
    }
    defaultSaveData_ = std::move(cloudSaveData);
  } else {
    BvDebug::LogError(kTag, "OverrideSaveData: the copy can't be read, so the local data stays");
  }
  overrideSaveDataCallback_ = std::move(finishCallback);
  Save();
}

std::string SaveDataHelper::ToSaveText() const {
  const std::string text = GetFullSaveData().Serialize();
  return IsEnciphered() ? AES::Encrypt(text) : text;
}

SaveData SaveDataHelper::FromSaveText(const std::string& text) {
  return SaveData(IsEnciphered() ? AES::Decrypt(text) : text);
}

// ---- its copy at the backend

void SaveDataHelper::UploadCloudSave() {
  GlobalContext* root = GlobalContext::Instance();
  if (!root || !BvAuthentication::Instance().IsLogin()) {
    UploadCloudSaveImmediate();
  } else if (!isScheduleUploadCloud_) {
    isScheduleUploadCloud_ = true;
    root->StartTask(UploadNextFrame());
  }
}

engine::FrameTask SaveDataHelper::UploadNextFrame() {
  co_await engine::NextFrame();
  UploadCloudSaveImmediate();
}

void SaveDataHelper::UploadCloudSaveImmediate() {
  isScheduleUploadCloud_ = false;
  const BvAuthentication& account = BvAuthentication::Instance();
  if (!account.IsLogin()) {
    BvDebug::LogError(kTag, "Brimvel cloud save uploading failed, error = client is not logged in");
    return;
  }
  BvMultiplayer::Instance().UpdateUserShareDataLarge(
      account.UserId(), account.AuthToken(), GetFullSaveData().Serialize(),
      [](const HttpRequestResult& result) {
        if (result.isSuccess) {
          BvDebug::Debug(kTag, "Brimvel cloud save uploaded");
        } else {
          BvDebug::LogErrorFormat(kTag, "Brimvel cloud save uploading failed, error = {0}", result);
        }
      });
}

void SaveDataHelper::DownloadCloudSave(OnDownloadCloudSaveCallback callback) {
  const BvAuthentication& account = BvAuthentication::Instance();
  if (!account.IsLogin()) {
    BvDebug::LogError(kTag, "Brimvel cloud save downloading failed, error = client is not logged in");
    UtilityApi::SafeCallback(callback, std::nullopt);
    return;
  }
  BvMultiplayer::Instance().GetUserShareData(
      account.UserId(), account.AuthToken(), account.UserId(), true,
      [callback](const BvMultiplayer::GetUserShareDataResult& result) {
        if (!result.isSuccess) {
          BvDebug::LogErrorFormat(kTag, "Brimvel cloud save downloading failed, error = {0}", result);
        }
        if (callback) callback(result.isSuccess ? std::optional(SaveData(result.data)) : std::nullopt);
      });
}

}  // namespace framework
