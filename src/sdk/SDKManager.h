#pragma once

#include <map>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/Event.h"
#include "framework/Engine.h"
#include "sdk/CallbackSlot.h"
#include "sdk/SDKRecords.h"

namespace vessa {

struct CloudCalls;

#pragma GCC diagnostic push
// the default implementations below ignore their parameters
#pragma GCC diagnostic ignored "-Wunused-parameter"

// The bridge to the phone, through which the game uses the device. SDK_Android and SDK_IOS override what
// their platform supports. The other virtual methods mostly do nothing or return a fixed value. Results that
// take time arrive as messages of the native side, each in a later frame.
class SDKManager : public Tracked {
public:
  template <class T>
  using Answer = std::function<void(const T&)>;
  using Owner = Ref<const Tracked>;

  // Returns the only instance. It is created at the first use, on any thread, and destroyed at the end of the
  // run. After that this returns null.
  static SDKManager* Instance();
  ~SDKManager() override;

  // Called by the phone to send a message to the game, which handles it later on the main thread. Any thread
  // may call this. Messages keep their order and wait while the game is paused.
  static void SendNativeMessage(const std::string& message, const std::string& text);

  virtual bool InitSDKManager(const SDKInitInfo& sdkInitInfo) { return true; }
  virtual void OpenWebView(const std::string& url, const std::string& title);
  void OpenUrl(const std::string& url);
  static void CallWillShowSystemWindowEvent() { onWillShowSystemWindow.Raise(); }
  void TurnToFaceBook(const std::string& url);  // url has the form "page id|pellora|address"
  // "message" is a link that opens something in the game
  void TurnFromFbCallBack(const std::string& message);
  void TurnFromAdsCallBack(const std::string& message);
  void DealOpenExtraData(const std::map<std::string, std::string>& launchData);
  virtual std::optional<RecomentdationArgs> GetRecomentArgs() { return {}; }
  virtual void MarkGameInitFinish(const std::string& gameInfo) {}

  virtual int GetOSIntVersion() { return 29; }
  virtual int GetAppVersionCode() { return 2730; }
  virtual std::string GetOSVersion();
  virtual int GetEnterType() { return 1; }
  virtual std::string GetEnterArgs() { return {}; }
  virtual std::int64_t GetInstallTime() { return 0; }  // milliseconds since 1970; 0 or -1 if unknown
  virtual std::string GetAdjustInfo() { return {}; }
  virtual void Log(const std::string& log);
  virtual bool CanGetIDFA() { return false; }
  virtual std::string GetIDFA() { return {}; }
  // This size and the next two are in bytes, or -1 if unknown.
  virtual std::int64_t GetFreeStorageSpace() { return -1; }
  virtual std::int64_t GetTotalStorageSpace() { return -1; }
  virtual std::int64_t GetFreeMemorySpace() { return -1; }
  virtual std::string GetDeviceAvailablePath() { return {}; }
  virtual bool IsLowDevice();
  virtual bool IsTablet() { return false; }
  virtual bool CanUseSystemDarkMode() { return false; }
  virtual bool IsSystemDarkMode() { return false; }
  virtual bool HasVibrator() { return false; }
  virtual void DeviceVibrate(DeviceVibrateLevel vibrateLevel) {}
  virtual int GetPXByDP(int dpValue) { return -1; }
  virtual bool ChangeIcon(int iconId) { return false; }
  virtual void ShowSystemMsgWindow(const std::string& title, const std::string& content) {}
  virtual void DoSaveWhenApplicationPause() {}
  // doSave: whether the game is saved when it loses the focus. False while a window has a text field.
  virtual void MarkIsDoFocusSave(bool doSave) {}
  virtual void ForceExit() {}

  virtual std::string GetAppVersion() { return "1.0.0.editor_ver"; }
  virtual std::string GetSDKVersion() { return "no sdk"; }
  virtual std::string GetSDKUserID() { return "unknown"; }
  virtual std::string GetGAID() { return {}; }
  virtual std::string GetFPID() { return {}; }
  virtual std::string GetChannel() { return "google"; }
  // The callback isn't called on platforms that can't find out the country. A second call replaces it.
  void FecthCountryCode(Owner owner, Answer<std::string> callback);

  virtual bool CheckStoragePermission() { return false; }
  virtual void ApplayStoragePermission(Owner owner, Answer<bool> action);
  virtual bool IsGoToSetting() { return false; }
  virtual void GoToSystemSetting(GoToSystemSettingType type) {}
  virtual void SetPersonalizedAds(bool flag) {}
  virtual bool NeedProcessADPermission() { return false; }
  virtual bool CheckAdvertisingTrackingEnabled() { return false; }
  virtual bool CanRequestADPermission() { return false; }
  virtual bool IsGrantADPermission() { return true; }
  virtual void RequestADPermission(Owner owner, Answer<bool> onResult) {}

