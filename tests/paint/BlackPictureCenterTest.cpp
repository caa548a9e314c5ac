/*
 * Looks up each sample graphics chip name and checks whether mipmaps stay on, with the chip's name
 * in the message of a failure.
 */
#include <gtest/gtest.h>

#include "paint/BlackPictureCenter.h"

using namespace vessa;

TEST(BlackPictureCenter, TurnsOffMipmapsOnOldGraphicsChips)
{
  const std::pair<const char*, bool> chips[] = {
      {"", true},           {"Adreno (TM) 306", false}, {"Adreno (TM) 640", true},
      {"Mali-T830", false}, {"Mali-G76", true},         {"GeForce 320", true}};
  for (const auto& [name, hasMipLevels] : chips)
    EXPECT_EQ(BlackPictureCenter::CheckIsSetMipmap(name), hasMipLevels) << name;
}
