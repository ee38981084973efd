#pragma once
#include "client/reddots/LittleRedPointManager.h"
#include "client/reddots/LittleRedPointWidget.h"
#include "client/unlock/eFuncOpenKey.h"

/// A red dot that shows while its function is open and its condition holds. It belongs to the dot's object and ends with it,
/// so the condition may use the window on which the dot sits.
///
///   std::vector<ILittleRedPoint*> GetLittleRedPoint() override
///   {
///       return {LittleRedPoint::Create(eFuncOpenKey::Bag, *m_bagIcon, LittleRedPointHelper::ShowRedPoint_Bag)};
///   }
class LittleRedPoint : public ILittleRedPoint {
public:
    using Condition = std::function<bool()>;
    using Location = LittleRedPointWidget::Location;

    // A parent has one dot: a second call replaces the first. They return null while the dot's template has not loaded.
    static LittleRedPoint* Create(eFuncOpenKey key, UIWidget& parent, Condition condition, Location location = Location::RightTop,
        const Vec3& offset = {-8, -8, 0});
    static LittleRedPoint* Create(
        eFuncOpenKey key, UIWidget& parent, Condition condition, const Vec3& position, const Vec3& scale = Vec3(1));
    static LittleRedPoint* Create(
        eFuncOpenKey key, UIWidget& parent, Condition condition, const Vec3& position, std::string_view spriteName);
    static LittleRedPoint* Create(eFuncOpenKey key, SceneObject& parent, Condition condition, i32 depth, const Vec3& position);

    LittleRedPoint(eFuncOpenKey key, Condition condition, LittleRedPointWidget& widget);

    bool Exist() const { return bool(m_ui); }
    LittleRedPointWidget& Widget() const { return *m_ui; }
    void Refresh() override;

private:
    eFuncOpenKey m_systemType;
    Condition m_condition;
    Ref<LittleRedPointWidget> m_ui;
};
