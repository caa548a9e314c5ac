#include "framework/TypeName.h"

#include <cxxabi.h>

#include <cstdlib>
#include <memory>

namespace vessa {

std::string FullTypeName(const std::type_info& type)
{
  const std::unique_ptr<char, void (*)(void*)> demangled(
      abi::__cxa_demangle(type.name(), nullptr, nullptr, nullptr), std::free);
  return demangled ? demangled.get() : type.name();
}

std::string TypeName(const std::type_info& type)
{
  const std::string name = FullTypeName(type);
  const auto colons = name.substr(0, name.find('<')).rfind("::");
  return colons == name.npos ? name : name.substr(colons + 2);
}

}  // namespace vessa
