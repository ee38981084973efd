/*
 * Tests how the owned spirits change, first by syncs pushed from the server and then by answers to
 * the player's requests. The first case needs a fixed set of spirits, so it removes the one that a
 * newcomer has and puts in its own with short IDs. The second plays through company, name, food
 * and evolution on one spirit and gathers the events in a string. That string is compared as a
 * whole at the end, so the order of the steps and of the events counts.
 */
#include <doctest/doctest.h>

#include "client/pets/spirits/ClientSpirit.h"
#include "client/protocol/pets/SpriteMessages.h"
#include "tests/InGame.h"

TEST_CASE("the spirits follow the server's syncs, sort for the list, and evolve with three more of their kind")
{
    InGame game;
    ClientSpirit& spirits = ClientSpirit::Singleton();
    // An entry holds the ID, the config ID, the state, the name and the level, and those left out
    // keep their defaults. State 0 takes a spirit away, and state 2 makes it the leading one.
    const auto sync = [&](std::vector<SpriteBase> told) {
        GameMsg_S2C_Sprite_SyncSelfSprites msg;
        msg.m_vectSprites = std::move(told);
        game.Push(msg);
    };
    sync({{spirits.GetAllOwnedSpiritList().front()->SingleID(), 101, 0}}); // A newcomer has one.
    sync({{"a", 101, 1, "", 10}, {"b", 101, 2, "", 1}, {"c", 101, 1, "", 1}, {"d", 203, 1, "", 1}});
    CHECK(spirits.LeadingSpirit()->SingleID() == "b");
    CHECK(spirits.LeadingSpirit()->WhetherHasFullSkill(eSpiritSkillType::SpiritMount));
    CHECK_FALSE(spirits.CanEvolutionAnySpirit());

    // This is a copy, so the two chip entries take part in the sorting without getting into the
    // singleton's list.
    std::vector<Shared<ClientSpiritData>> list = spirits.GetAllOwnedSpiritList();
    list.push_back(ClientSpiritData::CreateSpiritChipData(201, 29));
    list.push_back(ClientSpiritData::CreateSpiritChipData(201, 30));
    std::ranges::sort(list, ClientSpiritDataComparer);
    std::string order;
    for (const Shared<ClientSpiritData>& spirit : list)
        order += spirit->IsOwned() ? spirit->SingleID() : spirit->CanConsume() ? "+" : "-";
    // What can be consumed comes first, here the 30 chips, and the 29 that fall short come last.
    // Between them the leading b goes ahead, then d of type 203, then a before c, as they share a
    // type and a has level 10 against 1.
    CHECK(order == "+bdac-");

    sync({{"e", 101, 1, "", 1}}); // With the carried one there would be three.
    CHECK_FALSE(spirits.CanEvolutionAnySpirit());
    // Now a, c, e and f make four of type 101 without the carried b, one to evolve and three to be
    // used up.
    sync({{"f", 101, 1, "", 1}});
    CHECK(spirits.CanEvolutionAnySpirit());
    // Removes the leading spirit, which leaves nobody in the lead. An ID that was never held is
    // ignored, so a, c, d, e and f remain.
    sync({{"b", 101, 0}, {"never held", 101, 0}});
    CHECK_FALSE(spirits.LeadingSpirit());
    CHECK(spirits.GetAllOwnedSpiritList().size() == 5);
}

TEST_CASE("the server's answers change the spirits: a name, company, food, levels and an evolution")
{
    InGame game("rich");
    ClientSpirit& spirits = ClientSpirit::Singleton();
    std::string told;
    const auto tell = [&](const char* what) { told += std::string(what) + " "; };
    Lifetime listening;
    Messenger::AddListener(ClientSpirit::Str_OnSpiritChangeCarriedSucceed, listening([&] { tell("carried"); }));
    Messenger::AddListener(ClientSpirit::Str_OnChangeLeadingSpiritName, listening([&] { tell("renamed"); }));
    Messenger::AddListener(ClientSpirit::Str_OnSpiritChangeNameRes,
        listening([&](ESpriteChangeNameRes res) { tell(std::string(NameOf(res)).c_str()); }));
    Messenger::AddListener(
        ClientSpirit::Str_OnSpiritFeedingFail, listening([&](ESpriteFeedingRes res) { tell(std::string(NameOf(res)).c_str()); }));
    Messenger::AddListener(ClientSpirit::Str_OnSpiritEvolutionSucceed, listening([&](const std::string&) { tell("evolved"); }));

    // The record is changed in place by the answers below, which is why this one pointer serves
    // until the end, even after the evolution.
    const Shared<ClientSpiritData> spirit = spirits.GetAllOwnedSpiritList().front();
    spirits.SendMsgChangeCarried(spirit->SingleID());
    game.Frames(3);
    CHECK(spirits.LeadingSpirit() == spirit);
    spirits.SendMsgChangeName(spirit->SingleID(), "Biscuit");
    game.Frames(3);
    CHECK(spirit->SpiritName() == "Biscuit");
    // A new name starts a waiting time, and the second request falls into it and is refused with
    // InCD.
    CHECK(spirits.ChangeNameLeftSeconds() == 61);
    // A name that happens to be a text key must come back as it was given, not translated.
    spirit->SetSpiritName("金币"); // A text has this key.
    CHECK(spirit->SpiritName() == "金币");
    spirits.SendMsgChangeName(spirit->SingleID(), "Crumb");
    game.Frames(3);

    game.Me().Give(303, 50);
    // Feeds until the server refuses with MaxSatiety. The limit of 50 matches the food given, so a
    // refusal that never comes ends in a failed check and not in an endless loop.
    for (int i = 0; i < 50 && told.find("MaxSatiety") == std::string::npos; ++i) {
        spirits.SendMsgFeeding(spirit->SingleID(), 303);
        game.Frames(3);
    }
    CHECK(spirit->CurrentSatiety() == ClientSpirit::SatietyUpperLimit());

    const u32 type = spirit->ConfigID();
    std::vector<std::string> materials;
    // Takes three others of the same type. The spirit itself must not be among its own materials.
    for (const Shared<ClientSpiritData>& other : spirits.GetAllOwnedSpiritList())
        if (other != spirit && other->ConfigID() == type && materials.size() < 3)
            materials.push_back(other->SingleID());
    const std::size_t owned = spirits.GetAllOwnedSpiritList().size();
    spirits.SendMsgEvolve(spirit->SingleID(), materials);
    game.Frames(3);
    CHECK(spirit->StarLevel() == eSpiritStarLevel::Level2);
    CHECK(spirits.GetAllOwnedSpiritList().size() == owned - 3);
    // Accepted food leaves no word, since only the failure has a listener. SetSpiritName leaves
    // none either, so "renamed" stands here once.
    CHECK(told == "carried renamed ESpriteChangeNameRes_Success ESpriteChangeNameRes_InCD ESpriteFeedingRes_MaxSatiety evolved ");
}
