#include "DrawnBoard.h"
#include "engine/Allocations.h"
#include "engine/App.h"
#include "engine/Camera.h"
#include "engine/Canvas.h"
#include "engine/DrawList.h"
#include "engine/Files.h"
#include "engine/Graphics.h"
#include "engine/Log.h"
#include "engine/Material.h"
#include "engine/Text.h"
#include "engine/Window.h"
#include <GLES3/gl3.h>
#include <SDL.h>
#include <fstream>
#include <gtest/gtest.h>

using namespace Engine;

/// Draws what `build` puts into the scene; 10 pixels are a unit, (0,0) is the middle.
static Picture Draw(Call<void()> build, Vec2 size = {64, 64}, float halfHeight = 3.2f) {
    struct Job {
        Call<void()> build;
        Picture picture;
        float halfHeight;
    } job{std::move(build), {}, halfHeight};
    AppOptions options;
    options.driven = true;
    options.size = size;
    options.script = "/dev/null";
    auto start = [&job] {
        Camera::SetSize(job.halfHeight);
        for (const char* atlas : {"atlases/board.json", "atlases/interface.json"}) Sprites::LoadAtlas(atlas);
        job.build();
        job.picture = Window::Shoot();
    };
    App::Run(options, {.start = start});
    return std::move(job.picture);
}

static std::string At(const Picture& picture, float x, float y) {
    int column = int(std::lround(picture.width / 2 + x * 10)), row = int(std::lround(picture.height / 2 - y * 10));
    const std::uint8_t* p = &picture.pixels[(std::size_t(row) * picture.width + column) * 4];
    std::string name;
    for (int i = 0; i < 3; i++) name += p[i] > 250 ? "RGB"[i] : p[i] > 100 ? "rgb"[i] : '-';
    return name;
}

constexpr Color red{1, 0, 0, 1}, green{0, 1, 0, 1}, blue{0, 0, 1, 1};

static SpriteRenderer* Plate(SceneObject* parent, Color color, Vec3 place = {}, float size = 2) {
    SceneObject* object = SceneObject::Create("Plate", parent);
    object->GetTransform().SetLocalPosition(place);
    auto* renderer = object->Add<SpriteRenderer>();
    renderer->SetSprite("white");
    renderer->SetMode(DrawMode::Sliced);
    renderer->SetSize({size, size});
    renderer->SetColor(color);
    return renderer;
}

static Image* Panel(SceneObject* parent, Color color, float size) {
    SceneObject* object = SceneObject::Create("Panel", parent, SceneObject::Kind::Rect);
    object->GetRect()->SetSize({size, size});
    auto* image = object->Add<Image>();
    image->SetColor(color);
    return image;
}

TEST(Draw, LaterTreeNearerZHigherOrderHigherLayerLieOnTop) {
    Picture picture = Draw([] {
        for (int i = 0; i < 4; i++) {  // four stacks; the first plate of each would lie below but for one thing
            SpriteRenderer* first = Plate(nullptr, red, {i * 1.5f - 2, 0}, 1);
            SpriteRenderer* second = Plate(nullptr, green, {i * 1.5f - 2, 0}, 1);
            if (i > 0) first->GetTransform().SetPosition(Vec3(i * 1.5f - 2, 0, -.128f));
            if (i > 1) second->SetOrder(1);
            if (i > 2) first->SetLayer(SortingLayer::M3Panels);
        }
    });
    EXPECT_EQ(At(picture, -2, 0), "-G-");
    EXPECT_EQ(At(picture, -.5f, 0), "R--");
    EXPECT_EQ(At(picture, 1, 0), "-G-");
    EXPECT_EQ(At(picture, 2.5f, 0), "R--");
}

TEST(Draw, AGroupIsOneEntryAndSortsInside) {
    Picture picture = Draw([] {
        SceneObject* object = SceneObject::Create("Group");
        auto* group = object->Add<SortingGroup>();
        group->SetOrder(5);
        Plate(object, red)->SetOrder(2);
        Plate(object, green, {1, 0})->SetOrder(1);
        Plate(nullptr, blue, {0, 1})->SetOrder(6);  // above the group, though lower than nothing in it
        Plate(nullptr, blue, {0, -1})->SetOrder(4);
    });
    EXPECT_EQ(At(picture, .5f, -.5f), "R--");
    EXPECT_EQ(At(picture, 1.5f, 0), "-G-");
    EXPECT_EQ(At(picture, 0, .5f), "--B");
}

