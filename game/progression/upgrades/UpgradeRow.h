#pragma once

#include "engine/motion/Animator.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/store/building/InGameDataManager.h"
#include "game/wallet/Purchase.h"

namespace game {

// A row of the upgrade panel: whom it is about, by picture and name, and what all rows do when something is
// bought.
class UpgradeRow : public engine::Component {
 public:
  engine::Ref<engine::Image> portraitImage;
  engine::Ref<engine::Label> portraitName;
  engine::Ref<engine::Animator> portraitAnimator;  // plays "Bump" when something was bought

  static engine::FieldList<UpgradeRow> Fields();

  // While the tutorial is about another row, nothing can be bought here.
  void LockAllButtons(bool isLock);
  // What the player has has changed.
  virtual void CheckAffordable() = 0;
  // He has the money for something that is sold here.
  virtual bool HasAffordable() const = 0;
  virtual bool IsPointedAt() const { return false; }

 protected:
  // Of whoever the row is about.
  virtual engine::IconRef GetPortrait(const InGameDataManager& pictures) const = 0;
  void ShowPortrait();
  void Celebrate();

  // A key, or a key and what it is filled in with, with a comma between them.
  static std::string LocalizedName(const std::string& nameKey);

  bool IsLocked() const { return isLocked_; }
  // For a button with that price on it.
  bool IsOffered(CurrencyType currency, int price) const {
    return !isLocked_ && Wallet::Of(currency).Has(price);
  }

  // From the press of a button to the end of all that it does, nothing else can be pressed.
  static void SetPopupUsable(bool isUsable);
  static engine::Callback<> PopupUsableAgain() { return engine::Callback<>::To<&MakePopupUsable>(); }

  // Lets the player see what has become better, and calls back at the end of it.
  static void ShowUpgraded(engine::SceneObject* target, engine::Callback<> callback);

  // ---- for the analytics
  static void LogSuccess(const std::string& choice);
  static constexpr const char* kLogSource = "upgrade_panel";

 private:
  static void MakePopupUsable() { SetPopupUsable(true); }

  bool isLocked_ = false;
};

}  // namespace game
