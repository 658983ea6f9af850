/*
 * Reads, copies and searches the fields of a component whose class is known only at run time. Each
 * job is a FieldVisitor that the class's visit function leads through the list of fields, handing
 * over an address and a FieldKind with the functions for that type. The component must be of the
 * described class, since visit casts to it unchecked. A registry finds descriptions by name.
 */
#include "engine/scene/component_class.h"

namespace Engine {
namespace {

std::map<std::string_view, const ComponentClass*>& Registered() {
    // Made on first use, so it is ready even for a registration during static initialization. The
    // keys are views into the descriptions' names, so a description must stay where it is.
    static std::map<std::string_view, const ComponentClass*> classes;
    return classes;
}

class ComponentReader : public FieldVisitor {
public:
    ComponentReader(const Json& from, const FieldRules& rules) : reader_(from, rules) {}
    void RefuseUnknown() const { reader_.RefuseUnknown(); }

private:
    void Visit(std::string_view name, void* field, const FieldKind& kind) override {
        reader_.Read(name, field, kind.read);
    }

    FieldReader reader_;
};

// Notes where a component's fields lie, in the order of its list.
class FieldAddresses : public FieldVisitor {
public:
    FieldAddresses() : FieldVisitor(true) {}
    std::vector<const void*> addresses;

private:
    void Visit(std::string_view, void* field, const FieldKind&) override { addresses.push_back(field); }
};

class FieldCopier : public FieldVisitor {
public:
    FieldCopier(const FieldAddresses& from, const CopiedObjects& copies)
        : FieldVisitor(true), from_(from.addresses.begin()), copies_(copies) {}

private:
    void Visit(std::string_view, void* field, const FieldKind& kind) override {
        // Source and target are matched by position alone. Both visitors therefore pass true for
        // copies, and the class must list the same fields in the same order each time.
        kind.copy(*from_++, field, copies_);
    }

    std::vector<const void*>::const_iterator from_;
    const CopiedObjects& copies_;
};

class NumberSeeker : public FieldVisitor {
public:
    explicit NumberSeeker(std::string_view path) : path_(path) {}
    float* found = nullptr;

private:
    void Visit(std::string_view name, void* field, const FieldKind& kind) override {
        if (!path_.starts_with(name)) return;
        // For "color.a" the field "color" leaves ".a", which leads to a number. A field "col"
        // would match too, but the rest "or.a" leads nowhere.
        if (float* number = kind.number(field, path_.substr(name.size()))) found = number;
    }

    std::string_view path_;
};

}  // namespace

void ComponentClass::Read(Component& to, const Json& from, const FieldRules& rules) const {
    ComponentReader reader(from, rules);
    visit(to, reader);
    // Comes after the visit, when the reader has been asked for the listed fields.
    reader.RefuseUnknown();
}

void ComponentClass::Copy(const Component& from, Component& to, const CopiedObjects& copies) const {
    FieldAddresses addresses;
    visit(const_cast<Component&>(from), addresses);  // The list only looks here.
    FieldCopier copier(addresses, copies);
    visit(to, copier);
}

float* ComponentClass::Number(Component& component, std::string_view path) const {
    NumberSeeker seeker(path);
    visit(component, seeker);
    return seeker.found;
}

const ComponentClass* ComponentClass::Find(std::string_view name) {
    auto found = Registered().find(name);
    return found == Registered().end() ? nullptr : found->second;
}

void ComponentClass::Add(const ComponentClass& description) {
    // A name that is already there keeps its first description.
    Registered().emplace(description.name, &description);
}

}  // namespace Engine
