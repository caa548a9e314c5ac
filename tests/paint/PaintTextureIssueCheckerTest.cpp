/*
 * Writes broken JSON to a file, creates the checker and raises a save checkpoint, after which the
 * file must hold an empty list.
 */
#include <gtest/gtest.h>

#include "engine/app/Application.h"
#include "engine/files/Files.h"
#include "framework/events/Data.h"
#include "paint/PaintTextureIssueChecker.h"

using namespace vessa;

TEST(PaintTextureIssueChecker, ReplacesADamagedFileByAnEmptyList)
{
  const Application app;
  const std::string path = "DebugSaveFile/audfl.ut";
  Files::Save(path, "[{");
  PaintTextureIssueChecker::Instance();
  GameResponse::Data::onSaveGameDataCheckPoint.Raise({});
  EXPECT_EQ(Files::Read(path), "[]");
}
