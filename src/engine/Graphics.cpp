#include "engine/Graphics.h"
#include "engine/Batch.h"
#include "engine/Log.h"
#include "engine/Material.h"
#include <GLES3/gl3.h>
#include <algorithm>
#include <cstddef>
#include <cstring>

namespace Engine {

constexpr char vertexCode[] = R"(
uniform vec4 view;  // scale and offset from world to picture
uniform highp vec2 depth;  // first quad, step from one to the next
layout(location = 0) in vec2 place;
layout(location = 1) in vec2 inUv;
layout(location = 2) in vec4 inColor;
layout(location = 3) in vec4 inLook;  // highlight, grayscale, edge, page
layout(location = 4) in vec2 inMore;  // shine, sharpness
layout(location = 5) in vec3 inGrayWeights;
out highp vec2 uv;
out mediump vec4 color;
#if !defined(PLAIN) || PAGES > 1
flat out mediump vec4 look;
#endif
#ifndef PLAIN
out highp float shine;
flat out highp float sharpness;
flat out mediump vec3 grayWeights;
#endif
#ifdef FILL
uniform highp vec3 toTile[2];  // from the world to rows and columns of the pattern
out highp vec2 tile;
#endif
void main() {
    gl_Position = vec4(place * view.xy + view.zw, (float(gl_VertexID / 4) + depth.x) * depth.y - 1.0, 1.0);
    uv = inUv;
    color = inColor;
#if !defined(PLAIN) || PAGES > 1
    look = vec4(inLook.xyz, inLook.w * 255.0);
#endif
#ifndef PLAIN
    shine = inMore.x / 4096.0;
    sharpness = inMore.y / 64.0;
    grayWeights = inGrayWeights;
#endif
#ifdef FILL
    tile = vec2(dot(toTile[0], vec3(place, 1.0)), dot(toTile[1], vec3(place, 1.0)));
#endif
}
)";

// Before all else the opaque insides of sprites are noted in the depth buffer, so that nothing is painted below them.
constexpr char coverVertexCode[] = R"(#version 300 es
uniform vec4 view;
layout(location = 0) in vec3 place;
void main() { gl_Position = vec4(place.xy * view.xy + view.zw, place.z, 1.0); }
)";
constexpr char coverFragmentCode[] = R"(#version 300 es
void main() {}
)";

// Built for 1, 2, 4 and 8 pages, and for pictures without any look: what isn't there costs nothing.
constexpr char fragmentCode[] = R"(
precision mediump float;
uniform sampler2D pages[PAGES];
in highp vec2 uv;
in vec4 color;
#if !defined(PLAIN) || PAGES > 1
flat in vec4 look;
#endif
#ifndef PLAIN
in highp float shine;
flat in highp float sharpness;
flat in vec3 grayWeights;
#endif
out vec4 result;

vec4 Read() {
#if PAGES > 1
    int page = int(look.w + 0.5);
    if (page == 1) return texture(pages[1], uv);
#endif
#if PAGES > 2
    if (page == 2) return texture(pages[2], uv);
    if (page == 3) return texture(pages[3], uv);
#endif
#if PAGES > 4
    if (page == 4) return texture(pages[4], uv);
    if (page == 5) return texture(pages[5], uv);
    if (page == 6) return texture(pages[6], uv);
    if (page == 7) return texture(pages[7], uv);
#endif
    return texture(pages[0], uv);
}

#ifdef FILL
uniform sampler2D more;
uniform vec3 shades[3];
uniform vec4 pattern;  // on its page
uniform vec3 spread;   // how much larger a tile is than the pattern, how clear that is
in highp vec2 tile;

