#include "foundation/utils/DictUtils.h"
#include "engine/Log.h"
#include "foundation/utils/Numbers.h"
#include <algorithm>
#include <cmath>
#include <limits>
#include <stdexcept>

namespace Games {

using Engine::Json;

const Json none;

[[noreturn]] static void Refuse(std::string_view key, std::string_view wanted) {
    throw std::runtime_error(Engine::Format("'{0}' is not {1}", key, wanted));
}

static std::int64_t ToLong(const Json& value, std::string_view key) {
    if (value.IsInt()) return value.Long();
    if (value.IsNull()) return 0;
    if (value.IsBool()) return value.Bool();
    if (value.IsNumber()) {
        double rounded = std::nearbyint(value.Double());
        if (!(std::abs(rounded) < 9223372036854775808.)) Refuse(key, "in the range of whole numbers");
        return std::int64_t(rounded);
    }
    const auto number = Numbers::TryParse<std::int64_t>(value.Text());
    if (!number) Refuse(key, "a whole number");
    return *number;
}

std::string DictUtils::ReadString(const Json& dictionary, std::string_view key, std::string_view otherwise) {
    const Json* value = dictionary.Find(key);
    if (!value) return std::string(otherwise);
    if (!value->IsText() && !value->IsNull()) Refuse(key, "a text");
    return value->Text();
}

std::int64_t DictUtils::ReadLong(const Json& dictionary, std::string_view key, std::int64_t otherwise) {
    const Json* value = dictionary.Find(key);
    return value ? ToLong(*value, key) : otherwise;
}
static int ToInt(std::int64_t value, std::string_view key) {
    if (value != int(value)) Refuse(key, "in the range of 32 bits");
    return int(value);
}
int DictUtils::ReadInt(const Json& dictionary, std::string_view key, int otherwise) {
    return ToInt(ReadLong(dictionary, key, otherwise), key);
}

int DictUtils::ReadCount(const Json& dictionary, std::string_view key, int max) {
    return int(std::clamp<std::int64_t>(ReadLong(dictionary, key), 0, max));
}

bool DictUtils::ReadBool(const Json& dictionary, std::string_view key) {
    const Json& value = dictionary[key];
    if (!value.IsBool() && !value.IsNull()) Refuse(key, "true or false");
    return value.Bool();
}

void DictUtils::WarnOfMissing(std::string_view key) {
    Engine::Log::Warning("Did not find expected value '{0}' in dictionary", key);
}

const Json& DictUtils::ReadDict(const Json& dictionary, std::string_view key) {
    const Json& value = dictionary[key];
    if (value.IsObject()) return value;
    WarnOfMissing(key);
    return none;
}

std::span<const Json> DictUtils::ReadList(const Json& dictionary, std::string_view key) {
    const Json& value = dictionary[key];
    if (!value.IsArray() && !value.IsNull()) Refuse(key, "a list");
    return value.Items();
}
std::vector<int> DictUtils::ReadInts(const Json& dictionary, std::string_view key) {
    std::vector<int> numbers;
    for (const Json& item : ReadList(dictionary, key)) numbers.push_back(ToInt(ToLong(item, key), key));
    return numbers;
}
std::vector<std::string> DictUtils::ReadStrings(const Json& dictionary, std::string_view key) {
    std::vector<std::string> texts;
    for (const Json& item : ReadList(dictionary, key)) {
        if (!item.IsText() && !item.IsNull()) Refuse(key, "a list of texts");
        texts.push_back(item.Text());
    }
    return texts;
}

void DictUtils::TryAdd(Json& dictionary, std::string_view key, Json value) {
    if (!dictionary.Find(key)) dictionary.Set(key, std::move(value));
}
Json DictUtils::Unite(std::initializer_list<Json> dictionaries) {
    Json united = Json::Object();
    for (const Json& dictionary : dictionaries)
        for (auto& [key, value] : dictionary.Entries()) TryAdd(united, key, value);
    return united;
}
std::string DictUtils::MakeParamsString(const Json& parameters) {
    std::string text;
    for (auto& [key, value] : parameters.Entries()) {
        if (!text.empty()) text += ';';
        text += key + '=' + (value.IsText() ? value.Text() : value.Dump());
    }
    return text;
}

}  // namespace Games
