#include "game/progression/UnlockPlot.h"

#include "engine/base/PerRun.h"

namespace game {
namespace {

const engine::Registered<UnlockPlot> registered;

}  // namespace

engine::FieldList<UnlockPlot> UnlockPlot::Fields() {
  return engine::Fields<&UnlockPlot::GroundPicImage, &UnlockPlot::GourndPic_Normal,
                        &UnlockPlot::GourndPic_NoMoney, &UnlockPlot::shakingAnimator, &UnlockPlot::panel,
                        &UnlockPlot::plotPic, &UnlockPlot::reqText, &UnlockPlot::nameText,
                        &UnlockPlot::guideArrowTransform, &UnlockPlot::needMoreCashPanel,
                        &UnlockPlot::moneyIconObj, &UnlockPlot::rvIconObj, &UnlockPlot::rvTicketIconObj,
                        &UnlockPlot::gemIconObj, &UnlockPlot::energyIconObj, &UnlockPlot::rvFill,
                        &UnlockPlot::hallpointCanvas, &UnlockPlot::hallPointText>();
}

std::vector<UnlockPlot*> UnlockPlot::UnlockPlots() {
  return {};
}

void UnlockPlot::Init(const std::string&, bool) {}
void UnlockPlot::UpdateUIInfo() {}
void UnlockPlot::UpdateRequireText() {}
void UnlockPlot::OnUnlockNodeByMoney() {}
void UnlockPlot::OnUnlockNodeByEnergy() {}
void UnlockPlot::ReturnNodeToPoolAfterPaid() {}
void UnlockPlot::OnLeaveScene() {}
void UnlockPlot::ReturnToPool() {}
void UnlockPlot::ReturnGuideArrowToPool() {}
void UnlockPlot::OnEnabled() {}
void UnlockPlot::OnDisabled() {}
void UnlockPlot::OnAreaEntered(engine::Body&) {}
void UnlockPlot::OnAreaLeft(engine::Body&) {}
void UnlockPlot::OnPause(bool) {}
void UnlockPlot::OnQuit() {}
void UnlockPlot::UpdateHeaderText() {}
void UnlockPlot::UpdateRvCountText() {}
void UnlockPlot::InitBattlePassUI() {}
void UnlockPlot::ResetFill() {}
void UnlockPlot::StartPayByMoney() {}
void UnlockPlot::EndPayByMoney() {}
void UnlockPlot::EndPayByEnergy() {}
void UnlockPlot::UnlockByMeetRequirement() {}
void UnlockPlot::SendBuyNodeEvent() {}

}  // namespace game
