#pragma once

#include <string>
#include <typeinfo>

namespace vessa {

// The name of a class as the code writes it, without its namespace.
std::string TypeName(const std::type_info& type);
// The same with it, for logs.
std::string FullTypeName(const std::type_info& type);

}  // namespace vessa
