#include "game/services/CmpConsentSyncPlugin.h"

#include "framework/BvDebug.h"
#include "framework/GlobalContext.h"
#include "framework/SceneObjectApi.h"
#include "framework/UtilityApi.h"
#include "platform/AndroidBridge.h"

namespace game {
namespace {

constexpr const char* kCmpConsentSyncPlugin = "com.brimvel.CmpConsentSyncPlugin";
constexpr float WAIT_SEC = 3;

// Hears that the identifier is set; what it is, nobody here has to know.
class CmpConsentSyncReciever : public engine::Component {
 public:
  static engine::FieldList<CmpConsentSyncReciever> Fields() { return {}; }
  static engine::HandlerList Handlers() { return engine::Handlers<&CmpConsentSyncReciever::OnConsentSync>(); }

  void OnConsentSync(std::string /*appSetId*/) {
    CmpConsentSyncPlugin::Instance().OnSetConsentSyncIdentifierComplete();
  }
};

}  // namespace

void CmpConsentSyncPlugin::Initialize() {
  framework::GlobalContext::Instance()->ReceiverAnchor().Add<CmpConsentSyncReciever>();
}

void CmpConsentSyncPlugin::SetConsentSyncIdentifier(std::function<void()> callback) {
  finishCallback = std::move(callback);
  const auto plugin = platform::AndroidBridge::FindClass(kCmpConsentSyncPlugin);
  if (!plugin) {
    framework::BvDebug::LogError("CmpConsentSyncPlugin.SetConsentSyncIdentifier: Plugin=null");
    return OnSetConsentSyncIdentifierComplete();
  }
  using Plugin = CmpConsentSyncPlugin;
  framework::SceneObjectApi::DelayCallback(
      framework::GlobalContext::Instance(), WAIT_SEC,
      engine::Callback<>::To<&Plugin::OnSetConsentSyncIdentifierComplete>(this));
  plugin->Call("setConsentSyncIdentifier");
}

void CmpConsentSyncPlugin::OnSetConsentSyncIdentifierComplete() {
  framework::UtilityApi::SafeCallback(finishCallback);
}

}  // namespace game
