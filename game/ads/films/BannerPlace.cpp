#include "game/ads/films/BannerPlace.h"

#include <filesystem>

#include "engine/base/PerRun.h"
#include "engine/scene/Assets.h"
#include "engine/scene/Blueprint.h"
#include "engine/scene/Content.h"
#include "engine/scene/Facts.h"
#include "engine/scene/World.h"
#include "game/save/PlayerPrefsProperties.h"

namespace game {
namespace {

const engine::Registered<BannerPlace> registeredBannerPlace;

// Each session begins with another one.
std::string PageOf(int number) {
  const std::vector<std::string> pages = engine::Content::List("templates/banners", ".template");
  const size_t next = static_cast<size_t>(PlayerPrefsProperties::SessionCount() + number) % pages.size();
  return std::filesystem::path(pages[next]).stem().string();
}

struct Banner {
  Banner() {
    engine::Facts::Add("banner", [this] { return isShown ? PageOf(number) : "none"; });
  }

  bool isShown = false;
  int number = 0;  // of those shown in this run
};
engine::PerRun<Banner> banner;

}  // namespace

void BannerPlace::Show(bool isShown) {
  banner->isShown = isShown;
  if (isShown) ++banner->number;
  engine::World::Visit<BannerPlace>([](BannerPlace& place) { place.Turn(); });
}

void BannerPlace::Turn() {
  const int wanted = banner->isShown ? banner->number : 0;
  if (std::exchange(number_, wanted) == wanted) return;
  if (page_) page_->Destroy();
  if (wanted == 0) return;
  const auto place = [this, wanted](const engine::Template& page) {
    if (number_ == wanted) page_ = &page->Copy(&Owner());
  };
  engine::Assets::Load(engine::TemplateRef{"banners/" + PageOf(wanted)}, {this, place});
}

}  // namespace game
