#include "DrawnBoard.h"
#include "engine/Allocations.h"
#include "engine/App.h"
#include "engine/Base64.h"
#include "engine/Camera.h"
#include "engine/Canvas.h"
#include "engine/Clip.h"
#include "engine/DrawList.h"
#include "engine/Driver.h"
#include "engine/Files.h"
#include "engine/Graphics.h"
#include "engine/Input.h"
#include "engine/Log.h"
#include "engine/Material.h"
#include "engine/Recording.h"
#include "engine/Text.h"
#include "engine/Time.h"
#include "engine/Window.h"
#include <GLES3/gl3.h>
#include <SDL.h>
#include <fstream>
#include <gtest/gtest.h>

using namespace Engine;

constexpr Color red{1, 0, 0, 1}, green{0, 1, 0, 1}, blue{0, 0, 1, 1};

/// A square sprite of one colour. The game's own lie on large pages, which take long to read.
static void MakeSprite(std::string_view name, Color color, int side = 10) {
    Picture picture{side, side, Pixels(std::size_t(side * side) * 4)};
    for (std::size_t i = 0; i < picture.pixels.size(); i += 4)
        for (std::size_t part = 0; const float value : {color.r, color.g, color.b, color.a})
            picture.pixels[i + part++] = std::uint8_t(value * 255);
    Sprites::FromPicture(name, picture.ToPng());
}

/// A white disc, 1.28 wide, on a clear ground.
static void ShowDisc(SpriteMask& mask) {
    mask.SetSprite(Sprites::FromPicture("disc",
        Base64::Decode(
            "iVBORw0KGgoAAAANSUhEUgAAABAAAAAQCAQAAAC1+jfqAAAALklEQVR42mP4zwCHyAAuik0SRRFuaagSfNJgJUQoIACGiALK"
            "w4GIoCYisvBENwDXXM5AeJWFFgAAAABJRU5ErkJggg==")));
    mask.GetTransform().SetLocalScale(8);
}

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
        MakeSprite("white", Color());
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

/// An atlas "own.json" of a page of 64 × 64 pixels, in place of all that is shipped; by itself with one sprite,
/// "solid".
class OwnAtlas {
public:
    explicit OwnAtlas(const std::string& sprites = R"({"Name": "solid", "X": 0, "Y": 0, "W": 64, "H": 64, "Width": 64,
        "Height": 64, "SourceWidth": 64, "SourceHeight": 64, "Opaque": [0, 0, 64, 64]})",
        const std::string& page = Picture{64, 64, Pixels(64 * 64 * 4, 255)}.ToPng()) {
        std::filesystem::create_directories(folder);
        std::ofstream(folder + "/own.png") << page;
        Write("own.json", sprites);
        Files::SetFolders(folder, "");
    }
    ~OwnAtlas() {
        Files::SetFolders("", "");
        std::filesystem::remove_all(folder);
    }
    void Write(const std::string& name, const std::string& sprites) const {
        std::ofstream(folder + "/" + name) << R"({"Pages": ["own.png"], "Sprites": [)" + sprites + "]}";
    }
    void TearPage() const { std::filesystem::resize_file(folder + "/own.png", 60); }

private:
    const std::string folder = testing::TempDir() + "atlas-" + std::to_string(getpid());
};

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
                if (shaped) ShowDisc(*mask);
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

TEST(Draw, AMaskCountsForAGroupAsAWhole) {
    Picture picture = Draw([] {
        auto* mask = SceneObject::Create("Mask")->Add<SpriteMask>();
        mask->SetSize({6, 1});
        mask->SetRange(SortingLayer::Default, 10, 20);
        for (int i = 0; i < 2; i++) {
            SceneObject* object = SceneObject::Create("Group", nullptr, SceneObject::Kind::Rect);
            object->GetRect()->SetSize({3, 6});
            object->Add<RectMask>();
            object->Add<SortingGroup>()->SetOrder(i ? 30 : 15);
            SpriteRenderer* plate = Plate(object, red, {i * 3 - 1.5f, 0});
            plate->SetOrder(i ? 15 : 30);
            plate->SetMasked(true);
        }
    });
    EXPECT_EQ(At(picture, -1, 0), "R--");
    EXPECT_EQ(At(picture, -1, .8f), "---");
    EXPECT_EQ(At(picture, -2, 0), "---") << "a rectangle around it counts, too";
    EXPECT_EQ(At(picture, 1, 0), "---");
}

