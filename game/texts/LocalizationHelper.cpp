#include "game/texts/LocalizationHelper.h"

#include <ranges>

#include "engine/base/Csv.h"
#include "engine/base/Device.h"
#include "engine/base/Preferences.h"
#include "engine/base/SystemLanguage.h"
#include "engine/net/Reachability.h"
#include "engine/ui/Label.h"
#include "framework/BvDebug.h"
#include "framework/GlobalContext.h"
#include "framework/SceneObjectApi.h"
#include "game/terms/WeakDevice.h"
#include "game/texts/LanguageHelper.h"
#include "game/texts/LocalizationCultureInfo.h"
#include "game/texts/LocalizationSettingsManager.h"

namespace game {
namespace {

using engine::SystemLanguage;
using framework::BvDebug;

constexpr std::string_view kPreference = "LocalizationHelper.CurrentLanguage";
constexpr float kSecondsToNextTry = 30;

// Of the languages that the system itself can't tell, the game has some.
std::string FindDeviceLanguage() {
  const SystemLanguage language = engine::FindSystemLanguage(engine::Device::Current().locale);
  if (language != SystemLanguage::Unknown && language != SystemLanguage::Finnish) {
    return engine::EnumText(language);
  }
  const std::string code = LanguageHelper::Instance().GetLanguageCode();
  if (code == "fil" || code == "tl" || LanguageHelper::Instance().GetISO3Language() == "fil")
    return "Filipino";
  if (language == SystemLanguage::Finnish) return "Finnish";
  return code == "ms" ? "Malay" : std::string(LocalizationHelper::DEFAULT_LANGUAGE);
}

std::string Unescape(std::string_view field) {
  return engine::Replace(engine::Replace(field, "\\n", "\n"), "<br>", "\n");
}

}  // namespace

void LocalizationHelper::Initialize() {
  const std::string chosen = engine::Preferences::GetText(kPreference);
  SetCurrentLanguage(chosen.empty() ? FindDeviceLanguage() : chosen);
}

void LocalizationHelper::SetCurrentLanguage(const std::string& name) {
  const std::string text = ReadCsvText();
  currentLanguage = name;
  UpdateCsv(text, name);
  if (std::ranges::find(availableLanguageList, name) == availableLanguageList.end()) {
    currentLanguage = DEFAULT_LANGUAGE;
    UpdateCsv(text, DEFAULT_LANGUAGE);
  }
  engine::Preferences::SetText(kPreference, currentLanguage);
  engine::Label::SetLanguage(LocalizationCultureInfo::GetCurrentCountryCode());
  if (auto* manager = LocalizationSettingsManager::Instance()) {
    manager->ChangeLocalizationSettings(currentLanguage);
  }
}

std::string LocalizationHelper::ReadCsvText() const {
  if (remoteLocalizationTextAsset) {
    BvDebug::Log("Use Remote Localization");
    return *remoteLocalizationTextAsset;
  }
  BvDebug::Log("Use Local Localization");
  for (const auto& file : {framework::GlobalContext::Environment().localizationCsvFile,
                           framework::EnvironmentVariables().localizationCsvFile}) {
    try {
      return engine::Content::Read(file);
    } catch (const engine::ContentError&) {
      BvDebug::LogErrorFormat("Localization", "localizationCsvFile: there is no file \"{0}\"", file);
    }
  }
  return {};
}

void LocalizationHelper::UpdateCsv(const std::string& text, std::string_view language) {
  availableLanguageList.clear();
  translateTable.clear();
  const auto rows = engine::ReadCsv(text);
  if (!rows) BvDebug::LogError("Localization", rows.Reason());
  if (!rows || rows->empty()) return;

  const auto& header = rows->front().fields;
  for (const std::string& name : header | std::views::drop(1)) {
    const bool isKnown = std::ranges::find(availableLanguageList, name) != availableLanguageList.end();
    if (!name.empty() && !isKnown) availableLanguageList.push_back(name);
  }
  const auto column = static_cast<size_t>(std::ranges::find(header, language) - header.begin());
  if (column == 0 || column == header.size()) return;
  for (const engine::CsvRecord& row : *rows | std::views::drop(1)) {
    const std::string& key = row.fields[0];
    const auto cell = [&](size_t i) { return i < row.fields.size() ? Unescape(row.fields[i]) : ""; };
    std::string translated = cell(column);
    if (translated.empty()) {
      BvDebug::LogErrorFormat("", "Localization error, language = {0}, key = {1}", language, key);
      translated = cell(1);
    }
    translateTable[key] = std::move(translated);
  }
}

void LocalizationHelper::LoadRemoteLocalizationAsset() {
  if (WeakDevice::Is()) return;
  if (!engine::IsOnline()) {
    ReloadRemoteLocalization();
    return;
  }
  engine::Assets::Load<std::string>(
      {"localization"}, {this, [this](const engine::Loaded<std::string>& csv) { OnRemoteAsset(csv); }});
}

void LocalizationHelper::OnRemoteAsset(const engine::Loaded<std::string>& csv) {
  if (csv->empty()) {
    ReloadRemoteLocalization();
    return;
  }
  if (const auto rows = engine::ReadCsv(*csv); !rows) {
    BvDebug::LogError("Localization", rows.Reason());
    return;
  }
  const bool isNew = *csv != ReadCsvText();
  remoteLocalizationTextAsset = csv;
  if (isNew) SetCurrentLanguage(currentLanguage);
}

void LocalizationHelper::ReloadRemoteLocalization() {
  framework::SceneObjectApi::DelayCallback(framework::GlobalContext::Instance(), kSecondsToNextTry,
                                           [this] { LoadRemoteLocalizationAsset(); });
}

}  // namespace game
