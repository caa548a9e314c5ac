#include "account/CloudFields.h"
#include "data/GlobalData.h"
#include "engine/kit/StepFor.h"
#include "tests/account/Device.h"

using namespace vessa;

using Names = std::vector<std::string>;

TEST(Sync, WorksAreOnEveryDevice)
{
  const SharedAccounts accounts;
  const LastingFolder phone, tablet;
  Names works;
  {
    Device device(phone);
    for (int i = 0; i < 12; ++i)
      device.FinishWork(device.open.at(i), 1000 + i * i % 7 * 100 + i);
    works = device.GetWorks();
    ASSERT_TRUE(device.SignIn());
    EXPECT_TRUE(device.app.StepUntil([&] { return accounts.Get("users.picList").GetSize() == 12; }));
    EXPECT_TRUE(device.app.StepUntil([&] { return accounts.Get().Has("groupId"); }));
    EXPECT_TRUE(accounts.Get()["registerTimestamp"].IsText());
    EXPECT_TRUE(accounts.Get()["activityDay"].IsNumber());
  }
  Device device(tablet);
  ASSERT_TRUE(device.SignIn());
  EXPECT_TRUE(device.HasWorks(12));
  EXPECT_EQ(device.GetWorks(), works);

  const std::string& next = device.open.at(12);
  accounts.Set("users.picList", next, JsonValue::Object{{"time", 5000}});
  EXPECT_TRUE(device.HasWorks(13, 5)) << "finished elsewhere while both games run";
  EXPECT_EQ(device.GetWorks().front(), next);
  DataHelper::DeletePicSaveData(next, true);
  accounts.Set("users", "activityDay", 40);
  EXPECT_TRUE(device.app.StepUntil([] { return GlobalData::activeDayCount == 40; }));
  StepFor(device.app, 3);
  EXPECT_EQ(device.GetWorks(), works) << "a deletion stays on its device";
  EXPECT_TRUE(accounts.Get("users.picList").Has(next));
}

TEST(Sync, WhatIsFinishedHereGoesUp)
{
  const SharedAccounts accounts;
  const LastingFolder folder;
  Device device(folder);
  ASSERT_TRUE(device.SignIn());
  StepFor(device.app, 1);
  LocalPhone::Current()->SetAnswer("batchSetSubCollectionData", PhoneAnswer::Failed);
  const std::string& picture = device.open.at(0);
  device.Touch(picture);
  ASSERT_TRUE(device.IsPainting(picture));
  device.Finish();
  StepFor(device.app, 5);
  EXPECT_FALSE(accounts.Get("users.picList").Has(picture));
  LocalPhone::Current()->SetAnswer("batchSetSubCollectionData", PhoneAnswer::Finished);
  EXPECT_TRUE(device.app.StepUntil([&] { return accounts.Get("users.picList").Has(picture); }, 60));
}
