#include <gtest/gtest.h>

#include "engine/app/Application.h"
#include "framework/time/TimeManager.h"
#include "net/ServerRecords.h"
#include "support/NetBulletinDataProxy.h"

using namespace vessa;

namespace {

TempData_BulletinInfo MakeInfo()
{
  return {.id = 7,
          .type = "6",
          .action = "https://vessa.test",
          .start = "2025-02-10-09-00-00",
          .end = "2025-02-12-09-00-00",
          .content = R"({"title_key": "Title", "btn_color": "1,2,3", "alert_days": 2, "alert_per_days": 3})"};
}

BulletinConfig Make(const TempData_BulletinInfo& info)
{
  const auto configs = NetBulletinDataProxy::MakeBulletins({info});
  return configs.empty() ? BulletinConfig() : configs[0];
}

}  // namespace

TEST(BulletinData, ReadsValidFieldsAndIgnoresInvalidOnes)
{
  const Application app;
  const BulletinConfig config = Make(MakeInfo());
  EXPECT_EQ(config.id, 7);
  EXPECT_EQ(config.type, BulletinType::Web);
  EXPECT_EQ(config.start, DateTime(2025, 2, 10, 9));
  EXPECT_EQ(config.titleKey, "Title");
  EXPECT_EQ(config.alertDays, 2);
  EXPECT_EQ(config.alertPerDays, 3);

  for (const char* const type : {"1", "14", "-1", "99999999999", "gallery"}) {
    TempData_BulletinInfo info = MakeInfo();
    info.type = type;
    // A type that isn't a valid number is accepted, but the bulletin's button does nothing.
    EXPECT_EQ(NetBulletinDataProxy::MakeBulletins({info}).size(),
              type == std::string("gallery") || type == std::string("99999999999") ? 1u : 0u)
        << type;
  }
  const DateTime today = TimeManager::Instance()->GetTime().Date();
  for (const char* const date : {"", "2025-02-10-09-00", "2025-13-10-09-00-00", "2025-02-30-09-00-00", "now",
                                 "a-b-c-d-e-f", "2025-02-10-25-00-00"}) {
    TempData_BulletinInfo info = MakeInfo();
    info.end = date;
    EXPECT_EQ(Make(info).end, today) << date;
  }
  for (const char* const content : {"", "{", "[]", "7", R"({"title_key": {"a": 1}, "alert_days": "x"})"}) {
    TempData_BulletinInfo info = MakeInfo();
    info.content = info.trigger = content;
    EXPECT_EQ(Make(info).alertDays, 0) << content;
    EXPECT_TRUE(Make(info).conditions.empty()) << content;
  }
  const std::pair<const char*, const char*> images[] = {{"vessa/1.0/a.png", "a"},
                                                        {"/vessa/b.x.png?v=2", "b.x"},
                                                        {"", ""},
                                                        {"../x.png", ""},
                                                        {"vessa/../../x.png", ""},
                                                        {"vessa/", ""},
                                                        {"..", ""}};
  for (const auto& [path, name] : images) {
    TempData_BulletinInfo info = MakeInfo();
    info.assetUrl.img_bg.path = path;
    EXPECT_EQ(Make(info).bgPicName, name) << path;
  }
}

TEST(BulletinData, LimitsHowOftenABulletinIsShown)
{
  const DateTime first(2025, 2, 10, 22);
  const auto listDays = [&](int count, int distance) {
    BulletinRecord record;
    std::vector<int> days;
    for (int day = 0; day < 10; ++day) {
      const DateTime now = first.AddDays(day).AddHours(day % 2 == 0 ? 0 : -21);
      if (!record.NeedShow(count, distance, now))
        continue;
      days.push_back(day);
      record.AddShowRecord(now);
      record.AddShowRecord(now.AddMinutes(5));
    }
    return days;
  };
  using Days = std::vector<int>;
  EXPECT_EQ(listDays(0, 1), Days());
  EXPECT_EQ(listDays(2, 3), (Days{0, 3}));
  EXPECT_EQ(listDays(3, 1), (Days{0, 1, 2}));
  const BulletinRecord byWrongClock{1, {first.AddMonths(48)}};
  EXPECT_TRUE(byWrongClock.NeedShow(2, 3, first));
}
