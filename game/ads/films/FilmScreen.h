#pragma once

#include "engine/scene/Assets.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/ads/Standstill.h"
#include "game/ads/films/Film.h"
#include "platform/ads/MobileAds.h"

namespace game {

// Shows the films that stand in for advertisements: over everything, with the seconds that are left and a way
// out. Each time it is another one.
class FilmScreen : public engine::Component {
 public:
  engine::Ref<engine::Image> picture;
  engine::Ref<engine::SceneObject> counter;
  engine::Ref<engine::Label> counterText;
  engine::Ref<engine::SceneObject> rewardIcon;
  engine::Ref<engine::SceneObject> earnedIcon;
  engine::Ref<engine::Button> closeButton;
  engine::Ref<engine::SceneObject> title;  // at the end
  engine::Ref<engine::Label> storeText;
  engine::Ref<engine::Label> sloganText;

  static engine::FieldList<FilmScreen> Fields();
  static engine::HandlerList Handlers() { return engine::Handlers<&FilmScreen::Close>(); }

  static void Show(const platform::MobileAds::Film& shown);
  // The names of all that there are.
  static std::vector<std::string> Films();

  void Close();

  void OnUpdate() override;
  void OnDestroyed() override;

 private:
  void Begin(const platform::MobileAds::Film& shown, const std::string& name);
  void Play(const engine::Template& film);
  void ShowCounter();

  platform::MobileAds::Film shown_{};
  engine::Ref<Film> film_;
  double seconds_ = 0;
  double passed_ = 0;
  std::shared_ptr<const Standstill> standstill_;
  bool isEarned_ = false;
  bool isOver_ = false;
};

}  // namespace game
