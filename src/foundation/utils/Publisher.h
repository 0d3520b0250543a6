#pragma once
#include "engine/Call.h"
#include "engine/Log.h"
#include <algorithm>
#include <utility>
#include <vector>

namespace Games {

template <class... T> class Publisher;

/// A listener: one action that may be subscribed to several publishers. Destroy, or its end, leaves them all.
template <class... T> class Subscriber {
public:
    explicit Subscriber(Engine::Call<void(T...)> subscribeAction) : action(std::move(subscribeAction)) {}
    Subscriber(const Subscriber&) = delete;
    ~Subscriber() { Destroy(); }

    const Engine::Call<void(T...)>& SubscribeAction() const { return action; }
    /// It will never be called again, also when subscribed anew.
    void Destroy() {
        action = nullptr;
        while (!publishers.empty()) publishers.front()->Unsubscribe(this);
    }

private:
    friend Publisher<T...>;
    Engine::Call<void(T...)> action;
    std::vector<Publisher<T...>*> publishers;
};

/// Announces something to its subscribers: Publisher<> without a value, Publisher<int> with one.
/// The first slot is called first, then the others from the newest to the oldest. They are called as they stand at that
/// moment, not as they stood when the call began (that is Engine::Event), and one that throws is logged and doesn't
/// stop the others.
template <class... T> class Publisher {
public:
    using Listener = Subscriber<T...>;

    Publisher() = default;
    Publisher(const Publisher&) = delete;
    ~Publisher() {
        Clear();
        if (ended) *ended = true;
    }

    bool Empty() const { return !FirstSubscriber && Subscribers.empty(); }

    Publisher& Subscribe(Listener* subscriber) {
        if (subscriber == FirstSubscriber || std::ranges::find(Subscribers, subscriber) != Subscribers.end())
            return *this;
        if (!FirstSubscriber) FirstSubscriber = subscriber;
        else Subscribers.push_back(subscriber);
        subscriber->publishers.push_back(this);
        return *this;
    }

    Publisher& Unsubscribe(Listener* subscriber) {
        if (!subscriber) return *this;
        if (subscriber == FirstSubscriber) FirstSubscriber = nullptr;
        else if (auto found = std::ranges::find(Subscribers, subscriber); found != Subscribers.end())
            Subscribers.erase(found);
        else return *this;
        std::erase(subscriber->publishers, this);
        return *this;
    }

    void CastToSubscribers(const T&... item) {
        bool over = false;  // a subscriber may destroy the publisher
        bool* outer = std::exchange(ended, &over);
        if (FirstSubscriber) Run(*FirstSubscriber, item...);
        for (std::size_t i = over ? 0 : Subscribers.size(); !over && i-- > 0;)
            if (i < Subscribers.size()) Run(*Subscribers[i], item...);
            else Engine::Log::Error("Publisher: subscriber {0} left during the call", i);
        if (!over) ended = outer;
        else if (outer) *outer = true;
    }

    void Clear() {
        if (FirstSubscriber) std::erase(FirstSubscriber->publishers, this);
        FirstSubscriber = nullptr;
        for (Listener* subscriber : Subscribers) std::erase(subscriber->publishers, this);
        Subscribers.clear();
    }

    Listener* FirstSubscriber = nullptr;
    std::vector<Listener*> Subscribers;

private:
    static void Run(Listener& subscriber, const T&... item) {
        auto action = subscriber.action;  // it may destroy its subscriber
        if (!action) return;
        try {
            action(item...);
        } catch (...) {
            Engine::Log::Exception(std::current_exception());
        }
    }

    bool* ended = nullptr;
};

}  // namespace Games
