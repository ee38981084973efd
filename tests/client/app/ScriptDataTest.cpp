/*
 * Runs Lua against the game's own singletons, tables and messages, and compares what scripts see
 * with what C++ holds. The first three cases enter a game and use the ScriptManager's environment;
 * the last has a Script of its own and needs just a Game. Errors in scripts reach C++ as
 * ScriptError, or are caught with pcall and turned into text.
 */
#include "client/app/script/ScriptManager.h"
#include "client/config/items/ItemTables.h"
#include "client/core/UIFlag.h"
#include "client/core/events/Messenger.h"
#include "client/protocol/room/RoomRecords.h"
#include "client/protocol/social/FriendMessages.h"
#include "client/role/bag/ClientItem.h"
#include "client/social/friends/ClientFriend.h"
#include "engine/script/Slot.h"
#include "tests/InGame.h"

TEST_CASE("scripts read the game's data as C++ has it, and change what C++ may change")
{
    InGame game("rich");
    Script& scripts = *ScriptManager::Singleton().LuaEnv();
    const auto get = [&](const std::string& text) {
        // Wrapping the text in a function lets it hold statements as well as a return, and puts
        // its value in the global 'result', where C++ can fetch it.
        scripts.Run("local player, bag, friends = ClientData.ClientPlayer.Singleton(), ClientData.ClientItem.Singleton(),"
                    " ClientData.ClientFriend.Singleton() result = (function() " +
                        text + " end)()",
            "test");
        // Lua's own tostring makes numbers, booleans and nil comparable as text, so a missing row
        // is expected as 'nil'.
        return scripts.Global("tostring").Call<std::string>(scripts.Global("result"));
    };
    // Lua counts from 1, so this is the friend that scripts reach as ListFriend()[1].
    const Shared<FriendInfo> first = ClientFriend::Singleton().ListFriend().at(0);
    const Item_t_item& item = Config_t_item::Singleton().Array.front();
    // Each text is paired with what tostring must give. Enum values go in by name ('Walk',
    // 'ChatBubble') and come out as numbers, as m_Sex does. Texts that end in 'return 1' just show
    // that the call or the setting raises no error. 4000000000 is beyond a signed 32-bit number,
    // and the lookup must still answer nil instead of failing. The texts run in order against one
    // game, so one may change what later ones see.
    const std::pair<std::string, std::string> kReads[] = {
        {"return player.m_RoleInfo.m_strRoleName", game.Me().Name()},
        {"return player.m_RoleInfo:RoleID()", std::to_string(game.Me().Id())},
        {"return friends:ListFriend()[1].m_Name", first->m_Name},
        {"return friends:ListFriend()[1].m_Sex", std::to_string(static_cast<int>(first->m_Sex))},
        {"return #Tables.Rows('t_item')", std::to_string(Config_t_item::Singleton().Array.size())},
        {Format("return Tables.Row('t_item', {0}).f_Name_old", item.f_ItemID), std::string(item.f_Name_old)},
        {"return Tables.Row('t_item', 4000000000)", "nil"},
        {Format("return ClientData.ClientItemData.CreateItem({0}).m_ConfigData.f_ItemID", item.f_ItemID),
            std::to_string(item.f_ItemID)},
        {"ClientData.ClientRoom.Singleton():SendMsgChangeRoleMoveType('Walk') return 1", "1"},
        {"friends:ListFriend()[1].m_Comment = 'noted' return 1", "1"},
        // Scripts find these in the module to which they belong, though they have classes of their own.
        {"return player:CheckCurrencyEnough('MallCurrencyType_Gem', 1)", "true"},
        {"return player:SavedServerTime() == ClientData.ClientPlayer.SavedServerTime()", "true"},
        {"return ClientData.ClientPlayer.IsHaveDressedUp(0)", "true"},
        {"return call('ClientData.ClientPlayer.GetUsedDecorateId(EBeautifySetting type)', player, 'ChatBubble')", "0"},
        {"player.mineNewDecorateDic = {{'ChatBubble', 2}} return player.mineNewDecorateDic[1][2]", "2"},
        {"return ClientData.ClientRoom.Singleton().songIdOnSetWnd", "0"},
        {"return Modules.UI.CharacterTopParam.OfLocalPlayer() ~= nil", "true"},
        {"ClientData.ClientSpirit.Singleton():SendMsgGetCarrySkillReward() return 1", "1"},
        {"ClientData.ClientRoom.Singleton():SendMsgChangeRoomApointSetting() return 1", "1"},
        {"ClientData.ClientRoom.Singleton():CleanInvitePlayerData() return 1", "1"},
        {"return #ClientData.ClientRoom.Singleton():GetRoomQuickEnterList()", "5"},
        {"return #ClientData.ClientBaby.Singleton().Babies <= 2", "true"},
        {"return #ClientData.ClientActivity.Singleton():GetActivityExchangeByType(51).m_mapRecord", "0"}, // Not yet told.
        {"return ClientData.ClientCouple.Singleton().isEnterMeetRoomFromOtherStage", "false"},
        {"return ClientData.ClientSpirit.Singleton():GetSpiritPointData(1)", "nil"},
        {"local baby = ClientData.ClientBaby.Singleton().Babies[1] return #baby:languageList() > 0 and not baby:isStudy()",
            "true"},
        {"return ClientData.ClientChallenge.Singleton():GetLevelIocnSprname()", "wuxia"},
        {"return friends:IsFriendListFull() or friends:CheckIsInApplyListById(player:RoleID())", "false"},
        {"return ClientData.ClientDanceRegiment.GetDanceGroupMemberEnterRoom()[1].posName", "Neon Plaza"},
        {"return LanguageSetting.GetName(LanguageSetting.GetLanguages()[1])", "English"},
        {"return ClientData.ClientDanceRegiment.Singleton():GetNeedMoneySpritenameByType(2)", "new/pt"},
        {"return ClientData.ClientDanceRegiment.Singleton():CheckEnoughMoney(2, 1)", "true"},
        {"local groups = ClientData.ClientDanceRegiment.Singleton() groups:ResetCurrMembersContributionVal() "
         "return groups.AddApplyInfo ~= nil and groups.RemoveApplyInfo ~= nil",
            "true"},
        {"return ClientData.ClientVIP.Singleton().ReceiveFirstChargeReward ~= nil", "true"},
        {"return QQGroupData(7, 'Owls', '12', 'a', 'b', 'c'):ToString()",
            "QQGroupData:id \t7 name \tOwls num \t12 androidKey \ta iosKey \tc"},
    };
    for (const auto& [text, value] : kReads) {
        CAPTURE(text);
        CHECK(get(text) == value);
    }
    // The script set this through its own ListFriend(), so it holds the same friend as C++ and not
    // a copy.
    CHECK(first->m_Comment == "noted");
    CHECK_THROWS_WITH_AS(get(Format("Tables.Row('t_item', {0}).f_Name_old = 'x'", item.f_ItemID)),
        doctest::Contains("only there to be read"), ScriptError);
}

