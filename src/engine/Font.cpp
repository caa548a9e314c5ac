#include "engine/Font.h"

namespace engine {

std::shared_ptr<Font> Font::Get(const std::string& name)
{
  (void)name;
  return nullptr;
}

void Font::SetLanguage(const std::string& code)
{
  (void)code;
}

}  // namespace engine
