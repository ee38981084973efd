#pragma once
#include "client/config/TableText.h"
#include "client/core/time/DateTime.h"
#include "engine/scene/SceneObject.h"

namespace engine {
class Texture;
}

namespace Common {
class ImageAssetItem;
}

namespace ClientData {
class ClientItemData;
enum class ePriceType : i32;
} // namespace ClientData

namespace NewPlayer {
class UIPlayerCtrl;
}

struct Item_t_item;

/// Shortcuts that many windows and game objects share.
class GameHelper : public TableText {
public:
    CLASS_ENUM(Constellation, i32, Aquarius = 1, Pisces, Aries, Taurus, Gemini, Cancer, Leo, Virgo, Libra, Acrab, Sagittarius,
        Capricornus)

    // Scene objects. The last of several with the name is found; a match is not searched itself.
    static void FindChildRecursive(SceneObject* node, std::string_view name, SceneObject*& target);
    static void FindChildrenRecursive(SceneObject* node, const std::vector<std::string>& names, std::vector<SceneObject*>& list);
    static void SetLayerRecursive(SceneObject* go, std::string_view layerName);
    static void SetLayerRecursive(SceneObject* go, int layer);

    // Items and the mall
    static std::vector<Shared<ClientItemData>> ParseItemList(std::string_view arrayString); // none for an unknown item
    static std::vector<Shared<ClientItemData>> GetSelfEquip();
    static Own<ImageAssetItem> LoadItemIcon(const Row<Item_t_item>& item, Callback<Shared<const Texture>> onLoaded = {});
    static bool TryGetPrice(u32 itemId, u32& price, std::string_view& icon); // false: not for sale
    /// Buys so many of one item straight away, and uses them too when asked for. False when nothing was sent: the player
    /// is told what is not sold, or what he lacks. The callback gets the kind of purchase and the gifts that came with it.
    static bool QuickBuyItem(
        u32 itemId, u16 count, ePriceType priceType, bool use, Callback<u8, const std::vector<RewardItemElem>&> onBought = {});
    static std::string_view GetConsumeSpriteName(int type);
    static bool IsOpen(int key); // whether the player's level has opened the function

    // Birthdays, star signs and days
    static void ParseBirthday(std::string_view strBirthday, int& year, int& month, int& date);
    static bool GetMyBirthday(int& year, int& month, int& day); // 2000-01-01 and false when it is not set
    static Constellation GetConstellation(int birthMonth, int birthDate);
    static std::string GetConstellationName(Constellation constellation);
    static bool IsToday(const DateTime& time); // days of the game begin at 05:00

    // From the screen to the interface, whose origin is the screen's centre
    static Vec2 GetWidgetSize();
    static Vec3 TransformScreenPosToWidgetPos(const Vec3& screenPos);

    // The local player's avatar in a window, for as long as the window wants it
    static void ShowSelfCharacter(NewPlayer::UIPlayerCtrl& characterCtrl, Callback<> onFinished = {});
    static void HideSelfCharacter(NewPlayer::UIPlayerCtrl& characterCtrl);

    // Message boxes
    static void ShowMsgBoxWithCurrency(
        std::string_view content, MallCurrencyType currency, Callback<> ok, Callback<> cancel = {});
    static void ShowErrorCodeWnd(u32 errorcode); // the text of a server's answer
};
