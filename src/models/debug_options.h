// Where code that is being worked on could register values to turn. This app shows no such panel, so all of
// it does nothing.
#pragma once

namespace lumidor {

class DebugOptions {
public:
    struct Category {
        template<class... Option>
        void Add(Option&&...)
        {}
        template<class... Option>
        void AddFromMethod(Option&&...)
        {}
    };
    static Category CreateCategory(const char*) { return {}; }
    static constexpr bool IsDebugPanelVisible = false;
};

}  // namespace lumidor
