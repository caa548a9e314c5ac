#pragma once

#include <string>
#include <vector>

#include "paint/ImageData.h"

// Reads a picture file and fills each of its rooms, as a second opinion that shares no code with the maker.
struct Refill {
  explicit Refill(const std::string& file);

  vessa::ImageMetaData metaData;
  vessa::RoomAreaData areas;
  int width = 0, height = 0;
  std::vector<unsigned char> lines;  // strength, rows from the bottom

  std::vector<int> owners;  // the id of each pixel's room; isLine or isOpen
  static constexpr int isOpen = -1, isLine = -2;

  int paintableRooms = 0;
  int leaks = 0;  // rooms that run into one another
  int seedsOnLines = 0;
  int wrongRadii = 0;
  int leftOver = 0;  // open pixels that belong to no room

private:
  void FillRooms();
  int Fill(int pixel, int room);
  bool IsFree(const vessa::RoomData& room) const;
};

void ExpectGoodRooms(const Refill& refill);

std::string ReadFile(const std::string& path);
// What the build has made for the game, below its folder of assets.
std::string ReadMadeFile(const std::string& path);
