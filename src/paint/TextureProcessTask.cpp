#include "paint/TextureProcessTask.h"

#include "engine/Application.h"
#include "engine/Clock.h"
#include "engine/Log.h"
#include "engine/Pool.h"
#include "paint/BlackPictureCenter.h"

namespace vessa {

static constexpr double longestWaitForGrid = 5;

static PerRun<Ref<TextureProcessTask>> yielding;  // works now, and gives way

// What the worker needs, and the sign by which it ends early.
struct TextureProcessTask::Job {
  std::shared_ptr<const ImageData> imageData;  // null: these two are there
  std::shared_ptr<const Pixels> colorTex, lineTex;
  std::string picNameID;
  bool extrudeRoomOutline = true;
  std::shared_ptr<GridCoreData> grid = std::make_shared<GridCoreData>();
  RoomGroupSortType sortType{};
  int longestSide = 0;
  int roomGroupCountLimit = -1;
  bool needsColors = false;
  std::atomic<bool> stop = false;

  Made Make() const;
  Made MakeFromFile() const;
  Made MakeFromImages() const;
  std::shared_ptr<Job> Renew() const;
};

struct TextureProcessTask::Made {
  std::optional<Pixels> lines;
  std::optional<Pixels> originalColors;
  PaintTextureDataPtr data;  // null: it failed
  PictureDamage damage;
};

TextureProcessTask::TextureProcessTask(std::shared_ptr<Job> job) : m_job(std::move(job))
{
  m_job->sortType = PaintSetting::Get().roomGroupSortType;
}

TextureProcessTask::TextureProcessTask(std::shared_ptr<const ImageData> imageData, std::string picNameID,
                                       bool extrudeRoomOutline)
    : TextureProcessTask(std::make_shared<Job>())
{
  m_job->imageData = std::move(imageData);
  m_job->picNameID = std::move(picNameID);
  m_job->extrudeRoomOutline = extrudeRoomOutline;
}

TextureProcessTask::TextureProcessTask(std::shared_ptr<const Pixels> colorTex,
                                       std::shared_ptr<const Pixels> lineTex, std::string picNameID)
    : TextureProcessTask(std::make_shared<Job>())
{
  m_job->colorTex = std::move(colorTex);
  m_job->lineTex = std::move(lineTex);
  m_job->picNameID = std::move(picNameID);
}

void TextureProcessTask::Start(Done onComplete)
{
  m_onComplete = std::move(onComplete);
  WaitForGrid(this).Start(this);
}

Routine TextureProcessTask::WaitForGrid(Ref<TextureProcessTask> self)
{
  const double start = Clock::RealTime();
  while (self->IsGridTaken() && (self->m_givesWay || Clock::RealTime() - start < longestWaitForGrid)) {
    if (!self->m_givesWay)
      self->TakeGrid();
    co_yield Frames{1};
  }
  if (self->m_job->stop)
    co_return;
  if (self->IsGridTaken())
    Log::Error("The last picture was not closed when " + self->m_job->picNameID + " was opened");
  self->Process();
}

bool TextureProcessTask::IsGridTaken() const
{
  return GridCoreData::current && GridCoreData::current != m_job->grid;
}

// From one that gives way. It waits again, behind this one.
void TextureProcessTask::TakeGrid()
{
  const Ref<TextureProcessTask> other = std::exchange(*yielding, {});
  if (!other || GridCoreData::current != other->m_job->grid)
    return;
  const std::shared_ptr<Job> job = std::exchange(other->m_job, other->m_job->Renew());
  job->stop = true;
  GridCoreData::current = m_job->grid;
  WaitForGrid(other).Start(other.Get());
}

auto TextureProcessTask::Job::Renew() const -> std::shared_ptr<Job>
{
  const auto job = std::make_shared<Job>();
  job->imageData = imageData;
  job->colorTex = colorTex;
  job->lineTex = lineTex;
  job->picNameID = picNameID;
  job->extrudeRoomOutline = extrudeRoomOutline;
  job->sortType = sortType;
  return job;
}

void TextureProcessTask::Process()
{
  GridCoreData::current = m_job->grid;
  if (m_givesWay)
    *yielding = this;
  m_job->longestSide = Texture::GetLongestSide();
  m_job->roomGroupCountLimit = m_roomGroupCountLimit;
  m_job->needsColors = m_needsColors;
  Pool::Run(
      this, [job = m_job] { return job->Make(); },
      [this, job = m_job](Made made) {
        if (job == m_job)
          Finish(std::move(made));
      });
}

// They look no further than to the first pixel that is something else.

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

auto TextureProcessTask::Job::MakeFromFile() const -> Made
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
  grid->width = made.lines->width;
  grid->height = made.lines->height;
  if (keepsLineColors) {
    grid->lineFactors.resize(grid->GetLength());
    for (int i = 0; i < grid->GetLength(); ++i)
      grid->lineFactors[i] = made.lines->bytes[i * 4 + 3];
  } else {
    grid->lineFactors = made.lines->bytes;
  }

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

