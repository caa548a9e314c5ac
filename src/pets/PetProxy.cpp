#include "pets/PetProxy.h"

#include <algorithm>
#include <unordered_set>

#include "account/CloudFields.h"
#include "analytics/ActivityEvents.h"
#include "config/ConfigTableLoader.h"
#include "data/DataHelper.h"
#include "data/FinishedPictures.h"
#include "data/GlobalData.h"
#include "data/PathDefine.h"
#include "data/ServerConfigHelper.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "framework/events/Common.h"
#include "framework/events/Data.h"
#include "framework/events/Paint.h"
#include "framework/time/TimeManager.h"
#include "framework/tools/GameUtil.h"
#include "framework/tools/ParseHelper.h"

namespace vessa {

static constexpr char timePattern[] = "yyyy-MM-ddTHH:mm:ss";
static constexpr int secondsOfDay = 86'400;

static std::string GetPath()
{
  return PathDefine::GetPetPath("__PetProxyKey");
}

static bool Contains(const std::vector<int>& ids, int id)
{
  return std::ranges::find(ids, id) != ids.end();
}

static void AddMissing(std::vector<int>& ids, const std::vector<int>& others)
{
  std::unordered_set<int> known(ids.begin(), ids.end());
  std::ranges::copy_if(others, std::back_inserter(ids), [&](int id) { return known.insert(id).second; });
}

static DateTime ParseTime(const std::string& text)
{
  DateTime time;
  return DateTime::Parse(text, timePattern, time) ? time : DateTime();
}

void PetProxy::Init()
{
  GameResponse::Common::onDataInitFinish.Subscribe(this, &PetProxy::OnDataInitFinish);
  GameResponse::Common::onUpdateNetTime.Subscribe(this, &PetProxy::OnUpdateNetTime);
  GameResponse::Paint::onFinishAllPaint.Subscribe(this, &PetProxy::OnFinishAllPaint);
  GameResponse::Common::onEnterTomorrow.Subscribe(this, &PetProxy::OnEnterTomorrow);
  GameResponse::Data::onMyPictureSyncFinish.Subscribe(this, &PetProxy::OnMyPictureSyncFinish);
  GameResponse::Data::onRequestCheckUnlockState.Subscribe(this, &PetProxy::OnRequestCheckUnlockState);
  GameResponse::Common::onRefreshNetGlobalConfig.Subscribe(this, &PetProxy::TrySendStatistic_PetStatus);
}

void PetProxy::Load()
{
  if (!LoadArchive(GetPath(), m_data))
    MakeFirstPet();
  m_data.choices = std::max(m_data.choices, int(IsMet()));  // 0 in data of earlier versions of the game
  m_unlockTime = ParseTime(m_data.systemUnlockTime);
  ReadClothes(!IsMet());
  FixWearCloth();
  SetDone();
}

void PetProxy::MakeFirstPet()
{
  const auto& pets = ConfigTableLoader::GetPetTableData();
  if (pets.empty()) {
    Log::Error("配置表油大饼？....");
    return;
  }
  m_data.petList = {{pets[0].Id, pets[0].InitClothingList}};
  m_data.clothesIdList = pets[0].InitClothingList;
  MarkDirty();
}

void PetProxy::WriteToFile()
{
  if (!IsDone() || !IsDirty())
    return;
  ClearDirty();
  SaveArchive(GetPath(), m_data);
}

// Converts a row of the config table and its unlock condition.
static SinglePetClothData ReadRow(const GameConfig::PetClothingTableData& row)
{
  SinglePetClothData cloth{&row, PetClothUnlockCondition(row.UnlockType)};
  const bool isOfClass = cloth.unlockType == PetClothUnlockCondition::FinishedPic_Classify;
  const std::size_t place = isOfClass;
  if (cloth.unlockType == PetClothUnlockCondition::Open)
    return cloth;
  if (row.UnlockParams.size() > place) {
    cloth.unlockInt = ParseHelper::TryParseInt(row.UnlockParams[place], 0);
    if (isOfClass)
      cloth.unlockStr = row.UnlockParams[0];
  }
  if (cloth.unlockInt <= 0)
    Log::Error(Format("宠物服饰表 {0} 中的UnlockParam字段配置错误 {1}", row.Id, row.UnlockType));
  return cloth;
}

// Creates the list of all clothes. If areAllLocked is true, they start as locked, so that
// CheckAllClothUnlock() treats each unlocked one as newly unlocked.
void PetProxy::ReadClothes(bool areAllLocked)
{
  m_clothes.clear();
  for (const auto& row : ConfigTableLoader::GetPetClothTableData()) {
    SinglePetClothData& cloth = m_clothes.emplace_back(ReadRow(row));
    cloth.haveOwn = Contains(m_data.clothesIdList, row.Id);
    cloth.state = areAllLocked ? PetClothUnlockState::Locked : CheckSingleClothState(cloth);
  }
}

// Replaces an outfit that contains unknown clothes by the pet's initial outfit.
void PetProxy::FixWearCloth()
{
  for (SinglePetSaveData& pet : m_data.petList) {
    const bool isKnown = std::ranges::all_of(pet.clothIdList, [this](int id) {
      return std::ranges::any_of(m_clothes, [id](const auto& cloth) { return cloth.row->Id == id; });
    });
    if (isKnown)
      continue;
    const auto& pets = ConfigTableLoader::GetPetTableData();
    const auto row = std::ranges::find(pets, pet.id, &GameConfig::PetTableData::Id);
    pet.clothIdList = row == pets.end() ? std::vector<int>() : row->InitClothingList;
    MarkDirty();
  }
}

int PetProxy::GetProgress(const SinglePetClothData& cloth)
{
  switch (cloth.unlockType) {
    case PetClothUnlockCondition::ActivityDay:
      return GlobalData::activeDayCount;
    case PetClothUnlockCondition::FinishedPic:
      return FinishedPictures::GetCount();
    case PetClothUnlockCondition::FinishedPic_Classify:
      return FinishedPictures::GetCountInClass(cloth.unlockStr);
    case PetClothUnlockCondition::Open:
      break;
  }
  return 0;
}

PetClothUnlockState PetProxy::CheckSingleClothState(const SinglePetClothData& cloth) const
{
  if (cloth.haveOwn)
    return PetClothUnlockState::Unlocked;
  if (cloth.unlockInt <= 0 || GetProgress(cloth) < cloth.unlockInt)
    return PetClothUnlockState::Locked;
  return DataHelper::IsPicHaveFinished(DataHelper::GetClothPicture(cloth)) ? PetClothUnlockState::Unlocked
                                                                           : PetClothUnlockState::NeedPainted;
}

void PetProxy::CheckAllClothUnlock(Reason reason)
{
  if (!IsDone())
    return;
  std::vector<int> changed, won;
  for (SinglePetClothData& cloth : m_clothes) {
    const PetClothUnlockState state = CheckSingleClothState(cloth);
    if (cloth.state == PetClothUnlockState::Unlocked || state == cloth.state)
      continue;
    cloth.state = state;
    changed.push_back(cloth.row->Id);
    if (state != PetClothUnlockState::Unlocked || cloth.haveOwn)
      continue;
    cloth.haveOwn = true;
    m_data.clothesIdList.push_back(cloth.row->Id);
    MarkDirty();
    won.push_back(cloth.row->Id);
  }
  if (reason == Reason::FinishedPaint)
    std::ranges::for_each(won, [this](int id) { WearCloth(id); });
  if (changed.empty())
    return;
  WriteToFile();
  if (reason == Reason::DataSync)
    return;  // after a sync, the caller raises the event itself
  GameResponse::Data::onCurrenPetStateChanged.Raise({reason, changed});
  DoUploadData();
}

const std::vector<int>& PetProxy::GetWornClothes() const
{
  static const std::vector<int> none;
  return m_data.petList.empty() ? none : m_data.petList[0].clothIdList;
}

bool PetProxy::WearCloth(int clothId)
{
  const auto find = [this](int id) {
    return std::ranges::find_if(m_clothes, [id](const auto& cloth) { return cloth.row->Id == id; });
  };
  const auto cloth = find(clothId);
  if (cloth == m_clothes.end() || m_data.petList.empty()) {
    Log::Error(Format("WearCloth: clothId not exist! {0}", clothId));
    return false;
  }
  std::vector<int>& worn = m_data.petList[0].clothIdList;
  std::erase_if(worn, [&](int id) {
    const auto other = find(id);
    return other != m_clothes.end() && other->row->Type == cloth->row->Type;
  });
  worn.push_back(clothId);
  ++m_data.choices;
  MarkDirty();
  GameResponse::Data::onCurrenPetStateChanged.Raise({Reason::WearCloth, {}});
  DoUploadData();
  return true;
}

void PetProxy::SystemStateChange(PetModuleState_Main main, PetModuleState_Sub sub)
{
  if (m_data.systemState == main && m_data.systemState_Sub == sub)
    return;
  m_data.systemState = main;
  m_data.systemState_Sub = sub;
  m_data.choices += sub >= PetModuleState_Sub::Hide;  // the pet's arrival isn't a choice of the player
  MarkDirty();
  GameResponse::Data::onPetSystemStateChanged.Raise({main, sub});
  DoUploadData();
}

void PetProxy::InitUnlockTimeIfNeed()
{
  if (!IsDone() || m_data.systemState == PetModuleState_Main::Open || !TimeManager::Instance()->IsNetTime())
    return;
  BeginWait();
  SystemStateChange(PetModuleState_Main::Open, PetModuleState_Sub::InOpenCd);
}

void PetProxy::BeginWait()
{
  m_unlockTime = DataHelper::GetTime().AddDays(1);
  m_data.systemUnlockTime = m_unlockTime.ToString(timePattern);
  MarkDirty();
}

void PetProxy::SystemCheck()
{
  if (m_data.systemState != PetModuleState_Main::Open ||
      m_data.systemState_Sub != PetModuleState_Sub::InOpenCd || !GlobalData::OfThisRun().dataInitFinished)
    return;
  if (m_unlockTime > DataHelper::GetTime().AddDays(1)) {  // The wait was started while the clock was wrong.
    BeginWait();
    DoUploadData();
    GameResponse::Data::onPetSystemStateChanged.Raise({m_data.systemState, m_data.systemState_Sub});
  }
  if (DataHelper::GetTime() < m_unlockTime)
    return;
  SystemStateChange(PetModuleState_Main::Open, PetModuleState_Sub::WaitForClick);
}

int PetProxy::GetTotalRemainUnlockSecond() const
{
  if (m_data.systemState == PetModuleState_Main::Close)
    return secondsOfDay;
  switch (m_data.systemState_Sub) {
    case PetModuleState_Sub::InOpenCd:
      return int((m_unlockTime - DataHelper::GetTime()).TotalSeconds());
    case PetModuleState_Sub::WaitForClick:
      return 0;
    case PetModuleState_Sub::Hide:
    case PetModuleState_Sub::Show:
      break;
  }
  return secondsOfDay;
}

void PetProxy::PlayerHandle_Clicked()
{
  if (m_data.systemState != PetModuleState_Main::Open ||
      m_data.systemState_Sub != PetModuleState_Sub::WaitForClick)
    return;
  SystemStateChange(PetModuleState_Main::Open, PetModuleState_Sub::Show);
}

void PetProxy::PlayerHandle_ChangeDisplay(bool isShown)
{
  if (m_data.systemState == PetModuleState_Main::Open)
    SystemStateChange(PetModuleState_Main::Open,
                      isShown ? PetModuleState_Sub::Show : PetModuleState_Sub::Hide);
}

void PetProxy::Tick(float)
{
  SystemCheck();
}

// The classes of finished pictures are only known when all data is loaded. Clothes that depend on them were
// unlocked before this start of the game, so their state is set without an event.
void PetProxy::OnDataInitFinish()
{
  for (SinglePetClothData& cloth : m_clothes) {
    if (IsMet() && cloth.unlockType == PetClothUnlockCondition::FinishedPic_Classify &&
        CheckSingleClothState(cloth) == PetClothUnlockState::NeedPainted)
      cloth.state = PetClothUnlockState::NeedPainted;
  }
  InitUnlockTimeIfNeed();
  CheckAllClothUnlock(Reason::DataInitFinished);
  SystemCheck();
  TrySendStatistic_PetStatus();
}

void PetProxy::OnUpdateNetTime()
{
  InitUnlockTimeIfNeed();
  SystemCheck();
}

void PetProxy::TrySendStatistic_PetStatus()
{
  const int last = GlobalData::PetStatisticDateTimeStamp;
  const std::int64_t now = GameUtil::GetCurrentTimestamp();
  if ((last > 0 && std::abs(now - last) < secondsOfDay) || !GlobalData::OfThisRun().dataInitFinished ||
      !ServerConfigHelper::IsReceivedConfig())
    return;
  StatisticsHelper::Send_Act_Gallery_Pet(StatisticsHelper::ActionGalleryPet::show_pet_status);
  GlobalData::PetStatisticDateTimeStamp = int(now);
}

void PetProxy::DoUploadData() const
{
  CloudFields::Upload("petData");
}

void PetProxy::MergeData(const std::string& netInfo)
{
  const auto other = netInfo.empty() ? std::nullopt : ParseHelper::ToObject<PetModuleSaveData>(netInfo);
  if (!other || !IsDone())
    return;
  const bool isMineLater = IsMet() && other->choices < m_data.choices;
  // An earlier version of the game stores no number of choices, so its outfit may be the later one.
  const bool isMyOutfitLater = isMineLater && (other->choices > 0 || !other->IsMet());
  if (other->systemState == PetModuleState_Main::Open)
    m_data.systemState = PetModuleState_Main::Open;
  // A newer version of the game may have more states.
  if (!isMineLater && other->systemState_Sub <= PetModuleState_Sub::Show)
    m_data.systemState_Sub = other->choices > 0 && other->IsMet()
                                 ? other->systemState_Sub
                                 : std::max(m_data.systemState_Sub, other->systemState_Sub);
  m_data.choices = std::max(m_data.choices, other->choices);
  if (const DateTime time = ParseTime(other->systemUnlockTime);
      time.Year() >= 2024 && (time < m_unlockTime || m_unlockTime == DateTime())) {
    m_data.systemUnlockTime = other->systemUnlockTime;
    m_unlockTime = time;
  }
  for (const SinglePetSaveData& pet : other->petList) {
    const auto mine = std::ranges::find(m_data.petList, pet.id, &SinglePetSaveData::id);
    if (mine == m_data.petList.end())
      m_data.petList.push_back(pet);
    else if (!isMyOutfitLater)
      mine->clothIdList = pet.clothIdList;
  }
  AddMissing(m_data.clothesIdList, other->clothesIdList);
  AddMissing(m_data.tempValueInt, other->tempValueInt);
  FixWearCloth();
  MarkDirty();
  OnMyPictureSyncFinish();  // shows a pet and clothes that have come from another device
}

// The records of finished pictures were synced as well, so all clothes are checked again.
void PetProxy::OnMyPictureSyncFinish()
{
  ReadClothes(true);
  CheckAllClothUnlock(Reason::DataSync);
  GameResponse::Data::onPetSystemStateChanged.Raise({m_data.systemState, m_data.systemState_Sub});
  GameResponse::Data::onCurrenPetStateChanged.Raise({Reason::DataSync, {}});
}

std::pair<PetModuleState_Main, PetModuleState_Sub> DataHelper::GetCurrentPetSystemState()
{
  const PetProxy* const pet = PetProxy::Get();
  return pet ? std::pair(pet->GetSaveData().systemState, pet->GetSaveData().systemState_Sub)
             : std::pair(PetModuleState_Main::Close, PetModuleState_Sub::InOpenCd);
}

int DataHelper::GetPetRemainTime_Second()
{
  const PetProxy* const pet = PetProxy::Get();
  return pet ? pet->GetTotalRemainUnlockSecond() : secondsOfDay;
}

const std::vector<int>& DataHelper::GetWornPetClothes()
{
  static const std::vector<int> none;
  const PetProxy* const pet = PetProxy::Get();
  return pet ? pet->GetWornClothes() : none;
}

const std::vector<SinglePetClothData>& DataHelper::GetPetClothes()
{
  static const std::vector<SinglePetClothData> none;
  const PetProxy* const pet = PetProxy::Get();
  return pet ? pet->GetClothes() : none;
}

const SinglePetClothData* DataHelper::GetPetClothDataById(int clothId)
{
  for (const SinglePetClothData& cloth : GetPetClothes()) {
    if (cloth.row->Id == clothId)
      return &cloth;
  }
  return nullptr;
}

int DataHelper::GetClothUnlockProcessById(int clothId)
{
  const SinglePetClothData* const cloth = GetPetClothDataById(clothId);
  return cloth ? std::min(PetProxy::GetProgress(*cloth), cloth->unlockInt) : 0;
}

const std::string& DataHelper::GetClothPicture(const SinglePetClothData& cloth)
{
  return GetPictureProgress(cloth.row->EarlierPictureID) > 0 ? cloth.row->EarlierPictureID
                                                             : cloth.row->PictureID;
}

void DataHelper::PlayerHandle_ClickPetBtn()
{
  PetProxy::Get()->PlayerHandle_Clicked();
}

void DataHelper::PlayerHandle_ChangePetSystemState(bool isShown)
{
  PetProxy::Get()->PlayerHandle_ChangeDisplay(isShown);
}

bool DataHelper::PlayerHandle_WearCloth(int clothId)
{
  return PetProxy::Get()->WearCloth(clothId);
}

void DataHelper::PlayerHandle_UploadData()
{
  PetProxy::Get()->DoUploadData();
}

}  // namespace vessa
