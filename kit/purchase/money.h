#pragma once

#include <cmath>
#include <cstdint>
#include <string>

#include "engine/base/json.h"
#include "engine/base/text.h"

namespace BKPublic::Purchasing {

// An exact amount, in millionths of the currency's unit, as most stores tell it.
struct Money {
    std::int64_t micros = 0;

    // What no price can be becomes 0. Stores write numbers also as texts.
    static Money Of(const Engine::Json& units) { return Rounded(Number(units) * 1'000'000); }
    static Money OfMicros(const Engine::Json& micros) { return Rounded(Number(micros)); }

    double Units() const { return static_cast<double>(micros) / 1'000'000; }
    std::string ToText() const { return Engine::NumberText(Units()); }  // "0.99", "30"
    std::string WithCents() const {                                     // "0.99", "30.00"
        return Engine::Format("{0:0.00}", static_cast<double>((micros + 5'000) / 10'000) / 100);
    }

    bool operator==(const Money&) const = default;

private:
    static double Number(const Engine::Json& told) {
        return told.ToNumber(Engine::ParseNumber<double>(told.ToText()).value_or(0));
    }
    static Money Rounded(double micros) {
        constexpr double most = 1e18;
        return {micros > 0 && micros < most ? std::llround(micros) : 0};
    }
};

}  // namespace BKPublic::Purchasing
