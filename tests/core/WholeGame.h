#pragma once
#include "core/GameTest.h"
#include "engine/Gzip.h"
#include "engine/Text.h"
#include "game/loading/FirstLoader.h"
#include "interface/buttons/YarButton.h"
#include <thread>

/// Starts and ends whole games over one folder, as a player does.
class WholeGame : public GameTest {
protected:
    std::string choice;   // of two saves, when the game asks
    std::string offered;  // the level that it named there
    int agreed = 0;       // times that the player had to accept the rules

    static bool Click(const std::string& name) {
        auto* object = Engine::Scene::Find(name);
        auto* button = object ? object->Get<Games::YarButton>() : nullptr;
        if (!button || button->IsDisabled()) return false;
        button->Click();
        return true;
    }
    /// From the app's start until play; real time while a request is open.
    void Play(Engine::Call<void()> onLoaded = {}) {
        main.Start();
        if (onLoaded) Games::Game::FirstLoader->OnLoadCompleteListeners.Add(std::move(onLoaded));
        for (int i = 0; i < 3000 && !main.Started(); i++) {
            Frame();
            if (Engine::App::IsAwaitingMore()) std::this_thread::sleep_for(std::chrono::milliseconds(16));
            if (i % 60) continue;
            if (auto* item = choice.empty() ? nullptr : Engine::Scene::Find("ChooseSavingPopup/" + choice)) {
                offered = item->FindDeep("DescLevel")->Get<Engine::Text>()->GetText();
                if (Click("ChooseSavingPopup/" + choice)) choice.clear();
            }
            Click("ChooseSavingPopup/BtnOk");
            agreed += Click("PrivacyPolicyPopup/BtnOk");
        }
        EXPECT_TRUE(main.Started());
    }
    /// The app is ended without a word, after the last pause.
    void Quit(bool afterPause = true) {
        if (afterPause) {
            main.Pause(true);
            Engine::App::SetPaused(true);
            Engine::App::FinishRequests(5);
            Engine::App::SetPaused(false);
        }
        Engine::Files::FinishWrites();
        Games::Game::Clear();
        main = Games::Main();
        errors.clear();
    }
    static Engine::Json Saved() {
        return Engine::Json::Parse(Engine::Gzip::Unpack(Engine::Files::Read("game_save.json").value_or("")));
    }
    static void PutSave(const Engine::Json& json) {
        Engine::Files::Write("game_save.json", Engine::Gzip::Pack(json.Dump()));
    }
};
