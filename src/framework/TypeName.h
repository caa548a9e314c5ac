#pragma once

#include <string>
#include <typeinfo>

namespace vessa {

// Returns the name of a class without its namespace.
std::string TypeName(const std::type_info& type);
// Returns the name of a class with its namespace, for logs.
std::string FullTypeName(const std::type_info& type);

}  // namespace vessa
