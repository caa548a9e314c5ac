#include "engine/Clock.h"
#include "engine/Codec.h"
#include "engine/Files.h"
#include "engine/Pool.h"
#include "engine/Settings.h"
#include "sdk/PhoneMethods.h"
#include "sdk/SDKManager.h"

// Who has signed in on this phone, and his cloud documents.
namespace vessa {

using Arguments = NativeArguments;

static constexpr char accountKey[] = "phone.account";
static constexpr char platformKey[] = "phone.account-platform";

std::shared_ptr<CloudAccount> LocalPhone::GetAccount()
{
  const std::string name = m_texts.Get(accountKey).value_or("");
  if (!m_account && !name.empty())
    m_account = std::make_shared<CloudAccount>(CloudAccount::GetPlace() + name);
  return m_account;
}

void LocalPhone::SignOut()
{
  m_account = nullptr;
  m_listened.clear();
  m_texts.Set(accountKey, "");
}

// As the player whom the settings name.
bool LocalPhone::SignIn(const std::string& platform)
{
  SignOut();
  const std::string name = SafeName(Settings::Get("account"));
  if (name.empty() || !CloudAccount(CloudAccount::GetPlace() + name).Create())
    return false;
  m_texts.Set(accountKey, name);
  m_texts.Set(platformKey, platform);
  return true;
}

void LocalPhone::AddLogin()
{
  const auto describe = [this](const std::string& result) {
    JsonValue player =
        JsonValue::Object{{"LoginResult", result}, {"LoginPlatform", m_texts.Get(platformKey).value_or("")}};
    if (result == "Success") {
      const std::string name = *m_texts.Get(accountKey);
      player.Set("UserName", name);
      player.Set("UserId", Md5::Hex(name));
    }
    return ToJson(player);
  };
  for (const std::string platform : {"Google", "Facebook"}) {
    const std::string method = "login" + platform;
    Add(method + "(t)", [=, this](const Arguments&) {
      ShowScreen(method, "PhoneSignIn", {PhoneAnswer::Finished, 1.5f}, [=, this](PhoneAnswer answer) {
        const bool isIn = answer == PhoneAnswer::Finished && SignIn(platform);
        const char* const result = isIn ? "Success" : answer == PhoneAnswer::Cancelled ? "Cancel" : "Failed";
        SDKManager::SendNativeMessage("OnLoginResultMessage", describe(result));
      });
    });
  }
  Add("logoutClient(i)", [this](const Arguments& type) {
    if (LogoutPlatformType(std::get<int>(type[0])) == LogoutPlatformType::Firebase)
      SignOut();
    return true;
  });
  Add("getLoginUserInfo()", [=, this](const Arguments&) {
    Work("getLoginUserInfo", {}, [=, this](PhoneAnswer answer) {
      const auto account = GetAccount();
      const bool isIn = answer == PhoneAnswer::Finished && account && account->Exists();
      SDKManager::SendNativeMessage("OnGetUserInfo", describe(isIn ? "Success" : "Failed"));
    });
  });
}

// A field as the game sends it.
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

void LocalPhone::AddDocuments()
{
  // Works beside the main thread, in the account of this moment, and tells of it. Without an account, or
  // where the phone refuses, there is none.
  using Do = std::string (*)(CloudAccount * account, const Arguments& arguments, std::int64_t now);
  const auto add = [this](const std::string& signature, const std::string& message, Do make) {
    const std::string method = signature.substr(0, signature.find('('));
    Add(signature, [=, this](const Arguments& arguments) {
      Work(method, {}, [=, this, account = GetAccount()](PhoneAnswer answer) {
        const auto used = answer == PhoneAnswer::Finished ? account : nullptr;
        const auto now = std::int64_t(Clock::DeviceTime());
        Pool::Run(
            this, [=] { return make(used.get(), arguments, now); },
            [message](const std::string& text) { SDKManager::SendNativeMessage(message, text); });
      });
    });
  };
  static const auto read = [](CloudAccount* account, const std::string& document, const std::string& key) {
    JsonValue content;
    const bool isRead = account && account->Read(document, content);
    return ToJson(JsonValue(JsonValue::Object{
        {"fireKey", key}, {"fireFlag", isRead ? "Success" : "Failed"}, {"fireData", std::move(content)}}));
  };
  add("getFirebaseDocData(tt)", "OnGetStoreData",
      [](CloudAccount* account, const Arguments& place, std::int64_t) {
        return read(account, Text(place, 0), Text(place, 1));
      });
  add("getFirebaseSubCollectionData(tt)", "OnGetStorePicListData",
      [](CloudAccount* account, const Arguments& place, std::int64_t) {
        return read(account, Text(place, 0) + "." + Text(place, 1), Text(place, 1));
      });

  static const auto tell = [](bool isDone) { return std::string(isDone ? "true" : "false"); };
  add("updateOrAddDocData(ttt)", "OnUpdateOrAddData",
      [](CloudAccount* account, const Arguments& field, std::int64_t now) {
        const auto change = [&](JsonValue& content) {
          JsonValue envelope;
          return FromJson(Text(field, 2), envelope) &&
                 SetField(content, Text(field, 1), envelope["data"], envelope["valueIsJsonStr"].GetBool());
        };
        return tell(account && account->Change(Text(field, 0), now, change));
      });
  add("batchUpdateOrAddDocData(ttt)", "OnUpdateOrAddData",
      [](CloudAccount* account, const Arguments& batch, std::int64_t now) {
        const auto change = [&](JsonValue& content) { return SetFields(content, Text(batch, 1)); };
        return tell(account && account->Change(Text(batch, 0), now, change));
      });
  add("batchSetSubCollectionData(tttt)", "OnBatchSetSubCollectionData",
      [](CloudAccount* account, const Arguments& batch, std::int64_t now) {
        const auto change = [&](JsonValue& content) { return SetFields(content, Text(batch, 3)); };
        const std::string document = Text(batch, 1) + "." + Text(batch, 2);
        return ToJson(JsonValue(JsonValue::Object{
            {"key", Text(batch, 0)}, {"result", tell(account && account->Change(document, now, change))}}));
      });
  add("deleteFirebaseDocKey(tt)", "OnDelStoreDataKey",
      [](CloudAccount* account, const Arguments& field, std::int64_t now) {
        const auto change = [&](JsonValue& content) { return content.Remove(Text(field, 1)), true; };
        return tell(account && account->Change(Text(field, 0), now, change));
      });

  Add("addFireDataListener(t)", [this](const Arguments& document) { m_listened.insert(Text(document, 0)); });
  Add("removeFireDataListener(t)",
      [this](const Arguments& document) { m_listened.erase(Text(document, 0)); });
  for (const char* const noted : {"addTargetKeyListener(tt)", "removeTargetKeyListener(tt)"})
    Add(noted, [](const Arguments&) {});
}

// What other devices have changed.
void LocalPhone::LookForNews()
{
  for (const std::string& document : m_listened) {
    const auto look = [account = GetAccount(), document] {
      JsonValue content;
      const bool isNew = account && account->HasNews(document) && account->Read(document, content);
      return isNew ? ToJson(JsonValue(
                         JsonValue::Object{{"fireKey", document}, {"fireData", std::move(content)}}))
                   : std::string();
    };
    Pool::Run(this, look, [](const std::string& text) {
      if (!text.empty())
        SDKManager::SendNativeMessage("OnRecieveDocInfoChanged", text);
    });
  }
}

}  // namespace vessa
