#include <gtest/gtest.h>

#include <algorithm>
#include <map>
#include <set>

#include "engine/base/Codec.h"
#include "engine/net/HttpRequest.h"
#include "sample/SampleApi.h"
#include "tests/net/Site.h"

using namespace vessa;

namespace {

const std::map<std::string, std::pair<std::string, std::string>> seasons = {
    {"valentine", {"02-08", "02-14"}}, {"halloween", {"10-18", "10-31"}}, {"autumn", {"09-15", "11-23"}},
    {"christmas", {"12-01", "12-26"}}, {"newyear", {"12-28", "01-04"}},   {"winter", {"12-01", "02-28"}},
    {"spring", {"03-01", "05-29"}},    {"summer", {"06-01", "08-29"}}};

// Seasons that depend on Easter: first and last day, counted from Easter Sunday.
const std::map<std::string, std::pair<int, int>> movingSeasons = {{"carnival", {-58, -47}},
                                                                  {"easter", {-14, 7}}};
const std::map<int, DateTime> easterSundays = {
    {2024, {2024, 3, 31}}, {2025, {2025, 4, 20}}, {2026, {2026, 4, 5}},  {2027, {2027, 3, 28}},
    {2028, {2028, 4, 16}}, {2029, {2029, 4, 1}},  {2035, {2035, 3, 25}}, {2038, {2038, 4, 25}},
    {2049, {2049, 4, 18}}, {2076, {2076, 4, 19}}};

bool IsInSeason(const std::string& name, DateTime day)
{
  if (const auto moving = movingSeasons.find(name); moving != movingSeasons.end()) {
    const int days = (day.Date() - easterSundays.at(day.Year())).Days();
    return moving->second.first <= days && days <= moving->second.second;
  }
  const auto& [first, last] = seasons.at(name);
  const std::string date = day.ToString("MM-dd");
  return first <= last ? first <= date && date <= last : first <= date || date <= last;
}

// Requests the sample server's lists for any date. EachDay() covers about 16 months.
class SampleContentTest : public testing::Test {
protected:
  template <class Look>
  static void EachDay(const Look& look)
  {
    for (int day = 0; day < 500; ++day)
      look(DateTime(2026, 1, 1).AddDays(day));
  }
  JsonValue Ask(std::string_view name, DateTime today, const std::string& params = "")
  {
    const auto all = methods::GetAll();
    const SampleMethod& method = *std::ranges::find(all, name, &SampleMethod::name);
    std::string url = "http://api.test/normalApi/" + std::string(method.version) + "/" + std::string(name) +
                      "?os_type=&game_ver=&register_ver=&register_date=20251001&game_date=&game_actDay=90"
                      "&group_id=&channel=&user_id=&install_ts=&" +
                      params;
    for (const std::string_view param : method.params)
      url += "&" + std::string(param) + "=";
    const SampleApi::Answer answer =
        m_api.Call(SampleRequest({.url = url, .method = std::string(method.verb)}), today);
    EXPECT_EQ(answer.status, 200) << answer.error;
    return answer.data;
  }
  // Requests all pages of a list and returns their elements.
  std::vector<JsonValue> AskAll(std::string_view name, const char* list, DateTime today)
  {
    std::vector<JsonValue> all;
    for (bool isEnd = false; !isEnd;) {
      const JsonValue page = Ask(name, today, "offset=" + std::to_string(all.size()));
      const auto elements = page[list].GetElements();
      all.insert(all.end(), elements.begin(), elements.end());
      isEnd = page["isEnd"].GetBool() || elements.empty();
    }
    return all;
  }
  // Returns the season that at least half of the pictures share, or "" if there is none.
  std::string FindSeason(const JsonValue& collection)
  {
    const auto pictures = collection["pics"].GetElements();
    std::map<std::string, int> counts;
    for (const JsonValue& picture : pictures)
      ++counts[m_content.FindPicture(picture["picName"].GetText())->season];
    for (const auto& [season, count] : counts) {
      if (!season.empty() && count * 2 >= int(pictures.size()))
        return season;
    }
    return "";
  }

