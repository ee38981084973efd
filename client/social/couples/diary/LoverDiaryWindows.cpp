/*
 * Runs the diary with its pages and daily check-in, the window for writing an entry, and the
 * reminder before publishing. The diary loads page 1 when it opens, and filling its last cell asks
 * for the next page. Publishing has two steps: the server first counts the entry, then the text
 * goes to the photo server, and success there closes the writing window and reloads the diary. In
 * between, UnstoredEntry keeps the text, so a failed upload can be repeated without spending
 * another of the day's entries. The windows hear of results through Messenger events.
 */
#include "client/social/couples/diary/LoverDiaryWindows.h"

#include "client/config/social/CoupleTables.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/core/helpers/CommonFunc.h"
#include "client/core/helpers/FilterSensitiveWords.h"
#include "client/core/time/Spans.h"
#include "client/protocol/social/CoupleLifeMessages.h"
#include "client/role/clock/NewDay.h"
#include "client/role/clock/ServerClock.h"
#include "client/role/record/ClientPlayer.h"
#include "client/role/record/Unfinished.h"
#include "client/settings/ClientSetting.h"
#include "client/social/couples/CoupleEvents.h"
#include "client/ui/helpers/GameHelper.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/requests/RefusalText.h"
#include "client/ui/windows/UIManager.h"
#include "engine/base/Text.h"
#include "engine/draw/TextLayout.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UILists.h"

