/*
 * Carries calls between Lua and bound C++ members. For a script's call, `CallMethod` tries the
 * overloads in turn: constructing a `CompiledCall` converts the arguments, and only if that
 * succeeds does it run the member and push the result and outputs. In the other direction,
 * `CallScript` enters the runtime, where a `ScriptedCall` pushes the arguments, calls the function
 * and converts what it returned into storage that the `ScriptResult` holds. Fields and delegates
 * go through the same conversions. Much of this works with fixed stack indices, so the order of
 * pushes matters.
 */
#include "engine/script/bridge/Calls.h"

#include <span>

#include "engine/script/bridge/FromLua.h"
#include "engine/script/bridge/Parts.h"
#include "engine/script/bridge/ScriptRuntime.h"
#include "engine/script/bridge/ToLua.h"

namespace selvarn {
namespace bridge {
namespace {

bool HasSelf(const ScriptMember& member) {
    return member.role == ScriptRole::Method || member.role == ScriptRole::ConstMethod;
}

bool IsByValue(const ScriptParameter& parameter) {
    return parameter.passing == ScriptPassing::Copy || parameter.passing == ScriptPassing::Move;
}

// An `int&` is an output whose new value is pushed as a further result; a reference to a class
// adds none.
bool IsOutput(const ScriptParameter& parameter) {
    return parameter.passing == ScriptPassing::Write && parameter.type->kind != ScriptKind::Class;
}

std::span<const ScriptParameter> ParametersOf(const ScriptMember& member) {
    return {member.parameters, member.parameterCount};
}

/// Runs `step`, and puts `where` before the message if it fails.
template <class Where, class Step>
auto Explaining(Where where, Step step) {
    try {
        return step();
    } catch (const Error& error) {
        // Nested uses read from the outside in, as in "callback: argument 1: ...". `where` is a
        // function, so its text is only put together on failure.
        throw Error("{}: {}", where(), error.what());
    }
}

/// A script's call of one overload, with the arguments converted.
class CompiledCall {
public:
    /// Throws when the arguments on the stack do not fit.
    CompiledCall(lua_State* lua, const BoundMember& method, FromLua::Options options, void* knownSelf = nullptr)
        : lua(lua), method(method), member(*method.member), from(lua, options), self(knownSelf) {
        if (!member.callable) throw Error("scripts cannot call it");
        // Taken before `PushPart`, which may push a part that must not count as an argument.
        const int last = lua_gettop(lua);
        // A delegate passes its own address as `knownSelf`, so none of the stack's values is the
        // self.
        const bool takesSelf = HasSelf(member) && !self;
        // For `object:Move(1, 2)` the stack holds three values: `first` is 2, `last` is 3, and two
        // arguments are left.
        const int first = method.whole ? PushPart() : takesSelf ? 2 : 1;
        if (takesSelf) ReadSelf();
        ReadArguments(first, last);
    }

    /// Gives the number of results.
    int Run(Dispatch dispatch) {
        // Reached only when every argument has been converted, so an overload that refuses halfway
        // never commits.
        from.Commit();
        const void* result = Use(dispatch);
        // Measured after the call, so that a part pushed for the self is not counted as a result.
        const int top = lua_gettop(lua);
        if (member.result.type) PushResult(result);
        // Goes by the arguments given, so an omitted optional one adds no output. The outputs
        // follow the result in the order of the parameters.
        for (std::size_t i = 0; i < arguments.size(); ++i) {
            if (IsOutput(member.parameters[i])) PushOutput(*member.parameters[i].type, arguments[i]);
        }
        return lua_gettop(lua) - top;
    }

private:
    /// For a script that calls a part's method as one of the whole. Pushes the part, and gives the index of the first
    /// argument: the whole is one if the part is found without it, unless there is no other whole.
    int PushPart() {
        ReserveStack(lua);
        const int first = IsUsableAs(lua, 1, *method.whole->type) && FindInstance(lua, *method.whole) ? 2 : 1;
        // Where the next value pushed will land. `ReadSelf` and `CustodyOfReference` look for the
        // self there.
        selfIndex = lua_gettop(lua) + 1;
        // A member without a self needs no part, only the index of its first argument.
        if (!HasSelf(member) || PushWithoutWhole(lua, *method.binding->type)) return first;
        // Otherwise the script has given the whole, or else the part.
        if (!PushCounterpart(lua, 1, *method.binding->type)) selfIndex = 1;
        // The first value has served to find the self, so the arguments start behind it.
        return 2;
    }

