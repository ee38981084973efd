#pragma once
#include "client/figures/babies/Baby.h"

enum class RoomRoleMoveType : int;

namespace Modules::UI {
class UI_Billboard_Baby;
}

namespace Room {

class RoomPlayer;

/// A baby that somebody carries through a room, with its name plate.
class RoomBabyInfo : public Owner {
public:
    const Ref<RoomPlayer> owner;
    const u32 ownerID;
    const Own<Baby> baby;
    bool IsUsingBabyView = false;

    explicit RoomBabyInfo(RoomPlayer& carrier);
    ~RoomBabyInfo() override;

    Modules::UI::UI_Billboard_Baby* Plate() const { return m_babyTopUI.Get(); } // Null while the model loads.
    /// Puts the baby beside its owner, and gives it a plate.
    void ResetParent();
    void ResetPos();
    void ResetBabyNameUI() const;
    void ResetOwnerNameUI() const;
    void Update();

private:
    void Speak();

    Ref<Modules::UI::UI_Billboard_Baby> m_babyTopUI;
    float m_silence = 0; // since it has said something, in seconds
};

/// The babies of a room, by the role that carries each. Operations for a role without a baby do nothing.
class RoomBabyControl : public Owner {
public:
    RoomBabyControl();
    ~RoomBabyControl() override;
    void Destory(); // Every baby leaves.

    /// Loads the baby that the participant's record names, in place of the last one.
    void InitOneBaby(RoomPlayer& roomPlayer);
    void RemoveOneBaby(u32 ownerID);
    bool HasBabyCarried(u32 ownerID) const { return GetRoomBabyInfo(ownerID); }
    RoomBabyInfo* GetRoomBabyInfo(u32 ownerID) const; // Null if there is none.
    bool isLoading() const;

    /// A baby that is still loading plays the card afterwards.
    void UseBabyAnimCard(u32 ownerID, u32 cardID);
    void StopBabyAnimCard(u32 ownerID);
    bool BabyIsPlayingCardAnim(u32 ownerID) const;
    void ChangeBabyMoveType(u32 ownerID, RoomRoleMoveType moveType) const;
    void BabyChangeCloths(u32 ownerID, bool isRoomDancer) const;
    void BabyPlayAnim(u32 ownerID, std::string_view animName) const;
    void ChangeBabyTopUI(u32 ownerID) const;
    void UseBabyView(u32 ownerID, bool isUsed) const;
    void SwitchOptimize(bool isOpen) const;

    void Update() const;
    void LateUpdate() const;

private:
    void OnLoadComplete(u32 ownerID);
    BabyAnimationCard& CardOf(u32 cardID);

    std::vector<Own<RoomBabyInfo>> m_listBaby;
    std::map<u32, u32> m_needUseCard; // By owner.
    std::map<u32, u32> m_playedCards;
    std::map<u32, Own<BabyAnimationCard>> m_cards;
};

} // namespace Room
