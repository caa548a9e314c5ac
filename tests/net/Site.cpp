#include "tests/net/Site.h"

#include "engine/net/HttpClient.h"
#include "framework/StartUp.h"
#include "net/NetDataManager.h"

namespace vessa {

void RegisterConfig();
void RegisterData();
void RegisterFramework();
void RegisterLoading();
void RegisterNet();
void RegisterSdk();

SampleContent MakeContent(int pictureCount)
{
  SampleContent content = SampleContent::Load(&SampleContent::ReadShipped).value();
  if (pictureCount >= 0)
    content.Multiply(pictureCount);
  return content;
}

SampleContent MakeContent(std::map<std::string, std::string> files)
{
  const auto read = [files = std::move(files)](const std::string& path) -> std::optional<std::string> {
    const auto found = files.find(path);
    return found == files.end() ? std::nullopt : std::optional(found->second);
  };
  return SampleContent::Load(read).value();
}

std::shared_ptr<SampleServer> HostServer(SampleContent content)
{
  const auto server = std::make_shared<SampleServer>(std::move(content));
  HttpClient::SetTransport(".test", std::make_shared<SampleTransport>(server));
  return server;
}

void StartGame(Application& app)
{
  RegisterFramework();
  RegisterConfig();
  RegisterData();
  RegisterLoading();
  RegisterNet();
  RegisterSdk();
  StartUp::Run();
  DataSets<LocalData>::Create();
  DataSets<LocalData>::Init();
  const Routine load = DataSets<LocalData>::Load().Start();
  app.StepUntil([&] { return load.IsDone(); });
  NetDataManager::Instance()->LoadData();
  app.StepUntil([] { return NetDataManager::Instance()->IsDone(); });
}

}  // namespace vessa
