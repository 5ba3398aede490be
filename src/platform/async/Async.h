#pragma once

#include <coroutine>
#include <exception>
#include <optional>
#include <utility>

// A piece of work that waits for answers in the middle, written as one function from top to bottom. It
// starts when it is awaited and belongs to whoever holds it: dropping a task drops the work,
// wherever it waits.
template <class T = void>
class Async;

namespace async {

struct PromiseBase {
    std::coroutine_handle<> caller;
    std::exception_ptr fault;

    struct Return {
        bool await_ready() noexcept { return false; }
        template <class Promise>
        std::coroutine_handle<> await_suspend(std::coroutine_handle<Promise> ended) noexcept {
            const auto caller = ended.promise().caller;
            return caller ? caller : std::noop_coroutine();
        }
        void await_resume() noexcept {}
    };

    std::suspend_always initial_suspend() noexcept { return {}; }
    Return final_suspend() noexcept { return {}; }
    void unhandled_exception() { fault = std::current_exception(); }
};

template <class T>
struct Promise : PromiseBase {
    std::optional<T> value;
    Async<T> get_return_object();
    void return_value(T result) { value = std::move(result); }
    T take() { return std::move(*value); }
};

template <>
struct Promise<void> : PromiseBase {
    Async<void> get_return_object();
    void return_void() {}
    void take() {}
};

} // namespace async

template <class T>
class [[nodiscard]] Async {
public:
    using promise_type = async::Promise<T>;
    using Handle = std::coroutine_handle<promise_type>;

    Async() = default;
    explicit Async(Handle handle)
        : m_handle(handle) {}
    Async(Async &&other) noexcept
        : m_handle(std::exchange(other.m_handle, {})) {}
    Async &operator=(Async &&other) noexcept {
        std::swap(m_handle, other.m_handle);
        return *this;
    }
    ~Async() {
        if (m_handle)
            m_handle.destroy();
    }

    // Resume this to start a task without awaiting it.
    std::coroutine_handle<> handle() const { return m_handle; }
    bool done() const { return !m_handle || m_handle.done(); }

    // An empty task has nothing to do.
    bool await_ready() const noexcept { return !m_handle; }
    std::coroutine_handle<> await_suspend(std::coroutine_handle<> caller) noexcept {
        m_handle.promise().caller = caller;
        return m_handle;
    }
    // The result; what the work threw is thrown again here.
    T await_resume() {
        if (!m_handle)
            return T();
        if (m_handle.promise().fault)
            std::rethrow_exception(m_handle.promise().fault);
        return m_handle.promise().take();
    }

private:
    Handle m_handle;
};

template <class T>
Async<T> async::Promise<T>::get_return_object() {
    return Async<T>(std::coroutine_handle<Promise>::from_promise(*this));
}

inline Async<void> async::Promise<void>::get_return_object() {
    return Async<void>(std::coroutine_handle<Promise>::from_promise(*this));
}
