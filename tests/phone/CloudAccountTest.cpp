#include <fstream>

#include "engine/files/Files.h"
#include "engine/files/Settings.h"
#include "engine/kit/StepFor.h"
#include "phone/CloudAccount.h"
#include "sdk/PhoneCalls.h"
#include "tests/sdk/PhoneTest.h"

using namespace vessa;

namespace {

constexpr char users[] = "users";

// A signed-in player who reads and writes documents of the cloud account.
class CloudAccountTest : public PhoneTest {
public:
  CloudAccountTest()
  {
    sdk.onLoginResult.Subscribe(this, &CloudAccountTest::OnLogin);
    SignIn("anna");
  }

  void OnLogin(const LoginPlatformResultInfo& info) { login = info; }
  void SignIn(const std::string& name)
  {
    Settings::Set("account", name);
    login.result = LoginPlatformResult::Cancel;
    sdk.Login(LoginPlatformType::Google, users);
    EXPECT_TRUE(app.StepUntil([&] { return login.result == LoginPlatformResult::Success; }));
  }
  auto Note()
  {
    return [this](const auto& answer) {
      if constexpr (requires { answer.Data->IsNull(); })
        notes += answer.Data ? ToJson(*answer.Data) : "null";
      else if constexpr (requires { answer.Data; })
        notes += ToJson(answer.Data);
      if constexpr (requires { answer.Result; })
        notes += std::to_string(int(answer.Result)) + " ";
    };
  }
  void Write(const std::string& key, const JsonValue& value, bool isJsonText = false)
  {
    sdk.UpdateOrAddData(this, users, key, value, isJsonText, "", Note());
  }
  void Fetch() { sdk.GetStoreData(this, users, "", Note()); }
  std::string Wait(float seconds = 1)
  {
    StepFor(app, seconds);
    return std::exchange(notes, "");
  }
  // Returns a stored document, as another device would read it.
  JsonValue GetStored(const std::string& document = users, const std::string& name = "anna")
  {
    JsonValue content;
    CloudAccount(CloudAccount::GetPlace() + name).Read(document, content);
    content.Remove("time");
    return content;
  }

  LoginPlatformResultInfo login;
  std::string notes;
};

}  // namespace

TEST_F(CloudAccountTest, StoresReturnsAndDeletesFields)
{
  Write("activityDay", 12);
  Write("lvInfo", R"({"a":1})", true);
  const std::string fields = R"([{"key":"groupId","value":37,"valueIsJsonStr":false}])";
  sdk.UpdateOrAddBatchData(this, users, fields, "batch", Note());
  sdk.BatchSetSubCollectionData(this, "single", users, "picList",
                                R"([{"key":"cat","value":"{\"time\":7}","valueIsJsonStr":true}])", Note());
  EXPECT_EQ(Wait(), "0 0 0 0 ");
  EXPECT_EQ(ToJson(GetStored()), R"({"activityDay":12,"lvInfo":{"a":1},"groupId":37})");
  EXPECT_EQ(ToJson(GetStored("users.picList")), R"({"cat":{"time":7}})");
  sdk.DelStoreDataKey(this, users, "lvInfo", Note());
  Wait();
  sdk.GetStorePicListData(this, users, "picList", Note());
  EXPECT_EQ(Wait(), R"({"cat":{"time":7}}0 )");
  Fetch();
  Fetch();
  const std::string twice = Wait();
  EXPECT_EQ(twice.substr(0, twice.size() / 2), twice.substr(twice.size() / 2)) << "one answer for both";
  EXPECT_NE(twice.find(R"("groupId":37)"), twice.npos);
  EXPECT_NE(twice.find(R"("time":)"), twice.npos);
  EXPECT_EQ(twice.find("lvInfo"), twice.npos);
  Write("bad", "{", true);
  EXPECT_EQ(Wait(), "1 ");
  EXPECT_TRUE(errors.empty());
}

TEST_F(CloudAccountTest, TreatsADamagedDocumentAsEmpty)
{
  const std::string file = CloudAccount::GetPlace() + "anna/users.json";
  for (const std::string& damage :
       {std::string(), std::string(20, 0), std::string("{\"a\":"), std::string("[]")}) {
    SCOPED_TRACE(damage);
    std::ofstream(file) << damage;
    Fetch();
    EXPECT_EQ(Wait(), "{}0 ");
    std::ofstream(file) << damage;
    Write("key", 1);
    EXPECT_EQ(Wait(), "0 ");
    EXPECT_EQ(ToJson(GetStored()), R"({"key":1})");
  }
  EXPECT_EQ(Files::Read(file + ".bad"), "");
  EXPECT_TRUE(Files::Exists(file + ".8.bad"));
}

TEST_F(CloudAccountTest, AnswersEachRequestOnce)
{
  for (const auto answer : {PhoneAnswer::Finished, PhoneAnswer::Failed, PhoneAnswer::Never}) {
    for (const char* const method : {"updateOrAddDocData", "getFirebaseDocData"})
      phone.SetAnswer(method, answer, 0.1f);
    Write("a", 1);
    Write("b", 2);
    Fetch();
    EXPECT_EQ(Wait(0.05f), "");
    const std::string heard = Wait(2 * PhoneCalls<int>::longestWait + 1);
    EXPECT_EQ(std::ranges::count(heard, ' '), 3) << int(answer) << ": " << heard;
    phone.Send("OnUpdateOrAddData", "true");
    phone.Send("OnGetStoreData", R"({"fireKey":"","fireFlag":"Success","fireData":{}})");
    EXPECT_EQ(Wait(), "") << "nobody waits any more";
  }
  phone.Refuse("updateOrAddDocData");
  Write("a", 1);
  EXPECT_EQ(Wait(), "1 ");
}

