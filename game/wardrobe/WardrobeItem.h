#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/ui/Icon.h"
#include "game/terms/CurrencyType.h"
#include "game/terms/CustomizeType.h"

namespace game {

struct CustomizeItemData;

// A hat, an outfit or a pet: all that others ask about one, how they give it to the player, and how he puts
// it on.
//
//   const WardrobeItem cat{CustomizeType::Pet, 0};
//   picture->Show(cat.Picture());
//   if (!cat.IsOwned()) cat.Give();
//
// 999 stands for no hat, and for no pet.
struct WardrobeItem {
  static constexpr int kNone = 999;

  CustomizeType Type = CustomizeType::Invalid;
  int Id = kNone;

  static WardrobeItem Of(const CustomizeItemData& data);
  // What the player has chosen, whether he can be seen now or not.
  static WardrobeItem Worn(CustomizeType type);
  // All that the game has of a kind, the rarest first.
  static std::vector<WardrobeItem> All(CustomizeType type);
  // Something is his, and he hasn't looked at it yet.
  static bool IsAnyNew();

  // A table may speak of things that only a later version can show. They are neither sold nor given.
  bool IsKnown() const;
  // None where there is no such thing.
  std::shared_ptr<const CustomizeItemData> Data() const;
  engine::IconRef Picture() const;
  std::string Name() const;     // in the player's language
  std::string LogName() const;  // "CowboyBrown"; "NoHat" and "none"
  std::string LogType() const;  // "head", "outfit" or "pet"
  // It makes something better: a pet does always, the others where the game has that.
  bool HasPerk() const;

  bool IsOwned() const;
  void Give() const;
  // Tells the analytics that he has got it, from where, and what it took.
  void LogUnlock(const std::string& method, CurrencyType currency = CurrencyType::Invalid,
                 int price = 0) const;
  bool IsNew() const;
  void MarkSeen() const;
  // At once, and in every store from now on.
  void PutOn() const;

  bool operator==(const WardrobeItem&) const = default;

 private:
  std::string Rarity() const;
};

}  // namespace game
