#pragma once

#include "framework/events/Hub.h"

namespace vessa {

enum class NetworkStatus : std::int32_t { None, Slow, Normal };

struct NetworkStatusChangedArgs {
  NetworkStatus status{};
};

namespace GameResponse::Network {

HUB_EVENT Event<NetworkStatusChangedArgs> onNetworkStatusChanged;

}  // namespace GameResponse::Network

}  // namespace vessa
