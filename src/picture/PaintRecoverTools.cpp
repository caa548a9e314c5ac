#include "picture/PaintRecoverTools.h"

#include <algorithm>
#include <optional>
#include <set>
#include <unordered_set>

#include "data/DataHelper.h"
#include "data/FileHelper.h"
#include "data/PaintedImages.h"
#include "data/PathDefine.h"
#include "data/PicData.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/PerRun.h"
#include "engine/base/Pool.h"
#include "engine/base/PostToMain.h"
#include "framework/Ask.h"
#include "framework/OwnedCallback.h"
#include "framework/events/Common.h"
#include "framework/events/Data.h"
#include "framework/tasks/RoutineRunner.h"
#include "loading/DataManager.h"
#include "net/NetAssetDataProxy.h"
#include "net/NetUrlDefine.h"
#include "paint/PaintedPicture.h"
#include "paint/TextureProcessTask.h"

namespace vessa {

std::vector<StepInfo> PaintRecoverTools::GetCompleteSteps(const std::string& picNameID,
                                                          const PaintTextureData& data)
{
  const MyPictureInfo* const known = DataHelper::GetMyPic(picNameID);
  PictureSaveData saved{.picNameID = picNameID,
                        .timestamp = known ? known->timestamp : std::to_string(DataHelper::GetTimeStamp())};
  const Files::Found found = FileHelper::LoadPicSaveData(picNameID, saved);
  std::vector<StepInfo>& steps = saved.record.steps;
  std::unordered_set<int> painted;
  for (const StepInfo& step : steps)
    painted.insert(step.roomID);
  const GridCoreData& grid = *data.gridData;
  int total = 0, fixed = 0;
  for (const RoomGroupPtr& group : data.roomGroups) {
    for (const RoomPtr& room : group->rooms) {
      ++total;
      if (!painted.insert(room->roomID).second)
        continue;
      steps.push_back({room->roomID, grid.GetGX(room->centerGrid), grid.GetGY(room->centerGrid)});
      ++fixed;
    }
  }
  if (fixed > 0 && found != Files::Found::Unreadable) {
    FileHelper::SavePicData(saved);
    Log::Info(Format("PaintRecoverTools.FixRecordInfo pic:{0} total:{1} fixed:{2}", picNameID, total, fixed));
  }
  return steps;
}

namespace {

struct Repair;
PerRun<std::set<std::shared_ptr<Repair>>> repairs;  // repairs in progress

// Repairs the thumbnails of one picture.
struct Repair : Tracked, std::enable_shared_from_this<Repair> {
  using Answer = std::function<void(bool success, LoadResultType file)>;

  std::string picNameID;
  Answer onFinish;
  LoadResultType fileResult{};
  std::unique_ptr<TextureProcessTask> task;

  void Finish(bool success)
  {
    onFinish(success, fileResult);
    // Keeps this object alive a little longer, because its own members are still calling this function.
    PostToMain({}, [self = shared_from_this()] {});
    repairs->erase(shared_from_this());
  }

  void Process(const HeldImageData& file, LoadResultType result)
  {
    fileResult = result;
    if (!file)
      return Finish(false);
    task = std::make_unique<TextureProcessTask>(file->imageData, picNameID, false);
    task->SetGivesWay();
    task->Start([this](const PaintTextureDataPtr& data) {
      if (data && DataHelper::GetMyPic(picNameID))
        Draw(data);
      else
        Finish(false);
    });
  }

