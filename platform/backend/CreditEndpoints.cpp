#include <algorithm>
#include <array>

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "platform/backend/Endpoints.h"

// "credits": [{"appName", "uid", "type", "amount", "metaData", "claimed"}], what players are given by hand;
// the last two may be left out. The type is one of
//
//   coin gem rvTicket nanoToken        so many of them
//   head outfit pet                    the one whose number in its table is the amount
//   startPack resourcePack noAds       as if he had bought it
//   optOut                             nobody follows him any more

namespace platform {
namespace {

using engine::Value;

constexpr std::array<std::string_view, 11> kTypes{"coin",         "gem",    "rvTicket", "nanoToken",
                                                  "head",         "outfit", "pet",      "startPack",
                                                  "resourcePack", "noAds",  "optOut"};

// One that nobody knows waits until whoever wrote it has mended it.
bool IsKnown(const std::string& type) {
  const bool isKnown = std::ranges::count(kTypes, type) > 0 || engine::ToLower(type) == "optout";
  if (!isKnown) {
    engine::Log::Warning("credits: there is no \"" + type + "\"; there are " + engine::Join(kTypes, " "));
  }
  return isKnown;
}

// The device never says that it has taken a credit, so each is handed out once.
std::string Redeem(Backend& backend, const BackendForm& form) {
  const std::string& uid = form.Get("uid");
  const Value credits = backend.Read("credits");
  Value::List rest;
  Value::List redeemed;
  for (Value credit : credits.Items()) {
    if (credit["appName"].Format() == form.app && credit["uid"].Format() == uid &&
        credit["claimed"].Format() != "1" && IsKnown(credit["type"].Format())) {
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

// What he was given already can't come again: it is handed out from here alone.
void ForgetCredits(Backend& backend, const std::string& device) {
  Value credits = backend.Read("credits");
  auto* list = credits.As<Value::List>();
  const auto isHis = [&device](const Value& credit) { return credit["uid"].Format() == device; };
  if (list && std::erase_if(*list, isHis) > 0) backend.Write("credits", credits);
}

void AddCredits(Backend& backend) {
  backend.Describe("credits", R"([{}])");
  backend.Add("/credit/redeemCredits", &Redeem);
}

}  // namespace platform