  // Stores a text by its key, separate from the engine's preferences. Any thread may read the texts.
  virtual void SetSqliteString(const std::string& key, const std::string& value) {}
  virtual std::string GetSqliteString(const std::string& key, const std::string& defaultValue) { return {}; }
  virtual void NativePlayerPrefs_SetString(const std::string& key, const std::string& value) {}
  virtual std::string NativePlayerPrefs_GetString(const std::string& key) { return {}; }
  virtual void NativePlayerPrefs_Save() {}

  virtual bool WriteFileByNative(const std::string& path, const std::string& bytes) { return false; }
  virtual void UploadFile(const std::string& filePath, const std::string& serverPath) {}
  virtual void SetB2BFlag(bool isOpen) {}
  virtual void SetTGATimestamp(std::int64_t timestamp) {}

  virtual bool isCanCreateVideo() { return true; }
  virtual void CreateVideo(const std::string& imageFramePath, const std::string& outputPath, int fps,
                           const std::string& otherInfo)
  {
  }
  virtual void StartRecordFrame(const std::string& outputPath, int width, int height, int fps) {}
  virtual void UpdateRecordFrame(const std::string& targetPicturePath) {}
  virtual void StopRecordAction() {}

  // These two functions never call onResult on platforms that can't share files. A second call before the
  // result arrives replaces the callback of the first.
  void ShareVideo(Owner owner, const std::string& videoPath, Answer<ShareResult> onResult);
  void SharePicture(Owner owner, const std::string& imagePath, Answer<ShareResult> onResult);
  virtual void SaveToPhotoAlbum(const std::string& picName, const std::string& imageBytes) {}
  virtual void SaveVideoToAlbum(const std::string& videoPath) {}
  virtual void ShowImagePicker(int expectThumbnailWidth, int expectThumbnailHeight,
                               const std::string& outputFolderPath)
  {
  }
  virtual void SetWallPaper(const std::string& imageBytes) {}

  virtual bool IsInstallApp(AppType app) { return false; }
  virtual bool OpenApp(const std::string& appSchemeName) { return false; }
  virtual void Authorize(int platformType) {}
  virtual void SendEMail(const std::string& target, const std::string& title, const std::string& content) {}
  virtual void TurnToRate() {}
  virtual std::string TryGetAppOpenURLParam() { return {}; }
  virtual std::string TryGetAppPushLaunchParam(const std::string& key) { return {}; }
  virtual std::string GetFacebookDPInfo() { return "empty"; }
  virtual std::string GetDeepLinkInfo() { return {}; }

  // Tells onResult whether notifications are allowed: on the platform "IOS" later, otherwise immediately.
  virtual void CheckIsAllowNotification(Answer<bool> onResult);
  virtual bool CheckSingleSDKState(const std::string& id) { return false; }
  virtual bool GetPushState() { return false; }
  virtual bool CanApplyPushPermission() { return false; }
  virtual void RegisterPush() {}
  virtual void RegisterPush(const std::string& title, const std::string& content, float hour,
                            bool isRepeatDay)
  {
  }
  virtual void RegisterPush(const std::string& title, const std::string& content, float hour,
                            const std::string& pushType, bool isRepeatDay)
  {
  }
  virtual void OpenPush(const std::string& notifConfig) {}
  virtual void ClearPush() {}
  virtual void SendReturnGameByPullMsg() {}

