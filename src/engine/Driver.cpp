#include "engine/Driver.h"
#include "engine/Allocations.h"
#include "engine/App.h"
#include "engine/Camera.h"
#include "engine/Graphics.h"
#include "engine/Input.h"
#include "engine/Log.h"
#include "engine/Static.h"
#include "engine/Text.h"
#include "engine/Time.h"
#include <chrono>
#include <cstdio>
#include <fstream>
#include <iostream>
#include <map>
#include <thread>

namespace Engine {

namespace {

struct Words {
    std::map<std::string, Call<Json()>, std::less<>> states;
    std::map<std::string, Call<bool(std::string_view)>, std::less<>> conditions;
    std::map<std::string, Call<Json(const Json&)>, std::less<>> own;
    Call<Vec2(int, int)> cellPlace;
    std::int64_t allocations = 0;
};
Static<Words> words;

}  // namespace

template <class... A> static Json Fault(std::string_view text, const A&... a) {
    return Json::Object().Set("error", Format(text, a...));
}

static float FrameLength() { return 1 / App::Options().frameRate; }

static void Frame() {
    auto start = std::chrono::steady_clock::now();
    App::Frame(FrameLength());
    // What comes over the network takes its real time, however fast frames pass otherwise.
    if (App::IsAwaitingMore()) std::this_thread::sleep_until(start + std::chrono::duration<float>(FrameLength()));
}

static int CountFrames(const Json& line) {
    if (line.Has("frames")) return std::max(0, line["frames"].Int());
    return int(std::lround(line["seconds"].Double(0) * App::Options().frameRate));
}

// ---- Places

static void CollectNamed(std::span<SceneObject* const> among, std::string_view path, std::vector<SceneObject*>& found) {
    std::string_view first = path.substr(0, path.find('/'));
    for (SceneObject* o : among) {
        if (!o->IsActiveInScene()) continue;
        if (o->GetName() == first) {
            SceneObject* end = first.size() == path.size() ? o : o->Find(path.substr(first.size() + 1));
            if (end && end->IsActiveInScene()) found.push_back(end);
        }
        CollectNamed(o->GetChildren(), path, found);
    }
}

static Vec2 CenterOf(const SceneObject& object) {
    const Transform& t = object.GetTransform();
    Vec2 local;
    if (const RectTransform* rect = t.AsRect()) local = rect->GetRect().Center();
    return Camera::WorldToScreen(t.TransformPoint(local));
}

/// The topmost active one: what would take a touch there, else the last in the tree.
static SceneObject* FindNamed(std::string_view path) {
    std::vector<SceneObject*> found;
    CollectNamed(Scene::GetRoots(), path, found);
    // One that takes the touch itself comes before one that lies on what takes it.
    for (bool lies : {false, true})
        for (auto i = found.rbegin(); i != found.rend(); ++i) {
            SceneObject* taker = PointerTarget::At(CenterOf(**i));
            if (taker && (lies ? (*i)->IsUnder(taker) : taker == *i || taker->IsUnder(*i))) return *i;
        }
    return found.empty() ? nullptr : found.back();
}

/// Reads "at", "cell" or "on" into pixels; gives a fault, or null.
static Json ReadPlace(const Json& line, Vec2& pixels) {
    Vec2 screen = Screen::GetSize();
    if (line["at"].Size() == 2) {
        float scale = std::min(screen.x / 1080, screen.y / 1920);
        pixels = {line["at"][0].Float() * scale, screen.y - line["at"][1].Float() * scale};
    } else if (line["cell"].Size() == 2) {
        if (!words->cellPlace) return Fault("there is no board");
        pixels = words->cellPlace(line["cell"][0].Int(), line["cell"][1].Int());
    } else if (line["on"].IsText()) {
        SceneObject* object = FindNamed(line["on"].Text());
        if (!object) return Fault("there is no active {0}: state of targets tells what there is", line["on"].Text());
        pixels = CenterOf(*object);
    } else {
        return Fault("tell where: \"at\", \"cell\" or \"on\"");
    }
    if (!Rect{0, 0, screen.x, screen.y}.Contains(pixels))
        return Fault("{0},{1} lies outside of the picture", pixels.x, pixels.y);
    return {};
}

static void Move(int finger, TouchPhase phase, Vec2 place) {
    Input::Push({finger, phase, place});
    Frame();
}

// ---- Words

static Json Wait(const Json& line) {
    if (App::IsPaused()) {
        Time::PassAway(line["seconds"].Double(line["frames"].Int() * FrameLength()));
        return {};
    }
    for (int i = CountFrames(line); i > 0 && !App::IsQuitting(); i--) Frame();
    return {};
}

static Json Until(const Json& line) {
    std::string_view is = line["is"].Text();
    auto colon = std::min(is.find(':'), is.size());
    std::string_view rest = is.substr(std::min(colon + 1, is.size()));
    int frames = int(line["seconds"].Double(30) * App::Options().frameRate);
    for (int i = 1; i <= frames && !App::IsQuitting(); i++) {
        Frame();
        // A condition comes with what it is about, a board for one.
        auto condition = words->conditions.find(is.substr(0, colon));
        if (condition != words->conditions.end() && condition->second(rest))
            return Json::Object().Set("seconds", std::round(i * FrameLength() * 1000.0) / 1000);
    }
    if (!words->conditions.contains(is.substr(0, colon))) return Fault("unknown condition {0}", is);
    return Fault("not {0} after {1} s", is, frames * FrameLength());
}

static Json Took(Vec2 place) {
    SceneObject* taker = PointerTarget::At(place);
    return Json::Object().Set("took", taker ? Json(taker->GetName()) : Json());
}

static Json Tap(const Json& line) {
    Vec2 place;
    if (Json fault = ReadPlace(line, place); !fault.IsNull()) return fault;
    Json answer = Took(place);
    Move(0, TouchPhase::Began, place);
    Move(0, TouchPhase::Ended, place);
    return answer;
}

static Json Drag(const Json& line) {
    Vec2 from, to;
    if (Json fault = ReadPlace(line["from"], from); !fault.IsNull()) return fault;
    if (Json fault = ReadPlace(line["to"], to); !fault.IsNull()) return fault;
    Json answer = Took(from);
    int steps = std::max(1, int(std::lround(line["seconds"].Double(0.2) * App::Options().frameRate)));
    Move(0, TouchPhase::Began, from);
    for (int i = 1; i <= steps; i++) Move(0, TouchPhase::Moved, Lerp(from, to, float(i) / steps));
    Move(0, TouchPhase::Ended, to);
    return answer;
}

static Json TouchWord(const Json& line) {
    const std::string& name = line["phase"].Text();
    TouchPhase phase = name == "down" ? TouchPhase::Began : name == "move" ? TouchPhase::Moved : TouchPhase::Ended;
    if (phase == TouchPhase::Ended && name != "up") return Fault("a phase is down, move or up");
    const int finger = line["finger"].Int();
    const Touch* known = Input::FindTouch(finger);
    Vec2 place = known ? known->position : Vec2();
    // A finger can be lifted where it is.
    if (phase != TouchPhase::Ended || !known || line.Has("at") || line.Has("cell") || line.Has("on"))
        if (Json fault = ReadPlace(line, place); !fault.IsNull()) return fault;
    Move(finger, phase, place);
    return {};
}

static Json KeyWord(const Json& line) {
    const std::string& name = line["key"].Text();
    if (name != "back" && name != "control") return Fault("unknown key {0}", name);
    Key key = name == "back" ? Key::Back : Key::Control;
    const std::string& phase = line["phase"].Text();
    if (phase != "up") Input::PushKey(key, true), Frame();
    if (phase != "down") Input::PushKey(key, false), Frame();
    return {};
}

static Json Describe(const SceneObject& object) {
    Json json = Json::Object();
    json.Set("name", object.GetName());
    if (!object.IsActive()) json.Set("active", false);
    Vec3 place = object.GetTransform().GetPosition();
    json.Set("place", Json::Array().Add(place.x).Add(place.y).Add(place.z));
    Json children = Json::Array();
    for (SceneObject* child : object.GetChildren()) children.Add(Describe(*child));
    if (children.Size()) json.Set("children", std::move(children));
    return json;
}

/// What a finger could press now, what stands on it, and where it is: in the units of "at".
static void CollectTargets(std::span<SceneObject* const> among, Json& found) {
    Vec2 screen = Screen::GetSize();
    float scale = std::min(screen.x / 1080, screen.y / 1920);
    for (SceneObject* o : among) {
        if (!o->IsActiveInScene()) continue;
        if (o->Get<PointerTarget>()) {
            Vec2 place = CenterOf(*o);
            SceneObject* taker = PointerTarget::At(place);
            if (taker && (taker == o || taker->IsUnder(o)) && Rect{0, 0, screen.x, screen.y}.Contains(place)) {
                Json target = Json::Object().Set("name", o->GetName());
                if (const Text* caption = o->GetBelow<Text>(false)) target.Set("text", caption->GetText());
                found.Add(target.Set("at", Json::Array().Add(place.x / scale).Add((screen.y - place.y) / scale)));
            }
        }
        CollectTargets(o->GetChildren(), found);
    }
}

static Json State(const Json& line) {
    const std::string& of = line["of"].Text();
    if (auto state = words->states.find(of); state != words->states.end()) return state->second();
    if (of == "scene") {
        Json roots = Json::Array();
        for (SceneObject* root : Scene::GetRoots()) roots.Add(Describe(*root));
        return roots;
    }
    if (of == "targets") {
        Json found = Json::Array();
        CollectTargets(Scene::GetRoots(), found);
        return found;
    }
    if (of == "counts") {
        std::int64_t before = std::exchange(words->allocations, CountAllocations());
        return Json::Object()
            .Set("objects", Scene::CountObjects())
            .Set("allocations", words->allocations - before)
            .Set("draws", Graphics::CountDraws())
            .Set("frames", Time::FrameNumber());
    }
    return Fault("there is no state of {0}", of);
}

static Json Shoot(const Json& line) {
    const std::string& name = line["file"].Text();
    if (name.empty()) return Fault("tell the file");
    int count = line["frames"].Int(1), every = std::max(1, line["every"].Int(1));
    auto number = name.find('%'), end = name.find('d', std::min(number, name.size()));
    for (int i = 0; i < count; i++) {
        std::string file = name;
        if (number != name.npos && end != name.npos) {
            int width = std::atoi(name.c_str() + number + 1);
            std::string digits = std::to_string(i);
            digits.insert(0, std::max(0, width - int(digits.size())), '0');
            file.replace(number, end + 1 - number, digits);
        }
        if (!App::Screenshot(file)) return Fault("{0} wasn't written", file);
        if (line.Has("frames"))
            for (int j = 0; j < every; j++) Frame();
    }
    return {};
}

static Json NetworkWord(const Json& line) {
    auto to = EnumParse<App::Network>(line["to"].Text());
    if (!to) return Fault("a network is None, Carrier or Local");
    App::SetNetwork(*to);
    return {};
}

/// As folding a phone or dragging the window's edge does: {"do":"resize","to":[1536,2048]}.
static Json Resize(const Json& line) {
    Vec2 size{line["to"][0].Float(), line["to"][1].Float()};
    if (line["to"].Size() != 2 || size.x < 1 || size.y < 1) return Fault("tell \"to\": width and height in pixels");
    Screen::SetSize(size);
    Frame();
    return {};
}

const std::map<std::string_view, Json (*)(const Json&)> known = {
    {"wait", Wait},
    {"until", Until},
    {"tap", Tap},
    {"drag", Drag},
    {"touch", TouchWord},
    {"key", KeyWord},
    {"state", State},
    {"screenshot", Shoot},
    {"network", NetworkWord},
    {"resize", Resize},
    {"pause", [](const Json&) { return App::SetPaused(true), Json(); }},
    {"resume", [](const Json&) { return App::SetPaused(false), Json(); }},
    {"clock", [](const Json& line) { return Time::SetUtc(line["utc"].Long()), Json(); }},
    // As closing the window does: what is saved on a pause is saved.
    {"quit", [](const Json&) { return App::SetPaused(true), App::Quit(), Json(); }},
};

static Json Do(const std::string& text) {
    std::string error;
    Json line = Json::Parse(text, &error);
    if (!line.IsObject()) return Fault("not a JSON object: {0}", error);
    const std::string& word = line["do"].Text();
    if (auto own = words->own.find(word); own != words->own.end()) return own->second(line);
    auto found = known.find(word);
    return found == known.end() ? Fault("unknown command {0}", word) : found->second(line);
}

void Driver::AddState(std::string_view name, Call<Json()> state) {
    words->states.insert_or_assign(std::string(name), std::move(state));
}
void Driver::AddCondition(std::string_view name, Call<bool(std::string_view)> condition) {
    words->conditions.insert_or_assign(std::string(name), std::move(condition));
}
void Driver::AddWord(std::string_view name, Call<Json(const Json&)> word) {
    words->own.insert_or_assign(std::string(name), std::move(word));
}
void Driver::SetCellPlace(Call<Vec2(int, int)> place) { words->cellPlace = std::move(place); }

Json Driver::Do(const std::string& line) {
    Json answer;
    try {
        answer = Engine::Do(line);
    } catch (const std::exception& e) {
        Log::Exception(e);
        answer = Fault("{0}", e.what());
    }
    return answer.IsNull() ? Json::Object().Set("ok", true) : answer;
}

int Driver::Run(std::string_view script) {
    std::ifstream file;
    if (script != "-") {
        file.open(std::string(script));
        if (!file) {
            std::fprintf(stderr, "Can't read the script %s\n", std::string(script).c_str());
            return 1;
        }
    }
    std::istream& lines = script == "-" ? std::cin : file;
    int status = 0;
    std::string line;
    while (!App::IsQuitting() && std::getline(lines, line)) {
        if (line.find_first_not_of(" \t\r") == line.npos || line[0] == '#') continue;
        Json answer = Do(line);
        if (answer.Has("error")) status = 1;
        std::puts(answer.Dump().c_str());
        std::fflush(stdout);
    }
    return status;
}

}  // namespace Engine