TEST(Draw, EachShapedMaskShowsItsOwn) {
    Picture picture = Draw([] {
        for (int i = 0; i < 2; i++) {
            auto* mask = SceneObject::Create("Mask")->Add<SpriteMask>();
            mask->GetTransform().SetPosition(Vec2(i ? 1.5f : -1.5f, 0));
            ShowDisc(*mask);
            mask->SetRange(SortingLayer::Default, i * 10, i * 10 + 5);
            SpriteRenderer* plate = Plate(nullptr, i ? green : red, {}, 6);
            plate->SetOrder(i * 10);
            plate->SetMasked(true);
        }
    });
    EXPECT_EQ(At(picture, -1.5f, 0) + At(picture, 0, 2) + At(picture, 1.5f, 0),
        "R-----"
        "-G-");
    EXPECT_EQ(At(picture, -1, .5f), "---") << "nothing beside its shape";
}

TEST(Draw, ManyPicturesOfTheirOwnAreDrawnTogether) {
    Picture picture = Draw([] {
        for (int i = 0; i < 20; i++) {
            const std::string name = "dot " + std::to_string(i);
            MakeSprite(name, Color(), 30);
            auto* dot = SceneObject::Create(name)->Add<SpriteRenderer>();
            dot->SetSprite(name);
            dot->SetColor(i % 2 ? green : red);
            dot->GetTransform().SetPosition(Vec2(float(i) * .3f - 2.85f, 0));
        }
    });
    for (int i = 0; i < 20; i++) EXPECT_EQ(At(picture, float(i) * .3f - 2.85f, 0), i % 2 ? "-G-" : "R--") << i;
}

TEST(Draw, AFadedPictureHidesNothingBehindIt) {
    const OwnAtlas atlas;
    Picture picture = Draw([] {
        ASSERT_TRUE(Sprites::LoadAtlas("own.json"));
        Plate(nullptr, green, {}, 6);
        Plate(nullptr, {0, 0, 0, .3f}, {}, 4)->SetSprite("solid");
    });
    EXPECT_EQ(At(picture, 0, 0), "-g-");
}

TEST(Draw, ACanvasGroupFadesAndARectangleCutsAllBelow) {
    Picture picture = Draw([] {
        SceneObject* outer = SceneObject::Create("Outer", nullptr, SceneObject::Kind::Rect);
        outer->GetRect()->SetSize({2, 2});
        outer->Add<RectMask>();
        Plate(nullptr, green, {0, .5f}, .6f)->SetOrder(-1);
        SceneObject* object = SceneObject::Create("Faded", outer);
        object->Add<CanvasGroup>()->SetAlpha(.5f);
        SpriteRenderer* turned = Plate(object, red, {}, 6);
        turned->GetTransform().SetLocalRotation(45);

        SceneObject* above = nullptr;  // of two rectangles only what they have in common shows
        for (const Vec2 size : {Vec2(2, 1), Vec2(4, .5f)}) {
            above = SceneObject::Create("Cutting", above, SceneObject::Kind::Rect);
            above->GetRect()->SetSize(size);
            above->Add<RectMask>();
        }
        Plate(above, blue, {}, 3);
        SceneObject* copy = above->GetParent()->Clone();
        above->GetParent()->Destroy();
        copy->GetTransform().SetPosition(Vec2(0, -2.3f));
    });
    EXPECT_EQ(At(picture, .8f, -2.3f), "--B");
    EXPECT_EQ(At(picture, 1.3f, -2.3f), "---");
    EXPECT_EQ(At(picture, 0, -2.7f), "---");
    EXPECT_EQ(At(picture, 0, 0), "r--");
    EXPECT_EQ(At(picture, .8f, .8f), "r--");
    EXPECT_EQ(At(picture, 0, .5f), "rg-") << "what lies below shines through";
    EXPECT_EQ(At(picture, 1.3f, 0), "---");
    EXPECT_EQ(At(picture, 0, -1.3f), "---");
}

/// A picture of 20 × 10 pixels: red on the left, green on the right.
static void MakeFlag() {
    Picture flag{20, 10, Pixels(20 * 10 * 4, 255)};
    for (int i = 0; i < 200; i++) flag.pixels[i * 4 + (i % 20 < 10 ? 1 : 0)] = flag.pixels[i * 4 + 2] = 0;
    Sprites::FromPicture("flag", flag.ToPng());
}

