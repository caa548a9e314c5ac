/*
 * Computes the pixels of a picture's paint texture, then edits single rooms of it and of the mask.
 * Create builds the starting pixels in a background job and wraps them in textures when the result
 * arrives; until then FillRoom and SetMask do nothing. After that they write straight into the
 * textures' pixels and pass the room's box to NoteChange. Paint replays steps into pixels of its
 * own, without touching the members.
 */
#include "paint/PaintProcessor.h"

#include <cstring>

#include "engine/base/Pool.h"

namespace vessa {

namespace {

// The run counts pixels, not bytes, so the bytes are cast to Color32 before the index is added.
// Alpha8 takes just the colour's alpha. The two-byte mask fits neither branch; SetMask writes it
// itself.
void Fill(Pixels& pixels, PixelRun run, Color32 color)
{
  if (pixels.format == PixelFormat::Alpha8) {
    std::memset(&pixels.bytes[run.index], color.a, run.size);
    return;
  }
  auto* const first = reinterpret_cast<Color32*>(pixels.bytes.data()) + run.index;
  std::fill_n(first, run.size, color);
}

void Fill(Pixels& pixels, const Room& room, bool includeOutline, Color32 color)
{
  room.ForEachRun(includeOutline, [&](PixelRun run) { Fill(pixels, run, color); });
}

// lineFactorDiff is a tolerance: with 10, factors from 245 up count as a line.
bool IsLine(const PaintTextureData& data, int index)
{
  return data.gridData->lineFactors[index] >= 255 - data.lineFactorDiff;
}

// Returns the initial mask of painted pixels for a picture with original colours. Invalid rooms count as
// painted. So do lines, unless they are painted together with their rooms.
Pixels MakeInitialMarks(const PaintTextureData& data)
{
  Pixels pixels(data.GetWidth(), data.GetHeight(), PixelFormat::Alpha8);
  const Color32 painted;
  if (!data.isExtrudeRoomOutline) {
    for (int i = 0; i < data.gridData->GetLength(); ++i)
      pixels.bytes[i] = IsLine(data, i) ? 255 : 0;
  }
  for (const RoomPtr& room : data.rooms) {
    if (!room->isValid)
      Fill(pixels, *room, false, painted);
  }
  return pixels;
}

Color32 WithAlpha(Color32 color, std::uint8_t alpha)
{
  color.a = alpha;
  return color;
}

// Works in layers, so the order matters: line colours first, then the alpha of each pixel, then
// the rooms, which overwrite what lies inside them.
Pixels MakeInitialColors(const PaintTextureData& data)
{
  Pixels pixels(data.GetWidth(), data.GetHeight());
  auto* const colors = reinterpret_cast<Color32*>(pixels.bytes.data());
  const int length = data.gridData->GetLength();

  // Pixels under the lines get the lines' colour, so that no light seam shows at their edges.
  if (data.useOriginalLineTexColors)
    std::memcpy(colors, data.lineTextureColors->bytes.data(), pixels.bytes.size());
  else if (data.useCustomLineColor)
    std::fill_n(colors, length, data.customLineColor);
  const bool hasLineColor = data.useOriginalLineTexColors || data.useCustomLineColor;
  // Line pixels become opaque, and black if no line colour was given. If lines are painted
  // together with their rooms, they start at alpha 0 like the rest and appear when a room is
  // filled with its outline.
  for (int i = 0; i < length; ++i) {
    if (data.isExtrudeRoomOutline || !IsLine(data, i))
      colors[i].a = 0;
    else
      colors[i] = hasLineColor ? WithAlpha(colors[i], 255) : Color32(0, 0, 0);
  }

  for (const RoomPtr& room : data.rooms) {
    if (!room->isValid) {
      room->ForEachRun(false, [&](PixelRun run) {
        for (int i = run.index; i < run.index + run.size; ++i)
          colors[i] = hasLineColor ? WithAlpha(colors[i], 255) : Color32(0, 0, 0);
      });
    } else if (room->CanPaint()) {
      // The outline is left out here, so the line colour under the room's edge survives. Sub-rooms
      // follow, so their colour wins where they overlap the room.
      Fill(pixels, *room, false, WithAlpha(room->color, 0));
      for (const RoomPtr& subRoom : room->subRooms)
        Fill(pixels, *subRoom, true, WithAlpha(subRoom->color, 0));
    }
  }
  return pixels;
}

Pixels MakeInitialPixels(const PaintTextureData& data)
{
  return data.useOriginalPicColors ? MakeInitialMarks(data) : MakeInitialColors(data);
}

}  // namespace

Pixels PaintProcessor::Paint(const PaintTextureData& data, const std::vector<StepInfo>& steps)
{
  Pixels pixels = MakeInitialPixels(data);
  for (const StepInfo& step : steps) {
    const Room* const room = data.GetRoom(step.roomID);
    if (!room)
      continue;
    Fill(pixels, *room, true, room->color);
    for (const RoomPtr& subRoom : data.useOriginalPicColors ? std::vector<RoomPtr>() : room->subRooms)
      Fill(pixels, *subRoom, true, subRoom->color);
  }
  return pixels;
}

void PaintProcessor::Create(PaintTextureDataPtr data, std::function<void()> onFinish, bool hasMask)
{
  // Must run before the callback below captures m_creation. If a new object gets two calls in a
  // row, the first captures 1 and the second 2; the first result then finds 2 and is dropped.
  Reset();
  m_data = data;
  Pool::Run(
      this,
      [data, hasMask] {
        return std::pair(
            MakeInitialPixels(*data),
            hasMask ? Pixels(data->GetWidth(), data->GetHeight(), PixelFormat::Pair8) : Pixels());
      },
      [this, onFinish = std::move(onFinish), creation = m_creation, hasMask](std::pair<Pixels, Pixels> made) {
        if (creation != m_creation)
          return;
        m_paintTex = std::make_shared<Texture>(std::move(made.first));
        m_paintTex->UploadSoon();
        if (hasMask) {
          // Nearest filtering is needed because one byte packs two channels. Averaging 0x0f and
          // 0xf0 would give 0x7f, which neither pixel holds.
          m_specialMaskTex = std::make_shared<Texture>(std::move(made.second),
                                                       TextureOptions{.filter = TextureFilter::Nearest});
          m_specialMaskTex->UploadSoon();
        }
        onFinish();
      });
}

void PaintProcessor::Reset()
{
  ++m_creation;
  m_data = nullptr;
  m_paintTex = m_specialMaskTex = nullptr;
  m_isHighlight = false;
  m_highlightGroupID = -1;
  m_changed = {};
}

bool PaintProcessor::IsUploaded() const
{
  return m_paintTex && m_paintTex->IsUploaded() && (!m_specialMaskTex || m_specialMaskTex->IsUploaded());
}

// m_changed gathers the boxes of both textures until TakeChanges empties it.
void PaintProcessor::NoteChange(Texture& texture, const RectInt& box)
{
  texture.MarkChanged(box);
  m_changed = m_changed.Union(box);
}

void PaintProcessor::FillRoom(const Room& room, Color32 color)
{
  if (!m_paintTex)
    return;
  Fill(*m_paintTex->GetPixels(), room, true, color);
  NoteChange(*m_paintTex, room.bounds.Box());
}

void PaintProcessor::PaintRoom(const Room& room)
{
  FillRoom(room, room.color);
  if (!m_data || m_data->useOriginalPicColors)
    return;
  for (const RoomPtr& subRoom : room.subRooms)
    FillRoom(*subRoom, subRoom->color);
}

// A mask pixel has two bytes with two channels each, high bits first: B and A, then R and G.
void PaintProcessor::SetMask(const Room& room, ColorChannel channel, std::uint8_t value)
{
  if (!m_specialMaskTex)
    return;
  const bool isHigh = channel == ColorChannel::R || channel == ColorChannel::B;
  const int byte = channel == ColorChannel::R || channel == ColorChannel::G ? 1 : 0;
  // Selects the bits of the byte's other channel, which must survive. R with value 15 on a byte
  // 0x0a keeps 0x0a and adds 0xf0, giving 0xfa. Just the low four bits of value count, so 255 is
  // stored as 15.
  const std::uint8_t kept = isHigh ? 0x0f : 0xf0;
  const std::uint8_t bits = isHigh ? value << 4 : value & 0x0f;
  std::uint8_t* const mask = m_specialMaskTex->GetPixels()->bytes.data();
  room.ForEachRun(true, [&](PixelRun run) {
    for (std::uint8_t* pixel = mask + run.index * 2 + byte; run.size > 0; --run.size, pixel += 2)
      *pixel = (*pixel & kept) | bits;
  });
  NoteChange(*m_specialMaskTex, room.bounds.Box());
}

// Leaves sub-rooms alone, unlike PaintRoom, so the caller must pass each one itself. The colour is
// final at once; the mask is what lets it appear gradually.
void PaintProcessor::PaintRoomAndPaintMaskWithChannel(const Room& room, std::uint8_t maskValue,
                                                      ColorChannel channel)
{
  FillRoom(room, room.color);
  SetMask(room, channel, maskValue);
}

void PaintProcessor::ClearRoomMaskWithChannel(const Room& room, ColorChannel channel)
{
  SetMask(room, channel, 0);
}

// Replaces the pixels but keeps the texture object, so pointers handed out earlier stay valid. The
// mask isn't touched.
void PaintProcessor::RestartToInitialColor()
{
  if (!m_data || !m_paintTex)
    return;
  *m_paintTex->GetPixels() = MakeInitialPixels(*m_data);
  NoteChange(*m_paintTex, {0, 0, m_paintTex->GetWidth(), m_paintTex->GetHeight()});
}

void PaintProcessor::SetHighlight(int groupID, std::uint8_t value)
{
  const RoomGroup* const group = m_data ? m_data->GetRoomGroup(groupID) : nullptr;
  for (const RoomPtr& room : group ? group->rooms : std::vector<RoomPtr>())
    SetMask(*room, ColorChannel::R, value);
}

void PaintProcessor::ShowHighlightRoomGroup(int groupID)
{
  if (m_isHighlight && m_highlightGroupID == groupID)
    return;
  // The groups share channel R, so the old group's bits must go before the new ones are set.
  HideHighlightRoomGroup();
  SetHighlight(groupID, 0xf);
  m_isHighlight = true;
  m_highlightGroupID = groupID;
}

void PaintProcessor::HideHighlightRoomGroup()
{
  if (std::exchange(m_isHighlight, false))
    SetHighlight(m_highlightGroupID, 0);
}

}  // namespace vessa
