#include "net/ApiRequest.h"

#include "engine/base/PerRun.h"
#include "framework/tools/ParseHelper.h"
#include "net/CommonParams.h"

namespace vessa {

namespace {

// Owner of all requests that are sent with api::Send(). lastId makes the ids for api::Alone().
struct Client : Tracked {
  int lastId = 0;
};
PerRun<Client> client;

}  // namespace

NetDataCall api::Get(const std::string& method, Params params)
{
  return {.method = method, .params = std::move(params), .asksTwice = true};
}

NetDataCall api::Post(const std::string& method, Params params)
{
  return {.method = method, .params = std::move(params), .isPost = true, .asksTwice = true};
}

NetDataCall api::AtOnce(NetDataCall call)
{
  call.priority = LoadPriority::Immediate2;
  call.asksTwice = false;
  return call;
}

NetDataCall api::Awaited(NetDataCall call)
{
  call.priority = LoadPriority::Awaited;
  return call;
}

NetDataCall api::Checked(NetDataCall call)
{
  call.isNeedCheck = true;
  return call;
}

NetDataCall api::WithoutRetry(NetDataCall call)
{
  call.canRetry = false;
  return call;
}

NetDataCall api::Alone(NetDataCall call)
{
  call.verifyId = std::to_string(++client->lastId);
  return call;
}

std::string api::ToFlag(bool flag)
{
  return flag ? "1" : "0";
}

std::string api::ToDay(DateTime date)
{
  return date.ToString("yyyyMMdd");
}

std::string api::Join(const std::vector<std::string>& texts)
{
  return ParseHelper::ParseListToString(texts, ",");
}

void api::Send(NetDataCall call, std::function<void(const NetDataLoadResponse&)> onFinish)
{
  Params params = MakeCommonParams();
  params.insert(params.end(), call.params.begin(), call.params.end());
  call.params = std::move(params);
  NetDataLoader::LoadNetConfigData(&*client, std::move(call), std::move(onFinish));
}

}  // namespace vessa