TEST(Draw, SpritesAreFlippedAndTiled) {
    Picture picture = Draw([] {
        MakeFlag();
        for (int i = 0; i < 3; i++) {
            auto* flag = SceneObject::Create("Flag")->Add<SpriteRenderer>();
            flag->GetTransform().SetLocalScale(10);
            flag->GetTransform().SetPosition(Vec2(i == 2 ? 1 : -2, i == 1 ? -1 : 1));
            flag->SetSprite("flag");
            if (i == 1) flag->SetFlip(true, false);
            if (i == 2) flag->SetMode(DrawMode::Tiled), flag->SetSize({.4f, .1f});
        }
    });
    EXPECT_EQ(At(picture, -2.5f, 1) + At(picture, -1.5f, 1), "R---G-");
    EXPECT_EQ(At(picture, -2.5f, -1) + At(picture, -1.5f, -1), "-G-R--");
    EXPECT_EQ(At(picture, -.5f, 1) + At(picture, .5f, 1) + At(picture, 1.5f, 1) + At(picture, 2.5f, 1), "R---G-R---G-");
}

TEST(Draw, ImagesFillTheirRectangles) {
    Picture picture = Draw([] {
        MakeFlag();
        for (int i = 0; i < 4; i++) {
            Image* image = Panel(nullptr, Color(), 2);
            image->GetTransform().SetPosition(Vec2(i % 2 ? 1.5f : -1.5f, i / 2 ? 1.5f : -1.5f));
            if (i < 3) image->SetSprite("flag");
            if (i == 1) image->KeepsAspect = true;
            if (i == 2) image->SetFill(.5f);
            if (i < 3) continue;
            std::string heard;
            Log::Listen([&heard](LogLevel, const std::string& line) { heard += line; });
            image->SetSprite("no such picture");
            Log::Listen({});
            EXPECT_NE(heard.find("no such picture"), heard.npos);
        }
        for (float y : {-2.9f, 2.9f}) {  // bars that are half full
            Image* bar = Panel(nullptr, y > 0 ? Color() : blue, 2);
            bar->GetObject().GetRect()->SetHeight(.4f);
            bar->GetTransform().SetPosition(Vec2(0, y));
            bar->SetMode(DrawMode::Sliced);
            if (y > 0) bar->SetSprite("flag");
            bar->SetFill(.5f);
        }
        SceneObject* window = SceneObject::Create("Window", nullptr, SceneObject::Kind::Rect);
        window->GetRect()->SetSize({.8f, .8f});
        window->Add<RectMask>();
        Image* behind = Panel(window, Color(), 2);
        behind->GetTransform().SetPosition(Vec2(.2f, 0));
        behind->SetSprite("flag");
        Image* image = Panel(nullptr, Color(), 0);
        image->SetSprite("flag");
        image->SetNativeSize();
        EXPECT_EQ(image->GetObject().GetRect()->GetSize(), Vec2(20, 10));
        image->GetObject().Destroy();
    });
    EXPECT_EQ(At(picture, -2, -.7f) + At(picture, -1, -2.3f), "R---G-");
    EXPECT_EQ(At(picture, 1, -1.5f) + At(picture, 1, -.7f), "R-----") << "keeps its shape";
    EXPECT_EQ(At(picture, -1.8f, 1.5f) + At(picture, -1.2f, 1.5f), "R-----") << "a half of it, not a narrow one";
    EXPECT_EQ(At(picture, 1.5f, 1.5f), "---") << "no white box for a missing picture";
    EXPECT_EQ(At(picture, .1f, 0) + At(picture, .3f, 0), "R---G-") << "cut off, not squeezed";
    EXPECT_EQ(At(picture, -.8f, 2.9f) + At(picture, -.2f, 2.9f) + At(picture, .2f, 2.9f), "R---G----");
    EXPECT_EQ(At(picture, -.2f, -2.9f) + At(picture, .2f, -2.9f), "--B---");
}

TEST(Draw, PartsOfAClipFadeChangeAndShine) {
    Picture picture = Draw([] {
        MakeSprite("red", red);
        MakeSprite("green", green);
        auto* clip = SceneObject::Create("Clip")->Add<ClipRenderer>();
        clip->GetTransform().SetLocalScale(10);
        clip->SetClip(Clip::Load("parts", R"({"Parts": [{"Name": "holder", "Alpha": 0.5, "X": -20},
            {"Parent": "holder", "Sprite": "red"}, {"Sprites": ["red", "green"], "Picture": 7},
            {"Name": "lit", "Highlight": 1}, {"Parent": "lit", "Sprite": "green", "Y": 20},
            {"Sprite": "green", "Y": -20, "Size": [3, 1]},
            {"Sprite": "red", "X": 20}, {"Sprite": "green", "X": 20, "Additive": 1}, {"Sprite": "not loaded yet"}]})"));
    });
    EXPECT_EQ(At(picture, -2, 0), "r--") << "what hangs under a part fades with it";
    EXPECT_EQ(At(picture, 0, 0), "-G-");
    EXPECT_EQ(At(picture, 0, 2), "RGB");
    EXPECT_EQ(At(picture, -1.2f, -2), "-G-");
    EXPECT_EQ(At(picture, 2, 0), "RG-") << "light adds to what lies below";
}