TEST(Draw, InACanvasPanelsGoByTreeAndSpritesSortBesideIt) {
    Picture picture = Draw([] {
        SceneObject* object = SceneObject::Create("Canvas", nullptr, SceneObject::Kind::Rect);
        object->Add<Canvas>();
        // 1920 canvas units fill the 6.4 units of the picture.
        SceneObject* first = &Panel(object, red, 600)->GetObject();
        Panel(first, green, 300)->SetOrder(-5);
        for (int i = 0; i < 2; i++) {
            SpriteRenderer* sprite = Plate(first, blue, {i ? -240.f : 240.f, 0}, 100);
            sprite->SetLayer(SortingLayer::Interfaces);
            sprite->SetOrder(i ? -1 : 1);
        }
    });
    EXPECT_EQ(At(picture, 0, 0), "-G-");
    EXPECT_EQ(At(picture, 0, .8f), "R--");
    EXPECT_EQ(At(picture, .8f, 0), "--B");
    EXPECT_EQ(At(picture, -.8f, 0), "R--");
}

TEST(Draw, MasksShowOrCutWhatTheirRangeCovers) {
    for (bool shaped : {false, true}) {
        Picture picture = Draw([shaped] {
            for (float x : {-1.f, 0.f}) {  // they overlap: nothing may be drawn twice there
                SceneObject* object = SceneObject::Create("Mask");
                object->GetTransform().SetPosition(Vec2(x, 0));
                auto* mask = object->Add<SpriteMask>();
                mask->SetSize({1.6f, 1});
                if (shaped) mask->SetSprite(Sprites::Find("item_crate_3"));
                mask->SetRange(SortingLayer::Default, 10, 20);
            }
            SpriteRenderer* inside = Plate(nullptr, red.WithAlpha(.5f), {}, 5);
            inside->SetOrder(15);
            inside->SetMasked(true);
            SpriteRenderer* cut = Plate(nullptr, green, {0, -2}, 5);
            cut->SetOrder(12);
            cut->SetCutOut(true);
            SpriteRenderer* other = Plate(nullptr, blue, {0, 2}, 1);
            other->SetOrder(30);
            other->SetMasked(true);
        });
        EXPECT_EQ(At(picture, 0, 0), "r--") << shaped;
        EXPECT_EQ(At(picture, -.5f, 0), "r--") << shaped;
        EXPECT_EQ(At(picture, 2, 0), "-G-") << shaped;
        EXPECT_EQ(At(picture, 0, -1.5f), "-G-") << shaped;
        EXPECT_EQ(At(picture, 0, 2), "---") << shaped;
    }
}

TEST(Draw, ACanvasGroupFadesAndARectangleCutsAllBelow) {
    Picture picture = Draw([] {
        SceneObject* outer = SceneObject::Create("Outer", nullptr, SceneObject::Kind::Rect);
        outer->GetRect()->SetSize({2, 2});
        outer->Add<RectMask>();
        SceneObject* object = SceneObject::Create("Faded", outer);
        object->Add<CanvasGroup>()->SetAlpha(.5f);
        SpriteRenderer* turned = Plate(object, red, {}, 6);
        turned->GetTransform().SetLocalRotation(45);
    });
    EXPECT_EQ(At(picture, 0, 0), "r--");
    EXPECT_EQ(At(picture, .8f, .8f), "r--");
    EXPECT_EQ(At(picture, 1.3f, 0), "---");
    EXPECT_EQ(At(picture, 0, -1.3f), "---");
}

TEST(Draw, LooksChangeColours) {
    Picture picture = Draw([] {
        Plate(nullptr, red, {-2, 0}, 1)->SetHighlight(1);
        Plate(nullptr, green, {0, 0}, 1)->SetGrayscale(1);
        Plate(nullptr, blue, {2, 0}, 1)->SetShine(.5f);
    });
    EXPECT_EQ(At(picture, -2, 0), "RGB");
    EXPECT_EQ(At(picture, 0, 0), "rgb");
    EXPECT_EQ(At(picture, 2, 0), "rgB");
}

