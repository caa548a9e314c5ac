/*
 * Holds the handlers that SendNativeMessage() tries first on the platform "IOS". FindOfIOS() looks
 * them up by the message's name, and a name that isn't in the table goes on to the shared
 * handlers. Where messages differ only in the event or callback they end in, one template serves
 * them and takes that member as its parameter. FromCode() translates most short codes, and cloud
 * documents pass through ReadData() before GetCloud() receives them.
 */
#include <unordered_map>

#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/Pool.h"
#include "framework/tools/ParseHelper.h"
#include "sdk/CloudCalls.h"
#include "sdk/NativeMessages.h"
#include "sdk/SDKManager.h"

// Handlers for messages that only the platform "IOS" sends, or that have another format there.
namespace vessa {

using std::string;

namespace ios {  // a namespace, since NativeMessages.cpp has handlers with the same names

using namespace NativeMessages;

// Returns the value that belongs to the code, or "other" if the code is unknown.
template <class T>
T FromCode(const string& text, std::initializer_list<std::pair<const char*, T>> codes, T other)
{
  // The codes are compared as texts, so "01" doesn't match "1". If a code is listed twice, the
  // first entry counts.
  for (const auto& [code, value] : codes) {
    if (text == code)
      return value;
  }
  return other;
}

string GetPureText(const JsonValue& object, const char* key)
{
  return object[key].GetText();  // empty if the value isn't a text
}

void OnLoginResult(SDKManager& sdk, const string& text)
{
  // An empty text still raises an event, so whoever waits for the login learns that it failed.
  // Text that can't be parsed and objects that lack a key are only logged.
  if (text.empty())
    return sdk.onLoginResult.Raise(
        {.result = LoginPlatformResult::Failed, .failedMsg = "resultStr is null!"});
  JsonValue json;
  if (!FromJson(text, json))
    return Log::Error("SDK_IOS: OnLoginResultMessage(): json to object error! msg = " + text.substr(0, 200));
  if (json.IsNull())
    return;
  for (const char* const key :
       {"resultType", "platformType", "userID", "userName", "userPhotoURL", "loginErrorMsg"}) {
    // All six keys are required, even if the login failed or was cancelled. Only their presence is
    // checked; a value that isn't a text is later read as empty.
    if (!json.Has(key))
      return Log::Error("SDK_IOS: OnLoginResultMessage(): get data from dic error! msg = " +
                        text.substr(0, 200));
  }
  const std::int64_t result = json["resultType"].GetInteger(), platform = json["platformType"].GetInteger(-1);
  // Comes before the event, because its listeners may already start requests for the new player,
  // and those must survive.
  if (result == 1)
    sdk.GetCloud().Forget();  // ends the requests of the previous player
  // The platform's number is converted straight to the enum, so the values 1 to 3 there must match
  // the phone's numbers. Anything else, such as 4 or the default -1, becomes Unknown.
  sdk.onLoginResult.Raise({.platformType = platform >= 1 && platform <= 3 ? LoginPlatformType(platform)
                                                                          : LoginPlatformType::Unknown,
                           .result = result == 1   ? LoginPlatformResult::Success
                                     : result == 2 ? LoginPlatformResult::Cancel
                                                   : LoginPlatformResult::Failed,
                           .failedMsg = GetPureText(json, "loginErrorMsg"),
                           .userID = GetPureText(json, "userID"),
                           .userName = GetPureText(json, "userName"),
                           .userPortraitUrl = GetPureText(json, "userPhotoURL")});
}

// The template parameter is the event to raise, so saved pictures and saved videos share these
// codes.
template <Event<SavePhotoResult> SDKManager::*event>
void OnSaved(SDKManager& sdk, const string& text)
{
  const auto result = FromCode(text,
                               {{"", SavePhotoResult::Success},
                                {"1", SavePhotoResult::Failed_AccessRestrict},
                                {"2", SavePhotoResult::Failed}},
                               SavePhotoResult::Failed_Unknow);
  // Failed_Unknow only marks a code that isn't in the list. A text such as "7" therefore raises no
  // event.
  if (result != SavePhotoResult::Failed_Unknow)
    (sdk.*event).Raise(result);
}

// Pictures and videos use the same codes here, and "0" is a success. In the shared handler for
// pictures "0" is a failure, so the two can't stand in for each other.
template <CallbackSlot<ShareResult> SDKManager::*callback>
void OnShared(SDKManager& sdk, const string& text)
{
  (sdk.*callback)
      .Call(FromCode(text, {{"0", ShareResult::Success}, {"2", ShareResult::Cancel}}, ShareResult::Failed));
}

void OnImagePicked(SDKManager& sdk, const string& text)
{
  // An empty text is reported as a failure, while the shared handler ignores it. Text that can't
  // be parsed is only logged.
  if (text.empty())
    return sdk.onImagePickResult.Raise({.resultType = ImagePickResultType::Failed_Other});
  JsonValue json;
  if (string reason; !FromJson(text, json, &reason))
    return LogUnreadable("The picked image", text, reason);
  // The text "null" gets this far, too: its fields are empty, no result code matches, and the
  // listeners hear Failed_Other. For the file type 2 is a video and 3 a GIF, the reverse of the
  // order in the shared handler.
  sdk.onImagePickResult.Raise(
      {.resultType = FromCode(GetText(json, "resultCode"),
                              {{"0", ImagePickResultType::Success},
                               {"1", ImagePickResultType::Cancel},
                               {"2", ImagePickResultType::Failed_FileTooLarge}},
                              ImagePickResultType::Failed_Other),
       .filePath = GetText(json, "filePath"),
       .thumbnailFilePath = GetText(json, "thumbnailFilePath"),
       .fileType = FromCode(
           GetText(json, "fileType"),
           {{"1", ImagePickFileType::Image}, {"2", ImagePickFileType::Video}, {"3", ImagePickFileType::Gif}},
           ImagePickFileType::Unknow)});
}

void OnRevenue(SDKManager& sdk, const string& text)
{
  // The order of the keys matters, since TellRevenue() finds them by their position.
  TellRevenue(sdk, text, {"adFormat", "currency", "revenue", "netWorkName", "adType", "adUnitId"}, "SDK_IOS");
}

using Data = std::shared_ptr<const JsonValue>;  // null if the message contains no data

// Parses a cloud document on a background thread. The document is the value of "data" in the JSON object.
template <class Done>
void ReadData(SDKManager& sdk, const string& name, const string& text, Done done)
{
  // Name and text are copied, because the lambda runs on another thread, perhaps after the handler
  // has returned.
  const auto read = [name, text]() -> Data {
    JsonValue json;
    string reason;
    // An error is logged, but the function goes on and returns null, so "done" learns of the
    // failure and can pass it on.
    if (!text.empty() && !FromJson(text, json, &reason))
      Log::Error(Format("SDK_IOS: {0}(): json to object error! msg = {1}", name, reason));
    // If "data" is there with the value null, the pointer is still set and points to a null value.
    // Only a missing key gives a null pointer.
    return json.Has("data") ? std::make_shared<const JsonValue>(json["data"]) : nullptr;
  };
  Pool::Run(&sdk, read, done);
}

void OnFetched(SDKManager& sdk, const string& name, const string& key, const string& text)
{
  // The key is copied for the time after the parsing. A message without data is given as Failed,
  // so the request gets its answer in this case as well. The shared handler gives nothing for a
  // message that it can't read.
  ReadData(sdk, name, text, [&sdk, key](const Data& data) {
    sdk.GetCloud().fetches.Give(key, {data ? AccountResultType::Success : AccountResultType::Failed, data});
  });
}

void OnPlayerInfo(SDKManager& sdk, const string& text)
{
  const string name = "SDK_IOS: __OnGetCurrentLoginUserInfoCallback(): ";
  JsonValue json;
  // Failed is the answer unless all three keys are found. It is given at the end in every case,
  // even after an error.
  LoginPlatformResultInfo info{.result = LoginPlatformResult::Failed};
  // Three cases keep the Failed from above: unreadable text and an object that lacks a key are
  // logged, and a message without content isn't. When the keys are there, info is replaced as a
  // whole, so its result is then the default value of the struct.
  if (string reason; !text.empty() && !FromJson(text, json, &reason))
    Log::Error(name + "json to object error! msg = " + reason);
  else if (json.Has("userID") && json.Has("userName") && json.Has("userPhotoURL"))
    info = {.userID = GetPureText(json, "userID"),
            .userName = GetPureText(json, "userName"),
            .userPortraitUrl = GetPureText(json, "userPhotoURL")};
  else if (!json.IsNull())
    Log::Error(name + "get data from dic error! msg = " + text.substr(0, 200));
  sdk.GetCloud().players.Give("", info);
}

// Takes a bool because the messages spell success differently: "1" for
// __OnUpdateOrAddDataCallback, but "true" for __OnDelStoreDataKey and for batches.
UpdateAccountResultInfo ToResult(bool isDone)
{
  return {isDone ? AccountResultType::Success : AccountResultType::Failed};
}

void OnBatchWritten(SDKManager& sdk, const string& text)
{
  Log::Info("SDK.__OnBatchSetSubCollectionData state=" + text.substr(0, 200));
  JsonValue json;
  // As in the shared handler, an answer without a key can't be matched to a write and is only
  // logged.
  if (FromJson(text, json) && json.Has("key"))
    sdk.GetCloud().writes.Give(GetText(json, "key"), ToResult(GetText(json, "result") == "true"));
}

// These events carry no data, so the text is ignored.
template <Event<> SDKManager::*event>
void OnView(SDKManager& sdk, const string&)
{
  (sdk.*event).Raise();
}

// An entry here hides the shared handler of the same name, so it has to do the whole work for its
// message.
const std::unordered_map<string, Handler> handlers = {
    {"OnCheckIsAllowNotificationMessage",
     [](SDKManager& sdk, const string& text) {
       // Anything but "1" means that notices aren't allowed.
       sdk.m_checkIsAllowNotificationCallback.CallOnce(text == "1");
     }},
    {"OnRequestADPermissionResultMessage",
     [](SDKManager& sdk, const string& text) { sdk.m_requestADPermissionCallback.CallOnce(text == "1"); }},
    {"OnAdjustDeferredDeeplinkMsg",
     [](SDKManager& sdk, const string& text) { sdk.onAdjustDeferredDeeplinkCallback.Call(text); }},
    {"OnSaveToPhotoAlbumResultMessage", OnSaved<&SDKManager::onSaveToPhotoAlbumResult>},
    {"OnSaveVideoToAlbumResultMessage", OnSaved<&SDKManager::onSaveVideoToAlbumResult>},
    {"OnSharePictureResult", OnShared<&SDKManager::mSharePictureCallback>},
    {"OnShareVideoResult", OnShared<&SDKManager::mShareVideoCallback>},
    {"OnADRevenueMsg", OnRevenue},
    {"OnLoginResultMessage", OnLoginResult},
    {"OnImagePickerMessage", OnImagePicked},
    {"OnEngineViewWillAppear", OnView<&SDKManager::onEngineViewWillAppear>},
    {"OnEngineViewDidAppear", OnView<&SDKManager::onEngineViewDidAppear>},
    {"OnEngineViewWillDisappear", OnView<&SDKManager::onEngineViewWillDisappear>},
    {"OnEngineViewDidDisappear", OnView<&SDKManager::onEngineViewDidDisappear>},

    {"__OnGetStoreDataCallback",
     [](SDKManager& sdk, const string& text) {
       // The message doesn't say which request it answers, so the key is fixed. Single documents
       // and picture lists have different keys, which keeps their answers apart.
       OnFetched(sdk, "__OnGetStoreDataCallback", "document", text);
     }},
    {"__OnGetStorePicListData",
     [](SDKManager& sdk, const string& text) {
       OnFetched(sdk, "__OnGetStorePicListData", "pictures", text);
     }},
    {"__OnDocumentListenerCallback",
     [](SDKManager& sdk, const string& text) {
       ReadData(sdk, "__OnDocumentListenerCallback", text, [&sdk](const Data& data) {
         // Unlike a fetch, a change without data is dropped, since no request waits for it.
         if (data)
           sdk.GetCloud().documents.Tell("", *data);
       });
     }},
    {"__OnDeleteStoreDataCallback",
     [](SDKManager& sdk, const string& text) {
       // An empty text means that the deletion succeeded. The text is passed on in both cases.
       sdk.GetCloud().deletions.Give("", {text.empty(), text});
     }},
    {"__OnGetCurrentLoginUserInfoCallback", OnPlayerInfo},
    {"__OnUpdateOrAddDataCallback",
     [](SDKManager& sdk, const string& text) { sdk.GetCloud().writes.Give("", ToResult(text == "1")); }},
    {"__OnDelStoreDataKey",
     [](SDKManager& sdk, const string& text) { sdk.GetCloud().writes.Give("", ToResult(text == "true")); }},
    {"__OnBatchSetSubCollectionData", OnBatchWritten},
};

}  // namespace ios

NativeMessages::Handler NativeMessages::FindOfIOS(const string& message)
{
  // The name must match exactly. A message that isn't found is no error here, so nothing is
  // logged.
  const auto found = ios::handlers.find(message);
  return found == ios::handlers.end() ? nullptr : found->second;
}

}  // namespace vessa
