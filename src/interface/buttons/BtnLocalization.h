/*
 * A button that holds one language, En until told otherwise, and hands it back to whoever asks.
 */
#pragma once
#include "core/Localization.h"
#include "interface/buttons/YarButton.h"

namespace Games {

/// Shows a language by its flag.
class BtnLocalization : public YarButton {
public:
    void SetLanguage(Games::Language to);
    Games::Language Language() const { return language; }

    BtnLocalization() = default;
    // The language isn't copied: a copy starts at En.
    BtnLocalization(const BtnLocalization& o) : YarButton(o) {}

private:
    Games::Language language = Games::Language::En;
};

}  // namespace Games
