#include "pictures/PictureFile.h"

#include <zlib.h>

#include <stdexcept>

#include "engine/Json.h"

namespace pictures {

constexpr char isCompressed = 1, isScrambled = 2;
constexpr char scramblingKey = 0x5A;

std::string Compress(const std::string& bytes)
{
  z_stream stream{};
  constexpr int gzipFormat = 16 + MAX_WBITS;
  if (deflateInit2(&stream, 9, Z_DEFLATED, gzipFormat, 9, Z_DEFAULT_STRATEGY) != Z_OK)
    throw std::runtime_error("zlib can't start");
  std::string result(deflateBound(&stream, bytes.size()), 0);
  stream.next_in = reinterpret_cast<Bytef*>(const_cast<char*>(bytes.data()));
  stream.avail_in = uInt(bytes.size());
  stream.next_out = reinterpret_cast<Bytef*>(result.data());
  stream.avail_out = uInt(result.size());
  deflate(&stream, Z_FINISH);
  result.resize(stream.total_out);
  deflateEnd(&stream);
  return result;
}

static void AppendSection(const std::string& bytes, std::string& file)
{
  for (int shift = 0; shift < 32; shift += 8)
    file += char(bytes.size() >> shift);
  file += bytes;
}

std::string WritePicture(const vessa::ImageData& picture, FileForm form)
{
  const std::string metaData = engine::ToJson(picture.metaData);
  std::string file(1, form == FileForm::Plain ? 0 : isCompressed);
  AppendSection(form == FileForm::Plain ? metaData : Compress(metaData), file);
  AppendSection(picture.imageBytes, file);
  AppendSection(picture.imageIconBytes, file);
  AppendSection(picture.imageOriginalColorBytes, file);
  if (!picture.roomAreaDataBytes.empty())
    AppendSection(picture.roomAreaDataBytes, file);
  if (form == FileForm::Scrambled) {
    for (std::size_t i = 1; i < file.size(); i++)
      file[i] ^= scramblingKey;
    file[0] |= isScrambled;
    file.insert(1, 1, scramblingKey);
  }
  return file;
}

}  // namespace pictures
