#include "sdk/GameUtilSDK.h"

#include "sdk/SDKManager.h"

namespace vessa {

int GameUtil::GetDeviceLevel()
{
  return 2;
}

bool GameUtil::IsLowDevice()
{
  return GetDeviceLevel() < 2;
}

void GameUtil::ShowSystemMessageBox(const std::string& title, const std::string& content)
{
  if (SDKManager* const sdk = SDKManager::Instance())
    sdk->ShowSystemMsgWindow(title, content);
}

}  // namespace vessa
