#include "core/TextsManager.h"
#include "core/SettingsJson.h"
#include "engine/Log.h"

namespace Games {

void TextsManager::Read(std::string_view json) {
    Engine::Json file = SettingsJson::Parse(json);
    for (const Engine::Json& entry : file["List"].Items()) {
        const std::string& id = entry["Id"].Text();
        if (!entry["Text"].IsText()) Engine::Log::Error("Cant find text {0}", id);
        if (!texts.emplace(id, entry["Text"].Text()).second) Engine::Log::Error("Texts: repeated id {0}", id);
    }
}

const std::string& TextsManager::Get(std::string_view id) const {
    static const std::string none;
    auto found = texts.find(id);
    if (found != texts.end()) return found->second;
    // Who adds a popup, an offer or a lesson is told of a text that he forgot.
    if (!id.empty()) Engine::Log::Warning("There is no text {0}", id);
    return none;
}

std::string TextsManager::Get(std::string_view id, std::string_view mark, std::string_view by) const {
    std::string text = Get(id);
    Replace(text, mark, by);
    return text;
}

void TextsManager::Replace(std::string& text, std::string_view mark, std::string_view by) {
    for (auto at = text.find(mark); at != text.npos; at = text.find(mark, at + by.size()))
        text.replace(at, mark.size(), by);
}

}  // namespace Games