TEST_CASE("scripts may keep every module")
{
    InGame game;
    Script& scripts = *ScriptManager::Singleton().LuaEnv();
    scripts.Run("kept = {}", "test");
    int count = 0;
    // A slot may have no name; it then counts as an empty one, since a string_view must not be
    // made from null. The name that passes the filter is itself the expression to run.
    for (const engine::script::Slot& slot : engine::script::Slot::Shown())
        if (const std::string_view name = slot.m_name ? slot.m_name : "";
            name.starts_with("ClientData.") && name.ends_with(".Singleton()")) {
            scripts.Run(Format("kept['{0}'] = {0}", name), "test");
            ++count;
        }
    // Without this the case would pass even if no name matched.
    CHECK(count > 50);
    // Asked when all are made, so that a module lost while a later one was created is found too;
    // the names are gathered to tell which.
    scripts.Run("lost = '' for name, module in pairs(kept) do if not alive(module) then lost = lost .. name end end", "test");
    CHECK(scripts.Global("lost").As<std::string>() == "");
}

TEST_CASE("scripts open the shops and the collection with no more than they want to choose")
{
    InGame game("rich");
    for (const auto& [call, window] :
        {std::pair("UI_MallWnd.Create()", UIFlag::ui_mall), {"UI_BabyMallWnd.Create('Recommend')", UIFlag::ui_baby_mall},
            {"UI_Illustration.Create()", UIFlag::ui_illustration}}) {
        ScriptManager::Singleton().LuaEnv()->Run(Format("Modules.UI.{0}", call), "an activity");
        game.UntilShown(window);
    }
}

TEST_CASE("scripts read the messages that events carry, but no secrets")
{
    Game game;
    Script scripts;
    // The expected 'Luna1false' is the name, the size of the face data and the result of pcall.
    // The data has one entry under key 3, so # gives the number of entries and not the highest
    // key. The false shows that a script cannot set a field of the message.
    scripts.Run(R"(Messenger.AddListener('OnFriendFindPlayerSuc', function(reply)
        names = reply.m_listFindPlayer[1].m_strName .. #reply.m_listFindPlayer[1].m_dataPinchFace
        local changed = pcall(function() reply.m_nMsgCode = 3 end)
        names = names .. tostring(changed)
    end))",
        "test");
    GameMsg_S2C_FindPlayerRes reply;
    reply.m_listFindPlayer.emplace_back().m_strName = "Luna";
    reply.m_listFindPlayer[0].m_dataPinchFace[3] = 4;
    Messenger::Broadcast(ClientFriend::Str_OnFriendFindPlayerRes, reply);
    CHECK(scripts.Global("names").As<std::string>() == "Luna1false");

    // Reading the password must raise an error and not give nil: pcall then returns false first,
    // and tostring takes just that value.
    scripts.Run(
        "function read(room) return room.m_strName .. tostring(pcall(function() return room.m_strPassword end)) end", "test");
    RoomInfo room;
    room.m_strName = "den";
    room.m_strPassword = std::string("1234");
    CHECK(scripts.Global("read").Call<std::string>(room) == "denfalse");
}
