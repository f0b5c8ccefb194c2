// What the level makers of the three solitaires share.
#pragma once
#include <functional>
#include <string>

#include "foundation/save/binary_stream.h"

namespace lumidor::cards {

// Calls `rate` for each deal from `first` on, on two threads, and shows the progress.
void RateDeals(const std::string& what, int first, int count, const std::function<void(int deal)>& rate);

void WriteFile(const std::string& path, const Bytes& bytes);  // throws

// The `main` of a maker, whose one argument is the folder to fill.
int RunLevelMaker(int argc, char** argv, const std::function<void(const std::string& folder)>& make);

}  // namespace lumidor::cards
