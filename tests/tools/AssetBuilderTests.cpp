#include "engine/Log.h"

#include <unistd.h>

#include <cstdlib>
#include <fstream>
#include <sstream>

namespace fs = std::filesystem;

namespace {

class AssetBuilder : public testing::Test {
protected:
    fs::path folder = fs::temp_directory_path() / ("assetbuilder-" + std::to_string(getpid()));

    ~AssetBuilder() override { fs::remove_all(folder); }

    void Write(const fs::path& file, const std::string& text) {
        fs::create_directories((folder / "assets" / file).parent_path());
        std::ofstream(folder / "assets" / file) << text;
    }

    void WriteDrawing(const fs::path& file, const std::string& shapes, int width = 100, int height = 60) {
        Write(file,
            Engine::Format("<svg xmlns=\"http://www.w3.org/2000/svg\" width=\"{0}\" height=\"{1}\">\n{2}</svg>", width,
                height, shapes));
    }

    std::string Read(const fs::path& file) {
        std::ostringstream text;
        text << std::ifstream(folder / file).rdbuf();
        return text.str();
    }

    bool Build() {
        fs::path program = fs::read_symlink("/proc/self/exe").parent_path() / "tools/assetbuilder";
        std::string in = "cd " + folder.string() + " && ";
        return std::system((in + '"' + program.string() + "\" assets data cache 2> errors").c_str()) == 0;
    }
};

}  // namespace

TEST_F(AssetBuilder, CutsSpritesAndKeepsTheirPlace) {
    Write("art/board/atlas.json", R"({"Density": 2, "Sprites": {"chip": {"Slices": [1, 2, 3, 4]}}})");
    WriteDrawing("art/board/chip.svg", R"(<rect x="20" y="10" width="30" height="5"/>)");
    ASSERT_TRUE(Build()) << Read("errors");
    // One clear pixel stays around the shape: half a design pixel here.
    EXPECT_NE(Read("data/atlases/board.json")
                  .find(R"("W":62,"H":12,"OffsetX":19.5,"OffsetY":9.5,"Width":31.0,"Height":6.0,"SourceWidth":100.0,)"
                        R"("SourceHeight":60.0,"Slices":[1,2,3,4])"),
        std::string::npos)
        << Read("data/atlases/board.json");
}

TEST_F(AssetBuilder, DrawsOnlyWhatChanged) {
    WriteDrawing("art/board/one.svg", "<rect width=\"9\" height=\"9\"/>");
    WriteDrawing("art/icons/two.svg", "<rect width=\"9\" height=\"9\"/>");
    ASSERT_TRUE(Build()) << Read("errors");
    auto board = fs::last_write_time(folder / "data/atlases/board_0.png");
    auto icons = fs::last_write_time(folder / "data/atlases/icons_0.png");
    WriteDrawing("art/icons/two.svg", "<rect width=\"9\" height=\"5\"/>");
    ASSERT_TRUE(Build()) << Read("errors");
    EXPECT_EQ(fs::last_write_time(folder / "data/atlases/board_0.png"), board);
    EXPECT_NE(fs::last_write_time(folder / "data/atlases/icons_0.png"), icons);
    fs::remove(folder / "assets/art/board/one.svg");
    ASSERT_TRUE(Build()) << Read("errors");
    EXPECT_EQ(Read("data/resources_common.json").find("\"one\""), std::string::npos);
}

TEST_F(AssetBuilder, NamesFileAndLineOfEveryFault) {
    WriteDrawing("art/board/empty.svg", "<g/>");
    WriteDrawing("art/board/torn.svg", "<g>\n<rect\n");
    WriteDrawing("art/board/shadow.svg", "<filter id=\"f\"><feDropShadow/></filter><rect width=\"9\" height=\"9\"/>");
    WriteDrawing("art/board/endless.svg", "<rect width=\"9\" height=\"9\"/>", 2000000000);
    for (auto [atlas, settings] : {std::pair("icons", R"({"Density": "high"})"), {"flat", R"({"Density": 0})"},
             {"huge", R"({"Density": 1000000})"}, {"listed", "[]"}}) {
        Write("art/" + std::string(atlas) + "/atlas.json", settings);
        WriteDrawing("art/" + std::string(atlas) + "/" + atlas + "_1.svg", "<rect width=\"9\" height=\"9\"/>");
    }
    WriteDrawing("art/effects/letters.svg", "<text>Play</text><rect width=\"9\" height=\"9\"/>");
    WriteDrawing("art/effects/photo.svg", "<image href=\"a.png\"/><rect width=\"9\" height=\"9\"/>");
    WriteDrawing("art/effects/themed.svg", "<rect width=\"9\" height=\"9\" fill=\"var(--sky)\"/>");
    WriteDrawing("art/effects/wide.svg", "<rect width=\"3000\" height=\"9\"/>", 3000);
    Write("art/effects/atlas.json", "{\"Sprites\": {\n\"renamed\": {\"Density\": 2}}}");
    Write("levels/level_1.json", "{\n\"Moves\" 5}");
    Write("settings/level_2.json", "{}");
    Write("levels/level_2.json", "{}");
    // A failed build fails again until it is mended.
    for (int run = 0; run < 2; ++run) {
        EXPECT_FALSE(Build());
        std::string errors = Read("errors");
        for (const char* place : {"art/board/empty.svg:1:", "art/board/torn.svg:4:", "art/board/shadow.svg:2:",
                 "art/board/endless.svg:1:", "art/flat/atlas.json:1:", "art/huge/atlas.json:1:",
                 "art/listed/atlas.json:1:", "art/effects/letters.svg:2:", "art/effects/photo.svg:2:",
                 "art/effects/themed.svg:2:", "art/effects/wide.svg:1:", "art/effects/atlas.json:2:",
                 "art/icons/atlas.json:1:", "levels/level_1.json:2:", "settings/level_2.json:1:"})
            EXPECT_NE(errors.find(place), std::string::npos) << place << "\n" << errors;
    }
}

TEST_F(AssetBuilder, ListsWhatTheGameCanAskFor) {
    WriteDrawing("art/board/chip.svg", "<rect width=\"9\" height=\"9\"/>");
    Write("templates/Chip.json", R"({"Children": [{"Sprite": "chip"}]})");
    Write("texts/map_texts.json", "{}");
    Write("texts/en/map_texts.json", "{}");
    ASSERT_TRUE(Build()) << Read("errors");
    std::string catalogue = Read("data/resources_common.json");
    for (const char* entry :
        {R"({"Id":"board_bundle","Path":"bundles/board","Children":[{"Id":"board"},{"Id":"chip"}]})",
            R"({"Id":"Chip_bundle","Path":"bundles/Chip","Dependencies":["board_bundle"],"Children":[{"Id":"Chip"}]})",
            R"({"Id":"map_texts","Path":"texts/map_texts.json","Tags":["En"],"Size":"2"})"})
        EXPECT_NE(catalogue.find(entry), std::string::npos) << entry << "\n" << catalogue;
    EXPECT_TRUE(fs::exists(folder / "data/localizations_en_texts/map_texts.json"));
}
