/*
 * These tests check that SerializeCenter reads back its own output, reads the format of existing
 * files, and copes with damaged data. Stored builds such a file by hand, record by record, with
 * fields in a different order than in HatSaveData. The fields are matched through the reflected
 * names, and the results are compared as JSON or field by field. The damage test alters both kinds
 * of bytes at random, with a fixed seed.
 */
#include <gtest/gtest.h>

#include <random>

#include "engine/app/Application.h"
#include "framework/formats/SerializeCenter.h"

using namespace vessa;

namespace {

struct Hat {
  std::string name;
  float width = 0;
};
REFLECT(Hat, name, width)

struct HatSaveData {
  // The tests rely on this default: data that can't be read leaves the version at 1.
  int version = 1;
  bool isOpen = false;
  std::uint8_t small = 0;
  std::int64_t large = 0;
  double exact = 0;
  std::string owner;
  Hat best;
  std::vector<Hat> hats;
  std::vector<int> counts;
  std::vector<std::string> colors;
  std::vector<std::vector<int>> rows;
};
REFLECT(HatSaveData, version, isOpen, small, large, exact, owner, best, hats, counts, colors, rows)

const HatSaveData full{3,
                       true,
                       200,
                       -5'000'000'000,
                       0.1,
                       std::string(200, 'x') + "Zoë",
                       {"top", 1.5f},
                       {{"cap", 2}, {"straw", 3}},
                       {7, 8, 9},
                       {"red", ""},
                       {{1}, {}, {2, 3}}};

// Writes records in the byte format of players' existing files.
class Stored {
public:
  template <class T>
  requires std::is_arithmetic_v<T> Stored& operator<<(T number)
  {
    // Copies the number as it lies in memory, so the type of the argument decides how many bytes
    // are written. A plain 1 takes four bytes and Byte(1) takes one.
    bytes.append(reinterpret_cast<const char*>(&number), sizeof number);
    return *this;
  }
  Stored& operator<<(const char* text)
  {
    // The length goes into a single byte, which is enough because the texts here are shorter than
    // 128 bytes.
    bytes += char(std::string_view(text).size());
    bytes += text;
    return *this;
  }
  std::string bytes;
};

std::string MakeStored()
{
  constexpr char list[] =
      "System.Collections.Generic.List`1[[System.Int32, mscorlib, Version=2.0.0.0, "
      "Culture=neutral]]";
  using Byte = std::uint8_t;
  Stored out;
  out << Byte(0) << 1 << -1 << 1 << 0;
  out << Byte(12) << 2 << "Assembly, Version=0.0.0.0";
  // Field names appear in several spellings. The parts around "counts" and "version" must be
  // removed to find the fields, and "unknown" has no counterpart and must be skipped.
  out << Byte(5) << 1 << "Shop.HatSaveData" << 5 << "colors"
      << "<counts>k__BackingField"
      << "Base+version"
      << "owner"
      << "unknown";
  out << Byte(6) << Byte(3) << Byte(0) << Byte(1) << Byte(2) << list << Byte(8) << 2;
  out << Byte(9) << 3 << Byte(9) << 4 << 2 << Byte(6) << 5 << "Ann" << Byte(10);
  out << Byte(17) << 3 << 4 << Byte(9) << 5 << Byte(13) << Byte(2) << Byte(6) << 6 << "red";
  out << Byte(4) << 4 << list << 3 << "_items"
      << "_size"
      << "_version" << Byte(7) << Byte(0) << Byte(0) << Byte(8) << Byte(8) << Byte(8) << Byte(9) << 7 << 3
      << 3;
  // The list stores four numbers, but its "_size" is 3, so the last one is spare room and must not
  // show up in counts.
  out << Byte(15) << 7 << 4 << Byte(8) << 10 << 20 << 30 << 0;
  out << Byte(11);
  return out.bytes;
}

}  // namespace

TEST(Serialize, ReadsBackWhatWasWritten)
{
  // The owner in "full" has 204 bytes, and "large" doesn't fit into 32 bits, so longer lengths and
  // wide numbers are covered too.
  std::string bytes = SerializeCenter::SerializeObject(full);
  ASSERT_FALSE(bytes.empty());
  bytes.resize(bytes.size() + 100);  // stored files end with unused bytes
  EXPECT_EQ(ToJson(SerializeCenter::DeSerializeObject<HatSaveData>(bytes)), ToJson(full));
}

TEST(Serialize, ReadsExistingPlayerFiles)
{
  const auto record = SerializeCenter::DeSerializeObject<HatSaveData>(MakeStored());
  EXPECT_EQ(record.version, 2);
  EXPECT_EQ(record.owner, "Ann");
  EXPECT_EQ(record.counts, (std::vector{10, 20, 30}));
  // "Ann" is written once in the stored bytes. The first color refers back to the text of the
  // owner, and the two entries in the middle are empty.
  EXPECT_EQ(record.colors, (std::vector<std::string>{"Ann", "", "", "red"}));
}

TEST(Serialize, SurvivesDamagedData)
{
  // The data holds a record of another type, so the result is a Hat with its default values.
  EXPECT_EQ(SerializeCenter::DeSerializeObject<Hat>(SerializeCenter::SerializeObject(full)).name, "");
  EXPECT_EQ(SerializeCenter::DeSerializeObject<HatSaveData>("").version, 1);
  const std::string bytes = SerializeCenter::SerializeObject(full), stored = MakeStored();
  std::mt19937 random(1);
  for (int round = 0; round < 20'000; ++round) {
    std::string spoilt = round % 2 ? bytes : stored;
    // Overwrites one to five bytes. About two thirds of the new values lie between 0 and 17, the
    // range of the Byte values in MakeStored(), so that many changes still look like plausible
    // records.
    for (int i = int(random() % 5); i >= 0; --i)
      spoilt[random() % spoilt.size()] = char(random() % 3 ? random() % 18 : random());
    if (random() % 4 == 0)
      spoilt.resize(random() % spoilt.size());
    // The result doesn't matter. The call only has to return without a crash or an exception.
    SerializeCenter::DeSerializeObject<HatSaveData>(spoilt);
  }
}
