/*
 * Checks that the state of the pet, its clothes and whether it is hidden survive a restart and
 * reach other devices through the account. Each Device lives in a block of its own, so that its
 * end and the next Device on the same folder act as a restart. The tests start with MeetPet() on
 * the phone, and the later devices get their state from their folder or the account.
 */
#include "framework/time/TimeManager.h"
#include "pets/PetClothes.h"
#include "tests/account/Device.h"

using namespace vessa;

namespace {

struct PetSync : testing::Test {
  static PetModuleState_Sub GetState() { return DataHelper::GetCurrentPetSystemState().second; }
  // Signs in on the phone and waits there until the pet has come.
  void MeetPet(Device& device)
  {
    ASSERT_TRUE(device.SignIn());
    // The clock is moved on by more than a whole day, after which the pet waits for a click. The
    // click is what makes the player meet it.
    TimeManager::Instance()->AddHourCount(25);
    ASSERT_TRUE(device.app.StepUntil([] { return GetState() == PetModuleState_Sub::WaitForClick; }));
    DataHelper::PlayerHandle_ClickPetBtn();
    device.Pass(3);
  }

  // The account and both folders belong to the fixture, so they outlive every Device that a test
  // creates and carry the state from one to the next.
  const SharedAccounts accounts;
  const LastingFolder phone, tablet;
};

}  // namespace

TEST_F(PetSync, KeepsThePetHiddenAndDressedAfterARestart)
{
  constexpr int rainCoat = 1003;
  {
    Device device(phone);
    // An assertion that fails in MeetPet() only leaves that function, so the callers need this
    // check to stop as well.
    ASSERT_NO_FATAL_FAILURE(MeetPet(device));
    DataHelper::PlayerHandle_ChangePetSystemState(false);
    device.Pass(3);
    DataHelper::PlayerHandle_WearCloth(rainCoat);
    device.Pass(3);
    device.app.SetPaused(true);
    device.Pass(1);
  }
  Device device(phone);
  device.Pass(3);
  EXPECT_TRUE(DataHelper::IsPlayerLogined());
  EXPECT_EQ(GetState(), PetModuleState_Sub::Hide);
  EXPECT_EQ(DataHelper::GetWornPetClothes().back(), rainCoat);
}

TEST_F(PetSync, ShowsAPetThatWasMetOnAnotherDevice)
{
  {
    Device device(phone);
    ASSERT_NO_FATAL_FAILURE(MeetPet(device));
  }
  Device device(tablet);
  // The tablet has never met the pet, so it may only appear there after signing in.
  EXPECT_FALSE(device.IsVisible("PetEntranceWindow/goShow"));
  ASSERT_TRUE(device.SignIn());
  EXPECT_TRUE(device.app.StepUntil([&] { return device.IsVisible("PetEntranceWindow/goShow"); }));
}

TEST_F(PetSync, HidesThePetOnAllDevices)
{
  {
    Device device(phone);
    ASSERT_NO_FATAL_FAILURE(MeetPet(device));
  }
  {
    Device device(tablet);
    ASSERT_TRUE(device.SignIn());
    // The tablet must have stored the visible pet first. Otherwise a hidden pet at the end would
    // prove nothing.
    ASSERT_TRUE(device.app.StepUntil([] { return GetState() == PetModuleState_Sub::Show; }));
    device.Pass(1);
  }
  {
    Device device(phone);
    device.Pass(3);
    DataHelper::PlayerHandle_ChangePetSystemState(false);
    device.Pass(3);
  }
  // The tablet goes first, because its folder still says that the pet is shown and it has to take
  // the change from the account. The phone then proves that the tablet hasn't brought the old
  // state back.
  for (const LastingFolder* const folder : {&tablet, &phone}) {
    Device device(*folder);
    device.Pass(3);
    EXPECT_EQ(GetState(), PetModuleState_Sub::Hide);
  }
}
