#pragma once
#include <unordered_map>
#include <vector>

namespace Games {

/// Free objects by a key, such as the kind of an item. It only keeps them: whoever pushes one has cleared it.
/// Value is a pointer, plain or unique.
template <class Key, class Value> class ObjectsPool {
public:
    bool Has(const Key& key) const {
        auto found = stacks.find(key);
        return found != stacks.end() && !found->second.empty();
    }
    /// The one pushed last; ask Has first.
    Value Take(const Key& key) {
        auto& stack = stacks.at(key);
        Value taken = std::move(stack.back());
        stack.pop_back();
        return taken;
    }
    void Push(const Key& key, Value value) { stacks[key].push_back(std::move(value)); }
    void Clear() { stacks.clear(); }

private:
    std::unordered_map<Key, std::vector<Value>> stacks;
};

}  // namespace Games