  virtual void StartAdLogic() {}
  virtual void CallAdLifeCycle(int cycleType) {}
  // This function and the next two return a number for each ad slot: 0 if no ad is loaded there. They return
  // nothing if the slots are unknown.
  virtual std::optional<std::vector<int>> GetVideoAdsReadyInfo() { return {}; }
  virtual std::optional<std::vector<int>> GetInterstitialAdsReadyInfo() { return {}; }
  virtual std::optional<std::vector<int>> GetOpenAdsReadyInfo() { return {}; }
  virtual bool IsCanPlayVideo(const std::string& param) { return false; }
  virtual bool ShowRewardVideo(const std::string& param) { return false; }
  void VideoPlayFailed(Owner owner, std::function<void()> ac) { mPlayFailed.Set(owner, ac); }
  virtual bool IsCanShowInterstitialAD(const std::string& param) { return false; }
  virtual bool ShowInterstitialAD(const std::string& param, int cd, int timeCD) { return false; }
  virtual bool IsCanShowOpenAd() { return false; }
  virtual bool ShowOpenAd() { return false; }
  virtual bool IsCanShowBanner() { return false; }
  virtual bool ShowOrHideBannerAD(bool flag, SDKTargetLayout pos) { return false; }
  virtual bool ShowOrHideBNativeBannerAD(bool flag, SDKTargetLayout pos) { return false; }
  virtual int GetADBannerHeight() { return -1; }  // in pixels; below 1 if unknown
  virtual void HiddenAllAds() {}
  virtual void SetAutoLoadAdEnable(bool isEnable) {}
  virtual void LoadVideoAd() {}
  virtual void LoadInterstitialAd() {}
  virtual void LoadOpenAd() {}
  virtual void OpenSendAdFailInfoEvent() {}
  virtual void CloseSendAdFailInfoEvent() {}
  virtual void SetAdLocalConfig(bool muted, const std::string& rvUnitId, const std::string& ivUnitId,
                                const std::string& bannerUnitId)
  {
  }
  virtual void TriggerDebugMsg(const std::string& msg) {}
  virtual bool IsGDPRUser() { return false; }
  virtual void ShowUMPConsentView() {}

  // Sends an analytics event. dict: a JSON object with the event's parameters, or null if there are none.
  void SendFlurryEvent(const std::string& eventName, const JsonValue& dict)
  {
    DoSendFlurryEvent(eventName, dict);
  }
  void SendProperty(const std::string& key, const std::string& value, SDKPropertyType type)
  {
    DoSendProperty(key, value, type);
  }
  void SendLaunchEvent(const std::string& key, const JsonValue& dict, const std::string& oldValue)
  {
    DoSendLaunchEvent(key, dict, oldValue);
  }
  void SendRecomentEvent(const std::string& eventName, const JsonValue& dict)
  {
    DoSendRecomentEvent(eventName, dict);
  }
  void SendErrorExceptionEvent(const std::string& eventName, const JsonValue& dict)
  {
    DoSendErrorExceptionEvent(eventName, dict);
  }
  void SendAdjustEvent(const std::string& eventToken, const JsonValue& dict)
  {
    DoSendAdjustEvent(eventToken, dict);
  }
  virtual void SendFirebaseEvent(const std::string& eventName, const JsonValue& dict) {}
  virtual void SendFacebookEvent(const std::string& eventName, const JsonValue& dict) {}
  virtual void SendFacebookEvent(const std::string& eventName, double valueToSum, const JsonValue& dict) {}
  virtual void SendEngineException(const std::string& condition, const std::string& fileName,
                                   const std::string& trace, const std::string& otherInfo)
  {
  }
  virtual void SendEngineExceptionBatch(const std::string& args) {}

  virtual void Login(LoginPlatformType type, const std::string& firebaseCollectionName) {}
  virtual bool Logout(LogoutPlatformType type) { return false; }
  virtual bool IsAppleLoginSupport() { return false; }
  virtual void LoginPlatformByFirebase(Owner owner, LoginPlatformType type,
                                       Answer<LoginPlatformResultInfo> action)
  {
  }
  virtual void LogoutByFirebase(Owner owner, Answer<AccountLogoutResultInfo> action) {}
  virtual void GetUserInfo(Owner owner, Answer<LoginPlatformResultInfo> action) {}
  virtual void GetStoreData(Owner owner, const std::string& collectionName, const std::string& key,
                            Answer<GetAccountResultInfo> action)
  {
  }
  virtual void GetStorePicListData(Owner owner, const std::string& collectionName,
                                   const std::string& subCollectionName, Answer<GetAccountResultInfo> action)
  {
  }
  virtual void DeleteStoreData(Owner owner, const std::string& collectionName,
                               Answer<DeleteAccountResultInfo> action)
  {
  }
  virtual void UpdateOrAddData(Owner owner, const std::string& collectionName, const std::string& key,
                               const JsonValue& value, bool valueIsJsonStr, const std::string& customData,
                               Answer<UpdateAccountResultInfo> action)
  {
  }
  virtual void UpdateOrAddBatchData(Owner owner, const std::string& collectionName,
                                    const std::string& batchDataJson, const std::string& customData,
                                    Answer<UpdateAccountResultInfo> action)
  {
  }
  virtual void BatchSetSubCollectionData(Owner owner, const std::string& key,
                                         const std::string& collectionName,
                                         const std::string& subCollectionName,
                                         const std::string& batchDataJson,
                                         Answer<UpdateAccountResultInfo> action)
  {
  }
  virtual void DelStoreDataKey(Owner owner, const std::string& collectionName, const std::string& key,
                               Answer<UpdateAccountResultInfo> action)
  {
  }
  virtual void AddDocumentListener(Owner owner, const std::string& collectionName,
                                   Answer<AccountDocPushInfo> action)
  {
  }
  virtual void RemoveDocumentListener(Owner owner, const std::string& collectionName) {}
  virtual void AddTargetKeyListener(Owner owner, const std::string& collectionName, const std::string& key,
                                    Answer<AccountTargetKeyPushInfo> action)
  {
  }
  virtual void RemoveTargetKeyListenrer(const std::string& collectionName, const std::string& key) {}

