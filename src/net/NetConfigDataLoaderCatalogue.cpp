/*
 * Requests the lists of pictures, features and sets, and the recommendations. For the latter and
 * the "For you" list it also describes the player's history as comma-separated names, and packs
 * the finished ones, which can be many. Send takes each call with a parser and a listener bound to
 * its owner, and Then forms the payload, adding what the caller asked for. The list of target
 * pictures goes another way: a routine reads it piece by piece over several frames and raises an
 * event for each piece.
 */
#include <algorithm>

#include "data/DataHelper.h"
#include "data/GlobalData.h"
#include "engine/base/Codec.h"
#include "engine/base/Routine.h"
#include "framework/AppConst.h"
#include "framework/ScreenOpeners.h"
#include "net/ApiRequest.h"
#include "net/CommonParams.h"
#include "net/NetConfigDataJsonParser.h"

namespace vessa {

using namespace api;
using namespace NetConfigDataJsonParser;

// Returns the names of the pictures that the player has seen, clicked, opened or finished in the last 24
// hours, depending on "type". The names are separated by commas, the oldest first.
static std::string GetRecent(RecentPicDataType type)
{
  // The names come with the newest first, so they are reversed for the server.
  auto names = DataHelper::GetRecentPicDatas(type, 0, DataHelper::GetTime().AddDays(-1).Ticks());
  std::ranges::reverse(names);
  return Join(names);
}

// Takes up to 20 names from the end of the list and puts the last one first: "a", "b", "c" become
// "c,b,a", and of 25 names the 25th down to the 6th are sent. A null list gives an empty text.
static std::string GetNewest(const std::vector<std::string>* names)
{
  constexpr std::ptrdiff_t most = 20;
  if (!names)
    return "";
  // The limit also keeps the iterator below from running past the front of a shorter list.
  const std::ptrdiff_t count = std::min(most, std::ssize(*names));
  return Join({names->rbegin(), names->rbegin() + count});
}

// Compressed data is not text, hence the Base64 around it. An empty list stays an empty text and
// is not compressed.
static std::string Pack(const std::vector<std::string>& names)
{
  return names.empty() ? "" : Base64::Encode(Gzip::Pack(Join(names)));
}

static std::string GetFinished()
{
  // There is no limit of time or number here, because a picture left out could be offered to the
  // player again. Packing keeps the growing list small.
  std::vector<std::string> names;
  std::ranges::transform(DataHelper::GetAllFinishPic(), std::back_inserter(names), &MyPictureInfo::picNameID);
  return Pack(names);
}

// Adds what the server needs to choose pictures for the "For you" list. That list has no finished pictures,
// so their names are sent.
static void AddForYouParams(Params& params)
{
  params.emplace_back("finished", GetFinished());
  params.emplace_back("recent_show", GetRecent(RecentPicDataType::recentShow));
  params.emplace_back("recent_click", GetRecent(RecentPicDataType::recentClick));
  params.emplace_back("recent_complete", GetRecent(RecentPicDataType::recentFinish));
  // These two lists have no time limit but are cut to 20 names. Both come as pointers, and
  // GetNewest accepts null.
  params.emplace_back("recent_like", GetNewest(DataHelper::GetAllMyFavouritePic()));
  params.emplace_back("recent_block", GetNewest(DataHelper::GetDislikePicList()));
  // Without a tag the parameter is left out.
  if (const std::string tag = ScreenOpeners::TakeForuTag(); !tag.empty())
    params.emplace_back("initial_content_prefer", tag);
}

void NetConfigDataLoader::RequestGalleryPictureList(Owner owner, const GalleryRequestInfo& info,
                                                    DataAnswer<FinishLoadNetPictureDataListArgs> onFinish)
{
  const bool isFirst = info.loadType == LoadType::RefreshAll;
  NetDataCall call = Awaited(Post("gallery", {{"pic_type", "unUse"},
                                              {"pic_type_id", std::to_string(info.picClassId)},
                                              {"start_date", ToDay(info.startDate)},
                                              {"hide_finish", ToFlag(info.isHideFinishPic)},
                                              {"ignore_child_logic", ToFlag(GlobalData::IsReturnUser)},
                                              {"first_request", ToFlag(isFirst)}}));
  // Only the load of a whole list may be retried, not that of a further page.
  call.canRetry = isFirst;
  // Collecting and packing the history takes work, so it is done for this one class only.
  if (info.picClassId == AppConst::kPicClassId_ForYou)
    AddForYouParams(call.params);
  Send(call,
       Then(&ParseToGalleryPicList,
            [info](TempData_GalleryPicList& list) {
              return FinishLoadNetPictureDataListArgs{info.loadType, list.isEnd, info.picClassId,
                                                      std::move(list.picList)};
            }),
       OwnedBy(owner, onFinish));
}

void NetConfigDataLoader::RequestDailyPictureList(Owner owner, DateTime newest, DateTime oldest,
                                                  LoadType loadType,
                                                  DataAnswer<FinishLoadDailyPictureListArgs> onFinish)
{
  // start_date is the newest day and end_date the oldest, so the range runs backwards.
  NetDataCall call =
      Awaited(Get("getDailyList", {{"start_date", ToDay(newest)}, {"end_date", ToDay(oldest)}}));
  call.canRetry = loadType == LoadType::RefreshAll;
  Send(call,
       Then(&ParseToDailyPicList,
            [loadType](TempData_DailyPicList& list) {
              return FinishLoadDailyPictureListArgs{list.isEnd, loadType, std::move(list.picList)};
            }),
       OwnedBy(owner, onFinish));
}

// Reads 250 pictures per frame, since an answer can contain thousands.
static Routine TakePictures(std::shared_ptr<const JsonValue> answer, MultiPicFromType fromType,
                            DataAnswer<FinishLoadPictureConfigArgs> onFinish)
{
  // The routine goes on after its caller has returned, so it takes its parameters by value. The
  // shared pointer keeps the JSON alive, into which rest points. 600 pictures are read as 250, 250
  // and 100, with a wait after the first two pieces.
  constexpr std::size_t picturesInFrame = 250;
  // Collects the pieces for the final answer. With an empty list the loop is skipped, and the
  // caller still gets a success with no pictures.
  FinishLoadPictureConfigArgs all{fromType};
  auto rest = (*answer)["picList"].GetElements();
  while (!rest.empty()) {
    const auto next = rest.first(std::min(picturesInFrame, rest.size()));
    rest = rest.subspan(next.size());
    FinishLoadPictureConfigArgs part{fromType, ReadList(next, &ParseToGalleryPicture)};
    // Listeners get each piece as an event of its own. This has to happen before the next line
    // moves the pictures out of the piece.
    Raise(GameResponse::NetLoad::onFinishLoadPictureConfig, part);
    std::ranges::move(part.picList, std::back_inserter(all.picList));
    // There is no wait after the last piece, so the answer follows it in the same frame.
    if (!rest.empty())
      co_yield Frames{1};
  }
  // The caller is answered once, with all pictures, and the after event is also raised once. The
  // pointer is valid only during the call.
  onFinish(NetLoadResponseType::Success, &all);
  Raise(GameResponse::NetLoad::onAfterFinishLoadPictureConfig, all);
}

void NetConfigDataLoader::RequestMultiPictureConfig(Owner owner, const std::vector<std::string>& picNames,
                                                    MultiPicFromType fromType,
                                                    DataAnswer<FinishLoadPictureConfigArgs> onFinish)
{
  NetDataCall call = WithoutRetry(Checked(Alone(Post("getTargetPicList", {{"pic_list", Join(picNames)}}))));
  if (fromType == MultiPicFromType::GotoPic)  // the player is waiting to open the picture
    call = Awaited(std::move(call));
  // The answer is bound to the owner once and then used on all three paths. The routine starts
  // even if the owner is gone, so the events are still raised.
  Send(std::move(call), [fromType, answer = OwnedBy(owner, onFinish)](const NetDataLoadResponse& response) {
    // The list is checked before the routine starts, which relies on it. An answer without a list
    // is reported as GameDataError.
    if (response.resultType != NetLoadResponseType::Success)
      answer(response.resultType, nullptr);
    else if (!(*response.jsonData)["picList"].IsList())
      answer(NetLoadResponseType::GameDataError, nullptr);
    else
      TakePictures(response.jsonData, fromType, answer).Start();
  });
}

void NetConfigDataLoader::RequestFeatureConfig(Owner owner, int offset, LoadType loadType, Answer onFinish)
{
  // loadType is not sent. It only returns to the listeners with the list.
  Send(Awaited(Get("getFeatureConfig", {{"offset", std::to_string(offset)}})),
       Then(&ParseToFeatureConfigList,
            [loadType](TempData_FeatureConfigList& list) {
              return FinishLoadFeatureConfigArgs{list.isEnd, loadType, std::move(list.featureList)};
            }),
       Announce(GameResponse::NetLoad::onFinishLoadFeatureConfig,
                GameResponse::NetLoad::onAfterFinishLoadFeatureConfig, owner, onFinish));
}

void NetConfigDataLoader::RequestTargetFeatureConfig(Owner owner, const std::string& featureId,
                                                     Answer onFinish)
{
  Send(Awaited(Get("getTargetFeatureConfig", {{"feature_id", featureId}})),
       Then(&ParseToTargetFeatureConfig,
            [](TempData_TargetFeatureConfig& target) {
              // The shared pointer lets listeners keep the record when the payload is gone.
              return FinishLoadTargetFeatureConfigArgs{
                  std::make_shared<TempData_FeatureConfig>(std::move(target.featureConfig))};
            }),
       Announce(GameResponse::NetLoad::onFinishLoadTargetFeatureConfig,
                GameResponse::NetLoad::onAfterFinishLoadTargetFeatureConfig, owner, onFinish));
}

void NetConfigDataLoader::RequestSelectSetConfig(Owner owner, int offset, LoadType loadType, Answer onFinish)
{
  Send(Awaited(Post("collection", {{"offset", std::to_string(offset)}})),
       Then(&ParseToSelectSetConfigList,
            [loadType](TempData_SelectSetConfigList& list) {
              return FinishLoadSelectSetConfigArgs{list.isEnd, loadType, std::move(list.setList)};
            }),
       Announce(GameResponse::NetLoad::onFinishLoadSelectSetConfig,
                GameResponse::NetLoad::onAfterFinishLoadSelectSetConfig, owner, onFinish));
}

void NetConfigDataLoader::RequestTargetSelectSetConfig(Owner owner, const std::string& id, Answer onFinish)
{
  Send(Awaited(Post("findCollection", {{"id", id}})),
       Then(&ParseToTargetSelectSetConfig,
            [](TempData_TargetSelectSetConfig& target) {
              return FinishLoadTargetSelectSetConfigArgs{
                  std::make_shared<TempData_SelectSetConfig>(std::move(target.setConfig))};
            }),
       Announce(GameResponse::NetLoad::onFinishLoadTargetSelectSetConfig,
                GameResponse::NetLoad::onAfterFinishLoadTargetSelectSetConfig, owner, onFinish));
}

void NetConfigDataLoader::RequestGalleryRecomHotConfig(Owner owner,
                                                       DataAnswer<TempData_GalleryRecomHotConfig> onFinish)
{
  NetDataCall call = Post("recommendHot");
  call.asksTwice = false;
  Send(call, &ParseToGalleryRecomHotConfig, OwnedBy(owner, onFinish));
}

void NetConfigDataLoader::RequestRecommendPictureList(Owner owner, const std::string& picName,
                                                      RecommendDataType dataType,
                                                      DataAnswer<FinishLoadRecommendPictureArgs> onFinish)
{
  // Returns the names of recent pictures, the newest first, or picName if there are none.
  const auto getRecent = [&](RecentPicDataType type) {
    // Unlike GetRecent, this sets no time limit and keeps the newest name first.
    const auto names = DataHelper::GetRecentPicDatas(type);
    // The picture at hand fills in for a missing history, so a new player's request still has a
    // name to go by.
    return names.empty() ? picName : Join(names);
  };
  NetDataCall call =
      AtOnce(Post("recommend", {{"uid", GetApiUserId()},
                                {"recent", picName},
                                {"recent_complete", getRecent(RecentPicDataType::recentFinish)},
                                {"recent_click", getRecent(RecentPicDataType::recentEnter)}}));
  call.version = "v2";
  if (dataType == RecommendDataType::tag)
    call.params.emplace_back("recomment_type", "tag");
  // Name and type are captured by value and returned in the payload, so the listener can match the
  // answer to its request.
  Send(call,
       Then(&ParseToRecommendConfig,
            [picName, dataType](TempData_RecommendConfig& config) {
              return FinishLoadRecommendPictureArgs{picName, dataType, std::move(config.picList),
                                                    std::move(config.mysteryPicList)};
            }),
       OwnedBy(owner, onFinish));
}

void NetConfigDataLoader::RequestCustomRecommendData(Owner owner,
                                                     const std::vector<std::string>& finishedPics,
                                                     DataAnswer<FinishLoadPersonalRecommendDataArgs> onFinish)
{
  // The finished pictures are those the caller passes, not the whole history that GetFinished
  // collects.
  Send(AtOnce(Post("customRecommend", {{"data_type", "2"}, {"finished", Pack(finishedPics)}})),
       Then(&ParseToPicList,
            [](TempData_PicList& list) {
              return FinishLoadPersonalRecommendDataArgs{.picList = std::move(list.picList)};
            }),
       OwnedBy(owner, onFinish));
}

}  // namespace vessa
