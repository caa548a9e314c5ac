#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/animation/KeyFrames.h"

namespace engine {

// An element of an XML file of assets/animations. Reading throws runtime_errors that name file, line and
// attribute.
class AnimationNode {
public:
  static AnimationNode Parse(const std::string& fileName, const std::string& xml);

  const std::string& GetName() const { return m_name; }
  const std::vector<AnimationNode>& GetChildren() const { return m_children; }
  [[noreturn]] void Fail(const std::string& what) const;

  bool Has(std::string_view attribute) const;
  std::string GetText(std::string_view attribute) const;  // empty where it is missing
  KeyFrames::Value Get(std::string_view attribute, const KeyFrames::Value& usual,
                       const KeyFrames::ValueReader& readValue) const;
  float GetNumber(std::string_view attribute, float usual = 0) const;
  Vec2 GetVector(std::string_view attribute, Vec2 usual = {}) const;
  KeyFrames GetKeys(std::string_view attribute, Ease usualEase,
                    const KeyFrames::ValueReader& readValue) const;
  // The one that the keys below use where they name none.
  Ease GetEase() const;

  // Whatever nobody has asked for is a mistake in the file.
  void CheckAllRead() const;

private:
  struct Attribute {
    std::string name, value;
    mutable bool read = false;
  };
  const Attribute* Find(std::string_view name) const;

  std::string m_name;
  std::string m_place;  // file and line
  std::vector<Attribute> m_attributes;
  std::vector<AnimationNode> m_children;
};

}  // namespace engine