  CloudCalls& GetCloud() { return *m_cloud; }  // used by the handlers of the phone's messages

  Event<LoginPlatformResultInfo> onLoginResult;
  Event<SavePhotoResult> onSaveToPhotoAlbumResult;
  Event<SavePhotoResult> onSaveVideoToAlbumResult;
  Event<ImagePickItemInfo> onImagePickResult;
  Event<SetWallPaperResult> onSetWallPaperResult;
  Event<std::string> OnDeferredDeepLinkCallBack;
  Event<> onApplicationReceiveMemoryWarning;
  Event<int> onApplicationReceiveTrimMemory;
  Event<> VideoReady;
  Event<ADRevenueInfo> onADRevenue;
  Event<std::string> onAdLoadFailedInfo;
  Event<std::string> onAdPlayFailedInfo;
  Event<bool> UMPShowComplete;
  Event<SDKFbReturnMsg> onRecieveMsgFromFb;
  Event<SDKAdsReturnMsg> onRecieveMsgFromAds;
  Event<SDKFirebaseNotificationMsg> onTurnFromFirebaseNotication;
  Event<std::string> onAppsflyerData;
  Event<> onEngineViewWillAppear, onEngineViewDidAppear, onEngineViewWillDisappear, onEngineViewDidDisappear;

  CallbackSlot<bool> CreateVideoResultCallback;
  CallbackSlot<float> CreateVideoProgressCallback;
  CallbackSlot<ShareResult> mShareVideoCallback;
  CallbackSlot<ShareResult> mSharePictureCallback;
  CallbackSlot<std::string> onFetchCountryCode;
  CallbackSlot<bool> mApplyAction;
  CallbackSlot<bool> m_checkIsAllowNotificationCallback;
  CallbackSlot<bool> m_requestADPermissionCallback;
  CallbackSlot<std::string> onAdjustDeferredDeeplinkCallback;
  CallbackSlot<> PlayVideoComplete;
  CallbackSlot<> mPlayFailed;
  CallbackSlot<> PlayInterstitialComplete;

  static Event<> onWillShowSystemWindow;  // raised before a window of the system covers the game
  static CallbackSlot<> onDisplayAdFailed;
  static Event<std::string> OnCampaignReceive;
  // raised when the window has lost the focus, unless a NoFocusSave exists
  static Event<> OnApplicationPauseCallFromAndroid;
  static Event<> OnAndroidBackKeyDown;
  static Event<std::map<std::string, std::string>> onSDKReceiveServerConfig;
  static Event<int> OnAppReturnFront;  // the argument is the number of returns to the game in this run

protected:
  SDKManager();
  virtual void FindNativeSide() {}
  // Returns whether the game may open this kind of address. Logs refused ones.
  static bool CanOpen(const std::string& url);
  virtual void DoFecthCountryCode() {}
  virtual void DoShareVideo(const std::string& videoPath) {}
  virtual void DoSharePicture(const std::string& imagePath) {}
  virtual void DoSendFlurryEvent(const std::string& eventName, const JsonValue& dict) {}
  virtual void DoSendProperty(const std::string& key, const std::string& value, SDKPropertyType type) {}
  virtual void DoSendLaunchEvent(const std::string& key, const JsonValue& dict, const std::string& oldValue)
  {
  }
  virtual void DoSendRecomentEvent(const std::string& eventName, const JsonValue& dict) {}
  virtual void DoSendErrorExceptionEvent(const std::string& eventName, const JsonValue& dict) {}
  virtual void DoSendAdjustEvent(const std::string& eventToken, const JsonValue& dict) {}

private:
  std::unique_ptr<CloudCalls> m_cloud;

  // Parts of the link that is being read. If the link has no listener, they are kept for the next link.
  std::string mFbEventID;
  std::string mFbType;
};

#pragma GCC diagnostic pop

}  // namespace vessa
