/*
 * Answers two addresses with whole HTML pages: one lists links to other games out of a configured
 * table, the other offers to delete what is stored for a device and does so on a POST. Both build
 * a fragment, escape the variable text in it and hand it to one function that puts it into the
 * common frame and sends it. Deletion works straight on the backend's stored values, so it has to
 * follow the layout in which accounts, shared data and scores are kept.
 */
#include "engine/base/Json.h"
#include "engine/base/Text.h"
#include "engine/base/Url.h"
#include "platform/backend/Endpoints.h"

// Pages for browsers, to which the game leads its player.

namespace platform {
namespace {

using engine::HttpAnswer;
using engine::HttpQuery;
using engine::Value;
using Row = engine::OrderedMap<std::string, std::string>;

std::string Escape(const std::string& text) {
  // The ampersand goes first, or the one in a fresh "&lt;" would be escaped again into "&amp;lt;".
  std::string safe = engine::Replace(text, "&", "&amp;");
  safe = engine::Replace(safe, "<", "&lt;");
  return engine::Replace(safe, "\"", "&quot;");
}

// Both texts go in unescaped, since the content is markup; callers escape what varies.
void Show(const HttpAnswer& answer, const std::string& title, const std::string& content) {
  constexpr std::string_view kLooks =
      "body{margin:0;min-height:100vh;display:grid;place-items:center;background:#a9de6b;color:#4a3b45;"
      "font:500 1.2rem/1.5 Quicksand,Nunito,system-ui,sans-serif}"
      "main{max-width:30rem;margin:1.5rem;padding:1rem 2rem 2rem;background:#fff9f0;border-radius:2.5rem}"
      "a,button{display:block;margin-top:1rem;padding:.8rem "
      "1.4rem;border:0;border-radius:1.4rem;font:inherit;"
      "color:inherit;background:#f4eadf;text-decoration:none}";
  answer.Send({.type = "text/html; charset=utf-8",
               .body = "<!doctype html><html lang=\"en\"><head><meta charset=\"utf-8\">"
                       "<meta name=\"viewport\" content=\"width=device-width, initial-scale=1\"><title>" +
                       title + "</title><style>" + std::string(kLooks) + "</style></head><body><main><h1>" +
                       title + "</h1>" + content + "</main></body></html>"});
}

// ---- the maker's other games, which the configuration lists

Row ReadRow(const std::string& text) {
  Row row;
  for (const std::string_view cell : engine::Split(text, ';', engine::EmptyParts::Drop)) {
    // Only the first equals sign divides, so "clickUrl=a?b=c" gives "a?b=c"; a cell without one is
    // skipped.
    const size_t end = cell.find('=');
    if (end != std::string_view::npos) row[std::string(cell.substr(0, end))] = cell.substr(end + 1);
  }
  return row;
}

std::string Describe(Row game) {
  // A tagline that begins with a dash counts as none and takes its line break with it.
  const std::string words = game["tagline"].starts_with('-') ? "" : "<br>" + Escape(game["tagline"]);
  // Decoding comes before escaping: the other way round, "%22" would turn into a quote that ends
  // the attribute.
  return "<a href=\"" + Escape(engine::PercentDecode(game["clickUrl"])) + "\"><b>" + Escape(game["title"]) +
         "</b>" + words + "</a>";
}

void ShowGames(const Backend& backend, const HttpAnswer& answer) {
  const auto& tables = backend.GetSetup().crossPromotion;
  // Without a source, or with text that can't be read as JSON, no rows are found and the page says
  // that there are none.
  const auto content = engine::ReadJson(tables ? tables() : "{}");
  std::string games;
  if (const auto* rows = content ? (*content)["result"]["summaryData"].As<Value::List>() : nullptr) {
    for (const Value& row : *rows) games += Describe(ReadRow(row["dataValue"].Format()));
  }
  Show(answer, "More games", games.empty() ? "<p>There are no others yet.</p>" : games);
}

// ---- all that is kept of a player

void Forget(Backend& backend, const std::string& device) {
  Value accounts = backend.Read("accounts");
  std::vector<std::string> own;
  // Accounts are keyed by ID and hold the device as "udid", so the matches are gathered first and
  // removed afterwards, not while the map is being walked.
  for (const auto& [id, account] : accounts.Members()) {
    if (account["udid"] == Value(device)) own.push_back(id);
  }
  for (const std::string& id : own) {
    accounts.As<Value::Map>()->Remove(id);
    backend.Forget("shared-" + id);
  }
  if (!own.empty()) backend.Write("accounts", accounts);

  Value scores = backend.Read("scores");
  std::vector<std::string> boards;
  for (const auto& [board, content] : scores.Members()) boards.push_back(board);
  // Players are keyed by the device itself here; a board without a map of them is passed over.
  for (const std::string& board : boards) {
    if (auto* players = scores[board]["players"].As<Value::Map>()) players->Remove(device);
  }
  if (!boards.empty()) backend.Write("scores", scores);
  ForgetCredits(backend, device);
  ForgetAnalytics(backend, device);
}

// A look at the page deletes nothing: browsers fetch pages before anybody has asked for them.
void ShowDeletion(Backend& backend, const HttpQuery& query, const HttpAnswer& answer) {
  const std::string* device = query.fields.Find("deviceId");
  if (!device || device->empty()) throw Refusal("missing", "\"deviceId\" is missing", 400);
  if (query.method == "POST") {
    Forget(backend, *device);
    return Show(
        answer, "It is gone",
        "<p>Your account, the copy of your stores, your place in the rankings, presents that still "
        "waited for you, and what the game has told about you were deleted.</p>"
        "<p>What is on your device stays there until you choose “Delete data” in the game’s settings. "
        "If you play on, you get a new account.</p>");
  }
  // The form names no address, so the browser posts to this same page, and the hidden field
  // carries the device along.
  Show(answer, "Delete my account",
       "<p>This deletes your account, the copy of your stores that is kept here, your place in the "
       "rankings, presents that still wait for you, and what the game has told about you. "
       "Nobody can bring them back.</p><form "
       "method=\"post\"><input type=\"hidden\" "
       "name=\"deviceId\" value=\"" +
           Escape(*device) + "\"><button>Delete all of it</button></form>");
}

}  // namespace

void AddPages(Backend& backend) {
  backend.AddRaw("/moreGames2/moregames.php",
                 [&backend](const HttpQuery&, const HttpAnswer& answer) { ShowGames(backend, answer); });
  backend.AddRaw("/datadeletionrequest.php", [&backend](const HttpQuery& query, const HttpAnswer& answer) {
    ShowDeletion(backend, query, answer);
  });
}

}  // namespace platform
