#pragma once

#include <string>

#include "engine/base/text.h"

namespace BKPublic::GamePlatform {

// Writes one event as a line: its values side by side, of which one may be a list of named ones.
class IBigDataBuilder {
public:
    virtual ~IBigDataBuilder() = default;
    virtual void PushData(const std::string& data) = 0;
    virtual void AddRawData(const std::string& data) = 0;  // Joins the value before it.
    virtual void AddPairData(const std::string& key, const std::string& value) = 0;
    virtual void Clear() = 0;
    virtual const std::string& String() const = 0;
};

// The form that the collector reads: an empty value keeps its place, and none brings a separator or a line
// break of its own.
class BigDataBuilder : public IBigDataBuilder {
public:
    std::string SingleSep = "\t", MultSep = ",", PairSep = ":";

    void PushData(const std::string& data) override { Append(SingleSep) += Value(data); }
    void AddRawData(const std::string& data) override { line_ += data; }
    void AddPairData(const std::string& key, const std::string& value) override {
        Append(MultSep) += Value(key) + PairSep + Value(value);
    }
    void Clear() override { line_.clear(); }
    const std::string& String() const override { return line_; }

private:
    std::string Value(std::string text) const {
        for (const std::string& end : {SingleSep, std::string("\n"), std::string("\r")})
            text = Engine::ReplaceAll(std::move(text), end, " ");
        return text;
    }
    std::string& Append(const std::string& separator) { return line_.empty() ? line_ : line_ += separator; }

    std::string line_;
};

}  // namespace BKPublic::GamePlatform
