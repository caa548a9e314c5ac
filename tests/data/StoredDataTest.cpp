/*
 * Checks how stored data survives threads, old versions and damage: preferences, versioned save
 * data, encoded records and the paths of picture files. Two helper types log their conversion
 * steps, so a test can compare which steps ran and where a failure stopped them. The version tests
 * call CheckVersion directly or load a file with an older version. The backup test saves twice,
 * damages the file and loads again, waiting for the writes in between so that their order on disk
 * is known.
 */
#include <gtest/gtest.h>

#include <thread>

#include "data/DataProxy.h"
#include "data/GamePrefs.h"
#include "data/GlobalData.h"
#include "data/PathDefine.h"
#include "data/SerializeUtil.h"
#include "engine/app/Application.h"
#include "framework/tools/YTools.h"

using namespace vessa;

namespace {

struct Record {
  int count = 0;
};
REFLECT(Record, count)

// Saved data of version 3, which records its conversions from older versions.
struct HatSaveData : BaseSaveData {
  HatSaveData() : BaseSaveData(3) {}
  bool DoPatch(int, int newVersion) override
  {
    // Logged before the result is known, so a failed step appears in the list too.
    hats.push_back("step " + std::to_string(newVersion));
    return newVersion != failsAt;
  }

  std::vector<std::string> hats;
  // No step leads to version 0, so by default none fails. The field is reflected, which lets
  // stored JSON choose the failing step.
  int failsAt = 0;
};
// In JSON the version from the base comes first, followed by these fields in the order given here.
REFLECT_FROM(HatSaveData, BaseSaveData, hats, failsAt)

// Data with a version, which records its conversions from older versions and can fail at one of them.
class TestProxy : public VitalDataProxy {
public:
  explicit TestProxy(int version) : VitalDataProxy("TestProxy", version) {}

  bool DoPatch(int oldVersion, int) override
  {
    // Logs the version being left, whereas HatSaveData logs the one being reached.
    steps.push_back(oldVersion);
    return oldVersion != failsAt;
  }
  using VitalDataProxy::CheckVersion;
  using VitalDataProxy::GetDataVersion;
  using VitalDataProxy::LoadArchive;
  using VitalDataProxy::SaveArchive;
  using VitalDataProxy::SetDataVersion;
  using VitalDataProxy::SetDone;

  std::vector<int> steps;
  int failsAt = -1;
};

struct StoredDataTest : testing::Test {
  StoredDataTest() { YTools::Init(); }

  Application app;
};

// Names for the tests of each class
using GamePrefsTest = StoredDataTest;
using DataProxyTest = StoredDataTest;
using SerializeUtilTest = StoredDataTest;
using PathDefineTest = StoredDataTest;

}  // namespace

TEST_F(GamePrefsTest, StoresFlagsAndIgnoresChangesByOtherThreads)
{
  // The key exists, so the default true does not apply, and a stored 2 does not count as true.
  GamePrefs::SetInt("flag", 2);
  EXPECT_FALSE(GamePrefs::GetBool("flag", true));
  GamePrefs::SetBool("flag", true);
  EXPECT_TRUE(GamePrefs::GetBool("flag"));
  // Joined at once, so the attempt from the other thread is over before the flag is read again.
  std::thread([] { GamePrefs::SetInt("flag", 0); }).join();
  EXPECT_TRUE(GamePrefs::GetBool("flag"));
  EXPECT_TRUE(GamePrefs::IsDirty());
  GamePrefs::Save();
  EXPECT_FALSE(GamePrefs::IsDirty());
}

TEST_F(GamePrefsTest, OtherThreadsCanReadDuringChanges)
{
  GamePrefs::SetInt("last", 1);
  // The reader runs until the end of the test, when the destructor of jthread requests the stop
  // and joins. Meanwhile the main thread adds and removes 20 keys in 300 rounds, which must not
  // disturb reads of a key that stays.
  std::jthread reader([](const std::stop_token& stop) {
    while (!stop.stop_requested())
      EXPECT_EQ(GamePrefs::GetInt("last"), 1);
  });
  for (int round = 0; round < 300; ++round) {
    for (int i = 0; i < 20; ++i)
      GamePrefs::SetInt("key" + std::to_string(i), round);
    for (int i = 0; i < 20; ++i)
      GamePrefs::DeleteKey("key" + std::to_string(i));
  }
}

TEST_F(DataProxyTest, ConvertsOldDataVersionByVersion)
{
  TestProxy proxy(4);
  EXPECT_EQ(proxy.GetDataVersion(), 4);  // new data has the current version and needs no conversion
  proxy.SetDataVersion(2);
  proxy.failsAt = 3;
  // The step from 2 succeeds and the step from 3 fails, so the version stays at 3. The second call
  // resumes there instead of at 2, which gives the steps 2, 3, 3.
  proxy.CheckVersion();
  EXPECT_EQ(proxy.GetDataVersion(), 3);
  proxy.failsAt = -1;
  proxy.CheckVersion();
  EXPECT_EQ(proxy.steps, (std::vector{2, 3, 3}));
  EXPECT_EQ(proxy.GetDataVersion(), 4);
}

