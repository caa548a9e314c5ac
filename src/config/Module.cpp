#include "config/ServerConfig.h"
#include "framework/StartUp.h"

namespace vessa {

void RegisterConfig()
{
  StartUp::Fill<ServerConfig>(StartUpStep::ServerConfig);
}

}  // namespace vessa
