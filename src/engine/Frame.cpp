#include "engine/Frame.h"

namespace engine {

void frame::SolveLayouts() {}

}  // namespace engine
