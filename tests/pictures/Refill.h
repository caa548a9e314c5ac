#pragma once

#include <string>
#include <vector>

#include "loading/ImageData.h"

// Reads a picture file and finds the pixels of each room with an algorithm of its own. Tests use it to check
// the tool that makes pictures.
struct Refill {
  explicit Refill(const std::string& file);

  vessa::ImageMetaData metaData;
  vessa::RoomAreaData areas;
  int width = 0, height = 0;
  std::vector<unsigned char> lines;  // strength of the lines at each pixel, from the bottom row up

  std::vector<int> owners;  // for each pixel the id of its room, or isLine or isOpen
  static constexpr int isOpen = -1, isLine = -2;

  int paintableRooms = 0;
  // number of seeds that lie in another room, and of listed pixels that aren't free
  int leaks = 0;
  int seedsOnLines = 0;
  int wrongRadii = 0;
  int leftOver = 0;  // number of pixels that belong to neither a line nor a room

private:
  void FillRooms();
  int Fill(int pixel, int room);
  bool IsFree(const vessa::RoomData& room) const;
};

void ExpectGoodRooms(const Refill& refill);

std::string ReadFile(const std::string& path);
// Returns a file made by the build. The path is relative to the build's folder of assets.
std::string ReadMadeFile(const std::string& path);
