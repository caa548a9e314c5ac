/*
 * Unpacks a picture file, decodes its line image and works out which pixel belongs to which room.
 * The constructor runs the stages in order: sections, JSON, PNG and last FillRooms, which needs
 * the metadata as well as the lines. Pixels and seeds that don't fit are counted rather than
 * thrown, and ExpectGoodRooms turns four of the counters into test expectations.
 */
#include "Refill.h"

#include <gtest/gtest.h>
#include <spng.h>

#include <cmath>
#include <cstring>
#include <filesystem>
#include <fstream>
#include <iterator>
#include <memory>
#include <stdexcept>

#include "engine/base/Codec.h"
#include "engine/base/Json.h"

static std::string Unpack(const std::string& packed)
{
  const engine::Decoded unpacked = engine::Gzip::Unpack(packed, 1 << 24);
  if (!unpacked)
    throw std::runtime_error(unpacked.error);
  return unpacked.bytes;
}

// Byte 0 holds flags: bit 1 says that the content is XORed with a key, bit 0 that the first
// section is packed. The key, byte 1, is removed before decoding, so the sections start at index 1
// with or without it.
static std::vector<std::string> SplitSections(std::string file)
{
  const bool isScrambled = file.at(0) & 2;
  if (isScrambled) {
    const char key = file.at(1);
    file.erase(1, 1);
    for (std::size_t i = 1; i < file.size(); i++)
      file[i] ^= key;
  }
  std::vector<std::string> sections;
  // A section is a 4-byte size and then its bytes. One of 10 bytes at index 1 puts the next at 15.
  for (std::size_t at = 1; at < file.size();) {
    std::uint32_t size = 0;
    std::memcpy(&size, &file.at(at), 4);
    sections.push_back(file.substr(at + 4, size));
    at += 4 + size;
  }
  if (file[0] & 1)
    sections.at(0) = Unpack(sections[0]);
  return sections;
}

Refill::Refill(const std::string& file)
{
  const auto sections = SplitSections(file);
  if (!engine::FromJson(sections[0], metaData))
    throw std::runtime_error("Damaged meta data");
  if (sections.size() > 4)
    engine::FromJson(Unpack(sections[4]), areas);

  const std::unique_ptr<spng_ctx, decltype(&spng_ctx_free)> png(spng_ctx_new(0), spng_ctx_free);
  spng_set_png_buffer(png.get(), sections[1].data(), sections[1].size());
  spng_ihdr header;
  spng_get_ihdr(png.get(), &header);
  width = int(header.width);
  height = int(header.height);
  std::vector<unsigned char> pixels(std::size_t(width) * height * 4);
  if (spng_decode_image(png.get(), pixels.data(), pixels.size(), SPNG_FMT_RGBA8, SPNG_DECODE_TRNS))
    throw std::runtime_error("Damaged line image");
  lines.resize(pixels.size() / 4);
  // PNG rows run from the top down, lines from the bottom up: with a height of 3, y = 0 goes to
  // row 2. The strength is the alpha value, byte 3 of each RGBA pixel.
  for (int y = 0; y < height; y++)
    for (int x = 0; x < width; x++)
      lines[std::size_t(height - 1 - y) * width + x] = pixels[(std::size_t(y) * width + x) * 4 + 3];
  FillRooms();
}

void Refill::FillRooms()
{
  for (const int strength : lines) {
    owners.push_back(strength >= 255 - metaData.lineFactorDiff ? isLine : isOpen);
    leftOver += owners.back() == isOpen;
  }
  for (const vessa::RoomData& room : metaData.roomDatas) {
    const int seed = room.px + room.py * width;
    seedsOnLines += owners.at(seed) == isLine;
    paintableRooms += room.valid && room.parent < 0;
    wrongRadii += !IsFree(room);
    if (!room.useAreaData) {
      // A seed that an earlier room has reached counts as a leak, and Fill then returns 0 for it.
      leaks += owners[seed] >= 0;
      leftOver -= Fill(seed, room.id);
    }
  }
  for (const vessa::RoomAreaRawData& area : areas.datas)
    for (std::size_t i = 0; i < area.indexList.size(); i++)
      for (int pixel = area.indexList[i]; pixel < area.indexList[i] + area.sizeList[i]; pixel++) {
        leaks += owners.at(pixel) != isOpen;
        owners[pixel] = area.roomID;
        leftOver--;
      }
}

int Refill::Fill(int pixel, int room)
{
  int size = 0;
  // A stack on the heap replaces recursion, which could exhaust the call stack in a large room. A
  // pixel may be pushed more than once; the check after popping counts it once.
  std::vector<int> next{pixel};
  while (!next.empty()) {
    const int at = next.back();
    next.pop_back();
    if (owners[at] != isOpen)
      continue;
    owners[at] = room;
    size++;
    // Without the tests of at % width, the fill would pass from the end of one row into the next.
    if (at % width > 0)
      next.push_back(at - 1);
    if (at % width < width - 1)
      next.push_back(at + 1);
    if (at >= width)
      next.push_back(at - width);
    if (at + width < int(lines.size()))
      next.push_back(at + width);
  }
  return size;
}

bool Refill::IsFree(const vessa::RoomData& room) const
{
  // Samples 64 points of the circle; step 16 is a quarter turn. Strengths up to 9 still count as
  // free.
  for (int step = 0; step < 64; step++) {
    const int x = room.px + int(std::lround(room.pr * std::cos(step * M_PI / 32)));
    const int y = room.py + int(std::lround(room.pr * std::sin(step * M_PI / 32)));
    if (x < 0 || y < 0 || x >= width || y >= height || lines[y * width + x] > 9)
      return false;
  }
  return true;
}

void ExpectGoodRooms(const Refill& refill)
{
  EXPECT_EQ(refill.leaks, 0);
  EXPECT_EQ(refill.seedsOnLines, 0);
  EXPECT_EQ(refill.wrongRadii, 0);
  EXPECT_EQ(refill.leftOver, 0);
}

std::string ReadFile(const std::string& path)
{
  std::ifstream file(path, std::ios::binary);
  if (!file)
    throw std::runtime_error("There is no file " + path);
  return {std::istreambuf_iterator<char>(file), {}};
}

std::string ReadMadeFile(const std::string& path)
{
  return ReadFile(std::filesystem::read_symlink("/proc/self/exe").parent_path() / "assets" / path);
}
