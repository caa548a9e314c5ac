#pragma once

#include <map>

#include "sdk/NativeBridge.h"

namespace vessa {

// The bridge for the platform "Android". Each operation calls a native method by its name. Some values that
// can't change during a run are requested only once.
class SDK_Android : public NativeBridge {
public:
  bool InitSDKManager(const SDKInitInfo& sdkInitInfo) override;
  void OpenWebView(const std::string& url, const std::string& title) override;
  std::optional<RecomentdationArgs> GetRecomentArgs() override;
  void MarkGameInitFinish(const std::string& gameInfo) override { Call("GameInitFinish", gameInfo); }

  std::string GetOSVersion() override { return AskOnce(mOSVersion, "GetOSVersion"); }
  int GetEnterType() override { return Call<int>("GetEnterType"); }
  std::string GetEnterArgs() override { return Call<std::string>("GetEnterArgs"); }
  std::int64_t GetInstallTime() override { return AskOnce(mInstallTs, "GetInstallTime"); }
  std::string GetAdjustInfo() override { return Call<std::string>("GetAdjustInfo"); }
  void Log(const std::string& log) override { Call("Log", log); }
  std::int64_t GetFreeStorageSpace() override { return Call<std::int64_t>("GetFreeStorageSpace"); }
  std::int64_t GetTotalStorageSpace() override { return AskOnce(mTotalBytes, "GetDeviceTotalBytes"); }
  std::int64_t GetFreeMemorySpace() override { return Call<std::int64_t>("GetFreeMemorySpace"); }
  std::string GetDeviceAvailablePath() override { return Call<std::string>("GetAvailablePath"); }
  bool IsTablet() override { return AskOnce(mIsTabletFlag, "IsTablet"); }
  bool CanUseSystemDarkMode() override { return Call<bool>("CanUseSystemDarkMode"); }
  bool IsSystemDarkMode() override { return Call<bool>("IsSystemDarkMode"); }
  bool HasVibrator() override { return Call<bool>("hasVibrator"); }
  void DeviceVibrate(DeviceVibrateLevel vibrateLevel) override { Call("vibrator", int(vibrateLevel)); }
  int GetPXByDP(int dpValue) override { return AskOnce(mDpsDict[dpValue], "GetPXByDP", dpValue); }
  bool ChangeIcon(int iconId) override { return Call<bool>("ChangeIcon", iconId); }
  void ShowSystemMsgWindow(const std::string& title, const std::string& content) override
  {
    Call("ShowSystemMsgWindow", title, content);
  }
  void DoSaveWhenApplicationPause() override { Call("DoSaveWhenApplicationPause"); }
  void MarkIsDoFocusSave(bool doSave) override;
  void ForceExit() override { Call("ForceExit"); }

  std::string GetAppVersion() override { return AskOnce(mAppVersion, "GetAppVersion"); }
  std::string GetSDKVersion() override { return AskOnce(mSDKVersion, "GetSDKVersion"); }
  std::string GetSDKUserID() override { return AskOnce(mUserId, "GetUserId"); }
  std::string GetGAID() override { return Call<std::string>("GetGAID"); }
  std::string GetFPID() override { return Call<std::string>("GetFPID"); }
  std::string GetChannel() override { return AskOnce(mChannel, "GetChannel"); }

  bool CheckStoragePermission() override { return Call<bool>("CheckStoragePermission"); }
  void ApplayStoragePermission(Owner owner, Answer<bool> action) override;
  bool IsGoToSetting() override { return Call<bool>("IsGoToSetting"); }
  void GoToSystemSetting(GoToSystemSettingType type) override;
  void SetPersonalizedAds(bool flag) override { Call("SetPersonalizedAds", flag); }

  void SetSqliteString(const std::string& key, const std::string& value) override
  {
    Call("SetString", key, value);
  }
  std::string GetSqliteString(const std::string& key, const std::string& defaultValue) override
  {
    return Call<std::string>("GetString", key, defaultValue);
  }
  bool WriteFileByNative(const std::string& path, const std::string& bytes) override;
  void UploadFile(const std::string& filePath, const std::string& serverPath) override
  {
    Call("uploadFile", filePath, serverPath);
  }
  void SetB2BFlag(bool isOpen) override { Call("SetB2BFlag", isOpen); }
  void SetTGATimestamp(std::int64_t timestamp) override { Call("SetTGATimestamp", timestamp); }

