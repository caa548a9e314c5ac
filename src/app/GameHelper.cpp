#include "app/GameHelper.h"

#include <algorithm>
#include <filesystem>

#include "account/PlayerLoginProxy.h"
#include "analytics/DialogEvents.h"
#include "config/Texts.h"
#include "data/GamePrefs.h"
#include "data/GlobalData.h"
#include "engine/app/Application.h"
#include "engine/app/Device.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/Pool.h"
#include "engine/files/Files.h"
#include "engine/files/Settings.h"
#include "framework/CustomSystemInfo.h"
#include "framework/ScreenOpeners.h"
#include "framework/formats/JsonHelper.h"
#include "framework/tools/ZephTools.h"
#include "paint/PaintController.h"
#include "sdk/GameUtilSDK.h"
#include "sdk/SDKManager.h"
#include "ui/screen/AdBannerHeight.h"
#include "ui/screen/GameUtilUI.h"
#include "ui/windows/MessageBox.h"

namespace vessa {

using DataHelper::GetLocalizationText;
using StatisticsHelper::Scenes_LinkToFacebook;

bool GameHelper::LeadsSomewhere(const std::string& address)
{
  const std::size_t scheme = address.find("://");
  const std::size_t begin = scheme == address.npos ? 0 : scheme + 3;
  const std::string host = address.substr(begin, address.find_first_of(":/?#", begin) - begin);
  return !host.empty() && !host.ends_with(".test");
}

bool GameHelper::HasStorePage()
{
  return LeadsSomewhere(Settings::Get("store-page"));
}

void GameHelper::GotoComment()
{
  SDKManager::Instance()->TurnToRate();
  Log::Info("go to comment!");
}

void GameHelper::GotoEmail_ContactUs()
{
  SDKManager::Instance()->SendEMail(Settings::Get("support-address"), "Player Feedback",
                                    GetEmailDefualtContent());
}

std::string GameHelper::GetEmailDefualtContent()
{
  SDKManager& sdk = *SDKManager::Instance();
  const std::string hashes(27, '#');
  const std::string body = std::string(9, '\n') + "***Please don't delete the information below.***\n" +
                           hashes +
                           "\n"
                           "UserId:{0}\n"
                           "SdkUserId:{1}\n"
                           "AccountId:{2}\n"
                           "Version:{3}\n"
                           "PackageName:" +
                           Settings::Get("package-id") +
                           "\n"
                           "ADVersion:{4}\n"
                           "Device Model:{5}\n"
                           "Platform:{6}\n"
                           "OSVersion:{7}\n"
                           "Region:{8}\n"
                           "Other:{9}\n" +
                           hashes + "\n" + hashes + "#\n***Please don't delete the information above.***";
  const PlayerLoginData* const login = DataHelper::GetPlayerLoginData();
  const std::string region =
      ZephTools::GetEnumName(GetSystemLanguage()) + ", " + std::string(GlobalData::CountryCode);
  return Format(body, login ? login->userId : sdk.GetSDKUserID(), sdk.GetSDKUserID(), sdk.GetFPID(),
                sdk.GetAppVersion(), sdk.GetSDKVersion(), Device::Model(),
                GameUtil::IsIOS() ? "IOS" : "Android", sdk.GetOSVersion(), region,
                JsonHelper::ToJson(CustomSystemInfo::GetCustomGPUInfo()));
}

void GameHelper::OpenUrl_PrivacyPolicy()
{
  SDKManager::Instance()->OpenWebView(Settings::Get("privacy-page"), GetLocalizationText("Privacy Policy"));
}

void GameHelper::OpenUrl_TermsService()
{
  SDKManager::Instance()->OpenWebView(Settings::Get("terms-page"), GetLocalizationText("Terms of Use"));
}

static void OpenLink(Scenes_LinkToFacebook scene, const std::string& url)
{
  StatisticsHelper::Send_LinkToFacebook(scene, url);
  SDKManager::Instance()->TurnToFaceBook(url);
}

void GameHelper::OpenFaceBook(const std::string& url)
{
  OpenLink(Scenes_LinkToFacebook::news, url);
}

void GameHelper::OpenFaceBookMyAppPage()
{
  OpenLink(Scenes_LinkToFacebook::bonus_guide,
           Settings::Get("social-page") + "|pellora|" + Settings::Get("social-page-address"));
}

void GameHelper::OpenBannerOutLink(const std::string& url)
{
  if (!url.empty())
    OpenLink(Scenes_LinkToFacebook::banner, url);
}

void GameHelper::OpenAdAppLink(const std::string& link)
{
  SDKManager& sdk = *SDKManager::Instance();
  sdk.OpenUrl(Format(link, "PelloraPro" + sdk.GetAppVersion(), sdk.GetGAID()));
}

bool GameHelper::IsVideoExist(const std::string& picNameID)
{
  return ScreenOpeners::IsVideoExist(picNameID);
}

void GameHelper::CreateVideo(Ref<const Tracked> owner, const std::string& picNameID,
                             std::function<void(float)> progressCallback, Answer finishCallback)
{
  ScreenOpeners::CreateVideo(owner.Get(), picNameID, progressCallback, finishCallback);
}

void GameHelper::ShareVideoToSocial(Ref<const Tracked> owner, const std::string& picNameID, Answer onFinish)
{
  ScreenOpeners::ShareVideo(owner.Get(), picNameID, onFinish);
}

void GameHelper::SharePicToSocial(Ref<const Tracked> owner, const std::string& picNameID, Answer onFinish)
{
  ScreenOpeners::SharePicture(owner.Get(), picNameID, onFinish);
}

// Asks for the permission to save pictures if the game doesn't have it yet. After two requests, only tells
// the player where to allow it. The platform "IOS" asks the player by itself.
void GameHelper::TryToApplyStorageAccess(Ref<const Tracked> owner, Answer onfinish)
{
  if (GameUtil::IsIOS() || SDKManager::Instance()->CheckStoragePermission())
    return onfinish(true);
  const int count = GamePrefs::GetInt(GamePrefsKey::CheckApplyStoragePermissionCount);
  if (count > 1)
    return PopGoToSettingTip(owner, onfinish);
  const auto refuse = [onfinish] { onfinish(false); };
  MessageBox::Show(
      owner,
      {.title = GetLocalizationText("Permission"),
       .content = GetLocalizationText("Storage access"),
       .onOkClick = [count] { GamePrefs::SetInt(GamePrefsKey::CheckApplyStoragePermissionCount, count + 1); },
       .onNoClick = refuse,
       .onAndroidOrBackClcik = refuse,
       .onOkClick_later = [onfinish] { onfinish(true); }});
}

void GameHelper::PopGoToSettingTip(Ref<const Tracked> owner, Answer onfinish)
{
  const std::string content = GetLocalizationText(
      "Please enable Settings > Permissions > Files and media to save the photo or video.");
  MessageBox::ShowWith1ButtonNeedChangeButtonWords(
      owner, GetLocalizationText("Permission"), content,
      [onfinish] {
        onfinish(false);
        SDKManager::Instance()->GoToSystemSetting(GoToSystemSettingType::ProjectSetting);
      },
      [onfinish] { onfinish(false); }, "Go Settings");
}

// Empties folders with temporary files. A video leaves thousands of images, so the folders are only renamed
// here, which needs no disk space. A background thread deletes them.
static void Empty(std::initializer_list<const char*> folders)
{
  namespace fs = std::filesystem;
  const std::string root = Files::DataFolder();
  // Also deletes folders that an earlier run has renamed, but not deleted because it was killed. Each new
  // name must be unused, since such folders may still exist.
  std::vector<std::string> rubbish = Files::ListFolders("");
  std::erase_if(rubbish, [](const std::string& name) { return !name.starts_with("_Trash"); });
  static int number = 0;
  for (const std::string folder : folders) {
    do
      rubbish.push_back("_Trash" + std::to_string(++number));
    while (std::ranges::count(rubbish, rubbish.back()) > 1);
    std::error_code error;
    fs::rename(root + folder, root + rubbish.back(), error);
    if (!error)
      fs::create_directory(root + folder, error);
  }
  Pool::Run([root, rubbish] {
    std::error_code ignored;
    for (const std::string& name : rubbish)
      fs::remove_all(root + name, ignored);
  });
}

void GameHelper::ClearTempCacheFile()
{
  Empty({"_TempCacheData", "_VFCache", "_VideoCache", "_ImagePickCache"});
}

void GameHelper::ClearVideoCacheFile()
{
  Empty({"_VideoCache"});
}

// Returns the height in canvas units. Room for a banner is reserved even before one is shown, so that nothing
// moves when it appears.
float GameHelper::GetPaintViewBottomSpaceSmart()
{
  const bool hasBanners = SDKManager::Instance()->GetADBannerHeight() > 0;
  return (GameUtil::IsIPhoneX() ? 88 : 0) + (hasBanners ? DataHelper::GetAdBannerHeight() : 0);
}

void GameHelper::AutoPaintAll()
{
  PaintController* const painting = PaintController::InstanceNotAutoCreate();
  if (!painting || !painting->GetCurrentPaintTextureData())
    return;
  // Keeps the picture's data alive, since painting the last colour can close the picture.
  const auto data = painting->ShareCurrentPaintTextureData();
  for (const RoomGroupPtr& group : data->roomGroups)
    painting->PaintRoomGroup(group->groupID, false, {});
}

void GameHelper::AutoPaintCurrentSelectedGroup()
{
  if (PaintController* const painting = PaintController::InstanceNotAutoCreate())
    painting->PaintRoomGroup(painting->GetCurrentSelectedGroupID(), true,
                             painting->ScreenPosToWorldPos(Application::GetScreenSize() / 2));
}

}  // namespace vessa