    void ReadSelf() {
        const auto passing = member.role == ScriptRole::ConstMethod ? ScriptPassing::Read : ScriptPassing::Write;
        self = Explaining([] { return "self"; }, [&] { return from.Read(selfIndex, {method.binding->type, passing}); });
    }

    void ReadArguments(int first, int last) {
        const int count = last - first + 1;
        if (count < member.requiredCount || count > member.parameterCount) {
            // With one required and three possible arguments, none gives "expected 1 argument, got
            // 0" and five give "expected 3 arguments, got 5".
            const int nearest = count < member.requiredCount ? member.requiredCount : member.parameterCount;
            throw Error("expected {} argument{}, got {}", nearest, nearest == 1 ? "" : "s", count);
        }
        for (int i = 0; i < count; ++i) {
            // Counted from 1 and without the self, whatever `first` is.
            arguments.push_back(Explaining([i] { return fmt::format("argument {}", i + 1); },
                                           [&] { return from.Read(first + i, member.parameters[i]); }));
        }
    }

    const void* Use(Dispatch dispatch) const {
        // Reset in any case: a call that never reaches the slot must not leave the next one unpatched.
        const auto reset = [](ScriptSlot* slot) { slot->SetPassedOver(false); };
        // Used as a guard: its deleter also runs when the member throws, and does not run for
        // null, so other dispatches leave the slot alone.
        const std::unique_ptr<ScriptSlot, decltype(reset)> passed(dispatch == Dispatch::Original ? member.slot
                                                                                                 : nullptr);
        if (passed) passed->SetPassedOver(true);
        // `Direct` and `Original` both ask for a direct call; they differ only in the slot passed
        // over above.
        return method.Use({.self = self,
                           .arguments = arguments.data(),
                           .count = static_cast<int>(arguments.size()),
                           .direct = dispatch != Dispatch::Virtual});
    }

    void PushResult(const void* result) const {
        const ScriptType& type = *member.result.type;
        if (!IsByValue(member.result)) return Push(lua, type, result, CustodyOfReference(result));

        // An object has to be owned as one, or it could not share itself.
        void* value = const_cast<void*>(result);
        Object* object = ScriptRuntime::Of(lua).GetClasses().AsObject(type, value);
        // An `Object` is deleted through that base, any other value by the member's `release`. The
        // owner exists before the push, so an exception there still frees the value.
        const auto owner = object ? std::shared_ptr<Object>(object) : std::shared_ptr<void>(value, member.release);
        Push(lua, type, value, Custody::Owned(owner));
    }

    // A reference into the object itself, such as a getter's to a member, gets its custody from
    // the handle of that object. Any other reference is merely lent.
    Custody CustodyOfReference(const void* result) const {
        const bool isConstant = member.result.passing == ScriptPassing::Read;
        if (const Handle* handle = HasSelf(member) ? ToHandle(lua, selfIndex) : nullptr;
            handle && LiesWithinSelf(result)) {
            return handle->custody.ForPart(isConstant);
        }
        Custody lent = Custody::Lent(lua);
        lent.readOnly = isConstant;
        // Asks for a copy only of a constant value that is not an `Object`; with a copy of a
        // mutable one, the script's changes would miss the original.
        lent.preferCopy =
            isConstant && !ScriptRuntime::Of(lua).GetClasses().AsObject(*member.result.type, const_cast<void*>(result));
        return lent;
    }

    bool LiesWithinSelf(const void* address) const {
        const std::size_t size = ScriptRuntime::Of(lua).GetClasses().Of(*method.binding->type).definition->size;
        // The subtraction is unsigned, so one comparison checks both ends. With the self at 1000
        // and a size of 64, address 1040 gives 40 and lies within, 1064 gives 64 and does not, and
        // 996 wraps around to a huge number and does not.
        return reinterpret_cast<std::uintptr_t>(address) - reinterpret_cast<std::uintptr_t>(self) < size;
    }

    /// The value is freed with this call, so what cannot be copied out of it is not passed on.
    void PushOutput(const ScriptType& type, const void* value) const {
        ReserveStack(lua);
        // The nil keeps the place of an output that cannot be copied, so that later ones do not
        // move up.
        ScriptRuntime::Of(lua).GetClasses().CanStore(type) ? Push(lua, type, value, {}) : lua_pushnil(lua);
    }

