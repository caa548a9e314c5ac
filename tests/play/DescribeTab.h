#pragma once

#include <algorithm>
#include <regex>
#include <set>
#include <sstream>
#include <string>
#include <vector>

#include "engine/app/Application.h"
#include "engine/kit/PlaceOnScreen.h"
#include "engine/widgets/Text.h"
#include "engine/widgets/TextureImage.h"
#include "gallery/banners/TopBanner.h"

namespace vessa {

// Returns a description of the visible main window: one line for each text, picture and other graphic,
// sorted. Countdowns are replaced by "TIME". All banners are included, whichever is in front.
inline std::string DescribeTab(const Application& app)
{
  std::vector<std::string> lines;
  const Rect screen{0, 0, Application::GetScreenSize().x, Application::GetScreenSize().y};
  const auto visit = [&](const auto& self, const SceneObject& object, bool isInStrip) -> void {
    if (!object.IsActive())
      return;
    isInStrip |= object.Get<TopBanner>() != nullptr;
    const bool isSeen = isInStrip || screen.Contains(PlaceOnScreen(object).Center());
    if (const auto* const text = object.Get<Text>(); text && isSeen && !text->GetText().empty())
      lines.push_back(object.name + " \"" +
                      std::regex_replace(text->GetText(), std::regex("\\d+:\\d+(:\\d+)?"), "TIME") + "\"");
    else if (const auto* const picture = object.Get<TextureImage>(); picture && isSeen)
      lines.push_back(object.name + (picture->GetTexture() ? " is there" : " is empty"));
    else if (object.Get<Graphic>() && isSeen)
      lines.push_back(object.name);
    for (const auto& child : object.GetChildren())
      self(self, *child, isInStrip);
  };
  visit(visit, *app.Find("GameMainWindow"), false);
  std::ranges::sort(lines);
  std::string all;
  for (const std::string& line : lines)
    all += line + "\n";
  return all;
}

// Returns the lines that only one of the two descriptions contains, or "" if they are equal.
inline std::string CompareLines(const std::string& expected, const std::string& seen)
{
  std::multiset<std::string> missing, further;
  std::istringstream a(expected), b(seen);
  for (std::string line; std::getline(a, line);)
    missing.insert(line);
  for (std::string line; std::getline(b, line);) {
    if (const auto found = missing.find(line); found != missing.end())
      missing.erase(found);
    else
      further.insert(line);
  }
  std::string all;
  for (const std::string& line : missing)
    all += "- " + line + "\n";
  for (const std::string& line : further)
    all += "+ " + line + "\n";
  return all;
}

}  // namespace vessa
