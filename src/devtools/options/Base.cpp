#include <stdexcept>

#include "config/ServerConfig.h"
#include "devtools/DebugOptions.h"
#include "devtools/UITestOpen.h"
#include "engine/Settings.h"
#include "net/NetConfigDataLoader.h"

namespace vessa {

// Asks the sample server anew, so that everybody hears of it as always.
static void Switch(const std::string& assignment)
{
  if (assignment.find('=') == assignment.npos)
    throw std::runtime_error("A switch looks like pet_open_switch=B");
  const std::string others = Settings::Get("switches");
  Settings::Set("switches", others.empty() ? assignment : others + ";" + assignment);  // the last one counts
  NetConfigDataLoader::RequestPlayerGroupConfig(ServerConfig::Instance(), [](NetLoadResponseType) {});
}

static void Open(const std::string& window)
{
  UITestOpen& opener = *UITestOpen::Instance();
  opener.SetWindow(window);
  if (const std::string reason = opener.Open(); !reason.empty())
    throw std::runtime_error(reason);
}

void AddBaseOptions()
{
  using enum DebugCategory;
  using Text = DebugOption::Text;
  DebugOptions::Add({
      {Base, 23, "Open", "打开窗口", Text{{}, &Open}},
      {Base, 24, "Switch", "服务器开关", Text{[] { return Settings::Get("switches"); }, &Switch}},
  });
}

}  // namespace vessa
