#include "engine/Version.h"

std::string engine::Version()
{
  return PROJECT_VERSION;
}