    lua_State* lua;
    const BoundMember& method;
    const ScriptMember& member;
    FromLua from;
    void* self;
    // Stays 1 unless `PushPart` has put the part above the arguments.
    int selfIndex = 1;
    // One address for each argument given, in the order of the parameters.
    std::vector<void*> arguments;
};

int CallMethod(lua_State* lua) {
    const auto& overloads = *static_cast<const Overloads*>(lua_touserdata(lua, lua_upvalueindex(1)));
    const auto dispatch = static_cast<Dispatch>(lua_tointeger(lua, lua_upvalueindex(2)));
    const int top = lua_gettop(lua);

    std::string refusals;
    // Overloads that fit with `exactNumbers` win over earlier ones that fit only without it.
    // Within a pass the first fit wins, so the order made by `FindMembers` decides.
    for (const bool exactNumbers : {true, false}) {
        // A single overload has no rival, so the stricter pass is left out.
        if (exactNumbers && overloads.size() == 1) continue;
        // Keeps only the refusals of the last pass, or each overload would be listed twice.
        refusals.clear();
        for (const BoundMember& method : overloads) {
            // Constructed inside the `try` but run after it: an error from the running member must
            // be reported, not taken as a reason to try the next overload.
            std::optional<CompiledCall> call;
            try {
                call.emplace(lua, method, FromLua::Options{exactNumbers, dispatch == Dispatch::Original});
            } catch (const Error& error) {
                // Removes what the failed attempt has pushed, as the next one counts its arguments
                // from the top.
                lua_settop(lua, top);
                refusals += fmt::format("{}{}{}: {}", refusals.empty() ? "" : "; ", method.GetName(),
                                        method.member->signature, error.what());
                continue;
            }
            return Explaining([&] { return method.GetName(); }, [&] { return call->Run(dispatch); });
        }
    }
    throw Error(refusals);
}

int CallDelegate(lua_State* lua) {
    const Handle& delegate = *ToHandle(lua, lua_upvalueindex(1));
    if (delegate.handedOver) throw Error("the callback is gone");
    // A delegate is called through the first member of its built-in binding, with the address of
    // the delegate as the self.
    const BoundMember method{delegate.type->builtIn, delegate.type->builtIn->members};
    return Explaining([] { return "callback"; },
                      [&] { return CompiledCall(lua, method, {}, delegate.address).Run(Dispatch::Virtual); });
}

// The caller provides `from`, so that what has been converted for the self outlives this function
// and the returned address can still be used.
const void* UseField(lua_State* lua, const BoundMember& field, FromLua& from, int object, ScriptPassing passing) {
    if (field.member->role == ScriptRole::StaticField) return field.Use({});
    // Puts the part in place of the whole, where `PushField` then finds the handle whose custody
    // applies. `object` has to be an absolute index, since a push shifts what a negative one
    // means.
    if (field.whole && PushCounterpart(lua, object, *field.binding->type)) lua_replace(lua, object);
    return field.Use({.self = from.Read(object, {field.binding->type, passing})});
}

/// Compiled code's call of a script function.
class ScriptedCall {
public:
    ScriptedCall(lua_State* lua, const BoundMember& replaced, const void* const* arguments)
        : lua(lua),
          runtime(ScriptRuntime::Of(lua)),
          replaced(replaced),
          method(*replaced.member),
          arguments(arguments) {}

    /// Leaves the arguments at the bottom of the stack, and the results above them.
    void Run(const LuaValue& function, const void* self) {
        // For a constructor, the script function is given the object but no arguments.
        const auto parameters = IsConstructor() ? std::span<const ScriptParameter>() : ParametersOf(method);
        for (std::size_t i = 0; i < parameters.size(); ++i) PushArgument(parameters[i], arguments[i]);
        const int count = lua_gettop(lua);

        function.Push(lua);
        if (self) PushSelf(self);
        luaL_checkstack(lua, count, nullptr);
        // Passes copies and keeps the originals at 1 to `count`, where `TakeResults` looks for
        // tables that the script has changed in place.
        for (int i = 1; i <= count; ++i) lua_pushvalue(lua, i);
        // `PushSelf` may leave no value, so the number is measured. Two arguments and a self make
        // a stack of six with the originals and the function: 6 - 2 - 1 passes three.
        lua_call(lua, lua_gettop(lua) - count - 1, LUA_MULTRET);
        // The results have taken the place of the function and its arguments, right above the
        // originals.
        nextResult = count + 1;
    }

