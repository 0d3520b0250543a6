/*
 * Carries either a value or an error message out of a function, so that a failure can be passed
 * along as data. HasContent decides which of the other two fields counts. The combining methods
 * act on one side and hand the other on, while the Unwrap and Expect methods throw
 * std::runtime_error when called on the wrong side.
 */
#pragma once
#include "engine/Log.h"
#include <stdexcept>
#include <string>
#include <type_traits>
#include <utility>

namespace Games {

/// A content, or a message that tells why there is none.
template <class T> class Result {
public:
    bool HasContent = false;
    T Content{};
    std::string ErrorMessage;

    // The braces fill the fields in the order of their declaration, so a new or moved field
    // changes what Ok and Error mean.
    static Result Ok(T value) { return {true, std::move(value), ""}; }
    static Result Error(std::string errorMsg) { return {false, T(), std::move(errorMsg)}; }
    /// An error for a null pointer.
    static Result Wrap(T value, std::string errorMsg = "Wrapped null into Result") {
        // For a type that can't be compared with nullptr the check isn't compiled at all, and Wrap
        // does the same as Ok.
        if constexpr (requires { value == nullptr; })
            if (value == nullptr) return Error(std::move(errorMsg));
        return Ok(std::move(value));
    }

    bool IsOk() const { return HasContent; }
    bool IsError() const { return !HasContent; }
    bool Contains(const T& value) const { return HasContent && Content == value; }
    bool ContainsError(std::string_view error) const { return !HasContent && ErrorMessage == error; }

    // The message is put together on each call, also when there is a content. The reference points
    // into this Result and mustn't outlive it.
    const T& Unwrap() const { return Expect("Cannot unwrap content from Result. Error: " + ErrorMessage); }
    const std::string& UnwrapError() const {
        if constexpr (requires { Engine::ToText(Content); })
            return ExpectError(
                "Cannot unwrap error from Result. Content: " + (HasContent ? Engine::ToText(Content) : ""));
        else return ExpectError("Cannot unwrap error from Result. Content: ");
    }
    const T& Expect(const std::string& msg) const {
        if (!HasContent) throw std::runtime_error(msg);
        return Content;
    }
    const std::string& ExpectError(const std::string& msg) const {
        if (HasContent) throw std::runtime_error(msg);
        return ErrorMessage;
    }
    T UnwrapOr(T defaultValue) const { return HasContent ? Content : std::move(defaultValue); }
    /// The function takes the error message, or nothing.
    template <class F> T UnwrapOrElse(F&& function) const { return HasContent ? Content : OnError(function); }

    template <class T1> Result<T1> And(Result<T1> result) const {
        return HasContent ? std::move(result) : Result<T1>::Error(ErrorMessage);
    }
    // The function must itself return some Result, because its return type is also used to make
    // the error that is handed on.
    template <class F> auto AndThen(F&& function) const -> std::invoke_result_t<F, const T&> {
        if (HasContent) return function(Content);
        return std::invoke_result_t<F, const T&>::Error(ErrorMessage);
    }
    Result Or(Result otherResult) const { return HasContent ? *this : std::move(otherResult); }
    template <class F> Result OrElse(F&& function) const { return HasContent ? *this : OnError(function); }
    template <class F> auto Map(F&& function) const -> Result<std::invoke_result_t<F, const T&>> {
        using Mapped = Result<std::invoke_result_t<F, const T&>>;
        // A Result with 3, mapped by a function that doubles, gives Ok(6); an error keeps its
        // message and the function isn't called.
        return HasContent ? Mapped::Ok(function(Content)) : Mapped::Error(ErrorMessage);
    }
    template <class T1, class F> T1 MapOr(T1 defaultValue, F&& function) const {
        return HasContent ? function(Content) : std::move(defaultValue);
    }
    template <class E, class F> auto MapOrElse(E&& onError, F&& function) const {
        // Both functions must return types that the conditional operator can bring together, as
        // one return type is deduced from it.
        return HasContent ? function(Content) : onError(ErrorMessage);
    }

private:
    template <class F> auto OnError(F& function) const {
        if constexpr (std::is_invocable_v<F&, const std::string&>) return function(ErrorMessage);
        else return function();
    }
};

}  // namespace Games
