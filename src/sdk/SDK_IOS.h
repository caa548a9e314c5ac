#pragma once

#include "sdk/NativeBridge.h"

namespace vessa {

// The bridge for the platform "IOS". Virtual methods that it doesn't override mostly do nothing or return a
// fixed value.
class SDK_IOS : public NativeBridge {
public:
  void OpenWebView(const std::string& url, const std::string& title) override;
  void MarkGameInitFinish(const std::string&) override { Call("OnEngineGameInitFinish"); }

  void Log(const std::string& log) override { Call("Log", log); }
  bool CanGetIDFA() override { return Call<bool>("CanGetIDFA"); }
  std::string GetIDFA() override { return Call<std::string>("GetIDFA"); }
  std::int64_t GetFreeStorageSpace() override { return Call<std::int64_t>("GetFreeStorageSpace"); }
  std::int64_t GetTotalStorageSpace() override { return Call<std::int64_t>("GetTotalStorageSpace"); }
  bool CanUseSystemDarkMode() override { return Call<bool>("CanUseSystemDarkMode"); }
  bool IsSystemDarkMode() override { return Call<bool>("IsSystemDarkMode"); }
  bool HasVibrator() override;
  void DeviceVibrate(DeviceVibrateLevel level) override { Call("DeviceVibrate", int(level)); }
  void ShowSystemMsgWindow(const std::string& title, const std::string& content) override;
  std::string GetAppVersion() override { return Call<std::string>("GetAppVersion"); }
  std::string GetSDKVersion() override { return Call<std::string>("GetSDKVersion"); }
  std::string GetSDKUserID() override { return Call<std::string>("GetSDKUserID"); }
  std::string GetFPID() override { return Call<std::string>("GetSDKfpid"); }
  std::string GetChannel() override { return "AppleStore"; }
  void GoToSystemSetting(GoToSystemSettingType type) override;

  void SetSqliteString(const std::string& key, const std::string& value) override
  {
    Call("PlayerPrefs_SetString", key, value);
  }
  std::string GetSqliteString(const std::string& key, const std::string& defaultValue) override;
  void NativePlayerPrefs_SetString(const std::string& key, const std::string& value) override
  {
    SetSqliteString(key, value);
  }
  std::string NativePlayerPrefs_GetString(const std::string& key) override
  {
    return GetSqliteString(key, "");
  }
  void NativePlayerPrefs_Save() override { Call("PlayerPrefs_Save"); }
  bool WriteFileByNative(const std::string& path, const std::string& bytes) override;
  void SetB2BFlag(bool isOpen) override { Call("SetB2BFlag", isOpen); }
  void SetTGATimestamp(std::int64_t timestamp) override
  {
    Call("setThinkingDataTimestamp", std::to_string(timestamp));
  }
  void SetPersonalizedAds(bool flag) override { Call("SetPersonalizedAds", flag); }

  void CreateVideo(const std::string& imageFramePath, const std::string& outputPath, int fps,
                   const std::string& otherInfo) override;
  void SaveToPhotoAlbum(const std::string& picName, const std::string& imageBytes) override;
  void SaveVideoToAlbum(const std::string& videoPath) override { Leave("SaveVideoToAlbum", videoPath); }
  void ShowImagePicker(int width, int height, const std::string& folder) override
  {
    Call("ShowImagePicker", width, height, folder);
  }
  bool IsInstallApp(AppType app) override;
  bool OpenApp(const std::string& scheme) override { return Call<bool>("OpenApp", scheme); }
  void SendEMail(const std::string& target, const std::string& title, const std::string& content) override;
  void TurnToRate() override;
  std::string TryGetAppOpenURLParam() override { return Call<std::string>("GetAppOpenURLParam"); }
  std::string TryGetAppPushLaunchParam(const std::string& key) override
  {
    return Call<std::string>("GetAppPushLaunchParam", key);
  }

  void CheckIsAllowNotification(Answer<bool> onResult) override;
  bool GetPushState() override { return Call<bool>("GetPushState"); }
  bool CanApplyPushPermission() override { return Call<bool>("CanApplyNotificationPermission"); }
  void RegisterPush() override;
  void RegisterPush(const std::string& title, const std::string& content, float hour,
                    bool isRepeatDay) override
  {
    Call("RegisterPush", title, content, double(hour), isRepeatDay);
  }
  void RegisterPush(const std::string& title, const std::string& content, float hour, const std::string&,
                    bool isRepeatDay) override
  {
    RegisterPush(title, content, hour, isRepeatDay);
  }
  void ClearPush() override { Call("ClearPush"); }

