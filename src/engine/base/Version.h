#pragma once

#include <string>

namespace engine {

std::string Version();  // of the build, as three numbers: "1.2.10"

}  // namespace engine
