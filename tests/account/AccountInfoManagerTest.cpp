#include <set>

#include "account/AccountInfoManager.h"
#include "tests/account/Device.h"

using namespace vessa;

namespace {

struct Folder {
  LastingFolder folder;
};
struct AccountInfoManagerTest : testing::Test, SharedAccounts, Folder, Device {
  AccountInfoManagerTest() : Device(folder) { EXPECT_TRUE(SignIn()); }

  // Uploads works and returns "+", or "-" if some of them failed.
  std::string Upload(int count)
  {
    std::vector<PicSyncInfo> pictures;
    for (int i = 0; i < count; ++i)
      pictures.push_back({"p" + std::to_string(i), i == 0 ? "no number" : "7"});
    std::string end;
    AccountInfoManager::Instance()->BatchUpdateOrAddPicInfo(this, pictures,
                                                            [&](bool isDone) { end += isDone ? "+" : "-"; });
    EXPECT_TRUE(app.StepUntil([&] { return !end.empty(); }, 30));
    Pass(1);
    return end;
  }
  std::shared_ptr<const AccountGameInfo> Read()
  {
    std::shared_ptr<const AccountGameInfo> read;
    AccountInfoManager::Instance()->GetAccountGameInfo(this, [&](auto info) { read = info; });
    EXPECT_TRUE(app.StepUntil([&] { return read != nullptr; }));
    return read;
  }
};

}  // namespace

TEST_F(AccountInfoManagerTest, UploadsPicturesInBatchesOf500)
{
  const struct {
    int works;
    std::size_t batches;
  } cases[] = {{500, 1}, {501, 2}, {1000, 2}};
  Pass(5);
  for (const auto& [works, batches] : cases) {
    LocalPhone::Current()->RecordCalls();
    EXPECT_EQ(Upload(works), "+");
    std::set<std::string> names;
    for (const LocalPhone::NativeCall& call : LocalPhone::Current()->TakeCalls()) {
      if (call.method == "batchSetSubCollectionData")
        names.insert(std::get<std::string>(call.arguments[0]));
    }
    EXPECT_EQ(names.size(), batches) << works;
    EXPECT_GE(Get("users.picList").GetSize(), std::size_t(works));
  }
  LocalPhone::Current()->SetAnswer("batchSetSubCollectionData", PhoneAnswer::Failed);
  EXPECT_EQ(Upload(501), "-");
}

TEST_F(AccountInfoManagerTest, ReadsPictureListsOfOldVersions)
{
  const std::pair<const char*, const char*> lists[] = {
      {R"("[{\"PicName\":\"cat\",\"TimeStamp\":\"7\"}]")", "cat7 "},
      {R"({"cat":{"time":7},"dog":"{\"time\":8}","fox":{"a":{"time":9}},"owl":{},"../x":{"time":1}})",
       "cat7 dog8 fox9 "},
      {R"("no list")", ""}};
  for (const auto& [text, expected] : lists) {
    JsonValue list;
    ASSERT_TRUE(FromJson(text, list));
    Set("users", "cList", list);
    std::string read;
    const auto info = Read();
    for (const PicSyncInfo& picture : info->PicList)
      read += picture.picNameID + picture.timestamp + " ";
    EXPECT_EQ(read, expected);
  }
}
