// clips/NAME.json:
//   {"Rate": 30, "Frames": 24, "Markers": {"hit": 12}, "Parts": [
//     {"Name": "body", "Sprite": "chip_1_red", "Y": [[0, 0], [6, 20, "SineOut"], [12, 0, "BounceOut"]], "Turn": 15},
//     {"Name": "glow", "Parent": "body", "Sprites": ["spark_1", "spark_2"], "Picture": [[0, 0], [4, 1]],
//      "Additive": 1}]}
//
// Parts are drawn in their order; a parent stands before its children, which follow its place, alpha and highlight.
// A track is a number, or keys [frame, value, ease]: the ease is that of the way from the key before to this one
// ("Linear" when it is left out, "Step" jumps at the key). Tracks: X and Y in pixels, Y upwards; Scale, ScaleX, ScaleY;
// Turn in degrees, anticlockwise; Alpha; Color "#RRGGBB"; Highlight 0 … 1 towards white; Picture, the place in Sprites.
// "Size": [x, y] and "Offset": [x, y] (pixels) change the part's pictures alone. "Upright": true keeps a part upright
// when its object is turned.
// Loops give frame 0 and the frame after the last the same values.
#include "engine/Clip.h"
#include "engine/Batch.h"
#include "engine/Fields.h"
#include "engine/Files.h"
#include "engine/Log.h"
#include "engine/SceneObject.h"
#include "engine/Static.h"

namespace Engine {

namespace {

// curve turns the way gone between two keys into the share of the change in value. Clip::Value
// calls it with t from 0 up to, but not including, 1.
struct Ease {
    std::string_view name;
    float (*curve)(float);
};
// Key::ease holds a place in this table, so the order counts: Linear must stay first, as ReadTrack
// gives 0 to a key that names no ease.
constexpr Ease Eases[] = {
    {"Linear", [](float t) { return t; }},
    {"Step", [](float t) { return t < 1 ? 0.f : 1.f; }},
    {"SineIn", [](float t) { return 1 - std::cos(t * Pi / 2); }},
    {"SineOut", [](float t) { return std::sin(t * Pi / 2); }},
    {"SineInOut", [](float t) { return .5f - std::cos(t * Pi) / 2; }},
    {"QuadIn", [](float t) { return t * t; }},
    {"QuadOut", [](float t) { return t * (2 - t); }},
    {"QuadInOut", [](float t) { return t < .5f ? 2 * t * t : 1 - 2 * (1 - t) * (1 - t); }},
    {"CubeIn", [](float t) { return t * t * t; }},
    {"CubeOut", [](float t) { return 1 - (1 - t) * (1 - t) * (1 - t); }},
    {"BackIn", [](float t) { return t * t * (2.70158f * t - 1.70158f); }},
    {"BackOut", [](float t) { return 1 + (t - 1) * (t - 1) * (2.70158f * (t - 1) + 1.70158f); }},
    {"ElasticOut",
        [](float t) { return t >= 1 ? 1.f : std::pow(2.f, -10 * t) * std::sin((t - .075f) * 2 * Pi / .3f) + 1; }},
    {"BounceOut",
        [](float t) {
            // k is d squared, so the first arc reaches exactly 1 at t = 1 / d. Each later line
            // moves t to the middle of its arc and lifts the result: at t = 1.5 / d, about .545,
            // the second arc is at its lowest, .75.
            constexpr float k = 7.5625f, d = 2.75f;
            if (t < 1 / d) return k * t * t;
            if (t < 2 / d) return t -= 1.5f / d, k * t * t + .75f;
            if (t < 2.5f / d) return t -= 2.25f / d, k * t * t + .9375f;
            return t -= 2.625f / d, k * t * t + .984375f;
        }},
};

// A null entry is a name that gave no clip. Entries are never erased, so the pointers that Find
// and Load hand out stay good.
struct Clips {
    std::map<std::string, std::unique_ptr<Clip>, std::less<>> byName;
};
Static<Clips> clips;

}  // namespace

/// Reads one clip; the first fault ends it.
struct ClipReader {
    Clip& clip;
    std::string where;

    // The exception ends in Clip::Load, which logs it and drops the half-read clip.
    [[noreturn]] void Fail(std::string_view what) const {
        throw std::runtime_error(Format("clip {0}: {1}", where, what));
    }

    float Number(const Json& j) const {
        if (!j.IsNumber()) Fail("not a number: " + j.Dump());
        return j.Float();
    }

