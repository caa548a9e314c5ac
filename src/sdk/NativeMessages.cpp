/*
 * Turns the phone's messages into events, callbacks and cloud answers of the SDKManager.
 * SendNativeMessage() posts each message to the main thread, where the platform IOS is asked first
 * for a handler of its own and the shared table comes second. A handler gets the manager and the
 * raw text, and reads the text itself. Long cloud documents are parsed through Pool before
 * GetCloud() receives them. Handlers treat unreadable text differently: some log it and stop,
 * while others still raise an event or give an answer.
 */
#include "sdk/NativeMessages.h"

#include <cmath>
#include <iterator>
#include <unordered_map>

#include "engine/base/Log.h"
#include "engine/base/Pool.h"
#include "framework/tools/ParseHelper.h"
#include "sdk/CloudCalls.h"
#include "sdk/GameUtilSDK.h"
#include "sdk/SDKManager.h"

// Handles the messages that the phone sends to the game, by the names of the messages.
namespace vessa {

using std::string;

void NativeMessages::LogUnreadable(const string& what, const string& text, const string& reason)
{
  Log::Error(what + " can't be read: " + reason + ": " + text.substr(0, 200));
}

string NativeMessages::GetText(const JsonValue& object, const char* key)
{
  return object[key].IsNull() ? "" : object[key].ToText();
}

// All six keys must be there with a value, and the revenue must be a finite number that isn't
// negative. Otherwise the message is logged and no event is raised. An empty text is dropped
// without a log entry.
void NativeMessages::TellRevenue(SDKManager& sdk, const string& text, const RevenueKeys& keys,
                                 const char* platform)
{
  if (text.empty())
    return;
  JsonValue json;
  string reason;
  FromJson(text, json, &reason);
  for (const char* const key : keys) {
    // Only the first problem is kept: once there is a reason, be it from the parser or from an
    // earlier key, the other keys aren't checked.
    if (reason.empty() && json[key].IsNull())
      reason = string("there is no ") + key;
  }
  const JsonValue& number = json[keys[2]];
  // The revenue may come as a number or as a text, so 0.01 and "0.01" give the same. Anything else
  // becomes NAN, which the check for finite numbers turns away.
  const double revenue = number.GetNumber(ParseHelper::TryParseDouble(number.GetText(), NAN));
  // Comes before the check of the number, because a missing revenue is NAN, too, and would be
  // logged as invalid instead of missing.
  if (!reason.empty())
    return LogUnreadable("An ad's revenue", text, reason);
  // Zero is a valid revenue.
  if (!std::isfinite(revenue) || revenue < 0)
    return Log::Error(string(platform) + ": OnADRevenueMsg(): Invalid revenue: " + text.substr(0, 500));
  // The fields must be named in the order in which the struct declares them, so the indices into
  // keys don't run in order.
  sdk.onADRevenue.Raise({.adFormat = GetText(json, keys[0]),
                         .currency = GetText(json, keys[1]),
                         .revenue = revenue,
                         .adType = ParseHelper::TryParseInt(GetText(json, keys[4]), 0),
                         .netWorkName = GetText(json, keys[3]),
                         .adUnitId = GetText(json, keys[5])});
}

namespace {

using namespace NativeMessages;

// The names are compared exactly: "facebook" gives Unknown.
LoginPlatformType ToPlatform(const string& name)
{
  return name == "Facebook" ? LoginPlatformType::Facebook
         : name == "Google" ? LoginPlatformType::Google
                            : LoginPlatformType::Unknown;
}

// An empty text isn't an error here. The JSON value stays null, all fields are read as empty, and
// the listeners hear of a failed login. A text that can't be parsed is only logged and raises no
// event.
void OnLoginResult(SDKManager& sdk, const string& text)
{
  JsonValue json;
  if (string reason; !text.empty() && !FromJson(text, json, &reason))
    return LogUnreadable("The login's result", text, reason);
  const string result = GetText(json, "LoginResult");
  // This has to happen before the event is raised. Its listeners may start requests for the new
  // player, and those must not be ended along with the old ones.
  if (result == "Success")
    sdk.GetCloud().Forget();  // ends the requests of the previous player
  sdk.onLoginResult.Raise({.platformType = ToPlatform(GetText(json, "LoginPlatform")),
                           .result = result == "Success"  ? LoginPlatformResult::Success
                                     : result == "Cancel" ? LoginPlatformResult::Cancel
                                                          : LoginPlatformResult::Failed,
                           .failedMsg = GetText(json, "Reason"),
                           .userID = GetText(json, "UserId"),
                           .userName = GetText(json, "UserName")});
}

void OnPhotoSaved(SDKManager& sdk, const string& text)
{
  // The number is converted to the enum without a check, so its values must match the phone's
  // codes. A text that is no number becomes -1.
  sdk.onSaveToPhotoAlbumResult.Raise(SavePhotoResult(ParseHelper::TryParseInt(text, -1)));
}

// An empty text means success here. Codes other than "1" and "2" raise no event at all.
void OnVideoSaved(SDKManager& sdk, const string& text)
{
  if (text.empty())
    sdk.onSaveVideoToAlbumResult.Raise(SavePhotoResult::Success);
  else if (text == "1")
    sdk.onSaveVideoToAlbumResult.Raise(SavePhotoResult::Failed_AccessRestrict);
  else if (text == "2")
    sdk.onSaveVideoToAlbumResult.Raise(SavePhotoResult::Failed);
}

void OnImagePicked(SDKManager& sdk, const string& text)
{
  JsonValue json;
  string reason;
  if (text.empty())
    return;
  if (!FromJson(text, json, &reason))
    return LogUnreadable("The picked image", text, reason);
  // The text "null" is valid JSON but holds no image, so it is dropped without a log entry.
  if (json.IsNull())
    return;
  ImagePickItemInfo item;
  // A missing or unreadable code gives 0 as well, so 0 alone doesn't prove success. The branches
  // below therefore ask whether the key is there.
  const int error = ParseHelper::TryParseInt(GetText(json, "ErrorCode"), 0);
  if (error != 0) {
    item.resultType = error == 1   ? ImagePickResultType::Cancel
                      : error == 2 ? ImagePickResultType::Failed_FileTooLarge
                                   : ImagePickResultType::Failed_Other;
    item.fileType = ImagePickFileType::Unknow;
  } else if (json.Has("ErrorCode")) {
    // Reached only if the phone sent an ErrorCode that reads as 0. Without the key the item is
    // raised with its default values.
    const int type = ParseHelper::TryParseInt(GetText(json, "ResType"), 0);
    item.filePath = GetText(json, "ResPath");
    item.thumbnailFilePath = GetText(json, "ResThumbnailPath");
    constexpr ImagePickFileType types[] = {ImagePickFileType::Unknow, ImagePickFileType::Image,
                                           ImagePickFileType::Gif, ImagePickFileType::Video};
    // ResType is an index into the table: 1 is an image, 2 a GIF and 3 a video. The range check
    // keeps 0, negative numbers and numbers from 4 on away from the array; they give Unknow. On
    // IOS 2 and 3 are the other way round.
    item.fileType = type > 0 && type < int(std::size(types)) ? types[type] : ImagePickFileType::Unknow;
  }
  sdk.onImagePickResult.Raise(item);
}

// Messages about shared videos and shared pictures use different result codes.
void OnVideoShared(SDKManager& sdk, const string& text)
{
  // Only "1" is a success. An empty or unknown code counts as a failure.
  sdk.mShareVideoCallback.Call(text == "1"   ? ShareResult::Success
                               : text == "2" ? ShareResult::Cancel
                                             : ShareResult::Failed);
}
void OnPictureShared(SDKManager& sdk, const string& text)
{
  // Here only "0" is a failure. An empty or unknown code counts as a success, the opposite of
  // shared videos.
  sdk.mSharePictureCallback.Call(text == "0"   ? ShareResult::Failed
                                 : text == "2" ? ShareResult::Cancel
                                               : ShareResult::Success);
}

void OnRevenue(SDKManager& sdk, const string& text)
{
  TellRevenue(sdk, text,
              {"adunit_format", "currency", "publisher_revenue", "netWorkName", "adType", "adunit_id"},
              "SDK_Android");
}

void OnServerConfig(SDKManager& sdk, const string& text)
{
  (void)sdk;
  std::map<string, string> config;
  JsonValue json;
  // After an error the function goes on and still raises the event, so listeners hear back in any
  // case. An empty text leads to an empty config and isn't logged.
  if (!text.empty() && !(FromJson(text, json) && json.IsObject()))
    Log::Error("广告服务器配置数据解析失败, data = " + text.substr(0, 200));
  for (const auto& [key, value] : json.GetMembers())
    config[key] = value.ToText();
  SDKManager::onSDKReceiveServerConfig.Raise(config);
}

void OnReturn(SDKManager&, const string& text)
{
  // The smallest int marks a text that isn't a number. This way 0 and -1 can still be passed on as
  // counts.
  constexpr int noNumber = std::numeric_limits<int>::min();
  if (const int count = ParseHelper::TryParseInt(text, noNumber); count != noNumber)
    SDKManager::OnAppReturnFront.Raise(count);
}

void OnVideoProgress(SDKManager& sdk, const string& text)
{
  // NAN marks a text that isn't a number, so a progress of 0 still gets through.
  if (const float progress = ParseHelper::TryParseFloat(text, NAN); !std::isnan(progress))
    sdk.CreateVideoProgressCallback.Call(progress);
}

void OnPushLink(SDKManager& sdk, const string& text)
{
  const string key = "open_deeplink,";
  // Exactly one part must follow the key: "open_deeplink,abc" raises "abc". Both "open_deeplink,"
  // and "open_deeplink,a,b" are dropped without a log entry.
  if (text.starts_with(key) && text.size() > key.size() && text.find(',', key.size()) == text.npos)
    sdk.onRecieveMsgFromFb.Raise({.EventID = text.substr(key.size())});
}

void OnDeferredLink(SDKManager& sdk, const string& text)
{
  // The text is passed on unchecked, even if it is empty.
  sdk.onRecieveMsgFromFb.Raise({.EventID = text});
}

// A message with a cloud document, which can be long, so a background thread parses it.
struct ReadAnswer {
  string key;  // empty if the text can't be read; then data is null, too
  string flag;
  std::shared_ptr<const JsonValue> data;
};
template <class Done>
void ReadDocument(SDKManager& sdk, const string& text, Done done)
{
  // The lambda copies the text, because it runs on another thread, perhaps after the handler has
  // returned and the reference is no longer valid.
  const auto read = [text]() -> ReadAnswer {
    JsonValue json;
    // An empty answer has a null pointer as data. If "fireKey" is there, the pointer is set, even
    // if "fireData" is missing or null; then it points to a null value. The callers below rely on
    // this difference.
    if (!FromJson(text, json) || !json.Has("fireKey"))
      return {};
    return {GetText(json, "fireKey"), GetText(json, "fireFlag"),
            std::make_shared<const JsonValue>(json["fireData"])};
  };
  Pool::Run(&sdk, read, done);
}

void OnFetched(SDKManager& sdk, const string& text)
{
  ReadDocument(sdk, text, [&sdk](const ReadAnswer& answer) {
    // Without a key nobody can be given the answer, so an unreadable message ends here. A flag
    // other than "Success" gives Unknown, and the data is passed on all the same.
    if (answer.data)
      sdk.GetCloud().fetches.Give(
          answer.key,
          {answer.flag == "Success" ? AccountResultType::Success : AccountResultType::Unknown, answer.data});
  });
}

// The template parameter selects the listeners, so one function serves changed documents and
// changed keys.
template <DocumentListeners CloudCalls::*listeners>
void OnChanged(SDKManager& sdk, const string& text)
{
  ReadDocument(sdk, text, [&sdk](const ReadAnswer& answer) {
    // Checks the pointer and then the value: neither an unreadable message nor a change without a
    // document reaches the listeners.
    if (answer.data && !answer.data->IsNull())
      (sdk.GetCloud().*listeners).Tell(answer.key, *answer.data);
  });
}

void OnPlayerInfo(SDKManager& sdk, const string& text)
{
  JsonValue json;
  // The result of the parsing isn't checked, because an answer is given in any case. Without a
  // "LoginResult" of "Success" it is Failed.
  FromJson(text, json);
  const bool isIn = GetText(json, "LoginResult") == "Success";
  sdk.GetCloud().players.Give("",
                              {.platformType = ToPlatform(GetText(json, "LoginPlatform")),
                               .result = isIn ? LoginPlatformResult::Success : LoginPlatformResult::Failed,
                               .userID = GetText(json, "UserId"),
                               .userName = GetText(json, "UserName"),
                               .userPortraitUrl = GetText(json, "UserPhoto")});
}

UpdateAccountResultInfo ToResult(const string& text)
{
  // Only the exact text "true" is a success; "1" would count as a failure.
  return {text == "true" ? AccountResultType::Success : AccountResultType::Failed};
}

void OnWritten(SDKManager& sdk, const string& text)
{
  sdk.GetCloud().writes.Give("", ToResult(text));
}

void OnBatchWritten(SDKManager& sdk, const string& text)
{
  Log::Info("SDK.OnBatchSetSubCollectionData state=" + text.substr(0, 200));
  JsonValue json;
  // A batch names the key of the write that it answers. Without that key no write can be answered,
  // and only the log entry above remains.
  if (FromJson(text, json) && json.Has("key"))
    sdk.GetCloud().writes.Give(GetText(json, "key"), ToResult(GetText(json, "result")));
}

// The names must match those that the phone sends letter by letter, odd spellings included.
// Handlers are plain function pointers, so a lambda in this table can't capture anything and gets
// all it needs through its parameters.
const std::unordered_map<string, Handler> handlers = {
    {"TurnFromFbCallBack", [](SDKManager& sdk, const string& text) { sdk.TurnFromFbCallBack(text); }},
    {"TurnFromAdsCallBack", [](SDKManager& sdk, const string& text) { sdk.TurnFromAdsCallBack(text); }},
    {"TurnFromFirebaseCallBack", OnPushLink},
    {"TurnFromFirebaseNotification",
     [](SDKManager& sdk, const string& text) { sdk.onTurnFromFirebaseNotication.Raise({text}); }},
    {"DeferredDeepLinkCall", OnDeferredLink},
    {"DeferredDeepLinkCallBack", OnDeferredLink},
    {"OnAppsflyerData",
     [](SDKManager& sdk, const string& text) {
       // Listeners of this event never see an empty text.
       if (!text.empty())
         sdk.onAppsflyerData.Raise(text);
     }},
    {"OnAdjustReceive", [](SDKManager&, const string& text) { SDKManager::OnCampaignReceive.Raise(text); }},

    {"OnApplicationFocusBefore",
     [](SDKManager&, const string&) { SDKManager::OnApplicationPauseCallFromAndroid.Raise(); }},
    {"OnAndroidBackKey", [](SDKManager&, const string&) { SDKManager::OnAndroidBackKeyDown.Raise(); }},
    {"OnCallWhenApplicationFront", OnReturn},
    {"OnApplicationReceiveMemoryWarning",
     [](SDKManager& sdk, const string&) { sdk.onApplicationReceiveMemoryWarning.Raise(); }},
    {"OnApplicationReceiveTrimMemory",
     [](SDKManager& sdk, const string&) { sdk.onApplicationReceiveTrimMemory.Raise(0); }},
    {"OnNativeLogICallback", [](SDKManager&, const string& text) { Log::Info(text); }},
    {"OnNativeLogWCallback", [](SDKManager&, const string& text) { Log::Warning(text); }},
    {"OnNativeLogECallback", [](SDKManager&, const string& text) { Log::Error(text); }},
    {"OnFetchCountryCodeResult",
     [](SDKManager& sdk, const string& text) {
       Log::Info("OnFetchCountryCodeResult " + text);
       sdk.onFetchCountryCode.CallOnce(text);
     }},
    {"GetAdServerConfig", OnServerConfig},

    {"OnRewaredVideoCompleted", [](SDKManager& sdk, const string&) { sdk.VideoReady.Raise(); }},
    {"onVideoComplete", [](SDKManager& sdk, const string&) { sdk.PlayVideoComplete.Call(); }},
    {"onVideoFailed", [](SDKManager& sdk, const string&) { sdk.mPlayFailed.Call(); }},
    {"DisplayAdFailed", [](SDKManager&, const string&) { SDKManager::onDisplayAdFailed.Call(); }},
    {"onInterstitialComplete", [](SDKManager& sdk, const string&) { sdk.PlayInterstitialComplete.Call(); }},
    {"OnADRevenueMsg", OnRevenue},
    {"OnAdLoadFailedInfo", [](SDKManager& sdk, const string& text) { sdk.onAdLoadFailedInfo.Raise(text); }},
    {"OnAdPlayFailedInfo", [](SDKManager& sdk, const string& text) { sdk.onAdPlayFailedInfo.Raise(text); }},
    {"onUMPConsentComplete",
     [](SDKManager& sdk, const string& text) { sdk.UMPShowComplete.Raise(text == "1"); }},

    // Answer to ApplyStoragePermission().
    {"c", [](SDKManager& sdk, const string& text) { sdk.mApplyAction.Call(text == "1"); }},
    {"OnLoginResultMessage", OnLoginResult},
    {"OnSaveToPhotoAlbumResultMessage", OnPhotoSaved},
    {"OnSaveVideoToAlbumResultMessage", OnVideoSaved},
    {"OnImagePickerMessage", OnImagePicked},
    {"OnShareVideoResult", OnVideoShared},
    {"OnSharePictureResult", OnPictureShared},
    {"OnCreateVideoResult",
     [](SDKManager& sdk, const string& text) { sdk.CreateVideoResultCallback.Call(text == "1"); }},
    {"OnCreateVideoProgress", OnVideoProgress},

    {"OnGetStoreData", OnFetched},
    {"OnGetStorePicListData", OnFetched},
    {"OnGetUserInfo", OnPlayerInfo},
    {"OnUpdateOrAddData", OnWritten},
    {"OnDelStoreDataKey", OnWritten},
    {"OnBatchSetSubCollectionData", OnBatchWritten},
    {"OnRecieveDocInfoChanged", OnChanged<&CloudCalls::documents>},
    {"OnRecieveTargetKeyChanged", OnChanged<&CloudCalls::keys>},
};

}  // namespace

void SDKManager::SendNativeMessage(const string& message, const string& text)
{
  SDKManager* const sdk = Instance();
  // The lambda copies the message and the text, since it may run after the caller's strings are
  // gone.
  PostToMain(sdk, [sdk, message, text] {
    // A handler of the platform's own replaces the shared one: on IOS "OnImagePickerMessage" never
    // reaches the table above. Messages for which FindOfIOS() returns null, such as
    // "onVideoComplete", go on to it.
    if (const Handler own = GameUtil::IsIOS() ? FindOfIOS(message) : nullptr)
      return own(*sdk, text);
    const auto handler = handlers.find(message);
    if (handler == handlers.end())
      Log::Warning("The phone sent an unknown message: " + message);
    else
      handler->second(*sdk, text);
  });
}

}  // namespace vessa
