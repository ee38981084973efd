/*
 * Drives the windows for outfits, dyes and transformation slots with a rich player, and checks the
 * client's outfit and dye records and the requests that were sent. Controls named with "#" count
 * from 1 while the groups count from 0, so "#3" on the screen is GetGroup(2). A change is valid
 * only once the world has agreed, so several tests let it refuse a request and look at what the
 * window keeps. Others change the world's state behind the client's back, and then the client has
 * to be told or asked again before it is checked.
 */
#include <doctest/doctest.h>

#include "client/core/app/AppInterface.h"
#include "client/figures/costume/Discolor.h"
#include "client/items/bag/BagFittingClothesLogic.h"
#include "client/items/outfits/dye/UI_DiscolorWnd.h"
#include "client/protocol/items/DiscolorMessages.h"
#include "client/protocol/items/ItemMessages.h"
#include "client/protocol/room/RoomActionMessages.h"
#include "client/role/bag/ClientItem.h"
#include "client/role/look/ClientDiscolor.h"
#include "client/room/scene/RoomModule.h"
#include "client/ui/windows/UIManager.h"
#include "engine/ui/UIInput.h"
#include "tests/InGame.h"
#include "world/core/Inventory.h"
#include "world/tour/places/WaitingRoom.h"

namespace {

using Modules::UI::UIManager;

struct WardrobeGame : InGame {
    WardrobeGame() : InGame("rich") {}
    static ClientClothGroups& Groups() { return ClientClothGroups::Singleton(); }
    // Hands the data to the window and waits for the models, so that a test does not touch the
    // window while they are still loading.
    void Enter(UIFlag window, std::any data = {})
    {
        Open(window, {.data = std::move(data)});
        UntilPreviews();
    }
    // The name is submitted by Enter and not by leaving the field. The frames afterwards give the
    // world's answer time to come back, so a refused name has been put back by then.
    void Rename(const std::string& path, const std::string& name)
    {
        Type(path + "/input_Name", name);
        Key(UIKey::Enter);
        Frames(3);
    }
};

} // namespace

TEST_CASE("the outfits window needs a selection, saves the opener's try-on, and reports lost pieces")
{
    WardrobeGame game;
    const auto fitting = MakeShared<Modules::UI::BagFittingClothesLogic>();
    fitting->InitData();
    const Shared<ClientItemData> dress = ClientItem::Singleton().GetItemByItemID(58001);
    fitting->TryOnCloth(dress);
    // The window shares the opener's fitting logic, so it saves the dress that is tried on there
    // although the player does not wear it yet.
    game.Enter(UIFlag::ui_cloth_groups, fitting);
    game.Touch("ui_cloth_groups/btn_SaveGroup");
    game.ReadKey("请先选择需要保存的搭配位!");
    game.Touch("ui_cloth_groups/groupCellRoot/#3");
    game.Touch("ui_cloth_groups/btn_SaveGroup");
    game.ReadKey("形象保存成功！");
    // The third cell is the group at index 2. Saving must also leave the dress on in the opener's
    // fitting.
    CHECK(game.Groups().GetGroup(2)->dicCloths().at(dress->GetClothPos())->m_nItemID == 58001);
    CHECK(fitting->IsTryOn(dress));

    // The dress has to vanish on both sides: from the world's stacks here, and from the client
    // through the pushed deletion.
    std::erase_if(game.Me().State<World::Inventory>().m_stacks, [](const Item& stack) { return stack.m_nType == 58001; });
    GameMsg_S2C_Item_Update loss;
    loss.m_setDelete = {dress->m_nSingleID};
    game.Push(loss);
    game.Touch("ui_cloth_groups/btn_UseGroup");
    game.Picture("lost_pieces");
    // The window lists the lost pieces before it uses the outfit. Confirming puts the outfit on
    // without them and clears them from the group, so its LostItems are empty.
    game.Touch("ui_cloth_groups/m_ConfimBtn");
    game.Frames(3);
    CHECK(game.Groups().CurGroupID() == 2);
    CHECK(game.Groups().GetGroup(2)->LostItems().empty());
}

TEST_CASE("an outfit's name is cut, can be changed back, and does not stay when it is refused")
{
    WardrobeGame game;
    game.Enter(UIFlag::ui_cloth_groups);
    const std::string cell = "ui_cloth_groups/groupCellRoot/#2";
    // Seven characters are typed, and the group keeps the first six.
    game.Rename(cell, "一二三四五六七");
    CHECK(game.Groups().GetGroup(1)->groupName == "一二三四五六");
    game.Rename(cell, "Gala");
    CHECK(game.Groups().GetGroup(1)->groupName == "Gala");
    game.Rename(cell, "  "); // It is as if nothing had been typed.
    CHECK(game.TextOf(cell + "/input_Name") == "Gala");
    // Only the next request is refused. The field must then show the last valid name again, not
    // the one that was typed.
    game.RefuseNext<GameMsg_C2S_Item_RenameClothGroup>(World::kNotPossible);
    game.Rename(cell, "Ball");
    CHECK(game.TextOf(cell + "/input_Name") == "Gala");
}