  const SampleContent m_content = MakeContent();
  SampleApi m_api{m_content};
};

}  // namespace

TEST_F(SampleContentTest, EachDayHasNewPicturesThatFitTheSeason)
{
  std::map<std::string, DateTime> last;
  EachDay([&](DateTime today) {
    int news = 0;
    for (const SamplePicture& picture : m_content.pictures) {
      if (!picture.isListed || m_content.calendar.GetDate(picture, today) != today)
        continue;
      const std::string what = picture.name + " on " + today.ToString("yyyy-MM-dd");
      ++news;
      EXPECT_TRUE(picture.season.empty() || IsInSeason(picture.season, today)) << what;
      const auto [before, isFirst] = last.emplace(picture.name, today);
      if (!isFirst && !movingSeasons.contains(picture.season)) {
        const int days = (today - std::exchange(before->second, today)).Days();
        EXPECT_EQ(days, picture.season.empty() ? m_content.calendar.GetCycle() : 365) << what;
      }
    }
    EXPECT_GE(news, 2) << today.ToString("yyyy-MM-dd");
    EXPECT_LE(news, 15) << today.ToString("yyyy-MM-dd");
    const JsonValue offered = Ask("gallery", today, "pic_type_id=1000");
    for (const JsonValue& picture : offered["picList"].GetElements()) {
      const std::string& season = m_content.FindPicture(picture["picName"].GetText())->season;
      EXPECT_TRUE(season.empty() || IsInSeason(season, today))
          << picture["picName"].GetText() << " is for you on " << today.ToString("yyyy-MM-dd");
    }
  });
  for (const SamplePicture& picture : m_content.pictures)
    EXPECT_EQ(last.contains(picture.name), picture.isListed) << picture.name;
}

// Carnival and Easter, whose dates change each year, must have their pictures on their days. Each seasonal
// picture must still appear once a year.
TEST_F(SampleContentTest, CarnivalAndEasterPicturesFollowTheirDates)
{
  const auto getPicture = [&](DateTime day) {
    const std::string name = m_content.GetRecordOfDay(day)["picName"].GetText();
    return m_content.FindPicture(name.substr(0, name.rfind('_')));
  };
  for (const auto& [year, sunday] : easterSundays) {
    SCOPED_TRACE(year);
    std::set<std::string> ofEaster;
    for (const int day : {0, 1})
      ofEaster.insert(getPicture(sunday.AddDays(day))->name);
    EXPECT_EQ(ofEaster, (std::set<std::string>{"easter-bunnies", "painted-egg"}));
    EXPECT_EQ(getPicture(sunday.AddDays(-48))->season, "carnival");
    std::map<std::string, int> turns;
    for (DateTime day(year, 1, 1); day.Year() == year; day = day.AddDays(1))
      ++turns[getPicture(day)->name];
    for (const SamplePicture& picture : m_content.pictures) {
      if (picture.isDaily && !picture.season.empty()) {
        EXPECT_EQ(turns[picture.name], 1) << picture.name;
      }
    }
  }
}

TEST_F(SampleContentTest, EachCollectionIsNewForAFewDaysAYear)
{
  std::map<std::string, std::vector<DateTime>> newDays;
  EachDay([&](DateTime today) {
    const std::string date = today.ToString("yyyyMMdd");
    const auto look = [&](const JsonValue& collection, const std::string& name, bool isNew) {
      EXPECT_LE(collection["unlockDate"].GetText(), date) << name;
      auto& days = newDays[name];
      if (!isNew)
        return;
      days.push_back(today);
      const std::string season = FindSeason(collection);
      EXPECT_TRUE(season.empty() || IsInSeason(season, today)) << name << " on " << date;
    };
    for (const JsonValue& feature : AskAll("getFeatureConfig", "featureList", today))
      look(feature, feature["featureId"].GetText(), feature["unlockDate"].GetText() == date);
    for (const JsonValue& set : AskAll("collection", "list", today)) {
      const bool isNew = set["isFeature"].GetInteger() == 1 ? set["showNewstartDate"].GetText() <= date &&
                                                                  date <= set["showNewEndDate"].GetText()
                                                            : set["unlockDate"].GetText() == date;
      look(set, "set " + set["id"].GetText(), isNew);
    }
  });
  EXPECT_EQ(newDays.size(), 29u);
  for (const auto& [name, days] : newDays) {
    ASSERT_FALSE(days.empty()) << name;
    const auto inFirstYear =
        std::ranges::count_if(days, [&](DateTime day) { return day < days[0].AddDays(365); });
    EXPECT_LE(inFirstYear, 5) << name;
  }
}

