#include "tests/net/Site.h"

#include "engine/HttpClient.h"
#include "framework/StartUp.h"
#include "net/NetDataManager.h"

namespace vessa {

void RegisterConfig();
void RegisterFramework();
void RegisterNet();

Site::Site(SampleContent content, const RunOptions& options)
    : app(options), server(std::make_shared<SampleServer>(std::move(content)))
{
  HttpClient::SetTransport(".test", std::make_shared<SampleTransport>(server));
}

Site::Site(SampleContent::ReadFile read, const RunOptions& options)
    : Site(SampleContent::Load(std::move(read)).value(), options)
{
}

void Site::StartGame()
{
  RegisterFramework();
  RegisterConfig();
  RegisterNet();
  StartUp::Run();
  NetDataManager::Instance()->LoadData();
  app.StepUntil([] { return NetDataManager::Instance()->IsDone(); });
}

SampleContent::ReadFile ReadFrom(std::map<std::string, std::string> files)
{
  return [files = std::move(files)](const std::string& path) -> std::optional<std::string> {
    const auto found = files.find(path);
    return found == files.end() ? std::nullopt : std::optional(found->second);
  };
}

}  // namespace vessa
