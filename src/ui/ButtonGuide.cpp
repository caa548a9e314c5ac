#include "ui/ButtonGuide.h"

#include "data/GamePrefs.h"

namespace vessa {

void ButtonGuide::Show(const Component*, const std::string&, std::vector<Step>) {}

bool ButtonGuide::IsSeen(const std::string& key)
{
  return !key.empty() && GamePrefs::GetBool(key);
}

void ButtonGuide::MarkSeen(const std::string& key)
{
  if (!key.empty())
    GamePrefs::SetBool(key, true);
}

}  // namespace vessa