  data->useOriginalLineTexColors = keepsLineColors;
  data->useCustomLineColor = metaData.useCustomLineColor != 0;
  data->customLineColor = {std::uint8_t(metaData.customLineColor_R), std::uint8_t(metaData.customLineColor_G),
                           std::uint8_t(metaData.customLineColor_B)};
  data->useOriginalPicColors = made.originalColors.has_value();  // without them the rooms' own colours serve
  if (made.originalColors)
    data->originalColors =
        std::make_shared<Pixels>(Resize(*made.originalColors, grid->width / 2, grid->height / 2));
  data->colorDiff = metaData.colorDiff;
  data->lineFactorDiff = metaData.lineFactorDiff;
  data->useLineCutout = metaData.useLineCutout != 0;
  data->lineCutoutThreshold = float(metaData.lineCutoutThreshold);
  data->scaleNumWhenOver100 = float(metaData.scaleNumWhenOver100);
  data->hasDividedArea = metaData.hasDividedArea != 0;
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

auto TextureProcessTask::Job::MakeFromImages() const -> Made
{
  constexpr int colorDiff = 2;
  Made made;
  made.lines = TakeAlpha(*lineTex);
  grid->width = lineTex->width;
  grid->height = lineTex->height;
  grid->lineFactors = made.lines->bytes;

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

auto TextureProcessTask::Job::Make() const -> Made
{
  return imageData ? MakeFromFile() : MakeFromImages();
}

static std::shared_ptr<Texture> MakeTexture(Pixels pixels, bool keepPixels)
{
  const auto texture = std::make_shared<Texture>(
      std::move(pixels), TextureOptions{.filter = TextureFilter::Trilinear,
                                        .mipLevels = BlackPictureCenter::IsSetMipmap(),
                                        .keepPixels = keepPixels});
  texture->UploadSoon();
  return texture;
}

void TextureProcessTask::Finish(Made made)
{
  m_damage = made.damage;
  if (made.data) {
    made.data->lineTexture = MakeTexture(std::move(*made.lines), made.data->useOriginalLineTexColors);
    if (made.data->useOriginalLineTexColors)
      made.data->lineTextureColors = made.data->lineTexture->SharePixels();
    if (made.originalColors)
      made.data->originalColorTex = MakeTexture(std::move(*made.originalColors), false);
  } else {
    Log::Error("The picture " + m_job->picNameID + " can't be painted");
    GridCoreData::GiveUp(m_job->grid);
  }
  Answer(std::move(made.data));
}

// What is called may destroy this task.
void TextureProcessTask::Answer(PaintTextureDataPtr data)
{
  const Done onComplete = std::exchange(m_onComplete, nullptr);
  if (onComplete && !m_job->stop)
    onComplete(std::move(data));
}

void TextureProcessTask::ForceStop()
{
  m_job->stop = true;
  if (m_onComplete)
    GridCoreData::GiveUp(m_job->grid);
  m_onComplete = nullptr;
}

}  // namespace vessa
