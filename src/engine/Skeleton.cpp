#include "engine/Skeleton.h"

namespace engine {

struct Skeleton::State {};

std::shared_ptr<SkeletonData> SkeletonData::Load(const std::string&)
{
  return nullptr;
}

Skeleton::Skeleton(std::shared_ptr<SkeletonData> data)
    : m_data(std::move(data)), m_state(std::make_unique<State>())
{
}

Skeleton::~Skeleton() = default;

void Skeleton::SetSkin(std::string_view) {}
void Skeleton::SetSkins(std::span<const std::string>) {}
void Skeleton::SetToSetupPose() {}
bool Skeleton::Play(int, std::string_view, bool, float)
{
  return false;
}
bool Skeleton::Queue(int, std::string_view, bool, float, float)
{
  return false;
}
void Skeleton::Stop(int, float) {}
void Skeleton::StopAll() {}
void Skeleton::SetTime(int, float) {}
float Skeleton::GetTime(int) const
{
  return 0;
}
std::string Skeleton::GetAnimation(int) const
{
  return {};
}
void Skeleton::SetTimeScale(float) {}
void Skeleton::Advance(float) {}
void Skeleton::MakeMesh(Mesh&, Color) const {}
std::shared_ptr<Texture> Skeleton::GetTexture() const
{
  return nullptr;
}

}  // namespace engine
