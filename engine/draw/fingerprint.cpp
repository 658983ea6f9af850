/*
 * Folds a draw list, the painter's facts and a background colour into one 64-bit number.
 * FingerprintOf walks the list in a fixed order and hands each part to Sum, whose overloads break
 * it down to bytes. Textures count by their revision and shaders by their address, so a number
 * means something only within the running process.
 */
#include "engine/draw/fingerprint.h"

#include <functional>
#include <string_view>

namespace Engine {
namespace {

class Sum {
public:
    void Add(std::string_view bytes) {
        // Multiplying after each xor makes the order count: the same two parts added the other way
        // round give another number.
        number_ = (number_ ^ std::hash<std::string_view>{}(bytes)) * 0x9e3779b97f4a7c15;
    }
    template <class T>
    void Add(const std::vector<T>& values) {
        // Takes the elements' own bytes, so T must not keep its content behind a pointer.
        Add({reinterpret_cast<const char*>(values.data()), values.size() * sizeof(T)});
    }
    template <class... Numbers>
    void AddNumbers(Numbers... numbers) {
        const double all[] = {static_cast<double>(numbers)...};
        Add({reinterpret_cast<const char*>(all), sizeof all});
    }
    void Add(const Ref<Texture>& texture) { AddNumbers(texture ? texture->Revision() : 0); }
    void Add(const Color& c) { AddNumbers(c.r, c.g, c.b, c.a); }

    void Add(const Material::State& state) {
        AddNumbers(reinterpret_cast<std::uintptr_t>(state.shader.Get()));
        for (const Material::Value& value : state.values) {
            Add(value.name);
            Add(value.numbers);
            Add(value.texture);
        }
    }
    void Add(const DrawList::Look& look) {
        if (look.material) Add(*look.material);
        if (look.global) Add(*look.global);
        AddNumbers(look.pass, look.pixelsPerUnit, look.replaces, look.time);
        if (look.toTarget)
            for (float number : look.toTarget->numbers) AddNumbers(number);
    }

    // Sets the lowest bit, so that 0 can't come out: 6 and 7 both become 7.
    std::uint64_t Number() const { return number_ | 1; }

private:
    std::uint64_t number_ = 0;
};

}  // namespace

std::uint64_t FingerprintOf(const DrawList& list, const std::vector<int>& facts, Color background) {
    Sum sum;
    sum.Add(facts);
    sum.Add(background);
    sum.Add(list.Vertices());
    sum.Add(list.Indices());
    for (const DrawList::Batch& batch : list.Batches()) {
        sum.Add(batch.texture);
        sum.AddNumbers(batch.firstIndex, batch.clip.x, batch.clip.y, batch.clip.width, batch.clip.height);
        if (batch.look) sum.Add(*batch.look);
    }
    for (const DrawList::Pass& pass : list.Passes()) {
        sum.Add(pass.target);
        sum.AddNumbers(pass.firstBatch, pass.background.has_value());
        if (pass.background) sum.Add(*pass.background);
    }
    return sum.Number();
}

}  // namespace Engine
