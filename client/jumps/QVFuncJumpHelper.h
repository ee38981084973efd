#pragma once
#include "client/core/Core.h"

namespace GMClient {
enum class EQuest_Complete_Type : int;
}

/// The places to which a "go" button can lead. A new one joins at the end: the others keep their numbers.
ENUM(QVFuncJumpType, i32, None, WndTask, WndDanceLobbyRoom, WndStarDanceLobbyRoom, WndStarlightTheatre, WndGemBuyGold,
    WndConstellation, WndVip, WndGemBuyPT, WndSpiritHatchEggs, WndMall, WndWishingWell, WndBulimGather, WndWishingWellSpirit,
    WndWishingWellAngel, WndWishingWellExchange, WndSpiritCultivate, WndBagCombine, WndSpiritExchange, WndChatHorn, WndIdolThrone,
    WndIdolNotice, WndDanceGroupGodPray, WndLoverDiary, WndBabyGame, WndSevenDaysLogin, WndSociety, WndSocietyFriend,
    WndSocietyMakeFriend, WndPersonalInfo, WndPersonalInfoCouple, WndCheckIn, WndMarryLobbyRoom, WndBag, WndIdolAnnunciate,
    WndIdolCompete, WndIdolPlayoff, WndIdolEntry, WndBabyHouseWhenSeparated, WndChurchMap, RoomDanceGroup, RoomSpiritCity,
    RoomDanceGroupAskTree, WndRecharge)

/// FUNC_JUMP(WndLoverDiary, GoToLoverDiary), in a feature's .cpp file, registers a jump that does more than open a window.
#define FUNC_JUMP(Type, ...)                                                                                                     \
    static constinit const FuncJump kFuncJump##Type                                                                              \
        __attribute__((section("funcjumps"), used)) = {QVFuncJumpType::Type, __VA_ARGS__};

struct alignas(16) FuncJump {
    QVFuncJumpType m_type;
    void (*m_go)();
};

class QVFuncJumpHelper {
public:
    /// Returns false if the target's function is still closed; the player is told so. A jump that no feature has registered
    /// logs an error and does nothing.
    static bool Jump(QVFuncJumpType target);
    static bool Jump(EQuest_Complete_Type questType) { return Jump(GetJumpType(questType)); }
    static QVFuncJumpType GetJumpType(u32 traceID);
    static QVFuncJumpType GetJumpType(EQuest_Complete_Type questType);
    static void GoTo7Days();

private:
    static void Go(QVFuncJumpType target);
};
