/*
 * Shows the rules about ads that apply at present and lets a developer replace the install
 * campaign and network. The overview text is only read, while the two other options write to the
 * strategy proxy.
 */
#include <stdexcept>

#include "config/AdSwitches.h"
#include "data/ConditionHelper.h"
#include "devtools/DebugOptions.h"
#include "engine/base/Format.h"
#include "net/NetAdStrategyDataProxy.h"

namespace vessa {

// Used for changes, which can't go anywhere without the proxy and therefore throw. Describe()
// checks the proxy itself and returns an empty text, so that the panel can be shown before the
// rules are loaded.
static NetAdStrategyDataProxy& GetStrategies()
{
  if (NetAdStrategyDataProxy* const strategies = NetAdStrategyDataProxy::Get())
    return *strategies;
  throw std::runtime_error("The rules about ads aren't loaded yet");
}

static std::string Describe()
{
  using namespace ServerConfigHelper;
  const NetAdStrategyDataProxy* const strategies = NetAdStrategyDataProxy::Get();
  if (!strategies)
    return "";
  const auto say = [](bool isTrue) { return isTrue ? "True" : "False"; };
  // Each Format() call counts its placeholders from 0, so a line can be added to one block without
  // renumbering the others.
  return Format("Campaign: {0}\nNetwork: {1}\n", strategies->GetData().installCampaign,
                strategies->GetData().installNetwork) +
         Format("插屏CD: {0}\n真实时间CD: {1}\n插屏次数限制: {2}\n插屏强制开启: {3}\n",
                GetInterstitialAdCooldownTime(), say(GetInterstitialAdCooldownUseRealTime()),
                GetInterstitialAdMaxCount(), say(GetInterstitialAdForceOpen())) +
         Format(
             "热启动插屏开启天: {0}\n热启动插屏最大次数: {1}\n热启动插屏重置间隔: {2}\n生效广告策略配置: {3}",
             GetWarmBootAdStartDay(), GetWarmBootAdMaxCount(), GetWarmBootAdMaxCountInterval(),
             strategies->GetApplyStrategyList());
}

void AddAdOptions()
{
  using enum DebugCategory;
  using Text = DebugOption::Text;
  // The present values come from ConditionHelper, so only a change can raise the error from
  // GetStrategies().
  DebugOptions::Add({
      {Ad, 50, "AdPanelInfo", "<-------------广告策略信息面板-------------->", Text{&Describe, {}}},
      {Ad, 51, "InstallCampaign", "InstallCampaign",
       Text{[] { return ConditionHelper::GetInstallCampaign(); },
            [](const std::string& campaign) { GetStrategies().SetInstallCampaign(campaign); }}},
      {Ad, 52, "InstallNetwork", "InstallNetwork",
       Text{[] { return ConditionHelper::GetInstallNetwork(); },
            [](const std::string& network) { GetStrategies().SetInstallNetwork(network); }}},
  });
}

}  // namespace vessa
