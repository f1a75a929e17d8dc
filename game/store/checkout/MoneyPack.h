#pragma once

#include "game/store/checkout/MoneyGroup.h"

namespace engine {
class Label;
}

namespace game {

class CashRegister;
class FoodCounter;

// The cash on the table of a register or a counter. It is there again after a restart, under its key.
class MoneyPack : public MoneyGroup {
 public:
  // ---- set in the content
  engine::Ref<FoodCounter> foodCounter;  // one of them, or none
  engine::Ref<CashRegister> cashRegister;
  float animateThingInterval = 0.05f;  // between two bills that are laid down
  int valuePerMoneyItem = 1;
  // Where it stands for a moment what a customer has just paid; optional.
  engine::Ref<engine::SceneObject> gain;
  engine::Ref<engine::Label> gainText;

  static engine::FieldList<MoneyPack> Fields();

  // ---- set by the station that owns it, before InitTableMoney
  std::string Key;
  std::string RegisterItemName;
  bool IsCashRegister = true;  // what is taken counts for the daily quests

  int OnTableMoney() const { return onTableMoney; }
  // As it was left.
  void InitTableMoney();
  void InitSetMoneyOnTable(int totalMoney);
  // A customer has paid: it counts at once, and is laid down bill by bill. The station starts the task.
  engine::FrameTask SetMoneyOnTableForResources(int moneyReceived, bool isPlayerInteract,
                                                bool isInsidePlayerView);

  int CustomerNum() const override;
  std::string ItemName() const override { return RegisterItemName; }
  void TakeMoneyFromStack(int moneyAmount) override;

 private:
  void Remember() const;
  void ShowGain(int money);

  int onTableMoney = 0;
};

}  // namespace game