namespace Modules::UI {

COMPONENT(UI_Cell_LoverDiaryContent)
WINDOW(UI_LoverDiaryWnd, ui_lover_diary)
WINDOW(UI_LoverDiaryWritingWnd, ui_lover_diary_writing, ui_lover_diary)
WINDOW(UI_LoverDiaryTipsWnd, ui_lover_diary_tips, ui_lover_diary)

namespace {

// Turns channels of 0 to 255 into the 0 to 1 that Color takes: 51 becomes 0.2.
constexpr Color Rgb(int red, int green, int blue) { return {red / 255.0f, green / 255.0f, blue / 255.0f, 1}; }
constexpr Color kBoyName = Rgb(24, 170, 255), kGirlName = Rgb(255, 59, 128);
constexpr Color kHigherIdName = Rgb(222, 152, 42), kLowerIdName = Rgb(84, 154, 1); // For partners of one sex.
constexpr Color kSomeLeft = Rgb(50, 50, 50), kNoneLeft = Rgb(255, 0, 0);
constexpr int kMostCharacters = 30; // Chinese ones; a Latin letter counts half.

// Callers go on with the text itself, which is handed over to be changed in place. The word that
// was found is of no interest here and is dropped.
void MaskWords(std::string& text)
{
    std::string word;
    FilterSensitiveWords::IsContainSensitiveWords(text, word);
}

/// The name of a text for the diary of the player's couple.
std::string NameFor(std::string_view what)
{
    // The couple's id is part of the name, so a text left over from one couple does not turn up in
    // the diary of the next. Without a couple the id is 0.
    const Shared<CCoupleInfo>& couple = ClientCouple::Singleton().CoupleInfo();
    return Format("{0} of couple {1}", what, couple ? couple->m_nDBIndexID : 0);
}

/// The entry that counts as published, though nobody has told that the photo server has its text.
std::string& UnstoredEntry() { return UnfinishedText(NameFor("published diary entry")); }

/// What the diary shows is stored, also if the answer was lost with the link. Lovers may write the same every day.
void ForgetStored(const std::vector<LoverDiaryContent>& newest)
{
    // Once the text is emptied, the next OK in the writing window asks for a new publication
    // instead of posting this entry a second time.
    for (const LoverDiaryContent& entry : newest)
        if (entry.roleId == ClientPlayer::Singleton().RoleID() && GameHelper::IsToday(entry.writTime) &&
            entry.content == UnstoredEntry())
            UnstoredEntry().clear();
}

} // namespace

void UI_Cell_LoverDiaryContent::Show(const LoverDiaryContent& entry, const DiaryRoleData& author)
{
    const DateTime& time = entry.writTime;
    // The words are masked in a copy, since the entry belongs to the window's list and is drawn
    // again when its cell returns.
    std::string text = entry.content;
    MaskWords(text);
    m_labelAuthor->SetText(PlainText(author.name));
    m_labelDate->SetText(
        Format("{0:D4}/{1:D2}/{2:D2}  {3:D2}:{4:D2}", time.Year(), time.Month(), time.Day(), time.Hour(), time.Minute()));
    m_labelContent->SetText(PlainText(text));
    m_labelAuthor->SetColor(author.nameColor);
    m_labelDate->SetColor(author.nameColor);
}

// ---- The diary

/* static */ void UI_LoverDiaryWnd::CreateWnd(
    bool isSelf, Shared<CCoupleInfo> info, Shared<CoupleDiary> diaryInfo, Authors roleData)
{
    UIManager::Open(
        UIFlag::ui_lover_diary, {.data = LoverDiaryExData{isSelf, std::move(info), std::move(diaryInfo), std::move(roleData)}});
}

/* static */ void UI_LoverDiaryWnd::CreateOwn()
{
    const ClientCouple& couple = ClientCouple::Singleton();
    // A single player has no couple info to show, so nothing opens. Callers that want another
    // window in that case must check first, as the diary's jump does.
    if (!couple.Single())
        CreateWnd(true, couple.CoupleInfo(), couple.GetCoupleDiary(), GetSelfNameColorDic());
}

/* static */ UI_LoverDiaryWnd::Authors UI_LoverDiaryWnd::GetSelfNameColorDic()
{
    const ClientPlayer& player = ClientPlayer::Singleton();
    const ClientCouple& couple = ClientCouple::Singleton();
    return ColorAuthors(player.RoleID(), player.RoleInfo()->RoleName(), player.RoleInfo()->RoleSex(), couple.CoupleId(),
        couple.CoupleName(), couple.GetLoverSexType());
}

/* static */ UI_LoverDiaryWnd::Authors UI_LoverDiaryWnd::ColorAuthors(
    u32 one, const std::string& name, Sex_Type sex, u32 other, const std::string& otherName, Sex_Type otherSex)
{
    // Partners of different sexes are coloured by their own sex. With one sex the ids decide: of 7
    // and 12, 12 gets kHigherIdName and 7 kLowerIdName, whichever of them is passed first, so both
    // partners see the same colours.
    const auto colorOf = [&](u32 roleId, u32 partner, Sex_Type own) {
        if (sex == otherSex)
            return roleId > partner ? kHigherIdName : kLowerIdName;
        return own == Sex_Type::Boy ? kBoyName : kGirlName;
    };
    return {{one, {name, colorOf(one, other, sex)}}, {other, {otherName, colorOf(other, one, otherSex)}}};
}

void UI_LoverDiaryWnd::InitWndOnAwake()
{
    m_btnClose->OnClick({this, &UI_LoverDiaryWnd::Close});
    m_btnWrite->OnClick([] { UI_LoverDiaryWritingWnd::CreateWnd(); });
    m_btnCheckIn->OnClick({this, &UI_LoverDiaryWnd::OnClickCheckIn});
    m_cells.Make(*m_entries, Template::Of(*m_entryPattern), {this, &UI_LoverDiaryWnd::FillCell});
    // The last cell asks for the next page, and asks again if that did not come.
    m_entries->Object().GetAbove<UIScrollView>()->m_onDragStarted.Add(m_life([this] { m_cells.Refresh(); }));
}

void UI_LoverDiaryWnd::RegisterMessage()
{
    Messenger::AddListener(ClientCouple::str_CoupleCheckInRes, {m_shown, this, &UI_LoverDiaryWnd::OnCheckedIn});
    Messenger::AddListener(ClientCouple::str_DiaryChanged, {m_shown, this, &UI_LoverDiaryWnd::OnDiaryChanged});
    // The player has just posted and waits for the result, so this reload holds a mask, unlike the
    // one in OnDiaryChanged.
    Messenger::AddListener(MessengerEventDef::OnPostCoupleDiarySuc, m_shown([this] { AskForPage(1, Hold<WaitMask>(m_shown)); }));
    Messenger::AddListener(MessengerEventDef::RefreshPlayerInfo, {m_shown, this, &UI_LoverDiaryWnd::OnCoupleChanged});
    // The date, the number of days and the check-in state all depend on today, so the header is
    // drawn again when the day changes.
    Messenger::AddListener(OnNewDay, {m_shown, this, &UI_LoverDiaryWnd::ShowHeader});
}

void UI_LoverDiaryWnd::OnShowWnd(const UIWndData& wndData)
{
    QVNormalWnd::OnShowWnd(wndData);
    SetReadyShow(false); // The window waits for the first page.
    ShowDiary(wndData, nullptr);
}

void UI_LoverDiaryWnd::OnAskedAgain(const UIWndData& wndData)
{
    QVNormalWnd::OnAskedAgain(wndData);
    // The window is already visible here, so a mask covers the reload. On first showing none is
    // needed, because the window itself is held back.
    ShowDiary(wndData, Hold<WaitMask>(m_shown));
}

void UI_LoverDiaryWnd::ShowDiary(const UIWndData& wndData, std::shared_ptr<Endable> mask)
{
    // If the window is asked for without data, it keeps the diary it had.
    if (const LoverDiaryExData* data = wndData.Get<LoverDiaryExData>())
        m_data = *data;
    // ShowHeader and AskForPage read through info without a check, so the window must not go on
    // without it.
    if (!m_data.info)
        return Close();
    // With m_maxPage at 0, FillCell sees no further page to ask for until the first answer has
    // arrived.
    m_contentList.clear();
    m_maxPage = 0;
    m_currentPageCount = 1;
    ShowHeader();
    AskForPage(1, std::move(mask));
}

void UI_LoverDiaryWnd::ShowHeader()
{
    const DateTime now = ServerClock::CurDtServerTime();
    const DateTime firstDay = CommonFunc::ConvertIntDateTime(m_data.info->m_nCoupleDate).Date();
    const CoupleDiary diary = m_data.diaryInfo ? *m_data.diaryInfo : CoupleDiary();
    m_labelToday->SetText(Format("{0:D2}/{1:D2}", now.Month(), now.Day()));
    // Counting starts at midnight of the first day and rounds up, so that day is already 1. For a
    // couple since 15:00 on the 1st, 20:00 that evening is 0.83 days and shows 1, and 09:00 on the
    // 2nd is 1.375 days and shows 2.
    m_labelDays->SetText(Format(Localization::Get("[b]相爱{0}天"), static_cast<i64>(std::ceil((now - firstDay) / kDay))));
    m_labelCheckInDays->SetText(std::to_string(diary.m_nCheckInCount));
    m_labelGain->SetText(Format(Localization::Get("累计获得{0}点情缘值"), diary.m_nAccumIntimacy));
    m_btnWrite->Object().SetActive(m_data.isSelf);
    // This is the state for another couple's diary, with a text and no button. For the player's
    // own diary ShowCheckIn sets both anew.
    m_btnCheckIn->Object().SetActive(false);
    m_labelTips->Object().SetActive(true);
    if (m_data.isSelf)
        ShowCheckIn();
    else
        m_labelTips->SetKey("爱的签到");
}

void UI_LoverDiaryWnd::ShowCheckIn()
{
    const CoupleDiary diary = m_data.diaryInfo ? *m_data.diaryInfo : CoupleDiary();
    // The diary keeps one check-in time per partner. IsMale tells which of them is the player's,
    // and the other one is then the partner's.
    const bool isMale = m_data.info->IsMale(ClientPlayer::Singleton().RoleID());
    const auto hasCheckedIn = [&](u32 time) { return GameHelper::IsToday(CommonFunc::ConvertIntDateTime(time)); };
    const bool isOwnDone = hasCheckedIn(isMale ? diary.m_nMaleCheckInTime : diary.m_nFemaleCheckInTime);
    const bool isPartnersDone = hasCheckedIn(isMale ? diary.m_nFemaleCheckInTime : diary.m_nMaleCheckInTime);
    // Button and text exclude each other: the player sees the button until she has checked in
    // today, and after that whether the partner has done so too.
    m_btnCheckIn->Object().SetActive(!isOwnDone);
    m_labelTips->Object().SetActive(isOwnDone);
    m_labelTips->SetKey(isPartnersDone ? "双方已签到" : "对方未签到");
}

void UI_LoverDiaryWnd::AskForPage(i32 page, std::shared_ptr<Endable> mask)
{
    // FillCell looks at this flag, so that drawing the last cell again does not send a second
    // request while one is pending.
    m_isSendMsg = true;
    // The earlier request is ended first. If its answer still came in, say page 3 after a reload
    // of page 1, TakePage would append it to the fresh list.
    m_pageRequest.End();
    ClientCouple::Singleton().GetLoverDiaryContent(m_data.info->m_nDBIndexID, page,
        m_pageRequest(
            [this, page, mask](const std::string& error, const std::vector<LoverDiaryContent>& entries, i32 totalPages) {
                // A reload that the player did not start has no mask.
                if (mask)
                    mask->End();
                // Must come before TakePage. That draws the cells, and the last one may ask for
                // the next page at once: with the flag still set it would not ask, and clearing
                // the flag afterwards would hide that new request.
                m_isSendMsg = false;
                TakePage(page, error, entries, totalPages);
            }));
}

// Takes in one page. An error leaves the list and both page numbers alone, so the next try asks
// for the same page again, while page 1 replaces the list and later pages are appended.
void UI_LoverDiaryWnd::TakePage(i32 page, const std::string& error, const std::vector<LoverDiaryContent>& entries, i32 totalPages)
{
    if (!error.empty())
        TellResult(error, Tell::Box);
    else {
        if (page == 1) { // The diary begins anew with its latest entry.
            m_contentList.clear();
            ForgetStored(entries);
        }
        m_maxPage = totalPages;
        m_currentPageCount = page;
        if (totalPages > 0)
            m_contentList.insert(m_contentList.end(), entries.begin(), entries.end());
    }
    m_listRoot->SetActive(!m_contentList.empty());
    // Also reached after an error: entries that were loaded earlier stay visible, and the notice
    // for an empty diary appears if there are none.
    m_noEntries->SetActive(m_contentList.empty());
    // After an error the cells stay as they are: the last one would ask for the same page at once.
    if (error.empty() && page == 1)
        m_cells.Show(m_contentList.size());
    else if (error.empty())
        m_cells.Update(m_contentList.size());
    // Done after an error as well, or a window whose first page failed would never appear.
    SetReadyShow(true);
}

void UI_LoverDiaryWnd::FillCell(UI_Cell_LoverDiaryContent& cell, int index)
{
    const LoverDiaryContent& entry = m_contentList.at(index);
    // An author who is neither of the two partners gets a default name and colour instead of
    // failing.
    const DiaryRoleData* author = m_data.roleData.Find(entry.roleId);
    cell.Show(entry, author ? *author : DiaryRoleData());
    // Loads the next page while scrolling. With 20 entries from page 2 of 5, filling index 19 asks
    // for page 3. On page 5 of 5 nothing more is asked.
    if (index + 1 == std::ssize(m_contentList) && m_currentPageCount < m_maxPage && !m_isSendMsg)
        AskForPage(m_currentPageCount + 1, Hold<WaitMask>(m_shown));
}

void UI_LoverDiaryWnd::OnClickCheckIn()
{
    // The request takes no callback, so the window keeps the mask itself until OnCheckedIn drops
    // it.
    m_checkInMask = Hold<WaitMask>(m_shown);
    ClientCouple::Singleton().SendMsgCoupleCheckIn();
}

void UI_LoverDiaryWnd::OnCheckedIn(const GameMsg_S2C_CoupleDiary_CheckInRes& reply)
{
    // The mask goes before the code is looked at, so that a refusal does not leave the window
    // blocked.
    m_checkInMask = nullptr;
    if (reply.m_nMsgCode != 0)
        return TellCode(reply.m_nMsgCode, Tell::Box);
    // The result may arrive while another couple's diary is open, whose header must not be
    // replaced by the player's own.
    if (m_data.isSelf)
        ShowOwnHeader();
}

void UI_LoverDiaryWnd::ShowOwnHeader()
{
    // Both are fetched again because ClientCouple may hold new objects by now, while m_data still
    // points to those from the time of opening.
    m_data.info = ClientCouple::Singleton().CoupleInfo();
    m_data.diaryInfo = ClientCouple::Singleton().GetCoupleDiary();
    ShowHeader();
}

void UI_LoverDiaryWnd::OnDiaryChanged()
{
    // Another couple's diary does not follow the player's news. For a single player CoupleInfo is
    // null, and ShowHeader would read through it.
    if (!m_data.isSelf || ClientCouple::Singleton().Single())
        return;
    ShowOwnHeader();
    // The change came from the partner or the calendar, so the page is loaded without blocking the
    // player.
    AskForPage(1, nullptr);
}

void UI_LoverDiaryWnd::OnCoupleChanged()
{
    // RefreshPlayerInfo may come for other reasons, so this goes on only if the diary is the
    // player's own and the couple no longer exists.
    if (!m_data.isSelf || !ClientCouple::Singleton().Single())
        return;
    // The reminder and the writing window belong to this diary and close before it, or the player
    // could go on writing for a couple that is gone.
    for (const UIFlag id : {UIFlag::ui_lover_diary_tips, UIFlag::ui_lover_diary_writing})
        if (UIWndBase* wnd = UIManager::GetUIWnd(id))
            wnd->Close();
    Close();
}

// ---- Writing

/* static */ void UI_LoverDiaryWritingWnd::CreateWnd()
{
    UIManager::Open(UIFlag::ui_lover_diary_writing, {.previous = UIFlag::ui_lover_diary});
}

void UI_LoverDiaryWritingWnd::InitWndOnAwake()
{
    UI_PopupWnd::InitWndOnAwake();
    m_input->m_onChange.Set(m_life([this](UIInput*) { OnTyped(); }));
    // Submitting in the field merely shows the masked text. Publishing takes the OK button.
    m_input->m_onSubmit.Set(m_life([](UIInput* input) {
        std::string text = input->Value();
        MaskWords(text);
        input->SetValue(text);
    }));
}

void UI_LoverDiaryWritingWnd::OnShowWnd(const UIWndData& wndData)
{
    UI_PopupWnd::OnShowWnd(wndData);
    ShowLeftCount();
    // An entry that was counted but not stored comes back into the field, and OK then stores it
    // without a new publication.
    m_input->SetValue(UnstoredEntry());
    KeepUnfinished(m_draft, *m_input, NameFor("diary entry"));
    OnTyped();
}

void UI_LoverDiaryWritingWnd::ShowLeftCount()
{
    const Row<Item_t_lovers_diary> rule = Config_t_lovers_diary::Singleton().FirstRow();
    const u32 allowed = rule ? rule->f_Frequency : 0, published = ClientCouple::Singleton().PublishCount();
    // The numbers are unsigned, so a plain difference would wrap: 3 allowed and 5 published would
    // leave 4294967294 instead of 0. Without a row in the table nothing is allowed.
    m_leftCount = allowed > published ? allowed - published : 0;
    m_labelLeftCount->SetText(std::to_string(m_leftCount));
    m_labelLeftCount->SetColor(m_leftCount == 0 ? kNoneLeft : kSomeLeft);
}

void UI_LoverDiaryWritingWnd::RegisterMessage()
{
    Messenger::AddListener(MessengerEventDef::OnCoupleDiaryTipsRes, {m_shown, this, &UI_LoverDiaryWritingWnd::OnTipsAnswered});
    Messenger::AddListener(ClientCouple::str_CouplePublishRes, {m_shown, this, &UI_LoverDiaryWritingWnd::OnPublished});
    // The partner's news or a new day can change the number of entries left, so the count is read
    // again.
    Messenger::AddListener(ClientCouple::str_DiaryChanged, {m_shown, this, &UI_LoverDiaryWritingWnd::ShowLeftCount});
    Messenger::AddListener(OnNewDay, {m_shown, this, &UI_LoverDiaryWritingWnd::ShowLeftCount});
}

void UI_LoverDiaryWritingWnd::OnTyped()
{
    // The limit is given in halves, 60 in all, which makes 30 Chinese characters or 60 Latin
    // letters.
    const std::string kept = CommonFunc::GetStringByLength(m_input->Value(), kMostCharacters * 2);
    // SetValue leads back into OnTyped, which then finds the text short enough and draws the
    // count. Returning here keeps the count from being drawn for the longer text.
    if (kept != m_input->Value())
        return m_input->SetValue(kept); // It tells of the change again.
    int halves = 0;
    // Characters below 0x80 count one half and others two, and the sum is rounded down: "ab爱"
    // makes 4 halves and shows 2, "abc" makes 3 and shows 1. A character that takes two UTF-16
    // units, such as an emoji, counts 4 halves.
    for (const char16_t character : ToUtf16(kept))
        halves += character < 0x80 ? 1 : 2;
    m_labelCharacters->SetText(Format("{0}/{1}", halves / 2, kMostCharacters));
}

void UI_LoverDiaryWritingWnd::OnClickBtnOk()
{
    const bool isCounted = !UnstoredEntry().empty();
    // An entry that is already counted may be stored even with no entries left for the day.
    // Refused is asked first, so a spent allowance is told even if the field is empty, while an
    // empty field alone does nothing.
    if (Refused({{m_leftCount == 0 && !isCounted, "当日已无剩余记录次数"}}) || m_input->Value().empty())
        return;
    // Goes straight to the photo server, because asking the server to publish again would spend a
    // second entry.
    if (isCounted)
        Store();
    else if (ClientSetting::Singleton().IsOpenLoverDiaryTips())
        UI_LoverDiaryTipsWnd::CreateWnd();
    else
        OnTipsAnswered(true);
}

void UI_LoverDiaryWritingWnd::OnTipsAnswered(bool isAgreed)
{
    // Without agreement nothing is sent, and the writing window stays open with its text.
    if (isAgreed)
        ClientCouple::Singleton().SendMsgCouplePublish();
}

// Only code 0 leads on to the photo server. After a refusal nothing has been counted, so
// UnstoredEntry must stay empty.
void UI_LoverDiaryWritingWnd::OnPublished(u32 code)
{
    if (code != 0)
        TellCode(code, Tell::Box);
    else
        Store();
}

/// The day's allowance is spent by now, so the text stays until the photo server has it.
void UI_LoverDiaryWritingWnd::Store()
{
    std::string text = m_input->Value();
    MaskWords(text);
    // Kept before the text is sent, so that it survives a failed upload or the closing of the
    // window. From here on OnClickBtnOk treats the entry as counted.
    UnstoredEntry() = text;
    m_draft.End();
    KeepUnfinished(m_draft, *m_input, NameFor("diary entry")); // After a refusal she may change the entry.
    // On an error the window stays open and UnstoredEntry keeps the text, so pressing OK again
    // repeats this step alone.
    ClientCouple::Singleton().PostOneLoverDiary(text, m_life([this](const std::string& error) {
        if (!error.empty())
            return UIMessageMgr::ShowMessageBoxOnlyOK(Localization::Get("日记提交失败"));
        // Emptied before the others are told and the window closes, so that the next opening
        // starts a new entry and the next OK publishes it.
        UnstoredEntry().clear();
        Messenger::Broadcast(MessengerEventDef::OnPostCoupleDiarySuc);
        CloseWnd();
    }));
}

// ---- The reminder

/* static */ void UI_LoverDiaryTipsWnd::CreateWnd()
{
    UIManager::Open(UIFlag::ui_lover_diary_tips, {.previous = UIFlag::ui_lover_diary_writing});
}

void UI_LoverDiaryTipsWnd::OnShowWnd(const UIWndData& wndData)
{
    UI_PopupWnd::OnShowWnd(wndData);
    m_noMoreTips->Set(false);
    // The answer starts as no, so closing the window in any way but OK counts as a refusal.
    m_isAgreed = false;
}

void UI_LoverDiaryTipsWnd::OnClickBtnOk()
{
    // The wish for no more reminders is saved only together with OK and is lost if the player
    // backs out.
    if (m_noMoreTips->Value())
        ClientSetting::Singleton().SetOpenLoverDiaryTipsState();
    // Must be set before CloseWnd, because OnHideWnd sends the flag as the answer.
    m_isAgreed = true;
    CloseWnd();
}

// The answer goes out when the window hides, so OK and every other way of closing share one path
// and the writing window hears it in both cases.
void UI_LoverDiaryTipsWnd::OnHideWnd()
{
    UI_PopupWnd::OnHideWnd();
    Messenger::Broadcast(MessengerEventDef::OnCoupleDiaryTipsRes, m_isAgreed);
}

} // namespace Modules::UI
