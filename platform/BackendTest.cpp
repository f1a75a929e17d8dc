/*
 * Sends requests straight to a Backend's handler, with no network between. Post gives the raw
 * status and body, while Ask signs the form first and boils the reply down to its result or its
 * error code. Each test has a scratch folder and a fake clock of its own, and looks at the files
 * in that folder as well as at the replies.
 */
#include <gtest/gtest.h>

#include "engine/base/Clock.h"
#include "engine/base/Files.h"
#include "engine/base/Folders.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/base/PerRun.h"
#include "platform/Backend.h"
#include "platform/FormSignature.h"

namespace platform {
namespace {

using engine::Value;
using Fields = engine::Http::Fields;

class BackendTest : public testing::Test {
 protected:
  // This body runs before the members are destroyed, so the backend, the clock and the folder
  // still exist while the statics are reset.
  ~BackendTest() override { engine::ResetStatics(); }

  static Fields Sign(Fields form, const std::string& key = "secret") {
    // Has to be there before the hash is made, because FindSender takes out only "hash" before it
    // signs the form again.
    form["publicKey"] = "public";
    form["hash"] = SignForm(form, key);
    return form;
  }
  // The status and the body.
  std::pair<int, std::string> Post(const std::string& path, const Fields& form) {
    engine::HttpQuery query("POST", path, {});
    query.fields = form;
    engine::HttpAnswer answer;
    backend->Handler()(query, answer);
    return {answer.GetContent()->status, answer.GetContent()->body};
  }
  Value Ask(const std::string& path, const Fields& form) {
    const auto [status, body] = Post(path, Sign(form));
    // Holds for ordinary refusals too, as their status is 200 by default. One with another status,
    // such as the 403 of a bad signature, has to be tested with Post.
    EXPECT_EQ(status, 200);
    const Value reply = *engine::ReadJson(body);
    return reply["error"].IsNone() ? reply["result"] : reply["error"]["code"];
  }
  // The order matters: setup takes its path from folders, and backend is made from setup. They go
  // in reverse, so the backend is gone before its folder and the clock.
  engine::ScratchFolders folders;
  engine::FakeClock clock;
  const Backend::Setup setup{.folder = folders.Path(), .apps = {{"app", "public", "secret"}}};
  std::optional<Backend> backend{setup};
};

TEST_F(BackendTest, AnswersOnlyWhoSignsWithAKnownKey) {
  const Fields form{{"appName", "app"}, {"uid", "u"}};
  EXPECT_EQ(Post("/credit/redeemCredits", Sign(form)).first, 200);
  EXPECT_EQ(Post("/credit/redeemCredits", form).first, 403);
  // The public key is a known one here, but the hash is made with the wrong private key.
  EXPECT_EQ(Post("/credit/redeemCredits", Sign(form, "guess")).first, 403);
  Fields changed = Sign(form);
  // Changed after signing, so the hash no longer fits the fields.
  changed["uid"] = "somebody else";
  EXPECT_EQ(Post("/credit/redeemCredits", changed).first, 403);
  // Answered without a signature. The text can be compared whole because the fake clock stands
  // still.
  EXPECT_EQ(Post("/time/getServerSideTimestamp", {}).second, "timestamp=1704110400;;;");
  // The form is signed properly, so only the path can be the reason.
  EXPECT_EQ(Post("/nowhere", Sign(form)).first, 404);
}

TEST_F(BackendTest, KeepsAccountsAndWhatTheyStore) {
  const Fields device{{"udid", "phone"}, {"password", "p"}, {"name", "Guest"}, {"userGlobalData", ""}};
  Fields wrong = device;
  wrong["password"] = "q";
  EXPECT_EQ(Ask("/auth/loginWithUdid", device), Value("noAccount"));
  const Value id = Ask("/auth/createWithUdid", device)["bvUserId"];
  // Creating again with the same password gives the same account, not a second one.
  EXPECT_EQ(Ask("/auth/createWithUdid", device)["bvUserId"], id);
  EXPECT_EQ(Ask("/auth/createWithUdid", wrong), Value("wrongPassword"));
  EXPECT_EQ(Ask("/auth/loginWithUdid", wrong), Value("wrongPassword"));

  const Value login = Ask("/auth/loginWithUdid", device);
  EXPECT_EQ(login["bvUserId"], id);
  // One form serves both reading and storing. "bvUserId" says who asks and "getDataForbvUserId"
  // whose data he wants, here his own.
  Fields save{{"bvUserId", id.Format()},   {"authToken", login["token"].Format()},
              {"type", "p:saveData"},      {"getDataForbvUserId", id.Format()},
              {"userDataS3", "{\"a\":1}"}, {"isFriends", "1"}};
  EXPECT_TRUE(Ask("/share/getUserShareData", save).Items().empty());
  // Rules out only a failed login; that the data was really stored shows in the read after the
  // restart.
  EXPECT_NE(Ask("/share/updateUserShareDataLarge", save), Value("noLogin"));
  // A new backend on the same folder, so the login and the data that the next request needs must
  // come from the files.
  backend.emplace(setup);
  EXPECT_EQ(Ask("/share/getUserShareData", save)[0]["userDataS3"], Value("{\"a\":1}"));
  Fields stranger = save;
  // The login is still valid, but the id is another's and would lead to a different path if it
  // were put into a file name. With the same text as the caller's own id, the login itself fails.
  stranger["getDataForbvUserId"] = "../accounts";
  EXPECT_EQ(Ask("/share/getUserShareData", stranger), Value("denied"));
  stranger["bvUserId"] = "../accounts";
  EXPECT_EQ(Ask("/share/getUserShareData", stranger), Value("noLogin"));

  // Nothing on the disk lets anybody in.
  const std::string kept = engine::Files::ReadText(backend->PathOf("accounts.json"));
  // The token was accepted after the restart, yet the file doesn't hold it in readable form.
  EXPECT_EQ(kept.find(login["token"].Format()), std::string::npos);
  // After 31 days the token is refused, but the account remains. Deleting it below takes the
  // device's id and password, not the token.
  clock.Advance(engine::TimeSpan::FromDays(31));
  EXPECT_EQ(Ask("/share/getUserShareData", save), Value("noLogin"));
  Ask("/auth/deleteWithUdid", device);
  EXPECT_EQ(Ask("/auth/loginWithUdid", device), Value("noAccount"));
}

// Browsers may fetch a page before anybody has asked for it.
TEST_F(BackendTest, ForgetsAPlayerWhenHePressesTheButtonOfItsPage) {
  const auto create = [&](const char* device) {
    return Ask("/auth/createWithUdid",
               {{"udid", device}, {"password", "p"}, {"name", "Guest"}, {"userGlobalData", ""}})["bvUserId"];
  };
  // The tablet's player is there to show that nothing of his is lost with the phone's.
  const Value own = create("phone"), other = create("tablet");
  backend->Write("shared-" + own.Format(), Value::Map{{"p:saveData", "{}"}});
  backend->Write("birthdates", Value::Map{{"phone", 1}, {"tablet", 2}});
  const Value credit = Value::Map{{"uid", "tablet"}, {"type", "gem"}};
  backend->Write("credits", Value::List{Value::Map{{"uid", "phone"}, {"claimed", "1"}}, credit});
  // Has "phone" as a name but belongs to the tablet, so a plain search of the line for the device
  // would delete too much.
  const std::string others = R"({"device_uuid":"tablet","name":"phone"})"
                             "\n";
  // The phone's events stand before and after the other one, once under "device_uuid" and once
  // under "uid"; both have to go.
  engine::Files::Write(backend->PathOf("events.jsonl"), R"({"device_uuid":"phone"})"
                                                        "\n" +
                                                            others +
                                                            R"({"type":"log","uid":"phone"})"
                                                            "\n");
  const auto visit = [&](const char* method) {
    engine::HttpAnswer answer;
    backend->Handler()({method, "/datadeletionrequest.php?device=Android&deviceId=phone", {}}, answer);
    return answer.GetContent()->status;
  };
  // A GET shows the page and leaves the account alone; only the POST deletes.
  EXPECT_EQ(visit("GET"), 200);
  EXPECT_FALSE(backend->Read("accounts")[own.Format()].IsNone());
  EXPECT_EQ(visit("POST"), 200);
  EXPECT_TRUE(backend->Read("accounts")[own.Format()].IsNone());
  EXPECT_TRUE(backend->Read("shared-" + own.Format()).IsNone());
  EXPECT_FALSE(backend->Read("accounts")[other.Format()].IsNone());
  EXPECT_EQ(backend->Read("birthdates"), Value(Value::Map{{"tablet", 2}}));
  EXPECT_EQ(backend->Read("credits"), Value(Value::List{credit}));
  // Compared as text, so the line that stays must be unchanged down to its line break.
  EXPECT_EQ(engine::Files::ReadText(backend->PathOf("events.jsonl")), others);
}

TEST_F(BackendTest, ReadsNoMoreThanItShould) {
  // 1000 bytes are more than the 256 that BackendForm::Get takes by default.
  EXPECT_EQ(Ask("/credit/redeemCredits", {{"uid", std::string(1000, 'u')}}), Value("tooLong"));
  EXPECT_EQ(Ask("/credit/redeemCredits", {}), Value("missing"));
}

// They are edited by hand, and whoever did finds the file beside its place, and its name in the log.
TEST_F(BackendTest, SetsAsideWhatItCantUse) {
  const Fields account{{"udid", "phone"}, {"password", "p"}, {"name", ""}, {"userGlobalData", ""}};
  const Fields score{{"uid", "phone"}, {"name", "P"}, {"stageNum", "1"}, {"score", "5"}, {"tag", "{}"}};
  const Fields gifts{{"uid", "phone"}};
  // Each case pairs a file's content with a request that needs the file. The contents go from
  // broken or empty JSON to a wrong outer type and then to a wrong type further in, such as the 5
  // where a player's entry belongs. The forms are held by reference, so they must outlive the
  // cases.
  const struct {
    const char* file;
    const char* content;
    const char* path;
    const Fields& form;
  } cases[] = {{"credits.json", "[{", "/credit/redeemCredits", gifts},
               {"credits.json", "", "/credit/redeemCredits", gifts},
               {"credits.json", R"({"uid": "phone"})", "/credit/redeemCredits", gifts},
               {"credits.json", R"(["gems"])", "/credit/redeemCredits", gifts},
               {"accounts.json", "[]", "/auth/createWithUdid", account},
               {"accounts.json", R"({"a": "phone"})", "/auth/createWithUdid", account},
               {"scores.json", R"("none")", "/score/addScore", score},
               {"scores.json", R"({"app/1": []})", "/score/addScore", score},
               {"scores.json", R"({"app/1": {"since": "May"}})", "/score/addScore", score},
               {"scores.json", R"({"app/1": {"players": {"phone": 5}}})", "/score/addScore", score},
               {"updates.json", R"({"app": 5})", "/flight/getData", gifts}};
  for (const auto& [file, content, path, form] : cases) {
    SCOPED_TRACE(std::string(file) + ": " + content);
    // New for each case, so a file name found in it can't come from an earlier one.
    const engine::LogCapture log;
    engine::Files::Write(backend->PathOf(file), content);
    EXPECT_EQ(Post(path, Sign(form)).first, 200);
    EXPECT_NE(log.Text().find(file), std::string::npos);
    EXPECT_TRUE(engine::Files::IsFile(backend->PathOf(std::string(file) + ".damaged")));
    // Several cases damage the same file; one left here would let the next case pass without
    // setting anything aside.
    engine::Files::Delete(backend->PathOf(std::string(file) + ".damaged"));
  }
}

}  // namespace
}  // namespace platform