// What has the brightness of dark wood, light wood and paper.
vec4 Fill(vec4 t) {
    float light = dot(t.rgb, vec3(0.21, 0.72, 0.07)) / max(t.a, 0.004);
    vec3 shade = light < 0.68 ? mix(shades[0], shades[1], clamp((light - 0.2) / 0.48, 0.0, 1.0))
                              : mix(shades[1], shades[2], min((light - 0.68) / 0.25, 1.0));
    highp vec2 at = vec2(tile.x + 0.5 * mod(floor(tile.y), 2.0), tile.y);
    at = (fract(at) - 0.5) * spread.xy;
    vec4 p = texture(more, pattern.xy + (0.5 + clamp(vec2(at.x, -at.y), -0.5, 0.5)) * pattern.zw);
    p *= spread.z * smoothstep(0.86, 0.93, light) * step(max(abs(at.x), abs(at.y)), 0.5);
    return vec4(shade * (1.0 - p.a) + p.rgb, 1.0) * t.a;
}
#endif

#ifdef WAVE
uniform sampler2D more;     // what lies behind
uniform highp vec4 ring;    // its middle, in pixels of the picture, and its radii
uniform highp vec4 behind;  // where that begins and how large it is
uniform highp float displacement;

// A ring of clear water: it pushes the picture outwards and catches the light from the upper left.
vec4 Wave() {
    highp vec2 way = (gl_FragCoord.xy - ring.xy) / ring.zw;
    highp float far = length(way), height = clamp((far - 0.55) / 0.45, 0.0, 1.0) * 3.14159;
    way /= max(far, 0.001);
    highp vec2 from = gl_FragCoord.xy - way * ring.zw * (displacement * color.a * sin(height) * sin(height));
    float light = dot(way, vec2(-0.5, 0.85)) * sin(2.0 * height) * color.a;
    vec3 c = texture(more, (from - behind.xy) / behind.zw).rgb;
    return vec4(c + max(light, 0.0) * 0.4 * (1.0 - c) + min(light, 0.0) * 0.25 * c * (1.0 - c), 1.0) * step(far, 1.0);
}
#endif

void main() {
#if defined(WAVE)
    result = Wave();
#elif defined(SOLID)
    result = color;
#elif defined(PLAIN)
    result = Read() * color;
#else
    vec4 t = Read();
#ifdef FILL
    t = Fill(t);
#endif
    if (sharpness > 0.0) t = vec4(clamp((t.r - look.z) * sharpness + 0.5, 0.0, 1.0));
    if (sharpness < 0.0) t = vec4(1.0);
    vec4 c = t * color;
#ifdef CUT
    if (c.a < 0.5) discard;
#endif
    c.rgb = mix(c.rgb, vec3(dot(c.rgb, grayWeights)), look.y);
    c.rgb = mix(c.rgb, vec3(c.a), look.x);
    c.rgb = mix(c.rgb, vec3(c.a), 0.6 - 0.6 * smoothstep(0.0, 0.25, abs(shine)));
#ifdef HOLED
    c.rgb /= max(c.a, 0.004);
#endif
    result = c;
#endif
}
)";

namespace {

struct Program {
    GLuint id = 0;
    GLint view = 0, page = 0, depth = 0;
    int unit = 0;  // of its page, when it has but one
};

enum class ShaderUse : char { Paint, Plain, Solid, Cut, Holed, Fill, Wave };

/// Part of a step: quads that need no more than one page, or no look, are painted cheaper by themselves.
struct Part {
    int first = 0, quads = 0;
    int page = 0;   // -1 for several
    int pages = 1;  // the last one's place + 1
    ShaderUse use = ShaderUse::Paint;
    float area = 0;
};

constexpr int MaxQuads = 16384;  // that indices reach, as they have 16 bits
constexpr int MostDraws = 60;
constexpr int MaterialUnit = 8;  // after the pages: what a material reads besides

// The card's things live as long as its context, which belongs to the run.
struct Card {
    Program programs[7][4];  // by use and number of pages
    std::vector<Part> parts;
    Program cover;
    std::vector<float> coverPlaces;
    GLuint behind = 0;  // the part of the picture that a wave bends
    GLuint vertices = 0, indices = 0, array = 0, covers = 0, coverArray = 0, frame = 0, color = 0, depth = 0;
    GLint window = 0, windowColor = 0;  // what the window shows: a phone may give it a buffer of its own
    int width = 0, height = 0;
    // Of the last picture:
    int draws = 0;
    unsigned picture = 0;
    int screenHeight = 0;
    Rect view;
    float depthStep = 0;  // from one quad to the next
    GLuint program = 0;   // that knows the view and is in use
    int start = 0;        // the quad that indices count from
    bool open = false;
    bool windowServes = false;  // it has what masks and covers need
    bool isShown = false;       // the last picture was drawn into the window itself
};
Card card;
unsigned contexts = 0;  // opened so far

}  // namespace

