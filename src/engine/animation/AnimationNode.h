#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/animation/KeyFrames.h"

namespace engine {

// An element of an XML file in assets/animations. Reading functions throw a std::runtime_error that names the
// file, line and attribute.
class AnimationNode {
public:
  static AnimationNode Parse(const std::string& fileName, const std::string& xml);

  const std::string& GetName() const { return m_name; }
  const std::vector<AnimationNode>& GetChildren() const { return m_children; }
  [[noreturn]] void Fail(const std::string& what) const;

  bool Has(std::string_view attribute) const;
  std::string GetText(std::string_view attribute) const;  // returns "" if the attribute is missing
  KeyFrames::Value Get(std::string_view attribute, const KeyFrames::Value& usual,
                       const KeyFrames::ValueReader& readValue) const;
  float GetNumber(std::string_view attribute, float usual = 0) const;
  Vec2 GetVector(std::string_view attribute, Vec2 usual = {}) const;
  KeyFrames GetKeys(std::string_view attribute, Ease usualEase,
                    const KeyFrames::ValueReader& readValue) const;
  // Returns the ease for keys that don't name one: the attribute "ease" of this element, or else InOutSine.
  Ease GetEase() const;

  // Throws if an attribute of this element or its children was never read, since it must be a mistake in the
  // file.
  void CheckAllRead() const;

private:
  struct Attribute {
    std::string name, value;
    mutable bool read = false;
  };
  const Attribute* Find(std::string_view name) const;

  std::string m_name;
  std::string m_place;  // file name and line of this element, for error messages
  std::vector<Attribute> m_attributes;
  std::vector<AnimationNode> m_children;
};

}  // namespace engine