TEST(Draw, AnAtlasTellsHowItsPicturesStand) {
    // A frame of 30 × 30 pixels: red, its left edge green and its right edge blue. All else is blue.
    Picture page{64, 64, Pixels(64 * 64 * 4, 0)};
    for (int i = 0; i < 64 * 64; i++) {
        const int x = i % 64;
        page.pixels[i * 4 + (x < 10 ? 1 : x < 20 ? 0 : 2)] = page.pixels[i * 4 + 3] = 255;
    }
    const OwnAtlas atlas(
        R"({"Name": "frame", "X": 0, "Y": 0, "W": 30, "H": 30, "Width": 30, "Height": 30, "SourceWidth": 30,
            "SourceHeight": 30, "Slices": [10, 10, 10, 10]},
        {"Name": "corner", "X": 40, "Y": 40, "W": 10, "H": 10, "Width": 10, "Height": 10, "SourceWidth": 30,
            "SourceHeight": 30, "OffsetX": 0, "OffsetY": 0},
        {"Name": "hung", "X": 40, "Y": 40, "W": 10, "H": 10, "Width": 10, "Height": 10, "SourceWidth": 10,
            "SourceHeight": 10, "Pivot": [0, 0]})",
        page.ToPng());
    atlas.Write("again.json", R"({"Name": "hung", "W": 9, "H": 9})");
    atlas.Write("cut.json", R"({"Name": "lost", "Page": 1})");
    Picture picture = Draw([] {
        ASSERT_TRUE(Sprites::LoadAtlas("own.json"));
        std::string heard;
        Log::Listen([&heard](LogLevel, const std::string& line) { heard += line; });
        EXPECT_TRUE(Sprites::LoadAtlas("again.json"));
        EXPECT_FALSE(Sprites::LoadAtlas("cut.json")) << "a page is missing";
        Log::Listen({});
        EXPECT_NE(heard.find("there is a sprite hung already"), heard.npos) << heard;
        auto put = [](const char* name, Vec2 place) {
            auto* sprite = SceneObject::Create(name)->Add<SpriteRenderer>();
            sprite->SetSprite(name);
            sprite->GetTransform().SetLocalScale(10);
            sprite->GetTransform().SetPosition(place);
            return sprite;
        };
        put("corner", {-1.5f, 1.5f});
        put("hung", {-3, -3});
        for (const auto& [place, size] : {std::pair(Vec2(.5f, -1.5f), Vec2(.5f, .2f)), {{1.5f, 1.5f}, {.1f, .3f}}}) {
            SpriteRenderer* frame = put("frame", place);
            frame->SetMode(DrawMode::Sliced);
            frame->SetSize(size);
        }
    });
    EXPECT_EQ(At(picture, -2.5f, 2.5f) + At(picture, -2.5f, .5f), "--B---") << "cut to its upper left corner";
    EXPECT_EQ(At(picture, -2.3f, -2.3f), "--B") << "stands at its lower left corner";
    EXPECT_EQ(
        At(picture, -1.5f, -1.5f) + At(picture, -.5f, -1.5f) + At(picture, 1.7f, -1.5f) + At(picture, 2.5f, -1.5f),
        "-G-R--R----B")
        << "edges keep their width";
    EXPECT_EQ(At(picture, 1.2f, 1.5f) + At(picture, 1.8f, 1.5f), "-G---B") << "until there is no room";
}

/// Around all pixels that such a colour has; x and y from the upper left corner.
template <class F> static Rect Around(const Picture& picture, F&& fits) {
    int left = picture.width, top = picture.height, right = 0, bottom = 0;
    for (int y = 0; y < picture.height; y++)
        for (int x = 0; x < picture.width; x++) {
            const std::uint8_t* p = &picture.pixels[(std::size_t(y) * picture.width + x) * 4];
            if (!fits(p[0], p[1], p[2])) continue;
            left = std::min(left, x), right = std::max(right, x + 1);
            top = std::min(top, y), bottom = std::max(bottom, y + 1);
        }
    return {float(left), float(top), float(std::max(0, right - left)), float(std::max(0, bottom - top))};
}