static GLuint Compile(GLenum kind, const std::string& code) {
    GLuint shader = glCreateShader(kind);
    const char* text = code.c_str();
    glShaderSource(shader, 1, &text, nullptr);
    glCompileShader(shader);
    GLint good = 0;
    glGetShaderiv(shader, GL_COMPILE_STATUS, &good);
    if (!good) {
        char reason[1000] = "";
        glGetShaderInfoLog(shader, sizeof reason, nullptr, reason);
        Log::Error("Shader: {0}", reason);
    }
    return shader;
}

static void Link(Program& program, const std::string& vertexText, const std::string& fragmentText) {
    GLuint vertex = Compile(GL_VERTEX_SHADER, vertexText), fragment = Compile(GL_FRAGMENT_SHADER, fragmentText);
    program.id = glCreateProgram();
    glAttachShader(program.id, vertex);
    glAttachShader(program.id, fragment);
    glLinkProgram(program.id);
    glDeleteShader(vertex);
    glDeleteShader(fragment);
    program.view = glGetUniformLocation(program.id, "view");
    program.depth = glGetUniformLocation(program.id, "depth");
}

static void Use(const Program& program) {
    if (card.program == program.id) return;
    glUseProgram(card.program = program.id);
    const Rect& view = card.view;
    glUniform4f(
        program.view, 2 / view.width, 2 / view.height, -2 * view.x / view.width - 1, -2 * view.y / view.height - 1);
}

static Program& Choose(int pages, ShaderUse use) {
    int size = pages <= 1 ? 0 : pages <= 2 ? 1 : pages <= 4 ? 2 : 3;
    Program& program = card.programs[int(use)][size];
    if (program.id) return program;
    static constexpr const char* names[] = {"PAINT", "PLAIN", "PLAIN\n#define SOLID", "CUT", "HOLED", "FILL", "WAVE"};
    const std::string head =
        "#version 300 es\n#define PAGES " + std::to_string(1 << size) + "\n#define " + names[int(use)];
    Link(program, head + vertexCode, head + fragmentCode);
    glUseProgram(program.id);
    GLint units[8] = {0, 1, 2, 3, 4, 5, 6, 7};
    program.page = glGetUniformLocation(program.id, "pages");
    glUniform1iv(program.page, 1 << size, units);
    glUniform1i(glGetUniformLocation(program.id, "more"), MaterialUnit);
    return program;
}

static void Resize(int width, int height) {
    if (card.width == width && card.height == height) return;
    card.width = width, card.height = height;
    glBindRenderbuffer(GL_RENDERBUFFER, card.color);
    glRenderbufferStorage(GL_RENDERBUFFER, GL_RGBA8, width, height);
    glBindRenderbuffer(GL_RENDERBUFFER, card.depth);
    glRenderbufferStorage(GL_RENDERBUFFER, GL_DEPTH24_STENCIL8, width, height);
    glBindFramebuffer(GL_FRAMEBUFFER, card.frame);
    glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_RENDERBUFFER, card.color);
    glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_DEPTH_STENCIL_ATTACHMENT, GL_RENDERBUFFER, card.depth);
    glBindRenderbuffer(GL_RENDERBUFFER, GLuint(card.windowColor));
}

