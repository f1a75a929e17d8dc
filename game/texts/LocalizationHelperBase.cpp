#include "game/texts/LocalizationHelperBase.h"

#include "framework/BvDebug.h"
#include "game/texts/LocalizationHelper.h"

namespace game {

std::string LocalizationHelperBase::GetText(std::string_view key) {
  const std::string* text = LocalizationHelper::Instance().translateTable.Find(key);
  return text ? *text : "";
}

bool LocalizationHelperBase::HasText(std::string_view key) {
  return LocalizationHelper::Instance().translateTable.Contains(key);
}

const std::string& LocalizationHelperBase::CurrentLanguage() {
  return LocalizationHelper::Instance().currentLanguage;
}

BvLanguage LocalizationHelperBase::GetCurrentBvLanguage() {
  return engine::ParseEnum<BvLanguage>(CurrentLanguage()).value_or(BvLanguage::English);
}

void LocalizationHelperBase::SetCurrentLanguage(BvLanguage language) {
  LocalizationHelper::Instance().SetCurrentLanguage(engine::EnumText(language));
}

const std::vector<std::string>& LocalizationHelperBase::AvailableLanguageList() {
  return LocalizationHelper::Instance().availableLanguageList;
}

bool LocalizationHelperBase::IsReversingWord() {
  return GetCurrentBvLanguage() == BvLanguage::Arabic;
}

void LocalizationHelperBase::LogWrongText(std::string_view key, std::string_view reason) {
  framework::BvDebug::LogErrorFormat("Localization", "language = {0}, key = {1}: {2}", CurrentLanguage(), key,
                                     reason);
}

}  // namespace game
