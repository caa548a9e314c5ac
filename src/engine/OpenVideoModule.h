#pragma once

#include "video/VideoModule.h"

namespace engine {

// What reads and writes videos. The first call takes a while, so it belongs beside the main thread. Throws
// where there is no such module.
const video::Module& OpenVideoModule();

}  // namespace engine
