#include "core/GameTest.h"
#include "devtools/GameWords.h"
#include "engine/Driver.h"

using namespace Games;

class WordsTests : public GameTest {};

TEST_F(WordsTests, WhatDidNothingIsAnError) {
    GameWords::Add();
    for (const char* line : {R"({"do":"player","boosters":3})", R"({"do":"event","begin":"PickingRubies.1"})",
             R"({"do":"event","start":"PickingRubies.9"})", R"({"do":"event","complete":"PickingRubies.1"})",
             R"({"do":"popup","name":"Nobody"})"})
        EXPECT_TRUE(Engine::Driver::Do(line).Has("error")) << line;
}
