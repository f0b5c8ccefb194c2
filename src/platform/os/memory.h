// Handing memory back to the system.
#pragma once

namespace lumidor {

// What has been freed, but is still kept by the allocator. Worth it after something large has ended.
void ReleaseFreeMemory();
// From now on large blocks, such as a software driver's textures, go back as soon as they are freed.
void ReleaseLargeBlocksAtOnce();

}  // namespace lumidor
