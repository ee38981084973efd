#pragma once
#include <functional>

#include "client/idol/groups/IdolCompeteType.h"
#include "client/idol/groups/IdolGroups.h"
#include "client/idol/logos/IdolLogo.h"
#include "client/idol/members/IdolMemberSearch.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UISprite.h"
#include "engine/ui/UITexture.h"

namespace Modules::UI {

/// The bracket of the playoffs, as its cells see it.
class IIdolBracket {
public:
    virtual ~IIdolBracket() = default;
    /// Returns the index of the opponent in ClientIdol's list of the playoffs, or -1.
    virtual i32 GetMatchIndex(IdolCompeteType type, i32 slot) const = 0;
};

/// A group in the bracket of the playoffs. It is grey once the group is out.
class UI_IdolGroupIconItem : public Component {
    OPTIONAL_WIDGET(UILabel, m_labelGroupName);
    OPTIONAL_WIDGET(SceneObject, m_btnMember); // It shows the group's members.
    WIDGET(UITexture, m_textureDefaultIcon);

public:
    void Init(i32 index, const ClientIdolPlayoffGroupInfo& info, IdolCompeteType competeType, const IIdolBracket& manager);
    const ClientIdolPlayoffGroupInfo& item() const { return m_item; }
    bool isHaveMatch() const { return Opponent() != nullptr; }
    void OnClickedShowBattleMessage();

private:
    const ClientIdolPlayoffGroupInfo* Opponent() const;

    ClientIdolPlayoffGroupInfo m_item;
    IdolCompeteType m_competeType{};
    std::function<i32()> m_findMatch; // The bracket is not complete before all cells have been filled.
    IdolLogo m_logo;
    IdolMemberSearch m_search;
};

} // namespace Modules::UI
