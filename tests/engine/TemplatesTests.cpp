/*
 * Loads templates from JSON text, makes objects of them and checks places, references, includes
 * and the messages for what is wrong. Panel is a component with an enumeration, references and a
 * list of references, there to be filled by templates. SetUp listens to the log and gathers
 * warnings and errors in the vector errors, which tests clear before each case so that errors[0]
 * belongs to the case at hand. One test also points Files at a folder of its own to see the same
 * name found twice.
 */
#include "engine/Assets.h"
#include "engine/Fields.h"
#include "engine/Files.h"
#include "engine/Material.h"
#include "engine/SceneFixture.h"
#include "engine/Templates.h"
#include "engine/Text.h"
#include <filesystem>
#include <fstream>
#include <unistd.h>

using namespace Engine;

namespace {

class Panel : public Component {
public:
    Align Side = Align::Center;
    Ref<SceneObject> Icon;
    Ref<Text> Label;
    std::vector<Ref<Image>> Marks;
    void Describe(Fields& f) override { f("Side", Side)("Icon", Icon)("Label", Label)("Marks", Marks); }
};
// Makes the component known to templates under a name that differs from its class: they say
// "TestPanel".
Registered<Panel> panel("TestPanel");

class TemplatesTests : public SceneFixture {
protected:
    std::vector<std::string> errors;

    void SetUp() override {
        // The listener holds this, so it has to be gone before the test object is. SceneFixture's
        // TearDown takes it away.
        Log::Listen([this](LogLevel level, const std::string& line) {
            if (level <= LogLevel::Warning) errors.push_back(line);
        });
    }
};

TEST_F(TemplatesTests, CopiesIncludeOthersAndKeepTheirOwnReferences) {
    ASSERT_TRUE(Templates::Load("Base", R"({"size": [200, 100], "children": [
        {"name": "Text", "margins": 10, "Text": {"Text": "base"}}, {"name": "Mark", "size": [20, 20], "Image": {}}]})"));
    // The child "Text" has the name of one in Base, so it changes that one instead of adding
    // another; "Row" is new and comes on top.
    ASSERT_TRUE(Templates::Load("Whole", R"({"is": "Base", "size": [300, 100],
        "TestPanel": {"Icon": "Mark", "Label": "Text", "Marks": ["Mark", "Row/Second"]},
        "children": [{"name": "Text", "Text": {"Size": 30}}, {"name": "Row", "children": [{"name": "Second", "Image": {}}]}]})"));
    SceneObject* canvas = MakeCanvas();
    auto* one = Templates::Instantiate<Panel>("Whole", canvas);
    auto* two = Templates::Instantiate<Panel>("Whole", canvas);
    ASSERT_TRUE(one && two);
    EXPECT_EQ(one->Icon.Get(), one->GetObject().Find("Mark"));
    // The second copy must point at its own "Mark", not at that of the first or of the template.
    EXPECT_EQ(two->Icon.Get(), two->GetObject().Find("Mark"));
    // "Row/Second" is a path to an object, while the field wants an Image; the reference leads to
    // that object's component.
    EXPECT_EQ(two->Marks[1].Get(), two->GetObject().Find("Row/Second")->Get<Image>());
    EXPECT_EQ(one->Label->GetText(), "base");
    EXPECT_EQ(one->Label->GetSize(), 30);
    // The margins of 10 come from Base but apply to the new width of Whole: 300 - 10 - 10 = 280.
    EXPECT_EQ(one->Label->GetObject().GetRect()->GetWidth(), 280);
    EXPECT_TRUE(errors.empty()) << errors[0];
}

TEST_F(TemplatesTests, PlacesAreReadAsTheGuideSays) {
    // The parent is 100 × 50. Without an anchor a child of 20 × 10 is centred, at (100 - 20) / 2 =
    // 40 and (50 - 10) / 2 = 20. At "top right" with (-3, -2) its centre is at (97, 48) and its
    // corner at (87, 43); with the pivot "same" its upper right corner goes there instead, which
    // gives (77, 38). Margins are left, top, right, bottom.
    const struct {
        const char* words;
        Rect place;  // from the parent's lower left corner
    } cases[] = {{R"("size": [20, 10])", {40, 20, 20, 10}},
        {R"("size": [20, 10], "anchor": "top right", "at": [-3, -2])", {87, 43, 20, 10}},
        {R"("size": [20, 10], "anchor": "top right", "pivot": "same", "at": [-3, -2])", {77, 38, 20, 10}},
        {R"("margins": [1, 2, 3, 4])", {1, 4, 96, 44}}, {R"("margins": 5)", {5, 5, 90, 40}},
        {R"("corner": [5, 6], "size": [20, 10])", {5, 34, 20, 10}},
        {R"("anchor": [0, 0, 0.5, 1], "size": [0, 0])", {0, 0, 50, 50}}};
    for (const auto& c : cases) {
        ASSERT_TRUE(Templates::Load("Placed",
            Format(R"({"size": [100, 50], "pivot": [0, 0], "children": [{"name": "A", {0}}]})",
                std::string_view(c.words))));
        const RectTransform& rect = *Templates::Instantiate("Placed")->Find("A")->GetRect();
        // This rectangle is relative to the child's own pivot. Its corner is taken through the
        // transform to compare it with the root, whose pivot of (0, 0) is its lower left corner.
        const Rect own = rect.GetRect();
        const Vec2 corner = rect.TransformPoint({own.x, own.y});
        EXPECT_EQ(Rect(corner.x, corner.y, own.width, own.height), c.place) << c.words;
    }
}

