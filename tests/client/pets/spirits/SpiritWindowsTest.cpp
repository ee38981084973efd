/*
 * Tests the spirit windows and the spirit's figure in a room as a player meets them, by touches,
 * by texts on the screen and by what the singleton holds afterwards. Most cases open the
 * cultivation window on a prepared account, then touch it or push a sync while it is open. The
 * room cases host a room first and watch the CharacterSpirit that belongs to the local player.
 * Where the server has to answer, the test runs frames or waits for a condition before it goes on.
 */
#include "client/config/pets/SpiritTables.h"
#include "client/figures/spirits/CharacterSpirit.h"
#include "client/pets/spirits/ClientSpirit.h"
#include "client/pets/spirits/windows/SpiritSkills.h"
#include "client/pets/spirits/windows/UI_SpiritAdvance.h"
#include "client/pets/spirits/windows/UI_SpiritPreviewWnd.h"
#include "client/protocol/pets/SpriteMessages.h"
#include "client/room/scene/RoomBase.h"
#include "client/settings/LanguageSetting.h"
#include "client/ui/windows/UIManager.h"
#include "tests/InGame.h"
#include "world/tour/places/WaitingRoom.h"

using Modules::UI::UI_SpiritAdvance;
using Modules::UI::UIManager;

namespace {

void OpenSpirits(InGame& game) { game.Open(UIFlag::ui_spirit_cultivate); }

} // namespace

TEST_CASE("experience raises a spirit to the highest level that it reaches, and what lies beyond costs nothing")
{
    InGame game;
    const Shared<ClientSpiritData> spirit = ClientSpiritData::CreateSpiritData(101);
    const u32 top = ClientSpirit::MaxLevelConfig()->f_RoleLevel, all = ClientSpirit::MaxLevelConfig()->f_RoleExp;
    const u32 second = Config_t_spirit_level::Singleton().GetConfig(2)->f_RoleExp;
    // The experience in the table is a total counted from level 1, not the step from one level to
    // the next. One point short of the second level's total still gives 1, the exact total gives
    // 2, and twice the highest total stays at the top level.
    const struct {
        u32 m_exp, m_level;
    } cases[] = {{0, 1}, {second - 1, 1}, {second, 2}, {all, top}, {all * 2, top}};
    for (const auto& one : cases) {
        CAPTURE(one.m_exp);
        CHECK(UI_SpiritAdvance::CheckSpiritLevelUpFull(*spirit, one.m_exp).m_level == one.m_level);
    }
    const auto price = [&](u32 exp) { return UI_SpiritAdvance::CheckSpiritLevelUpFull(*spirit, exp).m_price; };
    // The first point of experience costs 1. Past the top level the price stops growing, so a
    // player who offers too much does not pay for the surplus.
    CHECK(price(1) == 1);
    CHECK(price(all * 2) == price(all));
}

TEST_CASE("a spirit gets levels and evolves under the finger")
{
    InGame game("rich");
    const Shared<ClientSpiritData> spirit = ClientSpirit::Singleton().GetAllOwnedSpiritList().front();
    ClientSpirit::Singleton().SendMsgChangeCarried(spirit->SingleID());
    game.Frames(3);
    OpenSpirits(game);
    game.Touch("ui_spirit_cultivate/btnLevelUp");
    // The cells are numbered from 1, so this puts in the first three as materials for the
    // evolution.
    for (int i = 0; i < 3; ++i)
        game.Touch("ui_spirit_cultivate/spiritUIRoot/#" + std::to_string(i + 1));
    game.Touch("ui_spirit_cultivate/btnEvolution");
    // The new form comes with the server's answer, so the confirmation must wait for it.
    game.Until("the next form", [&] { return spirit->StarLevel() == eSpiritStarLevel::Level2; });
    game.Touch("ui_spirit_cultivate/btnEvolveOK");
    game.Picture("spirit_evolved");
    CHECK(game.Sees("ui_spirit_cultivate/levelUpRoot"));
    // Read after the evolution, so that only the levelling below can raise it.
    const u32 level = spirit->CurrentLevel();
    game.Hold("ui_spirit_cultivate/expItemRoot/#1/m_press", 2);
    game.Touch("ui_spirit_cultivate/levelUpRoot/btnLevelUp");
    game.UntilShown(UIFlag::ui_spirit_levelup);
    CHECK(spirit->CurrentLevel() > level);
}

