#pragma once
#include <algorithm>
#include <vector>

namespace Games {

/// An ordered list of distinct items.
template <class T> class ListCollection {
public:
    virtual ~ListCollection() = default;

    void Add(const T& item) {
        if (std::ranges::find(list, item) == list.end()) list.push_back(item);
    }
    void Remove(const T& item) {
        if (auto found = std::ranges::find(list, item); found != list.end()) list.erase(found);
    }
    virtual void Clear() { list.clear(); }
    const std::vector<T>& GetAll() const { return list; }

private:
    std::vector<T> list;
};

}  // namespace Games
