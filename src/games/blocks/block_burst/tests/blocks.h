// Blocks of the catalogue that the tests deal, by their ids.
#pragma once

namespace lumidor::block_burst {

constexpr int single = 0, upright2 = 2, square = 13, flat5 = 32, bigSquare = 40;

}  // namespace lumidor::block_burst
