#include "game/hud/WayOnUI.h"

#include "engine/scene/Facts.h"
#include "framework/EventCenter.h"
#include "game/popups/PopupEvents.h"
#include "game/store/building/InGameDataManager.h"
#include "game/texts/Wording.h"

namespace game {
namespace {

const engine::Registered<WayOnUI> registeredWayOnUI;

constexpr double kSecondsBetweenLooks = 0.5;

}  // namespace

engine::FieldList<WayOnUI> WayOnUI::Fields() {
  return engine::Fields<&WayOnUI::panel, &WayOnUI::storePicture, &WayOnUI::wordsText, &WayOnUI::animator>();
}

void WayOnUI::OnEnabled() {
  engine::Facts::Add("way_on", *this, [this] { return engine::EnumText(way_.GetKind()); });
  StartTask(Watch());
}

engine::FrameTask WayOnUI::Watch() {
  for (;; co_await engine::Seconds(kSecondsBetweenLooks)) {
    if (!InGameDataManager::Instance()) continue;  // there is no store yet, nor its picture
    const bool isNew = std::exchange(way_, WayOn::Find()) != way_;
    panel->SetActive(way_.GetKind() != WayOn::Kind::None);
    if (panel->IsActive() && isNew) Show();
  }
}

void WayOnUI::Show() {
  storePicture->Show(InGameDataManager::Instance()->GetStoreImage(way_.Store()));
  Wording::Put(*wordsText, [way = way_] { return way.Words(); });
  animator->SetBool("IsCalling", way_.GetKind() != WayOn::Kind::MoreStores);
}

void WayOnUI::Follow() {
  framework::EventCenter::PostEvent<OnUIInteractEvent>();
  way_.Follow();
}

}  // namespace game
