/*
 * Runs the asset builder as a separate program on a small assets folder and checks what it leaves
 * in data, cache and its error output. A test writes drawings and settings, calls Build, then
 * reads an atlas index to find a sprite and its page. Decoded pages are kept until the next Build.
 * Tests that build twice in one folder check what the builder carries over: what changed has to
 * show, and what didn't has to stay.
 */
#include "engine/Json.h"
#include "engine/Log.h"
#include "engine/Picture.h"

#include <unistd.h>

#include <cmath>
#include <cstdlib>
#include <fstream>
#include <map>
#include <set>
#include <sstream>

namespace fs = std::filesystem;

namespace {

class AssetBuilder : public testing::Test {
protected:
    // The process number keeps two test programs that run at once out of each other's files. Tests
    // within one program run in turn, and the destructor clears the folder after each.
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

    // A file that doesn't exist reads as an empty text, so a comparison fails instead of the test
    // breaking off.
    std::string Read(const fs::path& file) {
        std::ostringstream text;
        text << std::ifstream(folder / file).rdbuf();
        return text.str();
    }

    // The builder is looked for beside this test's own executable, through a link that Linux
    // provides; the folder a test is started from doesn't matter.
    fs::path program = fs::read_symlink("/proc/self/exe").parent_path() / "tools/assetbuilder";

    bool Build() {
        // A build may write a page anew under the same name, so pages decoded before it can't be
        // used any more.
        pages.clear();
        std::string in = "cd " + folder.string() + " && ";
        return std::system((in + '"' + program.string() + "\" assets data cache 2> errors").c_str()) == 0;
    }

    Engine::Json Index(const std::string& atlas) {
        return Engine::Json::Parse(Read("data/atlases/" + atlas + ".json"));
    }
    Engine::Json Sprite(const std::string& atlas, const std::string& name) {
        const Engine::Json index = Index(atlas);
        for (const Engine::Json& sprite : index["Sprites"].Items())
            if (sprite["Name"].Text() == name) return sprite;
        return {};
    }

    /// What the game shows at a point of a drawing, as RRGGBBAA. Just beyond its edge lies what smoothing mixes in.
    std::string ColorAt(const std::string& atlas, const std::string& name, int x, int y) {
        const Engine::Json sprite = Sprite(atlas, name);
        if (sprite.IsNull()) return "no sprite";
        const std::string file = Index(atlas)["Pages"][std::size_t(sprite["Page"].Int())].Text();
        if (!pages.contains(file)) pages[file] = Engine::Picture::Read(Read("data/atlases/" + file), true);
        const Engine::Picture& page = pages[file];
        // Page pixels for each design unit, taken from the sprite itself: 62 wide on the page for
        // a Width of 31 gives 2.
        const float density = sprite["W"].Float() / sprite["Width"].Float();
        // The middle of the asked point is taken, measured from the cut sprite's corner. With x
        // 20, OffsetX 19.5 and density 2 that is X + 2. Rounding goes down because a cast alone
        // would turn -.5 into 0: at x -1 with no offset and density 1 the column has to be X - 1.
        const int column = sprite["X"].Int() + int(std::floor((float(x) + .5f - sprite["OffsetX"].Float()) * density));
        const int row = sprite["Y"].Int() + int(std::floor((float(y) + .5f - sprite["OffsetY"].Float()) * density));
        if (column < 0 || row < 0 || column >= page.width || row >= page.height) return "beyond the page";
        const std::uint8_t* pixel = &page.pixels[(std::size_t(row) * page.width + column) * 4];
        char color[9];
        std::snprintf(color, sizeof color, "%02x%02x%02x%02x", pixel[0], pixel[1], pixel[2], pixel[3]);
        return color;
    }

    std::map<std::string, Engine::Picture> pages;  // read since the last build

    std::set<std::string> Files(const fs::path& in) {
        std::set<std::string> files;
        for (const auto& entry : fs::recursive_directory_iterator(folder / in))
            if (entry.is_regular_file()) files.insert(entry.path().lexically_relative(folder / in));
        return files;
    }
};

}  // namespace

