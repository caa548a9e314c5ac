#include "data/DataHelper.h"
#include "data/FileHelper.h"
#include "data/PlayerDataProxy.h"
#include "framework/events/Paint.h"
#include "paint/PaintController.h"

namespace vessa {

void PaintController::RestorePicSaveData()
{
  const auto saved = FileHelper::LoadPicSaveData(m_picNameID);
  if (!saved)
    return;
  for (const StepInfo& step : saved->record.steps) {
    Room* const room = m_data->GetRoom(step.roomID);
    if (room)
      PaintRooms({room}, {room, step.x, step.y, PaintCheckResult::Result::Success},
                 {.checkRuntimeData = true, .record = true});
  }
}

void PaintController::WriteRecord()
{
  if (PlayerDataProxy* const player = PlayerDataProxy::Get())
    player->AddBegunPic(m_picNameID, m_runtimeData->CalculateTotalPaintProgress());
  FileHelper::SavePicData({.picNameID = m_picNameID,
                           .timestamp = std::to_string(DataHelper::GetTimeStamp()),
                           .record = {m_steps}});
}

void PaintController::SaveRecordData()
{
  if (GetCurrentPaintTextureData())
    WriteRecord();
}

void PaintController::CheckSave()
{
  if (GetCurrentPaintTextureData())
    SavePicData(false);
}

namespace {

// Lines over colours over white, as the picture is shown.
class Composer {
public:
  Composer(const PaintTextureData& data, const Pixels& paint, const Pixels* original)
      : m_width(data.GetWidth()),
        m_paint(original ? paint.bytes.data() : paint.bytes.data() + 3),
        m_paintStep(original ? 1 : 4),
        m_colors(original ? original->bytes.data() : paint.bytes.data()),
        m_lineColors(data.lineTextureColors ? data.lineTextureColors->bytes.data() : nullptr),
        m_lines(data.gridData->lineFactors.data()),
        m_lineColor(data.useCustomLineColor ? data.customLineColor : Color32(0, 0, 0))
  {
  }

  Color32 Average(const RectInt& box) const
  {
    int sum[3] = {};
    for (int y = box.y; y < box.y + box.height; ++y) {
      for (int i = y * m_width + box.x; i < y * m_width + box.x + box.width; ++i)
        Add(i, sum);
    }
    const int count = box.width * box.height;
    return Color32(sum[0] / count, sum[1] / count, sum[2] / count);
  }

private:
  void Add(int i, int (&sum)[3]) const
  {
    const int share = m_paint[i * m_paintStep], strength = m_lines[i];
    const std::uint8_t* const color = m_colors + i * 4;
    if (strength == 0 && share == 255) {  // most pixels
      for (int c = 0; c < 3; ++c)
        sum[c] += color[c];
      return;
    }
    const std::uint8_t own[] = {m_lineColor.r, m_lineColor.g, m_lineColor.b};
    const std::uint8_t* const line = m_lineColors ? m_lineColors + i * 4 : own;
    for (int c = 0; c < 3; ++c) {
      const int below = 255 + (color[c] - 255) * share / 255;
      sum[c] += below + (line[c] - below) * strength / 255;
    }
  }

  const int m_width;
  const std::uint8_t* const m_paint;  // how far each pixel is painted
  const int m_paintStep;
  const std::uint8_t* const m_colors;
  const std::uint8_t* const m_lineColors;
  const std::uint8_t* const m_lines;
  const Color32 m_lineColor;
};

}  // namespace

Pixels PaintController::ComposeThumbnail(Vec2Int size) const
{
  const Composer composer(*m_data, *m_processor.GetPaintTexture()->GetPixels(),
                          m_data->useOriginalPicColors ? m_data->originalColorTex->GetPixels() : nullptr);
  Pixels thumbnail(size.x, size.y);
  auto* pixel = reinterpret_cast<Color32*>(thumbnail.bytes.data());
  for (int y = 0; y < size.y; ++y) {
    const int bottom = y * m_data->GetHeight() / size.y, top = (y + 1) * m_data->GetHeight() / size.y;
    for (int x = 0; x < size.x; ++x) {
      const int left = x * m_data->GetWidth() / size.x, right = (x + 1) * m_data->GetWidth() / size.x;
      *pixel++ = composer.Average({left, bottom, std::max(right - left, 1), std::max(top - bottom, 1)});
    }
  }
  return thumbnail;
}

void PaintController::SavePicData(bool forceSave)
{
  const bool hasNews = m_runtimeData->HasPaintedRoom() && m_isPaintDirty && m_saveDataDirty;
  if (!m_processor.GetPaintTexture() || (!forceSave && !hasNews))
    return;
  const bool isWallpaper = m_sizeType == PaintSizeType::Wallpaper;
  const PicAspectType aspect = isWallpaper ? PicAspectType::Wallpaper : PicAspectType::Normal;
  const Pixels high = ComposeThumbnail(isWallpaper ? Vec2Int{700, 1400} : Vec2Int{1024, 1024});
  const Vec2Int lowSize = isWallpaper ? Vec2Int{350, 700} : Vec2Int{400, 400};
  FileHelper::SavePaintedTexture(m_picNameID, PicTextureType::Paint_Low, aspect,
                                 Resize(high, lowSize.x, lowSize.y));
  FileHelper::SavePaintedTexture(m_picNameID, PicTextureType::Paint_High, aspect, high);
  WriteRecord();
  m_saveDataDirty = false;

  const auto* const listener = GetSide<IPaintListener>();
  const auto* const hint = GetSide<IPaintHint>();
  GameResponse::Paint::onSavePaintedData.Raise(
      {.picNameID = m_picNameID,
       .isFinishPaint = m_state == State::Finished,
       .totalPaintTime = listener ? listener->GetTotalPaintTime() : 0,
       .totalUseHintCount = hint ? hint->GetUseHintCount() : 0,
       .totalUseBucketCount = hint ? hint->GetUseBucketCount() : 0,
       .runtimeData = m_runtimeData});
  GameResponse::Paint::onAfterSavePaintedData.Raise({});
}

}  // namespace vessa
