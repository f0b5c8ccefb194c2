// For developers: a page with the whole catalogue, each block in the colour of its group.
#pragma once
#include "platform/scene/object.h"

namespace lumidor::block_burst {

void BuildBlocksVisualization(SceneObject& page);  // on a canvas

}  // namespace lumidor::block_burst
