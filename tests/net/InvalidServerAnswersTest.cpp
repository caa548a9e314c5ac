#include <gtest/gtest.h>

#include <map>
#include <mutex>

#include "engine/base/Clock.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/net/HttpClient.h"
#include "framework/time/TimeManager.h"
#include "net/NetConfigDataLoadHelper.h"
#include "net/NetDataHelper.h"
#include "tests/net/ApiCalls.h"
#include "tests/net/Site.h"

using namespace vessa;

namespace {

// Returns copies of the document with one wrong value each. A list that contains the wrong value has only two
// elements: its first one, with and without the change.
std::vector<JsonValue> ReplaceEach(const JsonValue& document)
{
  std::vector<JsonValue> changed{JsonValue(),        true,   -7,         0.5,
                                 std::uint64_t(-1),  "../x", "99991399", JsonValue::List(),
                                 JsonValue::Object()};
  for (const auto& [name, member] : document.GetMembers()) {
    for (JsonValue& replaced : ReplaceEach(member)) {
      changed.push_back(document);
      changed.back().Set(name, std::move(replaced));
    }
  }
  if (document.IsList() && document.GetSize() > 0) {
    for (JsonValue& replaced : ReplaceEach(document[0]))
      changed.push_back(JsonValue::List{std::move(replaced), document[0]});
  }
  return changed;
}

std::vector<std::string> Spoil(const std::string& good)
{
  std::vector<std::string> bad{"", std::string(1000, '['), std::string(100, '\0')};
  for (std::size_t cut = 1; cut < good.size(); cut += good.size() / 20 + 1)
    bad.push_back(good.substr(0, cut));
  std::string deep = "1";
  for (int i = 0; i < 1000; ++i)
    deep = "{\"data\":[" + deep + "]}";
  bad.push_back(deep);
  JsonValue document;
  FromJson(good, document);
  for (const JsonValue& changed : ReplaceEach(document))
    bad.push_back(ToJson(changed));
  return bad;
}

// A server that forwards the sample server's answers, or sends wrong ones in their place.
struct Liar {
  InProcessAnswer Answer(HttpRequest request)
  {
    request.headers.erase(request.headers.end() - 1);  // removes the header that allows compressed answers
    InProcessAnswer answer = server->Answer(request);
    const std::lock_guard lock(mutex);
    if (lie)
      answer.body = *lie;
    else
      truth = answer.body;
    return answer;
  }

  void Tell(std::optional<std::string> next)
  {
    const std::lock_guard lock(mutex);
    lie = std::move(next);
  }
  std::string GetTruth()
  {
    const std::lock_guard lock(mutex);
    return truth;
  }

  std::shared_ptr<SampleServer> server;
  std::mutex mutex;  // protects `truth` and `lie`
  std::string truth;
  std::optional<std::string> lie;
};

}  // namespace

TEST(InvalidServerAnswers, DoNotCrashTheGameOrChangeItsClock)
{
  Liar liar;  // declared before the game, which sends requests until it ends
  Site site;
  Log::SetOutput(LogLevel::Nothing);
  StartGame(site.app);
  liar.server = site.server;
  HttpClient::SetTransport(".test", std::make_shared<InProcessTransport>(
                                        [&](const HttpRequest& request) { return liar.Answer(request); }));

  auto calls = apiCalls;
  calls.push_back({"gallery", [](const Tracked* owner, ApiCall::Done done) {
                     static int classId = 0;
                     NetConfigDataLoadHelper::LoadGalleryPictureListByPullDown(
                         owner, ++classId, "", [done](NetLoadResponseType, int) { done(false); });
                   }});
  // Correct answers have the time 0, which the game ignores. So only a wrong answer could change the clock.
  site.server->SetTime(0);
  const double start = double(TimeManager::Instance()->GetTimeSecond()) - Clock::RealTime();
  for (const ApiCall& call : calls) {
    int sent = 0, answered = 0;
    const auto ask = [&] {
      ++sent;
      call.send(&site.owner, [&](bool) { ++answered; });
      site.app.StepUntil([&] { return answered == sent; }, 0.5f);
      site.app.Step(301);  // after 5 minutes, a method that has failed can be called again
    };
    liar.Tell({});
    ask();
    for (std::string& bad : Spoil(liar.GetTruth())) {
      liar.Tell(std::move(bad));
      ask();
    }
    const bool isSilentAfterFailure = call.method == "faq" || call.method == "commonConfig";
    EXPECT_TRUE(answered == sent || isSilentAfterFailure) << call.method;
  }
  EXPECT_NEAR(double(TimeManager::Instance()->GetTimeSecond()) - Clock::RealTime(), start, 2);
  for (int classId = 0; classId < 1000; ++classId) {
    const auto* const names = NetDataHelper::GetNetPictureList(classId);
    for (const std::string& name : names ? *names : NetDataHelper::Names()) {
      EXPECT_TRUE(NetDataHelper::GetGenericPicData(name));
      EXPECT_EQ(name.find('/'), name.npos);
    }
  }
}

// A list that isn't at its end requests the next page as soon as the last one has arrived. A server that
// always sends the same page must not cause endless requests.
TEST(InvalidServerAnswers, RepeatedPagesStopFurtherRequests)
{
  using namespace NetConfigDataLoadHelper;
  using Load = void (*)(Ref<const Tracked> owner, Answer onFinish);
  const struct {
    const char* name;
    Load first, next;
  } lists[] = {{"daily", &LoadDailyPictureListByPullDown, &LoadDailyPictureListByScrollUp},
               {"stories", &LoadFeatureConfigByPullDown, &LoadFeatureConfigByScrollUp},
               {"sets", &LoadSelectSetConfigByPullDown, &LoadSelectSetConfigByScrollUp},
               {"gallery",
                [](Ref<const Tracked> owner, Answer onFinish) {
                  LoadGalleryPictureListByPullDown(owner, 0, "", [=](auto result, int) { onFinish(result); });
                },
                [](Ref<const Tracked> owner, Answer onFinish) {
                  LoadGalleryPictureListByScrollUp(owner, 0, "", [=](auto result, int) { onFinish(result); });
                }}};
  for (const auto& list : lists) {
    SCOPED_TRACE(list.name);
    Site site;
    std::mutex mutex;
    std::map<std::string, std::string> firstPages;
    HttpClient::SetTransport(".test", std::make_shared<InProcessTransport>([&](HttpRequest request) {
                               // removes the header that allows compressed answers
                               request.headers.erase(request.headers.end() - 1);
                               InProcessAnswer answer = site.server->Answer(request);
                               const std::string end = "\"isEnd\":true";
                               if (const std::size_t place = answer.body.find(end); place != answer.body.npos)
                                 answer.body.replace(place, end.size(), "\"isEnd\":false");
                               const std::string method = request.url.substr(0, request.url.find('?'));
                               const std::lock_guard lock(mutex);
                               answer.body = firstPages.emplace(method, answer.body).first->second;
                               return answer;
                             }));
    StartGame(site.app);
    const auto ask = [&](Load load) {
      auto result = NetLoadResponseType::None;
      load(&site.owner, [&](NetLoadResponseType answer) { result = answer; });
      site.app.StepUntil([&] { return result != NetLoadResponseType::None; });
      return result;
    };
    ask(list.first);
    int pages = 0;
    while (pages < 10 && ask(list.next) == NetLoadResponseType::Success)
      ++pages;
    EXPECT_LE(pages, 1);
    EXPECT_EQ(ask(list.next), NetLoadResponseType::DataIsEnd);
  }
}
