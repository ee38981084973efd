#pragma once
#include "client/assets/IProgressBar.h"
#include "client/core/Core.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UISprite.h"

namespace Common {
class WidgetAssetItem;
}

/// Something that loads, as long as it is there.
class LoadingBar {
public:
    LoadingBar() = default;
    template <class T>
    requires std::is_base_of_v<Owner, T> LoadingBar(T* bar) : m_owner(bar), m_bar(bar) {}
    explicit operator bool() const { return static_cast<bool>(m_owner); }
    const Quovella::IProgressBar* operator->() const { return m_bar; }
    bool operator==(const LoadingBar&) const = default;

private:
    Ref<Owner> m_owner;
    const Quovella::IProgressBar* m_bar = nullptr;
};

/// A sprite that fills, with a number: how far a load is. Short loads never show one.
class CtrlAssetLoadingTips : public Component {
    WIDGET(UISprite, m_spritePercent);
    WIDGET(UILabel, m_labelPercent);

public:
    static constexpr float StartShowingTime = 1; // seconds

    bool IsValid() const { return m_isUsed; }
    const LoadingBar& Bar() const { return m_bar; }

    void Begin(const LoadingBar& bar, SceneObject& parent, const Vec3& localPos, int startDepth);
    void UpdatePercent();

private:
    void End();

    LoadingBar m_bar;
    bool m_isUsed = false;
    float m_smoothProgress = 0;
    float m_curVelProgress = 0;
    float m_timer = 0;
};

/// Lets tips appear over widgets that wait for something: UI_AssetLoadingTipsWnd::Show(avatar, widget).
class UI_AssetLoadingTipsWnd : public Component {
    WIDGET(SceneObject, m_root); // tips wait here
    WIDGET(CtrlAssetLoadingTips, m_temp);

public:
    static void Create(); // loads the window once; until it is there nothing is shown
    static UI_AssetLoadingTipsWnd* Singleton();
    SceneObject& Root() const { return *m_root; }

    static void Show(const LoadingBar& bar, UIWidget& parent, const Vec3& localPos = Vec3(0));
    static void Show(const LoadingBar& bar, SceneObject& parent, const Vec3& localPos, int startDepth);
    static void Show(const LoadingBar& bar, const Vec3& localPos, int startDepth);

    void Awake() override;
    void Update() override;
    void OnDestroy() override;

private:
    void ShowTips(const LoadingBar& bar, SceneObject& parent, const Vec3& localPos, int startDepth);

    std::vector<Ref<CtrlAssetLoadingTips>> m_listTips;
};
