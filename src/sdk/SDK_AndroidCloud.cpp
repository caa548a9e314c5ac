#include "sdk/CloudCalls.h"
#include "sdk/SDK_Android.h"

// Signing in and cloud documents on the platform "Android".
namespace vessa {

void SDK_Android::Login(LoginPlatformType type, const std::string& firebaseCollectionName)
{
  if (type == LoginPlatformType::Unknown)
    return;
  CallWillShowSystemWindowEvent();
  Call(type == LoginPlatformType::Google ? "loginGoogle" : "loginFacebook", firebaseCollectionName);
}

bool SDK_Android::Logout(LogoutPlatformType type)
{
  if (type == LogoutPlatformType::Firebase)
    GetCloud().Forget();
  return Call<bool>("logoutClient", int(type));
}

void SDK_Android::GetUserInfo(Owner owner, Answer<LoginPlatformResultInfo> action)
{
  GetCloud().players.Join("", std::move(owner), std::move(action), Prepare("getLoginUserInfo", {}));
}

void SDK_Android::GetStoreData(Owner owner, const std::string& collectionName, const std::string& key,
                               Answer<GetAccountResultInfo> action)
{
  GetCloud().fetches.Join(key, std::move(owner), std::move(action),
                          Prepare("getFirebaseDocData", {collectionName, key}));
}

void SDK_Android::GetStorePicListData(Owner owner, const std::string& collectionName,
                                      const std::string& subCollectionName,
                                      Answer<GetAccountResultInfo> action)
{
  GetCloud().fetches.Join(subCollectionName, std::move(owner), std::move(action),
                          Prepare("getFirebaseSubCollectionData", {collectionName, subCollectionName}));
}

// This platform can't delete accounts, so the request is refused.
void SDK_Android::DeleteStoreData(Owner owner, const std::string&, Answer<DeleteAccountResultInfo> action)
{
  GetCloud().deletions.Ask("", std::move(owner), std::move(action), [] { return false; });
}

void SDK_Android::UpdateOrAddData(Owner owner, const std::string& collectionName, const std::string& key,
                                  const JsonValue& value, bool valueIsJsonStr, const std::string&,
                                  Answer<UpdateAccountResultInfo> action)
{
  const JsonValue envelope = JsonValue::Object{{"data", value}, {"valueIsJsonStr", valueIsJsonStr}};
  GetCloud().writes.Ask("", std::move(owner), std::move(action),
                        Prepare("updateOrAddDocData", {collectionName, key, ToJson(envelope)}));
}

void SDK_Android::UpdateOrAddBatchData(Owner owner, const std::string& collectionName,
                                       const std::string& batchDataJson, const std::string& customData,
                                       Answer<UpdateAccountResultInfo> action)
{
  GetCloud().writes.Ask("", std::move(owner), std::move(action),
                        Prepare("batchUpdateOrAddDocData", {collectionName, batchDataJson, customData}));
}

void SDK_Android::DelStoreDataKey(Owner owner, const std::string& collectionName, const std::string& key,
                                  Answer<UpdateAccountResultInfo> action)
{
  GetCloud().writes.Ask("", std::move(owner), std::move(action),
                        Prepare("deleteFirebaseDocKey", {collectionName, key}));
}

void SDK_Android::BatchSetSubCollectionData(Owner owner, const std::string& key,
                                            const std::string& collectionName,
                                            const std::string& subCollectionName,
                                            const std::string& batchDataJson,
                                            Answer<UpdateAccountResultInfo> action)
{
  GetCloud().writes.Ask(
      key, std::move(owner), std::move(action),
      Prepare("batchSetSubCollectionData", {key, collectionName, subCollectionName, batchDataJson}));
}

void SDK_Android::AddDocumentListener(Owner owner, const std::string& collectionName,
                                      Answer<AccountDocPushInfo> action)
{
  const auto tell = [action](const JsonValue& content) { action({content}); };
  if (IsReady() && !collectionName.empty() &&
      GetCloud().documents.Add(collectionName, std::move(owner), tell))
    Call("addFireDataListener", collectionName);
}

void SDK_Android::RemoveDocumentListener(Owner owner, const std::string& collectionName)
{
  if (GetCloud().documents.Remove(collectionName, owner))
    Call("removeFireDataListener", collectionName);
}

void SDK_Android::AddTargetKeyListener(Owner owner, const std::string& collectionName, const std::string& key,
                                       Answer<AccountTargetKeyPushInfo> action)
{
  const auto tell = [action](const JsonValue& content) { action({content}); };
  if (IsReady() && GetCloud().keys.Add(collectionName + key, std::move(owner), tell))
    Call("addTargetKeyListener", collectionName, key);
}

void SDK_Android::RemoveTargetKeyListenrer(const std::string& collectionName, const std::string& key)
{
  if (IsReady())
    Call("removeTargetKeyListener", collectionName, key);
}

}  // namespace vessa
