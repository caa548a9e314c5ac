#include <gtest/gtest.h>

#include <cmath>
#include <filesystem>
#include <pugixml.hpp>
#include <set>
#include <sstream>

#include "engine/base/Math.h"

using namespace engine;

namespace {

// Luminance and contrast are defined as in the Web Content Accessibility Guidelines (WCAG).
float Luminance(const Color& color)
{
  const auto linear = [](float c) {
    return c <= 0.04045f ? c / 12.92f : std::pow((c + 0.055f) / 1.055f, 2.4f);
  };
  return 0.2126f * linear(color.r) + 0.7152f * linear(color.g) + 0.0722f * linear(color.b);
}

float Contrast(const Color& a, const Color& b)
{
  const float first = Luminance(a), second = Luminance(b);
  return (std::max(first, second) + 0.05f) / (std::min(first, second) + 0.05f);
}

Color GetColor(const pugi::xml_node& styles, const std::string& name, const char* skin)
{
  Color color;
  const pugi::xml_node entry = styles.find_child_by_attribute("color", "name", name.c_str());
  EXPECT_TRUE(FromText(entry.attribute(skin).as_string(), color)) << name << ", " << skin;
  return color;
}

// Collects colours and sizes that templates set directly instead of using a style.
struct Bypasses : pugi::xml_tree_walker {
  bool for_each(pugi::xml_node& node) override
  {
    for (const pugi::xml_attribute& attribute : node.attributes()) {
      const std::string name = attribute.name(), value = attribute.value();
      Color color;
      // fully transparent colours need no style, since nothing of them is visible
      const bool isColor = FromText(value, color) && color.a > 0;
      const bool isMeasure = name == "radius" || (name == "size" && node.name() == std::string("Text"));
      if (isColor || (isMeasure && !value.starts_with('@') && value != "0"))
        found += " " + name + "=" + value;
    }
    return true;
  }
  std::string found;
};

}  // namespace

TEST(Styles, HaveUniqueNamesAndReadableContrast)
{
  pugi::xml_document file;
  ASSERT_TRUE(file.load_file("assets/styles.xml"));
  const pugi::xml_node styles = file.child("styles");
  std::set<std::string> names;
  int checked = 0;
  for (const pugi::xml_node& entry : styles) {
    const std::string name = entry.attribute("name").as_string();
    EXPECT_TRUE(names.insert(name).second) << name << " stands there twice";
    std::istringstream surfaces(entry.attribute("on").as_string());
    for (std::string surface; surfaces >> surface; ++checked) {
      for (const char* skin : {"light", "dark"}) {
        EXPECT_GE(Contrast(GetColor(styles, name, skin), GetColor(styles, surface, skin)), 4.5f)
            << name << " on " << surface << ", " << skin;
      }
    }
  }
  EXPECT_GT(checked, 10);
}

TEST(Styles, TemplatesUseNamedColoursAndSizesOnly)
{
  int templates = 0;
  for (const char* folder : {"assets/ui", "assets/scenes"}) {
    for (const auto& entry : std::filesystem::recursive_directory_iterator(folder)) {
      if (entry.path().extension() != ".xml")
        continue;
      pugi::xml_document file;
      ASSERT_TRUE(file.load_file(entry.path().c_str())) << entry.path();
      Bypasses bypasses;
      file.traverse(bypasses);
      EXPECT_EQ(bypasses.found, "") << entry.path();
      ++templates;
    }
  }
  EXPECT_GT(templates, 0);
}
