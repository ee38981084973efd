/*
 * Parses a web server's answer and turns its code into an error text; the parsed document stays in
 * answer after a refusal too.
 */
#include "client/platform/web/JsonAnswer.h"

#include <nlohmann/json.hpp>

std::string ReadJsonAnswer(const HttpResult& result, Json& answer)
{
    constexpr const char* kFailed = "Photo_ServerFailed";
    if (!result.Ok())
        return kFailed;
    try {
        answer = ParseJson(result.m_body);
        // A missing code makes at throw, so it ends in the catch below just like broken JSON.
        const Json& code = answer.at("code");
        // Both 0 and "0" become the text 0; dump alone would leave quotes around the second.
        const std::string text = code.is_string() ? code.get<std::string>() : code.dump(); // Some servers write numbers as texts.
        if (text == "0")
            return "";
        if (const std::string message = JsonText(answer, "msg"); !message.empty())
            return message;
        Log::Warning("a web server refuses with the code '{0}' and gives no reason", text);
        return kFailed;
    } catch (const std::exception& error) {
        Log::Warning("a web server's answer cannot be read: {0}", error.what());
        return kFailed;
    }
}
