#pragma once
#include <set>

#include "client/social/mail/ClientMail.h"
#include "client/views/goods/RewardList.h"
#include "client/views/person/PersonCell.h"
#include "engine/ui/UIControls.h"

namespace Modules::UI {

/// The envelope of one mail.
class UI_Cell_Mail : public Component {
    WIDGET(PersonCell, m_sender);
    WIDGET(UILabel, m_LabelTitle);
    WIDGET(UILabel, m_LabelSenderName);
    WIDGET(UILabel, m_LabelSenderTime);
    OPTIONAL_WIDGET(UISprite, m_SpriteRead);
    OPTIONAL_WIDGET(UILabel, m_LabelExcerpt);
    OPTIONAL_WIDGET(UISprite, m_SprArrow);
    OPTIONAL_WIDGET(UIToggle, m_CheckBox);

public:
    void Show(const ClientMailData& mail);
    /// Gives a row of the list its look. The handler hears of the row's own check box.
    void UpdateSelected(bool isUnfolded, bool isTicked, Callback<UIToggle*> onCheckBoxChange);

private:
    bool m_isSystemMail = false;
};

/// The text and the attachments of one mail, with the buttons that take and delete. Showing it opens the mail.
class UI_MailDetailView : public Component {
    WIDGET(UILabel, m_LabelContent);
    WIDGET(RewardList, m_GridGoods);
    WIDGET(UIButton, m_BtnDelete);
    WIDGET(UIButton, m_BtnGetGoods);

public:
    void ShowUI(i64 mailID);
    void Hide();

protected:
    Lifetime m_reading;

private:
    void RefreshGoodsStatus();
    void OnClickGetGoods();
    void OnClickDelete();

    Shared<ClientMailData> m_MailData;
};

/// A reader of one mail that fills a page. Only scripts open it.
class UI_MailInfoView : public UI_MailDetailView {
    WIDGET(UI_Cell_Mail, m_envelope);
    WIDGET(UIButton, m_BtnBack);

public:
    Callback<> callBack;

    void Show(i64 mailID);

private:
    void GoBack();
};

/// The society window's mail tab. A mail unfolds in a gap below its envelope.
class UI_Society_Mail : public Component {
    WIDGET(SceneObject, m_MailGrid);
    WIDGET(SceneObject, m_mailPattern);
    WIDGET(UI_MailDetailView, m_DetailView);
    WIDGET(SceneObject, m_NomailTip);
    WIDGET(UIButton, m_BtnDel);
    WIDGET(UIButton, m_BtnGetAll);
    WIDGET(UIToggle, m_CheckAll);

public:
    void Show(Lifetime& visit);
    /// Unfolds that mail; 0 folds the open one.
    void UnfoldMail(i64 mailID);
    bool IsSelected(i64 mailID) const;
    void SetCellCheckBox(i64 mailID, bool isSelected);

private:
    void OnCheckAll();
    void ClearTicks();
    void RefreshMailList();
    void ShowMoreAtTheEnd();
    void OnClickGetAll();
    void OnMailGetAllRes(const std::vector<i64>& ids);

    static constexpr std::size_t kMailsAtOnce = 50; // The next ones come when the list has been scrolled to its end.

    CellList<UI_Cell_Mail> m_newMailList;
    std::size_t m_shownMails = kMailsAtOnce;
    std::set<i64> m_DicChecked; // Ticks only colour the rows; no request uses them.
    i64 m_MailID = 0;
};

} // namespace Modules::UI