bool Graphics::Open() {
    card = {};
    contexts++;
    glGetIntegerv(GL_FRAMEBUFFER_BINDING, &card.window);
    glGetIntegerv(GL_RENDERBUFFER_BINDING, &card.windowColor);
    glGenBuffers(1, &card.vertices);
    glGenBuffers(1, &card.indices);
    glGenVertexArrays(1, &card.array);
    glGenFramebuffers(1, &card.frame);
    glGenRenderbuffers(1, &card.color);
    glGenRenderbuffers(1, &card.depth);

    std::vector<std::uint16_t> indices;
    indices.reserve(MaxQuads * 6);
    for (int i = 0; i < MaxQuads; i++)
        for (int corner : {0, 1, 2, 0, 2, 3}) indices.push_back(std::uint16_t(i * 4 + corner));
    glBindVertexArray(card.array);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, card.indices);
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, GLsizeiptr(indices.size() * 2), indices.data(), GL_STATIC_DRAW);
    for (GLuint i = 0; i < 6; i++) glEnableVertexAttribArray(i);
    glBindBuffer(GL_ARRAY_BUFFER, card.vertices);
    SetStart(0);

    glGenBuffers(1, &card.covers);
    glGenVertexArrays(1, &card.coverArray);
    glBindVertexArray(card.coverArray);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, card.indices);
    glBindBuffer(GL_ARRAY_BUFFER, card.covers);
    glEnableVertexAttribArray(0);
    glVertexAttribPointer(0, 3, GL_FLOAT, GL_FALSE, 0, nullptr);
    Link(card.cover, coverVertexCode, coverFragmentCode);

    GLint depth = 0, stencil = 0;
    glGetIntegerv(GL_DEPTH_BITS, &depth);
    glGetIntegerv(GL_STENCIL_BITS, &stencil);
    card.windowServes = depth >= 24 && stencil >= 8;

    Resize(16, 16);
    bool good = glCheckFramebufferStatus(GL_FRAMEBUFFER) == GL_FRAMEBUFFER_COMPLETE;
    if (!good) Log::Error("The graphics card can't draw into a picture");
    return card.open = good;
}

void Graphics::Close() { card = {}; }

void Graphics::Forget(Texture& texture) {
    if (card.open && texture.context == contexts) glDeleteTextures(1, &texture.id);
    texture.id = 0;
}

void Graphics::StartReading(Texture& texture) {
    // What went with its context is read again.
    if (texture.id && texture.context != contexts) texture.id = 0, texture.asked = false;
    texture.StartReading();
}

void Graphics::FinishReading(Texture& texture) {
    if (!texture.coming.valid()) return;
    Picture picture = texture.coming.get();
    texture.faulty = picture.width != texture.width || picture.height != texture.height;
    if (texture.faulty) return Log::Error("{0}: the page of sprites can't be read", texture.file);
    texture.pixels = std::move(picture.pixels);
    texture.changedTo = texture.height;
}

void Graphics::ForgetUnseen(Texture& texture, unsigned pictures) {
    if (!texture.id || card.picture - texture.seen < pictures) return;
    Forget(texture);
    texture.asked = false;
}

/// Of the texture that is bound.
static void SetSampling(GLint whenSmaller) {
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, whenSmaller);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
}

void Graphics::Bind(const Texture& shown, int unit) {
    auto& texture = const_cast<Texture&>(shown);
    texture.seen = card.picture;
    FinishReading(texture);
    const bool isNew = !texture.id;
    if (isNew) glGenTextures(1, &texture.id), texture.context = contexts;
    glActiveTexture(GL_TEXTURE0 + GLenum(unit));
    glBindTexture(GL_TEXTURE_2D, texture.id);
    if (isNew || texture.changedTo) Send(texture, isNew);
}

