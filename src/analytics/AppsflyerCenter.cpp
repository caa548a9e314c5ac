#include "analytics/AppsflyerCenter.h"

#include "data/GamePrefs.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/base/PerRun.h"
#include "sdk/SDKManager.h"

namespace vessa {

static constexpr char bufferKey[] = "Appsflyer_buffer_key";
static constexpr const char* fields[] = {"media_source", "adset",       "adset_id",
                                         "campaign",     "campaign_id", "af_status"};

namespace {
// Receives conversion data from the phone and stores it.
struct Receiver : Tracked {
  HttpRequest::Fields dictionary;  // parsed conversion data; empty: not parsed yet

  void OnData(const std::string& conversion)
  {
    if (conversion.empty())
      return;
    GamePrefs::SetString(bufferKey, conversion);
    dictionary.clear();
  }
};
}  // namespace
static PerRun<Receiver> receiver;

void AppsflyerCenter::Init()
{
  SDKManager::Instance()->onAppsflyerData.Subscribe(&*receiver, &Receiver::OnData);
}

HttpRequest::Fields AppsflyerCenter::GetDictionary()
{
  HttpRequest::Fields& dictionary = receiver->dictionary;
  const std::string text = dictionary.empty() ? GamePrefs::GetString(bufferKey) : "";
  if (text.empty())
    return dictionary;
  JsonValue conversion;
  if (!FromJson(text, conversion) || !conversion.IsObject()) {
    Log::Error("parse appsflyer data error");
    return {};
  }
  for (const char* const field : fields) {
    if (conversion.Has(field))
      dictionary.emplace_back("u_" + std::string(field), conversion[field].ToText());
  }
  return dictionary;
}

}  // namespace vessa
