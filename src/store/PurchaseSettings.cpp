#include "store/PurchaseSettings.h"
#include "core/SettingsJson.h"
#include "engine/Log.h"
#include <algorithm>

namespace Games {

void PurchaseSettingsDict::Init(std::string_view text) {
    Engine::Json json = SettingsJson::Parse(text);
    ValidationKey = json["ValidationKey"].Text();
    AppId = json["AppId"].Text();
    all.clear();
    for (const Engine::Json& item : json["List"].Items()) {
        const std::string& name = item["Name"].Text();
        if (Contains(name)) throw std::runtime_error(Engine::Format("Two purchases are named {0}", name));
        all.push_back({name, item["StoreId"].Text(), item["Price"].Float(), item["ItemId"].Int(),
            item["Category"].Text(), item["SubCategory"].Text(), item["AccumulatesLoses"].Bool()});
    }
}

const PurchaseSettings* PurchaseSettingsDict::Find(std::string_view name) const {
    auto found = std::ranges::find(all, name, &PurchaseSettings::Name);
    return found == all.end() ? nullptr : &*found;
}

}  // namespace Games
