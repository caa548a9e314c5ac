#include "net/NetDataLoader.h"

#include <unordered_map>

#include "engine/base/Clock.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/PerRun.h"
#include "engine/base/Pool.h"
#include "engine/base/Utf8.h"
#include "engine/files/Settings.h"
#include "engine/net/HttpClient.h"
#include "framework/formats/StringExtension.h"
#include "framework/time/TimeManager.h"
#include "framework/tools/ParseHelper.h"
#include "framework/tools/ZephTools.h"
#include "net/JsonReading.h"
#include "net/NetLoader.h"
#include "sdk/SDKManager.h"

namespace vessa {

namespace {

constexpr double coolingTime = 300;

struct CallRecord {
  // game time until which a method isn't called, by method
  std::unordered_map<std::string, double> coolingUntil;
  bool hasSentTime = false;  // whether the phone has been given the server's time
};
PerRun<CallRecord> callRecord;

// The JSON object that wraps every answer.
struct Envelope {
  int errorCode = -1;
  std::uint64_t utcTime = 0;             // seconds since 1970
  std::optional<std::int64_t> utcMTime;  // milliseconds since 1970
  JsonValue data;
};

std::string EncodeQuery(std::string_view text)
{
  std::string encoded;
  for (;;) {
    const std::size_t comma = text.find(',');  // commas aren't encoded, so that lists stay readable
    encoded += UrlEncode(text.substr(0, comma));
    if (comma == text.npos)
      return encoded;
    encoded += ',';
    text.remove_prefix(comma + 1);
  }
}

NetUrl MakeUrl(const NetDataCall& call)
{
  std::string url =
      NetUrl::WithScheme(Settings::Get("api-host")) + "/normalApi/" + call.version + "/" + call.method;
  char separator = '?';
  if (!call.isPost) {
    for (const auto& [name, value] : call.params)
      url += std::exchange(separator, '&') + EncodeQuery(name) + "=" + EncodeQuery(value);
  }
  return NetUrl::Full(url);
}

// Returns the server's time in seconds since 1970, or 0 if the value is implausible.
std::uint64_t ReadTime(const JsonValue& json)
{
  constexpr std::uint64_t year2020 = 1'577'836'800, endOfCalendar = 253'402'300'800;
  const std::string text = NetConfigDataJsonParser::GetKeyStrValue(json, "utcTime");
  const std::uint64_t time = ParseHelper::TryParseUlong(text, 0);
  return time >= year2020 && time < endOfCalendar ? time : 0;
}

Envelope ReadEnvelope(const std::string& body, bool isEncrypted)
{
  Envelope envelope;
  std::string text = body;
  if (isEncrypted)
    text = StringExtension::DecryptServer(body).value_or("");
  JsonValue json;
  FromJson(utf8::Mend(text), json);
  json["errorCode"].ReadInto(envelope.errorCode);
  envelope.utcTime = ReadTime(json);
  if (json.Has("utcMTime"))
    envelope.utcMTime = ParseHelper::TryParseLong(json["utcMTime"].ToText(), 0);
  envelope.data = NetConfigDataJsonParser::ParseToJson(json["data"]);
  return envelope;
}

// Whether the answer has data and no error code.
bool HasData(const Envelope& envelope)
{
  const bool isContainer = envelope.data.IsObject() || envelope.data.IsList();
  return envelope.errorCode == -1 && !envelope.data.IsNull() &&
         !(isContainer && envelope.data.GetSize() == 0);
}

NetLoadResponseType ResultOf(const NetLoadRequest& request)
{
  if (request.isTimeout)
    return NetLoadResponseType::Timeout;
  if (request.error == "No Internet Connection")
    return NetLoadResponseType::NoNetwork;
  return request.error == NetLoader::notFoundBefore ? NetLoadResponseType::Error404
                                                    : NetLoadResponseType::Unknown;
}

using Finish = std::function<void(const NetDataLoadResponse&)>;

void Fail(const NetDataCall& call, NetLoadResponseType result, const Finish& onFinish)
{
  Log::Warning(Format("网络请求:{0}失败, 失败原因枚举: {1}", call.method, ZephTools::GetEnumName(result)));
  onFinish({.resultType = result});
}

// Passes the server's time to the phone, which uses it in analytics reports. Once per run is enough.
void TellPhoneTime(std::int64_t utcMTime)
{
  SDKManager* const phone = SDKManager::Instance();
  if (!phone || callRecord->hasSentTime)
    return;
  callRecord->hasSentTime = true;
  phone->SetTGATimestamp(utcMTime);
}

// Sets the game clock to the server's time. An answer can be hours old if the window was minimised. Then the
// game clock is more exact, unless it has never been set by the server.
void TakeServerTime(const Envelope& envelope, double age)
{
  constexpr double longestJourney = 60;
  TimeManager* const clock = TimeManager::Instance();
  const bool isOld = age > longestJourney;
  if (isOld && clock && clock->IsNetTime())
    return;
  const std::int64_t missed = isOld ? std::int64_t(age) : 0;
  if (clock && envelope.utcTime != 0)
    clock->UpdateTime(envelope.utcTime + missed);
  if (envelope.utcMTime)
    TellPhoneTime(*envelope.utcMTime + missed * 1000);
}

void TakeEnvelope(Ref<const Tracked> owner, NetDataCall call, Envelope envelope, double start,
                  const Finish& onFinish)
{
  if (call.isNeedCheck && !HasData(envelope)) {
    callRecord->coolingUntil[call.method] = Clock::GameTime() + coolingTime;
    Fail(call, NetLoadResponseType::JsonDataError, onFinish);
    return;
  }
  TakeServerTime(envelope, Clock::RealTime() - start);
  if (!envelope.data.IsNull()) {
    onFinish({NetLoadResponseType::Success, std::make_shared<JsonValue>(std::move(envelope.data)),
              (Clock::RealTime() - start) * 1000});
  } else if (call.asksTwice) {
    Log::Warning(Format("网络请求:{0}加载数据出错，自动重试1次", call.method));
    call.asksTwice = false;
    NetDataLoader::LoadNetConfigData(std::move(owner), std::move(call), onFinish);
  } else {
    Log::Warning(Format("网络请求:{0}加载数据出错", call.method));
    onFinish({.resultType = NetLoadResponseType::JsonDataError});
  }
}

// Largest accepted answer in bytes, after decompression. An answer with 2,000 pictures takes half of it.
constexpr std::int64_t largestAnswer = 16 << 20;

// Returns why the call can't be sent, or None if it can.
NetLoadResponseType FindObstacle(const NetDataCall& call, const NetUrl& url)
{
  if (call.method.empty())
    return NetLoadResponseType::MethodIsNull;
  if (!HttpClient::HasNetwork(url.GetCurrentUrl()))
    return NetLoadResponseType::NoNetwork;
  const auto cooling = callRecord->coolingUntil.find(call.method);
  const bool isCooling = cooling != callRecord->coolingUntil.end() && Clock::GameTime() < cooling->second;
  return call.isNeedCheck && isCooling ? NetLoadResponseType::MethodIsCooling : NetLoadResponseType::None;
}

}  // namespace

void NetDataLoader::LoadNetConfigData(Ref<const Tracked> owner, NetDataCall call, Finish onFinish)
{
  const NetUrl url = MakeUrl(call);
  if (const auto obstacle = FindObstacle(call, url); obstacle != NetLoadResponseType::None) {
    PostToMain(owner, [=] { Fail(call, obstacle, onFinish); });
    return;
  }
  const auto take = [owner, call, start = Clock::RealTime(), onFinish](const NetLoadRequest& request, int,
                                                                       int) {
    if (!request.error.empty()) {
      Fail(call, ResultOf(request), onFinish);
      return;
    }
    Pool::Run(
        owner,
        [body = request.bytes, isEncrypted = request.IsEncrypt()] {
          return ReadEnvelope(*body, isEncrypted);
        },
        [=](Envelope envelope) { TakeEnvelope(owner, call, std::move(envelope), start, onFinish); });
  };
  NetLoadRequest request{.url = url,
                         .priority = call.priority,
                         .timeoutInfo = call.timeout,
                         .canRetry = call.canRetry,
                         .useGZip = true,
                         .sizeLimit = largestAnswer,
                         .verifyId = call.verifyId};
  if (call.isPost)
    request.formParam = call.params;
  NetLoader::Load(std::move(request), {owner, take});
}

}  // namespace vessa
