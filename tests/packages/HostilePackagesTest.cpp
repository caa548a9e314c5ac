#include <gtest/gtest.h>
#include <zlib.h>

#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <random>

#include "engine/animation/SkeletonData.h"
#include "engine/base/Codec.h"
#include "engine/drawing/Resources.h"
#include "engine/drawing/Sprite.h"
#include "engine/files/Files.h"
#include "engine/kit/LastingFolder.h"
#include "engine/scene/Templates.h"
#include "engine/sound/Sound.h"
#include "packages/GamePackageLoader.h"
#include "tests/packages/PackageSite.h"

using namespace vessa;

namespace {

constexpr char hostilePackage[] = "hostile", folder[] = "DIRazuza/QVX/Android/hostile/v1";
const std::string longName(300, 'n');
const std::vector<std::string> names{"../x",
                                     "../../settings.json",
                                     "/tmp/hostile",
                                     "..",
                                     "",
                                     longName,
                                     "tables/" + longName + ".json",
                                     "ui/../../x.xml",
                                     "ui/a\nb.xml",
                                     "ui/MainButton.xml",
                                     "shaders/ui.glsl",
                                     "settings.json",
                                     "sample/server.json"};

// Returns compressed data of 10 MB that would unpack to 10 GB of zeros.
std::string PackNothing()
{
  const std::string nothing(16 << 20, '\0');
  std::string piece(nothing.size(), '\0');
  z_stream stream{};
  deflateInit2(&stream, 9, Z_DEFLATED, -15, 8, Z_DEFAULT_STRATEGY);
  stream.next_in = reinterpret_cast<Bytef*>(const_cast<char*>(nothing.data()));
  stream.avail_in = uInt(nothing.size());
  stream.next_out = reinterpret_cast<Bytef*>(piece.data());
  stream.avail_out = uInt(piece.size());
  deflate(&stream, Z_FULL_FLUSH);  // makes the compressed pieces independent, so that they can be repeated
  piece.resize(stream.total_out);
  deflateEnd(&stream);
  std::string packed;
  for (int i = 0; i < 640; ++i)
    packed += piece;
  return packed + std::string("\x03\0", 2);
}

std::string MakeBomb(const std::string& name)
{
  static const std::string packed = PackNothing();
  constexpr std::size_t sizeInHeader = 18, sizeInDirectory = 20, directoryFromEnd = 6;
  std::string archive = Zip::Pack({{name, ""}});
  const std::size_t begin = 30 + name.size(), end = archive.find("PK\x01\x02");
  const auto put = [&](std::size_t place, std::size_t number) {
    for (int i = 0; i < 4; ++i)
      archive[place + i] = char(number >> 8 * i);
  };
  put(sizeInHeader, packed.size());
  put(end + sizeInDirectory, packed.size());
  put(end + sizeInDirectory + 4, 79999999);  // claims an unpacked size of 80 MB
  put(archive.size() - directoryFromEnd, begin + packed.size());
  return archive.replace(begin, end - begin, packed);
}

// The bundles of the example package with random damage, and with files whose names the game must refuse.
class Hostile {
public:
  explicit Hostile(int seed) : m_random(seed)
  {
    const std::filesystem::path version = Resources::FindFile("sample/files/packages/ZephTest/version");
    for (const std::string& file : Files::List(version.parent_path(), ".aba"))
      m_archives.push_back(Files::Read(version.parent_path() / file));
  }

  std::map<std::string, std::string> MakeBundles()
  {
    std::map<std::string, std::string> bundles;
    for (const std::string& archive : m_archives) {
      std::vector<Zip::Entry> entries;
      for (const std::string& name : Zip::ListNames(archive)) {
        std::string bytes = Zip::Unpack(archive, 10'000'000, name).bytes;
        entries.push_back({name, Chance(3) ? bytes : Spoil(bytes)});
        entries.push_back({names[Pick(names.size())], "<object/>"});
      }
      std::string packed = Zip::Pack(entries);
      bundles["file" + std::to_string(bundles.size()) + ".aba"] = Chance(4) ? Spoil(packed) : packed;
    }
    return bundles;
  }

  std::string Spoil(std::string bytes)
  {
    for (int i = int(Pick(20)); i > 0 && !bytes.empty(); --i)
      bytes[Pick(Chance(2) ? bytes.size() : std::min<std::size_t>(bytes.size(), 300))] = char(m_random());
    if (Chance(5))
      bytes.resize(Pick(bytes.size() + 1));
    return bytes;
  }

  std::string SpoilManifest(std::string manifest)
  {
    if (Chance(2))
      return Spoil(std::move(manifest));
    const char* const key = Chance(2) ? "\"md5\":\"" : "\"name\":\"";
    const std::size_t begin = manifest.find(key) + std::string_view(key).size();
    return manifest.replace(begin, manifest.find('"', begin) - begin, names[Pick(8)]);
  }

