#pragma once

#include <memory>
#include <stdexcept>
#include <string>

namespace Engine {

// What callers and scripts are promised to hear of. Failures that are expected are values instead.
class Error : public std::runtime_error {
public:
    using std::runtime_error::runtime_error;
    virtual std::string Stack() const { return {}; }  // A script error knows the calls that led to it.
};

class ArgumentError : public Error {
public:
    using Error::Error;
};

class MissingArgumentError : public ArgumentError {
public:
    using ArgumentError::ArgumentError;
};

class NotImplementedError : public Error {
public:
    using Error::Error;
};

class NullReferenceError : public Error {
public:
    NullReferenceError() : Error("the object is missing or was destroyed") {}
    using Error::Error;
};

// What a shared pointer holds, for callers who may hand in an empty one.
template <class T>
T& Need(const std::shared_ptr<T>& object) {
    if (object) return *object;
    throw NullReferenceError();
}

class NoRoomError : public Error {  // On the disk.
public:
    using Error::Error;
};

}  // namespace Engine
