#pragma once

#include <string>
#include <vector>

#include "engine/base/DateTime.h"

namespace platform {

// People of the town who play along, so that a ranking means something to somebody who plays alone. They are
// as good as those who play as long as they do: a bit better every day, some days more, some not at all.
class Neighbours {
 public:
  struct Score {
    std::string name;
    int hat = 0;
    int outfit = 0;
    int64_t score = 0;
    engine::DateTime date;  // when it was reached
  };
  // What is ranked, each with a column of its own in the pace.
  enum class Board { Stores = 1, Event = 2 };

  // Two tables: who they are, and how far one gets in how many minutes. Lines that can't be read are left
  // out.
  //   name,hat,outfit,minutes,ahead      played a day, and in all before anybody else came
  //   minutes,stores,event
  Neighbours(const std::string& people, const std::string& pace);

  // As it stands at `now`, on a board that began at `since`. Who hasn't played on it yet isn't there.
  std::vector<Score> ScoresOf(Board board, engine::DateTime since, engine::DateTime now) const;

 private:
  struct Person {
    std::string name;
    int hat;
    int outfit;
    double minutes;
    double ahead;
  };
  struct Played {
    double minutes = 0;
    engine::DateTime last;
  };

  static Played PlayedBy(const Person& person, Board board, engine::DateTime since, engine::DateTime now);
  double ReachedAfter(double minutes, Board board) const;

  std::vector<Person> people_;
  std::vector<std::vector<double>> pace_;
};

}  // namespace platform
