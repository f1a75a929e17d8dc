#include <ranges>

#include "engine/base/Csv.h"
#include "engine/base/Files.h"
#include "engine/base/Preferences.h"
#include "engine/scene/Assets.h"
#include "engine/ui/drawing/TextLayout.h"
#include "framework/EventCenter.h"
#include "framework/FrameworkTest.h"
#include "game/texts/LanguageHelper.h"
#include "game/texts/LocalizationCultureInfo.h"
#include "game/texts/LocalizationHelper.h"
#include "game/texts/LocalizationSettingsManager.h"
#include "game/texts/LocalizationUpdateText.h"
#include "game/texts/TextsEvents.h"
#include "game/texts/TimeLeft.h"
#include "game/texts/UpdateText.h"
#include "game/texts/Wording.h"

namespace game {
namespace {

using engine::Device;
using engine::SceneObject;
using Texts = LocalizationHelperBase;

constexpr const char* kTexts =
    "key,English,French,Arabic,Filipino,Finnish,Malay,ChineseSimplified,ChineseTraditional\n"
    "Stock,Stock: {0},Stock : {0},المخزون: {0},Stock: {0},Varasto: {0},Stok: {0},"
    "库存：{0},庫存：{0}\n"
    "Lines,one\\ntwo<br>three,,أ,a,a,a,a,a\n"
    "Days,\"{0} d, {1} h\",a,a,a,a,a,a,a\n"
    "GachaResetText_2,{0} h {1} min,a,a,a,a,a,a,a\n"
    "Bad,{0,{0,{0,{0,{0,{0,{0,{0\n";
constexpr const char* kEnglish = R"(language: English
customMaterials:
  - Outline=7
)";

class LocalizationTest : public framework::FrameworkTest {
 protected:
  LocalizationTest() {
    engine::Content::SetFolder(engine::Folders::Data());
    Write("texts/localization.csv", kTexts);
    Write("settings/languages/English.settings", kEnglish);
    Write("settings/languages/Arabic.settings", "language: Arabic\nlanguageFont: Noto Sans Arabic\n");
    Start();
    framework::GlobalContext::Environment().localizationCsvFile = "texts/localization.csv";
  }
  ~LocalizationTest() override { engine::Content::SetFolder(built); }

  static void Write(const std::string& name, const std::string& text) {
    engine::Files::Write(engine::Files::Join(engine::Folders::Data(), name), text);
  }
  // On another start of the game, with what it remembers.
  std::string LanguageOn(const std::string& locale) {
    engine::Preferences::Flush();
    End();
    engine::Content::SetFolder(engine::Folders::Data());
    framework::GlobalContext::Environment().localizationCsvFile = "texts/localization.csv";
    Device::Current().locale = locale;
    return Texts::CurrentLanguage();
  }

