#include "store/Purchase.h"

namespace Games {

using Engine::Json;

void Purchase::ReadStates(const Json& data) {
    *this = {};
    Name = data["name"].Text();
    Price = data["price"].Float();
    Currency = data["currency"].Text();
    TransactionId = data["transaction_id"].Text();
    OrderId = data["order_id"].Text();
}

Json Purchase::GetStates() const {
    Json states = Json::Object();
    states.Set("name", Name).Set("price", Price).Set("currency", Currency);
    return states.Set("transaction_id", TransactionId).Set("order_id", OrderId);
}

}  // namespace Games
