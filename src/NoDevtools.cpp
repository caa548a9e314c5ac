#include "app/Modules.h"

// Replaces src/devtools in the players' program.
namespace vessa {

const char* const programName = "vessa";

void RegisterDevtools();
void RegisterDevtools() {}

}  // namespace vessa