/// What has changed of the texture that is bound; all of a new one.
void Graphics::Send(Texture& texture, bool isNew) {
    const bool distances = texture.kind == Texture::Kind::Distance;
    const GLenum format = distances ? GL_RED : GL_RGBA;
    const std::size_t line = std::size_t(texture.width) * (distances ? 1 : 4);
    // On small screens sprites need smaller copies of themselves; no smaller than the room between them on the page
    // allows. Backgrounds don't move, and shrunk to a half they are as smooth without.
    const bool shrinks = !distances && card.screenHeight < (texture.large ? 960 : 1500);
    if (isNew) {
        SetSampling(shrinks ? GL_LINEAR_MIPMAP_LINEAR : GL_LINEAR);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAX_LEVEL, shrinks ? 2 : 0);
        glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
        if (texture.pixels.empty()) texture.pixels.assign(line * texture.height, 0);
        glTexImage2D(GL_TEXTURE_2D, 0, distances ? GL_R8 : GL_RGBA8, texture.width, texture.height, 0, format,
            GL_UNSIGNED_BYTE, texture.pixels.data());
    } else {
        glTexSubImage2D(GL_TEXTURE_2D, 0, 0, texture.changedFrom, texture.width,
            texture.changedTo - texture.changedFrom, format, GL_UNSIGNED_BYTE,
            texture.pixels.data() + line * texture.changedFrom);
    }
    if (shrinks) glGenerateMipmap(GL_TEXTURE_2D);
    texture.changedFrom = texture.changedTo = 0;
    // Pages of distances grow letter by letter, and only shipped pictures can be read again.
    if (!texture.file.empty()) Pixels().swap(texture.pixels);
}

void Graphics::Prepare(Batch::Way way, int reference) {
    using enum Batch::Way;
    if (way == Stencil || way == Inside) glEnable(GL_STENCIL_TEST);
    else glDisable(GL_STENCIL_TEST);
    // A mask counts for what lies above a cover, too.
    if (way == Stencil) glDisable(GL_DEPTH_TEST);
    else glEnable(GL_DEPTH_TEST);
    glStencilFunc(way == Stencil ? GL_ALWAYS : GL_EQUAL, reference, 0xff);
    glStencilOp(GL_KEEP, GL_KEEP, way == Stencil ? GL_REPLACE : GL_KEEP);

    GLboolean paints = way == Paint || way == Inside || way == Holed || way == Fill || way == Wave,
              covers = way != Stencil && way != Holed;
    glColorMask(paints, paints, paints, covers);
    if (way == Veil) glBlendFunc(GL_ONE, GL_ZERO);
    else if (way == Hole) glBlendFunc(GL_ZERO, GL_ONE_MINUS_SRC_ALPHA);
    else if (way == Holed) glBlendFunc(GL_DST_ALPHA, GL_ONE_MINUS_DST_ALPHA);
    else glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
}

/// Hands the program of a filling material what that needs.
void Graphics::PrepareFill(const Batch::Step& step) {
    const Material& material = *step.material;
    const Program& program = Choose(1, ShaderUse::Fill);
    auto at = [&program](const char* name) { return glGetUniformLocation(program.id, name); };
    Use(program);
    const Color &dark = material.dark, &middle = material.middle, &light = material.light;
    const float shades[] = {dark.r, dark.g, dark.b, middle.r, middle.g, middle.b, light.r, light.g, light.b};
    glUniform3fv(at("shades"), 3, shades);
    const Affine tile = (step.toWorld * Affine::Place({}, material.turn, {material.step, material.step})).Inverse();
    const float toTile[] = {tile.a, tile.c, tile.tx, tile.b, tile.d, tile.ty};
    glUniform3fv(at("toTile"), 2, toTile);
    const Sprite* pattern = Sprites::Current(material.pattern, material.patternName);
    if (!pattern) return glUniform3f(at("spread"), 1, 1, 0);
    const float larger = material.step / material.size;
    StartReading(*pattern->texture);
    Bind(*pattern->texture, MaterialUnit);
    glUniform4f(at("pattern"), pattern->uv.x, pattern->uv.y, pattern->uv.width, pattern->uv.height);
    glUniform3f(at("spread"), larger * pattern->size.x / pattern->trimmed.width,
        larger * pattern->size.x / pattern->trimmed.height, material.strength);
}

