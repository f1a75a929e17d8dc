#pragma once

#include "engine/scene/Assets.h"
#include "engine/scene/Component.h"
#include "game/texts/LocalizationSettings.h"

namespace game {

// Loads how texts look in the current language, and tells everybody who shows one when that has changed.
class LocalizationSettingsManager : public engine::Component {
 public:
  static engine::FieldList<LocalizationSettingsManager> Fields() { return {}; }

  // None when there is no such component.
  static LocalizationSettingsManager* Instance();

  // From then on there always are some.
  bool IsPreload() const { return currentLocalizationSetting != nullptr; }
  const engine::Loaded<LocalizationSettings>& CurrentLanguageSettings() const {
    return currentLocalizationSetting;
  }

  // Those of that language take the place of the present ones once they are loaded; English ones if it has
  // none of its own.
  void ChangeLocalizationSettings(const std::string& language);

  void OnCreated() override;
  void OnDestroyed() override { StopLoadingCurrentSetting(); }

 private:
  void Load();
  void StopLoadingCurrentSetting();
  void OnLoaded(const engine::Loaded<LocalizationSettings>& settings);

  engine::Loaded<LocalizationSettings> currentLocalizationSetting;
  engine::AssetRef<LocalizationSettings> loading;  // or loaded
  engine::TaskHandle retry;
};

}  // namespace game
