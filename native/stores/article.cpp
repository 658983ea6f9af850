#include "native/stores/article.h"

#include <algorithm>
#include <cmath>

#include "engine/base/text.h"

namespace Stores {

const Engine::SettingsGroup<StoreSettings> storeSettings("purchase");

std::int64_t Article::Micros() const { return std::llround(price * 1'000'000); }
std::string Article::PriceText() const { return symbol + Engine::Format("{0:0.00}", price); }

std::optional<Article> Article::Find(const std::string& id) {
    auto found = std::ranges::find(storeSettings->products, id, &Article::id);
    return found == storeSettings->products.end() ? std::nullopt : std::optional(*found);
}

}  // namespace Stores
