/*
 * Lists the loaded assets, scene objects and components that a subclass accepts through Fits, with
 * the size of each. TakeSample gathers, sorts and sums them up, and the drawing methods only read
 * what it left, so the page shows the state at the last press of the button and not the present
 * one. Samples that agree in size, type and name end up side by side, which is how repeats are
 * found.
 */
#include "debug/pages/runtime_memory_information_window.h"

#include <ranges>

#include "engine/base/asset.h"
#include "engine/base/text.h"
#include "engine/scene/world.h"

namespace DAvevorizi {
namespace {

using Engine::Format;

constexpr float typeWidth = 240, sizeWidth = 80;
constexpr Engine::Color plain{}, yellow{1, 0.92f, 0.016f, 1};

std::string GetSizeString(std::size_t size) {
    if (size < 1024) return Format("{0} Bytes", size);
    const char* const units[] = {"KB", "MB", "GB", "TB"};
    std::size_t unit = 0;
    auto amount = static_cast<float>(size) / 1024;
    // Shifts of the whole number choose the unit, so rounding of the float has no say in it:
    // 3145728 bytes are 3072 KB, next is 3, and one more division gives 3.00 MB. The bound on unit
    // keeps larger sizes in TB.
    for (std::size_t next = size >> 20; next > 0 && unit + 1 < std::size(units); next >>= 10, ++unit)
        amount /= 1024;
    return Format("{0:F2} {1}", amount, units[unit]);
}

std::string DateText(Engine::Clock::Time time) {
    return Engine::Clock::Text(std::chrono::system_clock::to_time_t(time));
}

}  // namespace

void MemoryInformationWindow::TakeSample() {
    m_SampleTime = Engine::Clock::Now();
    m_Samples.clear();
    for (const auto& asset : Engine::Asset::All())
        if (Fits(*asset)) m_Samples.push_back({asset->name, asset->ClassName(), asset->Memory()});
    const auto& world = Engine::World::Current();
    for (const auto& object : world.FindAll<Engine::SceneObject>(Engine::Inactive::Include))
        if (Fits(*object)) m_Samples.push_back({object->Name(), "SceneObject", sizeof *object});
    // sizeof would go by the declared type and not by the actual class of the part, so its class
    // is asked for the size.
    for (const auto& part : world.FindAll<Engine::Component>(Engine::Inactive::Include))
        if (Fits(*part)) m_Samples.push_back({part->Owner().Name(), part->ClassName(), part->Class().size});

    auto order = [](const Sample& one) {
        // The complement turns the order of the unsigned size round, so an ascending sort puts the
        // largest first.
        return std::tuple(~one.Size, one.Type, std::string_view(one.Name));
    };
    std::ranges::sort(m_Samples, {}, order);
    m_SampleSize = m_DuplicateSampleSize = m_DuplicateSimpleCount = 0;
    for (std::size_t i = 0; i < m_Samples.size(); ++i) {
        Sample& sample = m_Samples[i];
        m_SampleSize += sample.Size;
        // The first of equal samples stays plain and each later one counts: three of 100 bytes
        // give a count of 2 and 200 bytes.
        if (i == 0 || order(sample) != order(m_Samples[i - 1])) continue;
        sample.Highlight = true;
        m_DuplicateSampleSize += sample.Size;
        ++m_DuplicateSimpleCount;
    }
}

void MemoryInformationWindow::OnDrawScrollableWindow() {
    const std::string_view kind = Kind();
    Gui::Heading(Format("{0} Runtime Memory Information", kind));
    Gui::Box box;
    if (Gui::ButtonRow({Format("Take Sample for {0}", kind).c_str()}, 40) == 0) TakeSample();
    if (!m_SampleTime) return Gui::Heading(Format("Please take sample for {0} first.", kind));

    std::string summary = Format("{0} {1}s ({2}) obtained at {3}", m_Samples.size(), kind,
                                 GetSizeString(m_SampleSize), DateText(*m_SampleTime));
    if (m_DuplicateSimpleCount > 0)
        summary += Format(", while {0} {1}s ({2}) might be duplicated", m_DuplicateSimpleCount, kind,
                          GetSizeString(m_DuplicateSampleSize));
    Gui::Heading(summary + '.');
    if (!m_Samples.empty()) DrawSamples();
}

void MemoryInformationWindow::DrawSamples() const {
    const float nameWidth = Gui::RoomLeft() - typeWidth - sizeWidth;
    auto row = [=](std::string_view name, std::string_view type, std::string_view size, Engine::Color color) {
        Gui::Title(name, nameWidth, color);
        Gui::Title(type, typeWidth, color);
        Gui::Label(size, color);
    };
    {
        Gui::BoldLetters bold;
        row(Format("{0} Name", Kind()), "Type", "Size", plain);
    }
    // The totals in the heading cover all samples, even those past the last row drawn here.
    for (const Sample& sample : m_Samples | std::views::take(ShowSampleCount))
        row(sample.Name, sample.Type, GetSizeString(sample.Size), sample.Highlight ? yellow : plain);
}

}  // namespace DAvevorizi
