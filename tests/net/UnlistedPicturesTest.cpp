#include <gtest/gtest.h>

#include "engine/base/Clock.h"
#include "net/NetConfigDataLoader.h"
#include "net/ServerRecords.h"
#include "tests/net/Site.h"

using namespace vessa;

static std::string ListOf(const std::string& name)
{
  return R"([{"picName": ")" + name + R"(", "picClass": "Animal", "picAssets": {}, "day": 0}])";
}

TEST(UnlistedPictures, CanOnlyBeRequestedByName)
{
  SampleContent content = MakeContent({{"server.json", R"({"classes": [{"id": 0, "name": "Animal"}]})"},
                                       {"pictures.json", ListOf("cat")},
                                       {"named.json", ListOf("prize")}});
  content.Multiply(2);
  Site site(std::move(content));
  StartGame(site.app);

  std::vector<std::string> listed, asked;
  const auto note = [](std::vector<std::string>& names) {
    return [&names](NetLoadResponseType, const auto* answer) {
      ASSERT_NE(answer, nullptr);
      for (const auto& picture : answer->picList)
        names.push_back(picture.picName);
    };
  };
  const DateTime today = DateTime::FromUnixSeconds(Clock::DeviceTime()).Date();
  NetConfigDataLoader::RequestGalleryPictureList(&site.owner, {.startDate = today}, note(listed));
  NetConfigDataLoader::RequestMultiPictureConfig(&site.owner, {"prize", "nobody", "cat"},
                                                 MultiPicFromType::GotoPic, note(asked));
  site.app.StepUntil([&] { return !listed.empty() && !asked.empty(); });
  EXPECT_EQ(listed, (std::vector<std::string>{"cat", "cat_1"}));
  EXPECT_EQ(asked, (std::vector<std::string>{"prize", "cat"}));
}

// After a change of the lists, an earlier day can have another picture than before. The server must still
// know the old picture, since players may have painted it.
TEST(UnlistedPictures, ReplacedDailyPicturesCanStillBeRequested)
{
  const SampleContent content = MakeContent({{"server.json", R"({"classes": [{"id": 0, "name": "Animal"}]})"},
                                             {"pictures.json", ListOf("cat")},
                                             {"named.json", ListOf("earlier_one")}});
  const DateTime today(2026, 12, 24);
  const JsonValue record = content.GetRecord("earlier_one_20240309", today);
  EXPECT_EQ(record["picName"].GetText(), "earlier_one_20240309");
  EXPECT_EQ(record["picUnlockDate"].GetText(), "20240309");
  EXPECT_TRUE(content.GetRecord("nobody_20240309", today).IsNull());
  EXPECT_TRUE(content.GetRecord("earlier_one_19", today).IsNull());
}
