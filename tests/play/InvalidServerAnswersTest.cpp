#include <algorithm>
#include <cstdlib>
#include <random>
#include <set>

#include "account/PlayerLoginProxy.h"
#include "app/Entrances.h"
#include "config/ConfigDataProxy.h"
#include "data/GlobalData.h"
#include "data/PlayerDataProxy.h"
#include "engine/base/Clock.h"
#include "engine/base/Codec.h"
#include "engine/base/Json.h"
#include "engine/files/Disk.h"
#include "engine/kit/LastingFolder.h"
#include "engine/kit/RandomPlayer.h"
#include "engine/net/HttpClient.h"
#include "tests/play/GoHome.h"
#include "tests/play/SmallServer.h"

using namespace vessa;

namespace {

// Replaces random values of a server document by odd ones. The same game number and document always give the
// same result.
class OddValues {
public:
  OddValues(int game, const std::string& document)
      : m_random(std::hash<std::string>()(document) + unsigned(game)), m_oneOf(8 << game % 6)
  {
  }

  void Spoil(JsonValue& document)
  {
    if (Pick(m_oneOf) == 0) {
      document = GetOdd();
    } else if (document.IsObject()) {
      const JsonValue whole = document;
      for (const auto& [name, member] : whole.GetMembers()) {
        JsonValue changed = member;
        Spoil(changed);
        if (Pick(m_oneOf) == 0)
          document.Remove(name);
        else
          document.Set(name, std::move(changed));
      }
    } else if (document.IsList()) {
      JsonValue::List elements(document.GetElements().begin(), document.GetElements().end());
      for (JsonValue& element : elements)
        Spoil(element);
      document = std::move(elements);
    } else if (JsonValue inner; document.IsText() && document.GetText().starts_with('{') &&
                                FromJson(document.GetText(), inner)) {
      Spoil(inner);
      document = ToJson(inner);
    }
  }
  std::string Spoil(const std::string& json)
  {
    JsonValue document;
    if (!FromJson(json, document))
      return json;
    Spoil(document);
    return ToJson(document);
  }

private:
  unsigned Pick(unsigned count) { return unsigned(m_random() % count); }
  JsonValue GetOdd()
  {
    static const JsonValue odd[] = {JsonValue(),
                                    "",
                                    JsonValue::List(),
                                    JsonValue::Object(),
                                    true,
                                    0,
                                    -1,
                                    0.5,
                                    1e300,
                                    std::uint64_t(-1),
                                    std::int64_t(1) << 31,
                                    "-1",
                                    "2147483647",
                                    "99999999999999999999",
                                    "nan",
                                    "inf",
                                    "00010101",
                                    "99991231",
                                    "a,b;c:d=e|f",
                                    "../x"};
    return odd[Pick(unsigned(std::size(odd)))];
  }

  std::mt19937 m_random;
  // On average, one value in this many is replaced. Some games get many odd values, others few.
  const unsigned m_oneOf;
};

class OddLine : public InProcessTransport {
public:
  OddLine(std::shared_ptr<SampleServer> server, int game)
      : InProcessTransport([=](const HttpRequest& request) {
          InProcessAnswer answer = server->Answer(request);
          // Leaves the manifest of a package unchanged, since hardly any event could load with a damaged one.
          if (request.url.find("/manifest.json") != std::string::npos)
            return answer;
          OddValues values(game, request.url.substr(0, request.url.find('?')));
          const Decoded unpacked = Gzip::Unpack(answer.body, 64 << 20);
          const std::string spoilt = values.Spoil(unpacked ? unpacked.bytes : answer.body);
          answer.body = unpacked ? Gzip::Pack(spoilt) : spoilt;
          return answer;
        }),
        m_server(server)
  {
  }
  void Start(const std::shared_ptr<HttpTransfer>& transfer) override
  {
    m_server->SetTime(Clock::DeviceTime(), Clock::UtcOffset());
    InProcessTransport::Start(transfer);
  }

private:
  const std::shared_ptr<SampleServer> m_server;
};

void SpoilAccount(const std::string& dataFolder, int game)
{
  for (const char* const name : {"users.json", "users.picList.json"}) {
    const std::string path = dataFolder + "/Phone/Accounts/player/" + name;
    std::string json;
    if (Disk::Read(path, json) == 0)
      Disk::Replace(path, OddValues(game, name).Spoil(json));
  }
}

void PlayAround(Player& player)
{
  RandomPlayer random(player.App(), {.back = 2, .pause = 2});
  random.Play(60);
  random.LiftAll();
  ASSERT_TRUE(GoHome(player));
}

}  // namespace

