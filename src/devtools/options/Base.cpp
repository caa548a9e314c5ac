/*
 * Adds the general debug options, from server switches and windows to the language, the group and
 * a few counters. Several of them change values in GlobalData or in the idle switches, and
 * DescribeBase() reads these again whenever its text is requested. Switches are kept as one text
 * in the settings instead. Switch() and Open() report bad input by throwing an error with the
 * reason.
 */
#include <algorithm>
#include <stdexcept>

#include "config/Texts.h"
#include "data/GamePrefs.h"
#include "data/GlobalData.h"
#include "data/ServerConfig.h"
#include "devtools/DebugOptions.h"
#include "devtools/UITestOpen.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/PerRun.h"
#include "engine/files/Settings.h"
#include "framework/tools/ZephTools.h"
#include "net/NetConfigDataLoader.h"
#include "net/NetDailyDataProxy.h"
#include "sdk/SDKManager.h"
#include "ui/windows/UIManager.h"

namespace vessa {

// Changes a server switch. Requests the switches from the sample server again, so that all listeners are
// notified as usual.
static void Switch(const std::string& assignment)
{
  // Checked before anything is stored, so that input without "=" leaves the earlier switches as
  // they were.
  if (assignment.find('=') == assignment.npos)
    throw std::runtime_error("Switch needs a name and a value, such as pet_open_switch=B");
  // Assignments are appended and never replaced. With "a=1" stored, "b=2" gives "a=1;b=2", and
  // "a=3" after that gives "a=1;b=2;a=3".
  const std::string others = Settings::Get("switches");
  // a later value overrides earlier ones
  Settings::Set("switches", others.empty() ? assignment : others + ";" + assignment);
  NetConfigDataLoader::RequestPlayerGroupConfig(ServerConfig::Instance(), [](NetLoadResponseType) {});
}

static void Open(const std::string& window)
{
  // The opener remembers the window even after this call, so its keys can then close the window
  // and open it again. The same goes for the button OpenUpdateWindow, which also comes through
  // here.
  UITestOpen& opener = *UITestOpen::Instance();
  opener.SetWindow(window);
  if (const std::string reason = opener.Open(); !reason.empty())
    throw std::runtime_error(reason);
}

static const char* Name(bool isOn)
{
  return isOn ? "开启" : "关闭";
}

// Two switches of the debug console that have no effect.
struct IdleSwitches {
  bool log = true, preRelease = false;
};
static PerRun<IdleSwitches> idle;

static std::string DescribeBase()
{
  // HideDebugFlag is negated because it says that PaintAll is hidden, while the panel tells
  // whether it is on.
  return Format(
      "当前PaintAll状态: {0}\n当前系统语言: {1}\n当前日志开关状态: {2}\n当前用户分组Id:{3}\n当前测试服务器: "
      "{4}\n"
      "成长相册完成图片数:{5}\n当前用户国家Id:{6}",
      Name(!GlobalData::HideDebugFlag), ZephTools::GetEnumName(DataHelper::GetCurrentLanguage()),
      Name(idle->log), int(GlobalData::UserGroupId), idle->preRelease ? "预发布服" : "普通测试服",
      GlobalData::OfThisRun().AlbumFinishPicCount, std::string(GlobalData::CountryCode));
}

static void ChangeAlbumFinishPicCount()
{
  static constexpr int steps[] = {1, 3, 5, 10, 30, 99, 200, 500};
  int& count = GlobalData::OfThisRun().AlbumFinishPicCount;
  const auto step = std::ranges::find(steps, count);
  // Moves to the next step and starts again after the last one: 10 becomes 30, and 500 becomes 1.
  // A count that isn't in the list, such as 7, also becomes 1. The end must be tested first, since
  // step + 1 isn't valid there.
  count = step == std::end(steps) || step + 1 == std::end(steps) ? steps[0] : step[1];
  Log::Info("finishPicCount = " + std::to_string(count));
}

static void SetGroupId(int groupId)
{
  // Choosing the present group again does nothing, so "__FreePicTestKey" is set only by a real
  // change.
  if (groupId == GlobalData::UserGroupId)
    return;
  GlobalData::UserGroupId = groupId;
  GamePrefs::Save();
  GamePrefs::SetBool("__FreePicTestKey", true);
}

void AddBaseOptions()
{
  using enum DebugCategory;
  using Button = DebugOption::Button;
  using Text = DebugOption::Text;
  DebugOptions::Add({
      {Base, 10, "BasePanelInfo", "<--------------基础信息面板-------------->", Text{&DescribeBase, {}}},
      {Base, 11, "OpenOrClosePaintAll", "开启或关闭PaintAll",
       Button{[] { GlobalData::HideDebugFlag = !GlobalData::HideDebugFlag; }}},
      {Base, 12, "ChangeLanguage", "修改系统语言", Button{[] {
         UIManager::Instance()->HideWindow("DebugConsole");
         UIManager::Instance()->ShowWindow("Panel_LanguageTest");
       }}},
      {Base, 15, "ChangeLogSwitch", "切换日志输出状态", Button{[] { idle->log = !idle->log; }}},
      {Base, 16, "ChangeTestServer", "切换服务器渠道", Button{[] { idle->preRelease = !idle->preRelease; }}},
      {Base, 18, "ChangeAlbumFinishPicCount", "成长相册完成图片数", Button{&ChangeAlbumFinishPicCount}},
      {Base, 19, "ShowApplovinMediationDebugger", "Applovin Debugger",
       Button{[] { SDKManager::Instance()->TriggerDebugMsg("ApplovinMediationDebugger"); }}},
      {Prop, 26, "GudId", "GroupId",
       DebugOption::Number{0, 99, 1, [] { return int(GlobalData::UserGroupId); }, &SetGroupId}},
      {Prop, 29, "OpenUpdateWindow", "打开更新弹窗", Button{[] { Open("Panel_VersionUpdate"); }}},
      {Prop, 35, "GmMaxProgress", "设置Daily每月奖励的最大进度",
       DebugOption::Number{-1, 31, 1, [] { return NetDailyDataProxy::GmMaxProgress; },
                           [](int days) { NetDailyDataProxy::GmMaxProgress = days; }}},
      {Base, 23, "Open", "打开窗口", Text{{}, &Open}},
      {Base, 24, "Switch", "服务器开关", Text{[] { return Settings::Get("switches"); }, &Switch}},
  });
}

}  // namespace vessa
