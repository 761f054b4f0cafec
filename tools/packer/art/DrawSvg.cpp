/*
 * Renders SVG text with librsvg through Cairo, straight into the bytes of a bitmap, and then
 * reorders the colour channels. The smart pointers release the library objects on every way out,
 * including the exceptions thrown by Fail.
 */
#include "tools/packer/art/DrawSvg.h"

#include <librsvg/rsvg.h>

#include "engine/base/Error.h"

/// LeakSanitizer asks for it. fontconfig keeps what it has read of the fonts until the program ends.
extern "C" const char* __lsan_default_suppressions() { return "leak:libfontconfig\n"; }

namespace selvarn::packer {
namespace {

using Handle = std::unique_ptr<RsvgHandle, decltype(&g_object_unref)>;
using Surface = std::unique_ptr<cairo_surface_t, decltype(&cairo_surface_destroy)>;
using Canvas = std::unique_ptr<cairo_t, decltype(&cairo_destroy)>;

// Takes over the error: the message is copied first, because freeing the error frees it too.
[[noreturn]] void Fail(GError* error) {
    const std::string reason = error->message;
    g_error_free(error);
    throw Error("the SVG cannot be drawn: {}", reason);
}

}  // namespace

Bitmap DrawSvg(std::string_view svg, int width, int height) {
    GError* error = nullptr;
    const Handle handle(rsvg_handle_new_from_data(reinterpret_cast<const guint8*>(svg.data()), svg.size(), &error),
                        &g_object_unref);
    if (!handle) Fail(error);
    RsvgRectangle page{};
    rsvg_handle_get_intrinsic_size_in_pixels(handle.get(), &page.width, &page.height);

    Bitmap bitmap = Bitmap::Filled(width, height, kClear);
    const Surface surface(cairo_image_surface_create_for_data(bitmap.bytes.data(), CAIRO_FORMAT_ARGB32, width, height,
                                                              width * Bitmap::kChannels),
                          &cairo_surface_destroy);
    const Canvas canvas(cairo_create(surface.get()), &cairo_destroy);
    // Each axis has its own factor: a page of 100 by 50 drawn at 300 by 100 is scaled by 3 and 2.
    cairo_scale(canvas.get(), width / page.width, height / page.height);
    if (!rsvg_handle_render_document(handle.get(), canvas.get(), &page, &error)) Fail(error);
    // Cairo may hold back drawing until it is flushed, so this must come before the bytes are
    // touched directly.
    cairo_surface_flush(surface.get());

    // Cairo has blue first.
    for (std::size_t at = 0; at < bitmap.bytes.size(); at += Bitmap::kChannels) {
        std::swap(bitmap.bytes[at], bitmap.bytes[at + 2]);
    }
    return bitmap;
}

}  // namespace selvarn::packer
