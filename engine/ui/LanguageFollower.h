#pragma once

namespace engine {

/// A component that shows something in the current language: a text that it has put together, a picture, a size.
/// It is told when the language is switched, also while it is hidden or not awake yet. A label with a key needs none.
class LanguageFollower {
public:
    virtual ~LanguageFollower() = default;
    virtual void OnLanguageSwitched() = 0;
};

} // namespace engine
