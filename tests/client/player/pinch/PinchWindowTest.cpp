/*
 * Plays the face and body studio through its own widgets in a running game, and compares the
 * window, the avatar, the messages sent and the server's player. Studio opens the window and
 * offers the gestures that the tests share. A save crosses to the server and back, so frames are
 * run before its result is checked. Face details, body details and unpaid goods take different
 * ways: a face message, the outfit message, and the shopping cart. Some tests skip the window and
 * save a shape directly, to check the avatar elsewhere.
 */
#include "client/app/script/ScriptManager.h"
#include "client/core/app/AppInterface.h"
#include "client/figures/pinch/QVPinchFaceHelper.h"
#include "client/items/mall/ShoppingCartData.h"
#include "client/player/pinch/UI_PinchFaceWnd.h"
#include "client/protocol/items/ItemMessages.h"
#include "client/protocol/player/PlayerRoleMessages.h"
#include "client/role/bag/ClientItem.h"
#include "client/room/city/Director_QVMainCity.h"
#include "client/room/scene/RoomModule.h"
#include "client/room/scene/RoomPlayer.h"
#include "client/ui/windows/UIManager.h"
#include "tests/client/figures/preview/PreviewRig.h"
#include "world/tour/places/WaitingRoom.h"

namespace {

using Modules::UI::UIManager;

// The constructor returns only when the previews are up, because the tests reach for the sliders
// and the figure at once.
struct Studio : PreviewRig {
    Studio()
    {
        Open(UIFlag::ui_pinch_face);
        UntilPreviews();
    }
    // Gives the shape being edited, looked up again at each call. The window is used without a
    // check, so call this only while it exists.
    static Quovella::QVPinchFace& Pinch()
    {
        return *UIManager::GetUIWnd<Modules::UI::UI_PinchFaceWnd>(UIFlag::ui_pinch_face)->PinchFace();
    }
    static bool IsOpen() { return UIManager::IsUIShowing(UIFlag::ui_pinch_face); }
    /// Tries on a skin that the player does not own, and returns its item.
    u32 TryUnpaidSkin()
    {
        Touch("ui_pinch_face/m_tagLeft/MakeUp");
        Touch("ui_pinch_face/m_tagMakeUp/Tab5");
        const std::vector<SceneObject*> cells = Seek("ui_pinch_face/m_gridGoods")->Children();
        // The cells of goods not yet owned are named "b_" and the item's number. Cutting off two
        // characters below leaves the number.
        const auto unpaid = std::ranges::find_if(cells, [](const SceneObject* cell) { return cell->Name().starts_with("b_"); });
        REQUIRE(unpaid != cells.end());
        Touch(**unpaid);
        return std::stoul((*unpaid)->Name().substr(2));
    }
    void BuyCart()
    {
        Touch("ui_shopping_cart/m_BtnBuy");
        ReadKey("Mall_Buy_ConfirmAllGoods");
        Touch("UI_MessageBox/m_BtnOK");
    }
    // Drags to the right far enough to lift a detail from its usual 50 to more than 60, which
    // several tests rely on.
    void Slide(const std::string& detail) { Drag("ui_pinch_face/" + detail + "/m_slider", {60, 0}); }
    // Needs an unsaved change: without one the window closes without a question, and there is no
    // box to confirm. The frames at the end give the save time to be answered.
    void LeaveAndSave()
    {
        Touch("ui_pinch_face/m_btnBack");
        ReadKey("发生修改，是否保存？");
        Touch("UI_MessageBox/m_BtnOK");
        Frames(3);
    }
};

} // namespace

TEST_CASE("the studio saves a changed face and body, and closes only when the server has taken both")
{
    Studio game;
    game.Slide("FaceFatOrThin");
    const u32 fullness = game.Pinch().GetDetail(Quovella::PartDetail::FaceFatOrThin);
    CHECK(fullness > 60);
    // Refuses a single message, so the first attempt must leave the window open with its changes,
    // and the second can succeed.
    game.RefuseNext<GameMsg_C2S_ChangePinchFace>(World::kNotPossible);
    game.LeaveAndSave();
    game.Touch("UI_MessageBox/m_BtnOnlyOK");
    REQUIRE(game.IsOpen());

    game.Touch("ui_pinch_face/m_tagLeft/Body");
    game.Touch("ui_pinch_face/m_tagRight/Tab0");
    game.Touch("ui_pinch_face/m_gridPreset/3");
    game.LeaveAndSave();
    CHECK_FALSE(game.IsOpen());
    // The refused message was sent as well, hence back(). The face message carries only the
    // changed face detail 18, while the body preset travels with the outfit, as detail 22.
    CHECK(game.Sent<GameMsg_C2S_ChangePinchFace>().back().m_mapQVPinchFace == OrderedMap<u32, u32>{{18, fullness}});
    CHECK(game.Sent<GameMsg_C2S_Item_UpdateClothGroup>().back().m_dicPinchFace.At(22u) == 70);
    const Quovella::QVPinchFace& saved = *game.Stand(PreviewRig::Look::Self()).PinchFace;
    CHECK(saved.GetDetail(Quovella::PartDetail::Head) == 70);
    CHECK(saved.GetDetail(Quovella::PartDetail::FaceFatOrThin) == fullness);
}

