/*
 * Opens libcurl at run time and looks up each function by name, throwing if the library or a
 * function is missing.
 */
#include "platform/os/curl_library.h"

#include <dlfcn.h>

#include <stdexcept>
#include <string>

namespace lumidor {
namespace {

void* OrThrow(void* loaded)
{
    if (!loaded) throw std::runtime_error(std::string("libcurl can't be loaded: ") + dlerror());
    return loaded;
}

}  // namespace

// The handle is declared before the function pointers, whose initialisers already need it in Find.
CurlLibrary::CurlLibrary() : handle_(OrThrow(dlopen("libcurl.so.4", RTLD_LAZY)))
{
    global_init(CURL_GLOBAL_DEFAULT);
}

CurlLibrary::Symbol CurlLibrary::Find(const char* name) const
{
    return {OrThrow(dlsym(handle_, name))};
}

const CurlLibrary& CurlLibrary::Get()
{
    // If the constructor throws, the next call tries again.
    static const CurlLibrary library;
    return library;
}

}  // namespace lumidor
