/*
 * Instantiates the script descriptions of a set of types and keeps the bindings that woven code
 * registers while the program starts. It also ties a coroutine to the state it uses, so that both
 * are let go together.
 */
#include "engine/script/Woven.h"

namespace selvarn {

template struct ScriptTypeOf<std::string>;
template struct ScriptTypeOf<Value>;
template struct ScriptTypeOf<std::vector<int>>;
template struct ScriptTypeOf<std::vector<std::string>>;
template struct ScriptTypeOf<std::vector<Value>>;
template struct ScriptTypeOf<Action<>>;
template struct ScriptTypeOf<Action<int>>;
template struct ScriptTypeOf<Action<bool>>;
template struct ScriptTypeOf<Action<float>>;
template struct ScriptTypeOf<Action<const std::string&>>;
template struct ScriptTypeOf<Event<>>;
template struct ScriptTypeOf<Ref<Node>>;
template struct ScriptTypeOf<std::vector<Ref<Node>>>;
template struct ScriptTypeOf<Ref<Image>>;
template struct ScriptTypeOf<Ref<Text>>;
template struct ScriptTypeOf<Ref<Button>>;
template struct ScriptTypeOf<Shared<Sprite>>;
template struct ScriptTypeOf<Shared<Template>>;

namespace woven {
namespace {

std::vector<const ScriptBinding*>& Bindings() {
    // Local to the function, so that it exists when the first registration arrives from another
    // file's initialiser, whose order is not fixed.
    static std::vector<const ScriptBinding*> bindings;
    return bindings;
}

/// In the order that frees the routine before the state that it uses.
struct RoutineWithState {
    std::shared_ptr<void> state;
    Routine routine;
};

// The parameter is moved into the coroutine's frame, so routine and state are freed with that
// frame.
Routine Run(std::unique_ptr<RoutineWithState> whole) { co_await whole->routine; }

}  // namespace

bool Register(const ScriptBinding& binding) {
    Bindings().push_back(&binding);
    return true;
}

std::span<const ScriptBinding* const> GetBindings() { return Bindings(); }

Routine RunWith(Routine routine, std::shared_ptr<void> state) {
    return Run(std::make_unique<RoutineWithState>(std::move(state), std::move(routine)));
}

}  // namespace woven
}  // namespace selvarn
