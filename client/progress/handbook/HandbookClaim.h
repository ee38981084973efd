#pragma once
#include "client/progress/handbook/HandbookEntries.h"
#include "client/ui/widgets/UI_BaseWidget.h"
#include "engine/base/Signal.h"
#include "engine/ui/UIControls.h"
#include "engine/ui/UILabel.h"

namespace Modules::UI {

/// The coins that an entry pays: a button that claims them, or the mark that they were claimed. It also shows what came in.
class HandbookClaim : public UI_BaseWidget {
    WIDGET(UIButton, BtnGet);
    WIDGET(UILabel, Price);
    WIDGET(SceneObject, HasGet);

public:
    Signal<> m_onClaimed;

    void Awake() override;
    void OnEnable() override;
    void Show(const Row<Collection::Entry>& entry);

private:
    void OnClaimed(u32 handbookID);

    Row<Collection::Entry> m_entry;
};

/// Tells what a mount, wings or a spirit can do.
class HandbookAbilities : public UI_BaseWidget {
    WIDGET(SceneObject, m_abilityGrid);
    WIDGETS(SceneObject, m_abilities, 8); // In the order of the table's numbers, from 1.

public:
    void Show(const std::vector<i32>& abilities);
};

} // namespace Modules::UI