    void Read(const Json& json) {
        for (auto& [key, value] : json.Entries()) {
            if (key == "Rate") clip.rate = Number(value);
            else if (key == "Frames") clip.frames = value.Int();
            else if (key == "Markers")
                for (auto& [name, frame] : value.Entries()) clip.markers.emplace_back(name, frame.Int());
            else if (key != "Parts") Fail("unknown word " + key);
        }
        // GetLength divides by the rate. Written this way, the test refuses a NaN as well.
        if (clip.frames < 1 || !(clip.rate > 0)) Fail("has no length");
        for (const Json& part : json["Parts"].Items()) ReadPart(part);
        // EachPicture has room for just this many parts and doesn't check again.
        if (clip.parts.size() > Clip::mostParts) Fail("too many parts");
    }

    void ReadPart(const Json& json) {
        Clip::Part part;
        // A track that the file leaves out must change nothing: 1 for what is multiplied, and the
        // 0 from Line for place, turn, highlight and picture.
        for (auto track : {Clip::ScaleX, Clip::ScaleY, Clip::Alpha, Clip::Red, Clip::Green, Clip::Blue})
            part.tracks[track].value = 1;
        part.name = json["Name"].Text();
        std::string outer = std::exchange(where, where + ", part " + part.name);
        for (auto& [key, value] : json.Entries()) {
            if (key == "Name") continue;
            if (key == "Parent") part.parent = FindPart(value.Text());
            else if (key == "Sprite") part.pictures.push_back({value.Text()});
            else if (key == "Sprites")
                for (const Json& name : value.Items()) part.pictures.push_back({name.Text()});
            else if (key == "Additive") part.additive = Number(value);
            else if (key == "Size") part.stretch = {Number(value[0]), Number(value[1])};
            else if (key == "Offset") part.offset = Vec2(Number(value[0]), Number(value[1])) / 100;
            else if (key == "Upright") part.upright = value.Bool();
            else if (key == "X") ReadTrack(part, value, {Clip::X}, .01f);
            else if (key == "Y") ReadTrack(part, value, {Clip::Y}, .01f);
            else if (key == "Scale") ReadTrack(part, value, {Clip::ScaleX, Clip::ScaleY});
            else if (key == "ScaleX") ReadTrack(part, value, {Clip::ScaleX});
            else if (key == "ScaleY") ReadTrack(part, value, {Clip::ScaleY});
            else if (key == "Turn") ReadTrack(part, value, {Clip::Turn});
            else if (key == "Alpha") ReadTrack(part, value, {Clip::Alpha});
            else if (key == "Highlight") ReadTrack(part, value, {Clip::Highlight});
            else if (key == "Picture") ReadTrack(part, value, {Clip::Picture});
            else if (key == "Color") ReadColors(part, value);
            else Fail("unknown word " + key);
        }
        where = outer;
        clip.parts.push_back(std::move(part));
    }

    // Looks only among the parts already added, and ReadPart adds a part once it is read to its
    // end. So a part can't be its own parent, and a parent's index is lower than its child's,
    // which EachPicture needs. Of two parts with one name the first is found.
    int FindPart(std::string_view name) const {
        for (std::size_t i = 0; i < clip.parts.size(); i++)
            if (clip.parts[i].name == name) return int(i);
        Fail(Format("no earlier part {0}", name));
    }

