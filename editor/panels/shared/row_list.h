#pragma once

#include <ranges>

#include "engine/assets/resources.h"
#include "engine/base/log.h"
#include "engine/scene/template.h"
#include "engine/ui/layout_rect.h"

namespace LevelEditor {

// Where the rows of a list stand: the first, and how much further each next one. Along that way the area
// measures the rows' steps and the rest.
struct RowPlaces {
    Engine::Vector2 first, step;
    float rest = 0;
    int columns = 1;  // More than one share the width of the area.
};

// A list of rows that is made anew whenever it changes. Its area is the content of a ScrollRect, and a row is
// a copy of the template that bears its class's name, "LevelEditor/TypeItem".
//
// A row may take itself away so, but then must not be used any more.
template <class Row>
class RowList {
public:
    std::vector<Engine::Ref<Row>> rows;

    RowList(Engine::LayoutRect& area, RowPlaces places,
            const std::string& name = std::string(Engine::TypeName<Row>()))
        : area_(area),
          places_(places),
          name_(name),
          template_(Engine::Resources::Load<Engine::Template>("LevelEditor/" + name)) {}

    // Calls fill(row, entry) for each.
    void Show(const auto& entries, auto fill) {
        Clear();
        Resize(static_cast<int>(std::ranges::distance(entries)));
        for (const auto& entry : entries) {
            auto& object = template_->Root().Clone(&area_->Owner());
            object.SetName(name_ + ' ' + std::to_string(rows.size()));
            auto& row = object.template Need<Row>("");
            Place(object.template Need<Engine::LayoutRect>(""));
            rows.emplace_back(row);
            fill(row, entry);
        }
    }

    void Clear() {
        for (const auto& row : std::exchange(rows, {}))
            if (row) row->Owner().DestroyNow();
    }

private:
    void Resize(int count) {
        const auto steps = static_cast<float>((count + places_.columns - 1) / places_.columns);
        const Engine::Vector2 length{std::abs(places_.step.x) * steps, std::abs(places_.step.y) * steps};
        area_->SetPosition({});
        area_->SetSize({length.x > 0 ? length.x + places_.rest : area_->Size().x,
                        places_.step.x == 0 ? length.y + places_.rest : area_->Size().y});
    }

    void Place(Engine::LayoutRect& row) const {
        const auto number = static_cast<int>(rows.size());
        if (places_.columns > 1) {
            const float share = 1.0f / static_cast<float>(places_.columns);
            const float left = share * static_cast<float>(number % places_.columns);
            row.SetAnchors({left, 1}, {left + share, 1});
        }
        row.SetPosition(places_.first + places_.step * static_cast<float>(number / places_.columns));
    }

    Engine::Ref<Engine::LayoutRect> area_;
    RowPlaces places_;
    std::string name_;
    Engine::Ref<Engine::Template> template_;
};

}  // namespace LevelEditor