TEST_F(AssetBuilder, CutsSpritesAndKeepsTheirPlace) {
    Write("art/board/atlas.json", R"({"Density": 2, "Sprites": {"chip": {"Slices": [1, 2, 3, 4]}}})");
    // At density 2 the 30 by 5 shape takes 60 by 10 pixels, and the clear rim makes it 62 by 12,
    // or 31 by 6 units. The rim also moves the corner from 20, 10 to 19.5, 9.5.
    WriteDrawing("art/board/chip.svg", R"(<rect x="20" y="10" width="30" height="5"/>)");
    ASSERT_TRUE(Build()) << Read("errors");
    // One clear pixel stays around the shape: half a design pixel here.
    EXPECT_NE(Read("data/atlases/board.json")
                  .find(R"("W":62,"H":12,"OffsetX":19.5,"OffsetY":9.5,"Width":31.0,"Height":6.0,"SourceWidth":100.0,)"
                        R"("SourceHeight":60.0,"Slices":[1,2,3,4])"),
        std::string::npos)
        << Read("data/atlases/board.json");
}

TEST_F(AssetBuilder, PicturesArriveWholeAndInTheirColours) {
    struct {
        std::string name, color;
        int width, height;
    } drawings[]{
        {"sky", "0000ff", 1030, 1030},
        {"sun", "ffff00", 1030, 1030},  // finds no room beside the sky
        {"sea", "008000", 1000, 9},
        {"sand", "ff0080", 1000, 8},
        {"sand_again", "ff0080", 1000, 8},
    };
    for (auto& d : drawings)
        WriteDrawing("art/board/" + d.name + ".svg", "<rect width=\"100%\" height=\"100%\" fill=\"#" + d.color + "\"/>",
            d.width, d.height);
    ASSERT_TRUE(Build()) << Read("errors");
    // The four points lie one unit outside the corners. Smoothing at an edge reads there, so the
    // drawing's own colour has to go on beyond it, opaque.
    for (auto& d : drawings)
        for (auto [x, y] : {std::pair(-1, -1), {d.width, -1}, {-1, d.height}, {d.width, d.height}})
            EXPECT_EQ(ColorAt("board", d.name, x, y), d.color + "ff") << d.name << " " << x << " " << y;
}

TEST_F(AssetBuilder, OnlyWhatLetsNothingThroughHidesWhatIsBelow) {
    // The first shape covers the whole drawing but lets a tenth through, so just the second one
    // counts: from x 40, 60 wide and 60 high.
    WriteDrawing("art/board/window.svg",
        R"(<rect width="100" height="60" fill-opacity=".9"/><rect x="40" width="60" height="60"/>)");
    ASSERT_TRUE(Build()) << Read("errors");
    EXPECT_EQ(Sprite("board", "window")["Opaque"].Dump(), "[40,0,60,60]");
}

