#include "tests/net/Site.h"

#include "engine/HttpClient.h"

namespace vessa {

Site::Site(SampleContent::ReadFile read, const RunOptions& options)
    : app(options), server(std::make_shared<SampleServer>(SampleContent::Load(std::move(read)).value()))
{
  HttpClient::SetTransport(".test", std::make_shared<SampleTransport>(server));
}

SampleContent::ReadFile ReadFrom(std::map<std::string, std::string> files)
{
  return [files = std::move(files)](const std::string& path) -> std::optional<std::string> {
    const auto found = files.find(path);
    return found == files.end() ? std::nullopt : std::optional(found->second);
  };
}

}  // namespace vessa
