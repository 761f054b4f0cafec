#pragma once

/// Where Chinese and Western text may be wrapped.
namespace selvarn::LineBreaks {

/// A blank, which may hang beyond the end of a line.
bool IsSpace(char32_t character);

/// Punctuation that never starts a line.
bool IsClosing(char32_t character);

/// Only steers the form of the character before it, like an emoji's skin tone. The game's fonts have one form of each.
bool IsFormMark(char32_t character);

/// Whether a line may end between the two: after a blank or a hyphen, or beside a Chinese character, but neither
/// after opening nor before closing punctuation.
bool IsAllowed(char32_t before, char32_t after);

}  // namespace selvarn::LineBreaks
