#pragma once
#include "client/assets/EffectNameDefine.h"
#include "client/assets/Loads.h"
#include "client/dance/round/ICoreGame.h"
#include "client/ui/bricks/EffectSlot.h"

namespace Dance {

/// The lights, the banner and the fanfare of show time, and in couple rounds the hearts and each team's love level.
class ShowTimeController : public Owner {
public:
    ShowTimeController(const ICoreGame& round, SceneObject& parent);
    ~ShowTimeController() override;

    /// Loads all effects and the fanfare, so that nothing is read during the song. Missing ones are left out.
    Task<> Init();

private:
    bool HasHearts() const;
    std::string_view Banner() const
    {
        return HasHearts() ? EffectNameDefine::UI_Dance_SweetMoment : EffectNameDefine::UI_Dance_ShowTime;
    }
    std::string_view Fanfare() const { return m_round.IsCoupleDance() ? "sweettime" : "showtime"; }
    void OnBeginShowTime();
    void OnEndShowTime();
    void ShowHearts();
    void OnChangeCoupleLoveLevel(ERoomTeamColor team, i32 level);

    const ICoreGame& m_round;
    const Ref<SceneObject> m_root; // All effects of the stage lie below it.
    Loads m_loads;
    const EffectAssetItem* m_loveEff = nullptr;
    std::vector<const EffectAssetItem*> m_loveLvlEff;
    bool m_isOn = false;
    EffectSlot m_banner;
    Ref<SceneObject> m_lightObj;
    std::vector<Ref<SceneObject>> m_loveObjs;
    std::map<ERoomTeamColor, Ref<SceneObject>> m_loveLevels;
};

} // namespace Dance
