#include "framework/tasks/StateMachine.h"

#include <algorithm>
#include <stdexcept>

#include "engine/base/Log.h"

namespace vessa {

void StateMachine::AddNode(std::shared_ptr<IStateNode> node)
{
  if (!node)
    throw std::invalid_argument("node");
  const std::string name = NameOf(*node);
  m_order.push_back(name);
  if (Find(name))
    return Log::Error("State node already existed : " + name);
  m_nodes[name] = node;
  node->OnCreate(*this);
}

std::shared_ptr<IStateNode> StateMachine::Find(const std::string& name) const
{
  const auto found = m_nodes.find(name);
  return found == m_nodes.end() ? nullptr : found->second;
}

std::size_t StateMachine::PositionOf(const std::string& name) const
{
  return std::ranges::find(m_order, name) - m_order.begin();
}

void StateMachine::Run(const std::string& entryNode)
{
  m_curNode = m_preNode = Find(entryNode);
  m_position = PositionOf(entryNode);
  if (!m_curNode)
    throw std::runtime_error("Not found entry node: " + entryNode);
  const auto entered = m_curNode;
  entered->OnEnter();
}

void StateMachine::ChangeState(const std::string& nodeName)
{
  auto node = Find(nodeName);
  if (!node)
    return Log::Error("Can not found state node : " + nodeName);
  Enter(std::move(node), PositionOf(nodeName));
}

// Leaves the current node and enters another. OnExit() and OnEnter() can change the state again, so the local
// pointers keep both nodes alive.
void StateMachine::Enter(std::shared_ptr<IStateNode> node, std::size_t position)
{
  const auto left = m_preNode = m_curNode;
  if (left)
    left->OnExit();
  m_curNode = node;
  m_position = position;
  node->OnEnter();
}

// Uses the position instead of the class name, because a class that was added twice would lead back to its
// first position.
bool StateMachine::TryChangeNextState()
{
  if (m_curNode && onPreChangeToNextState)
    onPreChangeToNextState(*m_curNode);
  const std::size_t next = m_position + 1;
  if (next >= m_order.size())
    return false;
  Enter(Find(m_order[next]), next);
  return true;
}

void StateMachine::Update()
{
  if (const auto node = m_curNode)
    node->OnUpdate();
}

void StateMachine::StopAtEnd(bool callExit)
{
  if (const auto node = m_curNode; node && callExit)
    node->OnExit();
  Clear();
}

void StateMachine::Clear()
{
  m_preNode = m_curNode = nullptr;
  m_position = 0;
  m_order.clear();
  m_blackboard.clear();
  m_nodes.clear();
}

std::any StateMachine::GetBlackboardValue(const std::string& key) const
{
  const auto found = m_blackboard.find(key);
  if (found != m_blackboard.end())
    return found->second;
  Log::Warning("Not found blackboard value : " + key);
  return {};
}

}  // namespace vessa
