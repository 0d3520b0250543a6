#pragma once
#include <optional>
#include <string>
#include <string_view>

namespace Games {

struct GooglePlayReceipt {
    std::string OrderId, ProductId;
};

/// Tells the store's receipts from made-up ones.
class PurchasesValidator {
public:
    /// None for a receipt that is missing, malformed, wrongly signed or another app's.
    static std::optional<GooglePlayReceipt> ParseReceipt(
        std::string_view receipt, std::string_view key, std::string_view app);
};

}  // namespace Games
