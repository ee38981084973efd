/*
 * Takes a rite attempt from the button to the dance. SendMsgFate remembers the present god and
 * stage and sends the request, and FetaRes handles the reply. A quick attempt then only asks for a
 * new ranking, while a danced one waits behind a mask until RoomStartHandle gets the room's result
 * and EnterDanceRoom starts the dance. ShowInfo also requests the stage ranking when there is a
 * rite; that reply leads to ShowTips, so finished stages and gods are announced along this path.
 */
#include "client/assets/AssetItems.h"
#include "client/config/dance/MusicTables.h"
#include "client/config/room/SceneTables.h"
#include "client/core/app/AppInterface.h"
#include "client/dance/round/DanceModule.h"
#include "client/dance/round/DanceParameter.h"
#include "client/dance/songs/RoomSongs.h"
#include "client/protocol/room/RoomRoundMessages.h"
#include "client/protocol/social/DanceGroupGodMessages.h"
#include "client/role/room/ClientRoom.h"
#include "client/room/scene/RoomModule.h"
#include "client/social/groups/ClientDanceRegiment.h"
#include "client/social/groups/GroupEvents.h"
#include "client/social/groups/GuardianGod.h"
#include "client/social/groups/god/UI_GuardianAngleParentWnd.h"
#include "client/social/groups/god/rite/RiteCells.h"
#include "client/sound/AudioManager.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/requests/RefusalText.h"
#include "client/ui/windows/UIManager.h"
#include "client/views/goods/RewardList.h"
#include "engine/base/Random.h"
#include "engine/scene/Loop.h"
#include "engine/ui/Localization.h"

namespace Modules::UI {

/// Begins a rite dance for the group's present stage, or settles an attempt without dancing. It lies beside the window of the
/// rite, or stands alone after a dance that has completed a stage.
class UI_FetaStartWnd : public UI_GuardianAngleParentWnd {
    WIDGET(SceneObject, m_shade);
    WIDGET(SceneObject, m_frame);
    WIDGET(UIButton, fetaBtn);
    WIDGET(UIButton, quickFetaBtn);
    WIDGET(UITexture, modelTex);
    WIDGET(UILabel, modelNameLbl);
    WIDGET(UILabel, diffLevelLbl);
    WIDGET(UITexture, m_SongIcon);
    WIDGET(UILabel, songNameLbl);
    WIDGET(UILabel, fetaDegreeLbl);
    WIDGET(UILabel, fetaDegreePercentLbl);
    WIDGET(UISlider, fetaDegree);
    WIDGET(RewardList, fetaRewardGrid);
    WIDGET(RewardList, overFetaRewardGrid);
    WIDGET(BuyFetaTimesCtrl, timesCtrl);
    WIDGET(SceneObject, noPlayerNode);
    WIDGETS(FetaRankItemCtrl, rankItemArray, 3);

public:
    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void OnHideWnd() override;
    void RegisterMessage() override;

    Row<Item_t_scene> GetRandomScene() const; // A stage by chance, for scripts.

private:
    void ShowInfo();
    void GetStageRank();
    void GetStageRankRes();
    void RefreshDegree();
    void RefresnFetaBtnsStatus();
    void RefreshRankList();
    void ShowTips();

    void SendMsgFate(bool isQuick);
    void FetaRes(const GameMsg_S2C_God_SacrificeRes& res);
    void RoomStartHandle(ERequestToStartRes res);
    void EnterDanceRoom();

