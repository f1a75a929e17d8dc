/*
 * Checks that closing the chat calls back once and that IsOpen lags behind it, and that attributes
 * become valid JSON.
 */
#include "engine/scene/World.h"
#include "framework/FrameworkTest.h"
#include "game/services/ParlivoPlugin.h"
#include "platform/AndroidAlerts.h"

namespace game {
namespace {

using ParlivoPluginTest = framework::FrameworkTest;

TEST_F(ParlivoPluginTest, ThePlayerComesBackFromTheChatOnce) {
  Start();
  int closed = 0;
  ParlivoPlugin::OpenParlivo([&] { ++closed; });  // too early: nobody hears
  EXPECT_FALSE(ParlivoPlugin::IsOpen());
  ParlivoPlugin::Init("player", "");
  platform::AndroidAlerts::Answer leave;
  platform::AndroidAlerts::SetPresenter([&](const auto&, auto answer) { leave = std::move(answer); });
  ParlivoPlugin::OpenParlivo([&] { ++closed; });
  // Frames alone don't close the chat; only the player's leaving does.
  RunFrames(5);
  EXPECT_TRUE(ParlivoPlugin::IsOpen());
  EXPECT_EQ(closed, 0);
  leave(true);
  RunFrames(2);
  EXPECT_EQ(closed, 1);
  // The callback has run, but the delay of one second has not. The fifteen frames below outlast
  // it.
  EXPECT_TRUE(ParlivoPlugin::IsOpen());
  RunFrames(15);
  EXPECT_FALSE(ParlivoPlugin::IsOpen());
  // Another return to the game must not call the old callback again.
  engine::World::NotifyPause(false);
  EXPECT_EQ(closed, 1);
}

TEST_F(ParlivoPluginTest, WhatItIsToldIsJson) {
  EXPECT_EQ(ParlivoPlugin::GetJsonString({}), "{}");
  EXPECT_EQ(ParlivoPlugin::GetJsonString({{"a", "say \"hi\""}, {"b", "c\nd"}}),
            R"({"a":"say \"hi\"","b":"c\nd"})");
}

}  // namespace
}  // namespace game