TEST_F(TemplatesTests, WhatIncludesAnotherChangesItAsItSays) {
    ASSERT_TRUE(Templates::Load("Base", R"({"size": [9, 9], "Image": {"Fill": 0.5}, "PointerTarget": {}, "children": [
        {"name": "Bg", "children": [{"name": "Title"}, {"name": "Mark"}]}, {"name": "Button"}]})"));
    // Loaded before the template, which refers to the material by its name.
    const Material* golden = Material::Load("golden", "{}");
    // "Image 2" means a second Image beside the one from Base, ".PointerTarget" with its dot a
    // component, and "Bg/Mark" without one a child.
    ASSERT_TRUE(Templates::Load("Whole", R"({"is": "Base", "remove": ["Bg/Mark", ".PointerTarget"],
        "Image 2": {"Color": "#FF000080", "Material": "golden"}, "children": [
        {"name": "Bg/Title", "active": false}, {"name": "Shadow", "first": true, "angle": 30, "Image": {"Enabled": false}}]})"));
    SceneObject* whole = Templates::Instantiate("Whole");
    EXPECT_EQ(whole->GetChild(0)->GetName(), "Shadow");
    // Shadow, Bg and Button: "Bg/Title" is a path to a child that was there already and adds none.
    EXPECT_EQ(whole->GetChildCount(), 3);
    EXPECT_FALSE(whole->Find("Shadow")->Get<Image>()->IsWorking());
    EXPECT_EQ(whole->Find("Shadow")->GetTransform().GetLocalRotation(), 30);
    EXPECT_FALSE(whole->Find("Bg/Title")->IsActive());
    EXPECT_FALSE(whole->Find("Bg/Mark"));
    // The two images are left, as PointerTarget was removed. The first keeps its usual colour, so
    // what is said of "Image 2" didn't reach it.
    ASSERT_EQ(whole->GetComponents().size(), 2u);
    EXPECT_EQ(static_cast<Image*>(whole->GetComponents()[0])->GetColor(), Color());
    EXPECT_EQ(static_cast<Image*>(whole->GetComponents()[1])->GetLook().material, golden);
    // The last two digits are the alpha: 80 in hexadecimal is 128 of 255.
    EXPECT_EQ(static_cast<Image*>(whole->GetComponents()[1])->GetColor(), (Color{1, 0, 0, 128 / 255.f}));
    EXPECT_TRUE(errors.empty()) << errors[0];
}

TEST_F(TemplatesTests, TellsWhereATemplateIsWrong) {
    struct {
        const char *text, *told;
    } cases[] = {
        {R"({"children": [{"name": "A", "Imagee": {}}]})", "/A: unknown component \"Imagee\""},
        {R"({"size": [1, 1], "Image": {"Sprit": "x"}})", "unknown field \"Sprit\""},
        {R"({"TestPanel": {"Icon": "Nowhere"}})", "nothing stands at \"Nowhere\""},
        {R"({"is": "Missing"})", "there is no template \"Missing\""},
        {R"({"sise": 1})", "unknown word \"sise\""},
        {R"({"size": [1]})", "wrong \"size\""},
        {R"({"size": [1, 1], "anchor": "up left"})", "unknown anchor \"up left\""},
        {R"({"remove": ["Nothing"]})", "nothing to remove at \"Nothing\""},
        {R"({"is": "Plain", "children": [{"name": "Bg/Title"}]})", "the included template has no such child"},
        {R"({"is": "Wrong"})", "templates include one another in a circle"},
        {R"({"SpriteRenderer": {"Sprite": "lost_1"}})", "lost_1"},
        {R"({"SpriteMask": {"Sprite": "lost_2"}})", "lost_2"},
        {"{", ""},
    };
    ASSERT_TRUE(Templates::Load("Plain", "{}"));
    for (auto& c : cases) {
        errors.clear();
        // Each text is loaded under the name "Wrong", so the one that includes "Wrong" includes
        // itself and closes the circle.
        const bool isSound = Templates::Load("Wrong", c.text);
        // Only the two texts with lost pictures count as sound; they are reported like the others,
        // but Load still returns true.
        EXPECT_EQ(isSound, std::string_view(c.told).starts_with("lost")) << c.text;  // pictures may come later
        ASSERT_FALSE(errors.empty()) << c.text;
        EXPECT_NE(errors[0].find(c.told), std::string::npos) << errors[0];
    }
    EXPECT_EQ(Templates::Instantiate("NoSuchTemplate"), nullptr);
}

