#include "app/ChangeIconCenter.h"

#include "framework/events/NetLoad.h"
#include "framework/tools/ParseHelper.h"
#include "sdk/SDKManager.h"

namespace vessa {

void ChangeIconCenter::OnInit()
{
  Subscribe(GameResponse::NetLoad::onFinishLoadGroupConfig, &ChangeIconCenter::OnFinishLoadGroupConfig);
}

bool ChangeIconCenter::ChangeIcon() const
{
  return SDKManager::Instance()->ChangeIcon(m_curIconId);
}

void ChangeIconCenter::OnFinishLoadGroupConfig(const FinishLoadGroupConfigArgs& args)
{
  const auto wanted = args.globalConfig.find(kChangeIconKey);
  if (wanted != args.globalConfig.end())
    m_curIconId = ParseHelper::TryParseInt(wanted->second, m_curIconId);
}

}  // namespace vessa