TEST(Draw, AFillGivesShadesOtherColoursAndCostsOthersNothing) {
    int plain = 0, filled = 0, plainAgain = 0;
    Picture picture = Draw([&] {
        auto load = [](const char* dark) {
            return Material::Load("test", Format(R"({"Dark": "{0}", "Middle": "#0000FF", "Light": "#FF0000"})", dark));
        };
        Plate(nullptr, Color(), {-2, 0}, 1);
        SpriteRenderer* plate = Plate(nullptr, Color(), {0, 0}, 1);
        Plate(nullptr, Color(), {2, 0}, 1);
        Window::Shoot();
        plain = Graphics::CountDraws();
        plate->SetMaterial(Material::Load("test_plain", R"({"Kind": "Plain"})"));
        Window::Shoot();
        plainAgain = Graphics::CountDraws();
        plate->SetMaterial(load("#00FF00"));
        Window::Shoot();
        filled = Graphics::CountDraws();
    });
    EXPECT_EQ(At(picture, -2, 0), "RGB");
    EXPECT_EQ(At(picture, 0, 0), "R--");
    EXPECT_EQ(At(picture, 2, 0), "RGB");
    EXPECT_LE(filled, plain + 2);
    EXPECT_EQ(plainAgain, plain);
}

/// Stripes, and a wave over them; a plate that comes later covers its right side.
static SpriteRenderer* Bend() {
    for (int i = 0; i < 16; i++) Plate(nullptr, i % 2 ? red : green, {float(i) * .4f - 3, 0}, .4f)->SetSize({.4f, 7});
    SpriteRenderer* wave = Plate(nullptr, Color(), {}, 6);
    wave->SetMaterial(Material::Load("test_wave", R"({"Kind": "Wave"})"));
    wave->SetDisplacement(.15f);
    wave->SetOrder(1);
    SpriteRenderer* cover = Plate(nullptr, blue, {2.6f, 0}, 1.2f);
    cover->SetSize({1.2f, 7});
    cover->SetOrder(2);
    return wave;
}

TEST(Draw, AWaveBendsWhatLiesBehindAndIsGoneWithIt) {
    Picture still, bent, after;
    int draws[3] = {};
    Draw([&] {
        SpriteRenderer* wave = Bend();
        bent = Window::Shoot();
        draws[0] = Graphics::CountDraws();
        wave->SetDisplacement(0);
        still = Window::Shoot();
        draws[1] = Graphics::CountDraws();
        wave->GetObject().Destroy();
        after = Window::Shoot();
        draws[2] = Graphics::CountDraws();
    });
    EXPECT_TRUE(still.pixels == after.pixels);
    EXPECT_EQ(draws[1], draws[2]);
    EXPECT_GT(draws[0], draws[1]);
    int moved = 0, holes = 0;
    for (int x = 0; x < bent.width; x++) {
        const std::uint8_t *a = &bent.pixels[std::size_t(32 * bent.width + x) * 4],
                           *b = &still.pixels[std::size_t(32 * bent.width + x) * 4];
        moved += std::abs(a[0] - b[0]) > 100;
        holes += a[0] + a[1] + a[2] < 100;
    }
    EXPECT_GT(moved, 5);
    EXPECT_EQ(holes, 0) << "what a later plate hides is there to be bent";
    EXPECT_EQ(At(bent, -3.15f, 3.1f), At(still, -3.15f, 3.1f)) << "nothing moves outside the ring";
}

TEST(Draw, TheWindowShowsWhatAPictureDoes) {
    Picture picture, window{16, 16, Pixels(16 * 16 * 4)};
    Draw(
        [&] {
            Bend();
            picture = Window::Shoot();
            Graphics::Draw(
                DrawList::Collect(Camera::GetView(), 2.5f), Camera::GetView(), {16, 16}, Camera::GetClearColor(), true);
            Graphics::Show({16, 16});
            glBindFramebuffer(GL_FRAMEBUFFER, 0);
            glReadPixels(0, 0, 16, 16, GL_RGBA, GL_UNSIGNED_BYTE, window.pixels.data());
        },
        {16, 16});
    int wrong = 0;
    for (int y = 0; y < 16; y++)
        for (int i = 0; i < 64; i++)
            wrong += i % 4 < 3 && picture.pixels[y * 64 + i] != window.pixels[(15 - y) * 64 + i];
    EXPECT_EQ(wrong, 0);
}

TEST(Draw, FaultyMaterialsAreNamedAndPaintAsNone) {
    Draw([] {
        std::string log;
        Log::Listen([&log](LogLevel, const std::string& line) { log += line + "\n"; });
        struct {
            const char *text, *fault;
        } cases[] = {{"{", "material odd"}, {"[]", "an object"}, {R"({"Ligth": "#FFFFFF"})", "unknown word Ligth"},
            {R"({"Kind": "Fog"})", "Fog"}, {R"({"Step": 0})", "without size"}};
        for (const auto& c : cases) {
            log.clear();
            Material::Load("odd", c.text);
            EXPECT_NE(log.find(c.fault), log.npos) << c.text << log;
        }
        log.clear();
        SpriteRenderer* plate = Plate(nullptr, red);
        plate->SetMaterial("gone");
        plate->SetMaterial("gone");
        EXPECT_EQ(log, "There is no material gone\n");
        EXPECT_FALSE(plate->GetLook().material);
        Log::Listen({});
    });
}

TEST(Draw, ABoardLooksRight) {
    Picture picture = Draw([] { DrawnBoard(); }, {540, 960}, 9.6f);
    auto color = [&](int row, int column) {
        Vec2 place = DrawnBoard::At(row, column);
        const std::uint8_t* p =
            &picture.pixels[(std::size_t(480 - place.y * 50) * 540 + std::size_t(270 + place.x * 50)) * 4];
        return p[0] > p[1] && p[0] > p[2] ? (p[1] > p[0] / 2 ? "yellow" : "red") : p[1] > p[2] ? "green" : "blue";
    };
    EXPECT_STREQ(color(0, 1), "red");
    EXPECT_STREQ(color(0, 2), "yellow");
    EXPECT_STREQ(color(0, 3), "green");
    EXPECT_STREQ(color(0, 4), "blue");
}

TEST(Draw, SurvivesThatAPhoneTakesItsMemory) {
    Picture downloaded{2, 2, Pixels(16, 255)}, before, after;
    Draw([&] {
        DrawnBoard board;
        Sprites::FromPicture("downloaded", downloaded.ToPng());
        board.Put("downloaded", {}, 200, 50);
        auto* text = SceneObject::Create("Text")->Add<Text>();
        text->SetText("14");
        text->SetOrder(300);
        before = Window::Shoot();

        // As the system does it: another context, and word of it.
        SDL_Window* window = SDL_GL_GetCurrentWindow();
        SDL_GL_DeleteContext(SDL_GL_GetCurrentContext());
        ASSERT_TRUE(SDL_GL_CreateContext(window));
        SDL_FlushEvents(SDL_FIRSTEVENT, SDL_LASTEVENT);
        SDL_Event event{};
        event.type = SDL_RENDER_DEVICE_RESET;
        SDL_PushEvent(&event);
        Window::ReadEvents(false);
        after = Window::Shoot();
    });
    ASSERT_FALSE(after.IsEmpty());
    EXPECT_TRUE(before.pixels == after.pixels);
}

TEST(Draw, APageThatCantBeReadLeavesNoHole) {
    const std::string folder = testing::TempDir() + "torn-" + std::to_string(getpid());
    std::string page = Picture{64, 64, Pixels(64 * 64 * 4, 255)}.ToPng();
    std::filesystem::create_directories(folder);
    std::ofstream(folder + "/torn.png") << page.substr(0, 60);
    std::ofstream(folder + "/torn.json") << R"({"Pages": ["torn.png"], "Sprites": [{"Name": "torn", "X": 0, "Y": 0,
        "W": 64, "H": 64, "Width": 64, "Height": 64, "SourceWidth": 64, "SourceHeight": 64, "Opaque": [0, 0, 64, 64]}]})";
    Picture picture = Draw([&] {
        Plate(nullptr, red, {}, 6);
        Window::Shoot();  // reads the page of the plate
        Files::SetFolders(folder, "");
        EXPECT_TRUE(Sprites::LoadAtlas("torn.json"));
        auto* torn = SceneObject::Create("Torn")->Add<SpriteRenderer>();
        torn->SetSprite("torn");
        torn->GetTransform().SetLocalScale({5, 5, 1});
        torn->SetOrder(1);
    });
    Files::SetFolders("", "");
    std::filesystem::remove_all(folder);
    EXPECT_EQ(At(picture, 0, 0), "R--");
}

TEST(Draw, AFullBoardTakesFewCallsAndNoMemory) {
    int draws = 0;
    std::int64_t allocations = 0;
    Draw([&] {
        DrawnBoard board;
        for (int i = 0; i < 400; i++)
            board.Put(i % 2 ? "btn_green" : "bonus_sun", DrawnBoard::At(i % 9, i / 45), 100 + i % 3, .3f);
        for (int frame = 0; frame < 5; frame++) {
            for (SpriteRenderer* chip : board.Chips) chip->GetTransform().SetLocalRotation(frame * 10.f);
            if (frame == 2) allocations = CountAllocations();
            DrawList::Collect(Camera::GetView(), 100);
        }
        allocations = CountAllocations() - allocations;
        Window::Shoot();
        draws = Graphics::CountDraws();
    });
    EXPECT_GT(draws, 0);
    EXPECT_LE(draws, 25);
    EXPECT_EQ(allocations, 0);
}
