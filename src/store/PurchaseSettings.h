#pragma once
#include <string>
#include <string_view>
#include <vector>

namespace Games {

/// Something that is sold for real money.
class PurchaseSettings {
public:
    std::string Name, StoreId;  // ours, and the store's
    float Price = 0;            // in dollars
    int ItemId = 0;
    std::string Category, SubCategory;
    /// Several of it may wait to be granted at once.
    bool AccumulatesLoses = false;
};

class PurchaseSettingsDict {
public:
    /// What receipts are signed with, and whom they must name.
    std::string ValidationKey, AppId;

    /// Throws at a name that stands twice.
    void Init(std::string_view json);
    /// None when there is no such purchase.
    const PurchaseSettings* Find(std::string_view name) const;
    bool Contains(std::string_view name) const { return Find(name); }
    const std::vector<PurchaseSettings>& GetAll() const { return all; }

private:
    std::vector<PurchaseSettings> all;
};

}  // namespace Games
