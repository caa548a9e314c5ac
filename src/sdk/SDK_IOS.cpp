#include "sdk/SDK_IOS.h"

#include "engine/app/Application.h"
#include "engine/app/Device.h"
#include "engine/base/Codec.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/files/Settings.h"
#include "engine/net/HttpRequest.h"
#include "sdk/AppPackages.h"
#include "sdk/CloudCalls.h"

namespace vessa {

void SDK_IOS::OpenWebView(const std::string& url, const std::string&)
{
  if (!CanOpen(url))
    return;
  CallWillShowSystemWindowEvent();
  Call("OpenWebView", url);
}

// Tablets have no vibrator. They are recognised by their aspect ratio.
bool SDK_IOS::HasVibrator()
{
  const Vec2 size = Application::GetScreenSize();
  return size.x / size.y < 0.65f;
}

void SDK_IOS::ShowSystemMsgWindow(const std::string& title, const std::string& content)
{
  CallWillShowSystemWindowEvent();
  Call("ShowAlertView", title, content);
}

void SDK_IOS::GoToSystemSetting(GoToSystemSettingType type)
{
  CallWillShowSystemWindowEvent();
  Call("GoToSystemSetting", int(type));
}

std::string SDK_IOS::GetSqliteString(const std::string& key, const std::string& defaultValue)
{
  const Result<NativeValue> value = CallNative("PlayerPrefs_GetString", {key});
  const std::string* const text = value ? std::get_if<std::string>(&*value) : nullptr;
  return text ? *text : defaultValue;
}

bool SDK_IOS::WriteFileByNative(const std::string& path, const std::string& bytes)
{
  return !path.empty() && !bytes.empty() && Call<bool>("WriteAllBytes", path, Base64::Encode(bytes));
}

void SDK_IOS::Leave(const std::string& method, const std::string& path)
{
  if (path.empty())
    return;
  CallWillShowSystemWindowEvent();
  Call(method, path);
}

void SDK_IOS::CreateVideo(const std::string& imageFramePath, const std::string& outputPath, int fps,
                          const std::string& otherInfo)
{
  if (!imageFramePath.empty() && !outputPath.empty())
    Call("CreateVideo", imageFramePath, outputPath, fps, otherInfo);
}

void SDK_IOS::SaveToPhotoAlbum(const std::string&, const std::string& imageBytes)
{
  Leave("SaveToPhotoAlbum", Base64::Encode(imageBytes));
}

bool SDK_IOS::IsInstallApp(AppType app)
{
  const std::string scheme = AppSchemeInfo::GetAppScheme(app);
  return !scheme.empty() && Call<bool>("IsInstallApp", scheme);
}

void SDK_IOS::SendEMail(const std::string& target, const std::string& title, const std::string& content)
{
  CallWillShowSystemWindowEvent();
  Device::OpenAddress(
      Format("mailto:{0}?subject={1}&body={2}", target, UrlEncode(title), UrlEncode(content)));
}

void SDK_IOS::TurnToRate()
{
  CallWillShowSystemWindowEvent();
  Device::OpenAddress(Settings::Get("store-page"));
}

// Asks the phone whether notifications are allowed. Earlier callers that are still waiting get the same
// answer.
void SDK_IOS::CheckIsAllowNotification(Answer<bool> onResult)
{
  m_checkIsAllowNotificationCallback.Set(
      this, [earlier = m_checkIsAllowNotificationCallback, onResult](bool isAllowed) {
        earlier.Call(isAllowed);
        onResult(isAllowed);
      });
  Call("CheckIsAllowNotification");
}

void SDK_IOS::RegisterPush()
{
  CallWillShowSystemWindowEvent();
  Call("RequestNotificationPermission");
}

std::optional<std::vector<int>> SDK_IOS::AskSlots(const std::string& method, const std::string& operation)
{
  const std::string text = Call<std::string>(method);
  JsonValue slots;
  if (text.empty())
    return {};
  if (std::string reason; !FromJson(text, slots, &reason)) {
    engine::Log::Error(Format("SDK_IOS: {0}(): Parse Error: msg = {1}, json = {2}", operation, reason, text));
    return {};
  }
  std::vector<int> ready;
  for (const JsonValue& slot : slots.GetElements())
    ready.push_back(int(slot.GetInteger()));
  return ready;
}

void SDK_IOS::RequestADPermission(Owner owner, Answer<bool> onResult)
{
  CallWillShowSystemWindowEvent();
  m_requestADPermissionCallback.Set(std::move(owner), std::move(onResult));
  Call("RequestADPermission");
}

void SDK_IOS::Report(const std::string& method, const std::string& name, const JsonValue& dict)
{
  if (dict.GetSize() > 0)
    Call(method, name, ToJson(dict));
}

void SDK_IOS::DoSendProperty(const std::string& key, const std::string& value, SDKPropertyType type)
{
  if (type == SDKPropertyType::SetUserProperty && !key.empty() && !value.empty())
    Call("SetUserProperty", ToJson(JsonValue(JsonValue::Object{{key, value}})));
}

void SDK_IOS::Login(LoginPlatformType type, const std::string& firebaseCollectionName)
{
  CallWillShowSystemWindowEvent();
  Call("SetFirebaseCollectionName", firebaseCollectionName);
  Call("Login", int(type));
}

bool SDK_IOS::Logout(LogoutPlatformType type)
{
  if (type == LogoutPlatformType::Firebase)
    GetCloud().Forget();
  return Call<bool>("Logout", int(type));
}

void SDK_IOS::GetUserInfo(Owner owner, Answer<LoginPlatformResultInfo> action)
{
  GetCloud().players.Join("", std::move(owner), std::move(action), Prepare("GetCurrentLoginUserInfo", {}));
}

static bool HasEmpty(const NativeArguments& arguments, std::size_t count)
{
  for (std::size_t i = 0; i < count; ++i) {
    if (std::get<std::string>(arguments[i]).empty())
      return true;
  }
  return false;
}

void SDK_IOS::GetStoreData(Owner owner, const std::string& collectionName, const std::string& key,
                           Answer<GetAccountResultInfo> action)
{
  if (collectionName.empty())
    return action({AccountResultType::Failed});
  GetCloud().fetches.Join("document", std::move(owner), std::move(action),
                          Prepare("GetStoreData", {collectionName, key}));
}

void SDK_IOS::GetStorePicListData(Owner owner, const std::string& collectionName,
                                  const std::string& subCollectionName, Answer<GetAccountResultInfo> action)
{
  if (collectionName.empty() || subCollectionName.empty())
    return action({AccountResultType::Failed});
  GetCloud().fetches.Join("pictures", std::move(owner), std::move(action),
                          Prepare("GetStorePicListData", {collectionName, subCollectionName}));
}

void SDK_IOS::DeleteStoreData(Owner owner, const std::string& collectionName,
                              Answer<DeleteAccountResultInfo> action)
{
  GetCloud().deletions.Ask("", std::move(owner), std::move(action),
                           Prepare("DeleteStoreData", {collectionName}));
}

// Sends a change of a cloud document. Fails if one of the first "needed" arguments is empty.
void SDK_IOS::Write(Owner owner, const std::string& method, const NativeArguments& arguments,
                    std::size_t needed, Answer<UpdateAccountResultInfo> action, const std::string& key)
{
  if (!HasEmpty(arguments, needed))
    GetCloud().writes.Ask(key, std::move(owner), std::move(action), Prepare(method, arguments));
  else if (action)
    action({AccountResultType::Failed});
}

void SDK_IOS::UpdateOrAddData(Owner owner, const std::string& collectionName, const std::string& key,
                              const JsonValue& value, bool valueIsJsonStr, const std::string& customData,
                              Answer<UpdateAccountResultInfo> action)
{
  const std::string envelope = value.IsNull() ? "" : ToJson(JsonValue(JsonValue::Object{{"value", value}}));
  Write(std::move(owner), "UpdateOrAddData", {collectionName, key, envelope, valueIsJsonStr, customData}, 3,
        std::move(action));
}

void SDK_IOS::UpdateOrAddBatchData(Owner owner, const std::string& collectionName,
                                   const std::string& batchDataJson, const std::string& customData,
                                   Answer<UpdateAccountResultInfo> action)
{
  Write(std::move(owner), "UpdateOrAddBatchData", {collectionName, batchDataJson, customData}, 2,
        std::move(action));
}

void SDK_IOS::DelStoreDataKey(Owner owner, const std::string& collectionName, const std::string& key,
                              Answer<UpdateAccountResultInfo> action)
{
  Write(std::move(owner), "DelStoreDataKey", {collectionName, key}, 2, std::move(action));
}

void SDK_IOS::BatchSetSubCollectionData(Owner owner, const std::string& key,
                                        const std::string& collectionName,
                                        const std::string& subCollectionName,
                                        const std::string& batchDataJson,
                                        Answer<UpdateAccountResultInfo> action)
{
  Write(std::move(owner), "BatchSetSubCollectionData",
        {key, collectionName, subCollectionName, batchDataJson}, 4, std::move(action), key);
}

void SDK_IOS::AddDocumentListener(Owner owner, const std::string& collectionName,
                                  Answer<AccountDocPushInfo> action)
{
  const auto tell = [action](const JsonValue& content) { action({content}); };
  if (GetCloud().documents.Add("", std::move(owner), tell))
    Call("AddDocumentListener", collectionName);
}

void SDK_IOS::RemoveDocumentListener(Owner owner, const std::string& collectionName)
{
  if (GetCloud().documents.Remove("", owner))
    Call("RemoveDocumentListener", collectionName);
}

}  // namespace vessa
