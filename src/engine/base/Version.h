#pragma once

#include <string>

namespace engine {

std::string Version();  // version of this build in three numbers, such as "1.2.10"

}  // namespace engine