  bool Chance(int of) { return Pick(of) == 0; }

private:
  std::size_t Pick(std::size_t count) { return m_random() % count; }

  std::mt19937 m_random;
  std::vector<std::string> m_archives;
};

// Uses all files of the package, as features do. Each of them may fail to load, but nothing else may break.
void UseAll()
{
  const AssetPackage* const loaded = GamePackageLoader::Instance()->GetPackage(hostilePackage);
  for (const std::string& path : loaded ? loaded->ListAssets("") : std::vector<std::string>()) {
    const std::string name = path.substr(path.find('/') + 1);
    if (path.starts_with("ui/") || path.starts_with("effects/"))
      Templates::Load(path);
    else if (path.starts_with("art/"))
      Resources::GetSprite(name + "/sail");
    else if (path.starts_with("textures/"))
      Resources::GetTexture(path);
    else if (path.starts_with("materials/"))
      Resources::GetMaterial(name);
    else if (path.starts_with("animations/"))
      SkeletonData::Load(name);
    else if (const auto sound = path.starts_with("sounds/") ? Sound::Get(path) : nullptr)
      sound->GetLength();
    else
      Resources::ReadBytes(path + ".json");
  }
}

std::set<std::string> ListFolder(const std::filesystem::path& path)
{
  std::set<std::string> files;
  for (const auto& entry : std::filesystem::directory_iterator(path))
    files.insert(entry.path().filename());
  return files;
}

// Returns the peak memory of this process since the last call in megabytes, or 0 with a sanitizer, which
// needs much memory itself.
int TakePeakMemory()
{
#if defined(__SANITIZE_ADDRESS__) || defined(__SANITIZE_THREAD__)
  return 0;
#else
  std::ifstream status("/proc/self/status");
  std::string word;
  int kilobytes = 0;
  while (status >> word && word != "VmHWM:") {
  }
  status >> kilobytes;
  std::ofstream("/proc/self/clear_refs") << 5;
  return kilobytes / 1000;
#endif
}

}  // namespace

TEST(HostilePackages, CannotReplaceFilesOfTheGame)
{
  const LastingFolder place;
  Application app({.dataFolder = place.path + "/data"});
  PackageSite site(app);
  GamePackageLoader& loader = *GamePackageLoader::Instance();
  loader.UpdateConfig(hostilePackage, folder);
  const auto button = Resources::ReadBytes("ui/MainButton.xml"),
             settings = Resources::ReadBytes("settings.json");
  EXPECT_EQ(site.Load("ZephTest"), 1);
  Files::WaitForAll();
  const std::set<std::string> files = ListFolder(place.path + "/data");

  int ready = 0;
  for (int seed = 0; seed < (std::getenv("FULL_TESTS") ? 1000 : 50); ++seed) {
    SCOPED_TRACE(seed);
    Hostile hostile(seed);
    site.server->SetPackage(folder, hostile.MakeBundles());
    if (hostile.Chance(3)) {
      const auto manifest =
          site.server->Answer({.url = "https://cdn1.vessa.test/" + std::string(folder) + "/manifest.json"});
      const std::string spoilt = hostile.SpoilManifest(manifest.body);
      site.server->SetFile(std::string(folder) + "/manifest.json", spoilt);
      site.server->SetFile(std::string(folder) + "/version", Md5::Hex(spoilt));
    }
    const int answer = site.Load(hostilePackage, 700);  // after several failures, the loader pauses for 600 s
    EXPECT_GE(answer, 0);
    ready += answer;
    UseAll();
    EXPECT_EQ(Resources::ReadBytes("ui/MainButton.xml"), button);
    EXPECT_EQ(Resources::ReadBytes("settings.json"), settings);
    EXPECT_TRUE(Resources::Exists("shaders/ui.glsl"));
    loader.ReleasePack(hostilePackage);
  }
  EXPECT_GT(ready, 10) << "some must come so far that their files are read";
  Files::WaitForAll();
  EXPECT_EQ(ListFolder(place.path), std::set<std::string>{"data"});
  EXPECT_EQ(ListFolder(place.path + "/data"), files);
}

TEST(HostilePackages, CannotFillTheMemoryWithZipBombs)
{
  Application app;
  PackageSite site(app);
  std::map<std::string, std::string> bundles;
  for (const char* const name : {"ui/bomb.xml", "art/bomb.atlas", "textures/bomb.png", "tables/bomb.json",
                                 "sounds/bomb.flac", "materials/bomb.xml", "name"})
    bundles["file" + std::to_string(bundles.size()) + ".aba"] = MakeBomb(name);
  site.server->SetPackage(folder, bundles);
  GamePackageLoader::Instance()->UpdateConfig(hostilePackage, folder);
  TakePeakMemory();
  const int before = TakePeakMemory();
  EXPECT_EQ(site.Load(hostilePackage, 100), 1);
  UseAll();
  EXPECT_LT(TakePeakMemory() - before, 300);
}
