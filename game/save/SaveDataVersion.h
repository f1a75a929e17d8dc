#pragma once

#include "engine/base/Enumeration.h"

namespace game {

// The forms that saves have had, by the version of the game that first wrote them.
enum class SaveDataVersion {
  v_0_1_0 = 100,
  v_0_2_11 = 211,
  v_0_2_12 = 212,
  v_0_2_15 = 215,
  v_0_2_19 = 219,
  v_0_2_26 = 226,
  v_0_3_0 = 300,
  v_0_3_1 = 301,
  v_0_3_2 = 302,
  v_0_3_4 = 304,
  v_0_3_5 = 305,
  v_0_3_6 = 306,
  v_1_0_3 = 10003,
  v_1_0_14 = 10014,
  v_1_0_15 = 10015,
  v_1_0_16 = 10016,
  v_1_2_0 = 10200,
  v_1_2_2 = 10202,
  v_1_2_4 = 10204,
  v_1_2_20 = 10220,
  v_1_2_22 = 10222,
  v_1_2_30 = 10230,
  v_1_3_47 = 10347,
  v_1_3_51 = 10351,
  v_1_3_62 = 10362,
  v_1_3_94 = 10394,
  v_1_4_00 = 10400,
  v_1_4_02 = 10402,
  v_1_4_04 = 10404,
  v_1_4_05 = 10405,
  v_1_4_08 = 10408,
  v_1_4_09 = 10409,
  v_1_4_11 = 10411,
};
constexpr engine::EnumReach ReachOf(SaveDataVersion) {
  return {.greatest = 29999};
}

}  // namespace game
