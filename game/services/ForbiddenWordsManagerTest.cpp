/*
 * Checks the filter from outside, with word lists served by the fake backend or with the list that
 * counts when none is served. Forbid has to come before the first use of the manager, because the
 * list is read when it is initialised. The cases pair a text with what other players would see.
 */
#include "framework/FlightWriter.h"
#include "framework/FrameworkTest.h"
#include "game/services/ForbiddenWordsManager.h"

namespace game {
namespace {

class ForbiddenWordsManagerTest : public framework::FrameworkTest {
 protected:
  // Rows of word, isEntireWord, isForbiddenInMultiplayerOnly.
  void Forbid(const std::string& rows) {
    framework::FlightWriter tables;
    tables.AddTable("ForbiddenWords", "pk_key,word,isEntireWord,isForbiddenInMultiplayerOnly\n" + rows,
                    "test");
    // The text is held by value, since the writer is gone when this function ends.
    backend = [text = tables.Write(9)](const auto&) { return text; };
    Start();
  }
  static std::string Filter(const std::string& text) {
    return ForbiddenWordsManager::Instance().FilterWord(text);
  }
};

TEST_F(ForbiddenWordsManagerTest, CoversWhatReadsLikeAWord) {
  Forbid("0,cat,0,0\n1,moon,0,0\n2,sun,0,0\n3,ass,1,0\n4,fish,0,1\n");
  // "mon" stays because "moon" asks for two o, "class" because "ass" counts only as an entire
  // word, and "5un" because 5 stands for no letter. In "c¥t" the sign is read as Y, which makes no
  // "cat".
  const std::pair<const char*, const char*> cases[] = {
      {"Bobcat", "Bob***"},   {"c4t C@T ccaatt", "*** *** ******"},
      {"m oo n", "* ** *"},   {"mooon mon", "***** mon"},
      {"5un $un", "5un ***"}, {"my ass, class", "my ***, class"},
      {"4 fish", "4 fish"},   {"Zoë's c¥t", "Zoë's c¥t"},
      {"a*b1", "a*b1"},       {"", ""},
  };
  for (const auto& [text, expected] : cases) EXPECT_EQ(Filter(text), expected);
  const auto& words = ForbiddenWordsManager::Instance();
  EXPECT_EQ(words.FilterWord("4 fish", true), "4 ****");
  // Nothing is covered here; the second filter takes out "@", "!" and "7" but leaves the blank.
  EXPECT_EQ(words.FilterWord("N@me! 7", false, true), "Nme ");
  EXPECT_EQ(words.FilterWord("c.a-t", false, true), "***");
}

TEST_F(ForbiddenWordsManagerTest, LeavesPeopleTheirNames) {
  Start();
  const auto& words = ForbiddenWordsManager::Instance();
  for (const char* name :
       {"Carlo Sergio", "Closer", "Adam Nowak", "Heidi Otto", "Bruno Obama", "Thackeray"}) {
    // "Closer" has "loser" inside and stays, while "l0ser" on its own is covered below.
    EXPECT_EQ(words.FilterWord(name, /*isMultiplayerOnly=*/true), name);
  }
  EXPECT_EQ(words.FilterWord("you l0ser"), "you *****");
}

TEST_F(ForbiddenWordsManagerTest, AWordThatIsNoPatternIsLeftOutAlone) {
  // The dot keeps its meaning in patterns, so "c.t" finds "cut". "|" compiles but matches nothing
  // at all, which must neither cover anything nor stop the filter from ending.
  Forbid("0,(oops,0,0\n1,c.t,0,0\n2,|,0,0\n");
  EXPECT_EQ(Filter("a cut (oops"), "a *** (oops");
  EXPECT_NE(TakeLog().find("(oops"), std::string::npos);
}

TEST_F(ForbiddenWordsManagerTest, WithoutAListTheBuiltInOneCounts) {
  framework::FlightWriter tables;
  // A table of another name, so the served configuration has no forbidden words.
  tables.AddTable("Other", "pk_key\na\n", "test");
  backend = [&](const auto&) { return tables.Write(9); };
  Start();
  EXPECT_EQ(ForbiddenWordsManager::Instance().FilterWord("N@me!", true, true), "Nme");
}

}  // namespace
}  // namespace game
