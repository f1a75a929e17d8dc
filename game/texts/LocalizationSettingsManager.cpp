#include "game/texts/LocalizationSettingsManager.h"

#include "framework/EventCenter.h"
#include "framework/SceneObjectApi.h"
#include "game/texts/LocalizationHelperBase.h"
#include "game/texts/TextsEvents.h"

namespace game {
namespace {

using Settings = engine::AssetForm<LocalizationSettings>;

const engine::Registered<LocalizationSettingsManager> registeredLocalizationSettingsManager;
engine::PerRun<engine::Ref<LocalizationSettingsManager>> instance;

constexpr float kSecondsToNextTry = 1;

std::string KeyOf(std::string_view language) {
  return "languages/" + std::string(language);
}

}  // namespace

LocalizationSettingsManager* LocalizationSettingsManager::Instance() {
  return instance->Get();
}

// The language may have been chosen long ago, by the first text that somebody asked for.
void LocalizationSettingsManager::OnCreated() {
  const std::string language = LocalizationHelperBase::CurrentLanguage();
  *instance = this;
  ChangeLocalizationSettings(language);
}

void LocalizationSettingsManager::ChangeLocalizationSettings(const std::string& language) {
  StopLoadingCurrentSetting();
  loading.Key =
      KeyOf(Settings::Exists(KeyOf(language)) ? language : LocalizationHelperBase::DEFAULT_LANGUAGE);
  Load();
}

void LocalizationSettingsManager::Load() {
  engine::Assets::Load(
      loading, {this, [this](const engine::Loaded<LocalizationSettings>& settings) { OnLoaded(settings); },
                [this] {
                  engine::Assets::Release(loading);
                  retry =
                      framework::SceneObjectApi::DelayCallback(this, kSecondsToNextTry, [this] { Load(); });
                }});
}

void LocalizationSettingsManager::StopLoadingCurrentSetting() {
  if (retry) {
    StopTask(retry);
  } else if (loading) {
    engine::Assets::Release(loading);
  }
}

void LocalizationSettingsManager::OnLoaded(const engine::Loaded<LocalizationSettings>& settings) {
  currentLocalizationSetting = settings;
  framework::EventCenter::PostEvent<LocalizationUpdateEvent>();
}

}  // namespace game