  void StartAdLogic() override { Call("StartAD"); }
  std::optional<std::vector<int>> GetVideoAdsReadyInfo() override
  {
    return AskSlots("GetRewardReadyAds", "GetVideoAdsReadyInfo");
  }
  std::optional<std::vector<int>> GetInterstitialAdsReadyInfo() override
  {
    return AskSlots("GetInterstitialReadyAds", "GetInterstitialAdsReadyInfo");
  }
  std::optional<std::vector<int>> GetOpenAdsReadyInfo() override
  {
    return AskSlots("GetOpenADReadyAds", "GetOpenAdsReadyInfo");
  }
  bool IsCanPlayVideo(const std::string& param) override { return Call<bool>("IsRewardVideoReady", param); }
  bool ShowRewardVideo(const std::string& param) override { return Call("ShowRewardVideo", param), true; }
  bool IsCanShowInterstitialAD(const std::string& param) override
  {
    return Call<bool>("IsInterstitialReady", param);
  }
  bool ShowInterstitialAD(const std::string& param, int cd, int timeCD) override
  {
    return Call("ShowInterstitialAD", param, cd, timeCD), true;
  }
  bool IsCanShowOpenAd() override { return Call<bool>("IsOpenAdReady"); }
  bool ShowOpenAd() override { return Call("ShowOpenAd"), true; }
  bool IsCanShowBanner() override { return Call<bool>("IsBannerReady"); }
  bool ShowOrHideBannerAD(bool flag, SDKTargetLayout) override
  {
    return Call(flag ? "ShowADBannar" : "HideADBannar"), true;
  }
  int GetADBannerHeight() override { return Call<int>("GetADBannerHeight"); }
  void HiddenAllAds() override { Call("HiddenAllAds"); }
  void SetAutoLoadAdEnable(bool isEnable) override { Call("SetAutoLoadAdEnable", isEnable); }
  void LoadVideoAd() override { Call("LoadVideoAD"); }
  void LoadInterstitialAd() override { Call("LoadInterstitialAD"); }
  void LoadOpenAd() override { Call("LoadOpenAD"); }
  void SetAdLocalConfig(bool muted, const std::string& rvUnitId, const std::string& ivUnitId,
                        const std::string& bannerUnitId) override
  {
    Call("SetAdLocalConfig", muted, rvUnitId, ivUnitId, bannerUnitId);
  }
  void TriggerDebugMsg(const std::string& msg) override { Call("TriggerDebugMsg", msg); }
  bool IsGDPRUser() override { return Call<bool>("IsGDPRUser"); }
  void ShowUMPConsentView() override { Call("ShowUMPConsentView"); }
  bool NeedProcessADPermission() override { return Call<bool>("NeedProcessADPermission"); }
  bool CheckAdvertisingTrackingEnabled() override { return Call<bool>("CheckAdvertisingTrackingEnabled"); }
  bool CanRequestADPermission() override { return Call<bool>("CanRequestADPermission"); }
  bool IsGrantADPermission() override { return Call<bool>("IsGrantADPermission"); }
  void RequestADPermission(Owner owner, Answer<bool> onResult) override;

  void Login(LoginPlatformType type, const std::string& firebaseCollectionName) override;
  bool Logout(LogoutPlatformType type) override;
  bool IsAppleLoginSupport() override { return Call<bool>("IsAppleLoginSupport"); }
  void GetUserInfo(Owner owner, Answer<LoginPlatformResultInfo> action) override;
  void GetStoreData(Owner owner, const std::string& collectionName, const std::string& key,
                    Answer<GetAccountResultInfo> action) override;
  void GetStorePicListData(Owner owner, const std::string& collectionName,
                           const std::string& subCollectionName,
                           Answer<GetAccountResultInfo> action) override;
  void DeleteStoreData(Owner owner, const std::string& collectionName,
                       Answer<DeleteAccountResultInfo> action) override;
  void UpdateOrAddData(Owner owner, const std::string& collectionName, const std::string& key,
                       const JsonValue& value, bool valueIsJsonStr, const std::string& customData,
                       Answer<UpdateAccountResultInfo> action) override;
  void UpdateOrAddBatchData(Owner owner, const std::string& collectionName, const std::string& batchDataJson,
                            const std::string& customData, Answer<UpdateAccountResultInfo> action) override;
  void BatchSetSubCollectionData(Owner owner, const std::string& key, const std::string& collectionName,
                                 const std::string& subCollectionName, const std::string& batchDataJson,
                                 Answer<UpdateAccountResultInfo> action) override;
  void DelStoreDataKey(Owner owner, const std::string& collectionName, const std::string& key,
                       Answer<UpdateAccountResultInfo> action) override;
  void AddDocumentListener(Owner owner, const std::string& collectionName,
                           Answer<AccountDocPushInfo> action) override;
  void RemoveDocumentListener(Owner owner, const std::string& collectionName) override;

private:
  std::optional<std::vector<int>> AskSlots(const std::string& method, const std::string& operation);
  // Calls a method that opens a page of the system. Does nothing if the argument is empty.
  void Leave(const std::string& method, const std::string& path);
  void Write(Owner owner, const std::string& method, const NativeArguments& arguments, std::size_t needed,
             Answer<UpdateAccountResultInfo> action, const std::string& key = "");
  void Report(const std::string& method, const std::string& name, const JsonValue& dict);

  void DoFecthCountryCode() override { Call("FetchCountryCode"); }
  void DoShareVideo(const std::string& videoPath) override { Leave("ShareVideo", videoPath); }
  void DoSharePicture(const std::string& imagePath) override { Leave("SharePicture", imagePath); }
  void DoSendFlurryEvent(const std::string& eventName, const JsonValue& dict) override
  {
    Report("SendFlurryEvent", eventName, dict);
  }
  void DoSendProperty(const std::string& key, const std::string& value, SDKPropertyType type) override;
  void DoSendLaunchEvent(const std::string& key, const JsonValue& dict, const std::string&) override
  {
    Report("SendFlurryEvent", key, dict);
  }
  void DoSendRecomentEvent(const std::string& eventName, const JsonValue& dict) override
  {
    Report("SendRecomentEvent", eventName, dict);
  }
  void DoSendErrorExceptionEvent(const std::string& eventName, const JsonValue& dict) override
  {
    Report("SendErrorExceptionEvent", eventName, dict);
  }
  void DoSendAdjustEvent(const std::string& eventToken, const JsonValue& dict) override
  {
    Report("SendAdjustEvent", eventToken, dict);
  }
};

}  // namespace vessa