  bool isCanCreateVideo() override { return !IsReady() || Call<bool>("CanCreateVideo"); }
  void CreateVideo(const std::string& imageFramePath, const std::string& outputPath, int fps,
                   const std::string& otherInfo) override
  {
    Call("GenerateVideoEngine", imageFramePath, outputPath, fps, otherInfo);
  }
  void StartRecordFrame(const std::string& outputPath, int /*width*/, int /*height*/, int fps) override
  {
    Call("startRecordFrame", outputPath, fps);
  }
  void UpdateRecordFrame(const std::string& targetPicturePath) override
  {
    Call("updateFrame", targetPicturePath);
  }
  void StopRecordAction() override { Call("stopRecord"); }
  void SaveToPhotoAlbum(const std::string& picName, const std::string& imageBytes) override;
  void SaveVideoToAlbum(const std::string& videoPath) override;
  void ShowImagePicker(int expectThumbnailWidth, int expectThumbnailHeight,
                       const std::string& outputFolderPath) override
  {
    Call("SelectGallery", expectThumbnailWidth, expectThumbnailHeight, outputFolderPath);
  }
  void SetWallPaper(const std::string& imageBytes) override;

  bool IsInstallApp(AppType app) override;
  void SendEMail(const std::string& target, const std::string& title, const std::string& content) override;
  void TurnToRate() override;
  std::string TryGetAppOpenURLParam() override { return Call<std::string>("GetFbBuffer"); }
  std::string TryGetAppPushLaunchParam(const std::string& key) override
  {
    return Call<std::string>("GetStringDataFromLaunchBundle", key);
  }
  std::string GetFacebookDPInfo() override { return Call<std::string>("GetDetailInfoFromFacebook"); }
  std::string GetDeepLinkInfo() override { return IsReady() ? Call<std::string>("getDeepLinkInfo") : ""; }

  void CheckIsAllowNotification(Answer<bool> onResult) override;
  bool GetPushState() override { return Call<bool>("GetPushState"); }
  bool CanApplyPushPermission() override { return Call<bool>("CanApplyNotificationPermission"); }
  using SDKManager::RegisterPush;
  void RegisterPush() override;
  void OpenPush(const std::string& notifConfig) override { Call("OpenPush", notifConfig); }
  void SendReturnGameByPullMsg() override;

  void StartAdLogic() override;
  std::optional<std::vector<int>> GetVideoAdsReadyInfo() override
  {
    return AskSlots("GetRewardVideoReadyInfo");
  }
  std::optional<std::vector<int>> GetInterstitialAdsReadyInfo() override
  {
    return AskSlots("GetInterstitialReadyInfo");
  }
  std::optional<std::vector<int>> GetOpenAdsReadyInfo() override { return AskSlots("GetOpenAdReadyInfo"); }
  bool IsCanPlayVideo(const std::string& param) override { return Call<bool>("IsRewardVideoSuc", param); }
  bool ShowRewardVideo(const std::string& param) override;
  bool IsCanShowInterstitialAD(const std::string& param) override
  {
    return Call<bool>("IsInterstitialADSuc", param);
  }
  bool ShowInterstitialAD(const std::string& param, int cd, int timeCD) override;
  bool IsCanShowOpenAd() override { return Call<bool>("IsOpenAdSuc"); }
  bool ShowOpenAd() override { return Call<bool>("ShowOpenAd"); }
  bool IsCanShowBanner() override { return Call<bool>("IsBannerSuc"); }
  bool ShowOrHideBannerAD(bool flag, SDKTargetLayout pos) override;
  bool ShowOrHideBNativeBannerAD(bool flag, SDKTargetLayout pos) override;
  int GetADBannerHeight() override { return Call<int>("GetAdaptiveBannerHeight"); }
  void HiddenAllAds() override { Call("HiddenAllAds"); }
  void SetAutoLoadAdEnable(bool isEnable) override { Call("SetAutoLoadAd", isEnable); }
  void LoadVideoAd() override { Call("LoadAdByType", int(AdType::RewardAd)); }
  void LoadInterstitialAd() override { Call("LoadAdByType", int(AdType::InterstitialAd)); }
  void LoadOpenAd() override { Call("LoadAdByType", int(AdType::OpenAd)); }
  void OpenSendAdFailInfoEvent() override { Call("OpenSendAdFailInfoEvent"); }
  void CloseSendAdFailInfoEvent() override { Call("CloseSendAdFailInfoEvent"); }
  void SetAdLocalConfig(bool muted, const std::string& rvUnitId, const std::string& ivUnitId,
                        const std::string& bannerUnitId) override
  {
    Call("SetAdLocalConfig", muted, rvUnitId, ivUnitId, bannerUnitId);
  }
  void TriggerDebugMsg(const std::string& msg) override { Call("TriggerDebug", msg); }
  bool IsGDPRUser() override { return Call<bool>("IsGDPRUser"); }
  void ShowUMPConsentView() override { Call("ShowUMPConsentView"); }

