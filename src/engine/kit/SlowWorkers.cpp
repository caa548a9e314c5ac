#include "engine/kit/SlowWorkers.h"

namespace engine {

SlowWorkers::SlowWorkers(int, float) {}

SlowWorkers::~SlowWorkers() = default;

}  // namespace engine
