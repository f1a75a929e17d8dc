#pragma once

#include "game/save/StateProperties.h"
#include "game/wardrobe/WardrobeUi.h"

namespace game {

// The player in any clothes, in an image of the interface.
//
//   mirror->InitPlayer(PlayerPrefsProperties::SelectedHatId(), PlayerPrefsProperties::SelectedOutfitId());
//   mirror->ChangePose(true);
class WardrobePlayerUi : public WardrobeUi {
 public:
  static auto Fields() { return WardrobeUi::Fields() + engine::NoFields<WardrobePlayerUi>(); }

  // Also to change his clothes: what he wears already stays. The callback comes once he is dressed, unless he
  // has been asked for others meanwhile.
  void InitPlayer(int headId, int outfitId, engine::Callback<> callback = {});
  // Another pose each time, or none.
  void ChangePose(bool isPosing);
};

}  // namespace game
