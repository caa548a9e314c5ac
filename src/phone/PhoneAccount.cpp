#include <set>

#include "engine/base/Clock.h"
#include "engine/base/Codec.h"
#include "engine/base/Pool.h"
#include "engine/files/Files.h"
#include "engine/files/Settings.h"
#include "phone/CloudAccount.h"
#include "phone/PhoneMethods.h"
#include "sdk/GameUtilSDK.h"
#include "sdk/SDKManager.h"

// Signing in on the local phone, and the cloud documents of the signed-in player.
namespace vessa {

using Arguments = NativeArguments;

static constexpr char accountKey[] = "phone.account";
static constexpr char platformKey[] = "phone.account-platform";
static constexpr char nameless[] = "player";  // account name if the settings don't set one

// Adds the methods for signing in and for cloud documents to the local phone.
class PhoneAccount : public Tracked {
public:
  explicit PhoneAccount(LocalPhone& phone);

private:
  void AddLogin();
  void AddLoginOfIOS();
  void AddDocuments();
  void AddDocumentsOfIOS();

  std::shared_ptr<CloudAccount> GetAccount();  // null if nobody is signed in
  bool SignIn(const std::string& platform);
  void SignOut();
  bool LogOut(int type);
  std::optional<std::pair<std::string, std::string>> GetPlayer();
  void ShowSignIn(const std::string& method, const std::string& platform,
                  std::function<std::string(PhoneAnswer)> describe);

  using MakeDocumentAnswer = std::string (*)(CloudAccount* account, const Arguments& arguments,
                                             std::int64_t now);
  void AddDocumentMethod(const std::string& signature, const std::string& message, MakeDocumentAnswer make);
  void Listen(const std::string& document);
  void LookForNews();
  void AskForNews(const std::string& document);

