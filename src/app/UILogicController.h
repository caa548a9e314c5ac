#pragma once

#include <cstdint>
#include <functional>
#include <string>

#include "framework/Singleton.h"
#include "framework/events/Finish.h"
#include "framework/events/Opening.h"
#include "framework/events/Screens.h"

namespace vessa {

enum class IVTrigger : std::int32_t;
enum class PaintTagType : std::int32_t;

// Decides which window follows when a picture is opened, painted, left or finished. Windows and lists don't
// open each other for that. They raise events on UIBridge, which this class handles.
class UILogicController : public Singleton<UILogicController> {
public:
  // The last accepted click on a picture. Its picName is empty at first and after every return from painting.
  const PictureItemClickArgs& GetPictureItemClickArgs() const { return m_pictureItemClickArgs; }

  // Opens the picture for painting, even if it isn't unlocked.
  void OpenPicture(const std::string& picName, bool isWatchInterstitialAD);

  void DOShareVideo(const std::string& picName);
  void DoSaveVideo(const std::string& picName);
  void OpenUmpConsentView();

private:
  enum class ExitPaintViewReasonType : std::int32_t { ClickExit, PaintFinish };
  enum class BackToMainType : std::int32_t { backToStart, backToGallery, backToStoryDetail };

  void OnInit() override;

  // The functions below open a picture. They are defined in UILogicController.cpp.
  void OnPictureItemClick(const PictureItemClickArgs& args);
  void SetPictureItemClickArgs(const PictureItemClickArgs& args);
  void ClearPaintPicInfo();
  void EnterDetailView() const;
  void UnlockPicture(const PictureItemClickArgs& args);
  void OnVideoStart(const std::string& picName);
  void OnUnlockedByToken(const PictureItemClickArgs& args);
  void OnUnlockedByVideo(const PictureItemClickArgs& args);
  void StopPreparedPicture();
  void ShowLoadingView(const std::string& picName);
  void SendEnterGameMsg(const std::string& picName, bool isWatchInterstitialAD);
  void ShowInterstitialAdOnEnter(const std::string& picName, bool isFirst);
  void ShowInterstitialAd(const std::string& picName, IVTrigger trigger);
  void OnLoadPaintPictureFinished(const LoadPaintPictureFinishedArgs& args);

  // The functions below return from a picture. They are defined in UILogicControllerReturn.cpp.
  struct WaysBack;
  static const WaysBack& GetWaysBack(PicViewType type);
  void OnLoadingViewExit(const LoadingViewExitArgs& args);
  void OnPaintViewExit(const PaintViewExitArgs& args);
  void OnFinishTransViewReadyExit(const FinishTransViewReadyExitArgs& args);
  void EnterPaintFinishView(const std::string& picName, ShowFinishViewSource source, SceneObject* startRect);
  void OnPaintFinishViewExit(const PaintFinishViewExitArgs& args);
  void OnJigsawFinishViewExit(const JigsawFinishViewExitArgs& args);
  void ExitPaintView(BackToMainType backToMainType);
  void BackToMainView(BackToMainType backToMainType);
  void BackToMainViewWithPicAnimation(const std::string& picName);
  void AfterExitPaintView(const std::string& picName, ExitPaintViewReasonType type, int touch);
  void ShowInterstitialAdOnExit(const std::string& picName, ExitPaintViewReasonType type);
  std::function<SceneObject*()> PrepareLanding(const std::string& picName) const;

  bool IsWithoutFlight() const;

  // The functions below show the window to which the player returns.
  void SetAgent(IPictureWindowAgent* agent);  // remembers the window that lists the picture; null: none
  void ShowAgent(IPictureWindowAgent* agent);
  void ShowMain();
  void ShowGallery();
  void ShowLastFeature();
  void ShowFeature();
  void ShowLastStory();
  void ShowStory();
  void ShowFlipCard();
  void ShowPictureSet();
  void ShowRecommendList();
  void ShowRecommendListOrUnfinished();
  void ShowRecommendListOrFinished();
  void ShowWorksTab(PaintTagType tag);
  void ShowUnfinishedTab();
  void ShowFinishedTab();
  void FollowWork(PaintTagType from, PaintTagType to);
  void ShowUnfinishedWork();
  void ShowFinishedWork();

  // The functions below handle requests of other screens. They are defined in UILogicControllerRequests.cpp.
  void OnDetailViewBtnClick(const DetailViewBtnClickArgs& args);
  void SharePhoto(const std::string& picName);
  void SavePicture(const std::string& picName);
  void SetWallPaper(const std::string& picName);
  void ShareJigsawPhoto(const std::string& jigsawId);
  void SaveJigsawPicture(const std::string& jigsawId);
  void RemoveWaterMark(const std::string& picName, const std::string& jigsawId);
  void HideMain();
  void OnFeatureThemeDetailHide(const FeatureThemeDetailViewHandHideArgs& args);
  void OnPictureSetDetailHide(const PictureSetDetailViewHandHideArgs& args);
  void OnRefreshNetGlobalConfig();
  void UMPShowComplete(bool success);

  PictureItemClickArgs m_pictureItemClickArgs;
  // changes when a picture is clicked or left; answers for the previous one are then ignored
  int m_touch = 0;
  int m_consentMask = 0;
  std::string m_preparedPic;  // picture that is loading while a video plays; empty if there is none
  bool m_isReadyWatchVideo = false;
  bool m_isFirstEnterPic = true;
};

}  // namespace vessa
