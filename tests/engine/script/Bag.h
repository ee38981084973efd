/*
 * Declares the windows and records that the script tests work on. The operations cover overloads,
 * references that return results, lent and shared records, callbacks, tasks and a private method,
 * so that each way of passing a value is met. BagWnd adds to the log that it inherits from Wnd.
 */
#pragma once
#include "engine/base/Task.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/UILabel.h"

// Stays incomplete here, so it can be passed by pointer or reference but not looked into.
class OnlyDeclared;

namespace Modules::UI {

using namespace engine;

// Clothes is 0, Rings 4 and Spirits 5, so 1 to 3 have no name.
ENUM(BagPage, u8, Clothes, Rings = 4, Spirits)

struct BagItem {
    u32 m_nID = 0;
    std::string m_strName;
    std::vector<u8> m_levels;
    FIELDS(m_nID, m_strName, m_levels)
};

/// Windows with an operation of each kind that scripts can replace.
class Wnd : public Component {
public:
    virtual void OnShow(const std::string& data);
    void Close();

    std::string m_log;
};

class BagWnd : public Wnd {
public:
    explicit BagWnd(int size = 20);
    void OnShow(const std::string& data) override;

    int Price(int count) const;
    int Price(const std::string& name, int count) const;
    std::string Weigh(float kilos) const;
    std::string Weigh(int pieces) const;
    const std::string& Title() const noexcept;
    BagPage Next(BagPage page);
    std::vector<int> Sorted(std::vector<int> values, bool fromTop = false);
    void Take(Shared<BagItem> item, Callback<int> done);
    void Count(int& rings, std::string& text) const;
    Row<BagItem> First() const;
    BagItem Copy(const BagItem& item, const std::vector<BagItem>& others) const;
    Wnd* Other(Wnd* other, OnlyDeclared* unknown, const OnlyDeclared& same);
    Task<> Load(std::string name, int steps);
    Task<int> Ask(int number);
    void Await(Task<> task);
    static BagWnd* Find(SceneObject& object);
    // Lets a test reach the private Secret: 41 + 1 gives 42 unless a script has replaced it.
    int Open() { return Secret(1); }

    struct Cell {
        explicit Cell(int place);
        int Place() const;
        int m_place;
    };

    int m_size;
    WIDGET(UILabel, m_title);

private:
    int Secret(int add);
};

} // namespace Modules::UI
