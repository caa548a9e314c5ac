#include "paint/TextureProcessTask.h"

#include <algorithm>

#include "data/DataHelper.h"
#include "data/PicData.h"
#include "data/ServerConfigHelper.h"
#include "engine/base/Log.h"
#include "engine/base/PerRun.h"
#include "engine/base/Pool.h"
#include "engine/pictures/MipLevels.h"
#include "engine/pictures/Pixels.h"
#include "framework/GameStatus.h"
#include "framework/tools/ParseHelper.h"
#include "paint/BlackPictureCenter.h"

namespace vessa {

// Input of the background job.
struct TextureProcessTask::Job {
  std::shared_ptr<const ImageData> imageData;  // null: colorTex and lineTex are used instead
  std::shared_ptr<const Pixels> colorTex, lineTex;
  std::string picNameID;
  bool extrudeRoomOutline = true;
  RoomGroupSortType sortType = PaintSetting::Get().roomGroupSortType;
  int longestSide = 0;
  int roomGroupCountLimit = -1;
  bool needsColors = false;
  bool hasLevels = false;

  // These functions return early when stop is set to true.
  Made Make(const std::atomic<bool>& stop) const;
  Made MakeFromFile(const std::atomic<bool>& stop) const;
  Made MakeFromImages(const std::atomic<bool>& stop) const;
};

// Result of the background job.
struct TextureProcessTask::Made {
  std::optional<Pixels> lines;
  std::optional<Pixels> originalColors;
  // mipmaps; made on the background thread, because making them during the upload would take longer
  std::vector<Pixels> lineLevels, colorLevels;
  PaintTextureDataPtr data;  // null on failure
  PictureDamage damage;
};

TextureProcessTask::TextureProcessTask(Job job) : m_job(std::make_shared<Job>(std::move(job))) {}

TextureProcessTask::TextureProcessTask(std::shared_ptr<const ImageData> imageData, std::string picNameID,
                                       bool extrudeRoomOutline)
    : TextureProcessTask(Job{.imageData = std::move(imageData),
                             .picNameID = std::move(picNameID),
                             .extrudeRoomOutline = extrudeRoomOutline})
{
}

TextureProcessTask::TextureProcessTask(std::shared_ptr<const Pixels> colorTex,
                                       std::shared_ptr<const Pixels> lineTex, std::string picNameID)
    : TextureProcessTask(Job{
          .colorTex = std::move(colorTex), .lineTex = std::move(lineTex), .picNameID = std::move(picNameID)})
{
}

// Waiting and running tasks. Pictures that the player has opened come first and never wait for repairs.
static PerRun<std::vector<Ref<TextureProcessTask>>> queue;

void TextureProcessTask::Start(Done onComplete)
{
  m_onComplete = std::move(onComplete);
  std::erase(*queue, nullptr);
  if (m_givesWay) {
    queue->push_back(this);
    WaitForTurn(this).Start(this);
  } else {
    for (const Ref<TextureProcessTask>& task : *queue) {
      if (task->m_givesWay)
        task->StopWork();
    }
    queue->insert(queue->begin(), this);
    Process();
  }
}

bool TextureProcessTask::IsMyTurn() const
{
  std::erase_if(*queue, [](const Ref<TextureProcessTask>& task) { return !task || !task->m_onComplete; });
  return !GameStatus::isInPainting && queue->front().Get() == this;
}

Routine TextureProcessTask::WaitForTurn(Ref<TextureProcessTask> self)
{
  while (self->m_onComplete) {
    if (!self->m_stop && self->IsMyTurn())
      self->Process();
    co_yield Frames{1};
  }
}

void TextureProcessTask::Process()
{
  Job job = *m_job;
  job.longestSide = std::min(Texture::GetLongestSide(), ImageData::longestSide);
  job.roomGroupCountLimit = m_roomGroupCountLimit;
  job.needsColors = m_needsColors;
  job.hasLevels = !m_givesWay && BlackPictureCenter::IsSetMipmap();
  m_stop = std::make_shared<std::atomic<bool>>(false);
  Pool::Run(
      this, [job = std::move(job), stop = m_stop] { return job.Make(*stop); },
      [this, stop = m_stop](Made made) {
        if (!*stop)
          Finish(std::move(made));
      });
}

// Returns whether the lines cover every pixel, which means that the file is damaged.
static bool IsSolid(const Pixels& lines)
{
  const int step = BytesPerPixel(lines.format);
  for (std::size_t i = step - 1; i < lines.bytes.size(); i += step) {
    if (lines.bytes[i] != 255)
      return false;
  }
  return true;
}

static bool IsBlack(const Pixels& picture)
{
  for (std::size_t i = 0; i < picture.bytes.size(); i += 4) {
    if (picture.bytes[i] != 0 || picture.bytes[i + 1] != 0 || picture.bytes[i + 2] != 0)
      return false;
  }
  return true;
}

// Returns the grid with the strength of the lines, but without rooms.
static std::shared_ptr<GridCoreData> MakeGrid(const Pixels& lines)
{
  const auto grid = std::make_shared<GridCoreData>();
  grid->width = lines.width;
  grid->height = lines.height;
  if (lines.format == PixelFormat::Alpha8) {
    grid->lineFactors = lines.bytes;
  } else {
    grid->lineFactors.resize(grid->GetLength());
    for (int i = 0; i < grid->GetLength(); ++i)
      grid->lineFactors[i] = lines.bytes[i * 4 + 3];
  }
  return grid;
}

static void CopyLook(const ImageMetaData& metaData, PaintTextureData& data)
{
  data.useOriginalLineTexColors = metaData.useOriginLineColor != 0;
  data.useCustomLineColor = metaData.useCustomLineColor != 0;
  data.customLineColor = {std::uint8_t(metaData.customLineColor_R), std::uint8_t(metaData.customLineColor_G),
                          std::uint8_t(metaData.customLineColor_B)};
  data.colorDiff = metaData.colorDiff;
  data.lineFactorDiff = metaData.lineFactorDiff;
  data.useLineCutout = metaData.useLineCutout != 0;
  data.lineCutoutThreshold = float(metaData.lineCutoutThreshold);
  data.scaleNumWhenOver100 = float(metaData.scaleNumWhenOver100);
  data.hasDividedArea = metaData.hasDividedArea != 0;
}

auto TextureProcessTask::Job::MakeFromFile(const std::atomic<bool>& stop) const -> Made
{
  const ImageMetaData& metaData = imageData->metaData;
  const bool keepsLineColors = metaData.useOriginLineColor != 0;
  Made made;
  made.lines = DecodeImage(imageData->imageBytes, keepsLineColors ? PixelFormat::Rgba8 : PixelFormat::Alpha8,
                           longestSide);
  made.damage.lines = !made.lines || IsSolid(*made.lines);
  if (metaData.useOriginPicColor != 0 && !imageData->imageOriginalColorBytes.empty()) {
    made.originalColors = DecodeImage(imageData->imageOriginalColorBytes, PixelFormat::Rgba8, longestSide);
    made.damage.colors = !made.originalColors || IsBlack(*made.originalColors);
    if (made.damage.colors)
      made.originalColors = std::nullopt;
  }
  if (stop || made.damage.lines || (made.damage.colors && needsColors))
    return made;

  const std::shared_ptr<GridCoreData> grid = MakeGrid(*made.lines);
  const auto data = std::make_shared<PaintTextureData>();
  data->picNameID = picNameID;
  data->gridData = grid;
  const auto areas = ImageDataParser::RoomAreaDataFromBytes(imageData->roomAreaDataBytes);
  data->rooms = RoomFinder::FindRooms(metaData, areas ? &*areas : nullptr, *grid, extrudeRoomOutline, stop);
  data->roomGroups = RoomFinder::GroupRooms(metaData, data->rooms, sortType, roomGroupCountLimit);
  data->ProcessData();
  made.damage.rooms = data->roomGroups.empty();
  if (stop || made.damage.rooms)
    return made;

  CopyLook(metaData, *data);
  data->useOriginalPicColors = made.originalColors.has_value();  // false: rooms have flat colours
  if (made.originalColors)
    data->originalColors = std::make_shared<Pixels>(
        Resize(*made.originalColors, std::max(grid->width / 2, 1), std::max(grid->height / 2, 1)));
  data->isExtrudeRoomOutline = extrudeRoomOutline;
  made.data = data;
  return made;
}

static Pixels TakeAlpha(const Pixels& picture)
{
  Pixels alpha(picture.width, picture.height, PixelFormat::Alpha8);
  const int step = BytesPerPixel(picture.format);
  for (std::size_t i = 0; i < alpha.bytes.size(); ++i)
    alpha.bytes[i] = picture.bytes[i * step + step - 1];
  return alpha;
}

auto TextureProcessTask::Job::MakeFromImages(const std::atomic<bool>& stop) const -> Made
{
  constexpr int colorDiff = 2;
  Made made;
  made.lines = TakeAlpha(*lineTex);
  const std::shared_ptr<GridCoreData> grid = MakeGrid(*made.lines);
  const auto data = std::make_shared<PaintTextureData>();
  data->picNameID = picNameID;
  data->gridData = grid;
  data->rooms = RoomFinder::FindRooms(Resize(*colorTex, grid->width, grid->height), *grid, stop);
  data->roomGroups =
      RoomFinder::GroupRooms({.colorDiff = colorDiff}, data->rooms, sortType, roomGroupCountLimit);
  data->ProcessData();
  made.damage.rooms = data->roomGroups.empty();
  if (stop || made.damage.rooms)
    return made;
  data->colorDiff = colorDiff;
  data->scaleNumWhenOver100 = 0.75f;
  made.data = data;
  return made;
}

auto TextureProcessTask::Job::Make(const std::atomic<bool>& stop) const -> Made
{
  Made made = imageData ? MakeFromFile(stop) : MakeFromImages(stop);
  if (made.data && hasLevels) {
    made.lineLevels = MakeMipLevels(*made.lines);
    if (made.originalColors)
      made.colorLevels = MakeMipLevels(*made.originalColors);
  }
  return made;
}

static std::shared_ptr<Texture> MakeTexture(Pixels pixels, std::vector<Pixels> levels, bool keepPixels,
                                            bool isShown)
{
  const auto texture =
      std::make_shared<Texture>(std::move(pixels), std::move(levels),
                                TextureOptions{.filter = TextureFilter::Trilinear,
                                               .mipLevels = BlackPictureCenter::IsSetMipmap(),
                                               .keepPixels = keepPixels});
  if (isShown)
    texture->UploadSoon();
  return texture;
}

static float GetBgGrayFactor(const std::string& picNameID)
{
  const PicDataPtr picture = DataHelper::GetGenericPicData(picNameID);
  const bool isAllowed = picture && ServerConfigHelper::GetAllowUseGrayBgInPaint();
  PaintSetting::Get().ApplyBgGrayFactorConfig(isAllowed ? picture->GetBgGrayStr() : "");
  const float factor = PaintSetting::Get().bgGrayFactor;
  return factor > 0 ? std::min(factor, 1.0f) : 0;
}

// Creates the textures, then calls onComplete, which may destroy this task.
void TextureProcessTask::Finish(Made made)
{
  m_damage = made.damage;
  if (made.data) {
    made.data->bgGrayFactor = GetBgGrayFactor(made.data->picNameID);
    made.data->lineTexture = MakeTexture(std::move(*made.lines), std::move(made.lineLevels),
                                         made.data->useOriginalLineTexColors, !m_givesWay);
    if (made.data->useOriginalLineTexColors)
      made.data->lineTextureColors = made.data->lineTexture->SharePixels();
    if (made.originalColors)
      made.data->originalColorTex =
          MakeTexture(std::move(*made.originalColors), std::move(made.colorLevels), false, !m_givesWay);
  } else {
    Log::Error("The picture " + m_job->picNameID + " can't be painted");
  }
  const Done onComplete = std::exchange(m_onComplete, nullptr);
  onComplete(std::move(made.data));
}

void TextureProcessTask::ForceStop()
{
  m_onComplete = nullptr;
  StopWork();
}

void TextureProcessTask::StopWork()
{
  if (const auto stop = std::exchange(m_stop, nullptr))
    *stop = true;
}

}  // namespace vessa