TEST_CASE("an evolution can be closed even if the server has yet to send the new form")
{
    InGame game("rich");
    OpenSpirits(game);
    const Shared<ClientSpiritData> spirit = ClientSpirit::Singleton().GetAllOwnedSpiritList().front();
    REQUIRE(spirit->StarLevel() == eSpiritStarLevel::Level1);
    // Only the event is sent, with no new form behind it, so the spirit stays at Level1 while the
    // window shows the evolution. The button must close that view all the same and bring back the
    // normal one.
    Messenger::Broadcast(ClientSpirit::Str_OnSpiritEvolutionSucceed, spirit->SingleID());
    game.Touch("ui_spirit_cultivate/btnEvolveOK");
    game.Find("ui_spirit_cultivate/btnLevelUp");
}

TEST_CASE("a spirit that comes while another one gets levels is in the list afterwards, and the other stays selected")
{
    InGame game("rich");
    OpenSpirits(game);
    // Moves off the spirit that the window opened with, as a selection that fell back to the start
    // would otherwise go unnoticed.
    game.Touch("ui_spirit_cultivate/btnNextSpirit");
    game.Wait(1);
    const std::string selected = InGame::TextOf("ui_spirit_cultivate/lbl_Name");
    game.Touch("ui_spirit_cultivate/btnLevelUp");
    GameMsg_S2C_Sprite_SyncSelfSprites sync;
    // With type 103 and level 40 the newcomer can be sorted ahead of others. A selection kept as a
    // position in the list could then point to another spirit.
    sync.m_vectSprites = {{"newcomer", 103, static_cast<u8>(eSpiritState::Rest), "Pip", 40}};
    game.Push(sync);
    game.Frames(2);
    game.Touch("ui_spirit_cultivate/btnLevelUpReturn");
    game.Wait(1);
    CHECK(InGame::TextOf("ui_spirit_cultivate/lbl_Name") == selected);
    game.Read("Pip");
}

TEST_CASE("the open window shows how hungry the spirit gets")
{
    InGame game("rich");
    OpenSpirits(game);
    const Shared<ClientSpiritData> spirit = ClientSpirit::Singleton().LeadingSpirit();
    GameMsg_S2C_Sprite_SyncSelfSprites sync;
    // The same ID updates the held spirit instead of adding one. The last value is its satiety,
    // and the label has to follow while the window stays open.
    sync.m_vectSprites = {
        {spirit->SingleID(), spirit->ConfigID(), static_cast<u8>(eSpiritState::Leading), "Pip", 1, 0, static_cast<u16>(7)}};
    game.Push(sync);
    CHECK(InGame::TextOf("ui_spirit_cultivate/lbl_SatiationLimit") == Format("7/{0}", ClientSpirit::SatietyUpperLimit()));
}

TEST_CASE("a spirit in its last form opens on its levels, and is told when it has them all")
{
    InGame game("rich");
    constexpr u32 kLastForm = 103;
    // The case makes sense only for a form without a next one, so a change in the table stops it
    // here.
    REQUIRE(Config_t_spirit::Singleton().GetConfig(kLastForm)->f_NextStarID == 0);
    const std::string carried = ClientSpirit::Singleton().LeadingSpirit()->SingleID();
    GameMsg_S2C_Sprite_SyncSelfSprites sync;
    // The sync comes before the window opens and gives the top level, so the level view appears at
    // once and its button has nothing left to raise.
    sync.m_vectSprites = {{carried, kLastForm, static_cast<u8>(eSpiritState::Leading), "Elder",
        static_cast<u16>(ClientSpirit::MaxLevelConfig()->f_RoleLevel)}};
    game.Push(sync);
    game.Frames(2);
    OpenSpirits(game);
    game.Touch("ui_spirit_cultivate/btnLevelUp");
    game.Touch("ui_spirit_cultivate/levelUpRoot/btnLevelUp");
    game.ReadKey("精灵等级已满！");
}

TEST_CASE("the carried spirit walks after the player, and brings what it has found")
{
    InGame game("rich");
    World::HostRoom(game);
    const Room::RoomPlayer& self = *World::UntilInRoom(game).LocalPlayer();
    const Shared<Dance::CharacterSpirit> spirit = self.player->CurrSpirit;
    REQUIRE(spirit);
    // Reads both positions anew on each call, as the player and the spirit both move.
    const auto distance = [&] { return glm::distance(spirit->gameObject->Position(), self.Body().Position()); };
    CHECK(distance() < 1);
    // The target is 2.5 away, farther than the spirit may lag behind, so it has to follow. After
    // 0.6 it is on its way, and after 6 more it stands near the player again, within 1.1.
    World::TouchInRoom(game, self.Body().Position() + Vec3(2.5f, 0, 0));
    game.Wait(0.6);
    CHECK(spirit->IsFollowMove());
    game.Wait(6);
    CHECK(distance() < 1.1f);
    CHECK_FALSE(spirit->IsFollowMove());
    game.Picture("spirit_in_room");

    const std::string kind = ClientSpirit::Singleton().LeadingSpirit()->Config()->f_SpiritName();
    CHECK(game.Reads(kind));
    // kind keeps the name in the first language, so it must vanish from the screen with the
    // switch. The language is a static setting and is put back before the case goes on.
    LanguageSetting::SetCurrentLanguage(Language::Chinese);
    game.Frames(1);
    CHECK_FALSE(game.Reads(kind));
    LanguageSetting::SetCurrentLanguage(Language::English);

    GMClient::GameMsg_S2C_Sprite_CarrySkillTrigger found;
    // A message with default values is enough to bring up the button for the find.
    game.Push(found);
    game.Frames(3);
    CHECK(game.Sees("btnGet"));
}

