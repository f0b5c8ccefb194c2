// What the level makers of the three solitaires share.
#pragma once
#include <functional>
#include <string>

namespace lumidor::cards {

// Calls `rate` for each deal from `first` on, on two threads, and shows the progress.
void RateDeals(const std::string& what, int first, int count, const std::function<void(int deal)>& rate);

// The `main` of a maker, whose one argument is the folder to fill.
int RunLevelMaker(int argc, char** argv, const std::function<void(const std::string& folder)>& make);

}  // namespace lumidor::cards
