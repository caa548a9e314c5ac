#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "framework/OwnedCallback.h"
#include "net/NetConfigDataLoader.h"
#include "net/NetDataLoader.h"

// Building blocks for the requests in NetConfigDataLoader.
namespace vessa::api {

using Owner = NetConfigDataLoader::Owner;
using Answer = NetConfigDataLoader::Answer;
template <class T>
using DataAnswer = NetConfigDataLoader::DataAnswer<T>;
using Params = HttpRequest::Fields;

// Get() and Post() describe a call of an API method; the functions below change how the call is sent.

NetDataCall Get(const std::string& method, Params params = {});
NetDataCall Post(const std::string& method, Params params = {});
// The call starts at once instead of waiting in a queue, and isn't repeated if the answer has no data.
NetDataCall AtOnce(NetDataCall call);
NetDataCall Awaited(NetDataCall call);  // for answers that the player is waiting for on the screen
NetDataCall Checked(NetDataCall call);  // treats an empty answer as an error
NetDataCall WithoutRetry(NetDataCall call);
NetDataCall Alone(NetDataCall call);  // doesn't share one request with an equal call

std::string ToFlag(bool flag);
std::string ToDay(DateTime date);
std::string Join(const std::vector<std::string>& texts);

// Adds the common parameters and sends the call. The call isn't cancelled when the caller is destroyed, since
// other code uses the received data, too.
void Send(NetDataCall call, std::function<void(const NetDataLoadResponse&)> onFinish);

// Sends the call and passes the parsed answer to "done", or null and the error.
template <class Parser, class Done>
void Send(NetDataCall call, Parser parse, Done done)
{
  Send(std::move(call), [parse, done](const NetDataLoadResponse& response) {
    if (response.resultType != NetLoadResponseType::Success) {
      done(response.resultType, nullptr);
      return;
    }
    const auto record = parse(*response.jsonData);
    done(record ? NetLoadResponseType::Success : NetLoadResponseType::GameDataError,
         record ? &*record : nullptr);
  });
}

// Raises the event. An exception in a listener is logged, so that the caller still gets its answer.
template <class Args>
void Raise(const Event<Args>& event, const Args& args)
{
  Log::Guard("Error in a listener for the server's answer", [&] { event.Raise(args); });
}

// Returns a callback that raises "event", calls onFinish and then raises "afterEvent". The events are left
// out after a failure.
template <class Args>
auto Announce(const Event<Args>& event, const Event<Args>& afterEvent, DataAnswer<Args> onFinish)
{
  return [&event, &afterEvent, onFinish = std::move(onFinish)](NetLoadResponseType result, const Args* args) {
    if (args)
      Raise(event, *args);
    onFinish(result, args);
    if (args)
      Raise(afterEvent, *args);
  };
}

template <class Args>
auto Announce(const Event<Args>& event, const Event<Args>& afterEvent, Owner owner, Answer onFinish)
{
  return Announce<Args>(event, afterEvent,
                        [answer = OwnedBy(std::move(owner), std::move(onFinish))](
                            NetLoadResponseType result, const Args*) { answer(result); });
}

// Combines a parser with "make", which turns the parsed record into the payload of an event.
template <class Parser, class Make>
auto Then(Parser parse, Make make)
{
  return [parse, make](const JsonValue& data) {
    auto record = parse(data);
    using Args = decltype(make(*record));
    return record ? std::optional<Args>(make(*record)) : std::nullopt;
  };
}

}  // namespace vessa::api
