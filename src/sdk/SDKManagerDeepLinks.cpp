#include <optional>

#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/files/Settings.h"
#include "framework/formats/SExtensions.h"
#include "framework/tools/ParseHelper.h"
#include "sdk/SDKManager.h"

// Reads links that open the game or something in it.
namespace vessa {

using std::string;

// Returns the text between the first marker and the next one or the end. Returns nothing if there is no
// marker.
static std::optional<string> FindAfter(std::string_view text, std::string_view marker)
{
  const std::size_t at = text.find(marker);
  if (at == text.npos)
    return {};
  const std::size_t begin = at + marker.size();
  return string(text.substr(begin, text.find(marker, begin) - begin));
}

// Decrypts the value. Returns it unchanged if it isn't encrypted with the pass phrase.
static string Decipher(const string& value)
{
  if (value.empty())
    return value;
  const auto text = SExtensions::Decrypt(value, Settings::Get("archive-pass-phrase"));
  return text && !text->empty() ? *text : value;
}

void SDKManager::TurnFromFbCallBack(const string& message)
{
  if (message.empty())
    return;
  const string raw = message.substr(0, 500);  // shortened for the log
  engine::Log::Info("[DeepLink][Engine] Receive raw deeplink: " + raw);
  const auto query = FindAfter(ParseHelper::Replace(message, "&amp;", "&"), "pellora?");
  if (!query)
    return engine::Log::Warning("[DeepLink][Engine] Parse failed: missing pellora? payload. raw=" + raw);
  if (query->empty())
    return;
  const auto items = ParseHelper::Split(*query, '&');
  if (items.size() < 2)
    return engine::Log::Error("[DeepLink][Engine] Parse failed: invalid query payload. raw=" + raw);
  for (const std::string_view item : items) {
    const bool isId = item.find("c_Event_id") != item.npos;
    if (const auto value = FindAfter(item, isId ? "c_Event_id=" : "c_type="))
      (isId ? mFbEventID : mFbType) = ParseHelper::Replace(*value, Settings::Get("link-plus-marker"), "+");
  }
  if (mFbEventID.empty())
    return;
  engine::Log::Info(
      Format("[DeepLink][Engine] Parsed before decrypt eventId={0}, eventType={1}", mFbEventID, mFbType));
  mFbType = Decipher(mFbType);
  mFbEventID = Decipher(mFbEventID);
  const string names = Format("eventId={0}, eventType={1}", mFbEventID, mFbType);
  if (onRecieveMsgFromFb.CountListeners() == 0)
    return engine::Log::Warning("[DeepLink][Engine] Parsed deeplink but no subscriber found. " + names);
  onRecieveMsgFromFb.Raise({std::exchange(mFbEventID, {}), std::exchange(mFbType, {})});
  engine::Log::Info("[DeepLink][Engine] Dispatch deeplink to onRecieveMsgFromFb " + names);
}

void SDKManager::TurnFromAdsCallBack(const string& message)
{
  const auto action = FindAfter(ParseHelper::Replace(message, "&amp;", "&"), "?action=");
  const auto items = action ? ParseHelper::Split(*action, '&') : std::vector<std::string_view>();
  if (items.size() >= 2)
    onRecieveMsgFromAds.Raise({string(items[0])});
}

void SDKManager::DealOpenExtraData(const std::map<string, string>& launchData)
{
  const auto link = launchData.find("open_deeplink");
  if (link == launchData.end() || link->second.empty())
    return;
  onRecieveMsgFromFb.Raise({.EventID = link->second});
  engine::Log::Info("redirection to action onRecieveMsgFromFb");
}

}  // namespace vessa
