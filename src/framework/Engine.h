#pragma once

namespace engine {
}

// The game's code writes the engine's names without a prefix.
namespace vessa {
using namespace engine;
}
