#pragma once
#include "engine/Component.h"
#include <string>

namespace Games {

/// Gives the text beside it the text of that id, for captions that no code sets.
class LocalizedText : public Engine::Component {
public:
    std::string Id;
    void Describe(Engine::Fields& f) override;

protected:
    void Enabled() override;
};

}  // namespace Games
