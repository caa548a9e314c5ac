#pragma once

#include <functional>
#include <memory>
#include <random>
#include <string>
#include <vector>

#include "config/Tables.h"
#include "engine/animation/SkeletonData.h"
#include "engine/app/Application.h"
#include "engine/base/Codec.h"
#include "engine/base/Json.h"
#include "engine/drawing/Resources.h"
#include "engine/files/Bundle.h"
#include "engine/files/Files.h"
#include "engine/pictures/AtlasFile.h"
#include "engine/pictures/DecodeSmall.h"
#include "engine/pictures/Pixels.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Templates.h"
#include "engine/sound/SoundDecoder.h"
#include "engine/video/VideoReader.h"
#include "engine/video/VideoWriter.h"
#include "engine/widgets/TextureImage.h"
#include "paint/TextureProcessTask.h"
#include "phone/Photos.h"
#include "tests/engine/WebImages.h"
#include "tools/pictures/TestPicture.h"

namespace vessa {

// A kind of file that comes from outside: a valid example, and the function of the game that reads it.
struct OutsideFile {
  std::string name;
  std::string sound;
  std::function<bool(const std::string& file)> use;  // returns false if the game refuses the file
  // malicious files that would need far more memory or time than their size suggests
  std::vector<std::string> madeUp;
};

// Examples of the kinds of files that servers, packages and the player's folders can contain. Pictures are
// `side` pixels wide and high.
class OutsideFiles : public Tracked {
public:
  explicit OutsideFiles(Application& app, int side) : m_app(app)
  {
    Pixels pixels(side, side);
    std::mt19937 noise(1);
    for (std::size_t i = 0; i < pixels.bytes.size(); ++i)
      pixels.bytes[i] = i % 4 == 3 ? 255 : std::uint8_t(i / 512 + noise() % 8);
    const auto decode = [](const std::string& file) {
      const auto whole = DecodeImage(file), small = DecodeSmall(file, 256);
      return whole && small;
    };
    Add("png", EncodePng(pixels), decode);
    Add("jpeg", EncodeJpeg(pixels), decode, {MakeScans(pixels, 30'000)});
    Add("photo", EncodeJpeg(pixels),
        [](const std::string& file) {
          Files::Save("photo", file);
          return DrawPhoto("photo", {256, 256}).has_value();
        },
        {EncodePng(Pixels(1, 4000)), EncodePng(Pixels(60'000, 2)), MakeEmptyJpeg()});
    Add("atlas", WriteAtlas({{{"card", {8, 0, 4, 3}, {2, 1.5f}, {}}}, pixels}),
        [](const std::string& file) { return ReadAtlas(file).has_value(); });

    const std::string picture =
        pictures::MakeTestPicture({.rooms = 9, .colours = 3, .width = side, .height = side}).file;
    Add("picture", picture, [this](const std::string& file) { return FindRooms(file); },
        {MakeCrowd(side), MakeLayers(side), MakeList("itemDatas", 60'000'000),
         MakeList("itemDatas", 1'400'000)});
    const ImageData images = *ImageDataParser::ToImageData(picture);
    Add("description", ToJson(images.metaData), [this, images](const std::string& json) {
      std::string file(1, '\0');  // flags: neither compressed nor scrambled
      for (const std::string& block :
           {json, images.imageBytes, images.imageIconBytes, images.imageOriginalColorBytes}) {
        for (int shift = 0; shift < 32; shift += 8)
          file += char(block.size() >> shift);
        file += block;
      }
      return FindRooms(file);
    });

    const std::string button = *Resources::ReadBytes("ui/Panel_DiskFullErrorTip.xml");
    Add("template", button,
        [](const std::string& xml) {
          Templates::SetText("ui/Outside", xml);
          SceneObject* const made = Templates::Make("ui/Outside", Scenes::Root());
          if (made)
            made->DestroyNow();
          return made != nullptr;
        },
        {Repeat("<object>", 100'000), Repeat("<object/>", 100'000),
         "<object>" + Repeat("<object/>", 9000) + "<object><object name='last'/></object>" +
             Repeat("<in name='last'/>", 200'000).substr(8)});
    Add("skeleton", *Resources::ReadBytes("animations/gift.xml"),
        [](const std::string& xml) { return SkeletonData::Read("outside", xml) != nullptr; });
    Add("bundle", Zip::Pack({{"name", "Outside"}, {"ui/Outside.xml", button}, {"textures/a.png", picture}}),
        [](const std::string& file) {
          const auto bundle = Bundle::Read(file);
          bool isSound = bundle != nullptr;
          for (const std::string& name : bundle ? bundle->ListFiles() : std::vector<std::string>())
            isSound = bundle->ReadBytes(name) && isSound;
          return isSound;
        });
    std::string table;
    std::vector<GameConfig::PetClothingTableData> rows(200);
    for (int i = 0; i < int(rows.size()); ++i)
      rows[std::size_t(i)] = {.Id = i, .Name = "Hat", .UISkeletalRes = {"pets/hat", "pets/small"}};
    using GameConfig::PetClothingTable;
    TableFormat::Write(TypeOf<std::int32_t>(), &PetClothingTable::typeId, table);
    TableFormat::Write(TypeOf<decltype(rows)>(), &rows, table);
    Add("table", table, [](const std::string& file) {
      try {
        return !PetClothingTable(file).DataList().empty();
      } catch (const std::runtime_error&) {
        return false;
      }
    });
    Add("sound", *Resources::ReadBytes("Sound/btn_0813.flac"),
        [](const std::string& file) {
          SoundDecoder decoder(std::make_shared<const std::string>(file));
          return decoder.GetLength() > 0 && !decoder.ReadAll().empty();
        },
        {MakeSlowSound(2000)});
    Add("video", MakeVideo(side), [this](const std::string& file) { return PlayVideo(file); });
  }

  const std::vector<OutsideFile>& GetAll() const { return m_all; }

  // Damages a file: changes some bytes or numbers, and sometimes truncates it or inserts a copy of a part.
  static std::string Spoil(std::string file, std::mt19937& random)
  {
    static const std::string numbers[] = {"-1", "0", "2147483647", "-2147483648", "1e38", "99999999999999",
                                          "nan"};
    const auto pick = [&](std::size_t count) { return count ? random() % count : 0; };
    for (std::size_t i = 1 + pick(8); i > 0 && !file.empty(); --i) {
      const std::size_t place = pick(pick(2) ? file.size() : std::min<std::size_t>(file.size(), 300));
      const std::size_t digit = file.find_first_of("0123456789", place);
      if (pick(2) == 0 && digit != file.npos) {
        const std::size_t end = std::min(file.find_first_not_of("0123456789.", digit), file.size());
        file.replace(digit, end - digit, numbers[pick(std::size(numbers))]);
      } else {
        file[place] = char(random());
      }
    }
    if (pick(8) == 0)
      file.resize(pick(file.size()));
    if (pick(8) == 0)
      file.insert(pick(file.size()), file.substr(pick(file.size()), pick(2000)));
    return file;
  }

private:
  void Add(std::string name, std::string sound, std::function<bool(const std::string&)> use,
           std::vector<std::string> madeUp = {})
  {
    m_all.push_back({std::move(name), std::move(sound), std::move(use), std::move(madeUp)});
  }

  static std::string Repeat(const std::string& element, int count)
  {
    std::string xml = "<object>", ends;
    for (int i = 0; i < count; ++i) {
      xml += element;
      ends += element.ends_with("/>") ? "" : "</object>";
    }
    return xml + ends + "</object>";
  }

  // Returns a picture with thousands of areas in different colours. Each area is a single pixel that belongs
  // to a line.
  static std::string MakeCrowd(int side)
  {
    Pixels lines(side, side);
    std::ranges::fill(lines.bytes, 255);
    lines.bytes.back() = 0;
    ImageData data{.imageBytes = EncodePng(lines)};
    for (int i = 0; i < std::min(60'000, side * side - 1); ++i)
      data.metaData.roomDatas.push_back(
          {.id = i, .valid = 1, .px = i % side, .py = i / side, .R = i & 255, .G = i >> 8});
    return ImageDataParser::ToImageDataBytes(data);
  }

  // Returns a picture with an area that belongs to another one and lists all pixels again and again.
  static std::string MakeLayers(int side)
  {
    constexpr int count = 300'000;
    ImageData data{.imageBytes = EncodePng(Pixels(side, side))};
    data.metaData.roomDatas = {{.id = 0, .valid = 1}, {.id = 1, .parent = 0, .valid = 1, .useAreaData = 1}};
    const RoomAreaRawData area{1, std::vector<int>(count), std::vector<int>(count, side * side)};
    const std::string areas = ImageDataParser::RoomAreaDataToBytes({{area}});
    std::string file = ImageDataParser::ToImageDataBytes(data);
    for (int shift = 0; shift < 32; shift += 8)
      file += char(areas.size() >> shift);
    return file + areas;
  }

  // Returns a compressed list of empty records that takes `size` bytes after unpacking.
  static std::string MakeList(const std::string& name, std::size_t size)
  {
    std::string json = "{\"" + name + "\":[{}";
    while (json.size() < size)
      json += ",{}";
    const std::string packed = Gzip::Pack(json + "]}");
    std::string file(1, char(ImageDataParser::kFlag_Compress));
    for (int shift = 0; shift < 32; shift += 8)
      file += char(packed.size() >> shift);
    return file + packed + std::string(8, '\0');
  }

  // Returns a WAV file with one sample per second, which would become huge at a normal sample rate.
  static std::string MakeSlowSound(std::uint32_t seconds)
  {
    const auto number = [](std::uint32_t value) {
      return std::string(reinterpret_cast<const char*>(&value), sizeof value);
    };
    const std::uint32_t size = 2 * seconds;
    return "RIFF" + number(36 + size) + "WAVEfmt " + number(16) + number(0x10001) + number(1) + number(2) +
           number(0x100002) + "data" + number(size) + std::string(size, '\0');
  }

  // Returns a progressive JPEG that claims to have 250 megapixels but contains no data for them.
  static std::string MakeEmptyJpeg()
  {
    std::string file = EncodeProgressiveJpeg(Pixels(16, 16));
    const std::size_t size = file.find("\xff\xc2") + 5;
    return file.replace(size, 4, "\x3d\x09\x3d\x09");  // 15,625 lines and 15,625 columns
  }

  // Returns a progressive JPEG that repeats its last scan many times.
  static std::string MakeScans(const Pixels& pixels, int count)
  {
    std::string file = EncodeProgressiveJpeg(pixels);
    const std::size_t last = file.rfind("\xff\xda"), end = file.size() - 2;
    // only the beginning of the scan, since an incomplete one takes as long to decode
    const std::string head = file.substr(last, 20);
    std::string scans;
    for (int i = 0; i < count; ++i)
      scans += head;
    return file.insert(end, scans);
  }

  bool FindRooms(const std::string& file)
  {
    auto image = ImageDataParser::ToImageData(file);
    if (!image)
      return false;
    PaintTextureDataPtr found;
    bool isAnswered = false;
    TextureProcessTask task(std::make_shared<const ImageData>(std::move(*image)), "outside", true);
    task.Start([&](PaintTextureDataPtr data) {
      found = std::move(data);
      isAnswered = true;
    });
    m_app.StepUntil([&] { return isAnswered; }, 60);
    return found != nullptr;
  }

  std::string MakeVideo(int side)
  {
    const std::string path = Files::DataFolder() + "film.mp4";
    VideoWriter writer(path, {side, side},
                       [side, left = 10]() mutable -> std::optional<VideoWriter::Picture> {
                         if (left-- == 0)
                           return std::nullopt;
                         return VideoWriter::Picture{Pixels(side, side)};
                       });
    writer.onEnd.Subscribe(this, &OutsideFiles::OnFilmEnd);
    m_app.StepUntil([&] { return m_isOver; }, 60);
    return Files::Read(path);
  }

  bool PlayVideo(const std::string& file)
  {
    Files::Save("outside.mp4", file);
    Files::WaitForAll();
    SceneObject& screen = Scenes::Root().AddChild("video");
    screen.Add<TextureImage>();
    auto& video = screen.Add<VideoReader>();
    m_isOver = m_isDamaged = false;
    video.onEnd.Subscribe(this, &OutsideFiles::OnVideoEnd);
    video.onError.Subscribe(this, &OutsideFiles::OnVideoError);
    video.Prepare("outside.mp4");
    video.Play();
    m_app.StepUntil([&] { return m_isOver; }, 5);
    screen.DestroyNow();
    return m_isOver && !m_isDamaged;
  }
  void OnFilmEnd(const bool&) { m_isOver = true; }
  void OnVideoEnd() { m_isOver = true; }
  void OnVideoError() { m_isOver = m_isDamaged = true; }

  Application& m_app;
  bool m_isOver = false, m_isDamaged = false;
  std::vector<OutsideFile> m_all;
};

}  // namespace vessa