  LocalPhone& m_phone;
  std::shared_ptr<CloudAccount> m_account;
  std::set<std::string> m_listened;  // documents whose changes are reported to the game
  bool m_isLooking = false;
};

PhoneAccount::PhoneAccount(LocalPhone& phone) : m_phone(phone)
{
  AddLogin();
  AddLoginOfIOS();
  AddDocuments();
  AddDocumentsOfIOS();
}

std::shared_ptr<CloudAccount> PhoneAccount::GetAccount()
{
  const std::string name = m_phone.Texts().Get(accountKey).value_or("");
  if (!m_account && !name.empty())
    m_account = std::make_shared<CloudAccount>(CloudAccount::GetPlace() + name);
  return m_account;
}

void PhoneAccount::SignOut()
{
  m_account = nullptr;
  m_listened.clear();
  m_phone.Texts().Set(accountKey, "");
}

// Signs in with the account name from the settings, or with the nameless account.
bool PhoneAccount::SignIn(const std::string& platform)
{
  SignOut();
  const std::string wanted = Settings::Get("account");
  const std::string name = wanted.empty() ? nameless : SafeName(wanted);
  if (name.empty() || !CloudAccount(CloudAccount::GetPlace() + name).Create())
    return false;
  m_phone.Texts().Set(accountKey, name);
  m_phone.Texts().Set(platformKey, platform);
  return true;
}

// Shows the sign-in page and sends the result to the game. "describe" returns the text of that message, whose
// format differs between Android and iOS.
void PhoneAccount::ShowSignIn(const std::string& method, const std::string& platform,
                              std::function<std::string(PhoneAnswer)> describe)
{
  m_phone.ShowScreen(method, "PhoneSignIn", {PhoneAnswer::Finished, 1.5f}, [=, this](PhoneAnswer answer) {
    const bool isRefused = answer == PhoneAnswer::Finished && !SignIn(platform);
    SDKManager::SendNativeMessage("OnLoginResultMessage", describe(isRefused ? PhoneAnswer::Failed : answer));
  });
}

// Returns the name and the id of the signed-in player. Returns nothing if nobody is signed in or the account
// was deleted.
std::optional<std::pair<std::string, std::string>> PhoneAccount::GetPlayer()
{
  const auto account = GetAccount();
  if (!account || !account->Exists())
    return {};
  const std::string name = *m_phone.Texts().Get(accountKey);
  return std::pair(name == nameless ? "" : name, Md5::Hex(name));
}

void PhoneAccount::AddLogin()
{
  const auto describe = [this](PhoneAnswer answer) {
    const auto player = answer == PhoneAnswer::Finished ? GetPlayer() : std::nullopt;
    JsonValue result = JsonValue::Object{{"LoginResult", player                             ? "Success"
                                                         : answer == PhoneAnswer::Cancelled ? "Cancel"
                                                                                            : "Failed"},
                                         {"LoginPlatform", m_phone.Texts().Get(platformKey).value_or("")}};
    if (player) {
      result.Set("UserName", player->first);
      result.Set("UserId", player->second);
    }
    return ToJson(result);
  };
  for (const std::string platform : {"Google", "Facebook"}) {
    m_phone.Add("login" + platform + "(t)",
                [=, this](const Arguments&) { ShowSignIn("login" + platform, platform, describe); });
  }
  m_phone.Add("logoutClient(i)", [this](const Arguments& type) { return LogOut(std::get<int>(type[0])); });
  m_phone.Add("getLoginUserInfo()", [=, this](const Arguments&) {
    m_phone.Work("getLoginUserInfo", {}, [=](PhoneAnswer answer) {
      SDKManager::SendNativeMessage("OnGetUserInfo", describe(answer));
    });
  });
}

bool PhoneAccount::LogOut(int type)
{
  if (LogoutPlatformType(type) == LogoutPlatformType::Firebase)
    SignOut();
  return true;
}

void PhoneAccount::AddLoginOfIOS()
{
  const auto describe = [](const std::pair<std::string, std::string>& player) {
    return JsonValue(
        JsonValue::Object{{"userID", player.second}, {"userName", player.first}, {"userPhotoURL", ""}});
  };
  m_phone.Add("SetFirebaseCollectionName(t)", [](const Arguments&) {});
  m_phone.Add("IsAppleLoginSupport()", [](const Arguments&) { return true; });
  m_phone.Add("Login(i)", [=, this](const Arguments& type) {
    const int platform = std::get<int>(type[0]);
    ShowSignIn("Login", std::to_string(platform), [=, this](PhoneAnswer answer) {
      const auto player = answer == PhoneAnswer::Finished ? GetPlayer() : std::nullopt;
      JsonValue result = describe(player.value_or(std::pair<std::string, std::string>()));
      result.Set("resultType", player ? 1 : answer == PhoneAnswer::Cancelled ? 2 : 0);
      result.Set("platformType", platform);
      result.Set("loginErrorMsg", "");
      return ToJson(result);
    });
  });
  m_phone.Add("Logout(i)", [this](const Arguments& type) { return LogOut(std::get<int>(type[0])); });
  m_phone.Add("GetCurrentLoginUserInfo()", [=, this](const Arguments&) {
    m_phone.Work("GetCurrentLoginUserInfo", {}, [=, this](PhoneAnswer answer) {
      const auto player = answer == PhoneAnswer::Finished ? GetPlayer() : std::nullopt;
      SDKManager::SendNativeMessage("__OnGetCurrentLoginUserInfoCallback",
                                    player ? ToJson(describe(*player)) : "");
    });
  });
}

// Sets a field of a document. isJsonText means that the value is a text that contains JSON.
static bool SetField(JsonValue& content, const std::string& key, const JsonValue& value, bool isJsonText)
{
  JsonValue parsed;
  if (isJsonText && !FromJson(value.GetText(), parsed))
    return false;
  content.Set(key, isJsonText ? parsed : value);
  return true;
}

static bool SetFields(JsonValue& content, const std::string& json)
{
  JsonValue fields;
  bool isSound = FromJson(json, fields) && fields.IsList();
  for (const JsonValue& field : fields.GetElements())
    isSound = isSound &&
              SetField(content, field["key"].GetText(), field["value"], field["valueIsJsonStr"].GetBool());
  return isSound;
}

// Adds a method that uses the player's cloud documents on a background thread and sends the result as a
// message. "make" gets a null account if nobody is signed in or the phone refuses.
void PhoneAccount::AddDocumentMethod(const std::string& signature, const std::string& message,
                                     MakeDocumentAnswer make)
{
  const std::string method = signature.substr(0, signature.find('('));
  m_phone.Add(signature, [=, this](const Arguments& arguments) {
    m_phone.Work(method, {}, [=, this, account = GetAccount()](PhoneAnswer answer) {
      const auto used = answer == PhoneAnswer::Finished ? account : nullptr;
      const auto now = std::int64_t(Clock::DeviceTime());
      Pool::Run(
          this, [=] { return make(used.get(), arguments, now); },
          [message](const std::string& text) { SDKManager::SendNativeMessage(message, text); });
    });
  });
}

namespace {

bool Read(CloudAccount* account, const std::string& document, JsonValue& content)
{
  return account && account->Read(document, content);
}

// "field" contains the document, the name of the field, and a JSON object in which valueName is the key of
// the value.
bool WriteField(CloudAccount* account, const Arguments& field, const char* valueName, bool isJsonText,
                std::int64_t now)
{
  return account && account->Change(Text(field, 0), now, [&](JsonValue& content) {
    JsonValue envelope;
    return FromJson(Text(field, 2), envelope) && SetField(content, Text(field, 1), envelope[valueName],
                                                          isJsonText || envelope["valueIsJsonStr"].GetBool());
  });
}

bool WriteFields(CloudAccount* account, const std::string& document, const std::string& fields,
                 std::int64_t now)
{
  return account &&
         account->Change(document, now, [&](JsonValue& content) { return SetFields(content, fields); });
}

bool DeleteField(CloudAccount* account, const Arguments& field, std::int64_t now)
{
  return account && account->Change(Text(field, 0), now, [&](JsonValue& content) {
    content.Remove(Text(field, 1));
    return true;
  });
}

std::string Tell(bool isDone)
{
  return isDone ? "true" : "false";
}

std::string WritePictures(CloudAccount* account, const Arguments& batch, std::int64_t now)
{
  const bool isDone = WriteFields(account, Text(batch, 1) + "." + Text(batch, 2), Text(batch, 3), now);
  return ToJson(JsonValue(JsonValue::Object{{"key", Text(batch, 0)}, {"result", Tell(isDone)}}));
}

}  // namespace

void PhoneAccount::AddDocuments()
{
  static const auto read = [](CloudAccount* account, const std::string& document, const std::string& key) {
    JsonValue content;
    const bool isRead = Read(account, document, content);
    return ToJson(JsonValue(JsonValue::Object{
        {"fireKey", key}, {"fireFlag", isRead ? "Success" : "Failed"}, {"fireData", std::move(content)}}));
  };
  AddDocumentMethod("getFirebaseDocData(tt)", "OnGetStoreData",
                    [](CloudAccount* account, const Arguments& place, std::int64_t) {
                      return read(account, Text(place, 0), Text(place, 1));
                    });
  AddDocumentMethod("getFirebaseSubCollectionData(tt)", "OnGetStorePicListData",
                    [](CloudAccount* account, const Arguments& place, std::int64_t) {
                      return read(account, Text(place, 0) + "." + Text(place, 1), Text(place, 1));
                    });
  AddDocumentMethod("updateOrAddDocData(ttt)", "OnUpdateOrAddData",
                    [](CloudAccount* account, const Arguments& field, std::int64_t now) {
                      return Tell(WriteField(account, field, "data", false, now));
                    });
  AddDocumentMethod("batchUpdateOrAddDocData(ttt)", "OnUpdateOrAddData",
                    [](CloudAccount* account, const Arguments& batch, std::int64_t now) {
                      return Tell(WriteFields(account, Text(batch, 0), Text(batch, 1), now));
                    });
  AddDocumentMethod("deleteFirebaseDocKey(tt)", "OnDelStoreDataKey",
                    [](CloudAccount* account, const Arguments& field, std::int64_t now) {
                      return Tell(DeleteField(account, field, now));
                    });
  AddDocumentMethod("batchSetSubCollectionData(tttt)", "OnBatchSetSubCollectionData", &WritePictures);
  m_phone.Add("addFireDataListener(t)", [this](const Arguments& document) { Listen(Text(document, 0)); });
  m_phone.Add("removeFireDataListener(t)",
              [this](const Arguments& document) { m_listened.erase(Text(document, 0)); });
  for (const char* const noted : {"addTargetKeyListener(tt)", "removeTargetKeyListener(tt)"})
    m_phone.Add(noted, [](const Arguments&) {});
}

void PhoneAccount::AddDocumentsOfIOS()
{
  static const auto read = [](CloudAccount* account, const std::string& document) {
    JsonValue content;
    return Read(account, document, content)
               ? ToJson(JsonValue(JsonValue::Object{{"data", std::move(content)}}))
               : std::string();
  };
  AddDocumentMethod("GetStoreData(tt)", "__OnGetStoreDataCallback",
                    [](CloudAccount* account, const Arguments& place, std::int64_t) {
                      return read(account, Text(place, 0));
                    });
  AddDocumentMethod("GetStorePicListData(tt)", "__OnGetStorePicListData",
                    [](CloudAccount* account, const Arguments& place, std::int64_t) {
                      return read(account, Text(place, 0) + "." + Text(place, 1));
                    });
  AddDocumentMethod("UpdateOrAddData(tttbt)", "__OnUpdateOrAddDataCallback",
                    [](CloudAccount* account, const Arguments& field, std::int64_t now) {
                      const bool isJsonText = std::get<bool>(field[3]);
                      return std::string(WriteField(account, field, "value", isJsonText, now) ? "1" : "0");
                    });
  AddDocumentMethod(
      "UpdateOrAddBatchData(ttt)", "__OnUpdateOrAddDataCallback",
      [](CloudAccount* account, const Arguments& batch, std::int64_t now) {
        return std::string(WriteFields(account, Text(batch, 0), Text(batch, 1), now) ? "1" : "0");
      });
  AddDocumentMethod("DelStoreDataKey(tt)", "__OnDelStoreDataKey",
                    [](CloudAccount* account, const Arguments& field, std::int64_t now) {
                      return Tell(DeleteField(account, field, now));
                    });
  AddDocumentMethod("BatchSetSubCollectionData(tttt)", "__OnBatchSetSubCollectionData", &WritePictures);
  AddDocumentMethod("DeleteStoreData(t)", "__OnDeleteStoreDataCallback",
                    [](CloudAccount* account, const Arguments&, std::int64_t) {
                      return std::string(account && account->Delete() ? "" : "The account can't be deleted");
                    });
  m_phone.Add("AddDocumentListener(t)", [this](const Arguments& document) { Listen(Text(document, 0)); });
  m_phone.Add("RemoveDocumentListener(t)",
              [this](const Arguments& document) { m_listened.erase(Text(document, 0)); });
}

void PhoneAccount::Listen(const std::string& document)
{
  m_listened.insert(document);
  if (!m_isLooking)
    m_phone.After(1, [this] { LookForNews(); });
  m_isLooking = true;
}

// Checks the documents for changes once a second, as long as the game listens to any.
void PhoneAccount::LookForNews()
{
  m_isLooking = !m_listened.empty();
  if (m_isLooking)
    m_phone.After(1, [this] { LookForNews(); });
  for (const std::string& document : m_listened)
    AskForNews(document);
}

// Sends the document to the game if this device hasn't read its present version yet.
void PhoneAccount::AskForNews(const std::string& document)
{
  const bool isIOS = GameUtil::IsIOS();
  const auto look = [isIOS, account = GetAccount(), document] {
    JsonValue content = JsonValue::Object();
    if (!account || !account->HasNews(document))
      return std::string();
    // If the account can't be read, the game still gets a message, and then checks whether the account
    // exists.
    account->Read(document, content);
    if (isIOS)
      return ToJson(JsonValue(JsonValue::Object{{"data", std::move(content)}}));
    return ToJson(JsonValue(JsonValue::Object{{"fireKey", document}, {"fireData", std::move(content)}}));
  };
  Pool::Run(this, look, [isIOS](const std::string& text) {
    if (!text.empty())
      SDKManager::SendNativeMessage(isIOS ? "__OnDocumentListenerCallback" : "OnRecieveDocInfoChanged", text);
  });
}

void AddPhoneAccount(LocalPhone& phone)
{
  phone.Keep(std::make_shared<PhoneAccount>(phone));
}

}  // namespace vessa
