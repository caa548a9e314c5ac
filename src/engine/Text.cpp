#include "engine/Text.h"

namespace engine {

struct Text::Lines {
  std::vector<Rect> boxes;
};

void Text::OnCreated() {}

void Text::SetText(std::string text)
{
  m_text = std::move(text);
  MarkChanged();
}

void Text::SetStyle(const std::string& style)
{
  m_style = style;
  MarkChanged();
}

void Text::SetFont(std::shared_ptr<Font> font)
{
  m_fontInUse = std::move(font);
  MarkChanged();
}

void Text::SetSize(float size)
{
  m_size = size;
  MarkChanged();
}

float Text::GetShownSize()
{
  return m_size;
}

void Text::SetAlign(Align align)
{
  m_align = align;
  MarkChanged();
}

void Text::SetWraps(bool wraps)
{
  m_wraps = wraps;
  MarkChanged();
}

void Text::SetBestFit(float minSize, float maxSize)
{
  m_minSize = minSize;
  m_maxSize = maxSize;
  MarkChanged();
}

const Text::Lines& Text::Solve()
{
  if (!m_lines)
    m_lines = std::make_shared<Lines>();
  return *m_lines;
}

Vec2 Text::GetPreferredSize(float width)
{
  return {width, m_size * m_lineSpacing};
}

int Text::CountLines()
{
  return 1;
}

bool Text::IsCut()
{
  return false;
}

const std::vector<Rect>& Text::GetBoxes()
{
  return Solve().boxes;
}

std::vector<Rect> Text::GetRangeBoxes(int firstByte, int count)
{
  (void)firstByte, (void)count;
  return {};
}

void Text::MakeMesh(Mesh& mesh)
{
  (void)mesh;
}

std::shared_ptr<Texture> Text::GetTexture() const
{
  return nullptr;
}

}  // namespace engine