/// Copies what a wave bends out of the picture, and tells its program where that lies.
void Graphics::PrepareWave(const Batch::Step& step) {
    const Rect& view = card.view;
    const Vec2 scale{float(card.width) / view.width, float(card.height) / view.height};
    const Rect seen = step.bounds.Intersect(view);
    const int left = int((seen.x - view.x) * scale.x), low = int((seen.y - view.y) * scale.y);
    const int width = std::min(card.width - left, int(seen.width * scale.x) + 2);
    const int height = std::min(card.height - low, int(seen.height * scale.y) + 2);
    glActiveTexture(GL_TEXTURE0 + MaterialUnit);
    if (!card.behind) glGenTextures(1, &card.behind);
    glBindTexture(GL_TEXTURE_2D, card.behind);
    SetSampling(GL_LINEAR);
    glCopyTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA8, left, low, width, height, 0);

    const Program& program = Choose(1, ShaderUse::Wave);
    auto at = [&program](const char* name) { return glGetUniformLocation(program.id, name); };
    Use(program);
    const Vec2 middle = step.bounds.Center();
    glUniform4f(at("ring"), (middle.x - view.x) * scale.x, (middle.y - view.y) * scale.y,
        step.bounds.width * scale.x / 2, step.bounds.height * scale.y / 2);
    glUniform4f(at("behind"), float(left), float(low), float(width), float(height));
    glUniform1f(at("displacement"), step.displacement);
}

/// What covers less than `worth` gets no draw call of its own.
void Graphics::Divide(const Batch& batch, const Batch::Step& step, float worth) {
    card.parts.clear();
    auto isSmall = [worth](const Part& part) { return part.area < worth; };
    auto join = [](Part& to, const Part& part) {
        if (to.page != part.page) to.page = -1;
        to.pages = std::max(to.pages, part.pages);
        if (to.use != part.use) to.use = ShaderUse::Paint;
        to.quads += part.quads;
        to.area += part.area;
    };
    // Small parts that follow each other count as one, which then may well be large.
    auto close = [&] {
        const std::size_t count = card.parts.size();
        if (count < 2 || !isSmall(card.parts[count - 1])) return;
        Part& before = card.parts[count - 2];
        if (!isSmall(before) && before.page >= 0) return;
        join(before, card.parts.back());
        card.parts.pop_back();
    };
    for (int i = step.firstQuad; i < step.firstQuad + step.quads; i++) {
        const auto& c = batch.quads[std::size_t(i)].corners;
        const bool lit =
            c[0].highlight || c[0].grayscale || c[0].shine >= -30000 || c[1].shine >= -30000 || c[2].shine >= -30000;
        const ShaderUse use = lit || c[0].sharpness > 0 ? ShaderUse::Paint
            : c[0].sharpness < 0                        ? ShaderUse::Solid
                                                        : ShaderUse::Plain;
        const float area = std::abs((c[2].x - c[0].x) * (c[3].y - c[1].y) - (c[3].x - c[1].x) * (c[2].y - c[0].y)) / 2;
        const Part part{i, 1, c[0].page, c[0].page + 1, use, area};
        if (!card.parts.empty() && card.parts.back().page == part.page && card.parts.back().use == use) {
            join(card.parts.back(), part);
            continue;
        }
        close();
        card.parts.push_back(part);
    }
    close();
}

/// Chooses what the picture is drawn into, and clears it.
void Graphics::Begin(const Batch& batch, Vec2 pixels, Color clear, bool toWindow) {
    const int width = int(pixels.x), height = int(pixels.y);
    // Holes need the picture's own alpha, and not every window can be read back while it is drawn.
    auto has = [&batch](Batch::Way way) { return std::ranges::count(batch.steps, way, &Batch::Step::way) > 0; };
    const bool hasWaves = has(Batch::Way::Wave);
    card.isShown = toWindow && card.windowServes && !hasWaves && !has(Batch::Way::Holed);
    if (card.behind && !hasWaves) glDeleteTextures(1, &card.behind), card.behind = 0;
    if (!card.isShown) Resize(width, height);
    card.screenHeight = height;
    glBindFramebuffer(GL_FRAMEBUFFER, card.isShown ? GLuint(card.window) : card.frame);
    glViewport(0, 0, width, height);
    glDisable(GL_SCISSOR_TEST);
    glStencilMask(0xff);
    Prepare(Batch::Way::Paint, 0);
    glClearColor(clear.r, clear.g, clear.b, 1);
    glDepthMask(GL_TRUE);
    glClearDepthf(0);
    glClear(GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT | GL_STENCIL_BUFFER_BIT);
}

