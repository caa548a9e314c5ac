#include "sdk/PhoneFolders.h"

#include <mutex>

#include "engine/Application.h"
#include "engine/Device.h"
#include "engine/Files.h"
#include "engine/Pool.h"
#include "engine/Settings.h"

namespace vessa {

std::string PhoneFolders::Album()
{
  if (const std::string chosen = Settings::Get("album-folder"); !chosen.empty())
    return chosen + "/";
  const std::string pictures = Application::Current()->HasWindow() ? Device::PicturesFolder() : "";
  return pictures.empty() ? Files::DataFolder() + "Phone/Album/" : pictures + "/Vessa/";
}

std::string PhoneFolders::Shared()
{
  return Album() + "Shared/";
}

std::string PhoneFolders::MakeFileName(std::string name)
{
  for (char& letter : name) {
    if (SafeName({&letter, 1}).empty() && letter != '.')
      letter = '_';
  }
  name.resize(std::min<std::size_t>(name.size(), 180));
  return SafeName(name).empty() ? "picture" : name;
}

// As "cat (2).png".
static std::string AddNumber(const std::string& name, int number)
{
  const std::size_t ending = std::min(name.rfind('.'), name.size());
  return number == 1 ? name
                     : name.substr(0, ending) + " (" + std::to_string(number) + ")" + name.substr(ending);
}

void PhoneFolders::Add(Ref<const Tracked> owner, const std::string& folder, const std::string& name,
                       std::function<std::string()> make, Done done)
{
  Pool::Run([=, owner = std::move(owner), name = MakeFileName(name)] {
    std::string bytes = make();
    if (bytes.empty())
      return PostToMain(owner, [done] { done(false); });
    static std::mutex choosing;  // two at a time could take the same name
    const std::lock_guard lock(choosing);
    std::string path = folder + name;
    for (int number = 2; Files::Exists(path) && Files::Read(path) != bytes; ++number)
      path = folder + AddNumber(name, number);
    Files::Save(
        owner, path, [bytes = std::move(bytes)] { return bytes; }, Files::Previous::Drop, done);
  });
}

}  // namespace vessa
