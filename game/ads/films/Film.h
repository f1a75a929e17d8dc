#pragma once

#include <string>

#include "engine/picture/Camera.h"
#include "engine/sound/SoundSource.h"
#include "game/terms/MapName.h"

namespace game {

// A short film that advertises one of the town's stores. What happens in it stands in the motion file beside
// its template: its only clip, with what the actors do and what is heard at which moment.
//
//   at 2.4 call Act Baker:Cheer            a parameter of his own motion file
//   at 2.6 call Act Baker:MoveState=1
//   at 3 call Hear pop
class Film : public engine::Component {
 public:
  engine::Ref<engine::Camera> camera;
  engine::Ref<engine::SoundSource> sounds;
  MapName store = MapName::None;
  std::string slogan;  // the key of its text

  static engine::FieldList<Film> Fields();
  static engine::HandlerList Handlers();

  float Seconds() const;

  void Act(const std::string& deed);
  void Hear(const std::string& sound);
};

}  // namespace game
