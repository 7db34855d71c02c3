#pragma once

#include <QByteArray>
#include <optional>

#include "platform/value.h"

// Converts values to and from the bytes of a file or a message. Input may be truncated, damaged or malicious:
// then the result is empty, never incomplete. The result is also empty for values that couldn't be read back:
// more than 60 nested lists and objects, a list or object that contains itself, or more than a million values
// and characters.

/// AMF3, the format of the saved files. A list or object that is used in several places is still shared after
/// reading.
[[nodiscard]] std::optional<QByteArray> toAmf3(const Value& value);
[[nodiscard]] std::optional<Value> fromAmf3(const QByteArray& bytes);

/// JSON, the format of the copies that online services keep.
[[nodiscard]] std::optional<QByteArray> toJson(const Object& object);
[[nodiscard]] std::optional<Object> fromJson(const QByteArray& text);
