#include "game/wallet/PlayerCurrencyUIs.h"

#include "game/save/SaveDataManager.h"

namespace game {
namespace {

const engine::Registered<MoneyUI> registeredMoney;
const engine::Registered<GemUI> registeredGem;
const engine::Registered<RvTicketUI> registeredRvTicket;
const engine::Registered<NanoTokenUI> registeredNanoToken;

}  // namespace

int MoneyUI::PresentAmount() const {
  return SaveDataManager::Instance().CurrentMoney();
}

int GemUI::PresentAmount() const {
  return SaveDataManager::Instance().CurrentGem();
}

int RvTicketUI::PresentAmount() const {
  return SaveDataManager::Instance().CurrentRvTicket();
}

int NanoTokenUI::PresentAmount() const {
  return SaveDataManager::Instance().CurrentNanoToken();
}

}  // namespace game
