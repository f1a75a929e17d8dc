// Everything that the game is made of, read and made once: a wrong name anywhere is a fault with file and
// line.

#include <gtest/gtest.h>

#include <set>

#include "app/session/Session.h"
#include "engine/base/Csv.h"
#include "engine/base/Enumeration.h"
#include "engine/base/Folders.h"
#include "engine/base/Log.h"
#include "engine/motion/Motion.h"
#include "engine/picture/shapes/Recipe.h"
#include "engine/scene/Blueprint.h"
#include "engine/scene/Content.h"
#include "engine/scene/Frame.h"
#include "engine/scene/Scenes.h"
#include "engine/sound/Sound.h"
#include "game/shop/Product.h"
#include "game/terms/DailyQuestType.h"
#include "game/texts/LocalizationHelperBase.h"
#include "game/texts/LocalizedLabel.h"

namespace app {
namespace {

using engine::Content;

// Loads each file of the game's content folders and expects neither an exception nor a fault in
// the log. NameOf turns a listed path into the name that the loaders take, and ReadAll judges each
// file by itself, so that a bad one doesn't hide those after it. Templates and scenes are also
// brought to life for a moment and their labels looked up in the texts, while keys that stand only
// in tables or code are compared with the texts directly.
std::string NameOf(const std::string& file) {
  // Only the first folder and the last extension are cut off: "models/shop/till.model" starts at
  // 7, ends before the dot at 16 and gives "shop/till". Without a slash, find gives npos, and
  // adding 1 wraps around to 0.
  const size_t start = file.find('/') + 1;
  return file.substr(start, file.rfind('.') - start);
}

class ContentCheck : public testing::Test {
 protected:
  void TearDown() override { engine::Frame::End(); }

  template <class Read>
  static void ReadAll(const std::string& folder, const std::string& extension, const Read& read) {
    const auto files = Content::List(folder, extension);
    // With an empty list the loop would check nothing and the test would pass, so a folder without
    // files is a failure.
    EXPECT_FALSE(files.empty()) << folder;
    for (const std::string& file : files) {
      // A new capture for each file, so that a fault is reported with the file that caused it.
      const engine::LogCapture log;
      try {
        read(file);
      } catch (const std::exception& fault) {
        // The exception becomes a failure of this test and the loop goes on to the next file.
        ADD_FAILURE() << fault.what();
      }
      EXPECT_EQ(log.Faults(), "") << file;
    }
  }
};

TEST_F(ContentCheck, Models) {
  ReadAll("models", ".model", [](const std::string& file) { engine::Recipe::Get(NameOf(file)); });
}

TEST_F(ContentCheck, Motions) {
  ReadAll("motions", ".motion", [](const std::string& file) { engine::Motion::Get(NameOf(file)); });
}

TEST_F(ContentCheck, Sounds) {
  ReadAll("sounds", ".sound", [](const std::string& file) { engine::Sound::Get(NameOf(file)); });
}

// Signs may stand for themselves, words need a text in every language.
void CheckTexts(const engine::SceneObject& object) {
  for (const game::LocalizedLabel* label : object.FindAll<game::LocalizedLabel>(true)) {
    for (const std::string& key : label->Keys()) {
      // A key such as "+5" has no letter and passes, "x2" needs a text. The sign is taken as
      // unsigned because isalpha is undefined for negative values, which bytes beyond ASCII may
      // have as plain char.
      const bool isWord = std::ranges::any_of(key, [](unsigned char sign) { return std::isalpha(sign); });
      EXPECT_TRUE(!isWord || game::LocalizationHelperBase::HasText(key))
          << label->Owner().Path() << ": there is no text \"" << key << "\"";
    }
  }
}

std::vector<std::string> ReadColumn(const std::string& table, const std::string& column) {
  const auto records = *engine::ReadCsv(Content::Read("tables/" + table + ".csv"));
  const auto& names = records.front().fields;
  // For an unknown column this is the number of columns, so at() below throws on a row no longer
  // than the header instead of reading a wrong cell.
  const auto place = std::ranges::find(names, column) - names.begin();
  std::vector<std::string> cells;
  for (size_t row = 1; row < records.size(); ++row) {
    cells.push_back(records[row].fields.at(static_cast<size_t>(place)));
  }
  return cells;
}

// What tables and code name by a key that no template shows: goods, helpers, quests and what is sold.
TEST_F(ContentCheck, WordsInEveryLanguage) {
  // Starts with all the keys that are wanted. Each key found in the texts is taken out, and what
  // remains at the end has no text.
  std::set<std::string> missing;
  for (std::string& good : ReadColumn("ItemData", "item_name")) missing.insert(std::move(good));
  for (std::string& helper : ReadColumn("HRWorkerConfig", "NameKey")) missing.insert(std::move(helper));
  for (const std::string& type : ReadColumn("DailyQuestConfig", "type")) {
    // The table holds the type as a number, while the key is built from the name of that enum
    // value.
    missing.insert("Quest_" + engine::EnumText(static_cast<game::DailyQuestType>(std::stoi(type))));
  }
  for (const game::ProductRules& product : game::ProductKind::All()) {
    if (product.title) missing.insert(product.title);
  }
  const auto texts = *engine::ReadCsv(Content::Read("texts/localization.csv"));
  const auto& languages = texts.front().fields;
  for (const engine::CsvRecord& text : texts) {
    missing.erase(text.fields.front());
    // Column 0 is the key, the others are the languages named in the header. A row shorter than
    // the header makes at() throw.
    for (size_t i = 1; i < languages.size(); ++i) {
      EXPECT_FALSE(text.fields.at(i).empty()) << text.fields.front() << " has no text in " << languages[i];
    }
  }
  EXPECT_EQ(missing, std::set<std::string>()) << "these have no text at all";
}

TEST_F(ContentCheck, Templates) {
  ReadAll("templates", ".template", [](const std::string& file) {
    CheckTexts(engine::Blueprint::GetTemplate(NameOf(file))->Copy());
    engine::Frame::Run(0.1);
    // Clears away what this template has left before the next one is copied.
    engine::Scenes::CloseAll();
  });
}

TEST_F(ContentCheck, Scenes) {
  const engine::ScratchFolders folders;
  ReadAll("scenes", ".scene", [&](const std::string& file) {
    Session session({.isHeadless = true, .dataFolder = folders.Path(), .scene = NameOf(file)});
    // One frame has to run before the active scene and its labels are looked at.
    session.RunFrame();
    EXPECT_EQ(engine::Scenes::Active().Name, NameOf(file));
    for (const engine::SceneObject* root : engine::Scenes::Active().Roots()) CheckTexts(*root);
    session.Run(0.1);
  });
}

}  // namespace
}  // namespace app
