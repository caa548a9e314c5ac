#include "framework/CLogHelper.h"

#include <typeindex>
#include <unordered_map>

#include "engine/base/Log.h"
#include "engine/base/PerRun.h"
#include "framework/Engine.h"
#include "framework/TypeName.h"

namespace vessa {

static PerRun<std::unordered_map<std::type_index, CLogHelper::CLogType>> switchedOn;

void CLogHelper::Log(const std::type_info& type, const std::string& message, bool ignoreCheck)
{
  const auto found = switchedOn->find(type);
  if (!ignoreCheck && found == switchedOn->end())
    return;
  const LogLevel level = ignoreCheck ? LogLevel::Warning : LogLevel(found->second);
  engine::Log::Write(level, "[" + FullTypeName(type) + "] " + message);
}

void CLogHelper::SetSwitch(const std::type_info& type, bool isOpen, CLogType logType)
{
  if (isOpen)
    (*switchedOn)[type] = logType;
  else
    switchedOn->erase(type);
}

}  // namespace vessa
