#include "engine/base/SplitList.h"

namespace engine {

static std::string_view Trim(std::string_view text)
{
  constexpr std::string_view spaces = " \n\t\r";
  const auto first = text.find_first_not_of(spaces);
  return first == text.npos ? std::string_view()
                            : text.substr(first, text.find_last_not_of(spaces) + 1 - first);
}

std::vector<std::string_view> SplitList(std::string_view text)
{
  std::vector<std::string_view> parts;
  if (Trim(text).empty())
    return parts;
  for (auto comma = text.find(','); comma != text.npos; comma = text.find(',')) {
    parts.push_back(Trim(text.substr(0, comma)));
    text.remove_prefix(comma + 1);
  }
  parts.push_back(Trim(text));
  return parts;
}

}  // namespace engine