TEST_F(AssetBuilder, TheNextBuildShowsEveryChange) {
    const std::string bar = R"(<rect x="20" y="10" width="30" height="5"/>)";
    WriteDrawing("art/board/bar.svg", bar);
    WriteDrawing("art/board/gem.svg", R"(<rect width="9" height="9" fill="red"/>)");
    Write("levels/level_1.json", R"({"Moves": 5})");
    Write("levels/level_2.json", "{}");
    ASSERT_TRUE(Build()) << Read("errors");
    EXPECT_EQ(ColorAt("board", "gem", 4, 4), "ff0000ff");

    // What wasn't touched stays where it was, and as large.
    WriteDrawing("art/board/gem.svg", R"(<rect width="9" height="9" fill="blue"/>)");
    // Many editors write a new file and give it the old one's name.
    Write("levels/new.json", R"({"Moves": 6})");
    fs::rename(folder / "assets/levels/new.json", folder / "assets/levels/level_1.json");
    fs::remove(folder / "assets/levels/level_2.json");
    ASSERT_TRUE(Build()) << Read("errors");
    EXPECT_EQ(ColorAt("board", "gem", 4, 4), "0000ffff");
    EXPECT_EQ(ColorAt("board", "bar", 20, 10) + ColorAt("board", "bar", 19, 9), "000000ff00000000");
    EXPECT_EQ(Sprite("board", "bar")["SourceWidth"].Int(), 100);
    EXPECT_EQ(Read("data/levels/level_1.json"), R"({"Moves": 6})");
    EXPECT_FALSE(fs::exists(folder / "data/levels/level_2.json"));

    // No drawing changes here, just the atlas settings. The bar still has to come out at density
    // 2: 30 * 2 plus a pixel on either side is 62.
    Write("art/board/atlas.json", R"({"Density": 2})");
    ASSERT_TRUE(Build()) << Read("errors");
    EXPECT_EQ(Sprite("board", "bar")["W"].Int(), 62);

    fs::rename(folder / "assets/art/board/bar.svg", folder / "assets/art/board/beam.svg");
    ASSERT_TRUE(Build()) << Read("errors");
    EXPECT_EQ(ColorAt("board", "beam", 20, 10), "000000ff");
    EXPECT_TRUE(Sprite("board", "bar").IsNull());

    const std::set<std::string> all = Files("data");
    // The cache stays while the output goes, so the builder can't take a kept record as proof that
    // the files are there.
    fs::remove_all(folder / "data");
    ASSERT_TRUE(Build()) << Read("errors");
    EXPECT_EQ(Files("data"), all);
}

TEST_F(AssetBuilder, DrawsOnlyWhatChanged) {
    WriteDrawing("art/board/one.svg", "<rect width=\"9\" height=\"9\"/>");
    WriteDrawing("art/icons/two.svg", "<rect width=\"9\" height=\"9\"/>");
    ASSERT_TRUE(Build()) << Read("errors");
    auto board = fs::last_write_time(folder / "data/atlases/board_0.png");
    auto icons = fs::last_write_time(folder / "data/atlases/icons_0.png");
    WriteDrawing("art/icons/two.svg", "<rect width=\"9\" height=\"5\"/>");
    ASSERT_TRUE(Build()) << Read("errors");
    EXPECT_TRUE(fs::exists(folder / "cache/board.atlas")) << "without it the next build draws all anew";
    EXPECT_EQ(fs::last_write_time(folder / "data/atlases/board_0.png"), board);
    EXPECT_NE(fs::last_write_time(folder / "data/atlases/icons_0.png"), icons);
    fs::remove(folder / "assets/art/board/one.svg");
    ASSERT_TRUE(Build()) << Read("errors");
    EXPECT_EQ(Read("data/resources_common.json").find("\"one\""), std::string::npos);
}

TEST_F(AssetBuilder, ANewVersionOfItMakesAllAnew) {
    Write("levels/level_1.json", "{}");
    fs::copy_file(program, folder / "builder");
    program = folder / "builder";
    ASSERT_TRUE(Build()) << Read("errors");
    fs::remove(folder / "data/levels/level_1.json");
    // The sources are as they were; just the program's own time is a second later. The level that
    // was removed shows whether this build made it again.
    fs::last_write_time(program, fs::last_write_time(program) + std::chrono::seconds(1));
    ASSERT_TRUE(Build()) << Read("errors");
    EXPECT_TRUE(fs::exists(folder / "data/levels/level_1.json")) << "or the game would read what the old one made";
}

