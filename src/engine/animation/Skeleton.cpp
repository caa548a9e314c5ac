/*
 * Plays animations on tracks and turns the resulting pose into a mesh. Advance moves the time of
 * each track's entry, raises the events and starts queued animations, but stores no pose. GetPose
 * computes the pose anew from the setup pose and the tracks, and PlaceBones turns it into matrices
 * for MakeMesh and GetBonePlace. Whatever can alter the picture increases m_changes, from which
 * HasChangedSince tells callers whether a new mesh is needed. Listeners run in the middle of
 * Advance and can change the tracks, so references into m_tracks must not be used after an event.
 */
#include "engine/animation/Skeleton.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "engine/base/Log.h"

namespace engine {

using Data = SkeletonData;

// The state of all bones and slots at one moment.
struct Skeleton::Pose {
  // Both lists have the order of those in the skeleton data, so that the targets of lines and the
  // parents of bones serve as indexes.
  std::vector<Data::BonePose> bones;
  std::vector<Data::SlotPose> slots;

  void Apply(const Data::Line& line, float time);
  void MixWith(const Pose& other, float share);
};

// An animation that is being played on a track.
struct Skeleton::Entry {
  const Data::Animation* animation = nullptr;  // null: no animation, such as while the last one fades out
  bool loops = false;
  // Runs on through all repetitions of a loop; GetLocalTime() reduces it to the present one.
  double time = 0;
  int rounds = 0;  // how many times the animation has reached its end
  float mixSeconds = 0;
  float mixTime = 0;
  std::unique_ptr<Entry> from;  // the animation that is being faded out; null if there is none

