#pragma once
#include "engine/Json.h"
#include "foundation/resources/ResDict.h"
#include "foundation/resources/ResFile.h"

namespace Games {

/// Many resources in one file, kept in the download cache when the catalogue says so. It is JSON, packed with gzip or
/// not:
///
///     {"Assets": [{"Name": "PlayPanel", "Kind": "Template", "File": "templates/PlayPanel.json"}, …]}
///
/// "File" is a shipped file; what is downloaded carries its content as "Data" instead: JSON as it is, a text, or a
/// picture or sound in Base64. Kinds: Text, Template, Particles, Clip, Sound, Atlas (shipped only), Sprite, Material,
/// Data.
class ResFileBundle final : public ResFile {
public:
    using Reader = ResFileText::Reader;

    ResFileBundle() : ResFile(ResFileType::Bundle) {}
    ~ResFileBundle() override;
    void Init(ResAsset& asset, const Engine::Json& node) override;
    void Unload() override;
    const std::vector<std::string>& GetDependencies() const override { return dependencies; }
    /// The text of that name goes to the reader when the bundle is unpacked. Throws when it has one already.
    void AddTextReader(std::string_view id, Reader reader);

private:
    void StartLoading() override;
    void Arrive(std::string data) override;
    void Unpack(std::string_view data) override;

    static Engine::Json Open(std::string_view data);
    Engine::Async<> UnpackInTurn(Engine::Json bundle);
    bool IsWaitingFor(const ResFile* file) const;
    void UnpackAll(const Engine::Json& bundle);
    void UnpackAsset(std::string_view name, std::string_view kind, const Engine::Json& asset);
    void UnpackText(std::string_view name, const std::string& text);

    std::vector<std::string> dependencies;
    TextMap<Reader> textReaders;
    Engine::Async<> unpacking;
    bool arrived = false;  // and waits for others
};

}  // namespace Games
