#include "picture/PaintRecoverTools.h"

#include <set>
#include <unordered_set>

#include "data/DataHelper.h"
#include "data/DataManager.h"
#include "data/FileHelper.h"
#include "data/PathDefine.h"
#include "engine/Application.h"
#include "engine/Format.h"
#include "engine/Log.h"
#include "engine/PostToMain.h"
#include "engine/Texture.h"
#include "framework/OwnedCallback.h"
#include "framework/RoutineRunner.h"
#include "framework/events/Common.h"
#include "framework/events/Data.h"
#include "paint/PaintProcessor.h"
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
PerRun<std::set<std::shared_ptr<Repair>>> repairs;  // until they have answered

// One picture's repair.
struct Repair : Tracked, std::enable_shared_from_this<Repair> {
  using Answer = std::function<void(bool success, LoadResultType file)>;

  std::string picNameID;
  Answer onFinish;
  LoadResultType fileResult{};
  std::unique_ptr<TextureProcessTask> task;
  PaintProcessor processor;

  void Finish(bool success)
  {
    onFinish(success, fileResult);
    // Its parts have called this, and end first.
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
    task->Start([this](PaintTextureDataPtr data) {
      if (!data)
        return Finish(false);
      processor.Create(
          data, [this, data] { Paint(data); }, false);
    });
  }

  // Nothing: they can't be read now, and the images must not show less than there is.
  std::optional<std::vector<StepInfo>> GetSteps(const PaintTextureData& data) const
  {
    if (DataHelper::IsPictureHasFinished(picNameID))
      return PaintRecoverTools::GetCompleteSteps(picNameID, data);
    PictureSaveData saved;
    if (FileHelper::LoadPicSaveData(picNameID, saved) == Files::Found::Unreadable)
      return std::nullopt;
    return saved.record.steps;
  }

  void Paint(const PaintTextureDataPtr& data)
  {
    const bool isDeleted = !DataHelper::GetMyPic(picNameID);
    const auto steps = isDeleted ? std::nullopt : GetSteps(*data);
    if (!steps)
      return Finish(false);
    for (const StepInfo& step : *steps) {
      if (const Room* const room = data->GetRoom(step.roomID))
        processor.PaintRoom(*room);
    }
    const auto painting = std::make_shared<PaintedPicture>(data, processor.GetPaintTexture()->SharePixels());
    FileHelper::SavePaintedPicture(picNameID, painting, this, [this](bool isWritten) {
      // What the disk refuses can be seen, too.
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

// What somebody waits for, one picture after the other.
struct Row {
  Ref<const Tracked> owner;
  std::vector<std::string> left;  // the next one last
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

bool IsImageMissing(const std::string& picNameID)
{
  return DataHelper::IsPicShouldRecover(picNameID) ||
         DataHelper::IsPicShouldRecove_Paint_Low(picNameID, false);
}

bool IsOnDevice(const std::string& picNameID)
{
  return DataHelper::IsBuiltinPicData(picNameID) ||
         Files::Exists(PathDefine::GetDownloadedImageDataPath(picNameID));
}

// One after the other: pictures are large.
Routine MendWorks(Ref<const Tracked> owner)
{
  constexpr std::size_t latest = 3, checksInFrame = 100;
  std::vector<std::string> names;
  for (const MyPictureInfo* const work : DataHelper::GetAllMyPic())
    names.push_back(work->picNameID);
  for (std::size_t i = 0; i < names.size(); ++i) {
    if (i % checksInFrame == checksInFrame - 1)
      co_yield Frames{1};
    if (!IsImageMissing(names[i]) || (i >= latest && !IsOnDevice(names[i])))
      continue;
    const auto isDone = std::make_shared<bool>(false);
    Begin(owner, names[i], LoadPriority::High, ImageDataLoadType::NoNeedUpdate,
          [isDone](bool, LoadResultType) { *isDone = true; });
    co_yield Until{[&isDone] { return *isDone; }};
  }
}

struct Starts : Tracked {
  Starts() { GameResponse::Common::onDataInitFinish.Subscribe(this, &Starts::OnDataInitFinish); }
  void OnDataInitFinish(const DataInitFinishArgs&) { RoutineRunner::DoRoutine(this, MendWorks(this)); }
};
PerRun<Starts> starts;

}  // namespace

void PaintRecoverTools::MendWorksAtStart()
{
  *starts;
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
