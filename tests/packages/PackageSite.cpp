/*
 * Connects the package loader to a sample server, so that tests can offer packages, load them and
 * see which files were requested. A PackageSite routes .test requests to its server. MadePackage
 * holds tables, packs each into a bundle and puts them on the server; its Serve also tells the
 * loader the folder, so it comes before a Load of that package.
 */
#include "tests/packages/PackageSite.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <array>

#include "app/Modules.h"
#include "engine/base/Codec.h"
#include "engine/drawing/Resources.h"
#include "engine/net/HttpClient.h"
#include "packages/GamePackageLoader.h"

namespace vessa {

PackageSite::PackageSite(Application& app)
    : app(app), server(std::make_shared<SampleServer>(*SampleContent::Load(&SampleContent::ReadShipped)))
{
  RegisterModules();
  HttpClient::SetTransport(".test", std::make_shared<SampleTransport>(server));
}

int PackageSite::Load(const std::string& package, float seconds)
{
  // The callbacks share ownership of the answers, so one that comes after the time limit still
  // writes to valid memory. -1 means no answer yet.
  const auto answers = std::make_shared<std::array<int, 2>>(std::array{-1, -1});
  for (int& answer : *answers) {
    GamePackageLoader::Instance()->InitLoader(this, package, [answers, &answer](bool isReady) {
      EXPECT_EQ(answer, -1) << "it was answered before";
      answer = isReady;
    });
  }
  app.StepUntil([&] { return answers->back() >= 0; }, seconds);
  EXPECT_EQ(answers->front(), answers->back());
  app.Step();
  return answers->front();
}

std::vector<std::string> PackageSite::TakeRequests()
{
  std::vector<std::string> files;
  for (const SampleRequest& request : server->TakeLog())
    files.push_back(request.path.substr(request.path.rfind('/') + 1));
  // std::unique drops only neighbouring duplicates, so the names are sorted first.
  std::ranges::sort(files);
  files.erase(std::unique(files.begin(), files.end()), files.end());
  return files;
}

MadePackage::MadePackage(int version)
{
  for (int i = 0; i < 20; ++i)
    tables["tables/made" + std::to_string(i) + ".json"] = "[0]" + std::string(5000, ' ');
  // Version 2 puts [1] in made1 and [2] in made2. Version 21 wraps round and puts [21] in made1.
  for (int i = 1; i <= version; ++i)
    tables["tables/made" + std::to_string(i % 20) + ".json"] = "[" + std::to_string(i) + "]";
}

std::string MadePackage::Pack(const std::string& path) const
{
  return Zip::Pack({{"name", path}, {path, tables.at(path)}});
}

void MadePackage::Serve(PackageSite& site, const std::string& version) const
{
  const std::string folder = "DIRazuza/QVX/Android/made/" + version;
  std::map<std::string, std::string> bundles;
  // The 7 is the length of "tables/", so "tables/made3.json" becomes "made3.aba".
  for (const auto& [path, table] : tables)
    bundles[path.substr(7, path.find('.') - 7) + ".aba"] = Pack(path);
  site.server->SetPackage(folder, bundles);
  GamePackageLoader::Instance()->UpdateConfig(name, folder);
}

int MadePackage::CountFound() const
{
  return std::ranges::count_if(
      tables, [](const auto& entry) { return Resources::ReadBytes(entry.first) == entry.second; });
}

}  // namespace vessa
