#include "engine/Frame.h"

namespace engine {

void frame::ReadInput() {}

void frame::StepSequences() {}

void frame::SolveLayouts() {}

}  // namespace engine
