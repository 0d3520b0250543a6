/*
 * Feeds encoded pictures to Picture and Sprites and looks at what comes out. Pictures made in
 * memory are read whole, cut short and under a limit. Sprites are then replaced, removed and
 * covered by an atlas while renderers already show them by name. Both sprite tests end with
 * StaticBase::ClearAll, so that names registered in one don't reach the next.
 */
#include "engine/Assets.h"
#include "engine/Picture.h"
#include "engine/Renderer.h"
#include "engine/SceneObject.h"
#include "engine/Static.h"
#include "engine/Templates.h"
#include <cstdio>
#include <gtest/gtest.h>
#include <jpeglib.h>

using namespace Engine;

// Encodes an RGB picture with 200 in every sample. jpeg_mem_dest is given a null buffer and so
// allocates one itself, which stays the caller's: it is copied into the string before std::free.
static std::string Jpeg(int width, int height) {
    jpeg_compress_struct jpeg{};
    jpeg_error_mgr errors;
    jpeg.err = jpeg_std_error(&errors);
    jpeg_create_compress(&jpeg);
    unsigned char* data = nullptr;
    unsigned long size = 0;
    jpeg_mem_dest(&jpeg, &data, &size);
    jpeg.image_width = unsigned(width), jpeg.image_height = unsigned(height);
    jpeg.input_components = 3, jpeg.in_color_space = JCS_RGB;
    jpeg_set_defaults(&jpeg);
    jpeg_start_compress(&jpeg, TRUE);
    std::vector<JSAMPLE> line(std::size_t(width) * 3, 200);
    for (JSAMPROW row = line.data(); jpeg.next_scanline < jpeg.image_height;) jpeg_write_scanlines(&jpeg, &row, 1);
    jpeg_finish_compress(&jpeg);
    std::string text(reinterpret_cast<char*>(data), size);
    jpeg_destroy_compress(&jpeg);
    std::free(data);
    return text;
}

TEST(Pictures, AreReadWholeOrNotAtAll) {
    Picture drawn{3, 2, Pixels(24, 200)};
    for (const std::string& data : {drawn.ToPng(), Jpeg(3, 2)}) {
        Picture read = Picture::Read(data);
        ASSERT_EQ(read.width, 3);
        ASSERT_EQ(read.height, 2);
        EXPECT_EQ(read.pixels[20], 200);
        // Index 23 is 5 * 4 + 3, the alpha of the last pixel: it is expected at 255 though the
        // drawn picture holds 200 there.
        EXPECT_EQ(read.pixels[23], 255);
        // A PNG ends with an IEND chunk of 12 bytes, so each cut made here loses more than that.
        for (std::size_t size = 0; size + 12 < data.size(); size += 7)
            EXPECT_TRUE(Picture::Read(data.substr(0, size)).IsEmpty()) << size;
        EXPECT_TRUE(Picture::Read(data, false, 2).IsEmpty());
    }
    EXPECT_TRUE(Picture::Read("no picture").IsEmpty());
}

TEST(Pictures, ANewOneOfThatNameShowsInThePlaceOfTheOld) {
    const Sprite* first = Sprites::FromPicture("card", Jpeg(30, 20));
    ASSERT_TRUE(first);
    EXPECT_EQ(first->size, Vec2(30, 20));
    // Bad data gives null but leaves the old sprite, whose address the next lines expect again.
    EXPECT_FALSE(Sprites::FromPicture("card", "broken"));
    EXPECT_EQ(Sprites::FromPicture("card", Jpeg(10, 10)), first);
    EXPECT_EQ(Sprites::Find("card"), first);
    EXPECT_EQ(first->size, Vec2(10, 10));
    StaticBase::ClearAll();
}

TEST(Pictures, ViewsFollowWhatIsLoaded) {
    const std::string red = "chip_1_red", board = "atlases/board.json";
    SceneObject* early = SceneObject::Create("Early");
    auto* shown = early->Add<SpriteRenderer>();
    shown->SetSprite(red);
    ASSERT_TRUE(Templates::Load("Chip", R"({"SpriteRenderer": {"Sprite": "chip_1_red"}})"));
    auto copy = [] { return Templates::Instantiate("Chip")->Get<SpriteRenderer>(); };
    auto width = [](SpriteRenderer* view) { return view->GetSprite() ? view->GetSprite()->size.x : 0; };
    EXPECT_EQ(width(shown), 0);

    Sprites::FromPicture(red, Jpeg(30, 20));
    EXPECT_EQ(width(shown), 30);
    EXPECT_EQ(width(copy()), 30);
    for (int round = 0; round < 2; round++) {
        ASSERT_TRUE(Sprites::LoadAtlas(board));
        // Registered while the atlas holds the same name, this picture shows only once the atlas
        // is unloaded.
        Sprites::FromPicture(red, Jpeg(30, 20));
        EXPECT_GT(width(shown), 30) << "an atlas goes before a single picture";
        EXPECT_EQ(copy()->GetSprite(), Sprites::Find(red));
        Sprites::UnloadAtlas(board);
        EXPECT_EQ(width(shown), 30);
    }
    Sprites::Remove(red);
    EXPECT_EQ(width(copy()), 0);
    EXPECT_FALSE(Sprites::Find(red));
    StaticBase::ClearAll();
    Scene::Clear();
}