void Graphics::DrawCovers(const Batch& batch) {
    card.coverPlaces.clear();
    for (const auto& cover : batch.covers) {
        FinishReading(*const_cast<Texture*>(cover.page));
        if (cover.page->faulty) continue;  // else there would be a hole
        for (Vec2 corner : cover.corners)
            for (float v : {corner.x, corner.y, (float(cover.quad) + .5f) * card.depthStep - 1})
                card.coverPlaces.push_back(v);
    }
    glEnable(GL_DEPTH_TEST);
    glDepthFunc(GL_GREATER);
    glColorMask(GL_FALSE, GL_FALSE, GL_FALSE, GL_FALSE);
    glBindVertexArray(card.coverArray);
    glBindBuffer(GL_ARRAY_BUFFER, card.covers);
    glBufferData(
        GL_ARRAY_BUFFER, GLsizeiptr(card.coverPlaces.size() * sizeof(float)), card.coverPlaces.data(), GL_STREAM_DRAW);
    Use(card.cover);
    glDrawElements(GL_TRIANGLES, std::min(int(card.coverPlaces.size() / 12), MaxQuads) * 6, GL_UNSIGNED_SHORT, nullptr);
    glDepthMask(GL_FALSE);
}

/// Draws what the last step was divided into.
void Graphics::DrawParts() {
    for (const Part& part : card.parts) {
        Program& program = Choose(part.page >= 0 ? 1 : part.pages, part.use);
        Use(program);
        const int unit = std::max(0, part.page);
        if ((part.page >= 0 || part.pages <= 1) && program.unit != unit) glUniform1i(program.page, program.unit = unit);
        for (int done = 0; done < part.quads; done += MaxQuads) {
            const int first = part.first + done, quads = std::min(part.quads - done, MaxQuads);
            if (first < card.start || first + quads > card.start + MaxQuads) SetStart(first);
            glUniform2f(program.depth, float(card.start) + 1, card.depthStep);
            const std::size_t place = std::size_t(first - card.start) * 6 * sizeof(std::uint16_t);
            glDrawElements(GL_TRIANGLES, quads * 6, GL_UNSIGNED_SHORT, reinterpret_cast<const void*>(place));
            card.draws++;
        }
    }
}

void Graphics::SetStart(int quad) {
    card.start = quad;
    using V = Batch::Vertex;
    const std::size_t start = std::size_t(quad) * sizeof(Batch::Quad4);
    auto attribute = [start](GLuint index, int size, GLenum type, GLboolean normalized, std::size_t offset) {
        glVertexAttribPointer(index, size, type, normalized, sizeof(V), reinterpret_cast<const void*>(start + offset));
    };
    attribute(0, 2, GL_FLOAT, GL_FALSE, offsetof(V, x));
    attribute(1, 2, GL_UNSIGNED_SHORT, GL_TRUE, offsetof(V, u));
    attribute(2, 4, GL_UNSIGNED_BYTE, GL_TRUE, offsetof(V, red));
    attribute(3, 4, GL_UNSIGNED_BYTE, GL_TRUE, offsetof(V, highlight));
    attribute(4, 2, GL_SHORT, GL_FALSE, offsetof(V, shine));
    attribute(5, 3, GL_UNSIGNED_BYTE, GL_TRUE, offsetof(V, grayWeights));
}

void Graphics::DrawStep(const Batch& batch, const Batch::Step& step) {
    using enum Batch::Way;
    Prepare(step.way, step.reference);
    if (step.way == Paint || step.way == Inside) {
        // Many draw calls cost more than they save.
        float worth = card.view.width * card.view.height / 800;
        Divide(batch, step, worth);
        for (int i = 0; i < 4 && card.draws + int(card.parts.size()) > MostDraws; i++) Divide(batch, step, worth *= 4);
    } else {
        if (step.way == Fill) PrepareFill(step);
        if (step.way == Wave) PrepareWave(step);
        const ShaderUse use = step.way == Stencil ? ShaderUse::Cut
            : step.way == Holed                   ? ShaderUse::Holed
            : step.way == Fill                    ? ShaderUse::Fill
            : step.way == Wave                    ? ShaderUse::Wave
                                                  : ShaderUse::Paint;
        card.parts.assign(1, {step.firstQuad, step.quads, -1, step.pages, use, 0});
    }
    DrawParts();
}

