#include "account/AccountInfoManager.h"

#include "account/PlayerLoginProxy.h"
#include "data/DataHelper.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/Pool.h"
#include "framework/tools/ParseHelper.h"
#include "sdk/SDKManager.h"

namespace vessa {

static constexpr char legacyList[] = "cList";
static constexpr char picCollection[] = "picList";

void AccountInfoManager::SendAccountInfoSyncEvent(const std::string& step, std::int64_t value,
                                                  std::int64_t num, const std::string& desc)
{
  SDKManager::Instance()->SendErrorExceptionEvent(
      "act_account_sync",
      JsonValue::Object{{"e_step", step}, {"e_value", value}, {"e_num", num}, {"e_desc", desc}});
}

static void AddPicture(std::vector<PicSyncInfo>& pictures, const std::string& name, const std::string& time)
{
  if (!time.empty() && !SafeName(name).empty())
    pictures.push_back({name, time});
}

static std::vector<PicSyncInfo> ParsePicList(const JsonValue& list, const std::string& now)
{
  std::vector<PicSyncInfo> pictures;
  for (const auto& [name, entry] : list.GetMembers()) {
    if (entry.GetSize() == 0)
      continue;
    if (!entry.Has("time"))
      Log::Error("_DoParsePicList pic time is null: " + name);
    AddPicture(pictures, name, entry.Has("time") ? entry["time"].ToText() : now);
  }
  return pictures;
}

// Reads the picture list of older versions. It is either a JSON text with a list, or an object with an entry
// for each picture. An entry can itself be a JSON text, and its time can lie one level deeper.
static std::vector<PicSyncInfo> ParseLegacyList(const JsonValue& list)
{
  std::vector<PicSyncInfo> pictures;
  if (list.IsText()) {
    JsonValue parsed;
    FromJson(list.GetText(), parsed);
    for (const JsonValue& entry : parsed.GetElements())
      AddPicture(pictures, entry["PicName"].ToText(), entry["TimeStamp"].ToText());
    return pictures;
  }
  for (const auto& [name, value] : list.GetMembers()) {
    JsonValue entry = value;
    if (value.IsText())
      FromJson(value.GetText(), entry);
    if (entry.GetMembers().empty())
      continue;
    const JsonValue& time = entry.Has("time") ? entry["time"] : entry.GetMembers()[0].value["time"];
    AddPicture(pictures, name, time.IsNull() ? "" : time.ToText());
  }
  return pictures;
}

void AccountInfoManager::GetAccountGameInfo(Owner owner, InfoAnswer action)
{
  SDKManager& phone = *SDKManager::Instance();
  const auto onFields = [owner, action, &phone](const GetAccountResultInfo& fields) {
    if (fields.Result != AccountResultType::Success || !fields.Data)
      return action(nullptr);
    SendAccountInfoSyncEvent("get_piclist", 0);
    const auto onPictures = [owner, action, document = fields.Data](const GetAccountResultInfo& pictures) {
      SendAccountInfoSyncEvent("get_piclist", 1);
      if (pictures.Result != AccountResultType::Success || !pictures.Data)
        return action(nullptr);
      const auto parse = [document, list = pictures.Data, now = std::to_string(DataHelper::GetTimeStamp())] {
        return std::make_shared<const AccountGameInfo>(
            AccountGameInfo{document, ParseLegacyList((*document)[legacyList]), ParsePicList(*list, now)});
      };
      Pool::Run(owner, parse, action);
    };
    phone.GetStorePicListData(owner, collection, picCollection, onPictures);
  };
  phone.GetStoreData(owner, collection, "", onFields);
}

static std::string ToList(const std::vector<AccountBatchDataInfo>& fields)
{
  JsonValue list = JsonValue::List();
  for (const AccountBatchDataInfo& field : fields)
    list.Add(JsonValue::Object{
        {"key", field.key}, {"value", field.value}, {"valueIsJsonStr", field.valueIsJsonStr}});
  return ToJson(list);
}

static auto NoteSync(AccountInfoManager::Answer action)
{
  return [action](const UpdateAccountResultInfo& result) {
    const bool isDone = result.Result == AccountResultType::Success;
    if (PlayerLoginProxy* const login = PlayerLoginProxy::Get(); login && isDone)
      login->NoteSync(DataHelper::GetTime());
    if (action)
      action(isDone);
  };
}

void AccountInfoManager::UpdataOrAddBatchData(Owner owner, const std::vector<AccountBatchDataInfo>& fields,
                                              Answer action)
{
  SDKManager::Instance()->UpdateOrAddBatchData(owner, collection, ToList(fields), "batch", NoteSync(action));
}

// Returns the name, with a number added if the last batch had the same name. The phone's answers are matched
// to batches by name.
std::string AccountInfoManager::MakeBatchName(const std::string& name)
{
  m_sameBatches = m_lastBatch == name ? m_sameBatches + 1 : 0;
  m_lastBatch = name;
  return m_sameBatches == 0 ? name : name + "_" + std::to_string(m_sameBatches);
}

void AccountInfoManager::BatchUpdateOrAddPicInfo(Owner owner, std::vector<PicSyncInfo> pictures,
                                                 Answer action)
{
  Log::Info(Format("BatchUpdateOrAddPicInfo count={0}", pictures.size()));
  Run(SendSlices(this, std::move(owner), std::move(pictures), std::move(action)));
}

// Uploads pictures in batches of at most MaxBatchLimit. Succeeds only if all batches do. Stops if the player
// signs out.
Routine AccountInfoManager::SendSlices(AccountInfoManager* self, Owner owner,
                                       std::vector<PicSyncInfo> pictures, Answer action)
{
  const int session = PlayerLoginProxy::Get()->GetSession();
  const std::int64_t now = DataHelper::GetTimeStamp();
  const std::size_t slices = (pictures.size() + MaxBatchLimit - 1) / MaxBatchLimit;
  const auto done = std::make_shared<std::size_t>(0), failed = std::make_shared<std::size_t>(0);
  for (std::size_t slice = 0; slice < slices && PlayerLoginProxy::Get()->GetSession() == session; ++slice) {
    const std::size_t from = slice * MaxBatchLimit, to = std::min(pictures.size(), from + MaxBatchLimit);
    std::vector<AccountBatchDataInfo> fields;
    for (std::size_t i = from; i < to; ++i) {
      const JsonValue entry =
          JsonValue::Object{{"time", ParseHelper::TryParseLong(pictures[i].timestamp, now)}};
      fields.push_back({pictures[i].picNameID, ToJson(entry), true});
    }
    if (slices > 1)
      Log::Info(Format("_DoBatchSetSubCollectionData slice={0} index={1} count={2}", slice, from, to - from));
    const std::string name =
        slices == 1 ? Format("single_batch_{0}", now) : Format("batch_set_{0}_{1}", slice, now);
    const auto count = [done, failed](bool isDone) { ++*(isDone ? done : failed); };
    SDKManager::Instance()->BatchSetSubCollectionData(self, self->MakeBatchName(name), collection,
                                                      picCollection, ToList(fields), NoteSync(count));
    if (slices > 1)
      co_yield Seconds{0.1};
  }
  co_yield Until{
      [&] { return *done + *failed == slices || PlayerLoginProxy::Get()->GetSession() != session; }};
  if (owner && action)
    action(*done == slices);
}

void AccountInfoManager::ClearCListPicInfo()
{
  Log::Info("ClearCListPicInfo");
  SendAccountInfoSyncEvent("clear_clist", 0);
  SDKManager::Instance()->DelStoreDataKey(
      this, collection, legacyList, [](const UpdateAccountResultInfo& result) {
        const bool isDone = result.Result == AccountResultType::Success;
        Log::Info(isDone ? "ClearCListPicInfo Done." : "ClearCListPicInfo Failed.");
        SendAccountInfoSyncEvent("clear_clist", 1, isDone);
      });
}

}  // namespace vessa
