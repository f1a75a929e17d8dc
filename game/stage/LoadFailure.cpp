#include "game/stage/LoadFailure.h"

#include "framework/AlertViewHelper.h"
#include "game/texts/LocalizationHelperBase.h"

namespace game {
namespace {

// The texts themselves may be what is missing.
std::string TextOr(std::string_view key, const char* english) {
  const std::string text = LocalizationHelperBase::GetText(key);
  return text.empty() ? english : text;
}

void Show(const std::string& message, const std::string& button, engine::Callback<> callback) {
  framework::AlertViewHelper::Instance().ShowAlertView(TextOr("LoadFailedTitle", "Something is missing"),
                                                       message, button, std::move(callback));
}

}  // namespace

void LoadFailure::OfferRetry(engine::Callback<> retry) {
  Show(TextOr("LoadFailedRetry", "This part of the town could not be loaded."),
       TextOr("TryAgain", "Try again"), std::move(retry));
}

void LoadFailure::Tell(engine::Callback<> goOn) {
  Show(TextOr("LoadFailedGoOn", "This could not be opened. You can play on."), TextOr("Ok", "OK"),
       std::move(goOn));
}

}  // namespace game
