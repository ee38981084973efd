#include <doctest/doctest.h>

#include "client/pets/spirits/ClientSpirit.h"
#include "client/protocol/pets/SpriteMessages.h"
#include "tests/InGame.h"

TEST_CASE("the spirits follow the server's syncs, sort for the list, and evolve with three more of their kind")
{
    InGame game;
    ClientSpirit& spirits = ClientSpirit::Singleton();
    const auto sync = [&](std::vector<SpriteBase> told) {
        GameMsg_S2C_Sprite_SyncSelfSprites msg;
        msg.m_vectSprites = std::move(told);
        game.Push(msg);
    };
    sync({{"a", 101, 1, "", 2}, {"b", 101, 2, "", 1}, {"c", 101, 1, "", 1}, {"d", 203, 1, "", 1}});
    CHECK(spirits.LeadingSpirit()->SingleID() == "b");
    CHECK(spirits.LeadingSpirit()->WhetherHasFullSkill(eSpiritSkillType::SpiritMount));
    CHECK_FALSE(spirits.CanEvolutionAnySpirit());

    std::vector<Shared<ClientSpiritData>> list = spirits.GetAllOwnedSpiritList();
    list.push_back(ClientSpiritData::CreateSpiritChipData(201, 29));
    list.push_back(ClientSpiritData::CreateSpiritChipData(201, 30));
    std::ranges::sort(list, ClientSpiritDataComparer);
    std::string order;
    for (const Shared<ClientSpiritData>& spirit : list)
        order += spirit->IsOwned() ? spirit->SingleID() : spirit->CanConsume() ? "+" : "-";
    CHECK(order == "+bdac-");

    sync({{"e", 101, 1, "", 1}});
    CHECK(spirits.CanEvolutionAnySpirit());
    sync({{"b", 101, 0}, {"never held", 101, 0}});
    CHECK_FALSE(spirits.LeadingSpirit());
    CHECK(spirits.GetAllOwnedSpiritList().size() == 4);
}
