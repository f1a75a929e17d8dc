#pragma once

#include "engine/ui/Label.h"
#include "engine/ui/Touch.h"
#include "game/terms/IapPuchaseAnimType.h"

namespace game {

// Celebrates one purchase on the whole screen, see `templates/purchases`. It is over when its motion says so,
// or as soon as the player touches the screen; then what was bought flies to its bars.
class IAPPurchaseAnim : public engine::Component {
 public:
  struct Amounts {
    int money = 0;
    int rvTickets = 0;
    int gems = 0;
  };

  // Where the purchase has nothing of one, it is out of sight.
  engine::Ref<engine::Label> moneyText;
  engine::Ref<engine::Label> gemText;
  engine::Ref<engine::Label> rvTicketText;

  static engine::FieldList<IAPPurchaseAnim> Fields();
  static engine::HandlerList Handlers() { return engine::Handlers<&IAPPurchaseAnim::AnimEndCallBack>(); }

  void PlayAnim(IapPuchaseAnimType purchase, const Amounts& bought);
  void AnimEndCallBack();

  void OnStart() override;

 private:
  void OnTouch(const engine::Touch& touch);

  IapPuchaseAnimType type{};
  Amounts amounts;
};

}  // namespace game
