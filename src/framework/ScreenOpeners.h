#pragma once

#include <any>
#include <cstdint>
#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/DateTime.h"
#include "engine/base/PostToMain.h"
#include "framework/Opener.h"
#include "framework/events/Opening.h"
#include "framework/events/Screens.h"

namespace engine {
class SceneObject;
class Texture;
}  // namespace engine

namespace vessa {

class BaseWindow;
class IPetFigure;
class IPictureWindowAgent;
struct ClickPaintRecord;
struct PictureItemClickArgs;
enum class DailyRewardTipViewType : std::int32_t;
enum class GameMainPanelType : std::int32_t;
enum class PetResType : std::int32_t;
enum class RedPointType : std::int32_t;
namespace StatisticsHelper {
enum class Scenes_ShowAd : std::int32_t;
enum class Sences_FeatureFunner : std::int32_t;
}  // namespace StatisticsHelper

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

// account/

inline constinit Opener<bool()> IsInLoginProcessing;  // or just back from the login's own screen

// picture/

// With waitsForVideo the picture is loaded, and painted only after EnterPreparedPicture.
inline constinit Opener<void(const std::string& picName, bool waitsForVideo)> StartPicture;
inline constinit Opener<bool(const std::string& picName)> EnterPreparedPicture;  // false: nothing was loaded
// From its first stroke on. What was painted before goes when there is something new.
inline constinit Opener<void(const std::string& picName)> StartPictureAnew;
inline constinit Opener<void(const std::string& picName)> StopPicture;  // in every state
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
// Every image that leaves the game takes this way: it asks for the permission that the place needs, hands the
// image over, answers once and tells the player.
enum class ImagePlace : std::int32_t { Album, Share, WallPaper };
struct OutgoingImage {
  std::string name;                   // of the file
  std::function<std::string()> make;  // its bytes, beside the main thread; empty: there is no image
};
inline constinit Opener<void(const Tracked* owner, ImagePlace place, OutgoingImage image, Answer onFinish)>
    SendImage{[](const Tracked* owner, ImagePlace, OutgoingImage, Answer onFinish) {
      AnswerFalse(owner, onFinish);
    }};
// A card is a template with an IRenderImageObject, filled with its data and drawn into an image, unseen.
struct Card {
  std::string templateName;
  std::string fileName;
  std::any data;
  bool useHighResolution = false;
  std::vector<std::string> works = {};  // that it shows; outdated images of them are drawn anew first
};
using SendCard = Opener<void(const Tracked* owner, const Card& card, Answer onFinish)>;
inline constexpr SendCard::Function noCard = [](const Tracked* owner, const Card&, Answer onFinish) {
  AnswerFalse(owner, onFinish);
};
inline constinit SendCard ShareCard{noCard};
inline constinit SendCard SaveCard{noCard};
inline constinit Opener<void()> CheckLoadEndingFrame;

// paintview/

inline constinit Flight FlyPaintedPicture;

// gallery/

inline constinit Opener<IPictureWindowAgent*()> GetGalleryWindow;
inline constinit Opener<int()> GetGalleryClass;
inline constinit Opener<bool()> IsGalleryLoading;  // its newest list, or a picture in view, is on its way
inline constinit Opener<void(int classId, bool playAnimation)> ChangeGalleryClass;
inline constinit Opener<void()> ShowPicturesToPaint;  // for buttons that invite to paint
inline constinit Opener<void(const std::string& featureId)> MoveToFeatureItem;
inline constinit Opener<void(const std::string& setId)> MoveToSelectSetItem;
inline constinit Opener<void()> InitForuTags;
inline constinit Opener<std::string()> TakeForuTag;  // the labels that the next list "For you" begins with
inline constinit Opener<void()> CheckLongPressGuidePic;
// False: there is no valid list, and nothing is shown.
inline constinit Opener<bool(bool checkValid, bool playAnimation)> ShowRecommendPicList;
inline constinit Opener<void()> ShowBlockedPictures;

// collections/

inline constinit Opener<IPictureWindowAgent*()> GetWorksWindow;
inline constinit Opener<PaintTagType()> GetWorksTag;
// Without a picture name it doesn't scroll.
inline constinit Opener<void(PaintTagType tag, const std::string& picName)> ShowWorks;

// A collection, story or set.
struct CollectionRequest {
  std::string id;                                                // empty: the one that was shown last,
  std::optional<StatisticsHelper::Sences_FeatureFunner> source;  // from where that one was opened
  bool playAnimation = false;
  bool autoGetReward = false;  // a reward that waits opens by itself
  std::string locationPic;     // the picture that comes into view
};
using ShowCollection = Opener<IPictureWindowAgent*(const CollectionRequest& request)>;
inline constinit ShowCollection ShowFeatureTheme;
inline constinit ShowCollection ShowFeatureStory;
inline constinit ShowCollection ShowLastPictureSet;
// Plays in that window what a newly finished collection brings.
inline constinit Opener<void(IPictureWindowAgent* window, const Tracked* owner, Done onFinish)>
    PlayFinishFeature{[](IPictureWindowAgent*, const Tracked*, Done onFinish) { CallNow(onFinish); }};
inline constinit Opener<void(const std::string& picName, const PictureItemClickArgs& click)> ShowJigsawDetail;
inline constinit Opener<void(const std::string& picName, const PictureItemClickArgs& click,
                             SceneObject* picRect)>
    ShowJigsawFinish;
inline constinit Opener<bool(RedPointType type)> HasNewsRedPoint;
inline constinit Opener<BaseWindow*(DailyRewardTipViewType viewType)> ShowDailyRewardTip;

// ads/

// Something plays for what the player wants: a video of the phone, or what takes its place.
struct VideoRequest {
  std::string picName;  // on whose account; may be empty
  std::string thing;    // a sprite of what it brings; empty: the picture
  StatisticsHelper::Scenes_ShowAd scene{};
  bool isChosen = false;            // the player has seen that a video is there: no more questions
  std::function<void()> onStart;    // just before it shows
  std::function<void()> onWatched;  // it counts. Rarely this comes later than the end
  Answer onEnd;                     // once, whatever happens
};
inline constinit Opener<bool()> IsVideoReady;
inline constinit Opener<void(const VideoRequest& request)> PlayVideo{
    [](const VideoRequest& request) { request.onEnd(false); }};
inline constinit Opener<bool(IVTrigger trigger)> IsInterstitialDue;
inline constinit Opener<void(const std::string& picName, StatisticsHelper::Scenes_ShowAd scene)>
    ShowInterstitial;  // if there is one, and the last ad is long enough ago
inline constinit Opener<void()> StartInterstitialCooldown;
inline constinit Opener<void(bool isShow, bool force)> ShowBanner;
inline constinit Opener<void(bool canShow)> SetPaintViewBannerCondition;

// activities/, season/, rewards/, pets/

inline constinit Opener<bool()> HasActivityRedPoint;
inline constinit Opener<IPictureWindowAgent*(int activityId)> ShowFlipCard;
// Made at the first use; null: the picture has no such power-up. Whoever paints it keeps it, though the event
// ends.
inline constinit Opener<std::shared_ptr<ClickPaintRecord>(const std::string& picName)> GetClickPaintRecord;
inline constinit Opener<void()> SaveClickPaintRecords;  // the painting is saved now
inline constinit Opener<void()> CheckSeasonNotice;
inline constinit Opener<bool()> CanEnterSeason;
inline constinit Opener<void()> EnterSeason;
inline constinit Opener<void()> CheckRewardsAfterPainting;
inline constinit Opener<IPetFigure*(SceneObject& parent, PetResType type)> CreateCurrentPet;
inline constinit Opener<void()> CheckPetClothingWindow;
inline constinit Opener<bool()> HasPetClothingRedDot;
inline constinit Opener<bool()> HasAchievementReward;

// support/

inline constinit Opener<void(const std::string& picName)> ShowNewUserGuide;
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
