/*
 * Checks which of two saved records survives when the events of two devices are merged. The
 * records of each game are listed from most to least progress, and ExpectFurther compares each
 * with its successor. It calls Merge for both orders, which passes the records through
 * CommonActivityDataProxy and reads the result back.
 */
#include "activities/cards/SeasonFlipGame.h"
#include "activities/common/ActivityKinds.h"
#include "activities/common/CommonActivityDataProxy.h"
#include "activities/dice/SeasonRollGame.h"
#include "activities/dig/DigKinds.h"
#include "tests/rewards/RewardRun.h"

using namespace vessa;
using namespace vessa::dig;

namespace {

// Merges the saved event of another device into this device's own, as synchronization does. Returns the
// merged record.
template <class Record>
Record Merge(const char* key, const std::string& own, const std::string& other)
{
  // Each merge gets a new run, so that records of earlier merges can't take part.
  RewardRun run;
  CommonActivityDataProxy& activities = *CommonActivityDataProxy::Get();
  // The other device's record comes twice, because synchronizing again with the same data must not
  // change the result.
  for (const std::string& record : {own, other, other}) {
    JsonValue stored;
    EXPECT_TRUE(FromJson("{\"" + std::string(key) + "\": " + record + "}", stored));
    activities.MergeData(stored);
  }
  Record record;
  activities.GetSaveData()[key].ReadInto(record);
  return record;
}

// The further record must win both as the own one and as the other one, or two devices would end
// up with different games.
template <class Record>
void ExpectFurther(const char* key, const std::string& further, const std::string& other)
{
  SCOPED_TRACE(further + " and " + other);
  const Record one = Merge<Record>(key, further, other), two = Merge<Record>(key, other, further);
  // The expected text is read into the same type and written again. Fields that the text leaves
  // out thus get the same defaults on both sides, and the JSON can be compared as a whole.
  Record expected;
  EXPECT_TRUE(FromJson(further, expected));
  EXPECT_EQ(ToJson(one), ToJson(expected));
  EXPECT_EQ(ToJson(two), ToJson(expected));
}

}  // namespace

TEST(ActivitySync, KeepsTheDigGameWithMoreProgress)
{
  // Each record has more progress than all below it: a later board, more broken blocks or more hammers.
  const std::string records[] = {
      R"("activity_id": 2, "token": 0, "LEVEL": 5, "haveHitIndexV2": [])",
      R"("activity_id": 2, "token": 0, "LEVEL": 4, "haveHitIndexV2": [{"x": 1, "y": 0}, {"x": 0, "y": 0}])",
      R"("activity_id": 2, "token": 9, "LEVEL": 4, "haveHitIndexV2": [{"x": 1, "y": 1}])",
      R"("activity_id": 2, "token": 2, "LEVEL": 4, "haveHitIndexV2": [{"x": 0, "y": 1}])"};
  // The two digging games name their level field differently, so the 5 letters of LEVEL are
  // replaced in a copy of the record. With curLevelIndex, the first record becomes one with
  // "curLevelIndex": 5, and the braces are added last.
  const auto get = [&](std::size_t index, const std::string& level) {
    std::string record = records[index];
    return "{" + record.replace(record.find("LEVEL"), 5, level) + "}";
  };
  for (std::size_t i = 0; i + 1 < std::size(records); ++i) {
    ExpectFurther<DigSaveData>("digSaveData", get(i, "curLevelIndex"), get(i + 1, "curLevelIndex"));
    ExpectFurther<SaveData_SeasonDig>("seasonDigSaveData", get(i, "levelIndex"), get(i + 1, "levelIndex"));
  }
}

// The merged record must be one of the two records as a whole, never a mixture.
TEST(ActivitySync, KeepsTheGardenGameWithMoreProgress)
{
  // The tokens run against the progress: two flipped cards and no token beat one card and 8
  // tokens. Tokens decide only between the last two records, which have one card each.
  const std::string packets[] = {
      R"({"activity_id": 2, "token": 0, "chapterIndex": 3, "list_reward": [{"reward": 1, "para_int": 3}]})",
      R"({"activity_id": 2, "token": 0, "chapterIndex": 2, "list_haveFlipCardIndex": [4, 1]})",
      R"({"activity_id": 2, "token": 8, "chapterIndex": 2, "list_haveFlipCardIndex": [7]})",
      R"({"activity_id": 2, "token": 7, "chapterIndex": 2, "list_haveFlipCardIndex": [8]})"};
  // A diceCount of 9 wins without any token. At 8 each, 5 tokens beat 4, although the id of the
  // winner is the lower one.
  const std::string dice[] = {
      R"({"activity_id": 2, "token": 0, "rollDiceInfo": {"id": "7", "diceCount": 9, "startCount": 1}})",
      R"({"activity_id": 2, "token": 5, "rollDiceInfo": {"id": "3", "diceCount": 8}})",
      R"({"activity_id": 2, "token": 4, "rollDiceInfo": {"id": "4", "diceCount": 8}})"};
  for (std::size_t i = 0; i + 1 < std::size(packets); ++i)
    ExpectFurther<SaveData_SeasonFlip>("seasonFlipSaveData", packets[i], packets[i + 1]);
  for (std::size_t i = 0; i + 1 < std::size(dice); ++i)
    ExpectFurther<SeasonRollSaveData>("seasonRollSaveData", dice[i], dice[i + 1]);
}