  // Loops last at least 0.02 seconds, since an empty animation would repeat endlessly within one frame.
  double GetLength() const { return animation ? std::max(animation->length, loops ? 0.02f : 0) : 0; }
  float GetLocalTime() const { return loops ? std::fmod(time, GetLength()) : std::min(time, GetLength()); }
  // An entry that has ended and isn't fading keeps its last pose, so it needs no new mesh.
  bool IsMoving() const { return from || loops || time < GetLength(); }
  void Advance(double seconds);
  void Apply(Pose& pose) const;
};

// A track plays one animation at a time. Others can wait in its queue.
struct Skeleton::Track {
  struct Waiting {
    const Data::Animation* animation;
    bool loops;
    double startAt;  // seconds between the start of the previous animation and that of this one
    float mixSeconds;
  };
  std::unique_ptr<Entry> entry;
  std::vector<Waiting> queue;
  // Increased whenever the entry is replaced or removed. StepTrack compares it to notice that a
  // listener has done so.
  int starts = 0;
};

static float TurnTowards(float from, float to, float share)
{
  // The remainder lies between -180 and 180, so the bone turns the shorter way. From 350 to 10 the
  // difference is 20 rather than -340, and half the share gives 360.
  return from + std::remainder(to - from, 360.0f) * share;
}

// Values replace those in the pose instead of being added to them. What an animation has no line
// for keeps the value of lower tracks or of the setup pose.
void Skeleton::Pose::Apply(const Data::Line& line, float time)
{
  const auto value = line.keys.At(time);
  switch (line.channel) {
    case Data::Channel::Position:
      bones[line.target].position = {value[0], value[1]};
      break;
    case Data::Channel::Rotation:
      bones[line.target].rotation = value[0];
      break;
    case Data::Channel::Scale:
      bones[line.target].scale = {value[0], value[1]};
      break;
    case Data::Channel::Color:
      slots[line.target].color = {value[0], value[1], value[2], value[3]};
      break;
    case Data::Channel::Alpha:
      slots[line.target].color.a = value[0];
      break;
    case Data::Channel::Look:
      slots[line.target].look = int(value[0]);
  }
}

void Skeleton::Pose::MixWith(const Pose& other, float share)
{
  for (std::size_t i = 0; i < bones.size(); ++i) {
    Data::BonePose& bone = bones[i];
    const Data::BonePose& to = other.bones[i];
    bone.position = Lerp(bone.position, to.position, share);
    bone.rotation = TurnTowards(bone.rotation, to.rotation, share);
    bone.scale = Lerp(bone.scale, to.scale, share);
  }
  for (std::size_t i = 0; i < slots.size(); ++i) {
    slots[i].color = Lerp(slots[i].color, other.slots[i].color, share);
    // Looks are indexes and can't be blended, so the new one shows from the start of a fade.
    slots[i].look = other.slots[i].look;
  }
}

void Skeleton::Entry::Advance(double seconds)
{
  time += seconds;
  mixTime += float(seconds);
  // Ends the fade before its share could exceed 1. Dropping the old entry also drops any older
  // fade that it still contains.
  if (mixTime >= mixSeconds)
    from = nullptr;
  if (from)
    from->Advance(seconds);
}

void Skeleton::Entry::Apply(Pose& pose) const
{
  Pose faded;
  if (from) {
    // The old animation is applied to a copy of what lies below, so that neither animation leaves
    // traces in the other.
    faded = pose;
    from->Apply(faded);
  }
  for (std::size_t i = 0; animation && i < animation->lines.size(); ++i)
    pose.Apply(animation->lines[i], GetLocalTime());
  if (from) {
    // After 0.1 of 0.4 seconds, the result is a quarter new and three quarters old. The division
    // is valid because Start only sets "from" if mixSeconds is above 0.
    faded.MixWith(pose, mixTime / mixSeconds);
    pose = std::move(faded);
  }
}

Skeleton::Skeleton(std::shared_ptr<const SkeletonData> data) : m_data(std::move(data))
{
  SetSkins({});
}

// Defined here because Track and Entry, which the members own, are incomplete types in the header.
Skeleton::~Skeleton() = default;

void Skeleton::SetSkin(std::string_view name)
{
  const std::string one(name);
  SetSkins({&one, 1});
}

void Skeleton::SetSkins(std::span<const std::string> names)
{
  m_looks.clear();
  // Gives every slot a null pointer for each of its looks. The pointers set below lead into
  // m_data, which this object keeps alive.
  for (const Data::Slot& slot : m_data->slots)
    m_looks.emplace_back(slot.looks.size());
  const auto wear = [&](const Data::Skin& skin) {
    for (const auto& entry : skin.entries)
      m_looks[entry.slot][entry.look] = &entry.shown;
  };
  // The first skin is the default one and is worn beneath the others, so it shows through wherever
  // they have no entry. This needs data with at least one skin.
  wear(m_data->skins.front());
  for (const std::string& name : names) {
    const auto skin = std::ranges::find(m_data->skins, name, &Data::Skin::name);
    if (skin != m_data->skins.end())
      wear(*skin);
    else
      Log::Warning("There is no skin '" + name + "'");
  }
  ++m_changes;
}

void Skeleton::SetToSetupPose()
{
  for (Track& track : m_tracks) {
    if (track.entry)
      track.entry->from = nullptr;
  }
  ++m_changes;
}

Skeleton::Track& Skeleton::GetTrack(int index)
{
  // Creating a track can move the others in memory, which invalidates references to tracks but not
  // to their entries.
  if (index >= int(m_tracks.size()))
    m_tracks.resize(index + 1);
  return m_tracks[index];
}

void Skeleton::Start(int index, const Data::Animation* animation, bool loops, float mixSeconds)
{
  Track& track = GetTrack(index);
  auto entry = std::make_unique<Entry>();
  entry->animation = animation;
  entry->loops = loops;
  entry->mixSeconds = mixSeconds;
  if (mixSeconds > 0) {
    entry->from = std::move(track.entry);
    // Without an earlier animation, the fade starts from an empty entry, that is, from the lower
    // tracks or the setup pose.
    if (!entry->from)
      entry->from = std::make_unique<Entry>();
  }
  track.entry = std::move(entry);
  ++track.starts;
  ++m_changes;
  // Raised last, since a listener may already replace this entry or destroy the skeleton.
  if (animation)
    onStart.Raise(index, animation->name);
}

bool Skeleton::Play(int track, std::string_view name, bool loops, float mixSeconds)
{
  const Data::Animation* const animation = m_data->FindAnimation(name);
  if (!animation)
    return false;
  GetTrack(track).queue.clear();
  Start(track, animation, loops, mixSeconds);
  return true;
}

bool Skeleton::Queue(int index, std::string_view name, bool loops, float delay, float mixSeconds)
{
  const Data::Animation* const animation = m_data->FindAnimation(name);
  Track& track = GetTrack(index);
  // On an idle track the animation starts at once, and the delay isn't used.
  if (!animation || !track.entry)
    return animation && Play(index, name, loops, mixSeconds);
  // Finds the end of the predecessor, counted from its own start. A loop of 2 seconds in its
  // second repetition has rounds = 1 and ends at 4. A single animation that is already over counts
  // as ending now.
  double end = track.entry->GetLength();
  if (!track.queue.empty())
    end = track.queue.back().animation->length;
  else if (track.entry->loops)
    end *= track.entry->rounds + 1;
  else
    end = std::max(end, track.entry->time);
  track.queue.push_back({animation, loops, end + delay, mixSeconds});
  return true;
}

void Skeleton::Stop(int index, float mixSeconds)
{
  Track& track = GetTrack(index);
  track.queue.clear();
  if (!track.entry)
    return;
  // An entry without animation lets the old one fade out, and raises no onStart.
  if (mixSeconds > 0)
    return Start(index, nullptr, false, mixSeconds);
  track.entry = nullptr;
  ++track.starts;
  ++m_changes;
}

void Skeleton::StopAll()
{
  for (int i = 0; i < int(m_tracks.size()); ++i)
    Stop(i);
}

void Skeleton::SetTime(int index, float seconds)
{
  Entry* const entry = GetTrack(index).entry.get();
  if (!entry)
    return;
  entry->time = seconds;
  const double length = entry->GetLength();
  // Keeps the rounds in step with the time, so that skipped ends raise no onComplete. In a loop of
  // 2 seconds, time 5 gives 2 rounds, and the next end is at 6.
  entry->rounds = entry->loops ? int(seconds / length) : int(seconds >= length);
  ++m_changes;
}

float Skeleton::GetTime(int track) const
{
  const bool plays = track < int(m_tracks.size()) && m_tracks[track].entry;
  return plays ? m_tracks[track].entry->GetLocalTime() : 0;
}

std::string Skeleton::GetAnimation(int track) const
{
  const bool plays =
      track < int(m_tracks.size()) && m_tracks[track].entry && m_tracks[track].entry->animation;
  return plays ? m_tracks[track].entry->animation->name : "";
}

// Advances all tracks. Listeners of onStart and onComplete can play other animations or destroy the skeleton.
void Skeleton::Advance(float seconds)
{
  // Becomes null when a listener destroys the skeleton, so it is tested before members are used
  // again.
  const Ref<Skeleton> self = this;
  for (int i = 0; self && i < int(m_tracks.size()); ++i)
    StepTrack(i, seconds * m_timeScale);
}

// Divides the time at each end and at the start of a queued animation, so that a long frame misses
// no event. A loop of 1 second at time 0.9 that advances by 1.3 stops at 1 and at 2, raising
// onComplete twice, and finishes at 2.2.
void Skeleton::StepTrack(int index, double seconds)
{
  const Ref<Skeleton> self = this;
  const int starts = m_tracks[index].starts;
  while (self && m_tracks[index].entry && m_tracks[index].starts == starts) {
    Track& track = m_tracks[index];
    Entry& entry = *track.entry;
    constexpr double never = std::numeric_limits<double>::infinity();
    const double end = entry.loops || entry.rounds == 0 ? entry.GetLength() * (entry.rounds + 1) : never;
    const double next = track.queue.empty() ? never : track.queue.front().startAt;
    const double goal = std::min({entry.time + seconds, end, next});
    // Must be asked before advancing, or the step that reaches the end wouldn't count as a change.
    m_changes += entry.IsMoving();
    seconds -= goal - entry.time;
    entry.Advance(goal - entry.time);
    // If the end and the queued start coincide, the end comes first, and the next pass starts the
    // queued animation with the time that is left.
    if (goal == end) {
      ++entry.rounds;
      if (entry.animation)
        onComplete.Raise(index, entry.animation->name);
    } else if (goal == next) {
      // A copy, as the element is erased before its values are used.
      const Track::Waiting waiting = track.queue.front();
      track.queue.erase(track.queue.begin());
      Start(index, waiting.animation, waiting.loops, waiting.mixSeconds);
      if (self && index < int(m_tracks.size()))
        StepTrack(index, seconds);
      return;
    } else {
      return;
    }
  }
}

Skeleton::Pose Skeleton::GetPose() const
{
  Pose pose;
  std::ranges::transform(m_data->bones, std::back_inserter(pose.bones), &Data::Bone::setup);
  std::ranges::transform(m_data->slots, std::back_inserter(pose.slots), &Data::Slot::setup);
  for (const Track& track : m_tracks) {
    if (track.entry)
      track.entry->Apply(pose);
  }
  return pose;
}

bool Skeleton::HasChangedSince(unsigned& seen) const
{
  // Stores the present count in "seen" while comparing the old one. As m_changes starts above 0, a
  // counter that begins at 0 reports a change in the first call.
  return std::exchange(seen, m_changes) != m_changes;
}

static Matrix ToMatrix(const Data::BonePose& pose)
{
  return Matrix::From(pose.position, {0, 0, pose.rotation}, {pose.scale.x, pose.scale.y, 1});
}

std::vector<Matrix> Skeleton::PlaceBones(const Pose& pose) const
{
  std::vector<Matrix> bones;
  for (std::size_t i = 0; i < pose.bones.size(); ++i) {
    const int parent = m_data->bones[i].parent;
    const Matrix local = ToMatrix(pose.bones[i]);
    // Relies on parents standing before their children in the list, so that the parent's matrix is
    // already there.
    bones.push_back(parent < 0 ? local : bones[parent] * local);
  }
  return bones;
}

std::optional<Matrix> Skeleton::GetBonePlace(std::string_view name) const
{
  const auto bone = std::ranges::find(m_data->bones, name, &Data::Bone::name);
  if (bone == m_data->bones.end())
    return std::nullopt;
  return PlaceBones(GetPose())[bone - m_data->bones.begin()];
}

void Skeleton::MakeMesh(Mesh& mesh, Color color) const
{
  const Pose pose = GetPose();
  const std::vector<Matrix> bones = PlaceBones(pose);
  for (std::size_t i = 0; i < pose.slots.size(); ++i) {
    // Here "name" is an index into the slot's looks, and a negative one shows nothing. Slots are
    // added in list order.
    const auto& [tint, name] = pose.slots[i];
    const Data::Look* const look = name < 0 ? nullptr : m_looks[i][name];
    if (!look || tint.a <= 0)
      continue;
    const Matrix place = bones[m_data->slots[i].bone] * ToMatrix(look->place);
    const Color32 shown = Color{color.r * tint.r, color.g * tint.g, color.b * tint.b, color.a * tint.a};
    const Rect uv = look->sprite->uv;
    const auto corner = [&](float x, float y) {
      return Vertex{
          place * Vec3(look->size * Vec2(x - 0.5f, y - 0.5f)), uv.Min() + uv.Size() * Vec2(x, y), shown, {}};
    };
    mesh.AddQuad({corner(0, 0), corner(0, 1), corner(1, 1), corner(1, 0)});
  }
}

std::shared_ptr<Texture> Skeleton::GetTexture() const
{
  // Any sprite will do, because the reader of skeleton data only accepts sprites from one texture.
  for (const Data::Skin& skin : m_data->skins) {
    if (!skin.entries.empty())
      return skin.entries.front().shown.sprite->texture;
  }
  return nullptr;
}

}  // namespace engine
