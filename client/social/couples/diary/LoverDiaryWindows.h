#pragma once
#include "client/social/couples/ClientCouple.h"
#include "client/ui/widgets/lists/RowList.h"
#include "client/ui/windows/UIWndBase.h"
#include "client/ui/windows/UI_PopupWnd.h"
#include "engine/ui/UIControls.h"
#include "engine/ui/UIInput.h"
#include "engine/ui/UILabel.h"

namespace Modules::UI {

/// One author of a diary, with the colour of the name.
struct DiaryRoleData {
    std::string name;
    Color nameColor;
};

/// An entry with its author and its time.
class UI_Cell_LoverDiaryContent : public Component {
    WIDGET(UILabel, m_labelAuthor);
    WIDGET(UILabel, m_labelDate);
    WIDGET(UILabel, m_labelContent);

public:
    void Show(const LoverDiaryContent& entry, const DiaryRoleData& author);
};

/// A couple's diary. The player's own couple can check in once a day and write; another couple's is only read.
class UI_LoverDiaryWnd : public QVNormalWnd {
    WIDGET(UIButton, m_btnClose);
    WIDGET(UIButton, m_btnWrite);
    WIDGET(UIButton, m_btnCheckIn);
    WIDGET(UILabel, m_labelToday);
    WIDGET(UILabel, m_labelDays);
    WIDGET(UILabel, m_labelCheckInDays);
    WIDGET(UILabel, m_labelGain);
    WIDGET(UILabel, m_labelTips);
    WIDGET(SceneObject, m_listRoot);
    WIDGET(UIWrapContentHelper, m_entries);
    WIDGET(SceneObject, m_entryPattern);
    WIDGET(SceneObject, m_noEntries);

public:
    using Authors = OrderedMap<u32, DiaryRoleData>;
    struct LoverDiaryExData {
        bool isSelf = false;
        Shared<CCoupleInfo> info;
        Shared<CoupleDiary> diaryInfo;
        Authors roleData;
    };

    static void CreateWnd(bool isSelf, Shared<CCoupleInfo> info, Shared<CoupleDiary> diaryInfo, Authors roleData);
    static void CreateOwn();
    static Authors GetSelfNameColorDic();
    /// Partners of one sex are told apart by their role ids.
    static Authors ColorAuthors(
        u32 one, const std::string& name, Sex_Type sex, u32 other, const std::string& otherName, Sex_Type otherSex);

    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void OnAskedAgain(const UIWndData& wndData) override;
    void RegisterMessage() override;

private:
    void ShowDiary(const UIWndData& wndData, std::shared_ptr<Endable> mask);
    void ShowHeader();
    void ShowCheckIn();
    void AskForPage(i32 page, std::shared_ptr<Endable> mask);
    void TakePage(i32 page, const std::string& error, const std::vector<LoverDiaryContent>& entries, i32 totalPages);
    void FillCell(UI_Cell_LoverDiaryContent& cell, int index);
    void OnClickCheckIn();
    void OnCheckedIn(const GameMsg_S2C_CoupleDiary_CheckInRes& reply);
    void ShowOwnHeader();
    void OnDiaryChanged();
    void OnCoupleChanged();

    LoverDiaryExData m_data;
    RowList<UI_Cell_LoverDiaryContent> m_cells;
    std::vector<LoverDiaryContent> m_contentList;
    i32 m_maxPage = 0, m_currentPageCount = 1;
    Lifetime m_pageRequest; // At most one page is on its way.
    bool m_isSendMsg = false;
    std::shared_ptr<Endable> m_checkInMask;
};

/// Writes an entry. The game server counts it first, and then the text goes to the diary's server.
class UI_LoverDiaryWritingWnd : public UI_PopupWnd {
    WIDGET(UIInput, m_input);
    WIDGET(UILabel, m_labelLeftCount);
    WIDGET(UILabel, m_labelCharacters);

public:
    static void CreateWnd();

    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void RegisterMessage() override;
    void OnClickBtnOk() override;

private:
    void ShowLeftCount();
    void OnTyped();
    void OnTipsAnswered(bool isAgreed);
    void OnPublished(u32 code);
    void Store();

    Lifetime m_draft; // It begins anew when the entry is on its way to the diary.
    u32 m_leftCount = 0;
};

/// Reminds the player that an entry cannot be taken back. It answers with an event when it closes.
class UI_LoverDiaryTipsWnd : public UI_PopupWnd {
    WIDGET(UIToggle, m_noMoreTips);

public:
    static void CreateWnd();

    void OnShowWnd(const UIWndData& wndData) override;
    void OnHideWnd() override;
    void OnClickBtnOk() override;

private:
    bool m_isAgreed = false;
};

} // namespace Modules::UI
