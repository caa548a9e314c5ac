#include "engine/net/HttpClient.h"
#include "sample/SampleServer.h"
#include "sample/ZephTestWindow.h"
#include "ui/windows/UIManager.h"

namespace vessa {

// As long as the settings name hosts that end in ".test", the game plays against its own server.
void RegisterSample()
{
  UIManager::RegisterWindow<ZephTestWindow>();
  auto content = SampleContent::Load(&SampleContent::ReadShipped);
  if (!content)
    return;
  const auto server = std::make_shared<SampleServer>(std::move(*content));
  HttpClient::SetTransport(".test", std::make_shared<SampleTransport>(server));
}

}  // namespace vessa