TEST_CASE("the dye window resets every area, saves only changes, and sends all areas")
{
    WardrobeGame game;
    const Shared<ClientItemData> dress = ClientItem::Singleton().GetItemByItemID(58001);
    const auto opener = New<Owner>();
    bool isTold = false;
    game.Enter(UIFlag::ui_discolor, Modules::UI::UI_DiscolorWnd::Payload{opener->GetLife()([&] { isTold = true; }), dress});
    game.Drag("ui_discolor/m_Slider0", {80, 0});
    game.Touch("ui_discolor/m_AreaGrid/1");
    // Area 0 was changed, but area 1 is the one on show. The save right after it finds nothing to
    // do only if the reset reached the hidden area as well.
    game.Touch("ui_discolor/m_btnReset");
    game.Touch("ui_discolor/m_SpriteSave");
    game.ReadKey("数据未变化，无需保存");

    game.Touch("ui_discolor/m_ReduceBtn1");
    // One step takes 100 from the neutral 5000, which the label shows as -2 percent. The saved
    // green of 4900 below is the same step.
    CHECK(game.TextOf("ui_discolor/m_label1") == "-2");
    game.Touch("ui_discolor/m_SpriteSave");
    game.ReadKey("染色成功");
    CHECK(isTold);
    const auto& areas = ClientDiscolor::Singleton().GetMyDiscolor(dress->m_nSingleID)->m_mapPosColor;
    // Only one area was changed, but the record holds all three, the untouched ones with neutral
    // values.
    REQUIRE(areas.size() == 3);
    CHECK(areas.At(u8{0}).m_nRed == 5000);
    CHECK(areas.At(u8{1}).m_nGreen == 4900);
}

TEST_CASE("an owned copy of a default garment can be dyed, and shows its colour afterwards")
{
    WardrobeGame game;
    const u32 hair = game.Groups().GetDefaultCloth(ItemCloth_3rdType::Hair)->m_nItemID;
    game.Me().Wear({hair});
    // The client learns of the new garment only through this message. The payload looks it up by
    // its ID, so it has to be built after these frames.
    World::SendOutfits(game.Me());
    game.Frames(3);
    const Modules::UI::UI_DiscolorWnd::Payload payload{{}, ClientItem::Singleton().GetItemByItemID(hair)};
    game.Enter(UIFlag::ui_discolor, payload);
    game.Drag("ui_discolor/m_Slider0", {80, 0});
    const std::string hue = game.TextOf("ui_discolor/m_label0");
    game.Touch("ui_discolor/m_SpriteSave");
    game.ReadKey("染色成功");
    // Opening the window again makes it read the saved colour, so an equal label shows that the
    // hue was stored and not merely left on the slider.
    game.Enter(UIFlag::ui_discolor, payload);
    CHECK(game.TextOf("ui_discolor/m_label0") == hue);
}

TEST_CASE("the dye panel dyes what is worn, forgets it at a second tap, and needs enough dye")
{
    WardrobeGame game;
    const Shared<ClientItemData> hair = game.Groups().GetCurrentEquipedCloth().at(0);
    game.Enter(UIFlag::ui_magic_shop, hair);
    game.UntilPreviews();
    game.Drag("m_RightRoot/m_Slider0", {-90, 0});
    game.Touch("m_RightRoot/m_SpriteSave");
    game.ReadKey("染色成功");
    game.Picture("dye_panel");
    const std::string saved = game.TextOf("m_RightRoot/m_label0");
    game.Touch("m_RightRoot/m_AddBtn0");
    game.Touch("m_RightRoot/m_btnReset");
    // Reset goes back to the last saved colour, not to the undyed one.
    CHECK(game.TextOf("m_RightRoot/m_label0") == saved);

    // Leaves a single piece of dye where two are needed. The lack is reported even though the
    // reset has left no change, and the count at the end shows that no second request was sent.
    game.Me().Take(34001, game.Me().Count(34001) - 1);
    game.Touch("m_RightRoot/m_SpriteSave");
    game.ReadKey("红曜石不足");
    CHECK(game.TextOf("m_RightRoot/m_LabelCost") == "1/2");
    game.Touch("m_TagClothingManager/Kind1");
    // The hair was already chosen when the window opened, so this tap is the second one: it drops
    // the choice, and the dye controls go with it.
    game.Touch("m_diyList/" + std::to_string(hair->m_nItemID));
    CHECK_FALSE(game.Sees("m_RightRoot"));
    CHECK(game.Sent<GameMsg_C2S_Item_UpdateDiscolor>().size() == 1);
}

