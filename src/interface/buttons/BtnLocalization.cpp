/*
 * Remembers the language it is given and shows one sprite for Ru, the other for anything else.
 */
#include "interface/buttons/BtnLocalization.h"

namespace Games {

static Engine::Registered<BtnLocalization> registered("BtnLocalization");

void BtnLocalization::SetLanguage(Games::Language to) {
    language = to;
    SetTexture(to == Games::Language::Ru ? "btn_lang_ru_n" : "btn_lang_en_n");
}

}  // namespace Games
