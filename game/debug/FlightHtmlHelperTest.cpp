/*
 * Checks the table by taking a sample page through HTML and CSV and back, then the helper against
 * a backend made up here and against the game's local one. The tests of the helper call Start()
 * first and run some frames after a request, so that its reply can arrive. The last one plays the
 * browser's part as well: it submits the edited page and looks for the new value in the downloaded
 * configuration.
 */
#include "engine/base/Text.h"
#include "engine/base/Url.h"
#include "framework/FlightHelper.h"
#include "framework/FrameworkTest.h"
#include "framework/LocalBackend.h"
#include "framework/Paths.h"
#include "game/debug/DebugCommand.h"
#include "game/debug/FlightHtmlHelper.h"
#include "platform/Browser.h"

namespace game {
namespace {

// Three columns and four rows, as the backend writes them.
constexpr std::string_view kPage = R"(<html><body>
<form action="https://flights.brimvel.example/viewData.php?type=Prices&sort=" method="get">
<h3>type = {Prices}</h3>
<table border="1"><tr>
<td><a href='?sort=key'>key</a></td>
<td><a href='?sort=price'>price</a></td>
<td><a href='?sort=note'>note</a></td>
</tr>
<td><input type='text' name='Prices===key[]' value='corn'></td>
<td><input type='text' name='Prices===price[]' value='5'></td>
<td><input type='text' name='Prices===note[]' value='the farmer&#39;s'></td>
</tr>
<td><input type='text' name='Prices===key[]' value='eggs'></td>
<td><input type='text' name='Prices===price[]' value='7'></td>
<td><input type='text' name='Prices===note[]' value='{"box": [6, 10]}'></td>
</tr>
<td><input type='text' name='Prices===key[]' value='milk'></td>
<td><input type='text' name='Prices===price[]' value='9'></td>
<td><input type='text' name='Prices===note[]' value='{"cold":1}'></td>
</tr>
<td><input type='text' name='Prices===key[]' value='bread'></td>
<td><input type='text' name='Prices===price[]' value=''></td>
<td><input type='text' name='Prices===note[]' value='soft &amp; warm'></td>
</tr>
</table><br><input type="submit" value="Send">
</form></body></html>)";

FlightHtmlData Read(const std::string& page) {
  FlightHtmlData table;
  table.ParseHtml(page);
  return table;
}

TEST(FlightHtmlData, ATableComesBackFromItsPageAndFromItsCsv) {
  FlightHtmlData table = Read(std::string(kPage));
  EXPECT_EQ(table.TableName(), "Prices");
  // Only the two notes with quotes in them are enclosed. The farmer's mark has become a plain
  // character, and the missing price of bread is left as nothing between two commas.
  EXPECT_EQ(table.ToCsvText(),
            "Prices\nkey,price,note\ncorn,5,the farmer's\neggs,7,\"{\"\"box\"\": [6, 10]}\"\n"
            "milk,9,\"{\"\"cold\"\":1}\"\nbread,,soft & warm\n");
  EXPECT_EQ(*table.FindValueData("milk", "price"), "9");
  // The 5 is a price and not the first value of a row, so it doesn't count as a key.
  EXPECT_EQ(table.FindValueData("5", "price"), nullptr);

  // A copy, since ParseCsv() replaces the table's own rows.
  const auto rows = table.RowDataList();
  ASSERT_TRUE(table.ParseCsv(table.ToCsvText()));
  EXPECT_EQ(table.RowDataList(), rows);
  // A written page has to be readable by the same parser, line for line.
  EXPECT_EQ(Read(table.ToHtmlText()).RowDataList(), rows);
  // The line that ends the table is changed on reading, but what follows on it has to stay.
  EXPECT_NE(table.ToHtmlText().find("<input type=\"submit\" value=\"Send\">"), std::string::npos);
}

TEST(FlightHtmlData, WhatACsvHoldsStaysText) {
  FlightHtmlData table = Read(std::string(kPage));
  const std::string evil = "'><script>alert(1)</script>";
  // The same text serves as table name, column and cells, so each place where the page writes one
  // is tried. It has no comma or double quote and can stand without quotes; the cell with a line
  // break can't.
  ASSERT_TRUE(table.ParseCsv(engine::Format("{0}\nkey,{0}\nline,\"a\n\"\"b\"\"\"\n{0},{0}\n", evil)));
  EXPECT_EQ(table.RowDataList()[0][1], "a\n\"b\"");
  EXPECT_EQ(table.ToHtmlText().find("<script>"), std::string::npos);
  // Compares a second round with the first, so whatever the first wrote has to be read back
  // without loss.
  const std::string csv = table.ToCsvText();
  ASSERT_TRUE(table.ParseCsv(csv));
  EXPECT_EQ(table.ToCsvText(), csv);
}

TEST(FlightHtmlData, OldFilesAreReadAsTheyWereMeant) {
  FlightHtmlData table = Read(std::string(kPage));
  // The rows are, in order: an old value with doubled quotes, a properly enclosed one, an old one
  // that begins with doubled quotes, an enclosed empty one, and a row that is too short.
  ASSERT_TRUE(table.ParseCsv(
      "T\nkey,note\n1,{\"\"cold\"\":1}\n2,\"{\"\"a\"\":1,\"\"b\"\":2}\"\n3,\"\"said\"\"\n4,\"\"\n5\n"));
  const std::vector<std::vector<std::string>> expected{
      {"1", "{\"cold\":1}"}, {"2", "{\"a\":1,\"b\":2}"}, {"3", "\"said\""}, {"4", ""}, {"5", ""}};
  EXPECT_EQ(table.RowDataList(), expected);
}

class FlightHtmlHelperTest : public framework::FrameworkTest {};

TEST_F(FlightHtmlHelperTest, APageIsFetchedSafelyAndOpenedWithTheNewTable) {
  Start();
  FlightHtmlHelper& helper = FlightHtmlHelper::Instance();
  std::vector<bool> answers;
  const auto note = [&](bool isSuccess) { answers.push_back(isSuccess); };
  // This one is refused for its scheme and answered at once. The next is sent, but nothing answers
  // it yet, so both report false.
  helper.StartDownload("http://flights.brimvel.example/viewData.php", note);
  helper.StartDownload("https://flights.brimvel.example/viewData.php", note);
  RunFrames(3);
  EXPECT_EQ(answers, (std::vector{false, false}));
  // Neither attempt left a table, so there is nothing to open.
  EXPECT_FALSE(helper.OpenSubmittableHtml());

  backend = [](const engine::HttpQuery&) { return std::string(kPage); };
  helper.StartDownload("https://flights.brimvel.example/viewData.php?type=Prices", note);
  RunFrames(3);
  // Stops the test here if the page didn't arrive, because the lines below dereference what
  // FindValueData() gives.
  ASSERT_EQ(answers.size(), 3u);
  ASSERT_TRUE(answers.back());
  *helper.FindValueData("corn", "price") = "6";
  std::string opened;
  // Notes the address and reports success, so no real browser is started.
  platform::Browser::SetOpener([&](const std::string& address) {
    opened = address;
    return true;
  });
  EXPECT_TRUE(helper.OpenSubmittableHtml());
  EXPECT_TRUE(opened.starts_with("file:///")) << opened;
  EXPECT_TRUE(helper.SaveCsv(framework::Paths::DocumentsDirectory(), "prices.csv"));
  EXPECT_TRUE(helper.ParseCsv(framework::Paths::DocumentsDirectory(), "prices.csv"));
  EXPECT_EQ(*helper.FindValueData("corn", "price"), "6");
}

// As a browser does it, which sends the page's form.
std::string Submit(const std::string& page) {
  constexpr std::string_view kName = " name=";
  std::string address = "http://127.0.0.1/brimvelFlights/viewData.php?";
  for (size_t at = page.find(kName); at != std::string::npos; at = page.find(kName, at + 1)) {
    // Skips " name=" and the opening quote, so this is the first character of the name.
    const size_t name = at + kName.size() + 1;
    // The 8 are the seven characters of " value=" and the quote after it.
    const size_t value = page.find(" value=", name) + 8;
    // The character before the start is the quote in use, and the text ends at the next one like
    // it. So fields in single and in double quotes are both read.
    const auto take = [&](size_t from) { return page.substr(from, page.find(page[from - 1], from) - from); };
    address += engine::PercentEncode(take(name)) + "=" + engine::PercentEncode(take(value)) + "&";
  }
  return address;
}

TEST_F(FlightHtmlHelperTest, TheBackendOfTheGameShowsATableAndTakesItBack) {
  // Runs before Start(), so that the backend is there when the game begins.
  framework::LocalBackend::Start(framework::LocalBackend::Road::Direct);
  Start();
  // A bare table name, for which Load() puts together the address at the backend.
  DebugSection::Run({"flight-page", "GameConfig"});
  RunFrames(3);
  FlightHtmlHelper& helper = FlightHtmlHelper::Instance();
  ASSERT_TRUE(helper.IsDownloaded());
  *helper.FindValueData("MaxConcurrentCustomerNum", "value") = "13";
  const std::string page = helper.HtmlData()->ToHtmlText();
  int status = 0;
  // The frames are run inside, so the status is that of this request when it is compared.
  const auto send = [&](const std::string& address) {
    engine::Http::Send({.address = address},
                       [&](const engine::Http::Reply& reply) { status = reply.status; });
    RunFrames(3);
  };
  // Puts a 0 before the value of pass, so that it differs from the one the page was given; the
  // backend has to refuse it.
  send(engine::Replace(Submit(page), "pass=", "pass=0"));
  EXPECT_EQ(status, 403);  // from a page that somebody else has made
  send(Submit(page));
  EXPECT_EQ(status, 200);
  // Fetches the configuration anew, so the 13 has to come from the backend and not from the table
  // edited above.
  framework::GlobalContext::Flight().DownloadFlight(-1, /*forceDownload=*/true);
  RunFrames(3);
  EXPECT_EQ(framework::FlightHelper::GetValue<int>("GameConfig", "MaxConcurrentCustomerNum", "value", -1),
            13);
}

}  // namespace
}  // namespace game