TEST_F(TemplatesTests, AValueOfAnotherKindIsToldAndTheOldOneStays) {
    // An image that no template has touched, to compare the untouched fields with.
    const Image usual;
    for (const char* field : {R"("Fill": "half")", R"("TakesTouches": 0)", R"("Order": "top")", R"("Sprite": 5)",
             R"("Color": "#FF00")", R"("Color": "#FF00GG")", R"("Color": "red")"}) {
        errors.clear();
        // The inner {0} is replaced and the braces around it stay, which gives "Image": {"Fill":
        // "half"} for the first field.
        Templates::Load("Mistyped", Format(R"({"size": [1, 1], "Image": {{0}}})", std::string_view(field)));
        // Cuts the text before the colon and keeps the quotes, as the message has them too: wrong
        // value of "Fill".
        const std::string name(field, std::string_view(field).find(':'));
        ASSERT_FALSE(errors.empty()) << field;
        EXPECT_NE(errors[0].find("wrong value of " + name), std::string::npos) << errors[0];
        // One mistyped field doesn't cost the whole template: it can still be instantiated.
        const auto* image = Templates::Instantiate("Mistyped")->Get<Image>();
        EXPECT_TRUE(image->GetColor() == usual.GetColor() && image->TakesTouches == usual.TakesTouches) << field;
    }
}

TEST_F(TemplatesTests, TellsOfTwoTemplatesOrPicturesWithOneName) {
    const std::string folder = testing::TempDir() + "twice-" + std::to_string(getpid());
    // Two folders below templates hold a file of one name. Templates go by the file's name alone,
    // so the two collide.
    for (const char* inner : {"/templates/popups", "/templates/shop"}) {
        std::filesystem::create_directories(folder + inner);
        std::ofstream(folder + inner + "/Twin.json") << "{}";
    }
    for (const char* atlases : {"/one", "/other"})
        std::filesystem::create_directory_symlink(Files::ShippedFolder() + "/atlases", folder + atlases);
    Files::SetFolders(folder, "");
    EXPECT_TRUE(Templates::Has("Twin"));
    EXPECT_TRUE(Sprites::LoadAtlas("one/effects.json"));
    // Exactly one message so far, the one about Twin: the first atlas meets no sprite of its
    // names.
    ASSERT_EQ(errors.size(), 1u);
    EXPECT_NE(errors[0].find("Template Twin stands twice"), std::string::npos) << errors[0];
    Sprites::LoadAtlas("other/effects.json");
    // Sets the folders back before the temporary one is deleted, so that the engine doesn't look
    // into a folder that is gone.
    Files::SetFolders("", "");
    std::filesystem::remove_all(folder);
    ASSERT_GT(errors.size(), 1u);
    EXPECT_NE(errors[1].find("there is a sprite"), std::string::npos) << errors[1];
}

TEST_F(TemplatesTests, AnEnumerationTakesNamesAndTheirNumbers) {
    // 2 stands for Align::Right. 3 and the smallest int belong to no name, and "Up" is no name
    // either: all three are told, and Side stays at Panel's own Center.
    struct {
        const char* text;
        Align side;
        bool told;
    } cases[] = {{R"("Left")", Align::Left, false}, {"2", Align::Right, false}, {"3", Align::Center, true},
        {"-2147483648", Align::Center, true}, {R"("Up")", Align::Center, true}};
    for (auto& c : cases) {
        errors.clear();
        Templates::Load("Sided", Format(R"({"TestPanel": {"Side": {0}}})", c.text));
        EXPECT_EQ(Templates::Instantiate<Panel>("Sided")->Side, c.side) << c.text;
        EXPECT_EQ(!errors.empty(), c.told) << c.text;
    }
}

}  // namespace
