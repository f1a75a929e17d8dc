#pragma once

#include <functional>
#include <string>

#include "engine/scene/Component.h"

namespace framework {

// The plainest popup: three buttons, each with its callback, all of which hide it. The game's own popups have
// a richer base.
class BasePopup : public engine::Component {
 public:
  bool onHideAutoDestroy = false;

  static engine::FieldList<BasePopup> Fields() { return engine::Fields<&BasePopup::onHideAutoDestroy>(); }
  static engine::HandlerList Handlers() {
    return engine::Handlers<&BasePopup::OnClickAccept, &BasePopup::OnClickCancel, &BasePopup::OnClickClose>();
  }

  virtual void InitAction(std::function<void()> acceptAction, std::function<void()> cancelAction,
                          std::function<void()> closeAction);
  virtual void OnClickAccept() { Close(acceptAction_); }
  virtual void OnClickCancel() { Close(cancelAction_); }
  virtual void OnClickClose() { Close(closeAction_); }

  // A new popup from the template of that name, below the object that the popup itself names. None when the
  // template is no popup.
  static BasePopup* CreatePopup(const std::string& templateName);

 protected:
  virtual engine::SceneObject* GetParentTransform() = 0;
  virtual void HidePopup();

 private:
  void Close(const std::function<void()>& action);

  std::function<void()> acceptAction_;
  std::function<void()> cancelAction_;
  std::function<void()> closeAction_;
};

}  // namespace framework
