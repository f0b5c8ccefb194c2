// libcurl, loaded with the first web request: with the thirty libraries that it needs, it would slow down
// every start of an app that mostly stays offline.
#pragma once
#include <curl/curl.h>

namespace lumidor {

class CurlLibrary {
    // Converts to the type of the function pointer that it initialises.
    struct Symbol {
        void* address;
        template<class Function>
        operator Function*() const
        {
            return reinterpret_cast<Function*>(address);
        }
    };
    CurlLibrary();
    Symbol Find(const char* name) const;
    void* handle_;

public:
    static const CurlLibrary& Get();  // throws when the machine doesn't have it

#define LUMIDOR_CURL_FUNCTION(name) decltype(&curl_##name) name = Find("curl_" #name)
    LUMIDOR_CURL_FUNCTION(global_init);
    LUMIDOR_CURL_FUNCTION(easy_init);
    LUMIDOR_CURL_FUNCTION(easy_setopt);
    LUMIDOR_CURL_FUNCTION(easy_getinfo);
    LUMIDOR_CURL_FUNCTION(easy_strerror);
    LUMIDOR_CURL_FUNCTION(easy_cleanup);
    LUMIDOR_CURL_FUNCTION(slist_append);
    LUMIDOR_CURL_FUNCTION(slist_free_all);
    LUMIDOR_CURL_FUNCTION(multi_init);
    LUMIDOR_CURL_FUNCTION(multi_add_handle);
    LUMIDOR_CURL_FUNCTION(multi_perform);
    LUMIDOR_CURL_FUNCTION(multi_poll);
    LUMIDOR_CURL_FUNCTION(multi_wakeup);
    LUMIDOR_CURL_FUNCTION(multi_info_read);
    LUMIDOR_CURL_FUNCTION(multi_remove_handle);
    LUMIDOR_CURL_FUNCTION(multi_cleanup);
#undef LUMIDOR_CURL_FUNCTION
};

}  // namespace lumidor
