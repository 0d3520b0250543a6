/*
 * Computes the signature of an answer anew and compares it with the one in the answer's header.
 */
#include "core/server/GameResponseSecurity.h"
#include "core/server/GameRequestSecurity.h"

namespace Games {

std::string GameResponseSecurity::CalcSignature(const Engine::WebRequest& answered) {
    std::string text = answered.GetData();
    // Spaces inside quoted texts go too, while tabs stay: {"a": "b c"} is signed as {"a":"bc"}.
    std::erase_if(text, [](char c) { return c == '\r' || c == '\n' || c == ' '; });
    return GameRequestSecurity::Mac(text + ' ' + answered.GetAnswerHeader("x-timestamp"));
}

bool GameResponseSecurity::CheckSignature(const Engine::WebRequest& answered) {
    return answered.GetAnswerHeader("x-signature") == CalcSignature(answered);
}

}  // namespace Games
