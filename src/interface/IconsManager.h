#pragma once
#include "foundation/utils/Publisher.h"
#include <vector>

namespace Games {

class IconController;

/// The offers that may stand as icons at the edges of the home screen. Each stands here while its controller lives.
class IconsManager {
public:
    /// Some came or went, or are offered now and weren't before.
    Publisher<> OnChange;
    Publisher<IconController*> OnRemove;

    const std::vector<IconController*>& GetAll() const { return icons; }
    void Add(IconController* icon);
    void Remove(IconController* icon);

private:
    std::vector<IconController*> icons;
};

}  // namespace Games
