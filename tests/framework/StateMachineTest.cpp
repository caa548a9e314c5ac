/*
 * Checks that a state machine walks through its nodes in the order they were added, and that
 * CBaseState reports both sides of a change. Both write to the shared text changes, so each test
 * clears it first.
 */
#include <gtest/gtest.h>

#include "framework/tasks/CBaseState.h"
#include "framework/tasks/CTaskManager.h"
#include "framework/tasks/StateMachine.h"

using namespace vessa;

namespace {

// Records when states begin and end.
std::string changes;

template <int>
struct Node : IStateNode {
  void OnCreate(StateMachine&) override {}
  void OnEnter() override { changes += "in "; }
  void OnUpdate() override {}
  void OnExit() override { changes += "out "; }
};

TEST(StateMachine, RunsNodesInOrderEvenIfRepeated)
{
  changes.clear();
  StateMachine machine;
  machine.AddNode<Node<1>>();
  machine.AddNode<Node<1>>();
  machine.AddNode<Node<2>>();
  machine.Run<Node<1>>();
  EXPECT_TRUE(machine.TryChangeNextState());
  // Node<1> was added twice, so this change leads from a node to its equal, yet exit and enter
  // still run.
  EXPECT_EQ(machine.CurrentNode(), machine.PreviousNode());
  EXPECT_TRUE(machine.TryChangeNextState());
  EXPECT_FALSE(machine.TryChangeNextState());
  machine.StopAtEnd(true);
  EXPECT_EQ(changes, "in out in out in out ");
  EXPECT_EQ(machine.CurrentNode(), "");
}

struct Light : CBaseState<CTaskState> {
  void OnStateChange(CTaskState state, bool isLeave) override
  {
    changes += (isLeave ? "-" : "+") + std::to_string(int(state));
  }
};

TEST(CBaseState, ReportsTheOldAndTheNewState)
{
  changes.clear();
  Light light;
  light.ChangeState(CTaskState::None);
  light.ChangeState(CTaskState::None);
  light.ChangeState(CTaskState::Loading);
  light.ChangeState(CTaskState::Loading);
  // The first change has no old state to leave, and repeating a state reports nothing.
  EXPECT_EQ(changes, "+0-0+2");
}

}  // namespace
