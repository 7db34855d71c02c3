#pragma once

#include <QByteArray>
#include <optional>

#include "platform/value.h"

// Values as the bytes of a file or a message. What comes in may be cut, damaged or made to do harm: it gives
// nothing rather than a part. Nothing that couldn't be read back goes out: more than 60 lists and objects
// inside each other, one that contains itself, or more than a million values and characters.

/// AMF3, as the saved files hold it. A list or object that stands in several places is still one after
/// reading.
[[nodiscard]] std::optional<QByteArray> toAmf3(const Value& value);
[[nodiscard]] std::optional<Value> fromAmf3(const QByteArray& bytes);

/// JSON, as the copies kept by online services hold it.
[[nodiscard]] std::optional<QByteArray> toJson(const Object& object);
[[nodiscard]] std::optional<Object> fromJson(const QByteArray& text);
