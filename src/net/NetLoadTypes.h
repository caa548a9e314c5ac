#pragma once

#include <cstdint>

#include "engine/base/Reflect.h"
#include "framework/Engine.h"

// What downloads, server requests and the loading of files have in common.
namespace vessa {

// Which queue a request waits in. Each queue has its own workers, so they don't hold one another up.
enum class LoadPriority : std::int32_t {
  Normal = 0,
  High = 1,  // before the normal ones
  Top = 2,   // before everything in that queue
  Independent = 10,
  Independent2 = 11,
  Independent3 = 12,
  Background = 100,
  Background2 = 101,
  Config = 102,       // requests to the API server
  Immediate2 = 8888,  // starts at once, with the time-out of the request
  Immediate = 9999,   // starts at once
  Awaited = 10000,    // the same, but a player stands in front of it, and has only so much patience
};

// So long a player stands in front of what doesn't come, in seconds. Then he hears so.
inline constexpr int patienceOfPlayer = 10;

enum class NetLoadType : std::int32_t { Bytes, Assetbundle, Assetbundle_encoded, Texture };

// How one attempt has ended.
enum class NetLoadResultType : std::int32_t { NoError, Error, Error_NoNet, Timeout, Abort };

// What became of a request for server data.
enum class NetLoadResponseType : std::int32_t {
  None,
  Success,
  EditorCloseNetwork,
  MethodIsNull,
  MethodIsCooling,  // its last answer was empty or an error; not sent
  Failed,
  DataIsEnd,     // the list has no further page
  DataIsUnload,  // a further page was asked for before the first
  Loading,       // the same list is being loaded
  NoNetwork,
  Error404,
  Unknown,
  Timeout,
  JsonDataError,
  GameDataError  // it was read, but holds something else
};
REFLECT_ENUM(NetLoadResponseType, None, Success, EditorCloseNetwork, MethodIsNull, MethodIsCooling, Failed,
             DataIsEnd, DataIsUnload, Loading, NoNetwork, Error404, Unknown, Timeout, JsonDataError,
             GameDataError)

// In seconds; -1: no limit.
struct NetLoadTimeoutInfo {
  int timeout_FromStartTime = -1;
  int timeout_FromLastReceiveTime = -1;

  static constexpr NetLoadTimeoutInfo FromStartTime(int seconds) { return {seconds, -1}; }
  static constexpr NetLoadTimeoutInfo FromLastReceiveTime(int seconds) { return {-1, seconds}; }
  bool IsNone() const { return *this == NetLoadTimeoutInfo(); }
  bool operator==(const NetLoadTimeoutInfo&) const = default;
};

}  // namespace vessa