// A huge negative version in a file must not keep the game busy with conversions for hours.
TEST_F(DataProxyTest, TreatsNegativeVersionsAsTheFirst)
{
  TestProxy proxy(3);
  // The lowest int is treated as version 1, so two steps suffice to reach 3.
  proxy.SetDataVersion(std::numeric_limits<int>::min());
  proxy.CheckVersion();
  EXPECT_EQ(proxy.steps, (std::vector{1, 2}));
}

TEST_F(DataProxyTest, RemembersTheVersionForLaterConversions)
{
  // Both proxies share a name, so the second finds the version 1 recorded by the first and
  // converts from there. Without a record it would count as new data and run no step.
  TestProxy(1).SetDone();
  TestProxy next(2);
  next.CheckVersion();
  EXPECT_EQ(next.steps, std::vector{1});
}

TEST_F(DataProxyTest, ConvertsOldRecordsWhenLoadingThem)
{
  struct Case {
    const char* stored;
    int version;
    std::vector<std::string> hats;
  };
  // Data without a version counts as current. A failure at step 3 leaves version 2, yet loading
  // still succeeds. Version 4 is newer than the code's 3 and is kept as it is, without conversion.
  for (const Case& c : {Case{R"({"hats":[]})", 3, {}},
                        {R"({"version":1})", 3, {"step 2", "step 3"}},
                        {R"({"version":1,"failsAt":3})", 2, {"step 2", "step 3"}},
                        {R"({"version":-2147483648})", 3, {"step 2", "step 3"}},
                        {R"({"version":4,"hats":["a"]})", 4, {"a"}}}) {
    Files::Save("hats", std::string(c.stored));
    // Created anew for each row, so hats from an earlier row cannot slip into the result.
    HatSaveData read;
    EXPECT_TRUE(TestProxy::LoadArchive("hats", read));
    EXPECT_EQ(read.version, c.version) << c.stored;
    EXPECT_EQ(read.hats, c.hats) << c.stored;
  }
  EXPECT_EQ(ToJson(HatSaveData()), R"({"version":3,"hats":[],"failsAt":0})");
}

TEST_F(SerializeUtilTest, EncodesRecordsAsJsonInBase64)
{
  const std::string bytes = SerializeUtil::ToBytesAndEncode(Record{7});
  EXPECT_EQ(bytes, "eyJjb3VudCI6N30=");
  EXPECT_EQ(SerializeUtil::ToObjectFromEncode<Record>(bytes)->count, 7);
  // Empty, cut off, wrongly encoded or non-JSON text must give no object rather than a Record with
  // default values.
  for (const char* damaged : {"", "eyJjb3VudCI6", "no base64", "aGFsbG8="})
    EXPECT_FALSE(SerializeUtil::ToObjectFromEncode<Record>(damaged)) << damaged;
}

TEST_F(DataProxyTest, LoadsTheBackupOfADamagedFile)
{
  for (bool isEncrypted : {false, true}) {
    // The two modes use different files, so a backup from one cannot stand in for the other.
    const std::string path = PathDefine::GetPlayerSavePath(isEncrypted ? "a" : "b");
    TestProxy::SaveArchive(path, Record{7}, isEncrypted);
    // The first save has to reach the disk before the second one, which then keeps it as the
    // previous copy. That copy holds 7 when the file with 8 is damaged.
    Files::WaitForAll();
    TestProxy::SaveArchive(path, Record{8}, isEncrypted);
    Files::WaitForAll();
    Record record;
    EXPECT_TRUE(TestProxy::LoadArchive(path, record, isEncrypted));
    EXPECT_EQ(record.count, 8);
    // saved without keeping the previous copy, as if the disk had damaged the file
    Files::Save(path, std::string("{\"cou"));
    Files::WaitForAll();
    EXPECT_TRUE(TestProxy::LoadArchive(path, record, isEncrypted));
    EXPECT_EQ(record.count, 7);
  }
}

TEST_F(PathDefineTest, RejectsPictureNamesThatContainPaths)
{
  // Names with separators, dots alone, a line break or no characters give an empty path, so a
  // picture name cannot lead out of its folder.
  for (const char* name : {"../x", "a/b", "a\\b", ".", "..", "", "a\nb"}) {
    EXPECT_EQ(PathDefine::GetPicSaveDataPath(name), "") << name;
    EXPECT_EQ(PathDefine::GetPicTexturePath(name, PicTextureType::Paint_Low, PicAspectType::Normal), "")
        << name;
  }
  EXPECT_EQ(PathDefine::GetPicTexturePath("cat", PicTextureType::Paint_High, PicAspectType::Wallpaper),
            "PicTex/cat_PH_W.png");
}