    // All tracks share clip.keys; first and count mark out a track's own run there. A track is
    // read to its end before the next begins, which keeps the run in one piece. A plain number
    // adds no keys.
    template <class F> void ReadTrack(Clip::Line& line, const Json& json, F&& valueOf) {
        if (!json.IsArray()) {
            line.value = valueOf(json);
            return;
        }
        line.first = int(clip.keys.size());
        line.count = int(json.Size());
        if (!line.count) Fail("a track without keys");
        for (const Json& key : json.Items()) {
            float frame = Number(key[0]);
            // The first key has none before it in its own track: back() would be a key of another
            // track, or nothing at all. Equal frames are refused too, as Value divides by the
            // distance between neighbours.
            if (&key != &json.Items()[0] && frame <= clip.keys.back().frame)
                Fail(Format("keys out of order at frame {0}", frame));
            clip.keys.push_back({frame, valueOf(key[1]), key.Size() > 2 ? FindEase(key[2].Text()) : 0});
        }
    }
    // Reads the JSON once for each track named, so Scale fills two tracks with runs of their own.
    // unit turns the file's measure into the clip's: 20 pixels times .01 make .2 world units.
    void ReadTrack(Clip::Part& part, const Json& json, std::initializer_list<Clip::Track> tracks, float unit = 1) {
        for (Clip::Track track : tracks)
            ReadTrack(part.tracks[track], json, [&](const Json& j) { return Number(j) * unit; });
    }
    // Red, green and blue are separate tracks, so the same JSON is read three times, each time
    // with one component taken out.
    void ReadColors(Clip::Part& part, const Json& json) {
        struct One {
            Color color;
            void Describe(Fields& f) { f("Color", color); }
        };
        auto component = [&](float Color::* of) {
            return [this, of](const Json& j) {
                One one;
                Json record = Json::Object();
                record.Set("Color", j);
                Fields::Read(record, one, where);
                return one.color.*of;
            };
        };
        ReadTrack(part.tracks[Clip::Red], json, component(&Color::r));
        ReadTrack(part.tracks[Clip::Green], json, component(&Color::g));
        ReadTrack(part.tracks[Clip::Blue], json, component(&Color::b));
    }

