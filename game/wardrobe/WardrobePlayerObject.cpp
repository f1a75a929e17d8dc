/*
 * Dresses a copy of the player in a hat and an outfit that load separately, and reports once
 * neither is still on its way. Each arrival leads to CheckIfDressed, so the later one sets off the
 * callback. The hat sits on the outfit, so it is taken off before the outfit changes and put on
 * the new one.
 */
#include "game/wardrobe/WardrobePlayerObject.h"

#include "framework/UtilityApi.h"
#include "game/wardrobe/HatLoader.h"
#include "game/wardrobe/OutfitConfigTable.h"
#include "game/wardrobe/OutfitLoader.h"

namespace game {
namespace {

const engine::Registered<WardrobePlayerObject> registeredWardrobePlayerObject;

}  // namespace

engine::FieldList<WardrobePlayerObject> WardrobePlayerObject::Fields() {
  return WardrobeObject::Fields() +
         engine::Fields<&WardrobePlayerObject::hatLoader, &WardrobePlayerObject::outfitLoader>();
}

void WardrobePlayerObject::InitPlayer(int headId, int outfitId, engine::Callback<> callback) {
  // Emptied first, so that a loader that answers at once in the calls below sets off neither the
  // old callback nor the new one too early.
  whenDressed_ = {};
  SetOutFit(outfitId);
  hatLoader->SetHat(headId, engine::Callback<>::To<&WardrobePlayerObject::CheckIfDressed>(this));
  whenDressed_ = std::move(callback);
  // When both are there already, no loader may answer any more, so the check is made here too.
  CheckIfDressed();
}

void WardrobePlayerObject::SetOutFit(int id) {
  // An id without a row leaves him in the clothes he has.
  if (outfitLoader->IsWorn(id) || !OutfitConfigTable::Instance().GetOutfitData(id)) return;
  hatLoader->Owner().SetParent(&Owner());  // so that it doesn't go with the head
  outfitLoader->SetOutfit(id, {this, [this](CharacterOutFit* outfit) {
                                 // Without an outfit the hat stays on this object, and the check
                                 // still runs, so that the callback isn't held up.
                                 if (outfit) hatLoader->SitOn(*outfit);
                                 CheckIfDressed();
                               }});
}

void WardrobePlayerObject::CheckIfDressed() {
  if (!hatLoader->IsComing() && !outfitLoader->IsComing()) framework::UtilityApi::SafeCallback(whenDressed_);
}

void WardrobePlayerObject::ChangePose(bool isPosing) {
  // He can't pose before an outfit with an animation controller is there; the request is dropped,
  // not kept.
  const CharacterOutFit* outfit = outfitLoader->CharacterOutFit();
  if (!outfit || !outfit->AnimationController) return;
  isPosing ? outfit->AnimationController->DoRandomPose() : outfit->AnimationController->ResetPose();
}

}  // namespace game