    ImageSlot m_IconElem, m_mode;
    // Kept from the request until FetaRes, which uses it to tell a settled attempt from one that
    // leads to a dance.
    bool m_isQuickFeta = false;
    Lifetime m_preparing; // The server has accepted the dance and prepares it.
};
WINDOW(UI_FetaStartWnd, ui_start_feta, ui_guardian_angle)

void UI_FetaStartWnd::InitWndOnAwake()
{
    UI_GuardianAngleParentWnd::InitWndOnAwake();
    fetaBtn->OnClick(m_life([this] { SendMsgFate(false); }));
    quickFetaBtn->OnClick(m_life([this] { SendMsgFate(true); }));
}

void UI_FetaStartWnd::RegisterMessage()
{
    namespace Events = MessengerEventDef;
    Messenger::AddListener(Events::Str_God_SacrificeRes, {m_shown, this, &UI_FetaStartWnd::FetaRes});
    Messenger::AddListener(
        Events::Str_God_SyncSacrificeInfo, m_shown([this](const GameMsg_S2C_God_SyncSacrificeInfo&) { ShowInfo(); }));
    Messenger::AddListener(
        Events::Str_GetSacrificeInfoRes, m_shown([this](const GameMsg_S2C_God_GetSacrificeInfoRes&) { ShowInfo(); }));
    Messenger::AddListener(Events::Str_GetStageRankRes, {m_shown, this, &UI_FetaStartWnd::GetStageRankRes});
    Messenger::AddListener(Events::Str_BuyFetaTimesRes, {m_shown, this, &UI_FetaStartWnd::RefresnFetaBtnsStatus});
    Messenger::AddListener(ClientRoom::str_CallbackRequestToStartRes, {m_shown, this, &UI_FetaStartWnd::RoomStartHandle});
}

void UI_FetaStartWnd::OnShowWnd(const UIWndData& wndData)
{
    constexpr Vec3 kBesideRite{352, -42, 0};
    UI_GuardianAngleParentWnd::OnShowWnd(wndData);
    // Alone, the window needs its own shade, close button and attempts counter. Beside the window
    // of the rite it gives them up and moves aside.
    const bool isAlone = !UIManager::IsUIShowing(UIFlag::ui_feta);
    m_shade->SetActive(isAlone);
    closeBtn->Object().SetActive(isAlone);
    timesCtrl->Object().SetActive(isAlone); // The window beside it shows them too.
    if (!isAlone)
        m_frame->SetLocalPosition(kBesideRite);
    // The rows and the note for an empty ranking both stay hidden until the ranking arrives, so
    // neither old scores nor a premature note shows while waiting.
    noPlayerNode->SetActive(false);
    for (const Ref<FetaRankItemCtrl>& row : rankItemArray)
        row->Object().SetActive(false);
    ShowInfo();
}

void UI_FetaStartWnd::OnHideWnd()
{
    UI_GuardianAngleParentWnd::OnHideWnd();
    // Ends the wait together with the window, so that a pending mask and its timer do not outlast
    // it.
    m_preparing.End();
}

void UI_FetaStartWnd::ShowInfo()
{
    // Attempts and buttons do not depend on a rite, so they are refreshed even when there is none.
    timesCtrl->RefreshLeftTimes();
    RefresnFetaBtnsStatus();
    const Shared<GodSacrificeInfo> rite = GuardianGod::Singleton().CurrGodSacrificeInfo;
    if (!rite)
        return;
    // The reply redraws the ranking and also checks for news, so each synced change of the rite
    // gets that check through here.
    GetStageRank();
    if (const Row<Item_t_god_sacrifice> stage = Config_t_god_sacrifice::Singleton().GetConfig(rite->m_nStageID)) {
        constexpr std::string_view kLevels[] = {"简单", "普通", "困难"};
        const std::string_view mode = NameOf(static_cast<eDanceGameMode>(stage->f_Pattern));
        // The mode's name does double duty, as the name of the icon and as the text key of the
        // label below.
        m_mode.Show(*modelTex, New<ImageAssetItem>(UIManager::Str_ModeIconFolderName, mode));
        modelNameLbl->SetKey(std::string(mode));
        // Difficulty counts from 1, so 2 picks index 1, 普通. A value outside 1 to 3 leaves the
        // label as it was.
        if (stage->f_Difficulty >= 1 && stage->f_Difficulty <= std::size(kLevels))
            diffLevelLbl->SetKey(std::string(kLevels[stage->f_Difficulty - 1]));
        fetaRewardGrid->Show(stage->f_EveryReward_D);
        overFetaRewardGrid->Show(stage->f_StageFinishRewards);
    }
    const Row<Item_t_music> song = Config_t_music::Singleton().GetConfigById(rite->m_nMusicID);
    // The icon is requested even without a song row, so GetSongIconName has to cope with an empty
    // one.
    m_IconElem.Show(*m_SongIcon, New<ImageAssetItem>(UIManager::Str_SongIconFolderName, RoomSongs::GetSongIconName(song)));
    if (song)
        songNameLbl->SetText(song->f_Name());
    RefreshDegree();
}

void UI_FetaStartWnd::RefreshDegree()
{
    const Shared<GodSacrificeInfo>& rite = GuardianGod::Singleton().CurrGodSacrificeInfo;
    if (!rite)
        return;
    // Only the bar and the percentage use the capped share. A score of 120 for a target of 100
    // reads 120/100 beside a full bar and 100%.
    const double share = ShareOfStage(*rite);
    fetaDegreeLbl->SetText(Format("{0}/{1}", rite->m_nScore, rite->m_nTarget));
    fetaDegree->Set(static_cast<float>(share));
    fetaDegreePercentLbl->SetText(StagePercent(share));
}

void UI_FetaStartWnd::RefresnFetaBtnsStatus()
{
    // Only the remaining attempts switch the buttons. A quick attempt has one more condition, left
    // to SendMsgFate so that a click can explain the refusal.
    fetaBtn->SetOn(GuardianGod::Singleton().HasGodFetaTimes());
    quickFetaBtn->SetOn(GuardianGod::Singleton().HasGodFetaTimes());
}

// ---- The members' scores on this stage

void UI_FetaStartWnd::GetStageRank()
{
    if (GuardianGod::Singleton().CurrGodSacrificeInfo)
        GuardianGod::Singleton().SendMsg_GetStageRank(GuardianGod::Singleton().CurrGodSacrificeInfo->m_nStageID);
}

void UI_FetaStartWnd::GetStageRankRes()
{
    RefreshRankList();
    RefresnFetaBtnsStatus();
    // Comes last because it may open another window that hides this one.
    ShowTips();
}

void UI_FetaStartWnd::RefreshRankList()
{
    const std::vector<SacrificeRankInfo>& ranking = GuardianGod::Singleton().StageRankList;
    for (int place = 0; place < rankItemArray.size(); ++place) {
        // cmp_less compares the signed place with the unsigned size without a conversion. With two
        // entries, places 0 and 1 are filled and place 2 is hidden.
        const bool isTaken = std::cmp_less(place, ranking.size());
        rankItemArray[place].Object().SetActive(isTaken);
        if (isTaken)
            rankItemArray[place].ShowInfo(ranking[static_cast<std::size_t>(place)]);
    }
    noPlayerNode->SetActive(ranking.empty());
}

/// A new god begins in the window of the rite.
void UI_FetaStartWnd::ShowTips()
{
    // TellRiteNews has to stand first: it shows the message box and renews the memory, and behind
    // the window check it would be skipped while the rite window is open.
    if (TellRiteNews() == RiteNews::God && !UIManager::IsUIShowing(UIFlag::ui_feta))
        UIManager::Open(UIFlag::ui_feta, {.hides = UIFlag::ui_start_feta, .isReturn = true});
}

// ---- The dance

void UI_FetaStartWnd::SendMsgFate(bool isQuick)
{
    const Shared<GodSacrificeInfo>& rite = GuardianGod::Singleton().CurrGodSacrificeInfo;
    // The refusal is evaluated only for a quick attempt, so an ordinary dance never triggers its
    // message. Quick attempts require hadFetaCurrStage.
    if (!rite || (isQuick && Refused({{!GuardianGod::Singleton().hadFetaCurrStage, "QuickRite_DanceFirst"}})))
        return;
    // Recorded before the request goes out, so that TellRiteNews later compares with the stage the
    // attempt began on.
    GuardianGod::Singleton().RefreshGodFeteStart(rite->m_nGodID, rite->m_nStageID);
    m_isQuickFeta = isQuick;
    GuardianGod::Singleton().SendMsgGod_Sacrifice(rite->m_nStageID, isQuick);
}

void UI_FetaStartWnd::FetaRes(const GameMsg_S2C_God_SacrificeRes& res)
{
    constexpr float kLongestPreparation = 10;
    if (res.m_nMsgCode != 0)
        return TellCode(res.m_nMsgCode, Tell::Tip);
    RefresnFetaBtnsStatus();
    RefreshDegree();
    // A quick attempt has no dance to wait for. It asks for the ranking, whose reply also
    // announces a finished stage or god.
    if (m_isQuickFeta)
        return GetStageRank();
    // The dance begins when the server has prepared the song and the stage.
    const auto mask = Hold<WaitMask>(m_preparing);
    // If no start result has ended the wait by then, the mask is lifted so that the player is not
    // stuck behind it.
    After(kLongestPreparation, m_preparing([mask] { mask->End(); }));
}

void UI_FetaStartWnd::RoomStartHandle(ERequestToStartRes res)
{
    if (res != ERequestToStartRes::ERequestToStartRes_Success) {
        // Ended before the box is shown, so that the mask does not cover the reason for the
        // failure.
        m_preparing.End();
        return TellResult(TextOf(res), Tell::Box);
    }
    EnterDanceRoom();
}

Row<Item_t_scene> UI_FetaStartWnd::GetRandomScene() const
{
    constexpr u32 kDanceStage = 2;
    const Rows<Item_t_scene> stages =
        Config_t_scene::Singleton().RowsWhere([](const Item_t_scene& row) { return row.f_SceneType == kDanceStage; });
    // An empty choice returns an empty row, which callers must check. Otherwise the size is the
    // upper bound, which relies on Range leaving that bound out.
    return stages.empty() ? Row<Item_t_scene>() : stages[Random::Range(0, static_cast<i32>(stages.size()))];
}

/// The player dances alone, in the hall's room.
void UI_FetaStartWnd::EnterDanceRoom()
{
    ClientRoom& rooms = ClientRoom::Singleton();
    const ClientRoomInfo& room = rooms.CurrRoomInfo();
    // This check and those for mode and scene come before the first change of state, so an early
    // return leaves the room as it was.
    if (!GuardianGod::Singleton().CurrGodSacrificeInfo || !room.meInfo)
        return;
    const eDanceGameMode mode = room.chooseGameMode;
    // Mode and scene are read from the room, not from the stage's table row. The range test relies
    // on the order of the enum's values.
    if (mode < eDanceGameMode::Bubble || mode > eDanceGameMode::VOS)
        return Log::Warning("{0} is no mode of a rite, so no round starts", mode);
    const Row<Item_t_scene> scene = Config_t_scene::Singleton().GetConfig(static_cast<u32>(room.chooseSceneId));
    if (!scene)
        return TellKey("EChangeDanceInfoRes_WrongScene", Tell::Box);
    GuardianGod::Singleton().CreateTmpGodFetaSettlement();
    room.ResetAllDancersWaiteState();
    Dance::DanceParameter param = Dance::DanceParameter::ChosenIn(room, scene, eDanceGameType::Common);
    // The list holds just the player, as a clone, so the dance works on data separate from the
    // room's.
    param.DancePlayerDataList = {rooms.GetSelfRoomData()->Clone()};
    param.BossId = room.bossId;
    rooms.EnterDance(param.gameType);
    rooms.AllowQuitHalfway(true); // Whoever else is in the hall does not dance along.
    AudioManager::Stop(eAudioChannel::BGM);
    // The room is left only after param has been filled from it, and the dance starts last, once
    // the room's music and module have stopped.
    AppInterface::GetRoomModule().QuitRoom();
    AppInterface::GetDanceModule().StartDance(mode, param);
}

} // namespace Modules::UI
