#pragma once
#include "store/PurchasesManager.h"

namespace Games {

/// Purchases through the phone's store.
class PurchasesManagerMobile : public PurchasesManager {};

}  // namespace Games
