#include "app/Modules.h"

// In place of devtools/.
namespace vessa {

const char* const programName = "vessa";

void RegisterDevtools();
void RegisterDevtools() {}

}  // namespace vessa
