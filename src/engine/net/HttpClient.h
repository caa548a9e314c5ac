#pragma once

#include <functional>

#include "engine/base/Ref.h"
#include "engine/net/HttpCall.h"
#include "engine/net/HttpTransport.h"

// Sends HTTP requests, many at once. "done" is called exactly once for each request, in a later frame. If the
// owner is destroyed before, the request is aborted and "done" isn't called. With a null owner, neither
// "done" nor "progress" is ever called. Main thread only.
namespace engine::HttpClient {

// "done" may move the body out of the answer. "progress" gets values from 0 to 1.
HttpCall Send(Ref<const Tracked> owner, HttpRequest request, std::function<void(HttpAnswer&)> done = {},
              std::function<void(float)> progress = {});

// Returns false if a request to this address would fail because the device is offline.
bool HasNetwork(const std::string& url);

// Uses this transport until the end of the run for all hosts with this ending, such as ".test". If several
// endings match, the latest call counts. Other hosts are reached over the network.
void SetTransport(const std::string& hostEnding, std::shared_ptr<HttpTransport> transport);
// Adds a trusted certificate in PEM form.
void Trust(const std::string& certificate);
// Simulates a device without network, for all transports.
void SetOffline(bool offline);

int CountRunning();

}  // namespace engine::HttpClient
