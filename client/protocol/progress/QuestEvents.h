#pragma once
#include "client/core/Core.h"

namespace GMClient {

/// What a quest counts: f_Event of its row.
ENUM(EQuest_Complete_Type, int, EQuest_Complete_Invalid = -1, EQuest_Complete_Dance = 0, EQuest_Complete_LevelUp,
    EQuest_Complete_SingleAction, EQuest_Complete_InteractiveAction, EQuest_Complete_AddFriend, EQuest_Complete_MakingFriend,
    EQuest_Complete_Online, EQuest_Complete_Wish, EQuest_Complete_Lovers, EQuest_Complete_Couple, EQuest_Complete_InDanceGroup,
    EQuest_Complete_Contribute, EQuest_Complete_BuildTime, EQuest_Complete_StarSign, EQuest_Complete_MallShoping,
    EQuest_Complete_UseItem, EQuest_Complete_GetItem, EQuest_Complete_UseItemType, EQuest_Complete_ChangeHeadImage,
    EQuest_Complete_CatchSprite, EQuest_Complete_SpriteLevelUp, EQuest_Complete_SpriteFeeding, EQuest_Complete_SpriteCarrySkill,
    EQuest_Complete_DanceVote, EQuest_Complete_InjectStar, EQuest_Complete_DanceParty, EQuest_Complete_DrawLots,
    EQuest_Complete_HotSpring, EQuest_Complete_BuyPower, EQuest_Complete_VotePicture, EQuest_Complete_DiscussPicture,
    EQuest_Complete_UseLBS, EQuest_Complete_Synthetise, EQuest_Complete_CheckIn, EQuest_Complete_Perform,
    EQuest_Complete_DanceWithFriend, EQuest_Complete_FinishBranchQuest, EQuest_Complete_Equip, EQuest_Complete_GetItemType,
    EQuest_Complete_CoupleDance, EQuest_Complete_GuideStarBoss, EQuest_Complete_Share, EQuest_Complete_Ambassador,
    EQuest_Complete_IdolNotice, EQuest_Complete_DanceGroupPray, EQuest_Complete_LoverCheckin, EQuest_Complete_BabyGame,
    EQuest_Complete_SevenLogin, EQuest_Complete_Max)

} // namespace GMClient
