// Places rectangles on a sheet so that little of it stays empty.
#pragma once
#include <algorithm>
#include <cmath>
#include <numeric>
#include <vector>

struct Box {
    int width = 0, height = 0;
    int x = 0, y = 0;  // set by Pack
};

struct Sheet {
    int width = 0, height = 0;
};

namespace packing {

// Each box goes where it ends highest up and, of such places, leaves the least room unused above it.
inline Sheet Place(std::vector<Box*>& boxes, int width)
{
    std::vector<int> filled(std::size_t(width), 0);  // down to where each column is taken
    for (auto* box : boxes) {
        std::pair<int, long> best{1 << 30, 0};
        for (int x = 0; x + box->width <= width; ++x) {
            auto first = filled.begin() + x, last = first + box->width;
            int top = *std::max_element(first, last);
            if (top > best.first) continue;
            std::pair<int, long> here{top, -std::accumulate(first, last, 0L)};
            if (here < best) best = here, box->x = x, box->y = top;
        }
        std::fill_n(filled.begin() + box->x, box->width, box->y + box->height);
    }
    return {width, *std::max_element(filled.begin(), filled.end())};
}

}  // namespace packing

inline Sheet Pack(std::vector<Box>& boxes)
{
    double area = 0;
    int widest = 1;
    std::vector<Box*> order;
    for (auto& box : boxes) {
        area += double(box.width) * box.height;
        widest = std::max(widest, box.width);
        order.push_back(&box);
    }
    std::stable_sort(order.begin(), order.end(), [](auto* a, auto* b) {
        return std::pair(a->height, a->width) > std::pair(b->height, b->width);
    });
    // How well boxes fit depends much on the width, so a few nearly square sheets compete.
    Sheet best;
    for (double stretch : {1.0, 1.01, 1.02, 1.03, 1.05, 1.07, 1.1, 1.15, 1.2, 1.25}) {
        auto sheet = packing::Place(order, std::max(widest, int(std::sqrt(area) * stretch)));
        if (best.width == 0 || sheet.width * sheet.height < best.width * best.height) best = sheet;
    }
    return packing::Place(order, best.width);
}