TEST_CASE("undo brings the sliders back, the tabs follow each other, and an unchanged studio closes without asking")
{
    Studio game;
    game.Slide("FaceFatOrThin");
    game.Touch("ui_pinch_face/m_btnRevert");
    game.Wait(0.3);
    CHECK(game.TextOf("ui_pinch_face/FaceFatOrThin/m_value") == "50");
    game.Touch("ui_pinch_face/m_tagLeft/MakeUp");
    // The tab chosen here carries over: back under Face, the UpperLip slider must show without
    // another touch.
    game.Touch("ui_pinch_face/m_tagMakeUp/Tab3");
    game.Touch("ui_pinch_face/m_tagLeft/Face");
    game.Find("ui_pinch_face/UpperLip/m_slider");
    // After the undo nothing differs from the saved shape, so no question may come up.
    game.Touch("ui_pinch_face/m_btnBack");
    CHECK_FALSE(game.IsOpen());
}

TEST_CASE("the studio's sliders show the face that is left when the worn one goes")
{
    constexpr u32 kFace = 56003;
    InGame game("new", [](World::Player& me) { me.Wear({kFace}); });
    // Saved while the face item is worn. When the server takes the item away, the slider must fall
    // back from 90 to the remaining face's 50.
    Quovella::QVPinchFace::SavePinchData(std::nullopt, {{18, 90}});
    game.Wait(0.5);
    game.Open(UIFlag::ui_pinch_face);
    game.UntilPreviews();
    REQUIRE(game.TextOf("ui_pinch_face/FaceFatOrThin/m_value") == "90");
    game.Me().Take(kFace);
    game.Wait(0.2);
    CHECK(game.TextOf("ui_pinch_face/FaceFatOrThin/m_value") == "50");
}

TEST_CASE("a script offers faces to start from")
{
    Studio game;
    // The script only fills the presets and swaps the two panels. The choice itself is then made
    // by touch, as a player would make it.
    ScriptManager::Singleton().LuaEnv()->Run(R"(
        local studio = Modules.UI.UIManager.GetUIWnd('ui_pinch_face')
        studio:ResetFacePresets()
        studio.m_rootSliders:SetActive(false)
        studio.m_rootPresets:SetActive(true))",
        "test");
    game.Frames(2);
    game.Touch("ui_pinch_face/m_gridPreset/3");
    CHECK(game.Pinch().GetDetail(Quovella::PartDetail::EyeSize) == 85);
}

TEST_CASE("the studio returns from the bag in the outfit that was saved there")
{
    Studio game;
    game.Touch("ui_pinch_face/m_btnOpenBag");
    game.Find("ui_bag/m_BtnGoBack");
    CHECK_FALSE(game.Sees("ui_pinch_face"));
    // Changes the outfit while the studio is hidden, so its figure must be dressed again on the
    // way back.
    ClientClothGroups::Singleton().SelectClothGroup(1);
    game.Frames(3);
    game.Touch("ui_bag/m_btnPinchFace");
    game.Find("ui_pinch_face/m_btnSave");
    CHECK(game.Seek("ui_pinch_face/m_characterCtrl")->Get<PreviewHolder>()->Avatar()->IsPuton(ItemCloth_3rdType::Hair, 50004));
}

TEST_CASE("a saved shape shows on the avatar in the room")
{
    InGame game("rich");
    World::HostRoom(game, 0);
    // Detail 0 is EyeSize and 22 is Head, a face and a body detail saved in one call.
    Quovella::QVPinchFace::SavePinchData(std::nullopt, {{0, 90}, {22, 80}});
    game.Wait(0.5);
    const Quovella::QVPinchFace& shape = *AppInterface::GetRoomModule().GetRoomPlayer()->player->PinchFace;
    CHECK(shape.GetDetail(Quovella::PartDetail::EyeSize) == 90);
    CHECK(shape.GetDetail(Quovella::PartDetail::Head) == 80);
}

TEST_CASE("a changed face outlasts other clothes and the next login, for the player and for the others")
{
    constexpr u32 kEyes = 0, kEyeCorner = 2, kNeck = 23;
    InGame game("rich");
    // Fetches the avatar at each call, since a reference kept across Reconnect might no longer be
    // the one in use.
    const auto own = [](u32 detail) {
        const NewPlayer::Player& avatar = *Quovella::Director_QVMainCity::Current()->Avatar();
        return avatar.PinchFace->GetDetail(Quovella::PartDetail(detail));
    };
    // Taken before the first save. This detail is not changed by the test, so it shows whether
    // saving others disturbs it.
    const u32 givenCorner = own(kEyeCorner);
    const auto isShown = [&](u32 value) {
        for (const auto& [detail, wanted] : {std::pair(kEyes, value), {kEyeCorner, givenCorner}, {kNeck, value}}) {
            CHECK(own(detail) == wanted);
            CHECK(game.Me().Info().m_dataPinchFace.At(detail) == wanted);
        }
    };
    ClientClothGroups& outfits = ClientClothGroups::Singleton();
    // The second round has to replace a shape that is already stored, not just add one.
    for (const u32 value : {90, 80}) {
        Quovella::QVPinchFace::SavePinchData(std::nullopt, {{kEyes, value}, {kNeck, value}});
        game.Frames(3);
        // Saves the same clothes again. The outfit message also carries the body's details, so it
        // could otherwise put back old ones.
        outfits.UpdateClothGroup(outfits.currentEquipedCloth());
        game.Frames(3);
        isShown(value);
        game.Reconnect();
        isShown(value);
    }
}

