#include "account/PlayerDataSyncMerge.h"

#include <unordered_map>
#include <unordered_set>

#include "account/AccountDeletion.h"
#include "account/AccountInfoManager.h"
#include "account/CloudFields.h"
#include "account/PlayerLoginProxy.h"
#include "account/SyncDataManager.h"
#include "data/DataHelper.h"
#include "data/GlobalData.h"
#include "data/PicData.h"
#include "data/PlayerDataProxy.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/Pool.h"
#include "framework/GameSystem.h"
#include "framework/events/Data.h"
#include "framework/events/Settings.h"
#include "framework/tools/GameUtil.h"
#include "framework/tools/ParseHelper.h"
#include "net/AskUntilAnswered.h"
#include "sdk/SDKManager.h"

namespace vessa {

static constexpr int waitAfterFailure = 30;  // seconds until a failed request is repeated
static constexpr char paintTime[] = "totalPaintTime";
static constexpr std::string_view playerValues[] = {"groupId", "activityDay", "registerTimestamp", paintTime};

// Flags for the analytics report of a merge; several can be set.
enum MergeResult { pictureResult = 1, playerValueResult = 2, seasonResult = 16 };

static bool IsPresent(int session)
{
  const PlayerLoginProxy* const login = PlayerLoginProxy::Get();
  return login && login->GetSession() == session;
}

void PlayerDataSyncMerge::OnInit()
{
  AccountInfoManager::Instance();
  SyncDataManager::Instance();
  GameResponse::Data::onPlayerLogin.Subscribe(this, &PlayerDataSyncMerge::OnPlayerLogin);
  GameResponse::Data::onPlayerFinishedPicDataDirty.Subscribe(this,
                                                             &PlayerDataSyncMerge::OnPlayerPicDataDirty);
  GameSystem::onApplicationPauseCallbackEngine.Subscribe(this, &PlayerDataSyncMerge::OnPause);
}

void PlayerDataSyncMerge::OnPlayerLogin(const PlayerLoginArgs& args)
{
  if (args.resultType != LoginResultType::Success)
    return;
  m_routine.Stop();
  m_isMerged = false;
  m_info = nullptr;
  m_stored.clear();
  m_fields.clear();
  m_pictures.clear();
  m_hasLegacyList = false;
  m_routine = Run(Follow(this, PlayerLoginProxy::Get()->GetSession()));
}

// Checks whether the account still exists, because it may have been deleted on another device. If it doesn't
// exist, the player is signed out.
static void CheckAccount(PlayerDataSyncMerge* self, int session)
{
  SDKManager::Instance()->GetUserInfo(self, [session](const LoginPlatformResultInfo& info) {
    if (!IsPresent(session) || !info.isKnown || info.result == LoginPlatformResult::Success)
      return;
    DataHelper::PlayerLogout();
    UIBridge::onAccountExit.Raise({});
  });
}

// Synchronises this device with the account until the player of this session signs out. New data of the
// account is merged before local changes are uploaded.
Routine PlayerDataSyncMerge::Follow(PlayerDataSyncMerge* self, int session)
{
  co_yield Until{[] { return GlobalData::OfThisRun().dataInitFinished; }};
  SDKManager::Instance()->AddDocumentListener(self, AccountInfoManager::collection,
                                              [self](const AccountDocPushInfo&) { self->m_hasNews = true; });
  self->m_hasNews = true;
  bool mayWrite = true;
  using Step = void (PlayerDataSyncMerge::*)(int, const Answer&);
  const auto doUntilDone = [self, session](Step step) {
    return AskUntilAnswered("Account", waitAfterFailure, [self, session, step](auto onAnswer) {
      // If an upload fails while changes by another device are waiting, the retries end so that these changes
      // are read first and not overwritten. The data stays in the upload queue.
      const auto isLater = [self, step] { return self->m_hasNews && step != &PlayerDataSyncMerge::Read; };
      if (IsPresent(session) && !isLater())
        (self->*step)(session, [self, session, isLater, onAnswer](NetLoadResponseType result) {
          if (result != NetLoadResponseType::Success)
            CheckAccount(self, session);
          onAnswer(isLater() ? NetLoadResponseType::Success : result);
        });
      else
        // Success ends the retries: the player has signed out, or newer data must be read first.
        onAnswer(NetLoadResponseType::Success);
    });
  };
  while (IsPresent(session)) {
    const bool hasWork = self->m_hasNews || !self->m_pictures.empty() || !self->m_fields.empty();
    if (!hasWork || AccountDeletion::IsPending()) {
      co_yield Frames{1};
    } else if (std::exchange(self->m_hasNews, false)) {
      self->m_isMerged = false;
      const Routine read = doUntilDone(&PlayerDataSyncMerge::Read);
      co_yield read;
      const Routine merge = Merge(self, session, std::exchange(mayWrite, false));
      co_yield merge;
      self->m_isMerged = true;
    } else if (!self->m_pictures.empty()) {
      const Routine write = doUntilDone(&PlayerDataSyncMerge::WritePictures);
      co_yield write;
    } else {
      const Routine write = doUntilDone(&PlayerDataSyncMerge::WriteFields);
      co_yield write;
    }
  }
}

void PlayerDataSyncMerge::Read(int session, const Answer& onAnswer)
{
  AccountInfoManager::Instance()->GetAccountGameInfo(
      this, [=, this](std::shared_ptr<const AccountGameInfo> info) {
        const bool isRead = info && IsPresent(session);  // An answer for an earlier session is ignored.
        if (isRead)
          m_info = std::move(info);
        onAnswer(isRead ? NetLoadResponseType::Success : NetLoadResponseType::Failed);
      });
}

namespace {

// Differences between the finished pictures of this device and those of the account. There can be thousands,
// so they are compared on a background thread.
struct Differences {
  std::vector<PicSyncInfo> missingThere, missingHere;  // missingThere includes pictures that are older there
  // number of entries at the start of missingThere that the account has only in its old list
  std::size_t moved = 0;
};

Differences Compare(const AccountGameInfo& info, const std::vector<PlayerSaveData::Picture>& myPictures,
                    const std::vector<MyDeletedPictureInfo>& deletedPictures)
{
  const auto getTime = [](const std::string& timestamp) { return ParseHelper::TryParseLong(timestamp, 0); };
  std::unordered_set<std::string_view> mine;
  std::unordered_map<std::string_view, std::int64_t> there;  // names and times
  std::unordered_map<std::string_view, const MyDeletedPictureInfo*> deleted;
  for (const auto& picture : myPictures)
    mine.insert(picture->picNameID);
  for (const auto& picture : deletedPictures)
    deleted.emplace(picture.picNameID, &picture);
  for (const PicSyncInfo& picture : info.collectionPicList)
    there.emplace(picture.picNameID, getTime(picture.timestamp));
  Differences found;
  for (const PicSyncInfo& picture : info.PicList) {
    if (there.emplace(picture.picNameID, getTime(picture.timestamp)).second)
      found.missingThere.push_back(picture);
  }
  found.moved = found.missingThere.size();
  for (const auto& picture : myPictures) {
    // A repainted picture is uploaded again, because other devices may have deleted the earlier painting.
    const auto known = there.find(picture->picNameID);
    if (picture->isFinished && (known == there.end() || known->second < getTime(picture->timestamp)))
      found.missingThere.push_back({picture->picNameID, picture->timestamp});
  }
  for (const auto* const list : {&info.PicList, &info.collectionPicList}) {
    for (const PicSyncInfo& picture : *list) {
      const auto deletion = deleted.find(picture.picNameID);
      if (deletion != deleted.end() && deletion->second->Covers(picture.timestamp))
        continue;  // The picture was deleted on this device after it was painted.
      const bool isMissing = mine.insert(picture.picNameID).second;
      if (isMissing)
        found.missingHere.push_back(picture);
    }
  }
  return found;
}

std::string Encode(const JsonValue& value)
{
  return value.IsObject() || value.IsList() ? ToJson(value) : value.ToText();
}

// Parses a stored text that contains a JSON object or list. Returns any other value unchanged.
JsonValue Decode(const JsonValue& stored)
{
  const std::string& text = stored.GetText();
  JsonValue parsed;
  const bool isJson = (text.starts_with('{') || text.starts_with('[')) && FromJson(text, parsed);
  return isJson ? parsed : stored;
}

}  // namespace

int PlayerDataSyncMerge::MergeFields(bool mayWrite)
{
  int results = 0;
  for (const CloudFields::Field& field : CloudFields::GetAll()) {
    const JsonValue& stored = (*m_info->fields)[field.name];
    Log::Guard("Can't merge the account's field " + field.name + " into this device's data", [&] {
      if (std::ranges::count(playerValues, field.name) > 0 && Encode(stored) != Encode(field.get()))
        results |= playerValueResult;
      else if (field.name == "seasonData" && !stored.IsNull())
        results |= seasonResult;
      if (stored.IsNull()) {
        m_stored.erase(field.name);
      } else {
        m_stored[field.name] = Encode(stored);
        field.merge(Decode(stored));
      }
      if (mayWrite)
        m_fields.insert(field.name);
    });
  }
  return results;
}

Routine PlayerDataSyncMerge::Merge(PlayerDataSyncMerge* self, int session, bool mayWrite)
{
  if (!self->m_info || !IsPresent(session))
    co_return;
  int results = self->MergeFields(mayWrite);
  const auto info = std::exchange(self->m_info, nullptr);
  const PlayerSaveData& save = PlayerDataProxy::Get()->GetPlayerData();
  const auto found = std::make_shared<std::optional<Differences>>();
  const auto compare = [info, pictures = save.GetPics(), deleted = save.deletedPics] {
    return Compare(*info, pictures, deleted);
  };
  Pool::Run(self, compare, [found](Differences result) { *found = std::move(result); });
  co_yield Until{[&found] { return found->has_value(); }};
  if (!IsPresent(session))
    co_return;

  std::vector<PicSyncInfo> uploaded;
  std::vector<PicSyncInfo>& downloaded = (*found)->missingHere;
  if (mayWrite) {
    constexpr std::size_t checksInFrame = 1000;
    std::size_t notAllowed = 0;
    for (std::size_t i = 0; i < (*found)->missingThere.size(); ++i) {
      const PicSyncInfo& picture = (*found)->missingThere[i];
      if (i >= (*found)->moved && !AllowUploadPicData(picture.picNameID)) {
        ++notAllowed;
      } else {
        self->m_pictures[picture.picNameID] = picture.timestamp;
        uploaded.push_back(picture);
      }
      if (i % checksInFrame == checksInFrame - 1)
        co_yield Frames{1};
    }
    Log::Info(Format("Not Allow UploadPicData count={0}", notAllowed));
  }
  const bool arePicturesMerged = !uploaded.empty() || !downloaded.empty();
  if (arePicturesMerged)
    results |= pictureResult;
  if (results != 0)
    AccountInfoManager::SendAccountInfoSyncEvent("merge", results);
  if (mayWrite) {
    self->m_hasLegacyList = !info->PicList.empty();
    if (self->m_hasLegacyList && info->PicList.size() > info->collectionPicList.size())
      AccountInfoManager::SendAccountInfoSyncEvent(
          "trans_clist", 0, std::int64_t(info->PicList.size() - info->collectionPicList.size()));
    if (self->m_hasLegacyList && self->m_pictures.empty()) {
      self->m_hasLegacyList = false;
      // All pictures of the old list are in the new list by now, so the old one is deleted.
      AccountInfoManager::Instance()->ClearCListPicInfo();
    }
  }
  DateTime written;
  const bool isWritten = GameUtil::TryGetDateTimeFromTimestamp((*info->fields)["time"].ToText(), written);
  PlayerLoginProxy::Get()->NoteSync(isWritten ? std::optional(written) : std::nullopt);
  if (!arePicturesMerged)
    co_return;
  AccountInfoManager::SendAccountInfoSyncEvent("merge_pics", std::int64_t(uploaded.size()),
                                               std::int64_t(downloaded.size()));
  Log::Info(
      Format("_CheckAndMergeData  merge pic upload={0} download={1}", uploaded.size(), downloaded.size()));
  GameResponse::Data::onSyncPicFinish.Raise({std::move(uploaded), std::move(downloaded)});
}

void PlayerDataSyncMerge::Upload(const std::string& field)
{
  if (DataHelper::IsPlayerLogined())
    m_fields.insert(field);
}

// Uploads what was saved at the beginning of a pause, because Follow() doesn't run in a pause and the player
// may continue on another device.
void PlayerDataSyncMerge::OnPause(const bool& isPaused)
{
  if (!isPaused || !m_isMerged || m_hasNews || !DataHelper::IsPlayerLogined() || AccountDeletion::IsPending())
    return;
  const int session = PlayerLoginProxy::Get()->GetSession();
  // After a failure, the account is read again first, as another device may have changed it in the pause.
  const Answer onAnswer = [this](auto result) { m_hasNews |= result != NetLoadResponseType::Success; };
  if (!m_pictures.empty())
    WritePictures(session, onAnswer);
  WriteFields(session, onAnswer);
}

bool PlayerDataSyncMerge::AllowUploadPicData(const std::string& picName)
{
  return DataHelper::GetGenericPicData(picName) &&
         (!DataHelper::IsJigsawPic(picName) || DataHelper::IsJigsawGroupAllFinish(picName));
}

void PlayerDataSyncMerge::AddPicture(const std::string& picName)
{
  if (const MyPictureInfo* const picture = DataHelper::GetMyPic(picName))
    m_pictures[picName] = picture->timestamp;
}

void PlayerDataSyncMerge::OnPlayerPicDataDirty(const PlayerFinishedPicDataDirtyArgs& args)
{
  if (!DataHelper::IsPlayerLogined() || !args.isFinishedPic ||
      args.type != PlayerFinishedPicDataDirtyArgs::DirtyType::FinishPic ||
      !AllowUploadPicData(args.picNameID))
    return;
  AddPicture(args.picNameID);
  if (DataHelper::IsJigsawPic(args.picNameID)) {
    for (const PicDataPtr& piece : DataHelper::GetJigsawPictureByPicName(args.picNameID)->GetPicList())
      AddPicture(piece->GetPicNameID());
  }
  Upload(paintTime);
  AccountInfoManager::SendAccountInfoSyncEvent("upload_pic", 0, 0, args.picNameID);
}

// Uploads the queued pictures. A picture that changes during the upload stays in the queue.
void PlayerDataSyncMerge::WritePictures(int session, const Answer& onAnswer)
{
  std::vector<PicSyncInfo> pictures;
  for (const auto& [name, time] : m_pictures)
    pictures.push_back({name, time});
  const auto count = std::int64_t(pictures.size());
  AccountInfoManager::SendAccountInfoSyncEvent("upload_piclist", 0, count);
  AccountInfoManager::Instance()->BatchUpdateOrAddPicInfo(this, pictures, [=, this](bool isDone) {
    if (!isDone || !IsPresent(session))
      return onAnswer(NetLoadResponseType::Failed);
    for (const PicSyncInfo& picture : pictures) {
      const auto known = m_pictures.find(picture.picNameID);
      if (known != m_pictures.end() && known->second == picture.timestamp)
        m_pictures.erase(known);
    }
    AccountInfoManager::SendAccountInfoSyncEvent("upload_piclist", 1, count);
    if (std::exchange(m_hasLegacyList, false)) {
      AccountInfoManager::SendAccountInfoSyncEvent("trans_clist", 1, count);
      AccountInfoManager::Instance()->ClearCListPicInfo();
    }
    Upload(paintTime);
    onAnswer(NetLoadResponseType::Success);
  });
}

// Uploads the queued fields whose values differ from those in the account.
void PlayerDataSyncMerge::WriteFields(int session, const Answer& onAnswer)
{
  std::vector<AccountBatchDataInfo> changed;
  const auto names = std::exchange(m_fields, {});
  for (const CloudFields::Field& field : CloudFields::GetAll()) {
    if (!names.contains(field.name))
      continue;
    Log::Guard("Can't upload the field " + field.name + " to the account", [&] {
      const JsonValue value = field.get();
      const auto stored = m_stored.find(field.name);
      if (!value.IsNull() && (stored == m_stored.end() || stored->second != Encode(value)))
        changed.push_back({field.name, value.IsNumber() ? value : JsonValue(Encode(value))});
    });
  }
  if (changed.empty())
    return onAnswer(NetLoadResponseType::Success);
  AccountInfoManager::Instance()->UpdataOrAddBatchData(this, changed, [=, this](bool isDone) {
    if (!IsPresent(session))
      return onAnswer(NetLoadResponseType::Failed);
    for (const AccountBatchDataInfo& field : changed) {
      if (isDone)
        m_stored[field.key] = Encode(field.value);
      else
        m_fields.insert(field.key);
    }
    onAnswer(isDone ? NetLoadResponseType::Success : NetLoadResponseType::Failed);
  });
}

}  // namespace vessa
