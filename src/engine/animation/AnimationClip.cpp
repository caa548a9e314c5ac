#include "engine/animation/AnimationClip.h"

#include <algorithm>
#include <cmath>

#include "engine/animation/AnimationFiles.h"
#include "engine/base/Log.h"
#include "engine/base/PerRun.h"
#include "engine/scene/Group.h"
#include "engine/scene/SceneObject.h"
#include "engine/widgets/Image.h"

namespace engine {

namespace {

using Channel = AnimationClip::Channel;
using Value = KeyFrames::Value;

bool ReadSwitch(std::string_view text, Value& value)
{
  value[0] = text == "true";
  return text == "true" || text == "false";
}

// The XML attribute of a channel, and the function that reads its values.
struct ChannelInfo {
  const char* attribute;
  Channel channel;
  bool (*read)(std::string_view, Value&);
};
constexpr ChannelInfo channels[] = {
    {"position", Channel::Position, KeyFrames::ReadVector},
    {"rotation", Channel::Rotation, KeyFrames::ReadNumber},
    {"scale", Channel::Scale, KeyFrames::ReadVector},
    {"size", Channel::Size, KeyFrames::ReadVector},
    {"color", Channel::Color, KeyFrames::ReadColor},
    {"alpha", Channel::Alpha, KeyFrames::ReadNumber},
    {"fill", Channel::Fill, KeyFrames::ReadNumber},
    {"active", Channel::Active, ReadSwitch},
};

AnimationClip ReadClip(const AnimationNode& top)
{
  AnimationClip clip;
  for (const AnimationNode& node : top.GetChildren()) {
    if (node.GetName() != "object")
      node.Fail("unknown element; a clip has only 'object' elements");
    for (const ChannelInfo& info : channels) {
      if (!node.Has(info.attribute))
        continue;
      clip.lines.push_back(
          {node.GetText("path"), info.channel, node.GetKeys(info.attribute, top.GetEase(), info.read)});
      clip.length = std::max(clip.length, clip.lines.back().keys.GetLength());
    }
  }
  clip.length = top.GetNumber("length", clip.length);
  top.CheckAllRead();
  return clip;
}

void SetAlpha(SceneObject& object, float alpha)
{
  if (Group* const group = object.Get<Group>())
    group->SetAlpha(alpha);
  else if (Graphic* const graphic = object.Get<Graphic>())
    graphic->SetAlpha(alpha);
}

void Set(SceneObject& object, Channel channel, const Value& value)
{
  switch (channel) {
    case Channel::Position:
      return object.SetPosition({value[0], value[1]});
    case Channel::Rotation:
      return object.SetRotation({0, 0, value[0]});
    case Channel::Scale:
      return object.SetScale({value[0], value[1], object.GetScale().z});
    case Channel::Size:
      return object.SetSize({value[0], value[1]});
    case Channel::Color:
      if (Graphic* const graphic = object.Get<Graphic>())
        graphic->SetColor({value[0], value[1], value[2], value[3]});
      return;
    case Channel::Alpha:
      return SetAlpha(object, value[0]);
    case Channel::Fill:
      if (Image* const image = object.Get<Image>())
        image->SetFill(value[0]);
      return;
    case Channel::Active:
      if (object.IsActive() != (value[0] >= 1))
        object.SetActive(value[0] >= 1);
  }
}

PerRun<AnimationFiles<AnimationClip, &ReadClip>> clipFiles;

}  // namespace

std::shared_ptr<const AnimationClip> AnimationClip::Read(const std::string& name, const std::string& xml)
{
  return clipFiles->Read(name, xml);
}

std::shared_ptr<const AnimationClip> AnimationClip::Load(const std::string& name)
{
  return clipFiles->Load(name);
}

ClipRun::ClipRun(std::shared_ptr<const AnimationClip> clip, SceneObject& root) : m_clip(std::move(clip))
{
  for (std::size_t i = 0; m_clip && i < m_clip->lines.size(); ++i) {
    const std::string& path = m_clip->lines[i].path;
    m_targets.push_back(path == "." ? &root : root.Find(path));
    if (!m_targets.back())
      Log::Error("Can't animate '" + path + "': '" + root.name + "' has no such child");
  }
}

void ClipRun::Show(float time)
{
  m_time = time;
  for (std::size_t i = 0; i < m_targets.size(); ++i) {
    const AnimationClip::Line& line = m_clip->lines[i];
    if (m_targets[i])
      Set(*m_targets[i], line.channel, line.keys.At(time));
  }
}

bool ClipRun::Advance(float seconds, bool loops)
{
  const float time = m_time + seconds, length = GetLength();
  const bool ends = time >= length;
  Show(!ends ? time : loops && length > 0 ? std::fmod(time, length) : length);
  return ends;
}

}  // namespace engine
