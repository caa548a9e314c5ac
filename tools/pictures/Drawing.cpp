/*
 * Renders SVG text with librsvg and Cairo and converts the result to rows that begin at the
 * bottom. The constructor only reads the size from the viewBox and keeps the text, so each
 * rendering parses it again through Draw() and Open(). DrawFlat() adds a style sheet for hard
 * edges and outlines and keeps its last grid, whereas DrawSmooth() renders the plain drawing each
 * time. Errors of librsvg pass through ThrowIf() and reach the caller as BadArt.
 */
#include "pictures/Drawing.h"

#include <librsvg/rsvg.h>

#include <algorithm>
#include <memory>

#include "pictures/BadArt.h"

namespace pictures {

namespace {

struct Unref {
  void operator()(RsvgHandle* handle) const { g_object_unref(handle); }
  void operator()(cairo_surface_t* surface) const { cairo_surface_destroy(surface); }
  void operator()(cairo_t* context) const { cairo_destroy(context); }
};
using Surface = std::unique_ptr<cairo_surface_t, Unref>;

// Copies the message before freeing the error that owns it. If this returns, the error is still
// null, so the caller can pass the same variable to the next GLib call.
void ThrowIf(GError* error)
{
  if (!error)
    return;
  const std::string text = error->message;
  g_error_free(error);
  throw BadArt("The SVG can't be read: " + text);
}

std::unique_ptr<RsvgHandle, Unref> Open(const std::string& svg, const std::string& style)
{
  const auto bytes = [](const std::string& text) { return reinterpret_cast<const guint8*>(text.data()); };
  GError* error = nullptr;
  // The handle gets its owner before the error is checked, so that it is also released if the
  // style sheet is refused and ThrowIf() throws.
  std::unique_ptr<RsvgHandle, Unref> handle(rsvg_handle_new_from_data(bytes(svg), svg.size(), &error));
  ThrowIf(error);
  rsvg_handle_set_stylesheet(handle.get(), bytes(style), style.size(), &error);
  ThrowIf(error);
  return handle;
}

Surface Draw(const std::string& svg, const std::string& style, int width, int height)
{
  const auto handle = Open(svg, style);
  Surface surface(cairo_image_surface_create(CAIRO_FORMAT_ARGB32, width, height));
  const std::unique_ptr<cairo_t, Unref> context(cairo_create(surface.get()));
  const RsvgRectangle all{0, 0, double(width), double(height)};
  GError* error = nullptr;
  rsvg_handle_render_document(handle.get(), context.get(), &all, &error);
  ThrowIf(error);
  // Cairo may still hold back drawing operations; the pixels may be read directly only after a
  // flush.
  cairo_surface_flush(surface.get());
  return surface;
}

// The stride is in bytes and can be larger than the pixels of a row need, so the offset is added
// before the cast. The pointer is valid only as long as the surface.
const std::uint32_t* RowOf(const Surface& surface, int y)
{
  const auto* bytes = cairo_image_surface_get_data(surface.get());
  return reinterpret_cast<const std::uint32_t*>(bytes + std::ptrdiff_t(y) *
                                                            cairo_image_surface_get_stride(surface.get()));
}

// Converts a Cairo pixel, whose colours are premultiplied with alpha. Pixels that are more than half
// transparent become 0.
std::uint32_t MakeOpaque(std::uint32_t pixel)
{
  const std::uint32_t alpha = pixel >> 24;
  if (alpha < 128)
    return 0;
  const auto channel = [&](int shift) {
    // Divides by alpha with rounding: a stored 100 with alpha 200 becomes (25500 + 100) / 200 =
    // 128. The limit keeps a channel from spilling into its neighbour's bits.
    return std::min(255u, ((pixel >> shift & 255) * 255 + alpha / 2) / alpha) << shift;
  };
  return 0xFF000000 | channel(16) | channel(8) | channel(0);
}

}  // namespace

Drawing::Drawing(const std::string& svg) : m_svg(svg)
{
  const auto handle = Open(svg, "");
  gboolean hasBox = false, hasWidth, hasHeight;
  RsvgLength width, height;
  RsvgRectangle box;
  rsvg_handle_get_intrinsic_dimensions(handle.get(), &hasWidth, &width, &hasHeight, &height, &hasBox, &box);
  // DrawFlat() derives the width of the outlines from this size, so a drawing without one can't be
  // used.
  if (!hasBox || box.width <= 0 || box.height <= 0)
    throw BadArt("The SVG has no viewBox");
  m_width = box.width;
  m_height = box.height;
}

// The stroke colour in the style must match `outline`, by which callers recognise lines. As the
// grid is replaced when another size is requested, calls on the same object must not overlap,
// although the method is const.
const Grid<std::uint32_t>& Drawing::DrawFlat(int width, int height) const
{
  if (m_flat.width == width && m_flat.height == height)
    return m_flat;
  // Outlines are four pixels wide, so that they stay closed when a shape is drawn at half its size.
  const std::string style =
      "* { shape-rendering: crispEdges } .shade { display: none }"
      ".outlined > :not(.merged), .outlined > :not(.merged) * { stroke: #010203; stroke-linejoin: round; "
      "stroke-width: " +
      std::to_string(4 * m_width / width) + " }";
  // The stroke width is in units of the viewBox: for a box 200 wide drawn at 800 pixels it is 1,
  // which covers four pixels.
  const Surface surface = Draw(m_svg, style, width, height);
  m_flat = Grid<std::uint32_t>(width, height);
  for (int y = 0; y < height; y++) {
    // Cairo's first row is the top one, while row 0 of a Grid is at the bottom.
    const std::uint32_t* row = RowOf(surface, height - 1 - y);
    std::uint32_t all = ~0u;
    // The top byte of `all` stays 255 only if every pixel in the row is opaque. Such a row can be
    // copied without looking at single pixels.
    for (int x = 0; x < width; x++)
      all &= row[x];
    if (all >> 24 == 255)
      std::copy_n(row, width, m_flat.Row(y));
    else
      std::transform(row, row + width, m_flat.Row(y),
                     [](std::uint32_t pixel) { return pixel >> 24 == 255 ? pixel : MakeOpaque(pixel); });
  }
  return m_flat;
}

engine::Pixels Drawing::DrawSmooth(int width, int height) const
{
  const Surface surface = Draw(m_svg, "", width, height);
  engine::Pixels result(width, height);
  for (int y = 0; y < height; y++) {
    const std::uint32_t* row = RowOf(surface, height - 1 - y);
    for (int x = 0; x < width; x++) {
      const Colour colour = ToColour(MakeOpaque(row[x]));
      // Copies all four channels at once, which needs r, g, b and a to lie in this order in
      // Colour.
      std::copy_n(&colour.r, 4, result.At(x, y));
    }
  }
  return result;
}

}  // namespace pictures
