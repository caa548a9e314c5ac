#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/base/Json.h"
#include "framework/SceneSingleton.h"

namespace vessa {

// A finished picture of the account.
struct PicSyncInfo {
  std::string picNameID;
  std::string timestamp;  // Unix seconds
};

struct AccountGameInfo {
  std::shared_ptr<const JsonValue> fields;
  std::vector<PicSyncInfo> PicList;            // where older versions kept them, among the fields
  std::vector<PicSyncInfo> collectionPicList;  // where they belong
};

// A field as it goes up.
struct AccountBatchDataInfo {
  std::string key;
  JsonValue value;
  bool valueIsJsonStr = false;  // the account keeps what this JSON text says
};

// The only one who knows how the account's document looks. Each request is answered once; one that is still
// on its way when the player signs out has failed.
class AccountInfoManager : public SceneSingleton<AccountInfoManager> {
public:
  static constexpr char collection[] = "users";
  static constexpr std::size_t MaxBatchLimit = 500;

  using Owner = Ref<const Tracked>;
  using Answer = std::function<void(bool success)>;

  // Null: it could not be read.
  using InfoAnswer = std::function<void(std::shared_ptr<const AccountGameInfo> info)>;
  void GetAccountGameInfo(Owner owner, InfoAnswer action);
  void UpdataOrAddBatchData(Owner owner, const std::vector<AccountBatchDataInfo>& fields, Answer action);
  void BatchUpdateOrAddPicInfo(Owner owner, std::vector<PicSyncInfo> pictures, Answer action);
  void ClearCListPicInfo();  // once its pictures have moved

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
