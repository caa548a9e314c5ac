#include "engine/net/HttpClient.h"
#include "sample/SampleServer.h"
#include "sample/ZephTestWindow.h"
#include "ui/windows/UIManager.h"

namespace vessa {

// Starts the sample server inside this program. It answers all requests to hosts that end in ".test", which
// the default settings use.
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
