#pragma once

#include <cstdint>

#include "engine/base/Reflect.h"
#include "framework/Engine.h"

// Types that downloads, server requests and the loading of files share.
namespace vessa {

// Selects the queue of a request and its place there. Each queue has its own workers, so a slow queue doesn't
// delay the others.
enum class LoadPriority : std::int32_t {
  Normal = 0,
  High = 1,  // before Normal in the same queue
  Top = 2,   // before all others in the same queue
  Independent = 10,
  Independent2 = 11,
  Independent3 = 12,
  Background = 100,
  Background2 = 101,
  Config = 102,  // requests to the API server
  // starts at once; an attempt fails after 60 seconds without data, unless the request sets a shorter timeout
  Immediate2 = 8888,
  // starts at once; an attempt fails after 7 seconds without data, unless the request sets another timeout
  Immediate = 9999,
  // starts at once; fails after patienceOfPlayer seconds without data, since the player is waiting
  Awaited = 10000,
};

// Seconds without data after which a player who is waiting gets an error.
inline constexpr int patienceOfPlayer = 10;

enum class NetLoadType : std::int32_t { Bytes, Assetbundle, Assetbundle_encoded, Texture };

// Result of one download attempt.
enum class NetLoadResultType : std::int32_t { NoError, Error, Error_NoNet, Timeout, Abort };

// Result of a request for server data.
enum class NetLoadResponseType : std::int32_t {
  None,
  Success,
  EditorCloseNetwork,
  MethodIsNull,
  MethodIsCooling,  // not sent, because the method's last answer was empty or invalid
  Failed,
  DataIsEnd,     // the list has no more pages
  DataIsUnload,  // the next page was requested before the first one was loaded
  Loading,       // the same data is already being loaded
  NoNetwork,
  Error404,
  Unknown,
  Timeout,
  JsonDataError,
  GameDataError  // the answer was valid JSON with unexpected contents
};
REFLECT_ENUM(NetLoadResponseType, None, Success, EditorCloseNetwork, MethodIsNull, MethodIsCooling, Failed,
             DataIsEnd, DataIsUnload, Loading, NoNetwork, Error404, Unknown, Timeout, JsonDataError,
             GameDataError)

// Timeouts in seconds. -1 means none.
struct NetLoadTimeoutInfo {
  int timeout_FromStartTime = -1;
  int timeout_FromLastReceiveTime = -1;

  static constexpr NetLoadTimeoutInfo FromStartTime(int seconds) { return {seconds, -1}; }
  static constexpr NetLoadTimeoutInfo FromLastReceiveTime(int seconds) { return {-1, seconds}; }
  bool IsNone() const { return *this == NetLoadTimeoutInfo(); }
  bool operator==(const NetLoadTimeoutInfo&) const = default;
};

}  // namespace vessa
