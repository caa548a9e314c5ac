#include "engine/base/Version.h"

std::string engine::Version()
{
  return PROJECT_VERSION;
}