// Opens each visible feature and touches random places there.
template <class Places>
static void Visit(Player& player, const Places& places, std::set<std::string>& visited)
{
  for (const FeaturePlace& place : places) {
    if (!place.CanShow() || !place.open)
      continue;
    SCOPED_TRACE(place.templateName);
    visited.insert(place.templateName);
    place.open();
    player.Wait(2);
    PlayAround(player);
  }
}

struct InvalidServerAnswers : testing::TestWithParam<int> {};

// Odd values in the server's answers must not end the game or keep it from starting. "./test full" plays ten
// groups of 30 games in parallel. With the environment variable VESSA_SEED, only the game with that seed is
// played.
TEST_P(InvalidServerAnswers, DontCrashTheGame)
{
  const char* const only = std::getenv("VESSA_SEED");
  const bool isFull = std::getenv("FULL_TESTS");
  if (GetParam() > 0 && (only || !isFull))
    GTEST_SKIP() << "The first group is enough";
  const int first = only ? std::atoi(only) : 30 * GetParam() + 1;
  const int last = only ? first : first + (isFull ? 30 : 12) - 1;
  const std::shared_ptr<SampleServer> server = MakeQuickServer();
  std::set<std::string> visited;
  for (int seed = first; seed <= last && !testing::Test::HasFatalFailure(); ++seed) {
    SCOPED_TRACE("seed " + std::to_string(seed));
    const LastingFolder folder;
    const DateTime start = DateTime(2026, 3, 30, 15, 0, 0).AddDays(seed * 7 % 300);
    // Each run of the game is two days after the last one, since the pet needs more than one day to arrive.
    int day = 0;
    Player player({.dataFolder = folder.path}, [&] {
      Clock::SetDeviceTime(start.AddDays(2 * day).ToUnixSeconds(), 0);
      HttpClient::SetTransport(".test", std::make_shared<OddLine>(server, seed));
      HttpClient::SetOffline(day == 2);  // the last day is offline, with the data stored on the days before
    });
    for (; day < 3; ++day) {
      if (day > 0) {
        player.Close();
        SpoilAccount(folder.path, seed);
        player.Start();
      }
      ASSERT_TRUE(GoHome(player));
      if (!DataHelper::IsPlayerLogined())
        DataHelper::PlayerLogin(LoginType::Google);
      for (const char* const tab : {"item_Daily", "item_News", "item_Mine", "item_Gallery"}) {
        player.App().Tap(std::string("GameMainWindow/") + tab);
        player.Wait(1);
        PlayAround(player);
      }
      if (player.App().Tap("PetEntranceWindow/btnClickMe"))  // the pet has arrived
        PlayAround(player);
      Visit(player, Entrances::GetAll(), visited);
      Visit(player, ListCards::GetAll(), visited);
      Visit(player, TopBanners::GetAll(), visited);
      // After the first run, makes the features available that need several days of play and a finished
      // picture.
      if (day == 0) {
        GlobalData::activeDayCount = 6;
        PlayerDataProxy::Get()->SaveFinishedPicBySync(ConfigDataProxy::Get()->GetBuiltinPicList().front(),
                                                      "");
      }
    }
  }
  const auto hasSeenOneOf = [&](std::initializer_list<const char*> places) {
    return only || std::ranges::any_of(places, [&](const char* place) { return visited.contains(place); });
  };
  EXPECT_TRUE(hasSeenOneOf({"FlipEntranceContent", "SubmitEggEntrance", "BreakBlockEntrance"}));
  EXPECT_TRUE(hasSeenOneOf({"SeasonEntrance"}));
  EXPECT_TRUE(hasSeenOneOf({"PetEntrance"}));
}

INSTANTIATE_TEST_SUITE_P(, InvalidServerAnswers, testing::Range(0, 10));
