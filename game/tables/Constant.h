#pragma once

#include <array>
#include <string_view>

#include "game/terms/DailyQuestType.h"
#include "game/terms/RvBoosterType.h"

namespace game {

// Values that no configuration changes.
struct Constant {
  static constexpr float STORE_REMODEL_MAX_LEVEL = 5;

  // ---- ids
  static constexpr int INVALID_ID = -1;
  static constexpr int NOT_EQUIPPED_ID = 999;
  static constexpr int MONEY_ITEM_ID = 1000;
  static constexpr int CORN_ITEM_ID = 10;
  static constexpr int COME_BACK_REWARD_HAT = 8;
  static constexpr std::array PET_WITH_HORSE_SHOE{30, 31, 32, 60};

  // ---- what the tutorial unlocks
  static constexpr std::string_view TUTORIAL_CASH_REGISTER_KEY = "1_1";
  static constexpr std::string_view TUTORIAL_CORN_BOOTH_KEY = "1_2";
  static constexpr std::string_view TUTORIAL_CORN_PLOT_KEY = "1_3";
  static constexpr std::array TUTORIAL_NODE_KEYS{TUTORIAL_CASH_REGISTER_KEY, TUTORIAL_CORN_BOOTH_KEY,
                                                 TUTORIAL_CORN_PLOT_KEY};

  // ---- products
  static constexpr std::string_view PRE_REG_PRODUCT_ID = "com.brimvel.pebbleford.preregreward";
  static constexpr std::string_view NO_ADS_PRODUCT_ID = "com.brimvel.pebbleford.noads.p2";

  // ---- cameras
  static constexpr float NEAR_CLIP_PLANE = 75;
  static constexpr float FAR_CLIP_PLANE = 425;
  static constexpr float DEFAULT_ZOOM_DISTANCE = 230;
  static constexpr float EVENT_CAMERA_Y = -115.5f;
  static constexpr float WORKER_UNLOCK_CAMERA_TIME = 3;

  // ---- movement
  static constexpr float CHARACTER_AND_PET_BASE_SPEED = 250;
  static constexpr float PET_RUN_SPEED = 5;
  static constexpr float PET_WALK_SPEED = 2.5f;
  static constexpr std::string_view HOLDING = "Holding";  // what animators are told of somebody who carries

  // The part of what is left that a counting number takes in a step.
  static constexpr float CURRENCY_CHANGE_RATIO = 0.1234f;

  // The quests that every store has something for.
  static constexpr std::array ALL_STORE_QUESTS{DailyQuestType::CollectCash, DailyQuestType::StockShelves,
                                               DailyQuestType::MakeProducts, DailyQuestType::CarOrder,
                                               DailyQuestType::SellGoods};

  // ---- fixed as well, though nothing in the game asks for them: wheat, sugarcane and hats are found by
  // their tables, and the pages that are opened stand in settings/OutsidePages.settings
  static constexpr int CURRENT_CUSTOMIZE_NUM = 8;
  static constexpr int MAX_CUSTOMIZE_NUM = 9;
  static constexpr int TOTAL_STORE_NUM = 9;
  static constexpr int WHEAT_ITEM_ID = 2;
  static constexpr int SUGARCANE_ITEM_ID = 11;
  static constexpr int HAT_ITEM_ID = 20;
  static constexpr int OLD_LE_HEAD_ID = 16;
  static constexpr std::string_view LE_EMPLOYEE_HAT_PRODUCT_ID = "com.brimvel.pebbleford.leeomr1.p2";
  static constexpr float MIN_ZOOM_DISTANCE = 150;
  static constexpr float MAX_ZOOM_DISTANCE = 350;
  static constexpr std::string_view DELETE_ACCOUNT_URL =
      "https://brimvel.example/datadeletionrequest.php?device=";
  static constexpr std::string_view PRIVACY_POLICY_URL = "https://brimvel.example/privacypolicy.php";
  static constexpr std::string_view TERMS_OF_SERVICE_URL = "https://brimvel.example/terms.php";

  // How analytics know a boost.
  static constexpr std::string_view GetRvBoostSourceText(RvBoosterType type) {
    switch (type) {
      case RvBoosterType::MOVE_MENT_SPEED: return "Upgrade Movement";
      case RvBoosterType::MONEY_EARNED_FROM_SALES: return "Upgrade Double Income";
      case RvBoosterType::WORKER_SPEED: return "Worker Speed";
      case RvBoosterType::MONEY: return "Upgrade Addtional Money";
      case RvBoosterType::EXTRA_CUSTOMERS: return "Upgrade Customer Amount";
      default: return "N/A";
    }
  }
};

}  // namespace game
