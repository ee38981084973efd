#pragma once
#include "client/core/time/DateTime.h"
#include "engine/draw/Texture.h"
#include "engine/scene/SceneObject.h"

namespace engine {
class Mesh;
class UIPanel;
} // namespace engine

namespace ClientData {
enum class ServerStatus : u8;
}

struct Item_t_sundry;
enum class SundryType : int;

namespace Common {

/// The small jobs of every feature: the server's time, short numbers, texts by width, random orders.
class CommonFunc {
public:
    static constexpr std::string_view TimeFormat_1 = "{0}-{1}-{2}";
    static constexpr std::string_view TimeFormat_2 = "{0}.{1}.{2}";

    // Time: seconds since 1970 as the wall clock of the server's zone, whatever the device's zone is.
    static i32 ServerTimeZone(); // hours; 8 until a login's role data sets it
    static void SetServerTimeZone(i32 hours);
    static DateTime UnixStartTime() { return DateTime::FromSeconds(0); }
    static DateTime ConvertIntDateTime(double d);
    static double ConvertDateTimeInt(const DateTime& time);

    // Numbers
    static std::string GetCurrencyStrNumb(u32 count); // 12,345 as 12.3K, or 1.2万

    // Texts
    static bool HasChinese(std::string_view strContent); // any character outside ASCII
    static std::string GetStringByLength(std::string_view str, i32 length); // Latin characters are 1 wide, others 2
    static int CalculateStringWidth(std::string_view content); // in points
    static std::string InsetNewLineInString(std::string_view content); // one character a line
    static void FilterEmoji(std::string_view originStr, std::string& resultStr);
    static std::string_view GetDefaultRoleIconName(u32 roleID, u8 sex);
    static std::string GetMatureDaysStr(i32 mature); // how long an item of so many seconds lasts
    static std::string GetItemDaysStr(i32 mature);
    static Color GetServerColor(ServerStatus data);

    /// The sentence that a coded text of the server stands for; any other text unchanged. With a player's words in it, these
    /// use no markup.
    static std::string ParsingMsgCode(std::string_view text, bool hasPlayersWords = false);

    // Random
    static std::vector<i32> GetRandomSequence(i32 total); // 0 to total - 1; the same orders in every run
    static std::vector<i32> GetRandomArray(i32 total, i32 minNum, i32 maxNum); // distinct ones; all when too many are asked

    // Scene and tables
    static bool IsInLayerMask(int layer, u32 mask) { return mask >> (layer & 31) & 1; }
    static void SetLayer(SceneObject& go, int layer) { go.SetLayerOfTree(layer); }
    static void ResetUIPanelPos(UIPanel* panel);
    static Row<Item_t_sundry> GetSundryConfigByType(SundryType type);
    static Shared<Texture> CaptureScreenshotNormal(int width, int height);
    static Shared<Texture> CaptureCamera(int x, int y, int width, int height); // what all cameras see now
    static void CopyMeshBlendShape(const Mesh& mesh, Mesh& target); // after the target's own; it needs as many vertices

    /// Adds a component of the same class and gives it the other's settings.
    template <class T>
    static T& GetCopyOf(SceneObject& go, T& other)
    {
        T& copy = go.Add<T>();
        CopySettings(other, copy);
        return copy;
    }

private:
    static void CopySettings(Component& from, Component& to);
};

} // namespace Common