  const std::filesystem::path built = engine::Content::Folder();
};

TEST_F(LocalizationTest, AnswersInTheLanguageThatWasChosen) {
  EXPECT_EQ(Texts::FormatText("Stock", 5), "Stock: 5");
  EXPECT_EQ(Texts::GetText("Lines"), "one\ntwo\nthree");
  EXPECT_EQ(Texts::FormatText("Nothing", 5), "");
  EXPECT_FALSE(Texts::HasText("Nothing"));
  TakeLog();
  Texts::SetCurrentLanguage(BvLanguage::French);
  EXPECT_EQ(Texts::FormatText("Stock", 5), "Stock : 5");
  EXPECT_EQ(Texts::GetText("Lines"), "one\ntwo\nthree");
  EXPECT_NE(TakeLog().find("Localization error, language = French, key = Lines"), std::string::npos);
  EXPECT_EQ(Texts::FormatText("Bad", 5), "{0");
  EXPECT_NE(TakeLog().find("key = Bad"), std::string::npos);

  Texts::SetCurrentLanguage(BvLanguage::Dutch);
  EXPECT_EQ(Texts::CurrentLanguage() + ", " + Texts::FormatText("Stock", 5), "English, Stock: 5");
}

TEST_F(LocalizationTest, BeginsWithTheLanguageOfTheDeviceAndRemembersAnother) {
  const std::pair<const char*, const char*> cases[] = {
      {"fr-CA", "French"},
      {"fi-FI", "Finnish"},
      {"fil-PH", "Filipino"},
      {"ms-MY", "Malay"},
      {"ar", "Arabic"},
      {"el-GR", "English"},
      {"xx", "English"},
      {"zh-Hant-HK", "ChineseTraditional"},
      {"zh-Hans-SG", "ChineseSimplified"},
  };
  for (const auto& [locale, language] : cases) {
    EXPECT_EQ(LanguageOn(locale), language) << locale;
    engine::Preferences::DeleteAll();
  }
  LanguageOn("fi-FI");
  Texts::SetCurrentLanguage(BvLanguage::French);
  EXPECT_EQ(LanguageOn("fi-FI"), "French");
  EXPECT_EQ(LocalizationCultureInfo::GetCurrentCountryCode(), "fr-CA");
}

TEST_F(LocalizationTest, OthersHearOfTheLanguageInTheirOwnWay) {
  const std::pair<const char*, const char*> cases[] = {{"pt-BR", "pt-br"}, {"pt-PT", "pt"}, {"be-BY", "by"},
                                                       {"fil-PH", "tl"},   {"nn-NO", "nb"}, {"ms-MY", "ms"}};
  for (const auto& [locale, code] : cases) {
    Device::Current().locale = locale;
    EXPECT_EQ(LanguageHelper::Instance().GetPreferredLanguage(), code);
  }
  const auto date = engine::DateTime::FromParts({2024, 3, 5, 14, 7}).value();
  EXPECT_EQ(CultureInfo{"de-DE"}.Format(date), "05.03.24, 14:07");
}

TEST_F(LocalizationTest, LabelsFollowTheLanguageAndArabicReadsFromTheRight) {
  SceneObject::Create("manager").Add<LocalizationSettingsManager>();
  SceneObject& object = SceneObject::Create("stock");
  auto& label = object.Add<engine::Label>([](engine::Label& made) { made.Align = engine::TextAlign::Left; });
  auto& text = object.Add<LocalizationUpdateText>([](LocalizationUpdateText& made) {
    made.stringKey = {"Stock", "", " / "};
    made.customMaterialIndex = 1;
  });
  auto& title = SceneObject::Create("title").Add<engine::Label>();
  title.Owner().Add<UpdateText>([](UpdateText& made) { made.stringKey = "Stock"; });
  RunFrames(3);
  EXPECT_EQ(label.Text, "Stock: {0} / ");
  EXPECT_EQ(label.Outline, 7);

  title.Owner().SetActive(false);
  Texts::SetCurrentLanguage(BvLanguage::Arabic);
  RunFrames(3);
  EXPECT_EQ(label.Align, engine::TextAlign::Right);
  EXPECT_EQ(label.Font, "Noto Sans Arabic");
  EXPECT_EQ(title.Text, "Stock: {0}");
  title.Owner().SetActive(true);
  EXPECT_EQ(title.Text, "المخزون: {0}");
  EXPECT_EQ(title.Align, engine::TextAlign::Center);

  // Its first letter stands at the right end, the number that was filled in at the left one, with its digits
  // in their order.
  const auto lay = [](const std::string& shown) {
    return engine::TextLayout(engine::RichText::Plain(shown, {}), {.language = "ar-SA"});
  };
  const auto placeOf = [&](const engine::TextLayout& in, const char* letter) {
    const uint32_t glyph = lay(letter).Glyphs().front().index;
    return std::ranges::find(in.Glyphs(), glyph, &engine::TextLayout::Glyph::index)->position.x;
  };
  const auto layout = lay(engine::Format(title.Text, 12));
  EXPECT_LT(placeOf(layout, "1"), placeOf(layout, "2"));
  EXPECT_LT(placeOf(layout, "2"), placeOf(layout, ":"));
  EXPECT_LT(placeOf(layout, ":"), placeOf(layout, "ا"));

  Texts::SetCurrentLanguage(BvLanguage::English);
  RunFrames(3);
  EXPECT_EQ(label.Align, engine::TextAlign::Left);
  EXPECT_EQ(text.GetDefaultString(), "Stock: {0} / ");
}

TEST_F(LocalizationTest, WhatIsPutTogetherCountsMoreThanWhatWasThereBefore) {
  SceneObject::Create("manager").Add<LocalizationSettingsManager>();
  auto& label = SceneObject::Create("stock").Add<engine::Label>();
  label.Owner().Add<UpdateText>([](UpdateText& made) { made.stringKey = "Stock"; });
  RunFrames(3);
  Wording::Put(label, "Stock", 3000);
  EXPECT_EQ(label.Text, "Stock: 3,000");
  Texts::SetCurrentLanguage(BvLanguage::Finnish);
  RunFrames(3);
  EXPECT_EQ(label.Text, "Varasto: 3,000");
}

TEST_F(LocalizationTest, TheLastDayIsToldInHoursAndMinutes) {
  auto& label = SceneObject::Create("left").Add<engine::Label>();
  for (const auto& [minutes, text] : {std::pair(3000, "2 d, 2 h"), {1440, "1 d, 0 h"}, {665, "11 h 5 min"}}) {
    TimeLeft::PutDays(label, engine::TimeSpan::FromMinutes(minutes), "Days");
    EXPECT_EQ(label.Text, text);
  }
}

TEST_F(LocalizationTest, SettingsArriveOnceForTheLanguageChosenLast) {
  Texts::SetCurrentLanguage(
      BvLanguage::French);  // long before there is a manager; it has no settings of its own
  auto& manager = SceneObject::Create("manager").Add<LocalizationSettingsManager>();
  EXPECT_FALSE(manager.IsPreload());
  int updates = 0;
  framework::EventCenter::RegisterEvent<LocalizationUpdateEvent>(
      engine::Callback<>(&manager, [&] { ++updates; }));
  Texts::SetCurrentLanguage(BvLanguage::Arabic);
  Texts::SetCurrentLanguage(BvLanguage::French);
  RunFrames(5);
  EXPECT_EQ(updates, 1);
  EXPECT_EQ(manager.CurrentLanguageSettings()->language, "English");
}

// A table that was published after the game.
class Publisher : public engine::IAssetSource {
 public:
  std::optional<int64_t> MissingBytes(const std::string&) const override { return 1; }
  void Download(const std::string& key, engine::Answer<> answer) override {
    engine::Files::Write(engine::Files::Join(engine::Folders::Data(), "texts/" + key + ".csv"),
                         "key,English\nStock,Goods: {0}\n");
    answer.Give();
  }
  void UpdateCatalogs(engine::Answer<> answer) override { answer.Give(); }
};

TEST_F(LocalizationTest, ANewerTableOfTextsIsUsedAsSoonAsItIsThere) {
  Write("texts/shipped.csv", kTexts);
  framework::GlobalContext::Environment().localizationCsvFile = "texts/shipped.csv";
  EXPECT_EQ(Texts::GetText("Stock"), "Stock: {0}");
  engine::Assets::SetSource(std::make_shared<Publisher>());
  LocalizationHelper::Instance().LoadRemoteLocalizationAsset();
  RunFrames(5);
  EXPECT_EQ(Texts::GetText("Stock"), "Goods: {0}");
}

TEST_F(LocalizationTest, TheGamesOwnTextsCountWhereTheSettingsNameNone) {
  for (const char* file : {"", "texts", "texts/lost.csv"}) {
    framework::GlobalContext::Environment().localizationCsvFile = file;
    LocalizationHelper::Instance().SetCurrentLanguage("English");
    EXPECT_EQ(Texts::GetText("Stock"), "Stock: {0}") << file;
    EXPECT_NE(TakeLog().find(engine::Format("there is no file \"{0}\"", file)), std::string::npos);
  }
}

// What placeholders it has, in whatever order.
std::multiset<std::string> PlaceholdersOf(const std::string& text) {
  std::multiset<std::string> found;
  for (size_t at = text.find('{'); at < text.size(); at = text.find('{', at + 1)) {
    found.insert(text.substr(at, text.find('}', at) - at + 1));
  }
  return found;
}

TEST(Texts, AreThereInEveryLanguageAndSortedByTheirKeys) {
  const auto rows = engine::ReadCsv(engine::Content::Read("texts/localization.csv"));
  ASSERT_TRUE(rows) << rows.Reason();
  std::vector<std::string> header{"key"};
  for (const auto& language : engine::EnumerationOf<BvLanguage>().Members()) {
    header.push_back(language.name);
    const std::string key = "languages/" + language.name;
    EXPECT_EQ(engine::LoadSettings<LocalizationSettings>(key).language, language.name);
  }
  EXPECT_EQ(rows->front().fields, header);
  std::string last;
  for (const engine::CsvRecord& row : *rows | std::views::drop(1)) {
    const std::string& key = row.fields[0];
    EXPECT_LT(last, key) << "line " << row.line
                         << ": each key stands once, behind those before it in the alphabet";
    last = key;
    ASSERT_EQ(row.fields.size(), header.size()) << "line " << row.line;
    for (size_t i = 1; i < header.size(); ++i) {
      EXPECT_FALSE(row.fields[i].empty()) << "line " << row.line << ": " << header[i] << " is missing";
      EXPECT_EQ(PlaceholdersOf(row.fields[i]), PlaceholdersOf(row.fields[1]))
          << "line " << row.line << ": " << header[i] << " has other placeholders than English";
    }
  }
}

}  // namespace
}  // namespace game