TEST(Draw, TextsStandWhereTheyShouldInTheirColours) {
    auto isWhite = [](int r, int g, int b) { return std::min({r, g, b}) > 200; };
    auto isRed = [](int r, int g, int b) { return r > 200 && g + b < 100; };
    auto isGolden = [](int r, int g, int b) { return r > 200 && g > 120 && b < 120; };
    auto isStroke = [stroke = TextStyle::Find("Button")->stroke](int r, int g, int b) {
        return std::abs(r - 255 * stroke.r) + std::abs(g - 255 * stroke.g) + std::abs(b - 255 * stroke.b) < 40;
    };
    auto isDimRed = [](int r, int g, int b) { return r > 100 && r < 150 && g + b < 30; };
    struct {
        Picture corners[3], coloured, faded, outlined, straight, bent, plain;
    } seen;
    Draw(
        [&] {
            MakeSprite("icon_coin", {1, .8f, 0, 1});
            auto* text = SceneObject::Create("Text", nullptr, SceneObject::Kind::Rect)->Add<Text>();
            text->GetObject().GetRect()->SetSize({200, 200});
            text->GetTransform().SetLocalScale(.01f);
            text->SetStyle("White");
            text->SetText("HHH");
            for (int i = 0; i < 3; i++) {
                text->SetAlign(Align(i), VerticalAlign(i));
                seen.corners[i] = Window::Shoot();
            }
            text->SetAlign(Align::Center, VerticalAlign::Middle);
            text->SetText("<color=#FF0000>H</color> H <sprite=2>");
            seen.coloured = Window::Shoot();
            text->SetText("<color=#FF0000>H</color><sprite name=\"icon_coin\">");
            text->SetAlpha(.5f);
            seen.faded = Window::Shoot();
            text->SetAlpha(1);
            text->SetStyle("Button");
            text->SetText("HHH");
            seen.outlined = Window::Shoot();
            text->SetStyle("White");
            text->SetText("HHHHHH");
            seen.straight = Window::Shoot();
            text->SetArc({100, -90, .6f});
            seen.bent = Window::Shoot();
            text->GetObject().Destroy();
            text = SceneObject::Create("Plain")->Add<Text>();
            text->SetStyle("White");
            text->SetText("HHH");
            seen.plain = Window::Shoot();
        },
        {200, 200}, 1);
    const Rect first = Around(seen.corners[0], isWhite), middle = Around(seen.corners[1], isWhite),
               last = Around(seen.corners[2], isWhite);
    EXPECT_TRUE(first.x < 8 && first.y < 20) << first.x << " " << first.y;
    EXPECT_TRUE(last.Right() > 192 && last.Top() > 180) << last.Right() << " " << last.Top();
    EXPECT_NEAR(middle.Center().x, 100, 2);
    EXPECT_NEAR(middle.Center().y, 100, 2);

    const Rect red = Around(seen.coloured, isRed), white = Around(seen.coloured, isWhite),
               coin = Around(seen.coloured, isGolden);
    EXPECT_GT(red.width, 10);
    EXPECT_GT(white.width, 10);
    EXPECT_GT(coin.width, 20) << "the coin's picture";
    EXPECT_TRUE(red.Right() < white.x && white.x < coin.Right());

    EXPECT_GT(Around(seen.faded, isDimRed).width, 10);
    EXPECT_EQ(Around(seen.faded, isRed).width, 0);
    EXPECT_GT(Around(seen.faded, [](int r, int g, int) { return r > 80 && g > 50; }).width, 20)
        << "the coin by its name";
    EXPECT_GT(Around(seen.outlined, isStroke).width, Around(seen.outlined, isWhite).width + 4);
    EXPECT_NEAR(Around(seen.plain, isWhite).width, middle.width, 2) << "on the board as in a panel";

    EXPECT_NEAR(Around(seen.straight, isWhite).height, 28, 3);
    EXPECT_GT(Around(seen.bent, isWhite).height, 34) << "its ends hang lower";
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

/// Stripes, and a wave over them; a solid plate that comes later covers some of it.
static SpriteRenderer* Bend() {
    EXPECT_TRUE(Sprites::LoadAtlas("own.json"));
    for (int i = 0; i < 16; i++) Plate(nullptr, i % 2 ? red : green, {float(i) * .4f - 3, 0}, .4f)->SetSize({.4f, 7});
    SpriteRenderer* wave = Plate(nullptr, Color(), {}, 6);
    wave->SetMaterial(Material::Load("test_wave", R"({"Kind": "Wave"})"));
    wave->SetDisplacement(.15f);
    wave->SetOrder(1);
    SpriteRenderer* cover = Plate(nullptr, blue, {1.6f, 0}, 1);
    cover->SetSprite("solid");
    cover->SetSize({.8f, 7});
    cover->SetOrder(2);
    return wave;
}

TEST(Draw, AWaveBendsWhatLiesBehindAndIsGoneWithIt) {
    const OwnAtlas atlas;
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
    const OwnAtlas atlas;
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

TEST(Draw, AScriptFilmsInNumberedPictures) {
    const std::string folder = testing::TempDir() + "film-" + std::to_string(getpid());
    std::filesystem::create_directories(folder);
    int frames = 0;
    Draw([&] {
        frames = Time::FrameNumber();
        Driver::Do(Format(R"({"do":"screenshot","file":"{0}/%02d.png","frames":2,"every":3})", folder));
        frames = Time::FrameNumber() - frames;
    });
    EXPECT_EQ(frames, 2 * 3);
    for (const char* file : {"/00.png", "/01.png"}) EXPECT_EQ(Picture::Read(ReadFile(folder + file)).width, 64) << file;
    std::filesystem::remove_all(folder);
}

TEST(Draw, ABoardLooksRightAndTakesFewCallsAndNoMemory) {
    Picture picture;
    std::int64_t allocations = 0;
    Draw(
        [&] {
            DrawnBoard board;
            picture = Window::Shoot();
            for (int i = 0; i < 400; i++)
                board.Put(i % 2 ? "btn_green" : "bonus_sun", DrawnBoard::At(i % 9, i / 45), 100 + i % 3, .3f);
            for (int frame = 0; frame < 5; frame++) {
                for (SpriteRenderer* chip : board.Chips) chip->GetTransform().SetLocalRotation(frame * 10.f);
                if (frame == 2) allocations = CountAllocations();
                DrawList::Collect(Camera::GetView(), 50);
            }
            allocations = CountAllocations() - allocations;
        },
        {540, 960}, 9.6f);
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
    EXPECT_GT(Graphics::CountDraws(), 0);
    EXPECT_LE(Graphics::CountDraws(), 25);
    EXPECT_EQ(allocations, 0);
}

TEST(Draw, SurvivesThatAPhoneTakesItsMemory) {
    Picture before, after;
    Draw([&] {
        ASSERT_TRUE(Sprites::LoadAtlas("atlases/backgrounds.json"));
        Plate(nullptr, Color(), {}, 6)->SetSprite("bg_awning");
        Plate(nullptr, red)->SetOrder(200);  // no file has its picture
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

TEST(Draw, AWindowOfAnySizeIsFilledAndTouchedWhereTheMousePoints) {
    Draw([] {
        Window::Shoot();
        SDL_Window* window = SDL_GL_GetCurrentWindow();
        SDL_FlushEvents(SDL_FIRSTEVENT, SDL_LASTEVENT);
        SDL_SetWindowSize(window, 300, 200);
        SDL_Event event{};
        event.type = SDL_WINDOWEVENT;
        event.window.event = SDL_WINDOWEVENT_SIZE_CHANGED;
        SDL_PushEvent(&event);
        Window::ReadEvents(false);
        EXPECT_EQ(Screen::GetSize(), Vec2(300, 200));

        Screen::SetSize({600, 400});  // as many pixels as a fine display gives it
        event = {};
        event.type = SDL_MOUSEBUTTONDOWN;
        event.button.button = SDL_BUTTON_LEFT;
        event.button.x = 30, event.button.y = 20;
        SDL_PushEvent(&event);
        Window::ReadEvents(false);
        Input::BeginFrame();
        ASSERT_TRUE(Input::FindTouch(0));
        EXPECT_EQ(Input::FindTouch(0)->position, Vec2(60, 360));
        SDL_SetWindowSize(window, 16, 16);
    });
}

TEST(Draw, APageThatCantBeReadLeavesNoHole) {
    const OwnAtlas atlas;
    atlas.TearPage();
    Picture picture = Draw([] {
        ASSERT_TRUE(Sprites::LoadAtlas("own.json"));
        Plate(nullptr, red, {}, 6);
        Plate(nullptr, Color(), {}, 4)->SetSprite("solid");
    });
    EXPECT_EQ(At(picture, 0, 0), "R--");
}
