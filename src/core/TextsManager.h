#pragma once
#include <functional>
#include <string>
#include <string_view>
#include <unordered_map>

namespace Games {

/// All texts of the interface by id.
class TextsManager {
public:
    /// Adds a texts file: {"List": [{"Id": …, "Text": …}]}. An id that is known already keeps its text, with an error
    /// in the log.
    void Read(std::string_view json);
    /// Empty when there is no such text.
    const std::string& Get(std::string_view id) const;
    /// With every "[COUNT]", or whatever the mark is, replaced.
    std::string Get(std::string_view id, std::string_view mark, std::string_view by) const;
    /// For texts with several marks.
    static void Replace(std::string& text, std::string_view mark, std::string_view by);
    bool Has(std::string_view id) const { return texts.contains(id); }

    /// Walks the texts prefix + "1", prefix + "2" … up to the first that is missing.
    class Numbered {
    public:
        class Iterator {
        public:
            Iterator(const Numbered* texts, int number) : texts(texts), number(number) {}
            const std::string& operator*() const { return texts->At(number); }
            Iterator& operator++() { return number++, *this; }
            bool operator!=(std::nullptr_t) const { return texts->Has(number); }

        private:
            const Numbered* texts;
            int number;
        };
        Numbered(const TextsManager& manager, std::string_view prefix) : manager(manager), prefix(prefix) {}
        Iterator begin() const { return {this, 1}; }
        std::nullptr_t end() const { return nullptr; }

    private:
        bool Has(int number) const { return manager.Has(prefix + std::to_string(number)); }
        const std::string& At(int number) const { return manager.Get(prefix + std::to_string(number)); }
        const TextsManager& manager;
        std::string prefix;
    };
    Numbered FindWithPrefixes(std::string_view prefix) const { return {*this, prefix}; }

private:
    struct Hash : std::hash<std::string_view> {
        using is_transparent = void;
    };
    std::unordered_map<std::string, std::string, Hash, std::equal_to<>> texts;
};

}  // namespace Games
