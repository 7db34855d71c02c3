#pragma once
#include "platform/library.h"
#include "ui/commoncode.h"

/// An element of the shared interface by its class name, with its buttons connected to the application.
ClipPointer createElement(Library& library, const Name& className, CommonCode& application);
