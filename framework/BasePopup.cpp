/*
 * Creates popups from templates, and on a button press runs its callback before hiding the popup.
 */
#include "framework/BasePopup.h"

#include "engine/scene/Blueprint.h"
#include "framework/BvDebug.h"

namespace framework {

void BasePopup::InitAction(std::function<void()> acceptAction, std::function<void()> cancelAction,
                           std::function<void()> closeAction) {
  acceptAction_ = std::move(acceptAction);
  cancelAction_ = std::move(cancelAction);
  closeAction_ = std::move(closeAction);
}

BasePopup* BasePopup::CreatePopup(const std::string& templateName) {
  engine::SceneObject& object = engine::Blueprint::GetTemplate(templateName)->Copy();
  auto* popup = object.Find<BasePopup>();
  if (popup) {
    // The popup names its own parent, so it has to be found in the copy first.
    object.SetParent(popup->GetParentTransform(), false);
  } else {
    BvDebug::LogError("The template " + templateName + " is no popup");
    // Otherwise the useless copy would stay in the scene.
    object.Destroy();
  }
  return popup;
}

void BasePopup::Close(const std::function<void()>& action) {
  if (action) action();
  HidePopup();
}

void BasePopup::HidePopup() {
  Owner().SetActive(false);
  // Without the flag the popup stays in the scene, merely inactive.
  if (onHideAutoDestroy) Owner().Destroy();
}

}  // namespace framework
