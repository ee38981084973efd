#pragma once
#include <memory>
#include <string>
#include <string_view>

#include "engine/base/Json.h"
#include "engine/base/Life.h"

namespace engine {

/// Values by name that last in a file, and are not lost to a bad moment of the disk: a file that cannot be read is left
/// alone for this run, a broken one is put aside, and a save that fails is tried again. Nothing of its text is logged.
class ValueFile : public Owner {
public:
    explicit ValueFile(std::string path);
    ~ValueFile() override; // saves

    const std::string& Path() const { return m_path; }
    const Json& All() const { return *m_values; }
    const Json* Find(std::string_view name) const;
    void Set(std::string_view name, Json value);
    void Remove(std::string_view name);

    bool Save(); // now; else at the end of the frame that changed something

private:
    void SaveWhenDue();

    const std::string m_path;
    const std::unique_ptr<Json> m_values;
    bool m_isUnread = false;
    bool m_isChanged = false;
    double m_nextTry = 0;
};

} // namespace engine
