/*
 * Tests the binding between host and scripts from end to end. The fixture registers sample
 * classes, an enum, callback types and functions that echo their argument with a fresh state; the
 * tests then hand it small scripts and compare the text that comes back. Run turns a ScriptError
 * into its message, so results and failures are checked alike. Globals that a script sets stay
 * until the test ends, and several tests build on that from one Run to the next. The loader test
 * makes a state of its own, with files held in memory.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/scene/world.h"
#include "script/lua/class.h"
#include "script/lua/delegate_factory.h"
#include "script/lua/vector_value.h"
#include "tests/support/log_capture.h"

using Engine::Component;
using Engine::Ref;
using Engine::SceneObject;
using testing::ElementsAre;
using testing::HasSubstr;

namespace Game {

// Hungry skips to 3, so its number differs from its place among the names.
enum class Mood { Calm, Hungry = 3 };
using Meowed = Engine::Delegate<int(const std::string&, std::int64_t), struct MeowedName>;
using Alarm = Engine::Delegate<void(), struct AlarmName>;
using OtherAlarm = Engine::Delegate<void(), struct OtherAlarmName>;

struct Animal {
    virtual ~Animal() = default;
    // Registered for Animal and not for Cat, so "meow" from `Game.Cat.New():Sound()` needs both
    // the lookup in the base class and the virtual call.
    virtual std::string Sound() const { return "..."; }
    std::string name = "nobody";
};

struct Cat : Animal {
    Cat() = default;
    explicit Cat(std::string called) { name = std::move(called); }
    std::string Sound() const override { return "meow"; }
    // The fixture does not register this one, yet `tostring` on a cat is expected to give its
    // text.
    std::string ToString() const { return "the cat " + name; }

    // The default for `quickly` comes from the registration, which passes false. So Eat(2) gives
    // 2, while Eat(2.9, true) cuts the fish to 2 and gives 4.
    int Eat(int fish, bool quickly) { return quickly ? fish * 2 : fish; }
    std::string Call(const std::string& text) { return "text " + text; }
    std::string CallMood(Mood) { return "mood"; }
    std::string CallWith(int times, Alarm) { return "alarm " + std::to_string(times); }
    // Differs from CallWith just in the type of the delegate. A typed callback picks between the
    // two, while a bare function fits both and is expected to reach CallWith, which is registered
    // first.
    std::string CallWithOther(int times, OtherAlarm) { return "other " + std::to_string(times); }
    // A script passes `out` for each reference parameter and gets the values back as results, here
    // 4.5 and "fine".
    void Weigh(float& kilos, std::string& verdict) { kilos = 4.5f, verdict = "fine"; }
    void Fail() { throw Engine::Error("the cat is out"); }

    Mood Feeling() const { return mood; }
    void SetFeeling(Mood value) { mood = value; }
    Mood mood = Mood::Calm;
    Meowed meowed;
    Alarm alarm;
    Engine::Event<int> fed;
    // Has the type of `fed`, so a script can try to assign what it built from one event to the
    // other.
    Engine::Event<int> brushed;
    // Static, so a change outlives the state and the test that made it. The one case that raises
    // it expects 7 + 1 = 8, and another test that writes it would upset that.
    static inline int count = 7;
    static int Half(int fish) { return fish / 2; }
};

// Unlike a cat, which the scripts share with the host, a collar belongs to its scene object and
// can be destroyed while a script still keeps it.
class Collar : public Component {
public:
    std::string text = "ring";
    void Ring() {}
};

// What a function gets and gives back unchanged.
template <class T>
T Same(T value) {
    return value;
}

}  // namespace Game

using namespace Game;

class LuaTest : public testing::Test {
protected:
    LuaTest() {
        // A module is made inside its parent, so `global` has to come before `game`.
        Lua::Module global(state), game(global, "Game");
        // The base comes later than what derives from it.
        game.Class<Cat, Animal>("Cat")
            .New<void(), void(std::string)>()
            .Method<&Cat::Eat>("Eat", false)
            .Method<&Cat::Call, &Cat::CallMood, &Cat::CallWith, &Cat::CallWithOther>("Call")
            .Method<&Cat::Weigh>("Weigh")
            .Method<&Cat::Fail>("Fail")
            .Method<&Cat::Half>("Half")
            .Variable<&Cat::Feeling, &Cat::SetFeeling>("Feeling")
            .Variable<&Cat::meowed>("meowed")
            .Variable<&Cat::alarm>("alarm")
            .Variable<&Cat::count>("count")
            .Event<&Cat::fed>("fed")
            .Event<&Cat::brushed>("brushed");
        game.Class<Animal>("Animal").Method<&Animal::Sound>("Sound").Variable<&Animal::name>("name");
        game.Class<Component>("Component");
        game.Class<Collar, Component>("Collar").Method<&Collar::Ring>("Ring").Variable<&Collar::text>("text");
        game.Enum<Mood>("Mood");
        // Scripts build a typed callback by calling its name, as in `Game.Alarm(print)`. Fed is
        // the handler type of an event with one int, so what it builds can be added to `fed`.
        static constexpr Lua::CallbackType callbacks[] = {
            {"Game", "Alarm", &Lua::typeOf<Alarm>},
            {"Game", "Fed", &Lua::typeOf<Engine::Event<int>::Handler>},
            {"Game", "OtherAlarm", &Lua::typeOf<OtherAlarm>},
            {"Game", "Meowed", &Lua::typeOf<Meowed>}};
        for (const auto& callback : callbacks) game.Callback(callback.name, *callback.type);
        Lua::DelegateFactory::Init(callbacks);
        // One echo function for each type: the value is read from the script and pushed back, so a
        // test sees both directions of a conversion at once.
        game.Library("Same")
            .Method<&Same<int>>("Int")
            .Method<&Same<unsigned>>("Unsigned")
            .Method<&Same<char16_t>>("Character")
            .Method<&Same<float>>("Float")
            .Method<&Same<std::int64_t>>("Long")
            .Method<&Same<std::uint64_t>>("UnsignedLong")
            .Method<&Same<std::string>>("Text")
            .Method<&Same<std::optional<std::string>>>("MaybeText")
            .Method<&Same<bool>>("Bool")
            .Method<&Same<Engine::Vector3>>("Vector")
            .Method<&Same<Engine::Rect>>("Rect")
            .Method<&Same<std::vector<int>>>("List")
            .Method<&Same<std::map<std::string, int>>>("Map")
            .Method<&Same<Mood>>("Mood")
            .Method<&Same<Lua::Table>>("Table")
            .Method<&Same<Lua::Function>>("Function");
    }

    // The script's result as text, or what went wrong.
    std::string Run(const std::string& script) {
        // The script becomes the body of a global function, which replaces the one from the last
        // Run. Without a `return` the result is nil, which reads as an empty text. RunText stays
        // outside the try, so what it throws itself leaves this method as an exception.
        state.RunText("function Script() " + script + " end");
        try {
            return state.FindFunction("Script").operator()<std::string>();
        } catch (const Lua::ScriptError& error) {
            return error.what();
        }
    }

    Engine::World world;
    // Declared after `world` and so destroyed before it: the scripts end while the world still
    // stands. Without a loader, the tests of this fixture give their scripts as text.
    Lua::State state{nullptr};
};

TEST_F(LuaTest, CallsWhatFitsTheArguments) {
    struct Case {
        std::string script, result;
    };
    for (const auto& [script, result] : {
             // Naming Case once is enough: the list takes its element type from this entry, and
             // the bare braces below follow it.
             Case{"return Game.Cat.New('Tom').name", "Tom"},
             {"return Game.Cat.New():Eat(2)", "2"},
             {"return Game.Cat.New():Eat(2.9, true)", "4"},
             {"return Game.Cat.New():Call('x')", "text x"},
             {"return Game.Cat.New():Call(Game.Mood.Calm)", "mood"},
             {"return Game.Cat.New():Call(2, Game.Alarm(print))", "alarm 2"},
             {"return Game.Cat.New():Call(2, Game.OtherAlarm(print))", "other 2"},
             // A bare function fits every callback type.
             {"return Game.Cat.New():Call(2, print)", "alarm 2"},
             {"return table.concat({Game.Cat.New():Weigh(out, out)}, ' ')", "4.5 fine"},
             {"return Game.Cat.New():Sound()", "meow"},
             {"return tostring(Game.Cat.New('Tom'))", "the cat Tom"},
             {"return Game.Cat.Half(8) + Game.Cat.New():Half(6)", "7"},
             {"Game.Cat.count = Game.Cat.count + 1 return Game.Cat.count", "8"},
             {"function Game.Cat.Purr(cat) return cat.name .. ' purrs' end return Game.Cat.New('Tom'):Purr()",
              "Tom purrs"},
         })
        EXPECT_EQ(Run(script), result) << script;
}

TEST_F(LuaTest, TellsWhatIsWrongWithACall) {
    struct Case {
        std::string script, error;
    };
    for (const auto& [script, error] : {
             // The object counts as an argument: `cat:Sound(1)` passes two, and `Game.Cat.Sound()`
             // passes none. The numbers in "bad argument" follow Lua's own habit instead. After a
             // colon the object is left out, so the '2' in `cat:Eat('2')` is #1; after a dot the
             // object itself is #1.
             Case{"Game.Cat.New():Sound(1)", "no overload for method takes '2' arguments"},
             {"Game.Cat.Sound()", "no overload for method takes '0' arguments"},
             {"Game.Cat.New():Eat()", "invalid arguments to method: Game.Cat.Eat\nstack traceback:"},
             {"Game.Cat.New():Call({})", "invalid arguments to method: Game.Cat.Call\nstack traceback:"},
             {"Game.Cat.New(1, 2)", "invalid arguments to ctor method: Game.Cat.New"},
             {"Game.Cat.New():Eat('2')", "bad argument #1 to 'Eat' (number expected, got string)"},
             {"Game.Cat.Eat(Game.Mood.Calm, 2)",
              "bad argument #1 to 'Eat' (Game.Cat expected, got Game.Mood)"},
             {"Game.Cat.Eat(5, 2)", "bad argument #1 to 'Eat' (Game.Cat expected, got number)"},
             {"Game.Cat.Eat(nil, 2)", "the object is missing or was destroyed"},
             {"Game.Cat.New():Fail()", "the cat is out"},
             {"Game.Cat.New().name = {}", "bad argument #2 to 'name' (string expected, got table)"},
             {"Game.Cat.New().tail = 1", "Game.Cat has no variable 'tail' to set"},
             {"Game.Mood.Sad = 1", "Game.Mood has no variable 'Sad' to set"},
             {"Game.Cat.New().Feeling = nil", "Game.Mood expected, got nil"},
             {"Game.Alarm(5)", "bad argument #1 to 'Alarm' (function expected, got number)"},
             {"Game.Alarm()", "bad argument #1 to 'Alarm' (function expected, got no value)"},
             {"Game.Alarm(print, 'x')", "bad argument #2 to 'Alarm' (table expected, got string)"},
         })
        EXPECT_THAT(Run(script), HasSubstr(error)) << script;
}

TEST_F(LuaTest, CarriesEachKindOfValueThereAndBack) {
    struct Case {
        std::string value, result;
    };
    for (const auto& [value, result] : {
             // Fractions are cut toward zero, and int and unsigned stop at their limits: 1e12
             // becomes 2147483647 or 4294967295, and -1 becomes 0 as unsigned. NaN gives 0. A
             // character wraps instead, so -1 is 65535. The float nearest to 0.1 shows its error
             // within Lua's 14 digits. 9007199254740993 is 2^53 + 1, which a double cannot hold,
             // so it survives just because 64-bit integers travel boxed; this is also why -5 comes
             // back as -5LL.
             Case{"Int(-2.9)", "-2"},
             {"Int(1e12)", "2147483647"},
             {"Int(0/0)", "0"},
             {"Unsigned(-1)", "0"},
             {"Unsigned(1e12)", "4294967295"},
             {"Character(-1)", "65535"},
             {"Float(0.1)", "0.10000000149012"},
             {"Long(9007199254740993LL)", "9007199254740993LL"},
             {"Long(-5)", "-5LL"},
             {"UnsignedLong(18446744073709551615ULL)", "18446744073709551615ULL"},
             {"UnsignedLong(-1LL)", "0ULL"},
             {"Text('a\\0b'):byte(3)", "98"},
             {"Text(nil)", ""},
             {"MaybeText(nil)", "nil"},
             {"Bool(true)", "true"},
             {"Vector(Vector3.New(1, 2, 3)) * 2", "(2, 4, 6)"},
             {"List({4, 5})[1]", "5"},
             {"List(Game.Same.List({4, 5})).Length", "2"},
             {"Map({a = 1}).a", "1"},
             {"Mood(Game.Mood.Hungry)", "Hungry"},
             {"Mood(Game.Mood.Hungry) == Game.Mood.Hungry", "true"},
             {"Mood(Game.Mood.IntToEnum(6.5)):ToInt()", "6"},
             {"Function(print) == print", "true"},
         })
        EXPECT_EQ(Run("return tostring(Game.Same." + value + ")"), result) << value;

    // No quiet conversions: unlike Lua's own arithmetic, Int turns away '1', and an enum does not
    // take a bare number. For List({'a'}) and Map({a = 'b'}) the container fits and the element
    // fails.
    for (auto wrong : {"Int('1')", "Bool(1)", "Text({})", "Vector({x = 1})", "List(5)", "List({'a'})",
                       "Long('1')", "Mood(3)", "Rect(5)", "Table(print)", "Function({})", "Map({a = 'b'})"})
        EXPECT_THAT(Run(std::string("Game.Same.") + wrong), HasSubstr(" expected, got ")) << wrong;
}

TEST_F(LuaTest, KnowsWhenAnObjectIsGone) {
    auto& owner = SceneObject::Create("owner");
    // The reference names the base class, so reading `kept.text`, a variable of Collar, shows that
    // the component's real type decides what a script sees.
    Ref<Component> collar = owner.Add<Collar>();
    state.RunText("function Keep(collar) kept = collar end");
    state.FindFunction("Keep")(collar);

    // The component arrives as what it is, and the same one is the same value.
    EXPECT_EQ(Run("return kept.text"), "ring");
    // rawequal passes over any __eq, so true means that the second push gave the very value that
    // `kept` holds.
    state.RunText("function Same(collar) return rawequal(collar, kept) end");
    EXPECT_TRUE(state.FindFunction("Same").operator()<bool>(collar));

    owner.DestroyNow();
    world.Step(0.1f);
    EXPECT_EQ(Run("return kept.text"), "attempt to index text on a nil value");
    EXPECT_EQ(Run("kept.text = 'x'"), "attempt to index text on a nil value");
    EXPECT_EQ(Run("kept:Ring()"), "the object is missing or was destroyed");
    EXPECT_EQ(Run("return type(tostring(kept))"), "nil");
    // Lua finds a userdata and nil unequal without asking a metamethod. True here means that the
    // destroyed component arrived as a real nil, not as a box with nothing in it.
    state.RunText("function Missing(collar) return collar == nil end");
    EXPECT_TRUE(state.FindFunction("Missing").operator()<bool>(collar));
}

TEST_F(LuaTest, TurnsFunctionsIntoCallbacks) {
    auto cat = std::make_shared<Cat>();
    state.RunText("function Keep(value) cat = value end log = {}");
    state.FindFunction("Keep")(cat);

    EXPECT_EQ(Run("cat.meowed = function(text, count) return #text + tonumber(count) end return ''"), "");
    // Three characters plus 4. The count has 64 bits and reaches the script boxed, hence the
    // tonumber.
    EXPECT_EQ(cat->meowed("abc", 4), 7);
    // Here the call starts in a script, passes through the host's delegate and ends in a script
    // again: 3 + 5.
    EXPECT_EQ(Run("return cat.meowed('abc', 5)"), "8");
    Run("cat.meowed = function() return 'x' end");
    EXPECT_THAT(
        [&] { cat->meowed("", 0); },
        testing::ThrowsMessage<Lua::TypeError>(HasSubstr(":1: wrong result (number expected, got string)")));
    Run("cat.meowed = function() error('hiss') end");
    EXPECT_THROW(cat->meowed("", 0), Lua::ScriptError);
    Run("cat.meowed = nil");
    EXPECT_FALSE(cat->meowed);

    // A table makes the function its method, and a missing one still takes the first place.
    Run(R"(local function note(...) log[#log + 1] = select('#', ...) .. tostring((...)) end
           cat.alarm = Game.Alarm(note, {}) + Game.Alarm(note, nil) + Game.Alarm(note) + Game.Alarm(nil))");
    cat->alarm();
    // Each entry is the number of arguments followed by the first one. The table gives "1table:
    // 0x...", the explicit nil gives "1nil", and the bare function gives "0nil". Game.Alarm(nil)
    // adds no handler, so there is no fourth entry.
    EXPECT_THAT(Run("return table.concat(log, ' ')"), testing::MatchesRegex("1table: 0x[0-9a-f]+ 1nil 0nil"));
}

TEST_F(LuaTest, ComparesAndRemovesCallbacksByFunctionAndTable) {
    // Equality looks at the function, its table and the callback type. Taking away a bare function
    // also removes one that is bound to a table, as in `Game.Alarm(f, t) + g - f`, while a typed
    // callback removes the one that equals it. One subtraction takes away one handler, so f + f -
    // f leaves f, and removing the last one leaves nil.
    for (auto expression : {
             "Game.Alarm(f) == Game.Alarm(f)",
             "Game.Alarm(f, t) == Game.Alarm(f, t)",
             "not (Game.Alarm(f, t) == Game.Alarm(f, {}))",
             "not (Game.Alarm(f) == Game.Alarm(g))",
             "not (Game.Alarm(f) == Game.OtherAlarm(f))",
             "Game.Alarm(nil) == Game.Alarm(nil, t)",
             "Game.Alarm(f) - f == nil",
             "Game.Alarm(f) + g - Game.Alarm(f) == Game.Alarm(g)",
             "Game.Alarm(f, t) + g - f == Game.Alarm(g)",
             "Game.Alarm(f, t) + Game.Alarm(f, nil) - Game.Alarm(f, nil) == Game.Alarm(f, t)",
             "Game.Alarm(f) + f - f == Game.Alarm(f)",
             "Game.Alarm(f) - g == Game.Alarm(f)",
         })
        EXPECT_EQ(Run("local f, g, t = print, error, {} return tostring(" + std::string(expression) + ")"),
                  "true")
            << expression;
    // Both types take nothing and return nothing; the name alone keeps them from being joined.
    EXPECT_THAT(Run("return Game.Alarm(print) + Game.OtherAlarm(print)"),
                HasSubstr("Game.Alarm expected, got Game.OtherAlarm"));
}

TEST_F(LuaTest, AddsAndRemovesEventHandlers) {
    auto cat = std::make_shared<Cat>();
    state.RunText("function Keep(value) cat = value end sum = 0 function add(fish) sum = sum + fish end");
    state.FindFunction("Keep")(cat);
    // Both ways of adding are used, so `add` is there twice and fed(5) brings the sum to 10. After
    // one removal fed(100) makes it 110, and after the second fed(1000) changes nothing.
    Run("cat.fed = cat.fed + add cat.fed:Add(add)");
    cat->fed(5);
    Run("cat.fed = cat.fed - add");
    cat->fed(100);
    Run("cat.fed:Remove(add)");
    cat->fed(1000);
    // If this handler stayed, the next call would set the sum to 0, and the 110 below would not
    // hold. The bare function has to remove it although it was added with a table.
    Run("local function note() sum = 0 end cat.fed:Add(Game.Fed(note, {})) cat.fed:Remove(note)");
    cat->fed(1000);
    Run("cat.fed:Add(Game.Fed(add, {})) cat.fed:Remove(Game.Fed(add, nil)) cat.fed:Remove(add)");
    cat->fed(1000);
    EXPECT_EQ(Run("return sum"), "110");
    EXPECT_EQ(Run("cat.fed:Add(add, {})"), "no overload for method takes '3' arguments");
    // The sum was built from the other event, so assigning it must leave `fed` without a handler:
    // fed(5) keeps the sum at 110.
    Run("cat.fed = cat.brushed + add");
    cat->fed(5);
    EXPECT_EQ(Run("return sum"), "110");
    EXPECT_EQ(
        Run("cat.fed = add"),
        "The event 'Game.Cat.fed' can only appear on the left hand side of += or -= when used outside of the "
        "type 'Game.Cat'");
}

TEST_F(LuaTest, HoldsFunctionsAsLongAsTheHostNeedsThem) {
    // The weak keys do not keep the functions alive, so after a full collection Count tells how
    // many of them are still held elsewhere, here by the registry.
    state.RunText(
        "weak = setmetatable({}, {__mode = 'k'}) function Make() local f = function() return 5 end "
        "weak[f] = true return f end function Count() collectgarbage() local n = 0 "
        "for _ in pairs(weak) do n = n + 1 end return n end");
    auto count = state.FindFunction("Count");
    auto made = state.FindFunction("Make").operator()<Lua::Function>();
    auto same = made;
    made.Release();
    // `same` shares the anchor with `made`, so releasing one of them queues nothing and this pass
    // must leave the function in place.
    state.FreeReleased();
    EXPECT_EQ(same.operator()<int>(), 5);
    EXPECT_THROW(made(), Lua::ScriptError);
    same.Release();
    EXPECT_EQ(count.operator()<int>(), 1);  // Freed only between frames.
    state.FreeReleased();
    EXPECT_EQ(count.operator()<int>(), 0);

    // Declared outside the block so that it lives longer than the state it points into. The end of
    // that state has to make it absent; a call then throws as it does after Release.
    Lua::Function outlives;
    {
        Lua::State other(nullptr);
        outlives = other.FindFunction("print");
        EXPECT_TRUE(outlives);
    }
    EXPECT_FALSE(outlives);
    EXPECT_THROW(outlives(), Lua::ScriptError);
}

TEST_F(LuaTest, BringsScriptErrorsBackWithTheirStack) {
    state.RunText("function Outer() Inner() end function Inner() error('no fish') end", "cat.lua");
    try {
        state.FindFunction("Outer")();
        FAIL();
    } catch (const Lua::ScriptError& error) {
        // The message holds just the place and the text; the call stack is kept apart from it.
        EXPECT_STREQ(error.what(), "[string \"cat.lua\"]:1: no fish");
        EXPECT_THAT(error.Stack(), HasSubstr("in function 'Inner'"));
    }
    // Also when it passes through the host on its way.
    state.RunText(R"(
        function Inner() error 'no fish' end
        function Between() Inner() end
        function Outer() Game.Alarm(Between)() end
        function Work() Outer() end)");
    // StartRoutine below needs a component to run its routines on.
    state.routineOwner = SceneObject::Create("runner").Add<Collar>();
    for (const char* start : {"Work()", "StartRoutine(Work)"}) {
        LogCapture log;
        std::string stack;
        try {
            state.RunText(start);
        } catch (const Lua::ScriptError& error) {
            stack = error.Stack();
        }
        for (const auto& line : log.Lines()) stack += line.stack;
        for (const char* line : {":2: in", ":3: in", ":4: in"}) EXPECT_THAT(stack, HasSubstr(line)) << start;
    }
    EXPECT_EQ(Run("error({})"), "(error object is a table value)");
    // A __tostring that returns no text counts as none at all. When it fails itself, as in the
    // next case, its own error takes the place of the first; level 0 keeps the position out of
    // 'hiss'.
    EXPECT_EQ(Run("error(setmetatable({}, {__tostring = function() end}))"),
              "(error object is a table value)");
    EXPECT_EQ(Run("error(setmetatable({}, {__tostring = function() error('hiss', 0) end}))"), "hiss");
    // Host and scripts calling each other without end, and coroutines.
    EXPECT_EQ(Run("local function again() Game.Meowed(function() return again() end)('', 0) end again()"),
              "stack overflow: scripts and host call each other without end");
    EXPECT_EQ(Run("local function again() return coroutine.wrap(again)() end again()"),
              "stack overflow: coroutines resume each other without end");
    // The levels of the runaway calls must have been undone by now. If their depth had stayed,
    // this plain call would soon meet the limit, too.
    EXPECT_EQ(Run("return 'fine'"), "fine");
}

TEST_F(LuaTest, CallsTheHostsFunctionsFromCoroutines) {
    // Each of the fifty coroutines calls the host, which runs the callback, which resumes another
    // coroutine that yields the text's length. The text is n characters long, so result n is n,
    // and joining from place 48 leaves the last three.
    EXPECT_EQ(Run(R"(
        local callback = Game.Meowed(function(text, count)
            return coroutine.wrap(function() coroutine.yield(#text) end)()
        end)
        local results = {}
        for i = 1, 50 do
            results[i] = coroutine.wrap(function(n) return callback(('x'):rep(n), n) end)(i)
        end
        return table.concat(results, ' ', 48))"),
              "48 49 50");
    // A compiled loop must find its own stack again after an error that went through the host.
    EXPECT_EQ(Run(R"(
        local fail = Game.Alarm(function() error 'hiss' end)
        return coroutine.wrap(function()
            local failed, sum = 0, 0
            for i = 1, 1000 do
                if not pcall(fail) then failed = failed + 1 end
                for j = 1, i % 7 do sum = sum + j end
            end
            return failed .. ' ' .. sum
        end)())"),
              "1000 8008");
}

TEST_F(LuaTest, PutsModulesIntoTablesAndClasses) {
    // These names exist already, from the fixture. Opening them again must add to them and not
    // replace them, which is why `Game.Cat.New` is called once more after the enum went into the
    // class.
    Lua::Module global(state), game(global, "Game"), cat(game, "Cat");
    cat.Enum<Mood>("Mood");
    EXPECT_EQ(Run("return tostring(Game.Cat.Mood.Calm) .. Game.Cat.New('Tom').name"), "CalmTom");
    state.RunText("Game.number = 5");
    // A value that is no table stands in the way of a module and must raise an error, not be
    // overwritten.
    EXPECT_THROW(Lua::Module(game, "number"), Lua::ScriptError);
}

namespace {

struct TextLoader : Lua::Loader {
    std::map<std::string, std::string> texts;
    // Nothing means that there is no such file; an empty text would be a file without content.
    std::optional<std::string> Read(const std::string& name) override {
        auto text = texts.find(name);
        return text == texts.end() ? std::nullopt : std::optional(text->second);
    }
    std::vector<std::string> PlacesTried(const std::string& name) const override { return {"pack/" + name}; }
};

}  // namespace

TEST(LuaLoader, FindsModulesByPathAndTellsWhereItLooked) {
    auto loader = std::make_unique<TextLoader>();
    // The file name is looked up as it stands, while the dots of a required name become slashes:
    // 'ui.login.view' is found as "ui/login/view".
    loader->texts = {{"Main.lua", "view = require 'ui.login.view'"},
                     {"ui/login/view", "return {name = 'login'}"}};
    Lua::State state(std::move(loader));
    state.RunFile("Main.lua");
    EXPECT_EQ(state.FindTable("view").Get<std::string>("name"), "login");
    // Equal references mean the same table, so requiring the module again must not run it a second
    // time.
    EXPECT_EQ(state.Require("ui.login.view"), state.FindTable("view"));
    // `view.name` exists but is a text, so the reference to a table is absent.
    EXPECT_FALSE(state.FindTable("view.name"));
    // Sets Lua's own search path, so that the first place named in the errors below is known.
    state.RunText("package.path = './?.lua'");
    // The plus turns each lambda into a plain function pointer, which gives both entries of the
    // list one type.
    for (auto attempt : {+[](Lua::State& state) { state.RunFile("None"); },
                         +[](Lua::State& state) { state.Require("None"); }}) {
        try {
            attempt(state);
            FAIL();
        } catch (const Lua::ScriptError& error) {
            EXPECT_THAT(error.what(), HasSubstr("\n\tno file './None.lua'\n\tno file 'pack/None'"));
        }
    }

    LogCapture log;
    EXPECT_FALSE(state.FindFunction("No.where"));
    EXPECT_FALSE(state.FindFunction("Nowhere", Lua::Miss::Ignore));
    // Of the two misses, the one with Miss::Ignore must leave no line in the log.
    EXPECT_THAT(log.Texts(), ElementsAre("Lua function No.where not exists"));
}

TEST_F(LuaTest, RunsRoutinesAndBeats) {
    state.routineOwner = SceneObject::Create("runner").Add<Collar>();
    // A routine runs at once up to its first wait, so 'start' comes before 'main'. The stopped one
    // is still waiting for its first frame and must not reach 'never'. The one that waits for
    // `first` goes on after 'end', and its error goes to the log without disturbing the others.
    state.RunText(R"(
        log = {}
        local function note(text) log[#log + 1] = text end
        local first = StartRoutine(function(word)
            note(word) WaitFrame() note 'frame' WaitSeconds(0.25) note 'seconds' WaitEndOfFrame() note 'end'
        end, 'start')
        StartRoutine(function() WaitFor(first) note 'waited' error 'oh' end)
        StopRoutine(WrapRoutine(function() WaitFrame() note 'never' end)())
        note 'main')");
    LogCapture errors;
    // One step ends WaitFrame, and 0.25 seconds need three steps of 0.1, so five leave room for
    // the rest.
    for (int i = 0; i < 5; ++i) world.Step(0.1f);
    EXPECT_EQ(Run("return table.concat(log, ' ')"), "start main frame seconds end waited");
    ASSERT_EQ(errors.Lines().size(), 1u);
    EXPECT_THAT(errors.Lines()[0].text, HasSubstr("oh"));
    EXPECT_THAT(errors.Lines()[0].stack, HasSubstr("stack traceback"));

    state.RunText(R"(
        log = {}
        local owner = {}
        local fine, message = pcall(WaitFrame)
        assert(message:find 'only a routine can wait', message)
        local function first(step) log[#log + 1] = step UpdateBeat:Remove(first) end
        UpdateBeat:Add(first)
        UpdateBeat:Add(function() error 'beat' end)
        UpdateBeat:Add(function(self, step) log[#log + 1] = tostring(self == owner) end, owner))");
    auto beat = state.FindTable("UpdateBeat");
    // In the first round `first` notes 0.5 and removes itself while the handlers run, the second
    // handler fails, and the third must still be called and notes true, as its owner comes first.
    // The second round adds just another true.
    for (int i = 0; i < 2; ++i) beat.Get<Lua::Function>("Run")(beat, 0.5f);
    EXPECT_EQ(Run("return table.concat(log, ' ')"), "0.5 true true");
    // The routine's error from above and one failure of the beat in each of the two rounds.
    EXPECT_EQ(errors.Lines().size(), 3u);
}
