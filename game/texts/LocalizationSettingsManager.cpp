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
  StopTask(retry);
  Load({KeyOf(Settings::Exists(KeyOf(language)) ? language : LocalizationHelperBase::DEFAULT_LANGUAGE)});
}

void LocalizationSettingsManager::Load(const engine::AssetRef<LocalizationSettings>& settings) {
  const auto tryLater = [this, settings] {
    retry = framework::SceneObjectApi::DelayCallback(this, kSecondsToNextTry, [=, this] { Load(settings); });
  };
  loading.Load(settings, {this, [this](const auto& loaded) { OnLoaded(loaded); }, tryLater});
}

void LocalizationSettingsManager::OnLoaded(const engine::Loaded<LocalizationSettings>& settings) {
  currentLocalizationSetting = settings;
  framework::EventCenter::PostEvent<LocalizationUpdateEvent>();
}

}  // namespace game
