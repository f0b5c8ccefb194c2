/*
 * Fills a buffer from the seeded generator while the clock is set by hand, and from the kernel's
 * getrandom otherwise.
 */
#include "platform/os/secure_random.h"

#include <sys/random.h>

#include <cerrno>
#include <system_error>

#include "platform/base/clock.h"
#include "platform/base/random.h"

namespace lumidor {

void FillWithSecureRandom(std::span<std::uint8_t> bytes)
{
    if (Clock::IsSetByHand()) {
        for (auto& byte : bytes) byte = std::uint8_t(Random::Current().Bits());
        return;
    }
    // A call may deliver fewer bytes than asked, so the remainder is requested again.
    while (!bytes.empty()) {
        auto got = getrandom(bytes.data(), bytes.size(), 0);
        if (got < 0 && errno != EINTR) throw std::system_error(errno, std::generic_category(), "getrandom");
        if (got > 0) bytes = bytes.subspan(got);
    }
}

}  // namespace lumidor
