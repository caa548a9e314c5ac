#pragma once

#include <memory>
#include <string>

#include "engine/net/InProcessTransport.h"

// Serves a function over HTTP, on this machine only.
class HttpListener {
public:
  struct Options {
    int port = 0;  // 0: any that is free
    bool useTls = false;
  };

  // Throws when the port is taken.
  explicit HttpListener(engine::InProcessTransport::Handler handler) : HttpListener(std::move(handler), {}) {}
  HttpListener(engine::InProcessTransport::Handler handler, Options options);
  ~HttpListener();

  std::string GetHost() const;  // with the port
  // That of the other side of TLS, in PEM form. It is made anew each time, so nobody trusts it by himself.
  const std::string& GetCertificate() const;

private:
  class Server;
  std::unique_ptr<Server> m_server;
};
