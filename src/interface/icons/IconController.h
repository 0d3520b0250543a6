#pragma once
#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

namespace Games {

enum class IconLocation { Left, Right };

struct IconOptions {
    IconLocation Location = IconLocation::Left;
    int SortingOrder = 0;  // smaller ones stand higher
};

/// An offer with an icon at the edge of the home screen, for as long as it lives. Its view is a button; one that ends
/// shines, and the template's "Timer/Text" counts down.
class IconController {
public:
    IconController(std::string_view prefabName, IconOptions options);
    IconController(const IconController&) = delete;
    virtual ~IconController();

    const std::string PrefabName;
    const IconOptions Options;

    /// Asked when the icons change: whether it is offered now.
    virtual bool Enabled() = 0;
    /// Also asked then: its button is grey meanwhile.
    virtual bool CanClick() const { return true; }
    virtual void OnIconClick() = 0;
    /// The text on its button; the template's own when empty.
    virtual std::string_view ButtonTextId() const { return {}; }
    /// When the offer ends; 0 for never.
    virtual std::int64_t EndTime() const { return 0; }

protected:
    /// Something that Enabled looks at is different now.
    void Change();
};

}  // namespace Games
