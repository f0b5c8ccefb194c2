// A table of many megabytes that starts as zero bytes, such as the memory of a search.
//
// Making one costs neither time nor memory: the system supplies the pages as they are first touched, in large
// ones where it can.
#pragma once
#include <cstddef>
#include <memory>
#include <type_traits>

namespace lumidor {

class ZeroedPages {
public:
    explicit ZeroedPages(std::size_t bytes);  // throws std::bad_alloc

    // Fetches all pages now, so that using them is fast. That can take tenths of a second: do it in a job.
    // Other threads may read and write meanwhile.
    void Populate() const;

protected:
    void* Start() const { return pages_.get(); }
    std::size_t ByteCount() const { return pages_.get_deleter().bytes; }

private:
    struct Unmap {
        std::size_t bytes;
        void operator()(std::byte* start) const;
    };
    std::unique_ptr<std::byte, Unmap> pages_;
};

// All zero bytes must be a value of T.
template<class T>
requires std::is_trivially_copyable_v<T>
class ZeroedArray : public ZeroedPages {
public:
    explicit ZeroedArray(std::size_t count) : ZeroedPages(count * sizeof(T)) {}

    std::size_t size() const { return ByteCount() / sizeof(T); }
    T& operator[](std::size_t index) const { return static_cast<T*>(Start())[index]; }
};

}  // namespace lumidor