    ScriptResult TakeResults() {
        if (IsConstructor()) return {};
        ReserveStack(lua);
        const int lastResult = lua_gettop(lua);
        // Gives `ReadResult` a nil to read when the function returned nothing. `lastResult` keeps
        // its old value, so this nil is not taken for an output.
        if (lastResult < nextResult) lua_pushnil(lua);

        const auto from = std::make_shared<FromLua>(lua, FromLua::Options{.nullPointers = true});
        void* value = method.result.type ? ReadResult(from) : nullptr;
        // For a `bool` method with an `int&` and a list as outputs, `return true, 5` sets the
        // result and the integer, and the list is read from the table at index 2. An output with
        // neither a result nor a table keeps its value.
        for (int i = 0; i < method.parameterCount; ++i) {
            const ScriptParameter& parameter = method.parameters[i];
            if (!IsOutput(parameter)) continue;
            // A list or a map may also have been changed in place.
            const int source = nextResult <= lastResult ? nextResult++ : lua_istable(lua, i + 1) ? i + 1 : 0;
            // An output that cannot be stored has still used up its result, which matches the nil
            // from `PushOutput`.
            if (source != 0 && runtime.GetClasses().CanStore(*parameter.type)) {
                from->ReadInto(source, *parameter.type, const_cast<void*>(arguments[i]));
            }
        }
        return {value, from};
    }

private:
    bool IsConstructor() const { return method.role == ScriptRole::Constructor; }

    /// The object of the class on which the script has patched the method. A part that leads to none is passed itself,
    /// unless scripts find it without one.
    void PushSelf(const void* self) const {
        const bool isConstant = method.role == ScriptRole::ConstMethod;
        PushArgument({replaced.binding->type, isConstant ? ScriptPassing::Read : ScriptPassing::Write}, self);
        if (!replaced.whole) return;
        const int part = lua_gettop(lua);
        if (PushCounterpart(lua, part, *replaced.whole->type)) return lua_remove(lua, part);
        // Leaves the script function without a self, as it can find the part on its own.
        if (PushWithoutWhole(lua, *replaced.binding->type)) lua_settop(lua, part - 1);
    }

    void PushArgument(const ScriptParameter& parameter, const void* address) const {
        Custody lent = Custody::Lent(lua);
        lent.readOnly = parameter.passing == ScriptPassing::Read;
        // Only for an argument by value; a reference has to lead to the caller's own object.
        lent.movable = lent.preferCopy = IsByValue(parameter);
        Push(lua, *parameter.type, address, lent);
    }

    void* ReadResult(const std::shared_ptr<FromLua>& from) {
        const ScriptType& type = *method.result.type;
        void* value = from->Read(nextResult++, method.result);
        from->Commit();

        // The caller gets a reference that has to outlive this call, so it leads to the interned
        // text and `from` need not be kept.
        if (type.kind == ScriptKind::Text && method.result.passing == ScriptPassing::Read) {
            return const_cast<std::string*>(&runtime.Intern(*static_cast<std::string*>(value)));
        }
        // Views and C strings do not own their text, so they are pointed at an interned copy.
        if (type.kind == ScriptKind::TextView) {
            auto& view = *static_cast<std::string_view*>(value);
            view = runtime.Intern(view);
        } else if (type.kind == ScriptKind::CText) {
            auto& text = *static_cast<const char**>(value);
            text = runtime.Intern(text).c_str();
        }
        // A reference, or a value that points elsewhere, may be used after the `ScriptResult` is
        // gone, so the converted data is kept longer. A storable result by value needs no more
        // than the `ScriptResult`.
        if (!IsByValue(method.result) || !runtime.GetClasses().CanStore(type)) runtime.KeepUntilTick(from);
        return value;
    }