TEST_F(SampleContentTest, BulletinsAdvertiseOnlyAvailableContent)
{
  const std::map<std::string, std::string> titles = {{"dig", "Something is hidden here"},
                                                     {"egg", "One big nest"}};
  std::set<std::string> invited;
  EachDay([&](DateTime today) {
    const DateTime noon = today.AddHours(12);
    const auto isNow = [&](const JsonValue& notice) {
      const std::string time = noon.ToString("yyyy-MM-dd-HH-mm-ss");
      return notice["start"].GetText() < time && time < notice["end"].GetText();
    };
    const JsonValue events = Ask("activityCommon", noon);
    const JsonValue bulletins = Ask("alert", noon);
    const JsonValue flips = Ask("flip", noon);
    const JsonValue& cards = flips["flips"].GetElements()[0];
    for (const JsonValue& bulletin : bulletins["bulletins"].GetElements()) {
      if (!isNow(bulletin))
        continue;
      JsonValue content;
      ASSERT_TRUE(FromJson(bulletin["content"].GetText(), content));
      const std::string &title = content["title_key"].GetText(), &action = bulletin["action"].GetText();
      const std::string what = title + " on " + today.ToString("yyyy-MM-dd");
      const std::string& type = bulletin["actionType"].GetText();
      if (type == "13") {
        const auto list = events["list"].GetElements();
        const auto event = std::ranges::find_if(
            list, [&](const JsonValue& one) { return one["id"].ToText() == action && isNow(one); });
        ASSERT_NE(event, list.end()) << what;
        EXPECT_EQ(title, titles.at((*event)["type"].GetText())) << what;
      } else if (type == "7") {
        EXPECT_EQ(action, cards["id"].ToText()) << what;
        EXPECT_NE(cards["content"].GetText().find(title), std::string::npos) << what;
      } else if (type == "3") {
        const JsonValue story = Ask("getTargetFeatureConfig", today, "feature_id=" + action)["feature"];
        EXPECT_EQ(title, story["titleKey"].GetText()) << what;
      } else if (type == "10") {
        const SamplePicture* const picture = m_content.FindPicture(action);
        ASSERT_TRUE(picture) << what;
        EXPECT_LT(today - m_content.calendar.GetDate(*picture, today), TimeSpan::FromDays(7)) << what;
      }
      invited.insert(type + " " + (type == "13" ? title : action));
    }
  });
  EXPECT_EQ(std::ranges::count_if(invited, [](const auto& name) { return name.starts_with("13 "); }), 2);
  EXPECT_EQ(std::ranges::count_if(invited, [](const auto& name) { return name.starts_with("3 "); }), 4);
  for (const char* const inTurn : {"2 wood", "7 ", "12 glass", "15 "})
    EXPECT_TRUE(std::ranges::any_of(invited, [&](const auto& name) { return name.starts_with(inTurn); }))
        << inTurn;
}

