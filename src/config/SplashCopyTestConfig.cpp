#include "config/SplashCopyTestConfig.h"

#include "data/GamePrefs.h"
#include "data/ServerConfigHelper.h"
#include "framework/events/Common.h"
#include "framework/tools/ParseHelper.h"

namespace vessa {

static constexpr const char* key = "splash_copy_test";

// Returns "A", "B" or "C", or an empty text if the value is none of them.
static std::string Normalise(std::string_view text)
{
  const std::string_view mode = ParseHelper::Trim(text);
  if (mode.size() != 1)
    return {};
  const char letter = mode[0] >= 'a' ? char(mode[0] - 'a' + 'A') : mode[0];
  return letter >= 'A' && letter <= 'C' ? std::string(1, letter) : "";
}

std::string SplashCopyTestConfig::GetCachedMode()
{
  Instance();  // Creates the instance, which subscribes to new settings.
  const std::string mode = Normalise(GamePrefs::GetString(key, "A"));
  return mode.empty() ? "A" : mode;
}

void SplashCopyTestConfig::OnInit()
{
  GameResponse::Common::onRefreshNetGlobalConfig.Subscribe(this,
                                                           &SplashCopyTestConfig::OnRefreshNetGlobalConfig);
}

void SplashCopyTestConfig::OnRefreshNetGlobalConfig()
{
  if (const std::string mode = Normalise(ServerConfigHelper::GetConfig(key).value_or("")); !mode.empty())
    GamePrefs::SetString(key, mode);
}

}  // namespace vessa
