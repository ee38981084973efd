#pragma once
#include "client/core/Core.h"

/// The red dots that many windows show. One lights while any of the conditions that features have registered for it holds.
enum class RedDotTopic {
    Challenge,
    Mission,
    Bag,
    WishingWell,
    Social,
    Idol,
    Honor,
    DanceGroup,
    Spirit,
    StarlightTheatre,
    CheckIn,
    StarAvenue,
    SevenDays,
    Jigsaw,
    MonthCard
};

/// RED_DOT_CONDITION(Social, ClientMail, ShowRedPoint), in the .cpp file of a data module, adds its query to a topic.
#define RED_DOT_CONDITION(Topic, Module, Query)                                                                                  \
    static constinit const RedDotCondition kRedDot##Topic##Module##Query                                                         \
        __attribute__((section("reddots"), used)) = {RedDotTopic::Topic, []() -> bool { return Module::Singleton().Query(); }};

struct alignas(16) RedDotCondition {
    RedDotTopic m_topic;
    bool (*m_holds)();
};

class LittleRedPointHelper {
public:
    static bool Holds(RedDotTopic topic);

    static bool ShowRedPoint_Challenge() { return Holds(RedDotTopic::Challenge); }
    static bool ShowRedPoint_Mission() { return Holds(RedDotTopic::Mission); }
    static bool ShowRedPoint_Bag() { return Holds(RedDotTopic::Bag); }
    static bool ShowRedPoint_WishingWell() { return Holds(RedDotTopic::WishingWell); }
    static bool ShowRedPoint_Social() { return Holds(RedDotTopic::Social); }
    static bool ShowRedPoint_Idol() { return Holds(RedDotTopic::Idol); }
    static bool ShowRedPoint_Honor() { return Holds(RedDotTopic::Honor); }
    static bool ShowRedPoint_DanceGroup() { return Holds(RedDotTopic::DanceGroup); }
    static bool ShowRedPoint_Spirit() { return Holds(RedDotTopic::Spirit); }
    static bool ShowRedPoint_StarlightTheatre() { return Holds(RedDotTopic::StarlightTheatre); }
    static bool ShowRedPoint_MonthCard() { return Holds(RedDotTopic::MonthCard); }
    static bool ShowRedPoint_Combine() { return ShowRedPoint_Bag(); }
};
