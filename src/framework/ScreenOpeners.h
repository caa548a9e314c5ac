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

// Phases of opening a picture for painting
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

// The tabs of the page with the player's own pictures
enum class PaintTagType : std::int32_t { notFinish, finished, favorite, album };

// Moments at which an interstitial ad may be shown: when a picture is opened, closed or finished
enum class IVTrigger : std::int32_t { enter, exit, finish };

// Functions of higher or neighbouring folders that screens can call, grouped by the folder that provides
// them. If a button would do nothing without the function, check IsFilled() first. Windows that need only
// context values have no opener: UIManager shows them by their class name.
namespace ScreenOpeners {

using Done = std::function<void()>;
using Answer = std::function<void(bool success)>;

// Fallback for an empty opener with a result callback: calls the callback with false, but not before the
// opener has returned.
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

// The functions below are provided by app/.

inline constinit Opener<void(DateTime now)> CheckActiveDay;
// Changes the game's icon if the server asks for another. Returns true if the phone then ends the program.
inline constinit Opener<bool()> ApplyIconChange;
inline constinit Opener<GameMainPanelType()> GetSelectedTab;
// Pauses pop-ups, or ends a pause. Each call with true needs one with false, so use PopUpPause instead.
inline constinit Opener<void(bool pause)> PausePopUps;

// The next function is provided by account/.

// true during a login and for 2 seconds after the return from the platform's login screen
inline constinit Opener<bool()> IsInLoginProcessing;

// The functions below are provided by picture/.

// Loads a picture and opens it for painting. With waitsForVideo the picture is only loaded, and
// EnterPreparedPicture opens it.
inline constinit Opener<void(const std::string& picName, bool waitsForVideo)> StartPicture;
// Opens a picture that was started with waitsForVideo. Returns false if this picture is neither loaded nor
// being loaded.
inline constinit Opener<bool(const std::string& picName)> EnterPreparedPicture;
// Opens a picture unpainted. The old painting stays on disk until the new one is saved or closed.
inline constinit Opener<void(const std::string& picName)> StartPictureAnew;
// Stops loading the picture. Can be called in every PictureLoadState.
inline constinit Opener<void(const std::string& picName)> StopPicture;
inline constinit Opener<PictureLoadState(const std::string& picName)> GetPictureLoadState;

// Returns the list item to which a picture flies. Called in each frame, because lists scroll and reuse their
// items. While the result is null, the picture shrinks away instead.
using FindTarget = std::function<SceneObject*()>;
// Lets the picture of the open transition window fly to its list item. Returns false if no transition window
// is open; then onFinish isn't called.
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
// Where SendImage() sends an image. SendImage() asks for permission to save photos if necessary, passes the
// image to the phone, and shows a notice if that has failed.
enum class ImagePlace : std::int32_t { Album, Share, WallPaper };
// An image that SendImage() stores in the album, shares or sets as the wallpaper.
struct OutgoingImage {
  std::string name;  // name of the image file
  // Returns the bytes of the image file, or an empty text if there is no image. Called on a background
  // thread.
  std::function<std::string()> make;
};
inline constinit Opener<void(const Tracked* owner, ImagePlace place, OutgoingImage image, Answer onFinish)>
    SendImage{[](const Tracked* owner, ImagePlace, OutgoingImage, Answer onFinish) {
      AnswerFalse(owner, onFinish);
    }};
// An image made from a template with an IRenderImageObject. The template is filled with the data and rendered
// off screen.
struct Card {
  std::string templateName;
  std::string fileName;
  std::any data;
  bool useHighResolution = false;
  // names of the pictures that the card shows; their outdated images are rendered again first
  std::vector<std::string> works = {};
};
using SendCard = Opener<void(const Tracked* owner, const Card& card, Answer onFinish)>;
inline constexpr SendCard::Function noCard = [](const Tracked* owner, const Card&, Answer onFinish) {
  AnswerFalse(owner, onFinish);
};
inline constinit SendCard ShareCard{noCard};
inline constinit SendCard SaveCard{noCard};
inline constinit Opener<void()> CheckLoadEndingFrame;

// The next function is provided by paintview/.

inline constinit Flight FlyPaintedPicture;

// The functions below are provided by gallery/.

inline constinit Opener<IPictureWindowAgent*()> GetGalleryWindow;
inline constinit Opener<int()> GetGalleryClass;
// true while the list of the selected class or a thumbnail on the screen is being loaded, and for a moment
// after each change of the list
inline constinit Opener<bool()> IsGalleryLoading;
inline constinit Opener<void(int classId, bool playAnimation)> ChangeGalleryClass;
inline constinit Opener<void()> ShowPicturesToPaint;  // Opens a list with unfinished pictures.
inline constinit Opener<void(const std::string& featureId)> MoveToFeatureItem;
inline constinit Opener<void(const std::string& setId)> MoveToSelectSetItem;
inline constinit Opener<void()> InitForuTags;
// Returns the labels that the player chose for the list "For you", to be sent with the next request of that
// list.
inline constinit Opener<std::string()> TakeForuTag;
inline constinit Opener<void()> CheckLongPressGuidePic;
// Shows the pictures that are recommended to this player. With checkValid, returns false and shows nothing if
// there are too few.
inline constinit Opener<bool(bool checkValid, bool playAnimation)> ShowRecommendPicList;
inline constinit Opener<void()> ShowBlockedPictures;

// The functions below are provided by collections/.

inline constinit Opener<IPictureWindowAgent*()> GetWorksWindow;
inline constinit Opener<PaintTagType()> GetWorksTag;
// Shows a tab of the page with the player's own pictures, and scrolls to the picture unless picName is empty.
inline constinit Opener<void(PaintTagType tag, const std::string& picName)> ShowWorks;

// Request to open a collection, a story or a set
struct CollectionRequest {
  std::string id;  // empty: the collection that was shown last
  // screen from which the collection was opened; no value: kept if the same collection is shown again
  std::optional<StatisticsHelper::Sences_FeatureFunner> source;
  bool playAnimation = false;
  bool autoGetReward = false;  // true: a reward that is due opens automatically
  std::string locationPic;     // name of the picture to scroll to
};
using ShowCollection = Opener<IPictureWindowAgent*(const CollectionRequest& request)>;
inline constinit ShowCollection ShowFeatureTheme;
inline constinit ShowCollection ShowFeatureStory;
inline constinit ShowCollection ShowLastPictureSet;
// Updates the given window of a collection, and opens its reward if the collection was just finished.
inline constinit Opener<void(IPictureWindowAgent* window, const Tracked* owner, Done onFinish)>
    PlayFinishFeature{[](IPictureWindowAgent*, const Tracked*, Done onFinish) { CallNow(onFinish); }};
inline constinit Opener<void(const std::string& picName, const PictureItemClickArgs& click)> ShowJigsawDetail;
inline constinit Opener<void(const std::string& picName, const PictureItemClickArgs& click,
                             SceneObject* picRect)>
    ShowJigsawFinish;
inline constinit Opener<bool(RedPointType type)> HasNewsRedPoint;
inline constinit Opener<BaseWindow*(DailyRewardTipViewType viewType)> ShowDailyRewardTip;

// The functions below are provided by ads/.

// Request to play a rewarded video, or its replacement if the phone has none ready
struct VideoRequest {
  std::string picName;  // picture for which the video is played; may be empty
  std::string thing;    // sprite of the reward; empty: the picture is shown
  StatisticsHelper::Scenes_ShowAd scene{};
  // true: the player has already agreed to a video, so a video that is ready starts without a dialog
  bool isChosen = false;
  std::function<void()> onStart;    // called just before the video starts
  std::function<void()> onWatched;  // called when the video counts as watched, in rare cases after onEnd
  Answer onEnd;                     // called exactly once, whether the video was watched or not
};
inline constinit Opener<bool()> IsVideoReady;
inline constinit Opener<void(const VideoRequest& request)> PlayVideo{
    [](const VideoRequest& request) { request.onEnd(false); }};
inline constinit Opener<bool(IVTrigger trigger)> IsInterstitialDue;
// Shows an interstitial ad, unless none is ready or the last ad was too recent.
inline constinit Opener<void(const std::string& picName, StatisticsHelper::Scenes_ShowAd scene)>
    ShowInterstitial;
inline constinit Opener<void()> StartInterstitialCooldown;
inline constinit Opener<void(bool isShow, bool force)> ShowBanner;
inline constinit Opener<void(bool canShow)> SetPaintViewBannerCondition;

// The functions below are provided by activities/, season/, rewards/, pets/ and achievements/.

inline constinit Opener<bool()> HasActivityRedPoint;
inline constinit Opener<IPictureWindowAgent*(int activityId)> ShowFlipCard;
// Returns the picture's progress towards the power-up with which a touch paints any room, whatever colour is
// selected. Returns null if the picture isn't part of the running card event. The record is created at the
// first call; an open painting keeps it even if the event ends.
inline constinit Opener<std::shared_ptr<ClickPaintRecord>(const std::string& picName)> GetClickPaintRecord;
// Saves the progress that GetClickPaintRecord() has returned. Called when the painting is saved.
inline constinit Opener<void()> SaveClickPaintRecords;
inline constinit Opener<void()> CheckSeasonNotice;
inline constinit Opener<bool()> CanEnterSeason;
inline constinit Opener<void()> EnterSeason;
inline constinit Opener<void()> CheckRewardsAfterPainting;
inline constinit Opener<IPetFigure*(SceneObject& parent, PetResType type)> CreateCurrentPet;
inline constinit Opener<void()> CheckPetClothingWindow;
inline constinit Opener<bool()> HasPetClothingRedDot;
inline constinit Opener<bool()> HasAchievementReward;

// The functions below are provided by paintview/ and support/.

inline constinit Opener<void(const std::string& picName)> ShowNewUserGuide;
inline constinit Opener<void()> ShowFeedback;

}  // namespace ScreenOpeners

// Pauses pop-ups as long as an object of this class exists, for example during a flight across the screen or
// a guide. As a member of a window it ends the pause when the window is destroyed.
class PopUpPause {
public:
  PopUpPause() { ScreenOpeners::PausePopUps(true); }
  ~PopUpPause() { ScreenOpeners::PausePopUps(false); }
  PopUpPause(const PopUpPause&) = delete;
};

}  // namespace vessa