    int FindEase(std::string_view name) const {
        for (std::size_t i = 0; i < std::size(Eases); i++)
            if (Eases[i].name == name) return int(i);
        Fail(Format("no ease {0}", name));
    }
};

int Clip::FindMarker(std::string_view wanted) const {
    for (auto& [marker, frame] : markers)
        if (marker == wanted) return frame;
    return -1;
}

// Tries the clips already known, then the shipped file. A missing or faulty file leaves a null
// entry, which the next call returns without reading or logging again.
const Clip* Clip::Find(std::string_view name) {
    if (name.empty()) return nullptr;
    if (auto found = clips->byName.find(name); found != clips->byName.end()) return found->second.get();
    auto text = Files::ReadShipped(Format("clips/{0}.json", name));
    if (text) return Load(name, *text);
    Log::Error("No clip {0}", name);
    clips->byName.emplace(name, nullptr);
    return nullptr;
}

// The text is read into a new clip first, so a fault can't spoil one in use. A faulty text under a
// known name leaves the old clip as it was, and that one is returned; under a new name it leaves a
// null entry.
const Clip* Clip::Load(std::string_view name, std::string_view json) {
    std::unique_ptr<Clip> clip(new Clip);
    clip->name = name;
    try {
        std::string error;
        Json parsed = Json::Parse(json, &error);
        if (!error.empty()) throw std::runtime_error(Format("clip {0}: {1}", name, error));
        ClipReader{*clip, std::string(name)}.Read(parsed);
    } catch (const std::exception& e) {
        Log::Error("{0}", std::string_view(e.what()));
        clip.reset();
    }
    auto& place = clips->byName[std::string(name)];
    // Renderers may hold the old one: it takes the new content in place.
    if (place && clip) *place = std::move(*clip);
    else if (!place) place = std::move(clip);
    return place.get();
}

// Holds the first value before the first key and the last value from the last key on. In between,
// the later key's ease shapes the way: with Y [[0, 0], [6, 20, "SineOut"]], frame 3 gives t = .5,
// the curve about .707, and the value .2 * .707 = .141.
float Clip::Value(const Line& line, float frame) const {
    if (!line.count) return line.value;
    const Key* key = &keys[line.first];
    const Key* last = key + line.count - 1;
    if (frame <= key->frame) return key->value;
    while (key < last && key[1].frame <= frame) key++;
    if (key == last) return last->value;
    float t = (frame - key->frame) / (key[1].frame - key->frame);
    return Lerp(key->value, key[1].value, Eases[key[1].ease].curve(t));
}

Clip::Pose Clip::GetPose(int index, float frame) const {
    const Part& part = parts[index];
    auto value = [&](Track track) { return Value(part.tracks[track], frame); };
    return {{value(X), value(Y)}, {value(ScaleX), value(ScaleY)}, value(Turn),
        {value(Red), value(Green), value(Blue), value(Alpha)}, value(Highlight), int(value(Picture))};
}

// Keys count as fading even if they all hold 1, and the alpha of parents isn't looked at.
bool Clip::Fades(int index) const {
    const Line& alpha = parts[index].tracks[Alpha];
    return alpha.count || alpha.value != 1;
}

void ClipRenderer::SetClip(const Clip* to) {
    if (clip == to) return;
    clip = to;
    Touch();
}

void ClipRenderer::SetFrame(float to) {
    if (frame == to) return;
    frame = to;
    Touch();
}

// One walk serves Draw and GetBounds, so the bounds fit what is drawn. A part's place builds on
// its parent's, which is stored by then. Alpha multiplies on the way down and the strongest
// highlight wins, but a part's color doesn't reach its children.
template <class F> void ClipRenderer::EachPicture(F&& visit) const {
    if (!clip) return;
    struct Placed {
        Affine place;
        float alpha, highlight;
    };
    // Raw memory: to begin with clean places would take as long as to fill them.
    alignas(Placed) std::byte room[sizeof(Placed) * Clip::mostParts];
    auto* placed = reinterpret_cast<Placed*>(room);
    // Stands in as parent for parts without one, and so brings in the renderer's own place, alpha
    // and highlight.
    const Placed root{GetTransform().ToWorld(), color.a, look.highlight};
    for (int i = 0; i < clip->CountParts(); i++) {
        const Clip::Part& part = clip->parts[i];
        Clip::Pose pose = clip->GetPose(i, frame);
        // Takes off the turn of the object only; that of parent parts still reaches this one.
        if (part.upright) pose.turn -= Degrees(std::atan2(root.place.b, root.place.d));  // d, not a: mirrored, too
        const Placed& above = part.parent < 0 ? root : placed[part.parent];
        placed[i] = {above.place * Affine::Place(pose.position, pose.turn, pose.scale), above.alpha * pose.color.a,
            std::max(above.highlight, pose.highlight)};
        // Comes after placed[i] is filled, because children need it even when this part has no
        // pictures and only moves others.
        if (part.pictures.empty() || placed[i].alpha <= 0) continue;
        // A place outside the list shows the nearest picture: of two, -1 gives the first and 5 the
        // second.
        const auto& picture = part.pictures[std::clamp<int>(pose.picture, 0, int(part.pictures.size()) - 1)];
        const Sprite* sprite = Sprites::Current(picture.sprite, picture.name);
        if (!sprite) continue;
        Affine place = placed[i].place;
        if (part.stretch != Vec2(1, 1) || part.offset != Vec2())
            place = place * Affine::Place(part.offset, 0, part.stretch);
        // The alpha from placed replaces that of the product: color.a is in it already by way of
        // root and would count twice.
        visit(*sprite, place, (pose.color * color).WithAlpha(placed[i].alpha), placed[i].highlight, part.additive);
    }
}

void ClipRenderer::Draw(Batch& batch) {
    EachPicture([&](const Sprite& sprite, const Affine& place, Color tint, float highlight, float additive) {
        Paint paint(tint, look);
        paint.look.highlight = highlight;
        paint.additive = additive;
        batch.Sprite(sprite, place, paint);
    });
}

Rect ClipRenderer::GetBounds() const {
    // Starts inside out: the first corner sets both ends, and when nothing is visited high stays
    // below low, which gives the empty Rect.
    Vec2 low(1e9f, 1e9f), high(-1e9f, -1e9f);
    EachPicture([&](const Sprite& sprite, const Affine& place, Color, float, float) {
        // Measured from the pivot in world units: a sprite of 100 by 100 pixels with its pivot at
        // (.5, .5) and its trimmed part starting at (10, 20) gives (-.4, -.3).
        Vec2 corner = (Vec2(sprite.trimmed.x, sprite.trimmed.y) - sprite.pivot * sprite.size) / 100,
             size = sprite.trimmed.Size() / 100;
        for (Vec2 p : {corner, corner + size, corner + Vec2(size.x, 0), corner + Vec2(0, size.y)}) {
            p = place * p;
            low = {std::min(low.x, p.x), std::min(low.y, p.y)};
            high = {std::max(high.x, p.x), std::max(high.y, p.y)};
        }
    });
    return high.x < low.x ? Rect() : Rect{low.x, low.y, high.x - low.x, high.y - low.y};
}

void ClipRenderer::Describe(Fields& f) {
    Renderer::Describe(f);
    // clipName only carries the name to and from f: it is filled before f writes it, and looked up
    // after f has read it.
    if (f.IsWriting()) clipName = clip ? clip->GetName() : "";
    f("Clip", clipName)("Frame", frame);
    if (f.IsReading()) SetClip(clipName);
}

static Registered<ClipRenderer> registered("Clip");

}  // namespace Engine