  void SendFirebaseEvent(const std::string& eventName, const JsonValue& dict) override
  {
    Call("SendFirebaseEvent", eventName, ToJson(dict));
  }
  void SendFacebookEvent(const std::string& eventName, const JsonValue& dict) override
  {
    Call("SendFacebookEvent", eventName, ToJson(dict));
  }
  void SendFacebookEvent(const std::string& eventName, double valueToSum, const JsonValue& dict) override
  {
    Call("SendFacebookEvent", eventName, valueToSum, ToJson(dict));
  }
  void SendEngineException(const std::string& condition, const std::string& fileName,
                           const std::string& trace, const std::string& otherInfo) override
  {
    Call("SendEngineException", condition, fileName, trace, otherInfo);
  }
  void SendEngineExceptionBatch(const std::string& args) override;

  void Login(LoginPlatformType type, const std::string& firebaseCollectionName) override;
  bool Logout(LogoutPlatformType type) override;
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
  void AddTargetKeyListener(Owner owner, const std::string& collectionName, const std::string& key,
                            Answer<AccountTargetKeyPushInfo> action) override;
  void RemoveTargetKeyListenrer(const std::string& collectionName, const std::string& key) override;

private:
  bool IsReady() override { return mInitFlag && GetNative(); }

  enum class AdType : std::int32_t { RewardAd, InterstitialAd, OpenAd };
  template <class T>
  using Cached = std::optional<T>;

  template <class T, class... Values>
  T AskOnce(Cached<T>& answer, const std::string& method, const Values&... values)
  {
    if (!answer || IsEmpty(*answer))
      answer = Call<T>(method, values...);
    return *answer;
  }
  static bool IsEmpty(const std::string& text) { return text.empty(); }
  static bool IsEmpty(std::int64_t) { return false; }

  std::optional<std::vector<int>> AskSlots(const std::string& method);
  void WarnOfPermissionWindow();
  void DoFecthCountryCode() override { Call("FetchCountryCode"); }
  void DoShareVideo(const std::string& videoPath) override;
  void DoSharePicture(const std::string& imagePath) override;
  void DoSendFlurryEvent(const std::string& eventName, const JsonValue& dict) override
  {
    Call("SendAnalyticsEvent", eventName, ToJson(dict));
  }
  void DoSendProperty(const std::string& key, const std::string& value, SDKPropertyType type) override
  {
    Call("SendProperty", key, value, int(type));
  }
  void DoSendLaunchEvent(const std::string& /*key*/, const JsonValue& /*dict*/,
                         const std::string& oldValue) override
  {
    Call("SendLaunchEvent", oldValue);
  }
  void DoSendRecomentEvent(const std::string& eventName, const JsonValue& dict) override
  {
    Call("SendRecommentEvent", eventName, TextOf(dict));
  }
  void DoSendErrorExceptionEvent(const std::string& eventName, const JsonValue& dict) override
  {
    Call("SendException", eventName, TextOf(dict));
  }
  static std::string TextOf(const JsonValue& dict) { return dict.IsNull() ? "" : ToJson(dict); }

  bool mInitFlag = false;
  bool mAdFlag = false;
  int mMarkIsDoFocusSaveRef = 0;  // number of open windows that prevent saving when the game loses the focus

  std::optional<RecomentdationArgs> mCurRecomentdationArgs;
  Cached<std::string> mOSVersion, mAppVersion, mSDKVersion, mUserId, mChannel;
  Cached<std::int64_t> mTotalBytes, mInstallTs;
  Cached<bool> mIsTabletFlag;
  std::map<int, Cached<int>> mDpsDict;
};

}  // namespace vessa
