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

using LevelWordsTest = LevelFixture;

TEST_F(LevelWordsTest, GotoEndsALevelThatCostsNothing) {
    GameWords::Add();
    Game::Canvas = Engine::Scene::Find("Canvas")->GetRect();  // play has begun
    level->Data.Reset(3);
    Game::Locations->Goto(LocationId::M3);
    Until([this] { return IsPlaying(); });
    ASSERT_TRUE(Game::Lives->LevelWasStartedButNotCompleted());
    Engine::Driver::Do(R"({"do":"goto","screen":"Homescreen"})");
    EXPECT_FALSE(Game::Lives->LevelWasStartedButNotCompleted());
    EXPECT_EQ(Game::Lives->Count(), 5);
}
