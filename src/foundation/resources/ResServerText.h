#pragma once
#include "engine/Call.h"
#include <string>

namespace Games {

/// A text of the content server, "extended_resources/levels/38/ID.json", and its copy on the device for when the server
/// can't be reached. Only a text that its reader accepts replaces the copy.
class ResServerText {
public:
    /// Of the files for this build.
    static constexpr int Version = 38;
    /// Throws when the text can't be used, before it has changed anything.
    using Reader = Engine::Call<void(const std::string&)>;

    explicit ResServerText(std::string id) : id(std::move(id)) {}
    /// Tells whether there was one, from wherever. Another call while it loads is left out.
    void Load(Reader read, Engine::Call<void(bool)> onComplete);
    /// Deletes the copy.
    void Clear();

private:
    std::string File() const { return id + ".json"; }
    void ReadCopy();
    void Complete(bool found);

    std::string id;
    Reader reader;
    Engine::Call<void(bool)> onComplete;
};

}  // namespace Games
