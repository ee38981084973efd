#pragma once
#include <optional>

#include "client/core/Core.h"
#include "client/core/Singleton.h"

namespace ClientData {

/// The player's settings on this device, and the markers of tips that were silenced for today.
class ClientSetting : public CSingleton<ClientSetting>, public Owner {
public:
    static constexpr i32 MinOffsetTime = -1000, MaxOffsetTime = 1000, OffsetTimeStep = 10;

    struct DanceBtnSetting {
        bool IsOpenScene = true;
        bool IsOpenAudioEffect = true;
        bool IsOpenCameraMove = true;
        bool IsOpenNpc = true;
        FIELDS(IsOpenScene, IsOpenAudioEffect, IsOpenCameraMove, IsOpenNpc)
    };

    bool GetAcceptInvitation() const;
    void SetAcceptInvitation(bool isOn);
    bool GetAutoPrepare() const;
    void SetAutoPrepare(bool isOn);
    bool GetTopUIOnoff() const; // The plates over heads are shown.
    void SetTopUIOnoff(bool isOpen);
    bool GetLoveLetter() const;
    void SetLoveLetter(bool isOpen);
    bool IsOpenClothOptimize() const;
    void SetIsOpenClothOptimize(bool isOn);
    bool IsOpenLoverDiaryTips() const;
    void SetOpenLoverDiaryTipsState(); // Marks the tip as seen.
    bool IsClickDanceGroupTitleIcon() const;
    void SetIsClickDanceGroupTitleIcon(bool isClicked);

    // Dancing
    i32 BubbleOffsetTime() const; // In milliseconds; with a positive one, the notes come later.
    void SetBubbleOffsetTime(i32 milliseconds);
    i32 VOSNoteSkin() const; // Returns 1 unless the player owns the stored skin.
    void SetVOSNoteSkin(i32 skin);
    float VOSBtnDistence() const;
    void SetVOSBtnDistence(float distance);
    DanceBtnSetting& DanceSetting();
    void SaveDanceSettingData();
    bool IsOpenScene() { return DanceSetting().IsOpenScene; }
    bool IsOpenAudioEffect() { return DanceSetting().IsOpenAudioEffect; }
    bool IsOpenCameraMove() { return DanceSetting().IsOpenCameraMove; }
    bool IsOpenNpc() { return DanceSetting().IsOpenNpc; }
    void SetIsOpenScene(bool isOn) { SetDanceOption(&DanceBtnSetting::IsOpenScene, isOn); }
    void SetIsOpenAudioEffect(bool isOn) { SetDanceOption(&DanceBtnSetting::IsOpenAudioEffect, isOn); }
    void SetIsOpenCameraMove(bool isOn);
    void SetIsOpenNpc(bool isOn) { SetDanceOption(&DanceBtnSetting::IsOpenNpc, isOn); }

    // Each role has its own.
    bool IsDropCommonGoods() const;
    void SetIsDropCommonGoods(bool isDrop);
    bool IsDropStarGoods() const;
    void SetIsDropStarGoods(bool isDrop);

    // Daily markers: false silences one until the server's day of the month changes.
    bool IsOpenSpiritTips() const;
    void SetOpenSpiritTipsState(bool isOpen);
    bool IsOpenSpiritPtToGemTips() const;
    void SetOpenSpiritPtToGemTipsState(bool isOpen);
    bool IsOpenPtToGemTips() const;
    void SetOpenPtToGemState(bool isOpen);
    bool IsOpenNewFlash() const;
    void SetOpenNewFlashStatus(bool isOpen);
    bool IsShowRandomTaskRedPoint() const;
    void SetIsShowRandomTaskRedPoint(bool isShow);
    bool IsShowCoupleQuestRedPoint() const;
    void SetIsShowCoupleQuestRedPoint(bool isShow);
    bool IsOpenFirstRecharge() const;
    void SetOpenFirstRechargeState(bool isOpen);

    // The achievements that the role has not looked at yet. They are read from the store at each call.
    std::vector<i32> GetAchievementIdList() const;
    void SaveAchievementStatus(i32 id);
    void DeleteAchievementStatus(u32 eventType);
    bool CheckIsNewAchievement(u32 eventType) const;

private:
    void SetDanceOption(bool DanceBtnSetting::*option, bool isOn);

    std::optional<DanceBtnSetting> m_danceBtnSetting;
};

} // namespace ClientData
