#include "sdk/SDK_Android.h"

#include <algorithm>

#include "engine/base/Codec.h"
#include "engine/base/Log.h"
#include "engine/base/PostToMain.h"
#include "framework/tools/ParseHelper.h"
#include "sdk/AppPackages.h"

namespace vessa {

bool SDK_Android::InitSDKManager(const SDKInitInfo& sdkInitInfo)
{
  Call("InitGameSDK", ToJson(sdkInitInfo));
  mInitFlag = true;
  return true;
}

void SDK_Android::OpenWebView(const std::string& url, const std::string& title)
{
  if (!CanOpen(url))
    return;
  CallWillShowSystemWindowEvent();
  Call("OpenWebView", url, title);
}

std::optional<RecomentdationArgs> SDK_Android::GetRecomentArgs()
{
  if (!mCurRecomentdationArgs) {
    JsonValue json;
    if (FromJson(Call<std::string>("GetRecomentdation"), json) && json.IsObject()) {
      mCurRecomentdationArgs = {json["DistinctId"].ToText(), json["CountryCode"].ToText(),
                                json["DeviceModel"].ToText(), json["OSType"].ToText()};
    }
  }
  return mCurRecomentdationArgs;
}

void SDK_Android::MarkIsDoFocusSave(bool doSave)
{
  mMarkIsDoFocusSaveRef = std::max(0, mMarkIsDoFocusSaveRef + (doSave ? -1 : 1));
  Call("MarkIsDoFocusSave", mMarkIsDoFocusSaveRef == 0);
}

void SDK_Android::ApplayStoragePermission(Owner owner, Answer<bool> action)
{
  mApplyAction.Set(std::move(owner), std::move(action));
  Call("ApplyStoragePermission");
}

void SDK_Android::GoToSystemSetting(GoToSystemSettingType type)
{
  if (type == GoToSystemSettingType::ProjectSetting || type == GoToSystemSettingType::Storage)
    Call("GoToSetting", int(type));
}

// Announces a system window if the phone will ask for the storage permission.
void SDK_Android::WarnOfPermissionWindow()
{
  if (!CheckStoragePermission())
    CallWillShowSystemWindowEvent();
}

bool SDK_Android::WriteFileByNative(const std::string& path, const std::string& bytes)
{
  return !path.empty() && !bytes.empty() && Call<bool>("WriteFile", Base64::Encode(bytes), path);
}

void SDK_Android::DoShareVideo(const std::string& videoPath)
{
  WarnOfPermissionWindow();
  Call("shareVideo", videoPath);
}

void SDK_Android::DoSharePicture(const std::string& imagePath)
{
  WarnOfPermissionWindow();
  Call("shareImage", imagePath);
}

void SDK_Android::SaveToPhotoAlbum(const std::string& picName, const std::string& imageBytes)
{
  WarnOfPermissionWindow();
  Call("SavePicture", picName, NativeBytes{imageBytes});
}

void SDK_Android::SaveVideoToAlbum(const std::string& videoPath)
{
  if (videoPath.empty())
    return;
  WarnOfPermissionWindow();
  Call("SaveVideo", videoPath);
}

void SDK_Android::SetWallPaper(const std::string& imageBytes)
{
  bool isSet = false;
  if (IsReady() && !imageBytes.empty()) {
    WarnOfPermissionWindow();
    isSet = Call<bool>("SetWallPaper", Base64::Encode(imageBytes));
  }
  onSetWallPaperResult.Raise(isSet ? SetWallPaperResult::Success : SetWallPaperResult::Failed);
}

bool SDK_Android::IsInstallApp(AppType app)
{
  const std::string package = AppPackageInfo::GetPackageName(app);
  return !package.empty() && Call<bool>("IsInstallApp", package);
}

void SDK_Android::SendEMail(const std::string& target, const std::string& title, const std::string& content)
{
  CallWillShowSystemWindowEvent();
  Call("SendAndroidEMail", target, title, content);
}

void SDK_Android::TurnToRate()
{
  CallWillShowSystemWindowEvent();
  Call("TurnToRate");
}

void SDK_Android::CheckIsAllowNotification(Answer<bool> onResult)
{
  const bool isAllowed = Call<bool>("CheckIsAllowNotification");
  if (onResult)
    onResult(isAllowed);
}

void SDK_Android::RegisterPush()
{
  CallWillShowSystemWindowEvent();
  Call("RequestNotificationPermission");
}

void SDK_Android::SendReturnGameByPullMsg()
{
  SendFlurryEvent("app_other_count", JsonValue::Object{{"return_game", "by_pull_msg"}});
}

void SDK_Android::StartAdLogic()
{
  if (!std::exchange(mAdFlag, true))
    Call("StartAdLogic");
}

std::optional<std::vector<int>> SDK_Android::AskSlots(const std::string& method)
{
  const std::string text = Call<std::string>(method);
  return text.empty() ? std::nullopt : std::optional(ParseHelper::ParseNumbers(text, ','));
}

bool SDK_Android::ShowRewardVideo(const std::string& param)
{
  Call("ShowRewardVideo", param);
  return true;
}

bool SDK_Android::ShowInterstitialAD(const std::string& param, int cd, int timeCD)
{
  const bool isNamed = !param.empty();
  Call("ShowInterstitialAD", param, isNamed ? cd : 0, isNamed ? timeCD : 0);
  return true;
}

static std::string ToText(SDKTargetLayout position)
{
  static constexpr const char* names[] = {"bottom", "bottom_left", "bottom_right",
                                          "top",    "top_left",    "top_right"};
  return names[int(position)];
}

bool SDK_Android::ShowOrHideBannerAD(bool flag, SDKTargetLayout pos)
{
  if (flag)
    Call("ShowBottomADBannar", ToText(pos));
  else
    Call("HiddenBottomADBannar");
  return true;
}

bool SDK_Android::ShowOrHideBNativeBannerAD(bool flag, SDKTargetLayout pos)
{
  if (flag)
    Call("ShowNativeADBannar", ToText(pos));
  else
    Call("HiddenNativeADBannar");
  return true;
}

void SDK_Android::SendEngineExceptionBatch(const std::string& args)
{
  if (!args.empty())
    Call("SendEngineExceptionBatch", args);
}

}  // namespace vessa
