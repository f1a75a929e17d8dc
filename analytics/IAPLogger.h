#pragma once

#include <deque>

#include "analytics/IAPAttributes.h"
#include "analytics/StaticStringGetterBinding.h"
#include "engine/scene/Component.h"

namespace analytics {

// Tells the backend what players buy for money of this world, each purchase once, also across runs. Stands in
// the first scene; Android sends its messages to the object by name.
class IAPLogger : public engine::Component {
 public:
  static constexpr const char* PLUGIN_NAME = "com.brimvel.plugins.iaplogger.IAPLoggerHelper";

  int requestTimeOutInSeconds = 15;
  StaticStringGetterBinding iapSourceGetter;  // where in the game it was bought
  StaticStringGetterBinding tenjinAnalyticsInstallationIdGetter;
  StaticStringGetterBinding optimalIAPListGetter;  // the products that are worth most, with ";" between
  StaticStringGetterBinding currentProductIDGetter;
  StaticStringGetterBinding currentBundleGetter;
  static auto Fields() {
    return engine::Fields<&IAPLogger::requestTimeOutInSeconds, &IAPLogger::iapSourceGetter,
                          &IAPLogger::tenjinAnalyticsInstallationIdGetter, &IAPLogger::optimalIAPListGetter,
                          &IAPLogger::currentProductIDGetter, &IAPLogger::currentBundleGetter>();
  }
  static engine::HandlerList Handlers() {
    return engine::Handlers<&IAPLogger::OnSuccessfulPurchase, &IAPLogger::OnFailedPurchase,
                            &IAPLogger::SaveItemPrice>();
  }

  void OnCreated() override;

  // ---- messages from Android
  void OnSuccessfulPurchase(std::string receipt);
  void OnFailedPurchase(std::string billingResponse);
  // "990000;USD", in millionths, and maybe ";1" for a subscription.
  void SaveItemPrice(std::string answer);

 private:
  // The source or the products may be missing; whoever set them up should know.
  std::string Ask(const StaticStringGetterBinding& binding, std::string_view name) const;
  // Empty when there is none.
  static std::string AskQuietly(const StaticStringGetterBinding& binding);

  engine::FrameTask HandleBacklog();
  engine::FrameTask HandlePurchase(BillingReceipt receipt, std::string signature);
  void AskPrice(const BillingReceipt& receipt);
  void AddBundle(IAPAttributes& attributes) const;
  bool IsOptimalIap(std::string productId) const;
  void LogIAPEvent(std::string_view state, const IAPAttributes& attributes) const;
  void LogIAPEvent(std::string_view state, const IAPAttributes& attributes, bool logAsOptimal) const;

  std::deque<std::string> backlog_;
  engine::TaskHandle handling_;
  ItemPrice price_;
  bool gotPrice_ = false;
  bool isAutoRenewing_ = false;
  std::string analyticsInstallationID_ = "YOU FORGOT TO CALL IAPLogger.SetTenjinAnalyticsInstallationID()";
};

}  // namespace analytics
