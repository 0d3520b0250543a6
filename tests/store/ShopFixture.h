/*
 * Starts a game with a small shop and a local store, and gives the payment and shop tests their
 * common steps. Begin() sets up a fresh Game; Crash() throws that Game away and runs Begin()
 * again, so only files and the fixture's own fields carry over. Pointers into the old Game must
 * not be used after Crash().
 */
#pragma once
#include "core/GameTest.h"
#include "core/Mouse.h"
#include "core/ServerTime.h"
#include "core/state/GameStateSaver.h"
#include "engine/Assets.h"
#include "engine/Files.h"
#include "interface/InterfacesManager.h"
#include "interface/LayersManager.h"
#include "interface/PopupsManager.h"
#include "locations/LocationsManager.h"
#include "store/PurchasesManagerMobile.h"
#include "store/ShopManager.h"
#include "wealth/CoinsManager.h"
#include "wealth/LevelsManager.h"

/// A shop with an offer of each price, for a player without coins. The game can end and start again.
class ShopFixture : public GameTest {
protected:
    using Answer = Games::LocalBilling::Answer;
    /// 100 coins for $0.99, 5000 for $5, 7 for a video, and 1 for 50 coins.
    static constexpr int small = 1, large = 2, video = 3, forCoins = 4;
    std::vector<bool> outcomes;  // of what was pressed: bought or not

    void SetUp() override {
        GameTest::SetUp();
        Begin();
    }
    void TearDown() override {
        // The network state belongs to the app and not to the Game, so a test that went offline
        // would leave the next one offline too.
        Engine::App::SetNetwork(Engine::App::Network::Local);
        GameTest::TearDown();
    }
    void Begin() {
        using Games::Game;
        LoadPictures();
        Engine::SceneObject* entry = InitInterface();
        Game::Locations->Init(entry);
        Game::ServerTime->Start();
        Game::Levels->ReadSettings(R"({"Groups": [{"NumTotal": 9}]})");
        Game::Levels->ChooseSettings();
        Game::Purchases->ReadSettings(R"({"AppId": "app", "ValidationKey": "key", "List": [
            {"Name": "small", "StoreId": "s.small", "Price": 0.99, "AccumulatesLoses": true},
            {"Name": "large", "StoreId": "s.large", "Price": 5, "AccumulatesLoses": true}]})");
        Game::Shop->ReadSettings(R"({"List": [
            {"Id": 1, "Reward": {"Items": [{"Type": "Coins", "Count": 100}]}, "Price": {"Type": "Cash", "Name": "small"}},
            {"Id": 2, "Reward": {"Items": [{"Type": "Coins", "Count": 5000}]}, "Price": {"Type": "Cash", "Name": "large"}},
            {"Id": 3, "Reward": {"Items": [{"Type": "Coins", "Count": 7}]}, "Price": {"Type": "Ads"}},
            {"Id": 4, "Reward": {"Items": [{"Type": "Coins", "Count": 1}]}, "Price": {"Type": "Coins", "Count": 50}}]})");
        // Settings come first, then the saved state, then the store: once opened it may tell of
        // old payments again, and the save has to be known by then to sort out those already
        // given.
        Game::Saver->Init();
        Game::Saver->LocalState->ApplyToGameManagers();
        Game::Purchases->Init();
        Game::Shop->PurchasePublisher.Add(
            [this](const Games::ShopSlotSettings&, bool success) { outcomes.push_back(success); });
        Pass(.5f);
    }
    /// The app ends without a word, and starts again.
    void Crash() {
        // Writes already begun are let through, so a test depends on what was saved and not on how
        // fast the disk is.
        Engine::Files::FinishWrites();
        Games::Game::Clear();
        Games::Game::Create();
        Begin();
    }
    static Games::PurchasesManagerMobile& Store() {
        // The cast holds only while the game runs with the mobile manager.
        return *static_cast<Games::PurchasesManagerMobile*>(Games::Game::Purchases);
    }
    static Games::LocalBilling& Billing() { return Store().Billing; }
    void Buy(int slot, Answer answer = Answer::Paid, float seconds = 1) {
        Billing().SetAnswer(answer);
        Games::Game::Shop->BuySlot(*Games::Game::Shop->Settings.Get(slot));
        Pass(seconds);
    }
    /// As the home screen does, again and again.
    static int GrantLost() {
        // One call gives one payment. False means that none can be given now, though some may
        // still wait for their product to be sold again.
        int granted = 0;
        while (Games::Game::Purchases->TryAcceptLostPurchases()) granted++;
        return granted;
    }
    static int Coins() { return Games::Game::Coins->Count(); }
};
