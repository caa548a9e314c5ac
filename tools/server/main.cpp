/*
 * Loads the sample content, passes the requests that a listener receives to one sample server, and
 * keeps the main thread waiting until SIGINT or SIGTERM ends the program.
 */
#include <csignal>
#include <cstdlib>
#include <ctime>
#include <iostream>

#include "engine/app/Application.h"
#include "sample/SampleServer.h"
#include "server/HttpListener.h"

// sample_server [PORT]: runs the sample server as a program of its own
int main(int count, char** arguments)
{
  sigset_t ends;
  sigemptyset(&ends);
  sigaddset(&ends, SIGINT);
  sigaddset(&ends, SIGTERM);
  pthread_sigmask(SIG_BLOCK, &ends, nullptr);  // the threads started below inherit the blocked signals

  const engine::Application app;
  auto content = vessa::SampleContent::Load(&vessa::SampleContent::ReadShipped);
  if (!content)
    return 1;
  vessa::SampleServer server(std::move(*content));
  try {
    const HttpListener listener(
        [&server](const engine::HttpRequest& request) {
          server.SetTime(double(std::time(nullptr)));
          return server.Answer(request);
        },
        {.port = count > 1 ? std::atoi(arguments[1]) : 0});
    const std::string host = listener.GetHost();
    std::cout << "To play with this server: ./play --api-host " << host << " --cdn-host " << host
              << " --cdn-host-2 " << host << std::endl;
    int signal;
    // Works only because both signals were blocked above; otherwise they would end the process by
    // default. Leaving the block destroys the listener before the server that its function refers
    // to.
    sigwait(&ends, &signal);
  } catch (const std::exception& error) {
    std::cerr << error.what() << "\n";
    return 1;
  }
  return 0;
}
