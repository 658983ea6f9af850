#include "kit/ui/scroll/item_pool.h"

#include "engine/base/log.h"
#include "engine/ui/layout_element.h"

namespace BKPublic::UI {

using Engine::KeepPlace;
using Engine::Ref;
using Engine::SceneObject;

void ItemPool::Open(SceneObject& view, const std::vector<Ref<SceneObject>>& templates) {
    if (!holder_) {
        holder_ = SceneObject::Create("ItemPool");
        holder_->transform.localPosition = {999999, 999999, 999999};
        holder_->SetParent(&view, KeepPlace::No);
    }
    for (const auto& [name, items] : std::exchange(items_, {}))
        for (const auto& item : items)
            if (item) item->DestroyNow();
    for (const auto& original : templates) AddItemInPool(*original);
}

void ItemPool::AddItemInPool(const SceneObject& original) {
    SceneObject& copy = original.Clone(holder_.Get());
    if (!copy.Get<ReuseObject>()) copy.Add<ReuseObject>().reuseName = original.Name();
    if (!copy.Get<Engine::LayoutElement>()) {
        auto& element = copy.Add<Engine::LayoutElement>();
        element.SetPreferredWidth(element.Frame().Width());
        element.SetPreferredHeight(element.Frame().Height());
    }
    items_[original.Name()] = {copy};
}

Ref<SceneObject> ItemPool::Take(const std::string& name) {
    auto found = items_.find(name);
    if (found == items_.end()) {
        Engine::Log::Error("the scroll view has no item template \"" + name + '"');
        return nullptr;
    }
    auto& items = found->second;
    if (items.size() < 2) return items.front()->Clone(holder_.Get());
    auto item = std::move(items.back());
    items.pop_back();
    return item;
}

void ItemPool::Return(SceneObject& item, int mostSpare) {
    auto mark = item.Get<ReuseObject>();
    auto found = mark ? items_.find(mark->reuseName) : items_.end();
    if (found == items_.end() || static_cast<int>(found->second.size()) > mostSpare) return item.DestroyNow();
    found->second.emplace_back(item);
    item.SetParent(holder_.Get(), KeepPlace::No);
}

}  // namespace BKPublic::UI
