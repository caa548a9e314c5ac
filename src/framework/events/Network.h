#pragma once

#include "framework/events/Hub.h"

namespace vessa {

enum class NetworkStatus : std::int32_t { None, Slow, Normal };

// Raised when the network goes away (None) or comes back (Normal).
struct NetworkStatusChangedArgs {
  NetworkStatus status{};
};

namespace GameResponse::Network {

HUB_EVENT Event<NetworkStatusChangedArgs> onNetworkStatusChanged;

}  // namespace GameResponse::Network

}  // namespace vessa
