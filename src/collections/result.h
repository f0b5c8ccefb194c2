// A value, or the exception that prevented it.
//
// Readers of saved games throw inside, and catch everything at their boundary:
//
//     Result<Card> ReadCard(BinaryReader& reader)
//     try {
//         ...
//         return card;
//     } catch (...) {
//         return std::current_exception();
//     }
#pragma once
#include <concepts>
#include <exception>
#include <stdexcept>
#include <utility>

namespace lumidor {

template<class T>
class Result {
public:
    Result() = default;  // success, with the type's default value
    Result(T value) : value_(std::move(value)) {}
    Result(std::exception_ptr error) : error_(std::move(error)) {}
    template<std::derived_from<std::exception> E>
    Result(const E& error) : error_(Capture(error))
    {}

    bool IsSuccess() const { return !error_; }
    bool IsError() const { return !IsSuccess(); }

    // Asking for the one that isn't there throws std::logic_error.
    const T& Value() const
    {
        if (IsError()) throw std::logic_error("Cannot access value on error result");
        return value_;
    }
    const std::exception_ptr& Error() const
    {
        if (IsSuccess()) throw std::logic_error("Cannot access error on success result");
        return error_;
    }

    // Calls one of the two functions, with the value or with the exception, and returns its answer.
    template<class Success, class Failure>
    auto Match(Success&& success, Failure&& failure) const
    {
        return IsSuccess() ? success(value_) : failure(error_);
    }

private:
    // `catch (const std::exception& e) { return e; }` must keep that very exception: a copy would be sliced.
    template<class E>
    static std::exception_ptr Capture(const E& error)
    {
        if (auto current = std::current_exception()) {
            try {
                std::rethrow_exception(current);
            } catch (const E& caught) {
                if (&caught == &error) return current;
            } catch (...) {  // another one is being handled
            }
        }
        return std::make_exception_ptr(error);
    }

    T value_{};
    std::exception_ptr error_;
};

}  // namespace lumidor
