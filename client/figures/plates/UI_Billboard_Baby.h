#pragma once
#include "client/config/SexType.h"
#include "client/ui/plates/UI_Billboard.h"
#include "engine/ui/UILabel.h"

namespace Modules::UI {

/// The name of a baby in the colour of its sex. A line below tells whose it is, while it stands in its owner's place.
class UI_Billboard_Baby : public UI_Billboard {
    WIDGET(UILabel, lbl_Name);
    WIDGET(UILabel, lbl_OwnerName);

public:
    void Show(std::string_view name, Sex_Type sexType);
    void ResetName(std::string_view name);
    void ResetOwnerName(std::string_view name);
    void UsingBabyView(bool isUsing, std::string_view ownerName);

private:
    Sex_Type m_sex{};
};

} // namespace Modules::UI
