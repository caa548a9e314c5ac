#pragma once

namespace engine {
}

// Game code uses the names of the engine without the prefix engine::.
namespace vessa {
using namespace engine;
}
