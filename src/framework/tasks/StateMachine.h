#pragma once

#include <any>
#include <functional>
#include <memory>
#include <string>
#include <typeinfo>
#include <unordered_map>
#include <vector>

#include "framework/Engine.h"
#include "framework/TypeName.h"

namespace engine {
class Tracked;
}

namespace vessa {

class StateMachine;

// Interface of a state in a StateMachine.
class IStateNode {
public:
  virtual ~IStateNode() = default;
  virtual void OnCreate(StateMachine& machine) = 0;
  virtual void OnEnter() = 0;
  virtual void OnUpdate() = 0;
  virtual void OnExit() = 0;
};

// Holds states (nodes), each identified by its class name, and runs one at a time. TryChangeNextState() goes
// through them in the order in which they were added.
class StateMachine {
public:
  explicit StateMachine(Tracked* owner = nullptr) : owner(owner) {}

  void AddNode(std::shared_ptr<IStateNode> node);
  template <class T>
  void AddNode()
  {
    AddNode(std::make_shared<T>());
  }

  // Starts with the given node. Throws std::runtime_error if there is no such node.
  void Run(const std::string& entryNode);
  template <class T>
  void Run()
  {
    Run(FullTypeName(typeid(T)));
  }
  void ChangeState(const std::string& nodeName);
  template <class T>
  void ChangeState()
  {
    ChangeState(FullTypeName(typeid(T)));
  }
  // Enters the node that was added after the current one. Returns false if the current node is the last.
  bool TryChangeNextState();
  void Update();
  void StopAtEnd(bool callExit);
  void Clear();

  bool IsCurrent(const IStateNode& node) const { return m_curNode.get() == &node; }
  std::string CurrentNode() const { return m_curNode ? NameOf(*m_curNode) : ""; }
  std::string PreviousNode() const { return m_preNode ? NameOf(*m_preNode) : ""; }

  void SetBlackboardValue(const std::string& key, std::any value) { m_blackboard[key] = std::move(value); }
  std::any GetBlackboardValue(const std::string& key) const;

  Tracked* const owner;
  std::function<void(const IStateNode& left)> onPreChangeToNextState;

private:
  static std::string NameOf(const IStateNode& node) { return FullTypeName(typeid(node)); }
  std::shared_ptr<IStateNode> Find(const std::string& name) const;
  void Enter(std::shared_ptr<IStateNode> node, std::size_t position);
  std::size_t PositionOf(const std::string& name) const;

  std::unordered_map<std::string, std::shared_ptr<IStateNode>> m_nodes;
  std::vector<std::string> m_order;
  std::size_t m_position = 0;  // index of the current node in m_order
  std::shared_ptr<IStateNode> m_preNode;
  std::shared_ptr<IStateNode> m_curNode;
  std::unordered_map<std::string, std::any> m_blackboard;
};

}  // namespace vessa