// Lists must not contain prizes, since a player could paint them before winning them.
TEST_F(SampleContentTest, PrizePicturesAreInNoListAndOfferedOnce)
{
  const DateTime today(2026, 5, 5);
  std::set<std::string> prizes;
  const auto promise = [&](const std::string& name) {
    const SamplePicture* const picture = m_content.FindPicture(name);
    ASSERT_TRUE(picture) << name;
    EXPECT_FALSE(picture->isListed || picture->isDaily) << name;
    EXPECT_TRUE(prizes.insert(name).second) << name << " is promised twice";
  };
  const auto promiseAll = [&](const JsonValue& records) {
    for (const JsonValue& record : records.GetElements())
      promise(record["picName"].GetText());
  };
  std::vector<JsonValue> lists;
  for (const JsonValue& feature : AskAll("getFeatureConfig", "featureList", today)) {
    lists.push_back(feature["pics"]);
    for (const JsonValue& reward : feature["rewardList"].GetElements()) {
      if (reward.Has("extraInfo"))
        promise(reward["extraInfo"]["picName"].GetText());
    }
  }
  for (const JsonValue& set : AskAll("collection", "list", today))
    lists.push_back(set["pics"]);
  const JsonValue cards = m_content.GetDocument("activities/flip.json", today),
                  events = m_content.GetDocument("events.json", today);
  for (const JsonValue& set : cards.GetElements()) {
    promiseAll(set["pics"]);
    promiseAll(set["rewardImgs"]);
  }
  for (const auto& [name, event] : events.GetMembers())
    promiseAll(event["picList"]);
  for (const JsonValue& list : lists) {
    for (const JsonValue& picture : list.GetElements())
      EXPECT_FALSE(prizes.contains(picture["picName"].GetText())) << picture["picName"].GetText();
  }
}

// Banners, news and recommendations use the same pictures all year, so these must not be seasonal.
TEST_F(SampleContentTest, BannersNewsAndRecommendationsUseNoSeasonalPictures)
{
  const DateTime today(2026, 5, 5);
  std::vector<std::string> names;
  constexpr std::string_view link = "page:picture:";
  const auto add = [&](const JsonValue& action) {
    if (action.GetText().starts_with(link))
      names.push_back(action.GetText().substr(link.size()));
  };
  const JsonValue banners = Ask("getBannerConfig", today), news = Ask("getNewsConfig", today),
                  hot = Ask("recommendHot", today);
  for (const JsonValue& banner : banners["bannerList"].GetElements())
    add(banner["action"]);
  for (const JsonValue& item : news["newsList"].GetElements())
    add(item["deepLink"]);
  for (const JsonValue& image : hot["images"].GetElements())
    names.push_back(image["pic_id"].GetText());
  EXPECT_GE(names.size(), 13u);
  for (const std::string& name : names) {
    const SamplePicture* const picture = m_content.FindPicture(name);
    ASSERT_TRUE(picture) << name;
    EXPECT_EQ(picture->season, "") << name;
  }
}

// A daily picture has a name of its own, so the client doesn't leave out the same picture of the gallery.
TEST_F(SampleContentTest, DailyPicturesAreNotRecommendedAfterPaintingThem)
{
  for (const DateTime today : {DateTime(2026, 5, 5), DateTime(2026, 10, 31)}) {
    const std::string daily = m_content.GetRecordOfDay(today)["picName"].GetText();
    for (const std::string& params : {"recent=" + daily, "recent=koi&recent_complete=lion," + daily}) {
      const JsonValue answer = Ask("recommend", today, params);
      EXPECT_GT(answer["picList"].GetSize(), 200u);
      for (const JsonValue& picture : answer["picList"].GetElements())
        EXPECT_NE(picture["picName"].GetText(), daily.substr(0, daily.rfind('_'))) << params;
    }
  }
}

