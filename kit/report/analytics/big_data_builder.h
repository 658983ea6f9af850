#pragma once

#include <string>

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

// The form that the collector reads. Nothing is escaped, and an empty value keeps its place.
class BigDataBuilder : public IBigDataBuilder {
public:
    std::string SingleSep = "\t", MultSep = ",", PairSep = ":";

    void PushData(const std::string& data) override { Append(SingleSep) += data; }
    void AddRawData(const std::string& data) override { line_ += data; }
    void AddPairData(const std::string& key, const std::string& value) override {
        Append(MultSep) += key + PairSep + value;
    }
    void Clear() override { line_.clear(); }
    const std::string& String() const override { return line_; }

private:
    std::string& Append(const std::string& separator) { return line_.empty() ? line_ : line_ += separator; }

    std::string line_;
};

}  // namespace BKPublic::GamePlatform
