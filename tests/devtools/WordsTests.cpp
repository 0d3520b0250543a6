#include "devtools/GameWords.h"
#include "engine/Driver.h"
#include "locations/LevelFixture.h"

using namespace Games;

class WordsTests : public GameTest {};

TEST_F(WordsTests, WhatDidNothingIsAnError) {
    GameWords::Add();
    for (const char* line : {R"({"do":"player","boosters":3})", R"({"do":"event","begin":"PickingRubies.1"})",
             R"({"do":"event","start":"PickingRubies.9"})", R"({"do":"event","complete":"PickingRubies.1"})",
             R"({"do":"popup","name":"Nobody"})"})
        EXPECT_TRUE(Engine::Driver::Do(line).Has("error")) << line;
}

/// Once play has begun.
class LevelWordsTest : public LevelFixture {
protected:
    void SetUp() override {
        LevelFixture::SetUp();
        GameWords::Add();
        Game::Canvas = Engine::Scene::Find("Canvas")->GetRect();
    }
};

TEST_F(LevelWordsTest, APlayerIsSetByNumbersOfWhatHeHas) {
    EXPECT_FALSE(Engine::Driver::Do(R"({"do":"player","levels":7,"lives":2})").Has("error"));
    for (const char* line : {R"({"do":"player","level":9})", R"({"do":"player","levels":"9"})"})
        EXPECT_TRUE(Engine::Driver::Do(line).Has("error")) << line;
    EXPECT_EQ(Game::Levels->NumCompleted(), 7);
    EXPECT_EQ(Game::Lives->Count(), 2);
}

TEST_F(LevelWordsTest, GotoEndsALevelThatCostsNothing) {
    level->Data.Reset(3);
    Game::Locations->Goto(LocationId::M3);
    Until([this] { return IsPlaying(); });
    ASSERT_TRUE(Game::Lives->LevelWasStartedButNotCompleted());
    Engine::Driver::Do(R"({"do":"goto","screen":"Homescreen"})");
    EXPECT_FALSE(Game::Lives->LevelWasStartedButNotCompleted());
    EXPECT_EQ(Game::Lives->Count(), 5);
}
