#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "debug/pages/scrollable_debugger_window_base.h"
#include "engine/base/clock.h"
#include "engine/base/object.h"
#include "engine/base/type_name.h"

namespace DAvevorizi {

// What of one kind is loaded and how much memory it takes, when it is asked for. Things that are equal in all
// that is seen of them may be a leak, so all but the first of them are marked.
class MemoryInformationWindow : public ScrollableDebuggerWindowBase {
public:
    struct Sample {
        std::string Name;
        std::string_view Type;
        std::size_t Size;
        bool Highlight = false;
    };
    static constexpr std::size_t ShowSampleCount = 300;

    void TakeSample();
    const std::vector<Sample>& Samples() const { return m_Samples; }  // The largest first.

protected:
    void OnDrawScrollableWindow() override;

private:
    virtual std::string_view Kind() const = 0;
    virtual bool Fits(const Engine::Object& object) const = 0;
    void DrawSamples() const;

    std::optional<Engine::Clock::Time> m_SampleTime;
    std::size_t m_SampleSize = 0, m_DuplicateSampleSize = 0, m_DuplicateSimpleCount = 0;
    std::vector<Sample> m_Samples;
};

template <class T>
class RuntimeMemoryInformationWindow final : public MemoryInformationWindow {
    std::string_view Kind() const override { return Engine::TypeName<T>(); }
    bool Fits(const Engine::Object& object) const override { return dynamic_cast<const T*>(&object); }
};

}  // namespace DAvevorizi
