// The app's log. Any thread may write; lines appear on the main thread, in the order of each thread.
//
//     Log::Warning(Format("No level {0}", number));
//
// Lines go to the platform's log and then to the listeners, which forward them to the crash reports.
#pragma once
#include <concepts>
#include <exception>
#include <functional>
#include <memory>
#include <mutex>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "foundation/enum_names.h"

namespace lumidor {

// A thread-safe list of listeners. A call in progress keeps the list with which it started.
template<class... Args>
class LogListeners {
public:
    using Function = std::function<void(Args...)>;

    int Add(Function function)
    {
        std::lock_guard guard(lock_);
        auto longer = std::make_shared<List>(*list_);
        longer->emplace_back(++last_, std::move(function));
        list_ = std::move(longer);
        return last_;
    }
    void Remove(int id)
    {
        std::lock_guard guard(lock_);
        auto shorter = std::make_shared<List>(*list_);
        std::erase_if(*shorter, [id](auto& entry) { return entry.first == id; });
        list_ = std::move(shorter);
    }
    void operator()(Args... args)
    {
        std::unique_lock guard(lock_);
        auto list = list_;
        guard.unlock();
        for (auto& [id, function] : *list) function(args...);
    }

private:
    using List = std::vector<std::pair<int, Function>>;
    std::mutex lock_;
    std::shared_ptr<const List> list_ = std::make_shared<List>();
    int last_ = 0;
};

class Log {
public:
    LUMIDOR_ENUM(Type, Debug, Info, Warning, Error);

    static void Info(std::string_view message);
    static void Warning(std::string_view message);
    static void Error(std::string_view message);
    // Inside a `catch` it needs no argument.
    static void Exception(std::exception_ptr exception = std::current_exception());
    // In development builds only. The text comes from a function, so that other builds never make it.
    template<std::invocable F>
    static void Debug(F&& message)
    {
        if constexpr (LUMIDOR_DEVELOPMENT) Write(Type::Debug, message());
    }

    // Called once at start: from then on plain lines other than Info stay out of the platform's log.
    static void Initialize();
    static void FilterLogging(bool filter);
    static void SetOutputEnabled(bool enabled);  // off: lines reach the listeners only
    static void EnsureLogFileFlushed();

    // One that throws ends the delivery of that line.
    static LogListeners<Type, const std::string&>& MessageAppender();
    static LogListeners<std::exception_ptr>& ExceptionAppender();

private:
    static void Write(Type type, std::string_view message);
};

}  // namespace lumidor
