#include "game/ads/films/Film.h"

#include "engine/base/Number.h"
#include "game/ads/films/FilmAnimator.h"

namespace game {
namespace {

const engine::Registered<Film> registeredFilm;
const engine::Registered<FilmAnimator> registeredFilmAnimator;

}  // namespace

engine::FieldList<Film> Film::Fields() {
  return engine::Fields<&Film::camera, &Film::sounds, &Film::store, &Film::slogan>();
}

engine::HandlerList Film::Handlers() {
  return engine::Handlers<&Film::Act, &Film::Hear>();
}

float Film::Seconds() const {
  const auto* action = Find<FilmAnimator>();
  return action ? action->LengthOf() : 0;
}

void Film::Act(const std::string& deed) {
  const size_t colon = std::min(deed.find(':'), deed.size());
  const engine::SceneObject* object = Owner().FindChild(deed.substr(0, colon));
  auto* actor = object ? object->Find<FilmAnimator>() : nullptr;
  if (!actor) throw std::invalid_argument("nobody in " + Owner().Name + " can do \"" + deed + "\"");
  const std::string what = deed.substr(std::min(colon + 1, deed.size()));
  const size_t sign = what.find('=');
  if (sign == std::string::npos) return actor->SetTrigger(what);
  actor->SetFloat(what.substr(0, sign), engine::ParseNumber<float>(what.substr(sign + 1)).value_or(0));
}

void Film::Hear(const std::string& sound) {
  if (sounds) sounds->PlayOnce(engine::SoundClip(sound));
}

}  // namespace game
