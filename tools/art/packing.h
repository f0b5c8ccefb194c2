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

// The tallest boxes go first, each to where it ends highest up. Everything lies on a grid of `step` pixels.
inline Sheet Pack(std::vector<Box>& boxes, int step)
{
    auto steps = [step](int pixels) { return (pixels + step - 1) / step; };
    double area = 0;
    int widest = 1;
    for (auto& box : boxes) {
        area += double(steps(box.width)) * steps(box.height);
        widest = std::max(widest, steps(box.width));
    }
    std::vector<std::size_t> order(boxes.size());
    std::iota(order.begin(), order.end(), 0);
    std::stable_sort(order.begin(), order.end(), [&](auto a, auto b) {
        return std::pair(boxes[a].height, boxes[a].width) > std::pair(boxes[b].height, boxes[b].width);
    });

    std::vector<int> filled(std::size_t(std::max(widest, int(std::ceil(std::sqrt(area * 1.03))))));
    for (auto index : order) {
        auto& box = boxes[index];
        auto width = steps(box.width);
        auto best = filled.begin();
        int top = *std::max_element(best, best + width);
        for (auto at = filled.begin() + 1; at + width <= filled.end(); ++at) {
            int here = *std::max_element(at, at + width);
            if (here < top) best = at, top = here;
        }
        box.x = int(best - filled.begin()) * step;
        box.y = top * step;
        std::fill(best, best + width, top + steps(box.height));
    }
    int height = std::max(1, *std::max_element(filled.begin(), filled.end()));
    return {int(filled.size()) * step, height * step};
}
