/*
 * Grades difficulty from 0 to 2; a value-initialized one is Easy, not Invalid.
 */
#pragma once

namespace game {

enum class Difficulty {
  Easy = 0,
  Medium = 1,
  Hard = 2,
  Invalid = 999,
};

}  // namespace game
