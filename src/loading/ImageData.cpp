#include "loading/ImageData.h"

#include <stdexcept>

#include "engine/base/Codec.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "framework/formats/JsonHelper.h"

namespace vessa {

// Limits for the unpacked JSON texts, in bytes. Real pictures need far less. The parsed records take up to 60
// times as much memory.
static constexpr std::size_t largestMetaData = 1'500'000, largestAreaData = 4'000'000;

namespace {

// Reads blocks one after another and unscrambles them by XOR with the key.
class BlockReader {
public:
  BlockReader(std::string_view bytes, std::uint8_t key) : m_bytes(bytes), m_key(key) {}

  bool IsAtEnd() const { return m_position == m_bytes.size(); }

  std::string Read(std::size_t size)
  {
    if (size > m_bytes.size() - m_position)
      throw std::runtime_error("the file ends too early");
    std::string block(m_bytes.substr(m_position, size));
    m_position += size;
    if (m_key != 0) {
      for (char& byte : block)
        byte ^= m_key;
    }
    return block;
  }

  int ReadLength()
  {
    const std::string bytes = Read(4);
    std::uint32_t length = 0;
    for (int i = 3; i >= 0; --i)
      length = length << 8 | std::uint8_t(bytes[i]);
    return int(length);
  }

  std::string ReadBlock(int length)
  {
    if (length < 0)
      throw std::runtime_error("a negative length");
    return Read(length);
  }

  // Returns an empty text if the block is missing or cut off, which is allowed at the end of a file.
  std::string ReadOptionalBlock()
  {
    if (m_bytes.size() - m_position < 4)
      return {};
    const int length = ReadLength();
    const bool isWhole = length >= 1 && std::size_t(length) <= m_bytes.size() - m_position;
    if (length >= 1 && !isWhole)
      m_position = m_bytes.size();
    return isWhole ? Read(length) : std::string();
  }

private:
  std::string_view m_bytes;
  std::uint8_t m_key;
  std::size_t m_position = 0;
};

void AppendLength(std::string& bytes, std::size_t length)
{
  for (int i = 0; i < 4; ++i)
    bytes += char(length >> 8 * i & 255);
}

void AppendBlock(std::string& bytes, std::string_view block)
{
  AppendLength(bytes, block.size());
  bytes += block;
}

void Scramble(std::string& bytes, std::size_t from, std::uint8_t key)
{
  for (std::size_t i = from; i < bytes.size(); ++i)
    bytes[i] ^= key;
}

std::string Take(Decoded decoded)
{
  if (!decoded)
    throw std::runtime_error(decoded.error);
  return std::move(decoded.bytes);
}

template <class Record>
Record Parse(std::string_view json)
{
  auto record = JsonHelper::ToObject<Record>(json);
  if (!record)
    throw std::runtime_error(record.error.empty() ? "an empty record" : record.error);
  return std::move(*record);
}

}  // namespace

std::optional<ImageData> ImageDataParser::ToImageData(std::string_view file)
{
  if (file.empty())
    return std::nullopt;
  std::string phase = "phase_1";
  try {
    const std::uint8_t flag = file[0];
    const bool isScrambled = flag & kFlag_Encode;
    if (isScrambled && file.size() < 2)
      throw std::runtime_error("the file ends too early");
    BlockReader reader(file.substr(isScrambled ? 2 : 1), isScrambled ? file[1] : 0);

    ImageData data;
    int length = reader.ReadLength();
    phase = Format("phase_{0}, jsonLength = {1}", 2, length);
    std::string json = reader.ReadBlock(length);
    if (flag & kFlag_Compress)
      json = Take(Gzip::Unpack(json, largestMetaData));
    if (json.size() > largestMetaData)
      throw std::runtime_error("its description is too large");
    phase = Format("phase_{0}, jsonBytes = {1}", 3, "False");
    length = reader.ReadLength();
    phase = Format("phase_{0}, imageLength = {1}", 4, length);
    data.imageBytes = reader.ReadBlock(length);
    length = reader.ReadLength();
    phase = Format("phase_{0}, iconLength = {1}", 5, length);
    data.imageIconBytes = reader.ReadBlock(length);
    data.imageOriginalColorBytes = reader.ReadOptionalBlock();
    data.roomAreaDataBytes = reader.ReadOptionalBlock();
    data.metaData = Parse<ImageMetaData>(json);
    for (int* const difference : {&data.metaData.colorDiff, &data.metaData.lineFactorDiff})
      *difference = std::clamp(*difference, 0, 255);
    return data;
  } catch (const std::exception& error) {
    Log::Error(Format("ImageDataParser error: {0}, phase: {1}", error.what(), phase));
    return std::nullopt;
  }
}

std::string ImageDataParser::ToImageDataBytes(const ImageData& data)
{
  std::string bytes(1, char(kFlag_Compress));
  AppendBlock(bytes, Gzip::Pack(JsonHelper::ToJson(data.metaData)));
  AppendBlock(bytes, data.imageBytes);
  AppendBlock(bytes, data.imageIconBytes);
  AppendBlock(bytes, data.imageOriginalColorBytes);
  return bytes;
}

std::string ImageDataParser::ToImageDataBytesAndEncode(const ImageData& data, std::uint8_t key)
{
  std::string bytes = ToImageDataBytes(data);
  Scramble(bytes, 1, key);
  bytes[0] |= kFlag_Encode;
  bytes.insert(1, 1, char(key));
  return bytes;
}

std::string ImageDataParser::RoomAreaDataToBytes(const RoomAreaData& data)
{
  return Gzip::Pack(JsonHelper::ToJson(data));
}

std::optional<RoomAreaData> ImageDataParser::RoomAreaDataFromBytes(std::string_view bytes)
{
  if (bytes.empty())
    return std::nullopt;
  try {
    return Parse<RoomAreaData>(Take(Gzip::Unpack(bytes, largestAreaData)));
  } catch (const std::exception& error) {
    Log::Error(Format("ImageDataParser : RoomAreaDataFromBytes(): failed! msg = {0}", error.what()));
    return std::nullopt;
  }
}

std::optional<std::string> AssetbundleDataParser::DecodeBundleBytes(std::string_view bytes)
{
  if (bytes.empty())
    return std::nullopt;
  std::string phase = "phase_1";
  try {
    if (bytes.size() < 2)
      throw std::runtime_error("the file ends too early");
    BlockReader reader(bytes.substr(2), bytes[0] & kFlag_Encode ? bytes[1] : 0);
    const int length = reader.ReadLength();
    phase = Format("phase_{0}, dataLength = {1}", 2, length);
    return reader.ReadBlock(length);
  } catch (const std::exception& error) {
    Log::Error(Format("AssetbundleDataParser.DecodeBundleBytes() failed! msg: {0}, phase: {1}", error.what(),
                      phase));
    return std::nullopt;
  }
}

std::string AssetbundleDataParser::EncodeBundleBytes(std::string_view payload)
{
  const std::uint8_t key = Random::Range(0, 256);
  std::string bytes{char(kFlag_Encode), char(key)};
  AppendBlock(bytes, payload);
  Scramble(bytes, 2, key);
  return bytes;
}

}  // namespace vessa
