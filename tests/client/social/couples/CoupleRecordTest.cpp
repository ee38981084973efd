/*
 * Plays a couple's life through the client and checks what it remembers: that a couple exists, the
 * partner's name, the wedding day and the shared quests. The first case pushes server messages
 * straight into the client, so it controls each field. The other two let the simulated world
 * answer, and therefore wait for results with Until before they check them.
 */
#include <doctest/doctest.h>

#include "client/progress/tasks/ClientTask.h"
#include "client/protocol/social/CoupleLifeMessages.h"
#include "client/protocol/social/CoupleMessages.h"
#include "client/social/couples/ClientCouple.h"
#include "client/social/couples/CoupleEvents.h"
#include "tests/InGame.h"
#include "world/areas/social/couples/Couples.h"

TEST_CASE("a couple begins and ends once, and a rename reaches the partner on either side")
{
    InGame game;
    ClientCouple& couple = ClientCouple::Singleton();
    Lifetime life;
    int transitions = 0;
    Messenger::AddListener(MessengerEventDef::BecomeOrBreakCouple, life([&] { ++transitions; }));
    GameMSG_S2C_PushCoupleInfo record;
    record.m_haveCouple = true;
    record.m_coupleInfo = {.m_nDBIndexID = 1, .m_nMaleID = 7, .m_nFemaleID = game.Me().Id(), .m_strMaleName = "Ari"};
    game.Push(record);
    // Only the wedding date differs from the first record. The couple is the same, so the listener
    // must stay at one transition. The timestamp is 2021-03-01 12:00 UTC, and noon keeps the day
    // the same in nearly every time zone.
    record.m_coupleInfo.m_nMarriageDate = 1'614'600'000;
    game.Push(record);
    CHECK(transitions == 1);
    CHECK(couple.WeddingDay() == "2021-03-01");

    // The message is given no id here. The player is the female side of the record, so the new
    // name has to replace the male one.
    GameMSG_S2C_UpdateCoupleName renamed;
    renamed.m_strNewName = "Arian";
    game.Push(renamed);
    CHECK(couple.CoupleName() == "Arian");

    game.Push(GameMsg_S2C_NotifyDivorced());
    game.Read("Arian has ended");
    CHECK(couple.Single());
    CHECK(transitions == 2);
}

TEST_CASE("lovers get quests before they marry")
{
    InGame game("new");
    game.GetWorld().Get<World::Couples>().Join(game.Me(), game.Resident(1));
    ClientTask::Singleton().SendMsgRandomCoupleQuest();
    game.Until("the couple's quests", [] { return !ClientTask::Singleton().CoupleQuestList().empty(); });
}

TEST_CASE("whoever files the divorce loses the quests of the marriage too")
{
    InGame game("rich");
    ClientTask::Singleton().SendMsgRandomCoupleQuest();
    game.Until("the couple's quests", [] { return !ClientTask::Singleton().CoupleQuestList().empty(); });
    ClientCouple::Singleton().SendMsgApplyForDivorce();
    game.Until("the divorce", [] { return ClientCouple::Singleton().Single(); });
    // The list must be empty here, or the last wait would be met at once by quests of the old
    // marriage.
    CHECK(ClientTask::Singleton().CoupleQuestList().empty());
    game.GetWorld().Get<World::Couples>().Join(game.Me(), game.Resident(3));
    ClientTask::Singleton().SendMsgRandomCoupleQuest();
    game.Until("those of the new couple", [] { return !ClientTask::Singleton().CoupleQuestList().empty(); });
}
