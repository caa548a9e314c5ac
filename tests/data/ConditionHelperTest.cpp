/*
 * Checks how rules written in JSON are parsed and applied to the player's state for four uses,
 * which differ in the fields and operators they accept and in what they make of invalid rules. The
 * fixture prepares the state, Rule writes a single rule, and Check sends it down the path of its
 * use. AdStrategy reads groups of rules, while the other uses read a plain list and need the use
 * for parsing as well as for checking.
 */
#include <gtest/gtest.h>

#include "data/ConditionHelper.h"
#include "data/DataHelper.h"
#include "data/GlobalData.h"
#include "data/PlayerDataProxy.h"
#include "engine/app/Application.h"
#include "engine/base/Format.h"
#include "tests/data/KnownPictures.h"

using namespace vessa;
using namespace ConditionHelper;

namespace {

using enum ConditionUse;

// The value is inserted as raw JSON, so callers add the quotes of a text themselves: 3 is a number
// and "\"3\"" a text.
std::string Rule(const std::string& field, const std::string& op, const std::string& value,
                 const std::string& logic = "and")
{
  return R"({"logic": ")" + logic + R"(", "op": ")" + op + R"(", "field": ")" + field + R"(", "value": )" +
         value + "}";
}

// A player on the second active day and the fifth calendar day, with four works, three of them finished.
struct ConditionHelperTest : testing::Test {
  ConditionHelperTest()
  {
    DataSets<LocalData>::Fill<PlayerDataProxy>(LocalData::Player);
    DataSets<LocalData>::Create();
    PlayerDataProxy& player = *PlayerDataProxy::Get();
    player.Load();
    MakeKnown({"a", "b", "c", "d"});
    // Three finished pictures and a half-painted one make finish_cnt 3, but u_color_count 4.
    for (const char* const name : {"a", "b", "c"})
      player.SaveFinishedPicBySync(name, "");
    player.SavePicByDataRecover("d", false, 0.5f, "");
    // These are globals that outlive a test, so they are set anew for each one. One of the tests
    // below empties the country.
    GlobalData::activeDayCount = 2;
    GlobalData::retentionDayCount = 5;
    GlobalData::CountryCode = "US";
  }

  static bool Check(const std::string& rules, ConditionUse use)
  {
    // Wraps the rules in a single group joined by "and", the form that ParseConfigCondition
    // expects.
    return use == AdStrategy
               ? CheckConditions(ParseConfigCondition(R"([{"logic": "and", "content": [)" + rules + "]}]"))
               : CheckConditions(ParseCondition("[" + rules + "]", use), use);
  }

  Application app;
};

}  // namespace

TEST_F(ConditionHelperTest, ChecksEachFieldAndOperator)
{
  // A use that is in neither list isn't checked for that rule.
  struct Case {
    std::string rule;
    std::vector<ConditionUse> passes;
    std::vector<ConditionUse> fails;
  };
  // The expectations differ by use even for the same rule. "active_day = 2" is true, yet fails for
  // AdStrategy, and "!=" fails everywhere although day 2 isn't day 7. Countries are compared
  // without regard to case by "=", but exactly by "in". An unknown field such as shoe_size passes
  // for AdStrategy when compared with 0, but not with 2.
  const Case cases[] = {
      {Rule("finish_cnt", ">=", "3"), {Activity, Bulletin, HotChoice}, {AdStrategy}},
      {Rule("finish_cnt", ">", "3"), {}, {Activity, Bulletin, HotChoice, AdStrategy}},
      {Rule("finish_cnt", "<=", "\"3\""), {Activity, Bulletin}, {HotChoice, AdStrategy}},
      {Rule("active_day", "=", "2"), {Activity, Bulletin, HotChoice}, {AdStrategy}},
      {Rule("active_day", "<", "3"), {Activity, Bulletin, HotChoice, AdStrategy}, {}},
      {Rule("active_day", "!=", "7"), {}, {Activity, Bulletin, HotChoice, AdStrategy}},
      {Rule("u_colored_count", "=", "3"), {HotChoice, AdStrategy}, {Activity, Bulletin}},
      {Rule("u_color_count", "=", "4"), {HotChoice, AdStrategy}, {Activity}},
      {Rule("lifeday", "=", "5"), {HotChoice, AdStrategy}, {Activity}},
      {Rule("lifeday", "in", R"(["1", "5"])"), {HotChoice, AdStrategy}, {}},
      {Rule("country_code", "in", R"(["US", "CA"])"), {HotChoice, AdStrategy}, {}},
      {Rule("country_code", "notin", R"(["US", "CA"])"), {}, {HotChoice, AdStrategy}},
      {Rule("country_code", "in", R"(["us"])"), {}, {HotChoice, AdStrategy}},
      {Rule("country_code", "notin", "[]"), {HotChoice, AdStrategy}, {}},
      {Rule("country_code", "=", "\"us\""), {HotChoice, AdStrategy}, {}},
      {Rule("country_code", "in", "\"US\""), {HotChoice}, {AdStrategy}},
      {Rule("country_code", "=", "5"), {}, {HotChoice, AdStrategy}},
      {Rule("u_install_campaign", "notin", R"(["x"])"), {}, {HotChoice, AdStrategy}},
      {Rule("shoe_size", "=", "0"), {AdStrategy}, {Activity, HotChoice}},
      {Rule("shoe_size", "=", "2"), {Bulletin}, {Activity, HotChoice, AdStrategy}},
      {Rule("active_day", ">", "2.5"), {Activity, HotChoice}, {AdStrategy}},
      {Rule("active_day", "=", "-1"), {Bulletin}, {Activity, HotChoice}},
  };
  for (const Case& test : cases) {
    for (const ConditionUse use : test.passes)
      EXPECT_TRUE(Check(test.rule, use)) << test.rule << int(use);
    for (const ConditionUse use : test.fails)
      EXPECT_FALSE(Check(test.rule, use)) << test.rule << int(use);
  }
}

