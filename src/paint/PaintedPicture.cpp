#include "paint/PaintedPicture.h"

#include "paint/PaintProcessor.h"

namespace vessa {

PaintedPicture::PaintedPicture(PaintTextureDataPtr data, std::shared_ptr<const Pixels> paint,
                               std::string note)
    : m_data(std::move(data)), m_paint(std::move(paint)), m_note(std::move(note))
{
}

PaintedPicture::PaintedPicture(PaintTextureDataPtr data, std::vector<StepInfo> steps, std::string note)
    : m_data(std::move(data)), m_steps(std::move(steps)), m_note(std::move(note))
{
}

namespace {

// Draws a painting like the shader "picture": lines on top, unpainted rooms in white or grey. Unlike the
// shader, it keeps the lines' soft edges, which thumbnails need.
class Composer {
public:
  // "paint" contains the painted colours, or only marks the painted pixels if the picture has original
  // colours.
  Composer(const PaintTextureData& data, const Pixels& paint)
      : m_width(data.GetWidth()),
        m_paint(data.originalColors ? paint.bytes.data() : paint.bytes.data() + 3),
        m_paintStep(data.originalColors ? 1 : 4),
        m_colors(data.originalColors ? *data.originalColors : paint),
        m_colorShift(data.originalColors ? 1 : 0),
        m_lineColors(data.lineTextureColors && !data.useCustomLineColor ? data.lineTextureColors->bytes.data()
                                                                        : nullptr),
        m_lines(data.gridData->lineFactors.data()),
        m_lineColor(data.useCustomLineColor ? data.customLineColor : Color32(0, 0, 0)),
        m_gray(int(data.bgGrayFactor * 256))
  {
  }

  Color32 Average(const RectInt& box) const
  {
    int sum[3] = {};
    for (int y = box.y; y < box.y + box.height; ++y) {
      const std::uint8_t* const colors = m_colors.At(0, std::min(y >> m_colorShift, m_colors.height - 1));
      for (int x = box.x; x < box.x + box.width; ++x)
        Add(y * m_width + x, colors + std::min(x >> m_colorShift, m_colors.width - 1) * 4, sum);
    }
    // Multiplying the three sums by this share is faster than dividing them.
    const unsigned share = (1u << 20) / unsigned(box.width * box.height) + 1;
    return Color32(sum[0] * share >> 20, sum[1] * share >> 20, sum[2] * share >> 20);
  }

private:
  void Add(int i, const std::uint8_t* color, int (&sum)[3]) const
  {
    const int share = m_paint[i * m_paintStep], strength = m_lines[i];
    if (strength == 0 && share == 255) {  // a painted pixel without a line, the most frequent case
      for (int c = 0; c < 3; ++c)
        sum[c] += color[c];
      return;
    }
    const std::uint8_t own[] = {m_lineColor.r, m_lineColor.g, m_lineColor.b};
    const std::uint8_t* const line = m_lineColors ? m_lineColors + i * 4 : own;
    const int gray = (color[0] * 77 + color[1] * 150 + color[2] * 29) >> 8;
    const int unpainted = 255 + ((gray - 255) * m_gray >> 8);
    for (int c = 0; c < 3; ++c) {
      const int below = unpainted + (color[c] - unpainted) * share / 255;
      sum[c] += below + (line[c] - below) * strength / 255;
    }
  }

  const int m_width;
  const std::uint8_t* const m_paint;  // how much each pixel is painted, 0 to 255
  const int m_paintStep;
  const Pixels& m_colors;
  const int m_colorShift;  // 1 if m_colors has half the picture's size, otherwise 0
  const std::uint8_t* const m_lineColors;
  const std::uint8_t* const m_lines;
  const Color32 m_lineColor;
  const int m_gray;  // contrast of unpainted rooms: 0 shows them white, 256 in the full grey of their colours
};

}  // namespace

// Splits a length into equal parts. Returns where each part starts and where the last one ends.
static std::vector<int> Split(int length, int parts)
{
  std::vector<int> starts(parts + 1);
  for (int i = 0; i <= parts; ++i)
    starts[i] = i * length / parts;
  return starts;
}

Pixels PaintedPicture::Draw(Vec2Int size) const
{
  const Pixels painted = m_paint ? Pixels() : PaintProcessor::Paint(*m_data, m_steps);
  const Composer composer(*m_data, m_paint ? *m_paint : painted);
  const std::vector<int> columns = Split(m_data->GetWidth(), size.x),
                         rows = Split(m_data->GetHeight(), size.y);
  Pixels picture(size.x, size.y);
  auto* pixel = reinterpret_cast<Color32*>(picture.bytes.data());
  for (int y = 0; y < size.y; ++y) {
    const int height = std::max(rows[y + 1] - rows[y], 1);
    for (int x = 0; x < size.x; ++x)
      *pixel++ = composer.Average({columns[x], rows[y], std::max(columns[x + 1] - columns[x], 1), height});
  }
  return picture;
}

}  // namespace vessa