// Recommended pictures are shown above the newest ones, so they must be different. There must be other ones
// each day, and enough of them for players who have painted many.
TEST_F(SampleContentTest, RecommendedPicturesAreNotAmongTheNewest)
{
  std::set<std::string> best;
  EachDay([&](DateTime today) {
    const JsonValue hot = Ask("recommendHot", today), page = Ask("gallery", today, "pic_type_id=0");
    EXPECT_GT(hot["images"].GetSize(), 200u) << today.ToString("yyyy-MM-dd");
    best.insert(hot["images"].GetElements().front()["pic_id"].GetText());
    for (const JsonValue& image : hot["images"].GetElements()) {
      for (const JsonValue& picture : page["picList"].GetElements())
        EXPECT_NE(picture["picName"].GetText(), image["pic_id"].GetText()) << today.ToString("yyyy-MM-dd");
    }
  });
  EXPECT_GT(best.size(), 150u);
}

// Checks two and a half years. Some events come only every second round, and the garden is closed in the
// first week of each season.
TEST_F(SampleContentTest, PrizesOfEventsRepeatOnlyAfterAllOthers)
{
  std::map<std::string, std::map<std::int64_t, std::vector<std::string>>> events;  // by type and ID
  for (int week = 0; week < 130; ++week) {
    const JsonValue answer = Ask("activityCommon", DateTime(2027, 1, 10).AddDays(7 * week));
    for (const JsonValue& event : answer["list"].GetElements()) {
      JsonValue settings;
      FromJson(event["config_json"][0]["content"].GetText(), settings);
      std::vector<std::string>& prizes = events[event["type"].GetText()][event["id"].GetInteger()];
      settings["normalLevelPicConfig"].ReadInto(prizes);
      if (const auto boards = settings["list_reward"].GetElements(); !boards.empty())
        prizes = {boards.back()["pic_id"].GetText()};
      if (const auto levels = settings["globalLevelConfigs"].GetElements(); !levels.empty())
        prizes = {levels.back()["rewards"]["normal"][0]["picIds"][0].GetText()};
    }
  }
  for (const char* const type : {"dig", "egg", "season_dig", "season_flip"}) {
    std::vector<std::vector<std::string>> turns;
    for (const auto& [id, prizes] : events[type]) {
      for (const std::string& prize : prizes)
        EXPECT_TRUE(m_content.FindPicture(prize)) << prize;
      turns.push_back(prizes);
    }
    const std::size_t count = std::set(turns.begin(), turns.end()).size();
    EXPECT_GT(count, 5u) << type;
    for (std::size_t first = 0; first + count <= turns.size(); ++first) {
      const auto start = turns.begin() + std::ptrdiff_t(first);
      EXPECT_EQ(std::set(start, start + std::ptrdiff_t(count)).size(), count) << type << " " << first;
    }
  }
}

// The gallery already starts with the newest pictures. The player has painted 20 animals, all of them as
// daily pictures.
TEST_F(SampleContentTest, PersonalRecommendationsAreOlderPicturesAndOftenOfTheFavouriteClass)
{
  std::set<std::string> painted, recommended;
  std::string finished;
  for (const SamplePicture& picture : m_content.pictures) {
    if (picture.isListed && picture.className == "Animal" && painted.size() < 20 &&
        painted.insert(picture.name).second)
      finished += picture.name + "_20260101,";
  }
  const std::string params = "finished=" + UrlEncode(Base64::Encode(Gzip::Pack(finished)));
  int animals = 0;
  for (int day = 0; day < 30; ++day) {
    const DateTime today = DateTime(2026, 1, 2).AddDays(day);
    const JsonValue answer = Ask("customRecommend", today, params),
                    page = Ask("gallery", today, "pic_type_id=0");
    EXPECT_EQ(answer["picList"].GetSize(), 12u);
    for (const JsonValue& picture : answer["picList"].GetElements()) {
      const std::string& name = picture["picName"].GetText();
      EXPECT_FALSE(painted.contains(name)) << name;
      for (const JsonValue& newest : page["picList"].GetElements())
        EXPECT_NE(newest["picName"].GetText(), name) << today.ToString("yyyy-MM-dd");
      recommended.insert(name);
      animals += picture["picClass"].GetText() == "Animal";
    }
  }
  EXPECT_GT(recommended.size(), 120u) << "other ones each day";
  EXPECT_GT(animals, 30 * 3);
}
