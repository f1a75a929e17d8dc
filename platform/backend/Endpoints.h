#pragma once

#include "platform/Backend.h"

namespace platform {

// Everything that the backend answers, by subject. A new one is a file beside these, with a function that
// adds its endpoints, and its name in the list of Backend's constructor:
//
//   std::string AddWish(Backend& backend, const BackendForm& form) {
//     Value wishes = backend.Read("wishes");
//     ...
//     backend.Write("wishes", wishes);
//     return Backend::Ok(Value::Map());
//   }
//   void AddWishes(Backend& backend) { backend.Add("/wish/addWish", &AddWish); }
//
// The paths are those of framework/deployment/local.settings.
void AddClock(Backend& backend);
void AddAccounts(Backend& backend);
void AddSharedData(Backend& backend);
void AddCredits(Backend& backend);
void AddConfiguration(Backend& backend);
void AddConfigurationPage(Backend& backend);
void AddAnalytics(Backend& backend);
void AddScores(Backend& backend);
void AddPages(Backend& backend);

// The tables as games get them. Raises a Refusal when there are none.
std::string ReadConfiguration(const Backend& backend);

// What games have said of the player of a device, and when it was first heard of.
void ForgetAnalytics(Backend& backend, const std::string& device);
// What he was given by hand.
void ForgetCredits(Backend& backend, const std::string& device);

// The account that the form's "bvUserId" and "authToken" belong to. Raises a Refusal when there is none, or
// when its login is over.
const std::string& RequireLogin(const Backend& backend, const BackendForm& form);

}  // namespace platform
