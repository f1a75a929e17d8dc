#include "game/stage/TextUrlOpen.h"

#include "framework/EventCenter.h"
#include "game/stage/StageEvents.h"
#include "game/texts/PackedPage.h"

namespace game {
namespace {

const engine::Registered<TextUrlOpen> registeredTextUrlOpen;

}  // namespace

void TextUrlOpen::OnCreated() {
  text = Find<engine::Label>();
  if (text) text->TakesTouches = true;
}

void TextUrlOpen::OnClicked(const engine::Touch& touch) {
  const std::string address = text ? text->FindLink(touch.position) : "";
  if (address.empty()) return;
  PackedPage::Open(address);
  framework::EventCenter::PostEvent(OnClickUrlEvent{.Url = address});
}

}  // namespace game
