#include "engine/base/Reflect.h"

namespace engine {

std::vector<Field> JoinFields(std::span<const Field> base, std::initializer_list<Field> own)
{
  std::vector<Field> fields(base.begin(), base.end());
  fields.insert(fields.end(), own);
  return fields;
}

}  // namespace engine
