/*
 * Picks one of several other games to promote in the scene and leads to its store page.
 * InitCrossPromo first gathers the games that aren't installed, OnCreated chooses among them, and
 * OnStart shows the picture of the choice. OnTriggerDecisionPopup then asks the player, and
 * GoStorepage opens the page. The choice is kept for the whole run, beyond a single manager.
 */
#include "game/popups/CrossPromoManager.h"

#include "engine/base/Clock.h"
#include "engine/base/Random.h"
#include "engine/base/Url.h"
#include "framework/CorvexApi.h"
#include "game/popups/UIManager.h"
#include "game/tables/GameConfigTable.h"
#include "game/terms/DecisionType.h"
#include "game/texts/LocalizationHelperBase.h"
#include "platform/Browser.h"

namespace game {
namespace {

const engine::Registered<CrossPromoManager> registeredCrossPromoManager;

struct Game {
  const char* id;
  const char* name;
  std::string (*storePage)();
};
// The place in this table also picks the picture in promoSpriteRefs, so both must keep the same
// order.
const std::vector<Game> appNames{
    {"com.brimvel.wrenfold", "Wrenfold", [] { return std::string(GameConfigTable::WrenfoldStoreURL()); }},
    {"com.brimvel.tumblecrest", "Tumblecrest",
     [] { return std::string(GameConfigTable::TumblecrestStoreURL()); }},
    {"com.brimvel.glimmerkeys2", "Glimmerkeys 2",
     [] { return std::string(GameConfigTable::Glimmerkeys2StoreURL()); }},
};

struct State {
  bool isInit = false;
  std::vector<size_t> availableApps;  // by their places in the table
  size_t shown = 0;                   // of those
  bool wasShown = false;
};
engine::PerRun<State> state;

// Goes through two lists: with games 0 and 2 available and shown at 1, the result is 2. It throws
// when none is available, so callers ask HasPromoableData first.
size_t ShownGame() {
  return state->availableApps.at(state->shown);
}

}  // namespace

engine::FieldList<CrossPromoManager> CrossPromoManager::Fields() {
  using C = CrossPromoManager;
  return engine::Fields<&C::promoSpriteRefs, &C::promoSpriteRenderer, &C::crossPromoPlot>();
}

void CrossPromoManager::InitCrossPromo() {
  // Runs once per run, so a game installed later stays among the available ones. It has to come
  // before OnCreated, which otherwise finds nothing to choose from.
  if (std::exchange(state->isInit, true)) return;
  for (size_t i = 0; i < appNames.size(); ++i) {
    if (!framework::CorvexApi::Instance().IsAppInstalled(appNames[i].id)) state->availableApps.push_back(i);
  }
}

bool CrossPromoManager::HasPromoableData() {
  return !state->availableApps.empty();
}

void CrossPromoManager::OnCreated() {
  MonoInstance::OnCreated();
  if (!HasPromoableData()) return;
  const size_t count = state->availableApps.size();
  // The first manager of a run starts at a random game and later ones move on by one. With three
  // games, 2 is followed by 0.
  if (std::exchange(state->wasShown, true)) {
    state->shown = (state->shown + 1) % count;
  } else {  // the game's own dice are for what the player can win
    engine::Random dice(static_cast<uint64_t>(engine::Clock::UtcNow().Ticks()));
    state->shown = static_cast<size_t>(dice.Range(0, static_cast<int>(count)));
  }
}

void CrossPromoManager::OnStart() {
  // With nothing to promote the renderer is left as it is.
  if (HasPromoableData()) promoSpriteRenderer->Show(promoSpriteRefs.at(ShownGame()).text);
}

void CrossPromoManager::SetPlotPosition(const glm::vec3& position) {
  crossPromoPlot->SetLocalPosition(position);
}

void CrossPromoManager::OnTriggerDecisionPopup() {
  if (!HasPromoableData() || !UIManager::Instance()) return;
  UIManager::Instance()->OpenDecisionPopup(
      LocalizationHelperBase::FormatText("CrossPromoGoStore", appNames[ShownGame()].name),
      DecisionType::GoCrossPromoStore);
}

void CrossPromoManager::GoStorepage() {
  // The address is read from the config at the moment of the call and percent-decoded before the
  // browser gets it.
  if (HasPromoableData()) platform::Browser::Open(engine::PercentDecode(appNames[ShownGame()].storePage()));
}

}  // namespace game
