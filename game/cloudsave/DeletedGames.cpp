#include "game/cloudsave/DeletedGames.h"

#include "engine/base/Log.h"
#include "engine/base/ObjectJson.h"
#include "engine/base/Preferences.h"
#include "framework/SaveKeys.h"

namespace game {
namespace {

constexpr std::string_view kDeletedGames = "DeletedGames";

}  // namespace

std::string DeletedGames::GameOf(const framework::SaveData& save) {
  const engine::DateTime time = save.GetDateTime(framework::SaveKeys::FIRST_LAUNCH_DATE_TIME, {});
  return time.Ticks() > 0 ? std::to_string(time.Ticks())
                          : save.GetString(framework::SaveKeys::FIRST_LAUNCH_TIME, "");
}

DeletedGames::DeletedGames() {
  const std::string text = engine::Preferences::GetText(kDeletedGames);
  try {
    if (!text.empty()) engine::FromJson(text, times_);
  } catch (const std::exception& failure) {
    engine::Log::Exception(failure);
  }
}

void DeletedGames::Note(const framework::SaveData& save, engine::DateTime time) {
  const std::string game = GameOf(save);
  if (!game.empty() || times_.empty()) times_[game] = time;  // else it has been deleted already
  Keep();
}

void DeletedGames::Forget(const framework::SaveData& save) {
  if (times_.Remove(GameOf(save))) Keep();
}

bool DeletedGames::Has(const framework::SaveData& copy, engine::DateTime savedTime) const {
  const engine::DateTime* time = times_.Find(GameOf(copy));
  return time && copy.CanDeserialize() && savedTime <= *time;
}

void DeletedGames::Keep() const {
  engine::Preferences::SetText(kDeletedGames, engine::ToJson(times_));
  engine::Preferences::Flush();
}

}  // namespace game