    lua_State* lua;
    ScriptRuntime& runtime;
    const BoundMember& replaced;
    const ScriptMember& method;
    // Belongs to the caller. Outputs are written back through these addresses.
    const void* const* arguments;
    // The stack index of the next unread result. `Run` sets it, so it has to come before
    // `TakeResults`.
    int nextResult = 0;
};

}  // namespace

void PushMethod(lua_State* lua, const Overloads& overloads, Dispatch dispatch) {
    // Only the address is stored, so the overloads have to outlive the function. `CallMethod`
    // reads both upvalues in this order.
    lua_pushlightuserdata(lua, const_cast<Overloads*>(&overloads));
    lua_pushinteger(lua, static_cast<int>(dispatch));
    lua_pushcclosure(lua, &Native<CallMethod>, 2);
}

void PushField(lua_State* lua, const BoundMember& field, int object) {
    Explaining([&] { return field.GetName(); },
               [&] {
                   const ScriptParameter& value = field.member->result;
                   FromLua from(lua, {});
                   void* address = const_cast<void*>(UseField(lua, field, from, object, ScriptPassing::Read));
                   if (IsByValue(value)) {
                       // A field read by value hands over its value, which the member's `release`
                       // frees.
                       return Push(lua, *value.type, address, Custody::Owned({address, field.member->release}));
                   }
                   // Looked up after `UseField`, which may have replaced the whole by its part.
                   const Handle* whole = field.member->role == ScriptRole::Field ? ToHandle(lua, object) : nullptr;
                   const Custody custody = whole ? whole->custody : Custody();
                   Push(lua, *value.type, address, custody.ForPart(value.passing == ScriptPassing::Read));
               });
}

void SetField(lua_State* lua, const BoundMember& field, int object, int value) {
    Explaining([&] { return field.GetName(); },
               [&] {
                   const ScriptType& type = *field.member->result.type;
                   // Checked before anything is converted. A view, for example, is refused because
                   // it would point to text that the field does not own.
                   if (field.member->result.passing != ScriptPassing::Write ||
                       !ScriptRuntime::Of(lua).GetClasses().CanStore(type)) {
                       throw Error("scripts cannot set it");
                   }
                   FromLua from(lua, {});
                   from.ReadInto(value, type,
                                 const_cast<void*>(UseField(lua, field, from, object, ScriptPassing::Write)));
               });
}

void PushDelegate(lua_State* lua, const ScriptType& type, const void* delegate) {
    void* copy = type.builtIn->copy(delegate);
    if (!copy) return lua_pushnil(lua);
    // As an upvalue, the handle keeps the copy alive for as long as Lua keeps the function.
    PushHandle(lua, type, copy, Custody::Owned({copy, type.destroy}));
    lua_pushcclosure(lua, &Native<CallDelegate>, 1);
}

const void* ToDelegate(lua_State* lua, int index, const ScriptType& type) {
    // The C function is the mark of a closure from `PushDelegate`, and makes it certain that the
    // first upvalue is a delegate's handle.
    if (lua_tocfunction(lua, index) != &Native<CallDelegate>) return nullptr;
    lua_getupvalue(lua, index, 1);
    const Handle& delegate = *ToHandle(lua, -1);
    // The closure still holds the handle, so the reference stays valid after the pop.
    lua_pop(lua, 1);
    // A delegate of another type gives null, since its address must not be read as the wanted one.
    return delegate.type == &type ? delegate.address : nullptr;
}

ScriptResult CallScript(const LuaValue& function, const BoundMember& replaced, const void* self,
                        const void* const* arguments) {
    const auto describeResult = [&] {
        // A callback has no binding, which `GetName` would need.
        return replaced.binding ? "the result of the patch of " + replaced.GetName() : "the callback's result";
    };
    ScriptResult result;
    function.GetRuntime()->Enter([&](lua_State* lua) {
        ScriptedCall call(lua, replaced, arguments);
        call.Run(function, self);
        // Has to happen inside `Enter`, while the results are on this stack. Only errors in
        // converting them get the prefix, not those of the function itself.
        result = Explaining(describeResult, [&] { return call.TakeResults(); });
    });
    return result;
}

}  // namespace bridge

Ref<const Object> ScriptCallback::GetOwner() const { return function->GetRuntime(); }

ScriptResult ScriptCallback::Call(const ScriptMember& signature, const void* const* arguments) const {
    // The missing binding marks a callback, and the null self means that only the arguments are
    // passed.
    return bridge::CallScript(*function, {nullptr, &signature}, nullptr, arguments);
}

bool ScriptCallback::operator==(const ScriptCallback& other) const { return function->IsSameAs(*other.function); }

}  // namespace selvarn
