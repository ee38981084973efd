#include "client/platform/web/JsonAnswer.h"

#include <nlohmann/json.hpp>

std::string ReadJsonAnswer(const HttpResult& result, Json& answer)
{
    constexpr const char* kFailed = "Photo_ServerFailed";
    if (!result.Ok())
        return kFailed;
    try {
        answer = ParseJson(result.m_body);
        const Json& code = answer.at("code");
        const std::string text = code.is_string() ? code.get<std::string>() : code.dump(); // Some servers write numbers as texts.
        if (text == "0")
            return "";
        const std::string message = JsonText(answer, "msg");
        return message.empty() ? text : message;
    } catch (const std::exception& error) {
        Log::Warning("a web server's answer cannot be read: {0}", error.what());
        return kFailed;
    }
}