TEST_F(CloudAccountTest, IgnoresTheLateAnswerToATimedOutRequest)
{
  phone.SetAnswer("updateOrAddDocData", PhoneAnswer::Finished, PhoneCalls<int>::longestWait + 5);
  Write("a", 1);
  EXPECT_EQ(Wait(PhoneCalls<int>::longestWait + 1), "1 ");
  phone.SetAnswer("updateOrAddDocData", PhoneAnswer::Failed, 10);
  Write("b", 2);
  EXPECT_EQ(Wait(8), "");
  EXPECT_EQ(Wait(4), "1 ");
}

TEST_F(CloudAccountTest, AcceptsAnswersThatArriveDuringTheCall)
{
  PhoneCalls<int> calls(0);
  std::string heard;
  for (const int answer : {7, 8})
    calls.Ask(
        "", &calls, [&heard](int value) { heard += std::to_string(value); },
        [&calls, answer] {
          calls.Give("", answer);
          return true;
        });
  EXPECT_EQ(heard, "78");
  Wait(PhoneCalls<int>::longestWait + 1);
  EXPECT_EQ(heard, "78") << "each is answered once";
}

TEST_F(CloudAccountTest, IgnoresDamagedAnswers)
{
  phone.SetAnswer("getFirebaseDocData", PhoneAnswer::Never);
  Fetch();
  for (const char* const text :
       {"", "{", "[]", "{}", R"({"fireFlag":"Success"})", R"({"fireKey":"other"})"}) {
    for (const char* const message : {"OnGetStoreData", "OnGetUserInfo", "OnBatchSetSubCollectionData",
                                      "OnRecieveDocInfoChanged", "OnRecieveTargetKeyChanged"})
      phone.Send(message, text);
  }
  EXPECT_EQ(Wait(), "");
  phone.Send("OnGetStoreData", R"({"fireKey":"","fireFlag":"No","fireData":[7]})");
  EXPECT_EQ(Wait(), "[7]3 ");
}

// Another player signs in while answers for the first player are still on their way. These answers must not
// reach the new player.
TEST_F(CloudAccountTest, HidesLateAnswersFromTheNextPlayer)
{
  Write("owner", "first");
  Wait();
  phone.SetAnswer("getFirebaseDocData", PhoneAnswer::Finished, 10);
  phone.SetAnswer("updateOrAddDocData", PhoneAnswer::Finished, 10);
  Fetch();
  Write("begun", true);
  Write("waits", true);
  Wait(0.1f);
  sdk.Logout(LogoutPlatformType::Firebase);
  EXPECT_EQ(Wait(0.1f), "null1 1 1 ") << "all of them have failed";
  SignIn("second");
  Fetch();
  Write("owner", "second");
  EXPECT_EQ(Wait(15), "");
  const std::string heard = Wait(10);
  EXPECT_EQ(std::ranges::count(heard, ' '), 2);
  EXPECT_EQ(heard.find("first"), heard.npos);
  EXPECT_EQ(ToJson(GetStored(users, "anna")), R"({"owner":"first","begun":true})");
  EXPECT_EQ(ToJson(GetStored(users, "second")), R"({"owner":"second"})");
}

TEST_F(CloudAccountTest, ReportsChangesMadeByOtherDevices)
{
  const auto change = [](const std::string& document) {
    CloudAccount other(CloudAccount::GetPlace() + "anna");
    JsonValue content;
    EXPECT_TRUE(other.Change(document, 7, [](JsonValue& fields) { return fields.Set("a", 1), true; }));
  };
  Write("b", 2);
  Fetch();
  Wait();
  sdk.AddDocumentListener(this, users, Note());
  Write("c", 3);
  EXPECT_EQ(Wait(3), "0 ") << "this device has written it";
  change(users);
  EXPECT_EQ(Wait(3), R"({"b":2,"time":7,"c":3,"a":1})");
  change("users.picList");
  EXPECT_NE(Wait(3), "") << "also when only the pictures have changed";
  EXPECT_EQ(Wait(3), "");
  sdk.RemoveDocumentListener(this, users);
  change(users);
  EXPECT_EQ(Wait(3), "");
}

TEST_F(CloudAccountTest, ReportsTheSignedInPlayer)
{
  std::string player;
  const auto ask = [&] {
    player = "?";
    sdk.GetUserInfo(this, [&](const LoginPlatformResultInfo& info) {
      player = info.result == LoginPlatformResult::Success ? info.userName + " " + info.userID : "nobody";
    });
    StepFor(app, 1);
    return player;
  };
  EXPECT_EQ(ask(), "anna " + login.userID);
  CloudAccount(CloudAccount::GetPlace() + "anna").Delete();
  EXPECT_EQ(ask(), "nobody") << "another device has deleted the account";
  Write("a", 1);
  EXPECT_EQ(Wait(), "1 ");
  SignIn("anna");
  EXPECT_EQ(ToJson(GetStored()), "{}");
  sdk.Logout(LogoutPlatformType::Firebase);
  EXPECT_EQ(ask(), "nobody");
}
