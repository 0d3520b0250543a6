#pragma once
#include "core/LocationId.h"
#include "core/access/Access.h"
#include "wealth/rewards/Reward.h"
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace Games {

/// A place where new players may be sent first.
struct IntroSettings {
    Games::LocationId LocationId = Games::LocationId::None;
    std::unique_ptr<Games::Access> Access;

    void Init(const Engine::Json& json);
};

struct NewPlayerSettings {
    Games::Reward* Reward = nullptr;  // given once
    std::vector<IntroSettings> IntroSettingsList;

    void Init(const Engine::Json& json);
    LocationId ChooseIntro(LocationId otherwise) const;
};

/// What game_settings says.
class GameSettings {
public:
    NewPlayerSettings NewPlayer;
    std::string PolicyUrl, TermsUrl, HelpUrl, AppUrlAndroid, AppUrlIOs, OtherGameUrl;
    std::unique_ptr<Access> OtherGamesMarkAccess;

    void Read(std::string_view json);
};

}  // namespace Games
