#include "engine/drawing/Styles.h"

#include <map>
#include <pugixml.hpp>
#include <sstream>

#include "engine/base/Log.h"
#include "engine/base/PerRun.h"
#include "engine/drawing/Resources.h"

namespace engine {

namespace {

// The entries of styles.xml.
struct Lists {
  Lists();

  struct SkinnedColor {
    Color light, dark;
    Color now;
  };
  std::map<std::string, SkinnedColor, std::less<>> colors;
  float darkness = 0;
  unsigned colorVersion = 1;
  std::map<std::string, TextStyle, std::less<>> texts;
  std::map<std::string, FontStyle, std::less<>> fonts;
  std::string commonFont;
  std::map<std::string, std::string, std::less<>> values;
};

PerRun<Lists> lists;

Lists::Lists()
{
  pugi::xml_document file;
  const auto text = Resources::ReadBytes("styles.xml");
  if (!text || !file.load_buffer(text->data(), text->size()))
    Log::Error("styles.xml, the list of colours and fonts, can't be read");
  for (const auto entry : file.child("styles")) {
    const std::string_view kind = entry.name();
    const std::string name = entry.attribute("name").value();
    if (kind == "color") {
      Color light, dark;
      FromText(values[name + ":light"] = entry.attribute("light").value(), light);
      FromText(values[name + ":dark"] = entry.attribute("dark").value(), dark);
      if (light == dark)
        values[name] = values[name + ":light"];
      colors[name] = {light, dark, light};
      colors[name + ":light"] = {light, light, light};
      colors[name + ":dark"] = {dark, dark, dark};
    } else if (kind == "text") {
      const TextStyle normal;
      texts[name] = {entry.attribute("font").as_string(normal.font.c_str()),
                     entry.attribute("size").as_float(normal.size),
                     entry.attribute("lineSpacing").as_float(normal.lineSpacing)};
      values[name] = name;
    } else if (kind == "font") {
      std::istringstream files(entry.attribute("files").value());
      fonts[name] = {{std::istream_iterator<std::string>(files), {}}, entry.attribute("bold").value()};
      commonFont = commonFont.empty() ? name : commonFont;
      values[name] = name;
    } else if (kind == "number") {
      values[name] = entry.attribute("value").value();
    }
  }
}

template <class Map>
const typename Map::mapped_type& Find(const Map& map, std::string_view name)
{
  static const typename Map::mapped_type none{};
  const auto found = map.find(name);
  if (found != map.end())
    return found->second;
  Log::Error("styles.xml has no '" + std::string(name) + "' of the requested kind");
  return none;
}

}  // namespace

Color Styles::GetColor(std::string_view name)
{
  return Find(lists->colors, name).now;
}

const Color* Styles::FindColor(std::string_view name)
{
  const auto found = lists->colors.find(name);
  return found == lists->colors.end() ? nullptr : &found->second.now;
}

bool FromText(std::string_view text, StyleColor& color)
{
  if (!text.starts_with('@')) {
    Color own;
    if (!FromText(text, own))
      return false;
    color = own;
    return true;
  }
  const Color* const named = Styles::FindColor(text.substr(1));
  if (named)
    color = StyleColor(named);
  return named != nullptr;
}

void Styles::SetDarkness(float darkness)
{
  lists->darkness = darkness;
  ++lists->colorVersion;
  for (auto& [name, color] : lists->colors)
    color.now = Lerp(color.light, color.dark, darkness);
}

float Styles::GetDarkness()
{
  return lists->darkness;
}

unsigned Styles::GetColorVersion()
{
  return lists->colorVersion;
}

const TextStyle& Styles::GetText(std::string_view name)
{
  return Find(lists->texts, name);
}

const TextStyle* Styles::FindText(std::string_view name)
{
  const auto found = lists->texts.find(name);
  return found == lists->texts.end() ? nullptr : &found->second;
}

const FontStyle& Styles::GetFont(std::string_view name)
{
  const auto found = lists->fonts.find(name);
  return found == lists->fonts.end() ? lists->fonts[lists->commonFont] : found->second;
}

bool Styles::Has(std::string_view name)
{
  return lists->values.contains(name);
}

std::string Styles::GetValue(std::string_view name)
{
  const auto found = lists->values.find(name);
  return found == lists->values.end() ? "" : found->second;
}

}  // namespace engine
