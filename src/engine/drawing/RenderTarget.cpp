#include "engine/drawing/RenderTarget.h"

#include "engine/base/PerRun.h"
#include "engine/drawing/DrawList.h"
#include "engine/drawing/LooseTextures.h"
#include "engine/drawing/Renderer.h"
#include "engine/pictures/Pixels.h"

namespace engine {

RenderTarget::RenderTarget(std::shared_ptr<Texture> texture) : m_texture(std::move(texture))
{
  if (Renderer* const renderer = Renderer::Get())
    m_buffer = renderer->MakeTarget(m_texture->Prepare());
}

std::shared_ptr<RenderTarget> RenderTarget::Make(int width, int height, TextureFilter filter)
{
  const TextureOptions options{.filter = filter, .isPremultiplied = true};
  const std::shared_ptr<Texture> texture(
      new Texture(Vec2Int{width, height}, PixelFormat::Rgba8, options, nullptr));
  return std::shared_ptr<RenderTarget>(new RenderTarget(texture));
}

void RenderTarget::MakeSoon(int width, int height, TextureFilter filter)
{
  loosetextures::MakeSoon({width, height}, filter);
}

RenderTarget::~RenderTarget()
{
  if (Renderer* const renderer = Renderer::Get(); renderer && m_buffer != 0)
    renderer->DeleteTarget(m_buffer);
}

namespace {

// Unused render targets that RenderTarget::Temporary() can return.
struct Temporaries {
  std::vector<std::shared_ptr<RenderTarget>> free;
};
PerRun<Temporaries> temporaries;

constexpr std::size_t mostFree = 4;

}  // namespace

std::shared_ptr<RenderTarget> RenderTarget::Temporary(int width, int height)
{
  auto& free = temporaries->free;
  const auto fits = [&](const auto& target) {
    return target->GetWidth() == width && target->GetHeight() == height;
  };
  const auto found = std::ranges::find_if(free, fits);
  const auto target = found == free.end() ? Make(width, height) : *found;
  if (found != free.end())
    free.erase(found);
  return {target.get(), [target](RenderTarget*) {
            if (!temporaries.Exists())
              return;
            temporaries->free.push_back(target);
            if (temporaries->free.size() > mostFree)
              temporaries->free.erase(temporaries->free.begin());
          }};
}

void RenderTarget::FreeTemporaries()
{
  if (temporaries.Exists())
    temporaries->free.clear();
}

void RenderTarget::Clear(Color color)
{
  if (Renderer* const renderer = Renderer::Get())
    renderer->Clear(*this, color);
  DrawList::NoteChange();
}

static void Draw(const RenderTarget& target, const DrawList::State& state, std::span<const Quad> quads)
{
  Renderer* const renderer = Renderer::Get();
  if (!renderer)
    return;
  const Vec2 size = target.GetTexture()->GetSize();
  Mesh mesh;
  for (const Quad& quad : quads)
    mesh.AddQuad(Rect::Between(quad.place.Min() * size, quad.place.Max() * size), quad.uv, quad.color);
  DrawList list;
  list.Add(state, mesh.vertices, mesh.triangles);
  renderer->Draw(list, &target, {target.GetWidth(), target.GetHeight()});
  DrawList::NoteChange();
}

void RenderTarget::Copy(const std::shared_ptr<Texture>& source, const Material* material)
{
  if (!material)
    m_texture->m_options.isPremultiplied = !source->IsStraight();
  const Quad whole{{0, 0, 1, 1}};
  Draw(*this, {std::make_shared<Material>(material ? *material : Material("copy")), source, {}}, {&whole, 1});
}

Pixels RenderTarget::Read(RectInt box, Vec2Int size) const
{
  if (box.IsEmpty())
    box = {0, 0, GetWidth(), GetHeight()};
  Renderer* const renderer = Renderer::Get();
  Pixels pixels = renderer ? renderer->Read(*this, box) : Pixels(box.width, box.height);
  return size == Vec2Int() ? pixels : Resize(pixels, size.x, size.y);
}

void DrawQuads(RenderTarget& target, std::span<const Quad> quads, const Material& material)
{
  Draw(target, {std::make_shared<Material>(material), nullptr, {}}, quads);
}

}  // namespace engine