  // Draws the painting as it is saved now. If the player goes on painting, newer thumbnails are written after
  // these.
  void Draw(const PaintTextureDataPtr& data)
  {
    const bool isFinished = DataHelper::IsPictureHasFinished(picNameID);
    PictureSaveData saved;
    if (isFinished)
      saved.record.steps = PaintRecoverTools::GetCompleteSteps(picNameID, *data);
    else if (FileHelper::LoadPicSaveData(picNameID, saved) == Files::Found::Unreadable)
      return Finish(false);  // without a readable record, thumbnails would show less than was painted
    const std::string note = PaintedImages::DescribeWork(saved.record.steps, isFinished);
    const auto painting = std::make_shared<PaintedPicture>(data, std::move(saved.record.steps), note);
    FileHelper::SavePaintedPicture(picNameID, painting, this, [this](bool isWritten) {
      // Doesn't check isWritten, because thumbnails that a full disk has refused can still be shown from
      // memory.
      if (!DataHelper::IsPicShouldRecover(picNameID))
        GameResponse::Data::onPicDataRecovered.Raise({.picNameID = picNameID});
      Finish(isWritten);
    });
  }
};

void Begin(Ref<const Tracked> owner, const std::string& picNameID, LoadPriority priority,
           ImageDataLoadType loadType, Repair::Answer onFinish)
{
  const auto repair = std::make_shared<Repair>();
  repair->picNameID = picNameID;
  repair->onFinish = OwnedBy(std::move(owner), std::move(onFinish));
  repairs->insert(repair);
  DataManager::LoadImageData(repair.get(), picNameID, priority, loadType,
                             [repair = repair.get()](const HeldImageData& file, LoadResultType result) {
                               repair->Process(file, result);
                             });
}

// Pictures to repair one after another while the player waits.
struct Row {
  Ref<const Tracked> owner;
  std::vector<std::string> left;  // remaining pictures; the last one is next
  PaintRecoverTools::OnEach onEach;
  std::function<void()> onFinish;
  ImageDataLoadType loadType = ImageDataLoadType::NoNeedUpdate;
};

void GoOn(const std::shared_ptr<Row>& row)
{
  if (row->left.empty())
    return row->onFinish();
  const std::string next = row->left.back();
  row->left.pop_back();
  Begin(row->owner, next, LoadPriority::Awaited, row->loadType,
        [row, next](bool success, LoadResultType file) {
          if (file == LoadResultType::Failed_NetLoadingTimeout)
            row->loadType = ImageDataLoadType::LocalOnly;
          if (row->onEach)
            row->onEach(next, success);
          GoOn(row);
        });
}

// A work of the player, and whether its thumbnails match what he has painted.
struct Work {
  std::string picNameID;
  bool isFinished = false;
  PaintedImages::Match images{};
};

// Returns the paintings whose thumbnails aren't known to match their record. Reads files, so it must run on a
// background thread.
std::vector<Work> FindToMend(std::vector<Work> works)
{
  std::erase_if(works, [](Work& work) {
    work.images = PaintedImages::Compare(work.picNameID, work.isFinished);
    return work.images == PaintedImages::Match::Right;
  });
  return works;
}

bool IsOnDevice(const std::string& picNameID)
{
  return DataHelper::IsBuiltinPicData(picNameID) ||
         Files::Exists(PathDefine::GetDownloadedImageDataPath(picNameID));
}

// Whether a repair is worth downloading the picture: only if the thumbnails are certainly wrong, and lists
// don't use an image from the server instead.
bool IsWorthLoading(const Work& work)
{
  return work.images == PaintedImages::Match::Wrong &&
         Ask(&NetAssetDataProxy::GetPicAssetConfig, work.picNameID) &&  // the server still has the picture
         NetUrlDefine::GetPicImageDataUrl(work.picNameID) &&
         !NetAssetDataProxy::HasLostThumbnail(work.picNameID,
                                              ToAspect(DataHelper::IsWallpaperPic(work.picNameID)));
}

// Repairs paintings whose picture is on this device first, then those that need a download. Both groups start
// with the newest painting.
Routine MendWorks(Ref<const Tracked> owner)
{
  constexpr std::size_t checksInFrame = 100;
  std::vector<Work> works;
  for (const MyPictureInfo* const work : DataHelper::GetAllMyPic())
    works.push_back({work->picNameID, work->isFinished});
  const auto found = std::make_shared<std::optional<std::vector<Work>>>();
  Pool::Run(
      owner, [works = std::move(works)] { return FindToMend(works); },
      [found](std::vector<Work> toMend) { *found = std::move(toMend); });
  co_yield Until{[&found] { return found->has_value(); }};

  std::vector<std::string> names, toLoad;
  for (std::size_t i = 0; i < (*found)->size(); ++i) {
    const Work& work = (**found)[i];
    if (i % checksInFrame == checksInFrame - 1)
      co_yield Frames{1};
    if (IsOnDevice(work.picNameID))
      names.push_back(work.picNameID);
    else if (IsWorthLoading(work))
      toLoad.push_back(work.picNameID);
  }
  std::ranges::move(toLoad, std::back_inserter(names));
  for (const std::string& name : names) {
    // Images that a full disk refuses are kept in memory. Waits while there are too many of them.
    constexpr int mostRefused = 40;
    co_yield Until{[] { return Files::CountRefused() < mostRefused; }};
    const auto isDone = std::make_shared<bool>(false);
    Begin(owner, name, LoadPriority::High, ImageDataLoadType::NoNeedUpdate,
          [isDone](bool, LoadResultType) { *isDone = true; });
    co_yield Until{[&isDone] { return *isDone; }};
  }
}

// Repairs thumbnails in the background: at the start those that don't match their works, and later each one
// that can't be read.
struct Starts : Tracked {
  Starts()
  {
    GameResponse::Common::onDataInitFinish.Subscribe(this, &Starts::OnDataInitFinish);
    GameResponse::Data::onPicImageDamaged.Subscribe(this, &Starts::OnPicImageDamaged);
  }
  void OnDataInitFinish() { RoutineRunner::DoRoutine(this, MendWorks(this)); }
  // Called when a thumbnail can't be read, although the check at the start found nothing wrong.
  void OnPicImageDamaged(const PicImageDamagedArgs& args)
  {
    if (damaged.insert(args.picNameID).second)
      Begin(this, args.picNameID, LoadPriority::High, ImageDataLoadType::NoNeedUpdate, {});
  }

