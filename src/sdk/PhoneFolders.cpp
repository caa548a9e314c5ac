#include "sdk/PhoneFolders.h"

#include "engine/Application.h"
#include "engine/Device.h"
#include "engine/Files.h"
#include "engine/PostToMain.h"
#include "engine/Settings.h"

namespace vessa {

std::string PhoneFolders::Album()
{
  if (const std::string chosen = Settings::Get("album-folder"); !chosen.empty())
    return chosen + "/";
  const std::string pictures = Application::Current()->HasWindow() ? Device::PicturesFolder() : "";
  return pictures.empty() ? Files::DataFolder() + "Phone/Album/" : pictures + "/Vessa/";
}

// No name leads out of the folder.
static std::string MakeFileName(std::string name)
{
  for (char& letter : name) {
    if (SafeName({&letter, 1}).empty() && letter != '.')
      letter = '_';
  }
  name.resize(std::min<std::size_t>(name.size(), 180));
  return SafeName(name).empty() ? "picture" : name;
}

static std::string EndingOf(std::string_view picture)
{
  return picture.starts_with("\x89PNG") ? ".png" : ".jpg";
}

void PhoneFolders::SavePicture(Ref<const Tracked> owner, const std::string& name, const std::string& bytes,
                               Done done)
{
  Files::Save(
      std::move(owner), Album() + MakeFileName(name) + EndingOf(bytes), [bytes] { return bytes; },
      Files::Previous::Drop, std::move(done));
}

static void Copy(Ref<const Tracked> owner, const std::string& path, const std::string& folder,
                 PhoneFolders::Done done)
{
  if (!Files::Exists(path))
    return PostToMain(std::move(owner), [done] { done(false); });
  const std::string name = MakeFileName(path.substr(path.rfind('/') + 1));
  Files::Save(
      std::move(owner), folder + name, [path] { return Files::Read(path); }, Files::Previous::Drop,
      std::move(done));
}

void PhoneFolders::CopyToAlbum(Ref<const Tracked> owner, const std::string& path, Done done)
{
  Copy(std::move(owner), path, Album(), std::move(done));
}

void PhoneFolders::Share(Ref<const Tracked> owner, const std::string& path, Done done)
{
  Copy(std::move(owner), path, Files::DataFolder() + "Phone/Shares/", std::move(done));
}

}  // namespace vessa
