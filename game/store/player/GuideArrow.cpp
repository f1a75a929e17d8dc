#include "game/store/player/GuideArrow.h"

#include <algorithm>
#include <limits>

#include "engine/picture/Camera.h"
#include "engine/picture/Model.h"
#include "engine/scene/Frame.h"
#include "engine/ui/Clearing.h"
#include "engine/walk/Area.h"
#include "engine/walk/Body.h"
#include "engine/walk/NextCorner.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/store/checkout/CashRegister.h"
#include "game/store/goods/InHandItemsController.h"
#include "game/store/goods/ItemArea.h"
#include "game/store/goods/ResourceProcesserHandler.h"
#include "game/store/player/MainPlayerController.h"
#include "game/store/player/Waymark.h"
#include "game/store/stations/FoodProcessor.h"
#include "game/store/stations/GoodsTaker.h"
#include "game/store/stations/ResourceProcessor.h"

namespace game {
namespace {

// Not what lies below the buttons or past the edge, even if a corner of it looks out.
bool IsSeen(const engine::Visual& target) {
  constexpr float kReach = 0.05f;   // around it, as a part of the picture's width
  constexpr float kHidden = 0.35f;  // the player himself leaves more than that
  const engine::Camera* camera = engine::Camera::Main();
  if (!camera || !target.IsOnScreen()) return false;
  const glm::vec2 spot(camera->ToScreen(target.Owner().Position()));
  const engine::Region picture{{0, 0}, camera->PictureSize()};
  const float reach = kReach * picture.max.x;
  return picture.Contains(spot) && engine::Clearing::Openness({spot - reach, spot + reach}) > kHidden;
}

// What one sees behind a wall still has to be found.
bool IsAroundCorner(const glm::vec3& place, const glm::vec3& player) {
  constexpr float kShortDetour = 4;
  return engine::WalkingDistance(player, place) > 1.5f * glm::distance(player, place) + kShortDetour;
}

}  // namespace

void GuideArrow::SetTarget(engine::Visual* target) {
  ShowTargetsArrow(true);  // somebody else may use it next
  if (target != target_.Get() && !aside_) HideWaymark();
  target_ = target;
  if (!target) {
    isArrowTargetVisible = false;
  } else if (!visibilityFrameTask) {
    player_.StartTask(visibilityFrameTask, WatchTarget());
  }
  player_.StartTask(UpdateSoon());
}

engine::FrameTask GuideArrow::UpdateSoon() {
  co_await engine::Frames(5);
  UpdateArrow();
}

// Only what two looks in a row agree on counts, so that the arrow doesn't flicker at the edge of the screen.
engine::FrameTask GuideArrow::WatchTarget() {
  bool wasSeen = false;
  bool isAroundCorner = false;
  double nextSearch = 0;  // for the way there, which takes longer than a look
  while (target_) {
    const bool isOnScreen = aside_ || IsSeen(*target_);
    if (isOnScreen && !aside_ && engine::Frame::IsForEyes() && engine::Time::Now() >= nextSearch) {
      constexpr double kSecondsBetweenSearches = 0.25;
      nextSearch = engine::Time::Now() + kSecondsBetweenSearches;
      isAroundCorner = IsAroundCorner(target_->Owner().Position(), player_.Owner().Position());
    }
    const bool isSeen = isOnScreen && (aside_ || !isAroundCorner);
    if (isSeen == wasSeen) isArrowTargetVisible = isSeen;
    wasSeen = isSeen;
    if (!asideFrameTask) UpdateArrow();  // also while he stands, for he may have bought something there
    co_await engine::NextFrame();
  }
}

void GuideArrow::FollowPlayer() {
  if (!updateFrameTask) player_.StartTask(updateFrameTask, UpdateWhileHeWalks());
}

engine::FrameTask GuideArrow::UpdateWhileHeWalks() {
  while (player_.IsMoving() || player_.IsAutoPathing()) {
    if (!asideFrameTask) UpdateArrow();
    co_await engine::NextFrame();
  }
}

void GuideArrow::LeadWithGoodsTo(engine::SceneObject& place) {
  LeadAside(place, {});
  isAdvice_ = false;
}

void GuideArrow::ShowWhereGoodsBelong(engine::SceneObject& place) {
  LeadAside(place, {});
  isAdvice_ = true;
}

void GuideArrow::HintAt(engine::SceneObject& place, double seconds) {
  if (!IsLedAside() || asideEnd_) LeadAside(place, engine::Time::Now() + seconds);
}

void GuideArrow::EndHint(const engine::SceneObject& place) {
  if (aside_.Get() == &place && asideEnd_) EndLead();
}

void GuideArrow::EndAdvice() {
  if (aside_ && isAdvice_ && !asideEnd_) EndLead();
}

// What lies ahead on the way there would point to somewhere else now.
void GuideArrow::EndLead() {
  aside_ = {};
  HideWaymark();
}

void GuideArrow::LeadAside(engine::SceneObject& place, std::optional<double> end) {
  asideEnd_ = end;
  if (aside_.Get() != &place) {
    lastTrade_ = engine::Time::Now();
    strayed_ = 0;
    nearest_ = std::numeric_limits<float>::max();
    carriedNum_ = player_.GetInHandItemNum();
    hasTraded_ = false;
    lastRoom_.reset();
    HideWaymark();
  }
  aside_ = &place;
  if (!asideFrameTask) player_.StartTask(asideFrameTask, WatchAside());
}

void GuideArrow::HideWaymark() const {
  if (player_.waymark) player_.waymark->Hide();
}

// Also while he stands, for that is how he unloads. The others leave the arrow to it meanwhile, since every
// look searches for a way.
engine::FrameTask GuideArrow::WatchAside() {
  while (IsLedAside()) {
    NoticeWhereHeGoes();
    UpdateArrow();
    co_await engine::NextFrame();
  }
  UpdateArrow();
}

// A hint doesn't end while he comes nearer.
void GuideArrow::NoticeWhereHeGoes() {
  constexpr double kSecondsMore = 1;
  const float distance = glm::distance(aside_->Position(), player_.Owner().Position());
  const bool isNearer = distance < nearest_;
  if (player_.IsMoving() && !isNearer) strayed_ += engine::Time::Delta();
  if (asideEnd_ && player_.IsMoving() && isNearer) {
    asideEnd_ = std::max(*asideEnd_, engine::Time::Now() + kSecondsMore);
  }
  nearest_ = std::min(nearest_, distance);
  if (!player_.IsMoving() || player_.IsGettingAhead()) lastStep_ = engine::Time::Now();
}

bool GuideArrow::IsLedAside() {
  if (!aside_) return false;
  const bool isGone = !aside_->IsActive();  // a pad that he has bought meanwhile
  const bool isDone =
      isGone ||
      (asideEnd_ ? HasSeenHint() : HasUnloaded() || HasBeenFilled() || (isAdvice_ && HasOtherPlans()));
  if (isDone) EndLead();
  return !isDone;
}

// Whoever is still given something there needs no other arrow yet.
bool GuideArrow::HasSeenHint() {
  constexpr double kMoment = 0.7;
  const bool isServed = SecondsSinceTrade() < kMoment;
  const bool isOver = engine::Time::Now() > *asideEnd_;
  if (const auto* till = aside_->Find<CashRegister>()) {
    return isOver || (till->IsServed() && !till->IsPlayerServing());
  }
  return StandsThere() ? !isServed : isOver || HasBeenEmptied() || HasNoRoomForIt();
}

// He has filled his arms elsewhere meanwhile, and would get nothing there.
bool GuideArrow::HasNoRoomForIt() const {
  const ResourceProcessor* station = FindStationAt(*aside_);
  const auto* field = aside_->Find<ItemArea>();
  const bool isSource = station && station->HandsOut(field ? field->ItemId() : station->ProduceItemId);
  return isSource && player_.resourceProcesserHandler &&
         player_.resourceProcesserHandler->GetFreeSlotNum() == 0;
}

// Or he would think that he stands wrongly.
bool GuideArrow::IsServingThere() const {
  const auto* till = aside_->Find<CashRegister>();
  return till && till->IsPlayerServing();
}

// Others have fetched what he was to, and the machine has nothing to make more of.
bool GuideArrow::HasBeenEmptied() const {
  const auto* machine = dynamic_cast<const FoodProcessor*>(FindStationAt(*aside_));
  const auto* field = aside_->Find<ItemArea>();
  const bool isForProduct = machine && (!field || field->ItemId() == machine->ProduceItemId);
  return isForProduct && machine->ProducedItemNum() == 0 && !machine->IsAtWork();
}

// Fields of a bar are narrow, and whoever stands behind a shelf still has to go around it: near isn't there.
bool GuideArrow::IsThere() const {
  constexpr float kArrived = 5;
  const glm::vec3 player = player_.Owner().Position();
  const auto* area = aside_->Find<engine::Area>();
  if (!area) return glm::distance(aside_->Position(), player) < kArrived;
  const auto* body = player_.Find<engine::Body>();
  return area->GetFootprint().Measure(engine::OnGround(player)).distance < (body ? body->Radius : 0);
}

// Cash comes to him from further off, and then nothing is left to show. Goods don't, and some stop a step too
// early for them, and wait.
bool GuideArrow::StandsThere() const {
  constexpr float kArmsLength = 1.5f;
  const bool hasField = aside_->Find<engine::Area>();
  const bool isForGoods = aside_->Find<ResourceProcessor>() || aside_->Find<ItemArea>();
  if (hasField && (isForGoods || IsThere())) return IsThere();
  return glm::distance(engine::Area::PlaceFor(*aside_), player_.Owner().Position()) < kArmsLength;
}

bool GuideArrow::IsFollowedAside() const {
  constexpr double kPushing = 0.3;  // some keep steering towards what they stand at
  return aside_ && player_.IsMoving() && engine::Time::Now() <= lastStep_ + kPushing &&
         IsHeadingFor(engine::Area::PlaceFor(*aside_));
}

bool GuideArrow::IsFollowedToPad() const {
  return target_ && player_.IsGettingAhead() && IsHeadingFor(target_->Owner().Position());
}

bool GuideArrow::IsHeadingFor(const glm::vec3& place) const {
  constexpr float kSameWay = 0.7f;
  const glm::vec3 player = player_.Owner().Position();
  glm::vec3 way = engine::NextCorner(player, place) - player;
  way.y = 0;
  return glm::dot(way, player_.Movement()) > kSameWay * glm::length(way);
}

// Whoever goes elsewhere for that long wants no advice, least of all when he can buy the next thing. As long
// as he stands he may still make up his mind.
bool GuideArrow::HasOtherPlans() const {
  constexpr float kLongestDetour = 15;
  constexpr float kLongestDetourWithMoney = 4;
  return !IsThere() && strayed_ > (target_ ? kLongestDetourWithMoney : kLongestDetour);
}

// What nobody takes from him there doesn't hold him for long, nor what is left when he goes on.
bool GuideArrow::HasUnloaded() {
  constexpr double kPatience = 1.5;
  const double seconds = SecondsSinceTrade();
  return carriedNum_ == 0 || (hasTraded_ && !IsThere()) || seconds > kPatience;
}

// Or since he came there.
double GuideArrow::SecondsSinceTrade() {
  const int carriedNum = player_.GetInHandItemNum();
  const bool isTrading = std::exchange(carriedNum_, carriedNum) != carriedNum;
  const bool isThere = IsThere();
  if (isTrading || !isThere) lastTrade_ = engine::Time::Now();
  hasTraded_ |= isTrading && isThere;
  return engine::Time::Now() - lastTrade_;
}

// Others may fill it before he comes. But what is full for a moment only needn't turn the arrow there and
// back. A bin takes all, and says nothing of room.
bool GuideArrow::HasBeenFilled() {
  const auto& hands = *player_.InHandItems();
  for (const int itemId : {hands.GetLastItemType(), hands.GetFirstItemType()}) {
    if (!HasRoomAt(*aside_, itemId)) continue;
    lastRoom_ = engine::Time::Now();
    wantedThere_ = itemId;
    return false;
  }
  const bool hasNothingForIt = hasTraded_ || player_.GetInHandItemNumByType(wantedThere_) == 0;
  const double kMoment = hasNothingForIt ? 0 : 4;
  return lastRoom_ && engine::Time::Now() > *lastRoom_ + kMoment;
}

void GuideArrow::ShowTargetsArrow(bool isShown) const {
  if (target_) target_->SetEnabled(isShown);
}

// The one further ahead, too, for it leads to the same place.
void GuideArrow::Paint(bool isHint) {
  if (std::exchange(isHint_, isHint) == isHint) return;
  const engine::SlotColors colors{{{"arrow", isHint ? "orange" : "yellow"}}};
  engine::SceneObject* ahead = player_.waymark ? &player_.waymark->Owner() : nullptr;
  for (const engine::SceneObject* arrow : {player_.guideArrow.Get(), ahead}) {
    auto* model = arrow ? arrow->FindBelow<engine::Model>(true) : nullptr;
    if (!model) continue;
    model->Colors = colors;
    if (model->GetMesh()) model->Paint(colors);  // or else it comes in them
  }
}

// Around walls: not all of those places lie in the store.
void GuideArrow::Turn(engine::SceneObject& arrow, const glm::vec3& place) const {
  if (!engine::Frame::IsForEyes()) return;  // the way there is searched for each time
  glm::vec3 way = engine::NextCorner(player_.Owner().Position(), place) - player_.playerModel->Position();
  way.y = 0;
  if (glm::dot(way, way) > 1e-6f) arrow.SetForward(way);
}

std::string GuideArrow::Tell() const {
  if (aside_) return aside_->Path();
  return target_ && target_->IsRunning() ? target_->Owner().Path() : "none";
}

void GuideArrow::UpdateArrow() {
  engine::SceneObject* arrow = player_.guideArrow.Get();
  if (!arrow) return;
  const bool isWanted = player_.IsVisible() && PlayerPrefsProperties::EnableTutorialArrow();
  const bool isLedAside = IsLedAside();
  ShowTargetsArrow(!isLedAside);
  if (isLedAside) {
    Turn(*arrow, engine::Area::PlaceFor(*aside_));
    arrow->SetActive(isWanted && !IsServingThere());
    return Paint(asideEnd_.has_value());
  }
  const bool isNeeded = isWanted && target_ && player_.IsShowArrow && !player_.IsStandingAtNextUnlockPlot &&
                        !player_.IsStandingAtStartMoney;
  arrow->SetActive(isNeeded && !isArrowTargetVisible);
  Paint(false);
  if (arrow->IsActiveSelf()) Turn(*arrow, target_->Owner().Position());
}

}  // namespace game
