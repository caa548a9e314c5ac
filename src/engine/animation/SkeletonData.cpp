/*
 * Reads skeletons from XML and answers questions about them by name. Read and Load both go through
 * "files", which calls ReadData, and there a Reader works through the elements in document order.
 * Names are turned into indexes at once by FindIn, so bones must stand before the slots that use
 * them, and slots and their looks before the animations that refer to them. Skeleton relies on the
 * order made here: parents before children, and the default skin first.
 */
#include "engine/animation/SkeletonData.h"

#include <algorithm>

#include "engine/animation/AnimationFiles.h"
#include "engine/base/PerRun.h"
#include "engine/drawing/Resources.h"

namespace engine {

namespace {

using Data = SkeletonData;

// Searches only what has been read so far, so a reference to an element further down in the
// document fails, too.
template <class List>
int FindIn(const List& list, const AnimationNode& node, std::string_view attribute)
{
  const std::string name = node.GetText(attribute);
  const auto found = std::ranges::find(list, name, &List::value_type::name);
  if (found == list.end())
    node.Fail("the attribute '" + std::string(attribute) + "' names '" + name + "', which doesn't exist");
  return int(found - list.begin());
}

Data::BonePose ReadPlace(const AnimationNode& node)
{
  // A missing scale becomes 1, since 0 would shrink the part to nothing.
  return {node.GetVector("at"), node.GetNumber("rotation"), node.GetVector("scale", {1, 1})};
}

// Reads the XML of a skeleton. Throws a std::runtime_error if something is wrong.
class Reader {
public:
  explicit Reader(const AnimationNode& top) : m_art(top.Has("art") ? top.GetText("art") + "/" : "")
  {
    // Exists even if the document has no looks, because Skeleton wears the first skin in every
    // case.
    m_data.skins.push_back({"default", {}});
    for (const AnimationNode& node : top.GetChildren())
      ReadPart(node);
    top.CheckAllRead();
  }
  // Moves the data out, so it can be called only once for each reader.
  Data Take() { return std::move(m_data); }

private:
  void ReadPart(const AnimationNode& node)
  {
    if (node.GetName() == "bone")
      return ReadBone(node, -1);
    if (node.GetName() == "slot")
      return ReadSlot(node);
    if (node.GetName() == "look")
      return ReadLook(node, m_data.skins.front());
    if (node.GetName() == "skin")
      return ReadSkin(node);
    if (node.GetName() != "animation")
      node.Fail("unknown element in a skeleton");
    ReadAnimation(node);
  }

  void ReadBone(const AnimationNode& node, int parent)
  {
    // Taken before the bone is added, as the children then need it as their parent's index.
    const int index = int(m_data.bones.size());
    m_data.bones.push_back({node.GetText("name"), parent, ReadPlace(node)});
    for (const AnimationNode& child : node.GetChildren())
      ReadBone(child, index);
  }

  // The attribute "sprite" of a slot becomes a look of the default skin, with the name of the slot.
  void ReadSlot(const AnimationNode& node)
  {
    Data::Slot slot{.name = node.GetText("name"), .bone = FindIn(m_data.bones, node, "bone")};
    // Index 0 is the slot's own name, which ReadLook uses for looks without a name.
    slot.looks = {slot.name};
    const auto color = node.Get("color", {1, 1, 1, 1}, KeyFrames::ReadColor);
    slot.setup.color = {color[0], color[1], color[2], color[3]};
    m_data.slots.push_back(std::move(slot));
    if (node.Has("sprite"))
      m_data.skins.front().entries.push_back({int(m_data.slots.size()) - 1, 0, ReadSprite(node)});
  }

  void ReadSkin(const AnimationNode& node)
  {
    m_data.skins.push_back({node.GetText("name"), {}});
    for (const AnimationNode& look : node.GetChildren())
      ReadLook(look, m_data.skins.back());
  }

  // Looks of the same name share one index in all skins. If a slot "hand" gets the look "fist" as
  // index 1, each further skin with a "fist" fills index 1 as well, and animations work with any
  // skin.
  void ReadLook(const AnimationNode& node, Data::Skin& skin)
  {
    const int slot = FindIn(m_data.slots, node, "slot");
    auto& names = m_data.slots[slot].looks;
    const std::string name = node.Has("name") ? node.GetText("name") : names.front();
    const auto known = std::ranges::find(names, name);
    // Computed before the name is added, which would invalidate the iterator. For a new name it
    // equals the old size, which is the place where the name is put.
    const int index = int(known - names.begin());
    if (known == names.end())
      names.push_back(name);
    skin.entries.push_back({slot, index, ReadSprite(node)});
  }

