#pragma once

#include <cstdint>
#include <memory>
#include <string>

#include "engine/base/Json.h"
#include "framework/Engine.h"

// Types for requests to the phone and for its answers.
namespace vessa {

// Sent to the phone at the start of the game. IsInitAD is 1 if ads are prepared at once, otherwise 0.
struct SDKInitInfo {
  int GroupId = 0;
  int IsInitAD = 0;
};
REFLECT(SDKInitInfo, GroupId, IsInitAD)

// Position of a banner ad.
enum class SDKTargetLayout : std::int32_t {
  ADPOS_BOTTOM,
  ADPOS_BOTTOM_LEFT,
  ADPOS_BOTTOM_RIGHT,
  ADPOS_TOP,
  ADPOS_TOP_LEFT,
  ADPOS_TOP_RIGHT
};
enum class SDKPropertyType : std::int32_t { SetUserProperty, SetAddedProperty, SetOnceProperty };
enum class DeviceVibrateLevel : std::int32_t { level1 = 1, level2, level3, level4 };
enum class GoToSystemSettingType : std::int32_t { IDFA, Notification, ProjectSetting, Storage };

// Other apps that may be installed on the phone.
enum class AppType : std::int32_t {
  Facebook,
  Emberlyn,
  Sowfield,
  Knotwick,
  Pellora,
  Glimmerly,
  Dabwell,
  Tessary,
  Calmira,
  Lumidel
};
REFLECT_ENUM(AppType, Facebook, Emberlyn, Sowfield, Knotwick, Pellora, Glimmerly, Dabwell, Tessary, Calmira,
             Lumidel)

enum class LoginPlatformType : std::int32_t { Facebook = 1, Google = 2, Apple = 3, Unknown = -1 };
REFLECT_ENUM(LoginPlatformType, Facebook, Google, Apple, Unknown)
enum class LogoutPlatformType : std::int32_t { Firebase, Facebook, Google, Apple };
enum class LoginPlatformResult : std::int32_t { Success, Failed, Cancel };

// Result of signing in, or of asking who is signed in.
struct LoginPlatformResultInfo {
  LoginPlatformType platformType = LoginPlatformType::Unknown;
  LoginPlatformResult result = LoginPlatformResult::Success;
  std::string failedMsg;
  std::string userID;
  std::string userName;
  std::string userPortraitUrl;
  bool isKnown = true;  // false if the phone hasn't answered
};

enum class AccountResultType : std::int32_t { Success, Failed, Cancel, Unknown };

// Answer to a request for a cloud document.
struct GetAccountResultInfo {
  AccountResultType Result = AccountResultType::Success;
  std::shared_ptr<const JsonValue> Data;  // null if there is no data
};
// Answer to a request that changes a cloud document.
struct UpdateAccountResultInfo {
  AccountResultType Result = AccountResultType::Success;
};
// Answer to the request to delete the player's account.
struct DeleteAccountResultInfo {
  bool success = false;
  std::string msg;
  bool isKnown = true;  // false if the phone hasn't answered; the account may have been deleted anyway
};
// Sent by the phone when a cloud document has changed, see SDKManager::AddDocumentListener().
struct AccountDocPushInfo {
  JsonValue Data;
};
// Sent by the phone when one key of a cloud document has changed, see SDKManager::AddTargetKeyListener().
struct AccountTargetKeyPushInfo {
  JsonValue Data;
};
struct AccountLogoutResultInfo {
  bool Result = false;
};

enum class SavePhotoResult : std::int32_t { Success, Failed, Failed_AccessRestrict, Failed_Unknow = -1 };
enum class SetWallPaperResult : std::int32_t { Success, Failed };
enum class ShareResult : std::int32_t { Success, Failed, Cancel };
enum class ImagePickResultType : std::int32_t { Success, Cancel, Failed_FileTooLarge, Failed_Other };
enum class ImagePickFileType : std::int32_t { Image, Video, Gif, Unknow };

// Result of the phone's dialog in which the player picks a photo or video. The paths are empty if he has
// picked nothing.
struct ImagePickItemInfo {
  ImagePickResultType resultType = ImagePickResultType::Success;
  std::string filePath;
  std::string thumbnailFilePath;
  ImagePickFileType fileType = ImagePickFileType::Image;
};

struct RecomentdationArgs {
  std::string DistinctId;
  std::string CountryCode;
  std::string DeviceModel;
  std::string OSType;
};
REFLECT(RecomentdationArgs, DistinctId, CountryCode, DeviceModel, OSType)

// What the game has earned with an ad.
struct ADRevenueInfo {
  std::string adFormat;
  std::string currency;
  double revenue = 0;
  int adType = 0;
  std::string netWorkName;
  std::string adUnitId;
};

// A link that has opened the game, with the id of an event.
struct SDKFbReturnMsg {
  std::string EventID;
  std::string EventType;
};
// An ad that has opened the game, with the link to the place in the game that it leads to.
struct SDKAdsReturnMsg {
  std::string ActionName;
};
// A notification that the player has clicked, with the link to a place in the game.
struct SDKFirebaseNotificationMsg {
  std::string jumpUrl;
};

}  // namespace vessa
