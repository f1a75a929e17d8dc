#pragma once

#include <functional>
#include <memory>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Errors.h"
#include "engine/base/Value.h"

namespace platform {

class AndroidObject;
using AndroidHandle = std::shared_ptr<AndroidObject>;

// What Android itself raises: there is no such class, operation or field, or it has to do with something
// else.
struct AndroidError : std::runtime_error {
  using std::runtime_error::runtime_error;
};

// A thing on the Android side: a class with what is static in it, an object, or a listener that the game
// hands over. Numbers, texts, lists of them and other such objects pass in both directions.
//
//   handle->Call<bool>("isPackageInstalled", id);
class AndroidObject {
 public:
  using Arguments = std::vector<engine::Value>;
  using Operation = std::function<engine::Value(const Arguments& arguments)>;

  explicit AndroidObject(std::string className = {}) : className_(std::move(className)) {}
  virtual ~AndroidObject() = default;
  AndroidObject(const AndroidObject&) = delete;
  AndroidObject& operator=(const AndroidObject&) = delete;

  const std::string& ClassName() const { return className_; }

  // ---- as it is used; what can't be is an AndroidError
  template <class T = void, class... Args>
  T Call(std::string_view operation, const Args&... arguments) {
    return Read<T>(Run(operation, {Write(arguments)...}));
  }
  template <class T>
  T Get(std::string_view field) const {
    return Read<T>(GetField(field));
  }
  template <class T>
  void Set(std::string_view field, const T& value) {
    fields_[field] = Write(value);
  }
  bool Has(std::string_view operation) const { return operations_.Contains(operation); }

  // ---- as it is made: says what an operation does, in place of what it did before
  //
  //   type.On("isPackageInstalled", [](const std::string& id) { return id == "com.example"; });
  template <class Function>
  AndroidObject& On(std::string_view operation, Function function) {
    operations_[operation] = Wrap(std::function(std::move(function)));
    return *this;
  }

  static engine::FieldList<AndroidObject> Fields() { return {}; }

 private:
  template <class T>
  static constexpr bool isHandle = std::is_convertible_v<T, AndroidHandle>;

  engine::Value Run(std::string_view operation, const Arguments& arguments);
  const engine::Value& GetField(std::string_view field) const;

  template <class T>
  static engine::Value Write(const T& value) {
    if constexpr (isHandle<T>) {
      const AndroidHandle handle = value;
      return handle ? engine::Value::Of(handle) : engine::Value();
    } else if constexpr (requires { typename T::allocator_type; } && !std::is_same_v<T, std::string>) {
      return engine::Value::List(value.begin(), value.end());
    } else {
      return value;
    }
  }

  static AndroidHandle ReadHandle(const engine::Value& value);
  static bool ReadBool(const engine::Value& value);
  template <class T>
  static T Read(const engine::Value& value) {
    try {
      if constexpr (std::is_void_v<T>) {
        return;
      } else if constexpr (std::is_same_v<T, engine::Value>) {
        return value;
      } else if constexpr (isHandle<T>) {
        return ReadHandle(value);
      } else if constexpr (std::is_same_v<T, bool>) {
        return ReadBool(value);
      } else if constexpr (requires { typename T::allocator_type; } && !std::is_same_v<T, std::string>) {
        T items;
        for (const engine::Value& item : value.Items()) items.push_back(Read<typename T::value_type>(item));
        return items;
      } else {
        return value.To<T>();
      }
    } catch (const engine::ConversionError& error) {
      throw AndroidError(error.what());
    }
  }

  static void CheckCount(size_t expected, size_t given);
  template <class Result, class... Taken>
  static Operation Wrap(std::function<Result(Taken...)> function) {
    return [function = std::move(function)](const Arguments& arguments) {
      CheckCount(sizeof...(Taken), arguments.size());
      return [&]<size_t... I>(std::index_sequence<I...>)->engine::Value {
        if constexpr (std::is_void_v<Result>) {
          function(Read<std::remove_cvref_t<Taken>>(arguments[I])...);
          return {};
        } else {
          return Write(function(Read<std::remove_cvref_t<Taken>>(arguments[I])...));
        }
      }
      (std::index_sequence_for<Taken...>{});
    };
  }

  std::string className_;
  engine::OrderedMap<std::string, Operation> operations_;
  engine::OrderedMap<std::string, engine::Value> fields_;
};

}  // namespace platform