TEST_F(ConditionHelperTest, CombinesRulesFromLeftToRight)
{
  // On the second active day, good is true and bad is false. The parameter is the word that joins
  // the rule to the result of those before it.
  const auto good = [](const std::string& logic) { return Rule("active_day", "=", "2", logic); };
  const auto bad = [](const std::string& logic) { return Rule("active_day", "=", "9", logic); };
  struct Case {
    std::string rules;
    bool activity, bulletin, hotChoice;
  };
  // The fourth case shows the order: (true or false) and false is false, whereas true or (false
  // and false) would be true. With an unknown word like "xor", Activity fails, Bulletin passes if
  // either rule does, and HotChoice needs both. A lone false rule with "or" still passes for
  // HotChoice.
  const Case cases[] = {
      {"", false, true, true},
      {bad("or"), false, false, true},
      {bad("and") + "," + good("or"), true, true, true},
      {good("and") + "," + bad("or") + "," + bad("and"), false, false, false},
      {good("and") + "," + good("xor"), false, true, true},
      {bad("and") + "," + good("xor"), false, true, false},
      {bad("") + ",null", false, true, true},
      {bad("and") + ",5", false, false, true},  // HotChoice ignores all rules if one of them is invalid
  };
  for (const Case& test : cases) {
    EXPECT_EQ(Check(test.rules, Activity), test.activity) << test.rules;
    EXPECT_EQ(Check(test.rules, Bulletin), test.bulletin) << test.rules;
    EXPECT_EQ(Check(test.rules, HotChoice), test.hotChoice) << test.rules;
  }

  const std::string two = good("") + "," + bad("");
  // The group's own word joins its rules. Those below all say "and" themselves, yet the "or" group
  // passes with one false and one true rule.
  const auto group = [](const std::string& logic, const std::string& rules) {
    return R"({"logic": ")" + logic + R"(", "content": [)" + rules + "]}";
  };
  // With four works, zero is true and none is false.
  const std::string zero = Rule("u_color_count", ">", "0"), none = Rule("u_color_count", "<", "0");
  // A group without a joining word passes even though its rule is false, and so does a list with
  // an invalid entry like 5. Otherwise a single failing group makes the whole list fail.
  const std::pair<std::string, bool> groups[] = {
      {"", true},
      {group("and", ""), true},
      {group("or", none + "," + zero), true},
      {group("and", none + "," + zero), false},
      {group("xor", zero), true},
      {group("xor", zero + "," + zero), false},
      {group("and", zero) + "," + group("and", none), false},
      {group("", none), true},
      {group("and", zero) + ", 5, " + group("and", none), true},
  };
  for (const auto& [text, passes] : groups)
    EXPECT_EQ(CheckConditions(ParseConfigCondition("[" + text + "]")), passes) << text;
}

TEST_F(ConditionHelperTest, CountsFinishedPicturesEvenIfDeleted)
{
  // If the deleted picture no longer counted, finish_cnt would drop to 2 and the rule would fail.
  DataHelper::DeletePicSaveData("a", true);
  for (const ConditionUse use : {Activity, Bulletin, HotChoice})
    EXPECT_TRUE(Check(Rule("finish_cnt", ">=", "3"), use));
}

TEST_F(ConditionHelperTest, UnknownCountryIsInNoCountryList)
{
  GlobalData::CountryCode = "";
  for (const ConditionUse use : {HotChoice, AdStrategy}) {
    EXPECT_TRUE(Check(Rule("country_code", "notin", R"(["US"])"), use));
    EXPECT_FALSE(Check(Rule("country_code", "in", R"(["US"])"), use));
  }
}

// Without rules, groups of rules pass, while the rules of an event don't.
TEST_F(ConditionHelperTest, TreatsTruncatedRulesAsMissing)
{
  const std::string rules = "[" + Rule("country_code", "in", R"(["US", "\u00e9"])") + ", " +
                            Rule("finish_cnt", ">", "1", "or") + "]";
  const std::string groups = R"([{"logic": "and", "content": )" + rules + "}]";
  for (std::size_t length = 1; length < groups.size(); ++length) {
    EXPECT_TRUE(CheckConditions(ParseConfigCondition(groups.substr(0, length))));
    // The groups are longer than the rules, so the length is capped to leave off at least the
    // closing bracket of the rules.
    EXPECT_FALSE(CheckConditions(
        ParseCondition(rules.substr(0, std::min(length, rules.size() - 1)), Activity), Activity));
  }
  // Shows that the complete text is valid and holds both rules, so the results above come from the
  // cuts.
  EXPECT_EQ(ParseCondition(rules, HotChoice).size(), 2u);
}