  Data::Look ReadSprite(const AnimationNode& node)
  {
    const std::string name = m_art + node.GetText("sprite");
    Data::Look look{Resources::GetSprite(name), ReadPlace(node), {}};
    if (!look.sprite)
      node.Fail("there is no sprite '" + name + "'");
    // The whole figure becomes one mesh with one texture. The first sprite has nothing to be
    // compared with, so m_hasSprites lets it pass.
    if (std::exchange(m_texture, look.sprite->texture) != look.sprite->texture && m_hasSprites)
      node.Fail("the sprite '" + name + "' isn't in the same texture as the other sprites");
    m_hasSprites = true;
    look.size = node.GetVector("size", look.sprite->size);
    return look;
  }

  void ReadAnimation(const AnimationNode& node)
  {
    Data::Animation animation{.name = node.GetText("name")};
    const Ease ease = node.GetEase();
    const auto add = [&](const AnimationNode& part, const char* attribute, Data::Channel channel, int target,
                         const KeyFrames::ValueReader& readValue) {
      if (!part.Has(attribute))
        return;
      animation.lines.push_back({channel, target, part.GetKeys(attribute, ease, readValue)});
      // Indexes of looks must not be blended: halfway between 0 and 2 would be 1, which is another
      // look.
      for (KeyFrames::Key& key : animation.lines.back().keys.keys)
        key.holds |= channel == Data::Channel::Look;
      animation.length = std::max(animation.length, animation.lines.back().keys.GetLength());
    };
    for (const AnimationNode& part : node.GetChildren()) {
      if (part.GetName() == "bone") {
        const int bone = FindIn(m_data.bones, part, "name");
        add(part, "at", Data::Channel::Position, bone, KeyFrames::ReadVector);
        add(part, "rotation", Data::Channel::Rotation, bone, KeyFrames::ReadNumber);
        add(part, "scale", Data::Channel::Scale, bone, KeyFrames::ReadVector);
      } else if (part.GetName() == "slot") {
        const int slot = FindIn(m_data.slots, part, "name");
        add(part, "color", Data::Channel::Color, slot, KeyFrames::ReadColor);
        // Added after the colour, so that it replaces the colour's alpha if a slot has both.
        add(part, "alpha", Data::Channel::Alpha, slot, KeyFrames::ReadNumber);
        add(part, "look", Data::Channel::Look, slot, LookReader(m_data.slots[slot]));
      } else {
        part.Fail("unknown element; an animation has only 'bone' and 'slot' elements");
      }
    }
    // The attribute takes precedence over the end of the longest line, whether it is longer or
    // shorter.
    animation.length = node.GetNumber("length", animation.length);
    m_data.animations.push_back(std::move(animation));
  }

  // Returns a function that converts the name of a look into its index, and "none" into -1.
  static KeyFrames::ValueReader LookReader(const Data::Slot& slot)
  {
    // Refers to the slot in m_data, so the function may only be used while no slots are being
    // added. An unknown name is reported by returning false.
    return [&slot](std::string_view name, KeyFrames::Value& value) {
      const auto found = std::ranges::find(slot.looks, name);
      value[0] = name == "none" ? -1 : float(found - slot.looks.begin());
      return name == "none" || found != slot.looks.end();
    };
  }

  Data m_data;
  std::string m_art;  // folder of the sprites, with a slash at the end
  std::shared_ptr<Texture> m_texture;
  bool m_hasSprites = false;
};

Data ReadData(const AnimationNode& top)
{
  return Reader(top).Take();
}

PerRun<AnimationFiles<Data, &ReadData>> files;

}  // namespace

std::shared_ptr<const SkeletonData> SkeletonData::Read(const std::string& name, const std::string& xml)
{
  return files->Read(name, xml);
}

std::shared_ptr<const SkeletonData> SkeletonData::Load(const std::string& name)
{
  return files->Load(name);
}

std::vector<std::string> SkeletonData::GetAnimations() const
{
  std::vector<std::string> names;
  std::ranges::transform(animations, std::back_inserter(names), &Animation::name);
  return names;
}

std::vector<std::string> SkeletonData::GetSkins() const
{
  std::vector<std::string> names;
  std::ranges::transform(skins, std::back_inserter(names), &Skin::name);
  return names;
}

// The pointer leads into this object's list and is valid only as long as that is. Of several
// animations with the same name, the first is found.
const SkeletonData::Animation* SkeletonData::FindAnimation(std::string_view name) const
{
  const auto found = std::ranges::find(animations, name, &Animation::name);
  return found == animations.end() ? nullptr : &*found;
}

float SkeletonData::GetDuration(std::string_view animation) const
{
  const Animation* const found = FindAnimation(animation);
  return found ? found->length : 0;
}

bool FromText(std::string_view name, std::shared_ptr<const SkeletonData>& value)
{
  // A failure leaves null in "value", not what it held before.
  value = SkeletonData::Load(std::string(name));
  return value != nullptr;
}

}  // namespace engine
