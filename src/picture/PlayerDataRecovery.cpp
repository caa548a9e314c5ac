#include "picture/PlayerDataRecovery.h"

#include <algorithm>
#include <unordered_set>

#include "analytics/DialogEvents.h"
#include "app/DataSaver.h"
#include "data/BonusPictures.h"
#include "data/DataHelper.h"
#include "data/FileHelper.h"
#include "data/PlayerDataProxy.h"
#include "engine/base/Clock.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/Pool.h"
#include "framework/events/Data.h"
#include "net/NetAssetDataProxy.h"
#include "net/NetBackupPictureDataProxy.h"
#include "net/NetConfigDataLoadHelper.h"
#include "net/NetDailyDataProxy.h"
#include "net/NetFeatureDataProxy.h"
#include "net/NetPictureDataProxy.h"
#include "picture/PaintRecoverTools.h"
#include "sdk/SDKManager.h"

namespace vessa {

static constexpr std::size_t MaxPicConfigFetchCount = 1500;

void PlayerDataRecovery::AddProgress(float share)
{
  m_progress += share;
  if (m_progressCallback)
    m_progressCallback(std::min(m_progress, 1.0f));
}

Routine PlayerDataRecovery::Start()
{
  return Recover(this);
}

Routine PlayerDataRecovery::Recover(PlayerDataRecovery* self)
{
  Log::Info("PlayerDataRecovery Start");
  const double start = Clock::GameTime();
  const auto found = std::make_shared<std::optional<Names>>();
  Pool::Run(self, &FileHelper::GetAllPicSaveDataPicNameList,
            [found](Names names) { *found = std::move(names); });
  co_yield Until{[&found] { return found->has_value(); }};
  self->m_pictures = std::move(**found);
  std::erase_if(self->m_pictures, &DataHelper::GetMyPic);
  self->AddProgress(0.05f);

  const Routine load = LoadPictureFromNet(self);
  co_yield load;
  const Routine rebuild = RecoverPicDataFromSaveData(self);
  co_yield rebuild;
  const Routine redraw = RecoverPicTex(self);
  co_yield redraw;
  const Routine fix = FixNetAssetConfigData(self);
  co_yield fix;

  if (DataSaver* const saver = DataSaver::Instance(); saver && saver->CanSaveData())
    saver->SaveData();
  co_yield Frames{1};
  GameResponse::Data::onMyPictureSyncFinish.Raise({});
  self->m_isFinish = true;
  self->AddProgress(1);
  const int seconds = int(Clock::GameTime() - start);
  StatisticsHelper::Send_Act_DataRecovery(StatisticsHelper::Action_DataRecovery::done, self->m_totalPicCount,
                                          self->m_finishedPicCount, seconds);
  Log::Info(Format("PlayerDataRecovery Done total:{0} finish:{1} time:{2}", self->m_totalPicCount,
                   self->m_finishedPicCount, seconds));
}

static bool LacksConfig(const std::string& picName)
{
  const PicDataPtr picture = DataHelper::GetGenericPicData(picName);
  const auto* const files = NetAssetDataProxy::Get();
  return !picture || (!picture->GetIsLocal() && !(files && files->GetPicAssetConfig(picName)));
}

static Routine FindLacking(const std::vector<std::string>* pictures, std::vector<std::string>* lacking)
{
  constexpr std::size_t checksInFrame = 1000;
  for (std::size_t i = 0; i < pictures->size(); ++i) {
    if (LacksConfig((*pictures)[i]))
      lacking->push_back((*pictures)[i]);
    if (i % checksInFrame == checksInFrame - 1)
      co_yield Frames{1};
  }
}

// Requests information about the pictures in batches. Adds pictures that the server doesn't know to
// "unknown", and those of failed requests to "unanswered".
Routine PlayerDataRecovery::RequestConfigs(PlayerDataRecovery* self, Names names, float weight,
                                           Names* unknown, Names* unanswered)
{
  const std::size_t batches = (names.size() + MaxPicConfigFetchCount - 1) / MaxPicConfigFetchCount;
  if (batches == 0) {
    co_yield Frames{1};
    self->AddProgress(weight);
  }
  for (std::size_t i = 0; i < batches; ++i) {
    const auto from = names.begin() + i * MaxPicConfigFetchCount;
    const Names batch(from, from + std::min<std::size_t>(MaxPicConfigFetchCount, names.end() - from));
    const auto result = std::make_shared<NetLoadResponseType>(NetLoadResponseType::None);
    NetConfigDataLoadHelper::LoadMultiPicture(
        self, batch, MultiPicFromType::SyncPic,
        [result](NetLoadResponseType answer, const FinishLoadPictureConfigArgs*) { *result = answer; });
    co_yield Until{[&result] { return *result != NetLoadResponseType::None; }};
    Names* const left = *result == NetLoadResponseType::Success ? unknown : unanswered;
    for (const std::string& name : batch) {
      if (left && LacksConfig(name))
        left->push_back(name);
    }
    self->AddProgress(weight / float(batches));
  }
}

Routine PlayerDataRecovery::LoadPictureFromNet(PlayerDataRecovery* self)
{
  Names names, unknown, unanswered;
  const Routine find = FindLacking(&self->m_pictures, &names);
  co_yield find;
  Log::Info(Format("PlayerDataRecovery.LoadPictureFromNet Start. total:{0}", names.size()));
  const Routine request = RequestConfigs(self, std::move(names), 0.15f, &unknown, &unanswered);
  co_yield request;
  self->m_unansweredCount = int(unanswered.size());
  self->m_lostCount = int(unknown.size());
  std::unordered_set<std::string> left(unknown.begin(), unknown.end());
  left.insert(unanswered.begin(), unanswered.end());
  std::erase_if(self->m_pictures, [&](const std::string& name) { return left.contains(name); });
}

// Requests missing information for every picture in the server's catalogues.
Routine PlayerDataRecovery::FixNetAssetConfigData(PlayerDataRecovery* self)
{
  std::unordered_set<std::string> known;
  const auto add = [&known](const auto* catalogue) {
    if (!catalogue)
      return;
    for (const auto& picture : catalogue->GetAllPictureConfig())
      known.insert(picture->GetPicNameID());
  };
  add(NetPictureDataProxy::Get());
  add(NetDailyDataProxy::Get());
  add(NetFeatureDataProxy::Get());
  add(NetBackupPictureDataProxy::Get());
  for (const PicDataPtr& picture : DataHelper::GetFacebookPicList())
    known.insert(picture->GetPicNameID());
  Names missing, unknown;
  const Names all(known.begin(), known.end());
  const Routine find = FindLacking(&all, &missing);
  co_yield find;
  Log::Info(Format("PlayerDataRecovery.FixNetAssetConfigData count:{0}", missing.size()));
  co_yield Frames{1};
  const Routine request = RequestConfigs(self, std::move(missing), 0.05f, &unknown, nullptr);
  co_yield request;
  if (unknown.empty())
    co_return;
  std::string list;
  for (const std::string& name : unknown)
    list += (list.empty() ? "" : ",") + name;
  SDKManager::Instance()->SendErrorExceptionEvent(
      "data_recovery_missconfig", JsonValue::Object{{"e_num", unknown.size()}, {"e_desc", list}});
}

PlayerDataRecovery::Judgement PlayerDataRecovery::CheckPicSaveDataIsFinished(const PictureSaveData& data)
{
  std::unordered_set<int> rooms;
  int last = -1;
  for (const StepInfo& step : data.record.steps) {
    rooms.insert(step.roomID);
    last = std::max(last, step.roomID);
  }
  const float progress = last < 0 ? 0 : float(rooms.size()) / float(last + 1);
  constexpr float asGoodAsFinished = 0.8f;
  return progress > asGoodAsFinished ? Judgement{true, 1} : Judgement{false, progress};
}

namespace {

// A painting that was found on this device, with the time of its last save.
struct FoundWork {
  std::string picNameID;
  std::string timestamp;
  PlayerDataRecovery::Judgement judgement;
};

std::vector<FoundWork> ReadWorks(const std::vector<std::string>& names)
{
  std::vector<FoundWork> works;
  for (const std::string& name : names) {
    if (const auto data = FileHelper::LoadPicSaveData(name))
      works.push_back({name, data->timestamp, PlayerDataRecovery::CheckPicSaveDataIsFinished(*data)});
  }
  return works;
}

}  // namespace

Routine PlayerDataRecovery::RecoverPicDataFromSaveData(PlayerDataRecovery* self)
{
  constexpr std::size_t readAtOnce = 500, worksInFrame = 50;
  constexpr float weight = 0.15f;
  const Names& names = self->m_pictures;
  Log::Info(Format("PlayerDataRecovery.RecoverPicDataFromSaveData recover count:{0}", names.size()));
  for (std::size_t from = 0; from < names.size(); from += readAtOnce) {
    const Names batch(names.begin() + from, names.begin() + std::min(names.size(), from + readAtOnce));
    const auto works = std::make_shared<std::optional<std::vector<FoundWork>>>();
    Pool::Run(
        self, [batch] { return ReadWorks(batch); },
        [works](std::vector<FoundWork> found) { *works = std::move(found); });
    co_yield Until{[&works] { return works->has_value(); }};
    self->m_lostCount += int(batch.size() - (*works)->size());
    for (std::size_t i = 0; i < (*works)->size(); ++i) {
      const auto& [name, time, judgement] = (**works)[i];
      PlayerDataProxy::Get()->SavePicByDataRecover(name, judgement.isFinished, judgement.progress, time);
      ++self->m_totalPicCount;
      self->m_finishedPicCount += judgement.isFinished;
      if (i % worksInFrame == worksInFrame - 1)
        co_yield Frames{1};
    }
    self->AddProgress(weight * float(batch.size()) / float(names.size()));
  }
  if (names.empty())
    self->AddProgress(weight);
  co_yield Frames{1};
}

// Draws the missing thumbnails of unfinished paintings. Finished ones get theirs when they are shown.
Routine PlayerDataRecovery::RecoverPicTex(PlayerDataRecovery* self)
{
  constexpr std::size_t checksInFrame = 200;
  constexpr float weight = 0.6f;
  Names missing;
  for (std::size_t i = 0; i < self->m_pictures.size(); ++i) {
    const std::string& name = self->m_pictures[i];
    if (DataHelper::GetMyPic(name) && !DataHelper::IsPictureHasFinished(name) &&
        DataHelper::IsPicShouldRecove_Paint_Low(name, false))
      missing.push_back(name);
    if (i % checksInFrame == checksInFrame - 1)
      co_yield Frames{1};
  }
  Log::Info(Format("PlayerDataRecovery.RecoverPicTex count:{0}", missing.size()));
  if (missing.empty())
    self->AddProgress(weight);
  const auto onEach = [self, share = weight / float(missing.size())](const std::string& name, bool success) {
    Log::Info(Format("PlayerDataRecovery.RecoverPicTex pic:{0} success:{1}", name, success));
    self->AddProgress(share);
  };
  const auto isDone = std::make_shared<bool>(false);
  PaintRecoverTools::RecoverPics(self, missing, onEach, [isDone] { *isDone = true; });
  co_yield Until{[&isDone] { return *isDone; }};
}

}  // namespace vessa
