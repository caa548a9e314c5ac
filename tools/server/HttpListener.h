#pragma once

#include <memory>
#include <string>

#include "engine/net/InProcessTransport.h"

// An HTTP server that passes requests to a function. Accepts connections only from this machine.
class HttpListener {
public:
  struct Options {
    int port = 0;  // 0 chooses a free port
    bool useTls = false;
  };

  explicit HttpListener(engine::InProcessTransport::Handler handler) : HttpListener(std::move(handler), {}) {}
  // Throws if the port is in use.
  HttpListener(engine::InProcessTransport::Handler handler, Options options);
  ~HttpListener();

  std::string GetHost() const;  // address and port, such as "127.0.0.1:8080"
  // Returns the server's TLS certificate in PEM format, or "" without TLS. Each listener creates a new
  // self-signed one, which clients must be told to trust.
  const std::string& GetCertificate() const;

private:
  class Server;
  std::unique_ptr<Server> m_server;
};
