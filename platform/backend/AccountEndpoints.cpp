/*
 * Keeps the accounts of the backend, one for each pair of app and device. Create makes an account,
 * Login checks its password and hands out a token, and other endpoints pass that token to
 * RequireLogin to learn whose request it is. Each handler reads the whole "accounts" value,
 * changes its copy and writes it back, so a change that isn't written is lost. Failures leave as a
 * Refusal.
 */
#include "engine/base/Cipher.h"
#include "engine/base/Clock.h"
#include "platform/backend/Endpoints.h"

// "accounts": {ID: {"appName", "udid", "password", "name", "userGlobalData", "token", "expire"}}, where
// password and token are digests.

namespace platform {
namespace {

using engine::Value;

// Thirty days, counted anew from each login; using the token doesn't extend them.
constexpr int64_t kLoginSeconds = 30 * 24 * 3600;
constexpr size_t kMostUserData = 64 * 1024;

std::string Digest(const std::string& id, const std::string& secret) {
  // The id goes in as well, so the same password gives different digests in two accounts. An
  // account's id can therefore never change without making its password and token useless.
  return engine::Sha256(id + secret);
}

// The id of the account that the device has with the app; none when it has none.
const std::string* FindAccount(const Value& accounts, const BackendForm& form) {
  const std::string& udid = form.Get("udid");
  for (const auto& [id, account] : accounts.Members()) {
    // The pointer leads into the caller's accounts and holds only while that value is alive and
    // the entry stays. Login and Delete copy the id before they change anything.
    if (account["appName"] == Value(form.app) && account["udid"] == Value(udid)) return &id;
  }
  return nullptr;
}

// The same, for whoever knows its password.
const std::string& OpenAccount(const Value& accounts, const BackendForm& form) {
  const std::string& password = form.Get("password");
  const std::string* id = FindAccount(accounts, form);
  if (!id) throw Refusal("noAccount", "this device has no account");
  if (accounts[*id]["password"] == Value(Digest(*id, password))) return *id;
  throw Refusal("wrongPassword", "the password is wrong");
}

// A repeated request must carry the right password too: with another one it ends in
// "wrongPassword" and makes no second account.
std::string Create(Backend& backend, const BackendForm& form) {
  Value accounts = backend.Read("accounts");
  // Whoever asks once more, because the first answer was lost, gets the same one.
  if (FindAccount(accounts, form)) return Backend::Ok(Value::Map{{"bvUserId", OpenAccount(accounts, form)}});
  // Needed before the entry is built, because the digest of the password includes it.
  const std::string id = engine::NewGuid();
  accounts[id] = Value::Map{{"appName", form.app},
                            {"udid", form.Get("udid")},
                            {"password", Digest(id, form.Get("password"))},
                            {"name", form.Get("name")},
                            {"userGlobalData", form.Get("userGlobalData", kMostUserData)}};
  backend.Write("accounts", accounts);
  return Backend::Ok(Value::Map{{"bvUserId", id}});
}

std::string Login(Backend& backend, const BackendForm& form) {
  Value accounts = backend.Read("accounts");
  const std::string id = OpenAccount(accounts, form);
  const std::string token = engine::NewGuid();
  Value& account = accounts[id];
  // Only the digest is stored, so the token itself can be told just once, in this reply. It
  // replaces the one before, which ends any earlier login to the account.
  account["token"] = Digest(id, token);
  account["expire"] = engine::Clock::UtcNow().UnixSeconds() + kLoginSeconds;
  backend.Write("accounts", accounts);
  return Backend::Ok(Value::Map{{"bvUserId", id},
                                {"token", token},
                                {"expire", account["expire"]},
                                {"name", account["name"]},
                                {"userGlobalData", account["userGlobalData"]}});
}

std::string Delete(Backend& backend, const BackendForm& form) {
  Value accounts = backend.Read("accounts");
  const std::string id = OpenAccount(accounts, form);
  accounts.As<Value::Map>()->Remove(id);
  backend.Write("accounts", accounts);
  backend.Forget("shared-" + id);
  return Backend::Ok(Value::Map());
}

}  // namespace

// The result refers to the form's own text, not to the accounts read here, so it is valid as long
// as the form is.
const std::string& RequireLogin(const Backend& backend, const BackendForm& form) {
  const std::string& id = form.Get("bvUserId");
  const Value accounts = backend.Read("accounts");
  const Value& account = accounts[id];
  // Null for an account that has never logged in, which is then refused like a wrong token. A
  // login ends in the very second that is stored, since the time must be greater than now.
  const auto* expire = account["expire"].As<int64_t>();
  const bool isLoggedIn = account["token"] == Value(Digest(id, form.Get("authToken"))) && expire &&
                          *expire > engine::Clock::UtcNow().UnixSeconds();
  if (!isLoggedIn) throw Refusal("noLogin", "nobody is logged in with this token");
  return id;
}

void AddAccounts(Backend& backend) {
  backend.Describe("accounts", R"({"*": {}})");
  backend.Add("/auth/createWithUdid", &Create);
  backend.Add("/auth/loginWithUdid", &Login);
  backend.Add("/auth/deleteWithUdid", &Delete);
}

}  // namespace platform
