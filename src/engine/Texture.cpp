#include "engine/Texture.h"
#include "engine/App.h"
#include "engine/Files.h"
#include "engine/Graphics.h"
#include "engine/Log.h"
#include <cstring>
#include <fstream>

namespace Engine {

Texture::Texture(int width, int height, Kind kind, float spread)
    : width(width), height(height), kind(kind), spread(spread) {}

Texture::~Texture() {
    if (id) Graphics::Forget(*this);
}

std::unique_ptr<Texture> Texture::Load(const std::string& path) {
    std::string file = Files::ShippedFolder() + '/' + path;
    // Width and height stand at a fixed place, so the sprites are known long before the pixels.
    unsigned char head[24] = {};
    if (Files::IsSafe(path)) std::ifstream(file, std::ios::binary).read(reinterpret_cast<char*>(head), sizeof head);
    int width = head[18] << 8 | head[19], height = head[22] << 8 | head[23];
    if (std::memcmp(head + 1, "PNG", 3) || !width || !height) {
        Log::Error("{0}: no such picture", path);
        return nullptr;
    }
    auto texture = std::make_unique<Texture>(width, height);
    texture->file = path;
    return texture;
}

bool Texture::StartReading() {
    if (file.empty() || asked) return false;
    asked = true;
    coming = std::async(
        std::launch::async, [path = file] { return Picture::Read(Files::ReadShipped(path).value_or(""), true); });
    return true;
}
bool Texture::IsReading() const {
    return coming.valid() && coming.wait_for(std::chrono::seconds(0)) != std::future_status::ready;
}

void Texture::Write(int x, int y, int columns, int rows, const std::uint8_t* data) {
    if (App::Options().headless || x < 0 || y < 0 || x + columns > width || y + rows > height) return;
    std::size_t depth = kind == Kind::Picture ? 4 : 1, line = width * depth;
    if (pixels.size() != line * height) pixels.assign(line * height, 0);
    for (int row = 0; row < rows; row++)
        std::memcpy(&pixels[(y + row) * line + x * depth], data + row * columns * depth, columns * depth);
    changedFrom = changedTo ? std::min(changedFrom, y) : y;
    changedTo = std::max(changedTo, y + rows);
}

}  // namespace Engine
