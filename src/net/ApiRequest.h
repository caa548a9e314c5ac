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

// What the calls of the API methods are made of.
namespace vessa::api {

using Owner = NetConfigDataLoader::Owner;
using Answer = NetConfigDataLoader::Answer;
template <class T>
using DataAnswer = NetConfigDataLoader::DataAnswer<T>;
using Params = HttpRequest::Fields;

// How a method is called.

NetDataCall Get(const std::string& method, Params params = {});
NetDataCall Post(const std::string& method, Params params = {});
NetDataCall AtOnce(NetDataCall call);   // behind nothing else, and once
NetDataCall Awaited(NetDataCall call);  // a player can stand in front of it
NetDataCall Checked(NetDataCall call);  // never has nothing to say
NetDataCall WithoutRetry(NetDataCall call);
NetDataCall Alone(NetDataCall call);  // two of a frame are two, even if they say the same

std::string ToFlag(bool flag);
std::string ToDay(DateTime date);
std::string Join(const std::vector<std::string>& texts);

// Adds what every call tells. It goes on when its caller is gone: what it brings is for everybody.
void Send(NetDataCall call, std::function<void(const NetDataLoadResponse&)> onFinish);

// The parser's record, or null and the reason.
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

// An error of a listener must not keep the answer from the caller.
template <class Args>
void Raise(const Event<Args>& event, const Args& args)
{
  Log::Guard("Error in a listener for the server's answer", [&] { event.Raise(args); });
}

// For one that goes to everybody, around the caller's answer.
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

// A parser whose record becomes the payload of an event.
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