void Graphics::Draw(const Batch& batch, const Rect& view, Vec2 pixels, Color clear, bool toWindow) {
    Begin(batch, pixels, clear, toWindow);
    card.view = view;
    card.depthStep = 2 / (float(batch.quads.size()) + 2);
    card.program = 0;
    // All at the same time, each on a core of its own.
    for (const Batch::Step& step : batch.steps)
        for (int i = 0; i < step.pages; i++) StartReading(*const_cast<Texture*>(step.page[i]));
    DrawCovers(batch);

    glEnable(GL_BLEND);
    glBindVertexArray(card.array);
    glBindBuffer(GL_ARRAY_BUFFER, card.vertices);
    glBufferData(
        GL_ARRAY_BUFFER, GLsizeiptr(batch.quads.size() * sizeof(Batch::Quad4)), batch.quads.data(), GL_STREAM_DRAW);
    card.picture++;
    card.draws = 0;
    bool hasHoles = false;
    const Texture* bound[Batch::Step::MaxPages] = {};
    for (const Batch::Step& step : batch.steps) {
        if (!step.quads) continue;
        for (int i = 0; i < step.pages; i++)
            if (bound[i] != step.page[i]) Bind(*(bound[i] = step.page[i]), i);
        DrawStep(batch, step);
        hasHoles |= step.way == Batch::Way::Holed;
    }

    if (hasHoles) {
        // Nothing may shine through the window.
        glColorMask(GL_FALSE, GL_FALSE, GL_FALSE, GL_TRUE);
        glClear(GL_COLOR_BUFFER_BIT);
    }
    Prepare(Batch::Way::Paint, 0);
    // They have other names in the buffer that is the system's own.
    constexpr GLenum done[] = {GL_DEPTH_ATTACHMENT, GL_STENCIL_ATTACHMENT, GL_DEPTH, GL_STENCIL};
    glInvalidateFramebuffer(GL_FRAMEBUFFER, 2, card.isShown && !card.window ? done + 2 : done);
}

bool Graphics::BuildAhead() {
    using enum ShaderUse;
    for (ShaderUse use : {Plain, Paint, Solid, Cut, Holed, Wave, Fill})
        for (int size = 0; size < (use == Plain || use == Paint ? 4 : 1); size++)
            if (!card.programs[int(use)][size].id) return Choose(1 << size, use).id;
    return false;
}

bool Graphics::SendAhead(const Texture& texture) {
    if (!texture.coming.valid()) return false;
    Bind(texture, 0);
    return true;
}

void Graphics::Show(Vec2 pixels) {
    if (card.isShown) return;
    glBindFramebuffer(GL_READ_FRAMEBUFFER, card.frame);
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, GLuint(card.window));
    auto width = int(pixels.x), height = int(pixels.y);
    glBlitFramebuffer(0, 0, card.width, card.height, 0, 0, width, height, GL_COLOR_BUFFER_BIT, GL_NEAREST);
    glBindFramebuffer(GL_FRAMEBUFFER, GLuint(card.window));
}

Picture Graphics::Read() {
    Picture picture{card.width, card.height, {}};
    std::size_t line = std::size_t(card.width) * 4;
    picture.pixels.resize(line * card.height);
    glBindFramebuffer(GL_FRAMEBUFFER, card.frame);
    glPixelStorei(GL_PACK_ALIGNMENT, 1);
    glReadPixels(0, 0, card.width, card.height, GL_RGBA, GL_UNSIGNED_BYTE, picture.pixels.data());
    for (int low = 0, high = card.height - 1; low < high; low++, high--)
        std::swap_ranges(&picture.pixels[low * line], &picture.pixels[low * line] + line, &picture.pixels[high * line]);
    return picture;
}

int Graphics::CountDraws() { return card.draws; }

}  // namespace Engine
