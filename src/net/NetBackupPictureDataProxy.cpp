/*
 * Collects picture records from several server answers, sorts them by class into three stores and
 * saves these. Requests by name wait in m_waiting until the end of the frame. A single routine
 * then sends them, merged by fromType, and AnswerAll() splits the answer among the callers.
 * Opening a painting can start a request for recommendations, of which one runs at a time.
 * Recommendations are kept for this run only and consist of names, while their records go into the
 * stores.
 */
#include "net/NetBackupPictureDataProxy.h"

#include <algorithm>
#include <set>

#include "data/ArchiveWriter.h"
#include "data/DataHelper.h"
#include "data/PathDefine.h"
#include "framework/AppConst.h"
#include "framework/OwnedCallback.h"
#include "framework/events/Paint.h"
#include "net/ApiRequest.h"
#include "net/AskUntilAnswered.h"
#include "net/NetDataHelper.h"
#include "net/ServerRecords.h"

namespace vessa {

namespace {

std::string GetBackupPicturePath()
{
  return PathDefine::GetNetPicConfigSavePath("__SpecifiedPictureConfigJsonKey");
}

// Content of the file that stores the pictures of NetBackupPictureDataProxy.
struct BackupPictureSaveData {
  std::vector<std::shared_ptr<NormalPicture>> galleryPicList;
  std::vector<std::shared_ptr<DailyPicture>> dailyPicList;
  std::vector<std::shared_ptr<FeaturePicture>> featurePicList;
  int version = 1;
};
REFLECT(BackupPictureSaveData, galleryPicList, dailyPicList, featurePicList, version)

using Caller = NetBackupPictureDataProxy::Caller;

}  // namespace

void NetBackupPictureDataProxy::Init()
{
  using namespace GameResponse::NetLoad;
  onFinishLoadPictureConfig.Subscribe(this, &NetBackupPictureDataProxy::OnFinishLoadPictureConfig);
  onFinishLoadPersonalRecommendData.Subscribe(this,
                                              &NetBackupPictureDataProxy::OnFinishLoadPersonalRecommendData);
  onFinishLoadFlipCardRequest.Subscribe(this, &NetBackupPictureDataProxy::OnFinishLoadFlipCardRequest);
  GameResponse::Paint::onPaintInitFinish.Subscribe(this, &NetBackupPictureDataProxy::OnPaintInitFinish);
}

NetBackupPictureDataProxy::Stored NetBackupPictureDataProxy::Read(bool isOldVersion)
{
  const auto data = ReadArchive<BackupPictureSaveData>(GetBackupPicturePath(), isOldVersion,
                                                       "__SpecifiedPictureConfigPrefKey");
  Stored stored;
  stored.gallery.PutPictures(data.galleryPicList);
  stored.daily.PutPictures(data.dailyPicList);
  stored.features.PutPictures(data.featurePicList);
  return stored;
}

void NetBackupPictureDataProxy::Load()
{
  LoadBeside(&Read, [this](Stored stored) {
    m_stored = std::move(stored);
    // The jigsaw groups aren't in the file, so they are rebuilt here from the gallery pictures,
    // the only ones that AddGalleryPicture() enters into groups.
    for (const auto& picture : m_stored.gallery.GetAll())
      m_jigsaws.Add(picture);
  });
}

void NetBackupPictureDataProxy::WriteToFile()
{
  if (!IsDone() || !IsDirty())
    return;
  ClearDirty();
  using Archive = BackupPictureSaveData;
  Files::Save(GetBackupPicturePath(),
              ArchiveWriter(Archive())
                  .With(&Archive::galleryPicList, m_stored.gallery)
                  .With(&Archive::dailyPicList, m_stored.daily)
                  .With(&Archive::featurePicList, m_stored.features),
              Files::Previous::Spare);
}

// If several stores know the name, the gallery wins over the daily pictures, and these win over
// the features. The result is null if none of them knows it.
PicDataPtr NetBackupPictureDataProxy::GetPictureData(const std::string& picName) const
{
  if (PicDataPtr picture = m_stored.gallery.Find(picName))
    return picture;
  if (PicDataPtr picture = m_stored.daily.Find(picName))
    return picture;
  return m_stored.features.Find(picName);
}

// A picture that is in two stores is listed twice, since the stores aren't compared with each
// other.
std::vector<PicDataPtr> NetBackupPictureDataProxy::GetAllPictureConfig() const
{
  std::vector<PicDataPtr> all;
  std::ranges::copy(m_stored.gallery.GetAll(), std::back_inserter(all));
  std::ranges::copy(m_stored.daily.GetAll(), std::back_inserter(all));
  std::ranges::copy(m_stored.features.GetAll(), std::back_inserter(all));
  return all;
}

std::shared_ptr<JigsawPictureGroup> NetBackupPictureDataProxy::GetJigsawGroupByPicName(
    const std::string& picName) const
{
  const auto picture = m_stored.gallery.Find(picName);
  return picture ? m_jigsaws.Find(picture->jigsawId) : nullptr;
}

void NetBackupPictureDataProxy::ClassifyAddPicData(const TempData_GalleryPicture& record)
{
  // The parameter is "auto" because each store passes its own picture type to the same lambda.
  const auto copy = [&record](auto& picture) { picture.Copy(record); };
  if (record.picClass == AppConst::kDailyPicClass)
    m_stored.daily.Put(record.picName, copy);
  else if (record.picClass == AppConst::kFeaturePicClass)
    m_stored.features.Put(record.picName, copy);
  // Prizes (kFacebookPicClass) are stored by FacebookEventDataProxy instead.
  else if (record.picClass != AppConst::kFacebookPicClass)
    AddGalleryPicture(record);
  MarkDirty();
}

void NetBackupPictureDataProxy::AddGalleryPicture(const TempData_GalleryPicture& record)
{
  // Put() returns the stored picture, so the jigsaw group gets the stored record and not the
  // server's temporary one.
  m_jigsaws.Add(m_stored.gallery.Put(record.picName, [&](NormalPicture& picture) { picture.Copy(record); }));
  // Needed although ClassifyAddPicData() does the same, since OnFinishLoadFlipCardRequest() calls
  // this method directly.
  MarkDirty();
}

void NetBackupPictureDataProxy::OnFinishLoadPictureConfig(const FinishLoadPictureConfigArgs& args)
{
  // Load() replaces m_stored as a whole, so records added before that would be lost.
  if (!IsDone())
    return;
  for (const TempData_GalleryPicture& record : args.picList)
    ClassifyAddPicData(record);
}

void NetBackupPictureDataProxy::OnFinishLoadPersonalRecommendData(
    const FinishLoadPersonalRecommendDataArgs& args)
{
  if (!IsDone())
    return;
  for (const TempData_GalleryPicture& record : args.valid_picList)
    ClassifyAddPicData(record);
}

void NetBackupPictureDataProxy::OnFinishLoadFlipCardRequest(const FinishLoadFlipCardRequestArgs& args)
{
  if (!IsDone())
    return;
  for (const TempData_FlipCardInfo& activity : args.flipCardConfigList) {
    // Both the pictures and the rewards of an activity go into the gallery store, whatever their
    // picClass says.
    for (const auto* const list : {&activity.picList, &activity.rewardList})
      std::ranges::for_each(*list, [this](const auto& record) { AddGalleryPicture(record); });
  }
}

void NetBackupPictureDataProxy::RequestMultiPictureConfig(Ref<const Tracked> owner, const Names& picNames,
                                                          MultiPicFromType fromType, PictureAnswer onFinish)
{
  Caller caller{.onFinish = OwnedBy(std::move(owner), std::move(onFinish))};
  // Leaves out names for which SafeName() returns an empty text, and the set removes duplicates. A
  // caller left without names is still queued, so that it gets an answer.
  std::ranges::copy_if(picNames, std::inserter(caller.picNames, caller.picNames.end()),
                       [](const std::string& name) { return !SafeName(name).empty(); });
  m_waiting[fromType].push_back(std::move(caller));
  // If the routine is still running, it finds the new caller in m_waiting by itself. Starting
  // another one would replace it.
  if (m_sending.IsDone())
    m_sending = SendWaiting(this).Start(this);
}

Routine NetBackupPictureDataProxy::SendWaiting(NetBackupPictureDataProxy* self)
{
  do {
    // Lets the other requests of this frame join. Three calls, two of them with the same fromType,
    // result in two calls of Send().
    co_yield EndOfFrame{};
    // Records that arrive before loading is done are dropped by the event handlers, so nothing is
    // requested until then.
    co_yield Until{[self] { return self->IsDone(); }};
    // Empties m_waiting before anything is sent. A callback that requests more pictures thus adds
    // to the new queue and not to the map that this loop walks through.
    for (auto& [fromType, callers] : std::exchange(self->m_waiting, {}))
      self->Send(fromType, std::move(callers));
  } while (!self->m_waiting.empty());  // callbacks may have added new requests
}

// Passes each caller only the pictures that it requested. The server may send more, such as the other pieces
// of a jigsaw.
static void AnswerAll(const std::vector<Caller>& callers, NetLoadResponseType result,
                      const FinishLoadPictureConfigArgs* pictures)
{
  for (const Caller& caller : callers) {
    Log::Guard("Error in a callback for pictures requested by name", [&] {
      if (!pictures)
        return caller.onFinish(result, pictures);
      // If one caller wants a and b, and another b and c, the server is asked for a, b and c, but
      // the first caller gets only a and b. The list lives only during the callback, which must
      // copy what it wants to keep.
      FinishLoadPictureConfigArgs own{pictures->fromType};
      std::ranges::copy_if(pictures->picList, std::back_inserter(own.picList),
                           [&](const auto& picture) { return caller.picNames.contains(picture.picName); });
      caller.onFinish(result, &own);
    });
  }
}

void NetBackupPictureDataProxy::Send(MultiPicFromType fromType, std::vector<Caller> callers)
{
  std::set<std::string> names;
  for (const Caller& caller : callers)
    names.insert(caller.picNames.begin(), caller.picNames.end());
  // Without a usable name there is nothing to ask the server. The callers get a success with an
  // empty list, not null, which would mean a failure.
  if (names.empty()) {
    const FinishLoadPictureConfigArgs nothing{fromType};
    return AnswerAll(callers, NetLoadResponseType::Success, &nothing);
  }
  // The set holds its own copies of the names, so the callers can be moved into the lambda, which
  // keeps them until the answer arrives.
  NetConfigDataLoader::RequestMultiPictureConfig(
      this, {names.begin(), names.end()}, fromType,
      [callers = std::move(callers)](NetLoadResponseType result,
                                     const FinishLoadPictureConfigArgs* pictures) {
        AnswerAll(callers, result, pictures);
      });
}

void NetBackupPictureDataProxy::OnPaintInitFinish(const PaintInitFinishArgs& args)
{
  const PicDataPtr picture = DataHelper::GetGenericPicData(args.picNameID);
  const auto type = NetDataHelper::GetRecommendDataTypeByABTest();
  // Skips pictures whose recommendations have already been received in this run.
  if (type && picture && !picture->IsWallPaperPic() && !picture->IsJigsawPic() &&
      !GetRecommendPictureList(args.picNameID, *type))
    m_recommending = AskUntilAnswered("recommend", 60, [this, name = args.picNameID, type](auto onAnswer) {
                       RequestRecommendPicture(name, *type, std::move(onAnswer));
                     }).Start(this);
}

const RecommendData* NetBackupPictureDataProxy::GetRecommendPictureList(const std::string& picName,
                                                                        RecommendDataType type) const
{
  const auto found = m_recommendations.find({picName, type});
  // The pointer stays valid when other recommendations are added, since a map doesn't move its
  // entries. A new answer for the same picture and type changes the content behind it.
  return found == m_recommendations.end() ? nullptr : &found->second;
}

void NetBackupPictureDataProxy::RequestRecommendPicture(const std::string& picName, RecommendDataType type,
                                                        Answer onFinish)
{
  if (m_isLoadingRecommendations)
    return AnswerSoon(std::move(onFinish), NetLoadResponseType::Loading);
  m_isLoadingRecommendations = true;
  const auto take = [this, onFinish = std::move(onFinish)](NetLoadResponseType result,
                                                           const FinishLoadRecommendPictureArgs* args) {
    // Reset before any callback or event, so that their receivers can already request the next
    // recommendations.
    m_isLoadingRecommendations = false;
    if (!args)
      return onFinish ? onFinish(result) : void();
    // Stored before the events and the callback, so that their receivers can find the result with
    // GetRecommendPictureList(). A failure reaches only the callback and raises no event.
    TakeRecommendations(*args);
    api::Raise(GameResponse::NetLoad::onFinishLoadRecommendPicture, *args);
    if (onFinish)
      onFinish(result);
    api::Raise(GameResponse::NetLoad::onAfterFinishLoadRecommendPicture, *args);
  };
  NetConfigDataLoader::RequestRecommendPictureList(this, picName, type, take);
}

void NetBackupPictureDataProxy::TakeRecommendations(const FinishLoadRecommendPictureArgs& args)
{
  // An empty answer leaves no entry, so opening the picture again causes a new request. One filled
  // list is enough to be kept.
  if (!IsDone() || (args.picList.empty() && args.mysteryPicList.empty()))
    return;
  const auto keep = [this](const std::vector<TempData_GalleryPicture>& records) {
    Names names;
    for (const TempData_GalleryPicture& record : records) {
      ClassifyAddPicData(record);
      names.push_back(record.picName);
    }
    return names;
  };
  m_recommendations[{args.picName, args.recommendDataType}] = {args.picName, args.recommendDataType,
                                                               keep(args.picList), keep(args.mysteryPicList)};
}

}  // namespace vessa
