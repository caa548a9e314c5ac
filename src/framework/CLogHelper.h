#pragma once

#include <cstdint>
#include <string>
#include <typeinfo>

// Log messages that can be switched on for single classes: CLogHelper::Log(typeid(*this), "...").
namespace vessa::CLogHelper {

enum class CLogType : std::int32_t { Normal, Warning, Error };

void Log(const std::type_info& type, const std::string& message, bool ignoreCheck = false);
void SetSwitch(const std::type_info& type, bool isOpen, CLogType logType = CLogType::Normal);

}  // namespace vessa::CLogHelper
