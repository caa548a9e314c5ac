#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/base/Json.h"
#include "framework/SceneSingleton.h"

namespace vessa {

// A finished picture, as the account stores it.
struct PicSyncInfo {
  std::string picNameID;
  std::string timestamp;  // Unix time in seconds
};

// The player's account as read from the cloud.
struct AccountGameInfo {
  std::shared_ptr<const JsonValue> fields;
  std::vector<PicSyncInfo> PicList;  // pictures from the list of older versions, which is one of the fields
  // pictures from the present list, which is stored separately from the fields
  std::vector<PicSyncInfo> collectionPicList;
};

// A field, or an entry of the picture list, to be uploaded to the account.
struct AccountBatchDataInfo {
  std::string key;
  JsonValue value;
  bool valueIsJsonStr = false;  // true: value is a JSON text, and the account stores the parsed JSON
};

// Reads and writes the player's document in the account, and the list of finished pictures. Each request
// calls its callback at most once. Requests that are unfinished when the player signs out fail.
class AccountInfoManager : public SceneSingleton<AccountInfoManager> {
public:
  static constexpr char collection[] = "users";
  static constexpr std::size_t MaxBatchLimit = 500;

  using Owner = Ref<const Tracked>;
  using Answer = std::function<void(bool success)>;

  // Receives null if the account couldn't be read.
  using InfoAnswer = std::function<void(std::shared_ptr<const AccountGameInfo> info)>;
  void GetAccountGameInfo(Owner owner, InfoAnswer action);
  void UpdataOrAddBatchData(Owner owner, const std::vector<AccountBatchDataInfo>& fields, Answer action);
  void BatchUpdateOrAddPicInfo(Owner owner, std::vector<PicSyncInfo> pictures, Answer action);
  // Deletes the picture list of older versions. Call this only after its pictures were added to the present
  // list.
  void ClearCListPicInfo();

  static void SendAccountInfoSyncEvent(const std::string& step, std::int64_t value, std::int64_t num = 0,
                                       const std::string& desc = "");

protected:
  void OnInit() override {}

private:
  static Routine SendSlices(AccountInfoManager* self, Owner owner, std::vector<PicSyncInfo> pictures,
                            Answer action);
  std::string MakeBatchName(const std::string& name);

  std::string m_lastBatch;
  int m_sameBatches = 0;
};

}  // namespace vessa