  std::set<std::string> damaged;  // pictures with damaged thumbnails; each is repaired only once per run
};
PerRun<Starts> starts;

}  // namespace

void PaintRecoverTools::MendWorksAtStart()
{
  *starts;
}

void PaintRecoverTools::MendPics(Ref<const Tracked> owner, const std::vector<std::string>& picNames,
                                 std::function<void()> onFinish)
{
  std::vector<Work> works;
  for (const std::string& name : picNames)
    works.push_back({name, DataHelper::IsPictureHasFinished(name)});
  Pool::Run(
      owner, [works = std::move(works)] { return FindToMend(works); },
      [owner, onFinish = std::move(onFinish)](const std::vector<Work>& toMend) {
        std::vector<std::string> names;
        for (const Work& work : toMend) {
          if (work.images == PaintedImages::Match::Wrong || IsOnDevice(work.picNameID))
            names.push_back(work.picNameID);
        }
        RecoverPics(owner, std::move(names), {}, onFinish);
      });
}

void PaintRecoverTools::RecoverPic(Ref<const Tracked> owner, const std::string& picNameID,
                                   std::function<void(bool)> onFinish)
{
  RecoverPics(
      std::move(owner), {picNameID},
      [onFinish = std::move(onFinish)](const std::string&, bool success) { onFinish(success); }, [] {});
}

void PaintRecoverTools::RecoverPics(Ref<const Tracked> owner, std::vector<std::string> picNames,
                                    OnEach onEach, std::function<void()> onFinish)
{
  std::ranges::reverse(picNames);
  GoOn(std::make_shared<Row>(std::move(owner), std::move(picNames), std::move(onEach), std::move(onFinish)));
}

}  // namespace vessa