TEST_CASE("an avatar that takes its spirit's shape is hidden, moves the spirit, and is seen again when the spirit rests")
{
    InGame game("rich");
    World::HostRoom(game);
    const Room::RoomBase& room = World::UntilInRoom(game);
    NewPlayer::Player& player = *room.LocalPlayer()->player;
    const Shared<Dance::CharacterSpirit> spirit = player.CurrSpirit;
    REQUIRE(spirit);
    // Hides the player's body and the spirit's own object alike. A move of the player still counts
    // as a follow move of the spirit, and StopMove ends it.
    player.SpiritBeginAvatar();
    CHECK_FALSE(player.Bip001()->IsActive());
    CHECK_FALSE(spirit->gameObject->IsActive());
    player.MoveTo(player.gameObject->Position() + Vec3(1, 0, 0), true);
    CHECK(spirit->IsFollowMove());
    game.Picture("spirit_avatar");
    player.StopMove();
    CHECK_FALSE(spirit->IsFollowMove());
    player.SpiritRest();
    // The local pointer keeps the CharacterSpirit alive after the rest, so it can be seen that its
    // game object is gone.
    CHECK_FALSE(spirit->gameObject);
    CHECK(player.Bip001()->IsActive());
    room.LocalPlayer()->LeadingSpirit(); // It is still the one that she leads, so it comes back.
}

TEST_CASE("a script that asks for the explanation of an unknown skill gets an empty one")
{
    InGame game;
    Modules::UI::UI_SpiritPreviewWnd::CreateSpiritPreviewWnd(101, 1);
    game.UntilShown(UIFlag::ui_spirit_preview);
    // Kind 0 comes first and must fill both labels. The unknown kinds 6 and 255 then have to empty
    // them, as the old text would otherwise stay.
    for (const u8 kind : {u8{0}, u8{6}, u8{255}}) {
        CAPTURE(kind);
        Messenger::Broadcast(ClientSpirit::Str_ShowSpiritSkillPanel, kind);
        CHECK(game.TextOf("ui_spirit_preview/lblSkillName").empty() == (kind != 0));
        CHECK(game.TextOf("ui_spirit_preview/lblSkillContent").empty() == (kind != 0));
    }
}

TEST_CASE("the player reads why a spirit cannot use a skill")
{
    InGame game("rich");
    ClientSpirit& spirits = ClientSpirit::Singleton();
    const auto isYoung = [](const auto& spirit) { return spirit->StarLevel() == eSpiritStarLevel::Level1; };
    const auto& owned = spirits.GetAllOwnedSpiritList();
    const auto young = std::ranges::find_if(owned, isYoung);
    REQUIRE(young != owned.end());
    spirits.SendMsgChangeCarried((*young)->SingleID());
    // The skill is judged by the spirit in the lead, so the request must not go out before the
    // young one has taken that place.
    game.Until("the young spirit", [&] { return spirits.LeadingSpirit() == *young; });
    spirits.SendMsgUseSpiritSkill(true, eSpiritSkillType::Avatar);
    game.ReadKey("ESpriteUseStarSkillRes_NotEnoughStarLevel");
    // A refusal must not leave the spirit marked as using its skill.
    CHECK_FALSE(spirits.LeadingSpirit()->isUseSkill());
}

TEST_CASE("a refusal that is no result of the spirits' own is told by its text")
{
    InGame game("rich");
    OpenSpirits(game);
    // The next change of company is refused with a general code instead of an ESprite result. Its
    // number, written as a string, is the key of the text that the player reads.
    game.RefuseNext<GameMsg_C2S_Sprite_ChangeCarried>(World::kNotPossible);
    ClientSpirit::Singleton().SendMsgChangeCarried({});
    game.ReadKey(std::to_string(World::kNotPossible));
}
