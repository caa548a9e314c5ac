#pragma once

#include <any>
#include <cstdint>
#include <functional>
#include <string>
#include <vector>

#include "engine/DateTime.h"
#include "engine/PostToMain.h"
#include "framework/Opener.h"

namespace engine {
class SceneObject;
class Texture;
}  // namespace engine

namespace vessa {

class BaseWindow;
class IPictureWindowAgent;
struct AddPropInfo;
struct PictureItemClickArgs;
enum class AchievementRewardType : std::int32_t;
enum class GameMainPanelType : std::int32_t;
enum class RedPointType : std::int32_t;
namespace StatisticsHelper {
enum class Scenes_ShowAd : std::int32_t;
}

// How far the opening of a picture is.
enum class PictureLoadState : std::int32_t {
  Idle,
  StartLoadingImageData,
  LoadingImageDataFromLocal,
  LoadingImageDataFromNet,
  LoadingAPSceneAssetbundleFromLocal,
  LoadingAPSceneAssetbundleFromNet,
  LoadingImageData_And_APSceneAssetbundle,
  LoadingBackupTextures,
  ProcessingImageData,
  Painting
};

// The pages of the player's works.
enum class PaintTagType : std::int32_t { notFinish, finished, favorite, album };

// When an ad between two screens may come.
enum class IVTrigger : std::int32_t { enter, exit, finish };

// What screens ask of folders above them or beside them, grouped by the folder that fills it. Ask IsFilled
// first where a button would lead nowhere. Windows that need only context values have no opener: UIManager
// shows them by their class name.
namespace ScreenOpeners {

using Done = std::function<void()>;
using Answer = std::function<void(bool success)>;

// What an empty one that owes an answer does.
inline void AnswerFalse(const Tracked* owner, const Answer& answer)
{
  if (answer)
    PostToMain(owner, [answer] { answer(false); });
}
inline void CallNow(const Done& done)
{
  if (done)
    done();
}

// app/

inline constinit Opener<void(DateTime now)> CheckActiveDay;
inline constinit Opener<bool()> ApplyIconChange;  // false: there is nothing to change
inline constinit Opener<GameMainPanelType()> GetSelectedTab;
inline constinit Opener<void(bool pause)> PausePopUps;  // counted; see PopUpPause

// picture/

// With waitsForVideo the picture is loaded, and painted only after EnterPreparedPicture.
inline constinit Opener<void(const std::string& picName, bool waitsForVideo)> StartPicture;
inline constinit Opener<bool(const std::string& picName)> EnterPreparedPicture;  // false: nothing was loaded
inline constinit Opener<void(const std::string& picName)> StopPicture;           // in every state
inline constinit Opener<PictureLoadState(const std::string& picName)> GetPictureLoadState;

// The picture that a transition window shows flies into a list item. That is asked for in every frame,
// because lists move and use their items again; while there is none the picture shrinks away. False: no such
// window is shown, and nothing will be called.
using FindTarget = std::function<SceneObject*()>;
using Flight = Opener<bool(FindTarget findTarget, bool atOnce, const Tracked* owner, Done onFinish)>;
inline constinit Flight FlyFinishedPicture;

inline constinit Opener<void(const std::string& picName, bool asWallpaper)> SavePicture;
inline constinit Opener<void(const std::string& picName)> SaveVideo;
inline constinit Opener<void(const std::vector<std::string>& picNames, bool useWaterMark)> SaveJigsaw;
inline constinit Opener<bool(const std::string& picName)> IsVideoExist;
inline constinit Opener<void(const Tracked* owner, const std::string& picName,
                             std::function<void(float)> onProgress, Answer onFinish)>
    CreateVideo{[](const Tracked* owner, const std::string&, std::function<void(float)>, Answer onFinish) {
      AnswerFalse(owner, onFinish);
    }};
using Share = Opener<void(const Tracked* owner, const std::string& picName, Answer onFinish)>;
inline constexpr Share::Function noShare = [](const Tracked* owner, const std::string&, Answer onFinish) {
  AnswerFalse(owner, onFinish);
};
inline constinit Share SharePicture{noShare};
inline constinit Share ShareVideo{noShare};
inline constinit Opener<void(const Tracked* owner, const std::vector<std::string>& picNames,
                             bool useWaterMark, Answer onFinish)>
    ShareJigsaw{[](const Tracked* owner, const std::vector<std::string>&, bool, Answer onFinish) {
      AnswerFalse(owner, onFinish);
    }};
// A card is a template, filled with its data and drawn into a picture.
struct Card {
  SceneObject* source = nullptr;
  std::any data;
  bool useHighResolution = false;
};
inline constinit Opener<void(const Tracked* owner, const Card& card, Answer onFinish)> ShareCard{
    [](const Tracked* owner, const Card&, Answer onFinish) { AnswerFalse(owner, onFinish); }};
inline constinit Opener<void(const Tracked* owner, const std::string& fileName, const Card& card,
                             Answer onFinish)>
    SaveCard{[](const Tracked* owner, const std::string&, const Card&, Answer onFinish) {
      AnswerFalse(owner, onFinish);
    }};
inline constinit Opener<void()> CheckLoadEndingFrame;

// paintview/

inline constinit Flight FlyPaintedPicture;

// gallery/

inline constinit Opener<IPictureWindowAgent*()> GetGalleryWindow;
inline constinit Opener<int()> GetGalleryClass;
inline constinit Opener<void(int classId, bool playAnimation)> ChangeGalleryClass;
inline constinit Opener<void(const std::string& featureId)> MoveToFeatureItem;
inline constinit Opener<void(const std::string& setId)> MoveToSelectSetItem;
inline constinit Opener<void()> InitForuTags;
inline constinit Opener<void()> CheckLongPressGuidePic;
// False: there is no valid list, and nothing is shown.
inline constinit Opener<bool(bool checkValid, bool playAnimation)> ShowRecommendPicList;
inline constinit Opener<IPictureWindowAgent*()> ShowLastPictureSet;
inline constinit Opener<void()> ShowBlockedPictures;

// collections/

inline constinit Opener<IPictureWindowAgent*()> GetWorksWindow;
inline constinit Opener<PaintTagType()> GetWorksTag;
// Without a picture name it doesn't scroll.
inline constinit Opener<void(PaintTagType tag, const std::string& picName)> ShowWorks;

// Without an id they show the collection that was shown last.
using ShowCollection = Opener<IPictureWindowAgent*(const std::string& featureId, bool autoGetReward,
                                                   const std::string& locationPic)>;
inline constinit ShowCollection ShowFeatureTheme;
inline constinit ShowCollection ShowFeatureStory;
// Plays in that window what a newly finished collection brings.
inline constinit Opener<void(IPictureWindowAgent* window, const Tracked* owner, Done onFinish)>
    PlayFinishFeature{[](IPictureWindowAgent*, const Tracked*, Done onFinish) { CallNow(onFinish); }};
inline constinit Opener<void(const std::string& picName, const PictureItemClickArgs& click)> ShowJigsawDetail;
inline constinit Opener<void(const std::string& picName, const PictureItemClickArgs& click,
                             SceneObject* picRect)>
    ShowJigsawFinish;
inline constinit Opener<bool(RedPointType type)> HasNewsRedPoint;
inline constinit Opener<BaseWindow*()> ShowDailyRewardTip;

// ads/

inline constinit Opener<bool()> IsVideoReady;
inline constinit Opener<void(const Tracked* owner, const std::string& picName,
                             StatisticsHelper::Scenes_ShowAd scene, Answer onFinish)>
    PlayVideo{[](const Tracked* owner, const std::string&, StatisticsHelper::Scenes_ShowAd, Answer onFinish) {
      AnswerFalse(owner, onFinish);
    }};
inline constinit Opener<bool(IVTrigger trigger)> IsInterstitialDue;
inline constinit Opener<void(const Tracked* owner, const std::string& picName,
                             StatisticsHelper::Scenes_ShowAd scene, Answer onFinish)>
    ShowInterstitial{[](const Tracked* owner, const std::string&, StatisticsHelper::Scenes_ShowAd,
                        Answer onFinish) { AnswerFalse(owner, onFinish); }};
inline constinit Opener<void()> StartInterstitialCooldown;
inline constinit Opener<void(bool isShow, bool force)> ShowBanner;
inline constinit Opener<void(bool canShow)> SetPaintViewBannerCondition;
inline constinit Opener<void()> StartAdLogic;

// Dialogs before a video token is spent. An empty one counts as confirmed.
inline constinit Opener<void(int oldCount, int newCount)> ShowTokenCount;
inline constinit Opener<void(const Tracked* owner, Done useToken)> ShowFirstTokenTip{
    [](const Tracked*, Done useToken) { CallNow(useToken); }};
inline constinit Opener<void(const Tracked* owner, const std::string& picName, Done useToken,
                             Done watchVideo)>
    ShowTokenOrVideoTip{[](const Tracked*, const std::string&, Done useToken, Done) { CallNow(useToken); }};
// False: it did not open, and the caller goes on by itself.
inline constinit Opener<bool(const Tracked* owner, Done onClick)> ShowRemoveWaterMarkTip;
inline constinit Opener<void(const std::string& picName, const std::string& jigsawId)> RemoveWaterMark;

// activities/, season/, rewards/, pets/

inline constinit Opener<bool()> HasActivityRedPoint;
inline constinit Opener<IPictureWindowAgent*(int activityId)> ShowFlipCard;
inline constinit Opener<void()> CheckSeasonNotice;
inline constinit Opener<void()> CheckRewardsAfterPainting;
inline constinit Opener<void(const std::vector<AddPropInfo>& props)> ShowPropRewards;
inline constinit Opener<BaseWindow*()> ShowSignWindow;
inline constinit Opener<BaseWindow*()> ShowValentineSignWindow;
inline constinit Opener<SceneObject*(SceneObject& parent)> CreateCurrentPet;
inline constinit Opener<void()> CheckPetClothingWindow;
inline constinit Opener<bool()> HasPetClothingRedDot;
inline constinit Opener<bool()> HasAchievementReward;
inline constinit Opener<void(AchievementRewardType type, int picClassId)> ShowAchievementTip;

// support/

inline constinit Opener<void(const std::string& picName)> ShowNewUserGuide;
inline constinit Opener<BaseWindow*(int bulletinId)> ShowBulletin;
inline constinit Opener<void()> ShowFeedback;

}  // namespace ScreenOpeners

// As long as one of these lives, pop-ups wait: during a flight across the screen, or a guide. A member of its
// window ends with it, whatever cuts it short.
class PopUpPause {
public:
  PopUpPause() { ScreenOpeners::PausePopUps(true); }
  ~PopUpPause() { ScreenOpeners::PausePopUps(false); }
  PopUpPause(const PopUpPause&) = delete;
};

}  // namespace vessa
