// make_bundle NAME PATH... FILE... BUNDLE.aba
// packs the files under these paths, one for each, into a bundle that the game knows by this name.

#include "common/Maker.h"
#include "engine/Codec.h"

static void MakeBundle(const std::vector<std::string>& arguments)
{
  const std::size_t count = (arguments.size() - 2) / 2;
  std::vector<engine::Zip::Entry> entries{{"name", arguments[0]}};
  for (std::size_t i = 1; i <= count; ++i)
    entries.push_back({arguments[i], maker::ReadFile(arguments[count + i])});
  maker::WriteFile(arguments.back(), engine::Zip::Pack(entries));
}

int main(int count, char** arguments)
{
  return maker::Run("NAME PATH... FILE... BUNDLE.aba", 4, count, arguments, MakeBundle);
}
