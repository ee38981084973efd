#pragma once
#include "client/core/Core.h"
#include "engine/base/Json.h"
#include "engine/io/Http.h"

/// Reads an answer of the form {"code", "msg", …}. The error is empty after a success. A refusal brings the server's own text,
/// and everything else the key of a text for the player; the log has the reason then.
std::string ReadJsonAnswer(const HttpResult& result, Json& answer);
