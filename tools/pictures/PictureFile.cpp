/*
 * Encodes an ImageData as a file: one byte of flags, then sections that each begin with their
 * size.
 */
#include "pictures/PictureFile.h"

#include "engine/base/Codec.h"
#include "engine/base/Json.h"

namespace pictures {

constexpr char isCompressed = 1, isScrambled = 2;
constexpr char scramblingKey = 0x5A;

static void AppendSection(const std::string& bytes, std::string& file)
{
  // Lowest byte first: a size of 300 gives 44, 1, 0, 0.
  for (int shift = 0; shift < 32; shift += 8)
    file += char(bytes.size() >> shift);
  file += bytes;
}

std::string WritePicture(const vessa::ImageData& picture, FileForm form)
{
  const std::string metaData = engine::ToJson(picture.metaData);
  std::string file(1, form == FileForm::Plain ? 0 : isCompressed);
  AppendSection(form == FileForm::Plain ? metaData : engine::Gzip::Pack(metaData, 9), file);
  AppendSection(picture.imageBytes, file);
  AppendSection(picture.imageIconBytes, file);
  AppendSection(picture.imageOriginalColorBytes, file);
  // Only their position tells sections apart, so the earlier ones are written even if empty.
  if (!picture.roomAreaDataBytes.empty())
    AppendSection(picture.roomAreaDataBytes, file);
  if (form == FileForm::Scrambled) {
    // Starts behind the flags, which stay as they are. The key is inserted after the loop, so it
    // stays unchanged too.
    for (std::size_t i = 1; i < file.size(); i++)
      file[i] ^= scramblingKey;
    file[0] |= isScrambled;
    file.insert(1, 1, scramblingKey);
  }
  return file;
}

}  // namespace pictures
