#pragma once

#include <memory>

#include "engine/base/OrderedMap.h"
#include "engine/scene/Assets.h"
#include "framework/Singleton.h"
#include "game/texts/LocalizationHelperBase.h"

namespace game {

// Chooses the player's language and keeps its texts; LocalizationHelperBase answers for them.
class LocalizationHelper : public framework::Singleton<LocalizationHelper>, public LocalizationHelperBase {
 public:
  // Another table of texts may have been published since the game was; it is used as soon as it has come.
  void LoadRemoteLocalizationAsset();

  using LocalizationHelperBase::SetCurrentLanguage;
  // By its name. English for one that has no texts.
  void SetCurrentLanguage(const std::string& name);

  const engine::OrderedMap<std::string, std::string>& GetLanguageTable() const { return translateTable; }

 protected:
  void Initialize() override;

 private:
  friend LocalizationHelperBase;

  void OnRemoteAsset(const engine::Loaded<std::string>& csv);
  void ReloadRemoteLocalization();
  std::string ReadCsvText() const;
  void UpdateCsv(const std::string& text, std::string_view language);

  engine::OrderedMap<std::string, std::string> translateTable;
  std::vector<std::string> availableLanguageList;
  std::string currentLanguage;
  engine::Loaded<std::string> remoteLocalizationTextAsset;
};

}  // namespace game
