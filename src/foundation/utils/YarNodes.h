#pragma once
#include "foundation/utils/Sequence.h"
#include <algorithm>
#include <memory>
#include <unordered_map>
#include <vector>

namespace Games {

/// A content in a graph, with its links in the order in which they were bound.
template <class T> struct YarNode {
    T Content{};
    bool Enabled = false;
    std::vector<YarNode*> Parents, Childs;
};

/// A directed graph with one node for each distinct content; asking for a content makes its node.
template <class T> class YarNodes {
public:
    using Node = YarNode<T>;

    Node* GetNode(const T& content) {
        if (auto found = table.find(content); found != table.end()) return found->second;
        nodes.push_back(std::make_unique<Node>());
        nodes.back()->Content = content;
        return table[content] = nodes.back().get();
    }
    void Bind(const T& parentContent, const T& childContent) {
        Node *parent = GetNode(parentContent), *child = GetNode(childContent);
        if (Holds(parent->Childs, child)) return;
        parent->Childs.push_back(child);
        child->Parents.push_back(parent);
    }
    void Unbind(const T& parentContent, const T& childContent) {
        Node *parent = GetNode(parentContent), *child = GetNode(childContent);
        std::erase(parent->Childs, child);
        std::erase(child->Parents, parent);
    }

    // Each loop over what these give walks the graph as it is then.
    /// The node and all above it, depth first, each once.
    auto GetNodeWithParents(T content) {
        return Sequences{[this, content] { return Reach(content, &Node::Parents); }};
    }
    /// The node and all below it, depth first, each once.
    auto GetNodeWithChilds(T content) {
        return Sequences{[this, content] { return Reach(content, &Node::Childs); }};
    }

    /// Empties the graph. Its nodes are reset and stay readable as long as the graph lives.
    void Destroy() {
        for (auto& node : nodes) {
            *node = Node();
            gone.push_back(std::move(node));
        }
        nodes.clear();
        table.clear();
    }

protected:
    static bool Holds(const std::vector<Node*>& list, const Node* node) {
        return std::ranges::find(list, node) != list.end();
    }
    std::vector<std::unique_ptr<Node>> nodes;  // in the order in which they were made

private:
    Sequence<Node*> Reach(T content, std::vector<Node*> Node::* links) {
        std::vector<Node*> waiting{GetNode(content)}, given;
        while (!waiting.empty()) {
            Node* node = waiting.back();
            waiting.pop_back();
            if (Holds(given, node)) continue;
            given.push_back(node);
            co_yield node;
            waiting.insert(waiting.end(), (node->*links).rbegin(), (node->*links).rend());
        }
    }

    std::unordered_map<T, Node*> table;
    std::vector<std::unique_ptr<Node>> gone;
};

/// Nodes with a switch: on goes up to the parents, off goes down to the children.
template <class T> class YarBondedNodes : public YarNodes<T> {
public:
    using Node = YarNode<T>;

    void Activate(const T& content) {
        for (Node* node : this->GetNodeWithParents(content)) node->Enabled = true;
    }
    void ActivateParents(const T& content) {
        Node* self = this->GetNode(content);
        for (Node* node : this->GetNodeWithParents(content))
            if (node != self) node->Enabled = true;
    }
    void DeactivateChildren(const T& content) {
        Node* self = this->GetNode(content);
        for (Node* node : this->GetNodeWithChilds(content))
            if (node != self) node->Enabled = false;
    }
    void DeactivateAllNodes() {
        for (auto& node : this->nodes) node->Enabled = false;
    }

    /// The contents that are on, each after all of its parents. One with a parent that is off, or on a cycle, is left
    /// out.
    auto GetActivated() {
        return Sequences{[this] { return WalkActivated(); }};
    }

private:
    Sequence<T> WalkActivated() {
        std::vector<Node*> waiting, given;
        for (auto& node : this->nodes)
            if (node->Enabled && node->Parents.empty()) waiting.push_back(node.get());
        for (bool moved = true; moved && !waiting.empty();) {
            moved = false;
            for (int i = int(waiting.size()) - 1; i >= 0; i--) {
                Node* node = waiting[i];
                auto isGiven = [&](Node* parent) { return this->Holds(given, parent); };
                if (!std::ranges::all_of(node->Parents, isGiven)) continue;
                waiting.erase(waiting.begin() + i);
                given.push_back(node);
                moved = true;
                co_yield node->Content;
                for (Node* child : node->Childs)
                    if (child->Enabled && !this->Holds(waiting, child) && !this->Holds(given, child))
                        waiting.push_back(child);
            }
        }
    }
};

}  // namespace Games
