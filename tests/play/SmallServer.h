#pragma once

#include "sample/SampleServer.h"
#include "tools/pictures/TestPicture.h"

namespace vessa {

// Returns a server with 12 equal pictures of 12 rooms and the given additional files. With hasDays, these
// pictures are also the daily ones.
inline std::shared_ptr<SampleServer> MakeSmallServer(bool hasDays = false, const std::string& switches = "{}",
                                                     std::map<std::string, std::string> files = {})
{
  const std::string url = "vessa/1.0/pictures/any";
  std::string list;
  for (int i = 1; i <= 12; ++i) {
    const std::string name = "picture" + std::to_string(i);
    list += std::string(i > 1 ? "," : "") + R"({"picName":")" + name + R"(","picClass":"Nature","day":1,)" +
            (hasDays ? R"("isDaily":true,)" : "") + R"("picAssets":{)" + R"("picNpic":{"md5":"","url":")" +
            url + R"(.npic"},"picThumbnail":{"md5":"","url":")" + url + R"(.png"}}})";
  }
  std::string collections;
  if (files.contains("features.json"))
    collections += R"(,{"id":998,"name":"Collections"})";
  if (files.contains("api/collection.json"))
    collections += R"(,{"id":997,"name":"Sets"})";
  files.insert({{"server.json", R"({"classes":[{"id":0,"name":"All"},{"id":5,"name":"Nature"})" +
                                    collections + R"(],"switches":)" + switches + "}"},
                {"pictures.json", "[" + list + "]"}});
  const auto read = [files](const std::string& path) {
    const auto file = files.find(path);
    return file == files.end() ? std::nullopt : std::optional(file->second);
  };
  const auto server = std::make_shared<SampleServer>(SampleContent::Load(read).value());
  const pictures::Picture picture = pictures::MakeTestPicture({.rooms = 12, .colours = 3});
  server->SetFile(url + ".npic", picture.file);
  server->SetFile(url + ".png", pictures::MakeLineThumbnail(Pixels(256, 256)));
  return server;
}

// Returns a server with the shipped content, but with small pictures of 6 rooms. Pictures are repeated or
// left out until pictureCount are listed, not counting animated ones; 0 keeps the shipped number.
inline std::shared_ptr<SampleServer> MakeQuickServer(void (*change)(SampleContent&) = nullptr,
                                                     int pictureCount = 600)
{
  SampleContent content = SampleContent::Load(&SampleContent::ReadShipped).value();
  if (change)
    change(content);
  if (pictureCount > 0)
    content.Multiply(pictureCount);
  std::vector<std::string> files;
  for (const SamplePicture& picture : content.pictures)
    files.push_back(picture.record["picAssets"]["picNpic"]["url"].GetText());
  const auto server = std::make_shared<SampleServer>(std::move(content));
  const std::string painting = pictures::MakeTestPicture({.rooms = 6, .colours = 2}).file;
  for (const std::string& file : files)
    server->SetFile(file, painting);
  return server;
}

}  // namespace vessa