TEST_F(AssetBuilder, NamesFileAndLineOfEveryFault) {
    WriteDrawing("art/board/empty.svg", "<g/>");
    WriteDrawing("art/board/torn.svg", "<g>\n<rect\n");
    WriteDrawing("art/board/shadow.svg", "<filter id=\"f\"><feDropShadow/></filter><rect width=\"9\" height=\"9\"/>");
    WriteDrawing("art/board/endless.svg", "<rect width=\"9\" height=\"9\"/>", 2000000000);
    // Each atlas gets one good drawing, which leaves its settings as the fault: a word for a
    // number, zero, a million, and a list where an object belongs.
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
    // Two sources share the file name level_2.json in different folders; the one in settings is
    // named.
    Write("settings/level_2.json", "{}");
    Write("levels/level_2.json", "{}");
    // A failed build fails again until it is mended.
    for (int run = 0; run < 2; ++run) {
        // A first failure must not be remembered as done: the second run has nothing new in its
        // sources and still has to tell the same places.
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
    // Separate gives each background a page of its own, named after the drawing: bg_day.png and
    // bg_night.png instead of scenes_0.png.
    Write("art/scenes/atlas.json", R"({"Separate": true, "Sprites": {"bg_night": {"Pivot": [0.5, 0]}}})");
    WriteDrawing("art/scenes/bg_day.svg", "<rect width=\"9\" height=\"9\" fill=\"white\"/>");
    WriteDrawing("art/scenes/bg_night.svg", "<rect width=\"9\" height=\"9\" fill=\"navy\"/>");
    Write("templates/Chip.json", R"({"name": "Chip", "Texts": "map_texts", "Children": [{"Sprite": "chip"}]})");
    Write("clips/hop.json", R"({"Parts": [{"Sprite": "chip"}]})");
    for (const char* sound : {"tap", "win", "level_music"}) Write("sounds/" + std::string(sound) + ".ogg", sound);
    Write("levels/.level_1.json.swp", "what an editor leaves while a file is open");
    Write("texts/map_texts.json", "{}");
    // The same name in two folders: the one under en comes out as
    // localizations_en_texts/map_texts.json, beside the one that keeps its path.
    Write("texts/en/map_texts.json", "{}");
    ASSERT_TRUE(Build()) << Read("errors");
    std::string catalogue = Read("data/resources_common.json");
    for (const char* entry :
        {R"({"Id":"board_bundle","Path":"bundles/board","Children":[{"Id":"board"},{"Id":"chip"}]})",
            R"({"Id":"Chip_bundle","Path":"bundles/Chip","Dependencies":["board_bundle"],"Children":[{"Id":"Chip"}]})",
            R"({"Id":"map_texts","Path":"texts/map_texts.json","Tags":["En"],"Size":"2"})",
            R"({"Id":"hop_bundle","Path":"bundles/hop","Dependencies":["board_bundle"],"Children":[{"Id":"hop"}]})",
            // Backgrounds and tunes come alone, when they are wanted.
            R"({"Id":"bg_night_bundle","Path":"bundles/bg_night","Children":[{"Id":"bg_night"}]})",
            R"({"Id":"level_music_bundle","Path":"bundles/level_music","Children":[{"Id":"level_music"}]})",
            R"({"Id":"sounds_bundle","Path":"bundles/sounds","Children":[{"Id":"tap"},{"Id":"win"}]})"})
        EXPECT_NE(catalogue.find(entry), std::string::npos) << entry << "\n" << catalogue;
    EXPECT_EQ(Read("data/bundles/bg_night"),
        "{\"Assets\":[{\"Name\":\"bg_night\",\"Kind\":\"Sprite\",\"File\":\"atlases/scenes.json\"}]}\n");
    EXPECT_EQ(ColorAt("scenes", "bg_night", 4, 4), "000080ff");
    EXPECT_EQ(Sprite("scenes", "bg_night")["Pivot"].Dump(), "[0.5,0]");
    // An exact set, so the editor's swap file or any other extra output fails here as surely as a
    // missing one.
    EXPECT_EQ(Files("data"),
        (std::set<std::string>{"atlases/board.json", "atlases/board_0.png", "atlases/scenes.json", "atlases/bg_day.png",
            "atlases/bg_night.png", "bundles/board", "bundles/bg_day", "bundles/bg_night", "bundles/Chip",
            "bundles/hop", "clips/hop.json", "bundles/sounds", "bundles/level_music", "templates/Chip.json",
            "texts/map_texts.json", "localizations_en_texts/map_texts.json", "sounds/tap.ogg", "sounds/win.ogg",
            "sounds/level_music.ogg", "resources_common.json"}));
}
