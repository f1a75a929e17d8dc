#include "platform/backend/Endpoints.h"

// "credits": [{"appName", "uid", "type", "amount", "metaData", "claimed"}], what players are given by hand;
// the last two may be left out.

namespace platform {
namespace {

using engine::Value;

// The device never says that it has taken a credit, so each is handed out once.
std::string Redeem(Backend& backend, const BackendForm& form) {
  const std::string& uid = form.Get("uid");
  const Value credits = backend.Read("credits");
  Value::List rest;
  Value::List redeemed;
  for (Value credit : credits.Items()) {
    if (credit["appName"].Format() == form.app && credit["uid"].Format() == uid &&
        credit["claimed"].Format() != "1") {
      redeemed.push_back(Value::Map{{"appName", form.app},
                                    {"uid", uid},
                                    {"claimed", "0"},
                                    {"type", credit["type"].Format()},
                                    {"amount", credit["amount"].Format()},
                                    {"metaData", credit["metaData"].Format()}});
      credit["claimed"] = "1";
    }
    rest.push_back(std::move(credit));
  }
  if (!redeemed.empty()) backend.Write("credits", rest);
  return Backend::Ok(redeemed);
}

}  // namespace

void AddCredits(Backend& backend) {
  backend.Add("/credit/redeemCredits", &Redeem);
}

}  // namespace platform
