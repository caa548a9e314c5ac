#pragma once

#include <cstdint>
#include <memory>
#include <string>

#include "engine/base/Json.h"
#include "framework/Engine.h"

// What goes to the phone and what it answers.
namespace vessa {

struct SDKInitInfo {
  int GroupId = 0;
  int IsInitAD = 0;
};
REFLECT(SDKInitInfo, GroupId, IsInitAD)

// Where a banner stands.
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

// Other apps, which can be on the phone too.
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

// Login

enum class LoginPlatformType : std::int32_t { Facebook = 1, Google = 2, Apple = 3, Unknown = -1 };
REFLECT_ENUM(LoginPlatformType, Facebook, Google, Apple, Unknown)
enum class LogoutPlatformType : std::int32_t { Firebase, Facebook, Google, Apple };
enum class LoginPlatformResult : std::int32_t { Success, Failed, Cancel };

struct LoginPlatformResultInfo {
  LoginPlatformType platformType = LoginPlatformType::Unknown;
  LoginPlatformResult result = LoginPlatformResult::Success;
  std::string failedMsg;
  std::string userID;
  std::string userName;
  std::string userPortraitUrl;
  bool isKnown = true;  // or else the phone hasn't answered
};

// Cloud documents

enum class AccountResultType : std::int32_t { Success, Failed, Cancel, Unknown };

struct GetAccountResultInfo {
  AccountResultType Result = AccountResultType::Success;
  std::shared_ptr<const JsonValue> Data;  // null: none
};
struct UpdateAccountResultInfo {
  AccountResultType Result = AccountResultType::Success;
};
struct DeleteAccountResultInfo {
  bool success = false;
  std::string msg;
  bool isKnown = true;  // false: the phone has said nothing, so it may have been deleted
};
struct AccountDocPushInfo {
  JsonValue Data;
};
struct AccountTargetKeyPushInfo {
  JsonValue Data;
};
struct AccountLogoutResultInfo {
  bool Result = false;
};

// Pictures and videos that leave the game, or come into it

enum class SavePhotoResult : std::int32_t { Success, Failed, Failed_AccessRestrict, Failed_Unknow = -1 };
enum class SetWallPaperResult : std::int32_t { Success, Failed };
enum class ShareResult : std::int32_t { Success, Failed, Cancel };
enum class ImagePickResultType : std::int32_t { Success, Cancel, Failed_FileTooLarge, Failed_Other };
enum class ImagePickFileType : std::int32_t { Image, Video, Gif, Unknow };

struct ImagePickItemInfo {
  ImagePickResultType resultType = ImagePickResultType::Success;
  std::string filePath;
  std::string thumbnailFilePath;
  ImagePickFileType fileType = ImagePickFileType::Image;
};

// The rest

struct RecomentdationArgs {
  std::string DistinctId;
  std::string CountryCode;
  std::string DeviceModel;
  std::string OSType;
};
REFLECT(RecomentdationArgs, DistinctId, CountryCode, DeviceModel, OSType)

struct ADRevenueInfo {
  std::string adFormat;
  std::string currency;
  double revenue = 0;
  int adType = 0;
  std::string netWorkName;
  std::string adUnitId;
};

struct SDKFbReturnMsg {
  std::string EventID;
  std::string EventType;
};
struct SDKAdsReturnMsg {
  std::string ActionName;
};
struct SDKFirebaseNotificationMsg {
  std::string jumpUrl;
};

}  // namespace vessa