TEST_CASE("unpaid make-up goes to the cart, while the body is saved with the clothes that are worn")
{
    Studio game;
    // Noted before the skin is tried on, to show that saving the body does not also put on the
    // unpaid item.
    const SingleIDsBySlot worn = ClientClothGroups::Singleton().currentEquipedCloth();
    game.Touch("ui_pinch_face/m_tagLeft/Body");
    game.Slide("Neck");
    const u32 skin = game.TryUnpaidSkin();
    game.Touch("ui_pinch_face/m_btnSave");
    game.Frames(3);
    const auto cart = Modules::UI::OpenShoppingCartType::OpenShoppingCart;
    CHECK(Modules::UI::ShoppingCartData::Singleton().GetGoodsByType(cart).at(0)->m_Goods->ItemID() == skin);
    CHECK(ClientClothGroups::Singleton().currentEquipedCloth() == worn);
    CHECK(game.Me().Role().m_dicPinchFace.At(23u) > 60);

    game.BuyCart();
    game.Until(
        "the new skin", [&] { return ClientClothGroups::Singleton().IsInCurrentClothGroup(skin); }, 2);
    // The save button was used, not the way back, so buying must not close the window.
    CHECK(game.IsOpen());
}

TEST_CASE("who saves and leaves with unpaid make-up leaves once it is bought and saved")
{
    Studio game;
    game.Touch("ui_pinch_face/m_tagLeft/Body");
    game.Slide("Neck");
    const u32 skin = game.TryUnpaidSkin();
    // Wraps the window's purchase callback: it checks that the type is 0 and then calls the
    // wrapped method, so the window still goes on as usual.
    ScriptManager::Singleton().LuaEnv()->Run(R"(
        local name = 'Modules.UI.UI_PinchFaceWnd.OnMallBuyResCallback'
        hotfix(name, function(self, buyType) assert(buyType == 0) call(name, self, buyType) end))",
        "test");
    game.LeaveAndSave();
    // The wish to leave has to wait for the purchase. Only when the skin is bought and saved may
    // the window go.
    REQUIRE(game.IsOpen());
    game.BuyCart();
    game.UntilGone("ui_pinch_face");
    CHECK(ClientClothGroups::Singleton().IsInCurrentClothGroup(skin));
}

TEST_CASE("the studio's figure wears what the player has put on in the mall above")
{
    Studio game;
    ClientClothGroups& outfits = ClientClothGroups::Singleton();
    game.Touch("ui_pinch_face/m_btnOpenBag");
    game.Touch("ui_bag/m_BtnGoMall");
    game.UntilShown(UIFlag::ui_mall);
    const i64 hair = ClientItem::Singleton().GetItemByItemID(50004)->SingleID();
    // Changes the clothes from code while the studio lies under two other windows. One step back
    // from the mall must then show the studio with its figure already in the new hair.
    outfits.UpdateClothGroup(outfits.GetChangedClothGroupData(hair, ItemCloth_3rdType::Hair));
    game.Frames(3);
    game.Touch("ui_mall/m_BtnGoBack");
    game.Find("ui_pinch_face/m_btnSave");
    CHECK(game.Seek("ui_pinch_face/m_characterCtrl")->Get<PreviewHolder>()->Avatar()->IsPuton(ItemCloth_3rdType::Hair, 50004));
}

TEST_CASE("a slider shapes the avatar in the frame in which it moves")
{
    Studio game;
    game.Touch("ui_pinch_face/m_tagLeft/Body");
    const Vec2 knob = game.PlaceOf(game.Find("ui_pinch_face/Head/m_slider"));
    const NewPlayer::Player& avatar = *game.Seek("ui_pinch_face/m_characterCtrl")->Get<PreviewHolder>()->Avatar();
    game.Press(knob);
    game.Frames(1);
    // Offsets count from where the knob was pressed, not from the last place, so the pointer moves
    // by 30, 30 and then -110.
    for (const float pixels : {30, 60, -50}) {
        const u32 before = avatar.PinchFace->GetDetail(Quovella::PartDetail::Head);
        game.Move(knob + Vec2(pixels, 0));
        // One frame only: the figure and the number beside the slider must both have followed by
        // then, while the pointer is still held down.
        game.Frames(1);
        const u32 shown = avatar.PinchFace->GetDetail(Quovella::PartDetail::Head);
        CHECK(shown != before);
        CHECK(game.TextOf("ui_pinch_face/Head/m_value") == std::to_string(shown));
    }
    game.Release(knob);
}
