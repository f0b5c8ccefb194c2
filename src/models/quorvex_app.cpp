/*
 * Answers lookups in one fixed table of apps. The three finders each hand a member pointer and a
 * value to the same linear search, and give back a pointer into the table or null.
 */
#include "models/quorvex_app.h"

#include <algorithm>

namespace lumidor {
namespace {

template<class T>
const QuorvexApp* FindBy(T QuorvexApp::*field, const T& value)
{
    // The span only borrows static storage, so the address returned below stays valid after this
    // local is gone; were ids repeated, the first entry would win.
    auto apps = QuorvexApp::FindAll();
    auto found = std::ranges::find(apps, value, field);
    return found == apps.end() ? nullptr : &*found;
}

}  // namespace

std::span<const QuorvexApp> QuorvexApp::FindAll()
{
    // Placeholder ids, until a store issues real ones.
    static const QuorvexApp apps[] = {
        {"Corrabin", 1, "com.quorvex.corrabin", "com.quorvex.corrabin"},
        {"Falvenor", 2, "com.quorvex.falvenor", "com.quorvex.falvenor"},
        {"Kindlewort", 3, "com.quorvex.kindlewort", "com.quorvex.kindlewort"},
        {"Lumidor", 4, "com.quorvex.lumidor", "com.quorvex.lumidor"},
    };
    return apps;
}

const QuorvexApp* QuorvexApp::Find(const std::string& id)
{
    return FindBy(&QuorvexApp::id, id);
}

const QuorvexApp* QuorvexApp::FindByAppStoreId(std::int64_t appStoreId)
{
    return FindBy(&QuorvexApp::appStoreId, appStoreId);
}

const QuorvexApp* QuorvexApp::FindByAppStoreBundleId(const std::string& bundleId)
{
    return FindBy(&QuorvexApp::appStoreBundleId, bundleId);
}

}  // namespace lumidor
