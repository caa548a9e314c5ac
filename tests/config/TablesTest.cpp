/*
 * Checks that config tables read back what was written, refuse damaged bytes, link their rows to
 * those of other tables and can be overwritten while rows are in use. WriteTable produces the
 * bytes that a table's constructor takes, and MakeFullRow fills a row through its field
 * descriptions, so the round trip covers each table without naming its members.
 */
#include <gtest/gtest.h>

#include "config/ConfigTableLoader.h"
#include "engine/app/Application.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"

using namespace vessa;
using namespace GameConfig;

namespace {

// The type id comes before the rows, so the bytes belong to one kind of table.
template <class T>
std::string WriteTable(const std::vector<typename T::Row>& rows)
{
  std::string bytes;
  TableFormat::Write(TypeOf<std::int32_t>(), &T::typeId, bytes);
  TableFormat::Write(TypeOf<std::vector<typename T::Row>>(), &rows, bytes);
  return bytes;
}

// Returns a row in which every member has a value that isn't the default.
template <class Row>
Row MakeFullRow()
{
  using Kind = ValueType::Kind;
  const auto make = [](const ValueType& type) -> JsonValue {
    return type.kind == Kind::Text   ? JsonValue("ü\n")
           : type.kind == Kind::Bool ? JsonValue(true)
                                     : JsonValue(3);
  };
  Row row;
  for (const Field& field : FieldsOf(std::type_identity<Row>{})) {
    const ValueType& type = field.type();
    JsonValue value = make(type);
    // A list gets two elements, and a shared value gets one of its element type. For both, the
    // value made above is only a placeholder.
    if (type.kind == Kind::List)
      value = JsonValue::List{make(type.list.element()), make(type.list.element())};
    else if (type.kind == Kind::Shared)
      value = make(type.shared.element());
    // Reads an object with this single member, such as {"Id": 3}, and relies on ReadInto leaving
    // the members set earlier as they are.
    JsonValue(JsonValue::Object{{std::string(field.name), value}}).ReadInto(row);
  }
  return row;
}

class TablesTest : public testing::Test {
protected:
  Application app;
};

TEST_F(TablesTest, EveryTableReadsBackItsRows)
{
  Tables().ForEach([]<class T>(const std::string& name, const std::shared_ptr<T>&) {
    const typename T::Row row = MakeFullRow<typename T::Row>();
    const T table(WriteTable<T>({row}));
    ASSERT_EQ(table.DataList().size(), 1u) << name;
    EXPECT_EQ(ToJson(table.DataList()[0]), ToJson(row)) << name;
    // Finds number members that MakeFullRow left at zero, which the comparison above would miss
    // because both sides would agree.
    EXPECT_EQ(ToJson(row).find(":0,"), std::string::npos) << name;
  });
}

TEST_F(TablesTest, MissingValuesAndRowsAreNull)
{
  const ExampleTable table(WriteTable<ExampleTable>({{.Id = 5}}));
  EXPECT_EQ(table.GetOrDefault(5)->Desc, nullptr);
  EXPECT_EQ(table.GetOrDefault(5)->RewardId, nullptr);
  EXPECT_EQ(table.GetOrDefault(6), nullptr);
  EXPECT_TRUE(ExampleTable(WriteTable<ExampleTable>({})).DataList().empty());
}

TEST_F(TablesTest, DamagedFilesAreRefused)
{
  const std::string whole = WriteTable<PetClothingTable>({MakeFullRow<PetClothingTableData>()});
  // Tries each shorter beginning, from no bytes at all to all but the last one.
  for (std::size_t size = 0; size < whole.size(); ++size)
    EXPECT_THROW(PetClothingTable(whole.substr(0, size)), std::runtime_error) << size;
  // writes a huge number to each position, since some of them are counts
  for (std::size_t at = 4; at + 4 <= whole.size(); ++at) {
    std::string forged = whole;
    forged.replace(at, 4, "\xf0\xff\xff\x7f");
    try {
      // The braces are needed: with parentheses this line would declare a new variable called
      // forged instead of reading the bytes.
      PetClothingTable{forged};
    } catch (const std::runtime_error&) {
    }
  }
  // Refuses surplus bytes, the bytes of another table and two rows with the same Id.
  EXPECT_THROW(PetClothingTable(whole + "more"), std::runtime_error);
  EXPECT_THROW(PetTable{whole}, std::runtime_error);
  EXPECT_THROW(PetTable(WriteTable<PetTable>({{.Id = 1}, {.Id = 1}})), std::runtime_error);
}

TEST_F(TablesTest, TheGamesOwnTablesLoadWithoutErrors)
{
  // The tables exist before they are loaded, but have no rows.
  EXPECT_TRUE(ConfigTableLoader::Configs().TbEarlyLanguage->DataList().empty());
  ConfigTableLoader::LoadTables();
  EXPECT_EQ(Log::LastError(), "");
  EXPECT_EQ(ConfigTableLoader::Configs().TbEarlyLanguage->GetOrDefault("Calm_Relax_Focus")->German,
            "Ruhe. Entspannung. Freude.");
  EXPECT_FALSE(ConfigTableLoader::GetForuTagConfigs().empty());
  for (const PetClothingTableData& clothing : ConfigTableLoader::GetPetClothTableData())
    EXPECT_NE(clothing.Pet_Ref, nullptr) << clothing.Id;
}

TEST_F(TablesTest, TablesCanBeOverwrittenWhileInUse)
{
  const auto& pets = ConfigTableLoader::GetPetTableData();
  const PetTableData* const pet = ConfigTableLoader::Configs().PetTable->GetOrDefault(1);
  // The damaged, unknown and unnamed entries must not keep the valid ones from being applied. The
  // rows and the list fetched above stay usable: pet still has its name although the new PetTable
  // has only row 9.
  ConfigTableLoader::OverwriteTables({
      {"TbSeason", WriteTable<TbSeason>({{.Id = 1, .Flowers = {5, 6}}})},
      {"TbSeasonFlower", WriteTable<TbSeasonFlower>({{.Id = 6, .Name = "rose"}})},
      {"PetTable", WriteTable<PetTable>({{.Id = 9}})},
      {"TbSeasonCup", "damaged"},
      {"TbUnknown", "x"},
      {"", "x"},
  });
  const Tables& tables = ConfigTableLoader::Configs();
  const TbSeasonConfig& season = *tables.TbSeason->GetOrDefault(1);
  ASSERT_EQ(season.Flowers_Ref.size(), 2u);
  // Row 1 names the flowers 5 and 6, but only 6 exists. The missing one keeps its place as null,
  // so that Flowers_Ref stays parallel to Flowers.
  EXPECT_EQ(season.Flowers_Ref[0], nullptr);
  EXPECT_EQ(season.Flowers_Ref[1]->Name, "rose");
  EXPECT_EQ(tables.PetTable->GetOrDefault(1), nullptr);
  EXPECT_EQ(pet->Name, "Mochi");
  EXPECT_EQ(&pets[0], pet);
  EXPECT_EQ(&ConfigTableLoader::GetPetTableData(), &pets);

  // Replaces the flowers alone. The season's row stays the same object and its references are
  // found anew, so now 5 is there and 6 is null.
  ConfigTableLoader::OverwriteTables(
      {{"TbSeasonFlower", WriteTable<TbSeasonFlower>({{.Id = 5, .Name = "iris"}})}});
  ASSERT_EQ(season.Flowers_Ref.size(), 2u);
  EXPECT_EQ(season.Flowers_Ref[0]->Name, "iris");
  EXPECT_EQ(season.Flowers_Ref[1], nullptr);
}

}  // namespace
