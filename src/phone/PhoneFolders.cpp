#include "phone/PhoneFolders.h"

#include <mutex>

#include "engine/app/Application.h"
#include "engine/app/Device.h"
#include "engine/base/Pool.h"
#include "engine/base/Utf8.h"
#include "engine/files/Files.h"
#include "engine/files/Settings.h"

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

// Returns the index at which the file extension begins, or the length of the name if there is none.
static std::size_t FindEnding(const std::string& name)
{
  constexpr std::size_t longest = 10;
  const std::size_t dot = std::min(name.rfind('.'), name.size());
  return name.size() - dot <= longest ? dot : name.size();
}

std::string PhoneFolders::MakeFileName(const std::string& wanted)
{
  std::string name = utf8::Mend(wanted);
  for (char& letter : name) {
    if (SafeName({&letter, 1}).empty() && letter != '.')
      letter = '_';
  }
  constexpr std::size_t longest = 180;  // maximum length in bytes, without the number of AddNumber()
  if (name.size() > longest) {
    const std::size_t ending = FindEnding(name);
    std::size_t end = longest - (name.size() - ending);
    while ((name[end] & 0xC0) == 0x80)  // keeps UTF-8 characters whole
      --end;
    name.erase(end, ending - end);
  }
  return SafeName(name).empty() ? "picture" : name;
}

// Makes a name such as "cat (2).png".
static std::string AddNumber(const std::string& name, int number)
{
  const std::size_t ending = FindEnding(name);
  return number == 1 ? name
                     : name.substr(0, ending) + " (" + std::to_string(number) + ")" + name.substr(ending);
}

std::string PhoneFolders::FindPlace(const std::string& folder, const std::string& name,
                                    const std::string& bytes)
{
  std::string path = folder + name;
  for (int number = 2; Files::Exists(path) && Files::Read(path) != bytes; ++number)
    path = folder + AddNumber(name, number);
  return path;
}

void PhoneFolders::Add(Ref<const Tracked> owner, const std::string& folder, const std::string& name,
                       std::function<std::string()> make, Done done)
{
  Pool::Run([=, owner = std::move(owner), name = MakeFileName(name)] {
    std::string bytes = make();
    if (bytes.empty())
      return PostToMain(owner, [done] { done(false); });
    static std::mutex choosing;  // prevents two threads from choosing the same name
    const std::lock_guard lock(choosing);
    const std::string path = FindPlace(folder, name, bytes);
    Files::Save(
        owner, path, [bytes = std::move(bytes)] { return bytes; }, Files::Previous::Drop, done);
  });
}

}  // namespace vessa
