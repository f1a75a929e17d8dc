/*
 * Draws one day's cell in the week of gifts. Refresh asks ComebackGifts for the plain, undoubled
 * gift and for today's index, and sets every picture, text and mark from them; it runs at creation
 * and again on each flight update. Celebrate is called by the popup after a claim and changes only
 * the marks of its own cell.
 */
#include "game/comeback/ComebackReward.h"

#include "engine/base/Text.h"
#include "framework/EventCenter.h"
#include "framework/FlightHelper.h"
#include "game/comeback/ComebackGifts.h"
#include "game/comeback/ComebackRewardConfigTable.h"
#include "game/texts/Wording.h"

namespace game {
namespace {

const engine::Registered<ComebackReward> registeredComebackReward;

// The larger, the better it looks, and the same in every store.
constexpr int kSmallMoney = 300;
constexpr int kMuchMoney = 600;

std::string IconOf(int day, const Income& gift) {
  if (gift.Money == 0) return gift.Tickets > 0 ? "ticket" : "gem";
  // The row's amount decides, not gift.Money: 300 is still "bill", 301 to 600 "bills-two", and 601
  // "bills-three".
  const int money = ComebackRewardConfigTable::GetRewardAmount(std::to_string(day));
  return money > kMuchMoney ? "bills-three" : money > kSmallMoney ? "bills-two" : "bill";
}

}  // namespace

engine::FieldList<ComebackReward> ComebackReward::Fields() {
  using Cell = ComebackReward;
  return engine::Fields<&Cell::dayIndex, &Cell::anim, &Cell::basicBg, &Cell::toClaimBg, &Cell::rewardImage,
                        &Cell::dayText, &Cell::rewardText, &Cell::gemReward, &Cell::gemRewardText,
                        &Cell::hatReward, &Cell::hatImage, &Cell::hatRewardText, &Cell::claimedOverlay>();
}

void ComebackReward::OnCreated() {
  framework::EventCenter::RegisterEvent<framework::OnFlightUpdateEvent, &ComebackReward::Refresh>(this);
  Refresh();
}

void ComebackReward::Refresh() {
  const Income gift = ComebackGifts::Of(dayIndex, false);
  const bool isOnlyGems = gift.Money == 0 && gift.Tickets == 0;
  const int today = ComebackGifts::Today();
  Wording::Put(*dayText, "Day", dayIndex + 1);
  rewardImage->Icon = {IconOf(dayIndex, gift)};
  rewardText->Text = engine::Format("{0:N0}", isOnlyGems ? gift.Gems : gift.Money + gift.Tickets);
  gemReward->SetActive(!isOnlyGems && gift.Gems > 0);
  gemRewardText->Text = "+" + std::to_string(gift.Gems);
  if (hatReward) ShowHat();
  toClaimBg->SetActive(dayIndex == today);
  claimedOverlay->SetActive(dayIndex < today);
}

// Called only where hatReward is set; hatImage and hatRewardText are then used unchecked, so the
// three belong together.
void ComebackReward::ShowHat() {
  hatReward->SetActive(ComebackGifts::HasHat(dayIndex));
  hatImage->Show(ComebackGifts::Hat().Picture());
  Wording::Put(*hatRewardText, [hat = ComebackGifts::Hat()] { return hat.Name(); });
}

// Sets the marks directly, without Refresh: after the seventh gift Today() is 0 again, and Refresh
// would show the whole week as unclaimed.
void ComebackReward::Celebrate() {
  toClaimBg->SetActive(false);
  claimedOverlay->SetActive(true);
  if (anim) anim->Play("Bump");
}

}  // namespace game
