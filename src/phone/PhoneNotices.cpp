#include <filesystem>

#include "engine/app/Device.h"
#include "engine/files/Settings.h"
#include "phone/PhoneMethods.h"
#include "sdk/GameUtilSDK.h"
#include "sdk/SDKRecords.h"

namespace vessa {

using Arguments = NativeArguments;

// Returns whether notifications are allowed: "allowed", "ask" or another value of the setting. The player's
// permission overrides the setting.
static std::string GetNotifications(LocalPhone& phone)
{
  return phone.Texts().Get("phone.notifications").value_or(Settings::Get("notifications"));
}

static void AllowNotifications(LocalPhone& phone)
{
  phone.ShowScreen("RequestNotificationPermission", "PhoneNotices", {PhoneAnswer::Finished, 1.5f},
                   [&phone](PhoneAnswer answer) {
                     if (answer == PhoneAnswer::Finished)
                       phone.Texts().Set("phone.notifications", "allowed");
                   });
}

// Opens the folder with the player's pictures and videos, so that he can delete some. If the folder is
// missing, its nearest existing parent is opened.
static void MakeRoom()
{
  std::filesystem::path folder = Device::PicturesFolder();
  std::error_code error;
  while (folder.has_relative_path() && !std::filesystem::is_directory(folder, error))
    folder = folder.parent_path();
  Device::OpenAddress(folder);
}

void AddPhoneNotices(LocalPhone& phone)
{
  phone.Add("GetPushState()", [&phone](const Arguments&) { return GetNotifications(phone) == "allowed"; });
  phone.Add("CanApplyNotificationPermission()",
            [&phone](const Arguments&) { return GetNotifications(phone) == "ask"; });
  phone.Add("RequestNotificationPermission()", [&phone](const Arguments&) { AllowNotifications(phone); });
  phone.Add("GoToSetting(i)", [&phone](const Arguments& type) {
    if (GoToSystemSettingType(std::get<int>(type[0])) == GoToSystemSettingType::Storage)
      MakeRoom();
    else
      AllowNotifications(phone);
  });

  // The platform "IOS" gets the answer as a message.
  phone.Add("CheckIsAllowNotification()", [&phone](const Arguments&) {
    const bool isAllowed = GetNotifications(phone) == "allowed";
    if (GameUtil::IsIOS())
      phone.Send("OnCheckIsAllowNotificationMessage", isAllowed ? "1" : "0");
    return isAllowed;
  });
  phone.Add("GoToSystemSetting(i)", [&phone](const Arguments&) { AllowNotifications(phone); });
  phone.Add("ClearPush()", [&phone](const Arguments&) { phone.Texts().Set("phone.push-schedule", ""); });
  phone.Add("RegisterPush(ttdb)", [&phone](const Arguments& push) {
    phone.Texts().Set("phone.push-schedule", phone.Texts().Get("phone.push-schedule").value_or("") +
                                                 MakePhoneLine("push", {push[0], push[1], push[2]}) + "; ");
  });
}

}  // namespace vessa
