#include "app/LaunchReport.h"

#include <regex>

#include "analytics/LaunchEvents.h"
#include "analytics/ReportedState.h"
#include "data/DataHelper.h"
#include "data/GlobalData.h"
#include "data/Props.h"
#include "data/UIConfigHelper.h"
#include "engine/base/Log.h"
#include "framework/CustomSystemInfo.h"
#include "framework/tasks/RoutineRunner.h"
#include "framework/tools/GameUtil.h"
#include "net/NetDataHelper.h"
#include "sdk/GameUtilSDK.h"
#include "sdk/SDKManager.h"
#include "ui/buttons/HighLightExampleComp.h"

namespace vessa {

using namespace StatisticsHelper;

static Routine SendUserGroupId()
{
  while (!GameUtil::IsNetworkAvailable())
    co_yield Seconds{5};
  const std::string source = GlobalData::UserGroupIdSource;
  SendProperty_GroupId(GlobalData::UserGroupId);
  SendProperty_GroupIdSource(source.empty() ? "local" : source);
}

// Returns the graphics version, shortened from a text such as "OpenGL ES 3.2 v1.r32p1" to "OpenGL 3.2". Texts
// of another form are returned unchanged.
static std::string GetGraphVersion()
{
  const std::string version = CustomSystemInfo::GetCustomGPUInfo().GraphicVersion;
  static const std::regex pattern(R"(\b(OpenGL).+?(\d+\.\d+)\b)");
  std::smatch match;
  return std::regex_search(version, match, pattern) ? match[1].str() + " " + match[2].str() : version;
}

static void SendPlayer()
{
  SendProperty_HintCount(DataHelper::GetPropCount(PropType::Hint));
  SendProperty_VideoTokenCount(DataHelper::GetPropCount(PropType::VideoToken));
  SendProperty_BucketCount(DataHelper::GetPropCount(PropType::Bucket));
  SendProperty_FinishPicCount(DataHelper::GetAllFinishPicCount());
  SendProperty_Achievement_Num(ReportedState::GetAchievementCount());
  SendProperty_DarkModeStatus(UIConfigHelper::GetDarkIsFollowSystemSwitch(), DataHelper::IsDarkMode());
  SendProperty_ShadowEffect(
      HighLightExampleComp::HighLight_DataIndex_TO_UIIndex(GlobalData::paintHighlightTextureIndex) + 1);
  if (const auto* const classes = NetDataHelper::GetAllPicClass()) {
    std::vector<int> ids;
    for (const PictureClass& one : *classes)
      ids.push_back(one.id);
    SendProperty_Category_Settings(ids);
  }
  SendProperty_HideColoredPicStatus(UIConfigHelper::GetHideColoredSwitch());
  const auto count = [](const DataHelper::Names* names) { return names ? int(names->size()) : 0; };
  SendProperty_BlockCount(count(DataHelper::GetDislikePicList()));
  SendProperty_LikedCount(count(DataHelper::GetAllMyFavouritePic()));
}

void LaunchReport::Send()
{
  SDKManager& sdk = *SDKManager::Instance();
  RoutineRunner::DoRoutine(RoutineRunner::Instance(), SendUserGroupId());
  if (GlobalData::OfThisRun().isNewUser &&
      (sdk.IsInstallApp(AppType::Glimmerly) || sdk.IsInstallApp(AppType::Dabwell) ||
       sdk.IsInstallApp(AppType::Calmira)))
    Send_U_Ca_Color();
  SendPlayer();
  if (const std::string version = GetGraphVersion(); !version.empty())
    SendProperty_GraphVersion(version);
  SendProperty_DeviceLevel(GameUtil::GetDeviceLevel());
  const std::string pushState = sdk.GetPushState() ? "on" : "off";
  Log::Info("PushState: " + pushState);
  SendProperty_PushState(pushState);
  Send_Player_Snapshot();
}

}  // namespace vessa
