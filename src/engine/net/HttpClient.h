#pragma once

#include <functional>

#include "engine/base/Ref.h"
#include "engine/net/HttpCall.h"
#include "engine/net/HttpTransport.h"

// Sends HTTP requests, many at once. Each is answered exactly once, in a later frame, unless its owner is
// gone by then; the request then ends too. For the main thread.
namespace engine::HttpClient {

// Whoever is called may take the answer's body with him.
HttpCall Send(Ref<const Tracked> owner, HttpRequest request, std::function<void(HttpAnswer&)> done = {},
              std::function<void(float)> progress = {});

// Whether a request to this address has a chance.
bool HasNetwork(const std::string& url);

// Hosts with this ending (".test") are reached by this transport until the end of the run; the latest that
// fits counts. All others are reached over the network.
void SetTransport(const std::string& hostEnding, std::shared_ptr<HttpTransport> transport);
// Also trusts this certificate, in PEM form.
void Trust(const std::string& certificate);
// As if the device had lost its network, whatever the transport.
void SetOffline(bool offline);

int CountRunning();

}  // namespace engine::HttpClient