TEST_CASE("transformation slots unlock in order and get names of their own")
{
    WardrobeGame game;
    game.Enter(UIFlag::ui_magic_translation_theatre);
    const auto unlock = [&](const std::string& slot) {
        game.Touch("m_slotGrid/#" + slot + "/m_button");
        game.Touch("UI_MessageBox/m_BtnOK");
    };
    // Slot 4 is still locked, so slot 5 is refused even after the player has agreed. Once slot 4
    // is open, the highest unlocked group is 3, as groups count from 0.
    unlock("5");
    game.ReadKey("前一个变身格还未解锁");
    game.Touch("UI_MessageBox/m_BtnOnlyOK");
    unlock("4");
    game.Until(
        "the slot", [&] { return game.Groups().CurMaxUnLockGroupID() == 3; }, 2);

    game.Touch("m_slotGrid/#4/m_button");
    // "Nine char" is one character over the limit of 8, and "Gala" is taken by another slot. The
    // window turns both down itself, so no rename request may have been sent.
    for (const auto& [name, refusal] : {std::pair("Nine char", "up to 8 characters"), {"Gala", "Another slot has that name."}}) {
        game.Type("ui_cloth_groups_change_name/inputName", name);
        game.Touch("ui_cloth_groups_change_name/btnOK");
        game.Read(refusal);
    }
    CHECK(game.Sent<GameMsg_C2S_Item_RenameClothGroup>().empty());
    game.Rename("m_slotGrid/#2", "Ball");
    CHECK(game.Groups().GetGroup(1)->groupName == "Ball");
}

TEST_CASE("the slot's editor keeps what is tried on when the save is refused, and closes when it succeeds")
{
    WardrobeGame game;
    game.Enter(UIFlag::ui_magic_translation_theatre);
    game.Touch("m_slotGrid/#3/m_button");
    game.Touch("ui_transformation_change_cloth/m_tabs/Tab4");
    game.Touch("ui_transformation_change_cloth/58001");
    const auto leave = [&] {
        game.Touch("ui_transformation_change_cloth/m_BtnGoBack");
        game.Touch("UI_MessageBox/m_BtnOK");
    };
    game.RefuseNext<GameMsg_C2S_Item_UpdateClothGroup>(World::kNotPossible);
    leave();
    game.Touch("UI_MessageBox/m_BtnOnlyOK");
    // The dress is not chosen again before this second attempt. It can reach the slot only if the
    // editor kept it after the refusal.
    leave();
    game.Find("ui_magic_translation_theatre/m_buttonClose");
    CHECK(game.Groups().CurGroupID() == 2);
    CHECK(game.Groups().IsInCurrentClothGroup(58001));
}

TEST_CASE("the wand changes the outfit after its animation, and its mask goes with the room")
{
    WardrobeGame game;
    World::HostRoom(game, 1);
    // The clothes window may still be open after an earlier try, and is opened from the room only
    // when it is not.
    const auto wave = [&](const std::string& slot) {
        if (!game.Sees("ui_change_clothes"))
            game.Touch("ui_room_common/Clothes");
        game.Touch("ui_change_clothes/m_slotGrid/#" + slot + "/m_button");
    };
    wave("5");
    game.ReadKey("此变身格还未解锁，无法使用");
    game.Touch("UI_MessageBox/m_BtnOnlyOK");
    wave("2");
    game.Wait(4);
    CHECK(game.Sent<GameMsg_C2S_ExecuteAction>().at(0).m_nAniCardID == 4507);
    // The request goes out at once, but the outfit waits for the animation: it is unchanged after
    // 4 seconds and changed after 5.
    CHECK(game.Groups().CurGroupID() == 0);
    game.Wait(1);
    CHECK(game.Groups().CurGroupID() == 1);

    wave("3");
    // Leaves while the animation is running. The next window must be usable, so the mask may not
    // stay behind, and after another 5 seconds the outfit is still that of slot 2: the pending
    // change went with the room.
    AppInterface::GetRoomModule().QuitRoom();
    game.Enter(UIFlag::ui_cloth_groups);
    game.Find("ui_cloth_groups/btn_Close");
    game.Wait(5);
    CHECK(game.Groups().CurGroupID() == 1);
}
