// Shows how clips and particle effects move: a row of pictures for each.
//   framesheet OUT.png [-seconds 0.6] [-frames 12] [-size 200] [-zoom 1] [-tile] NAME…
// Clips are spread over their own length. -tile puts a tile of the board behind.
#include "engine/App.h"
#include "engine/Camera.h"
#include "engine/Clip.h"
#include "engine/Files.h"
#include "engine/Particles.h"
#include "engine/SceneObject.h"
#include "engine/Templates.h"
#include "engine/Window.h"
#include <cstdio>
#include <fstream>
#include <stdexcept>

using namespace Engine;

struct Sheet {
    std::string out;
    std::vector<std::string> names;
    float seconds = .6f, zoom = 1;
    int frames = 12, size = 200;
    bool tile = false;
    Picture whole;

    void Row(int row) {
        const std::string& name = names[row];
        SceneObject* stage = SceneObject::Create("Stage");
        if (tile) {
            auto* back = SceneObject::Create("Tile", stage)->Add<SpriteRenderer>();
            back->SetSprite("cell_bg");
            back->SetOrder(-100);
        }
        SceneObject* shown;
        ClipRenderer* clip = nullptr;
        if (Templates::Has(name)) {
            shown = Templates::Instantiate(name, stage);
        } else {
            shown = SceneObject::Create(name, stage);
            clip = shown->Add<ClipRenderer>();
            clip->SetClip(name);
            if (!clip->GetClip()) throw std::runtime_error("nothing is drawn");
        }
        for (int i = 0; i < frames; i++) {
            if (clip) clip->SetFrame(float(clip->GetClip()->GetFrames() - 1) * i / (frames - 1));
            Picture picture = Window::Shoot();
            for (int y = 0; y < size; y++)
                std::copy_n(&picture.pixels[std::size_t(y) * size * 4], size * 4,
                    &whole.pixels[(std::size_t(row * size + y) * whole.width + i * size) * 4]);
            for (int step = 0; step < 4; step++) App::Frame(seconds / (frames - 1) / 4);
        }
        stage->Destroy();
        App::Frame(0);
    }

    void Draw() {
        for (const std::string& atlas : Files::ListShipped("atlases", ".json")) Sprites::LoadAtlas(atlas);
        Camera::SetSize(size / 200.f / zoom);
        Camera::SetClearColor({.19f, .41f, .61f, 1});
        whole.width = frames * size;
        whole.height = int(names.size()) * size;
        whole.pixels.resize(std::size_t(whole.width) * whole.height * 4);
        for (int row = 0; row < int(names.size()); row++) Row(row);
        if (!(std::ofstream(out, std::ios::binary) << whole.ToPng() << std::flush))
            throw std::runtime_error("can't write " + out);
    }
};

int main(int count, char** arguments) {
    Sheet sheet;
    for (int i = 1; i < count; i++) {
        std::string word = arguments[i];
        auto next = [&] { return i + 1 < count ? std::atof(arguments[++i]) : 0; };
        if (word == "-seconds") sheet.seconds = float(next());
        else if (word == "-zoom") sheet.zoom = float(next());
        else if (word == "-frames") sheet.frames = std::max(2, int(next()));
        else if (word == "-size") sheet.size = std::max(8, int(next()));
        else if (word == "-tile") sheet.tile = true;
        else if (sheet.out.empty()) sheet.out = word;
        else sheet.names.push_back(word);
    }
    if (sheet.names.empty())
        return std::fputs("framesheet OUT.png [-seconds N] [-frames N] [-size N] [-zoom N] [-tile] NAME…\n", stderr), 2;
    AppOptions options;
    options.driven = true;
    options.size = {float(sheet.size), float(sheet.size)};
    options.script = "/dev/null";
    return App::Run(options, {.start = {&sheet, &Sheet::Draw}});
}
