#include "engine/text/Font.h"

#include <map>
#include <stdexcept>

#include "engine/app/Device.h"
#include "engine/base/PerRun.h"
#include "engine/drawing/Styles.h"
#include "engine/scene/Scenes.h"
#include "engine/text/FontFace.h"
#include "engine/widgets/Text.h"

namespace engine {

namespace {

// The fonts that were used in this run, by name, and the language of the texts.
struct FontState {
  std::map<std::string, std::shared_ptr<Font>, std::less<>> fonts;
  std::string language = Device::Language() + "-" + Device::Country();
};
PerRun<FontState> fontState;

}  // namespace

std::shared_ptr<Font> Font::Get(std::string_view name)
{
  const auto found = fontState->fonts.find(name);
  if (found != fontState->fonts.end())
    return found->second;
  const FontStyle& style = Styles::GetFont(name);
  return fontState->fonts[std::string(name)] = std::make_shared<Font>(style.files, style.bold);
}

bool FromText(std::string_view name, std::shared_ptr<Font>& value)
{
  value = Styles::Has(name) ? Font::Get(name) : nullptr;
  return value != nullptr;
}

const std::string& Font::GetLanguage()
{
  return fontState->language;
}

void Font::SetLanguage(const std::string& code)
{
  if (std::exchange(fontState->language, code) == code)
    return;
  for (const auto& [name, font] : fontState->fonts)
    font->m_faces.assign(font->m_files.size(), nullptr);
  for (Text* text : Scenes::Root().GetAllBelow<Text>())
    text->ForgetShapes();
}

Font::Font(std::vector<std::string> files, std::string bold)
    : m_files(std::move(files)), m_faces(m_files.size()), m_bold(std::move(bold))
{
}

const FontFace* Font::GetFace(std::size_t index)
{
  if (!m_faces[index])
    m_faces[index] = FontFace::Get(m_files[index]);
  return m_faces[index];
}

const FontFace& Font::FindFace(char32_t character)
{
  for (std::size_t i = 0; i < m_files.size(); ++i) {
    const FontFace* const face = GetFace(i);
    if (face && face->GetGlyph(character))
      return *face;
  }
  return GetFirstFace();
}

const FontFace& Font::GetFirstFace()
{
  for (std::size_t i = 0; i < m_files.size(); ++i) {
    if (const FontFace* const face = GetFace(i))
      return *face;
  }
  throw std::runtime_error("None of the font files can be read");
}

std::shared_ptr<Font> Font::GetBold()
{
  return m_bold.empty() ? nullptr : Get(m_bold);
}

float Font::GetAscent()
{
  return GetFirstFace().ascent;
}

float Font::GetDescent()
{
  return GetFirstFace().descent;
}

float Font::GetAdvance(char32_t character)
{
  const FontFace& face = FindFace(character);
  return face.GetAdvance(face.GetGlyph(character));
}

}  // namespace engine
