#pragma once

#include <gtest/gtest.h>

#include <set>

#include "engine/app/Application.h"
#include "engine/base/Json.h"
#include "engine/base/Polygon.h"
#include "engine/drawing/Resources.h"
#include "paint/APAnimationController.h"
#include "paint/APScene.h"
#include "paint/PaintController.h"

// Loads the sample server's animated pictures directly from their files, without the server.
namespace vessa::living {

inline std::string ReadServed(const std::string& name)
{
  return Resources::ReadBytes("sample/files/vessa/1.0/pictures/" + name).value_or("");
}

inline std::vector<std::string> ListSamples()
{
  JsonValue list;
  EXPECT_TRUE(FromJson(Resources::ReadBytes("sample/living.json").value_or(""), list));
  std::vector<std::string> names;
  for (const JsonValue& entry : list.GetElements())
    names.push_back(entry["picName"].GetText());
  EXPECT_GE(names.size(), 4u);
  return names;
}

// Returns whether the room's paint has spread completely.
inline bool HasSpread(int roomID)
{
  const PaintController& painting = *PaintController::Instance();
  return painting.GetCurrentRuntimeData()->IsPainted(roomID) &&
         !painting.GetSide<PaintRoomAnimation>()->IsFilling(roomID);
}

// Loads the animated scene of the open picture. Returns false if that fails.
inline bool LoadScene(Application& app, const std::string& name)
{
  const auto archive = AssetbundleDataParser::DecodeBundleBytes(ReadServed(name + ".aba"));
  APAnimationController& scene = *APAnimationController::Instance();
  if (archive)
    scene.LoadAPScene(PaintController::Instance()->ShareCurrentPaintTextureData(), &HasSpread,
                      Bundle::Read(*archive));
  return app.StepUntil([&] { return scene.HasScene(); });
}

// Returns for each area of the scene the rooms that lie at least partly in it. Checks each pixel, as a simple
// reference for the fast algorithm.
inline std::vector<std::set<int>> FindRoomsOfAreas()
{
  const PaintTextureData& data = *PaintController::Instance()->GetCurrentPaintTextureData();
  std::vector<std::set<int>> rooms;
  for (const APAreaMark* area : APAnimationController::Instance()->GetAreas()) {
    std::vector<Vec2> outline;
    Vec2 min{1e9f, 1e9f}, max;
    for (const Vec2 corner : area->GetOutline()) {
      const Vec2 pixel = (corner / 1000 + Vec2{0.5f, 0.5f}) * float(data.GetWidth());
      outline.push_back(pixel);
      min = {std::min(min.x, pixel.x), std::min(min.y, pixel.y)};
      max = {std::max(max.x, pixel.x), std::max(max.y, pixel.y)};
    }
    std::set<int>& inside = rooms.emplace_back();
    for (int y = int(min.y); y <= int(max.y); ++y) {
      for (int x = int(min.x); x <= int(max.x); ++x) {
        const Room* const room = data.FindRoomAt(x, y);
        const bool isPaper = room && data.gridData->lineFactors[data.gridData->GetGridIndex(x, y)] < 128;
        if (isPaper && room->groupID != -1 && Polygon::Contains(outline, {x + 0.5f, y + 0.5f}))
          inside.insert(room->roomID);
      }
    }
  }
  return rooms;
}

}  // namespace vessa::living
