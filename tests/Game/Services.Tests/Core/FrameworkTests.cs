/*
 * Checks the state machine, the single-instance component and the deep copy of objects. The states
 * are found by attribute and not built by the tests, so they report to the static list `told`,
 * which the constructor empties before each test.
 */
namespace Purlpaws.Tests;

public class FrameworkTests : GameTest
{
    static readonly List<string> told = new();

    public FrameworkTests() => told.Clear();

    [AutoRegister]
    sealed class Playing : TellingState;

    [AutoRegister]
    sealed class Paused : TellingState;

    abstract class TellingState : BaseState
    {
        public override void OnStateEnter() => told.Add($"{name} enters");
        public override void OnStateLeave() => told.Add($"{name} leaves");
        public override void OnStateOverride() => told.Add($"{name} waits");
        public override void OnStateResume() => told.Add($"{name} goes on");
    }

    [Fact]
    public void A_state_waits_below_another_and_goes_on_after_it()
    {
        var states = new StateMachine();
        states.RegisterStateByAttributes<AutoRegisterAttribute>(GetType().Assembly);
        states.Push("Playing");
        states.Push("Paused");
        // A name that isn't registered leaves the stack alone: Paused is still on top of two.
        states.Push("Unknown");
        Assert.Equal(("Paused", 2), (states.TopStateName, states.Count));

        states.PopState();
        // ChangeState replaces the top instead of covering it, so Playing leaves rather than
        // waits, and a single pop empties the stack afterwards.
        states.ChangeState("Paused");
        Assert.Equal(
            ["Playing enters", "Playing waits", "Paused enters", "Paused leaves", "Playing goes on", "Playing leaves",
                "Paused enters"], told);
        Assert.Equal("Paused", states.PopState()?.name);
        Assert.Null(states.PopState());
    }

    sealed class Lamp : MonoSingleton<Lamp>;

    [Fact]
    public void There_is_one_of_its_kind_until_it_is_destroyed_on_purpose()
    {
        var lamp = Lamp.instance;
        var second = new Node("Second lamp");
        second.Add(new Lamp());
        // The second lamp gives way once the game runs, and takes its whole node with it.
        Play(0.1);
        Assert.Same(lamp, Lamp.instance);
        Assert.Equal((true, false), (lamp.IsAlive(), second.IsAlive()));

        Lamp.DestroyInstance();
        // After a deliberate destruction, asking again does not make a new lamp.
        Assert.Null(Lamp.instance);
    }

    sealed class Basket
    {
        public Basket? Neighbour;
        public (string Name, int[] Beads)[] Yarns = [];
        readonly List<int> sizes = [1, 2];
        public List<int> Sizes => sizes;
    }

    [Fact]
    public void A_deep_copy_shares_nothing_with_its_original_and_what_the_original_shares_with_itself()
    {
        int[] beads = [3, 4];
        // Both yarns hold the same array and the two baskets point at each other. A copy that
        // didn't remember what it has already copied would split the array and follow the circle
        // without end.
        var basket = new Basket { Yarns = [("red", beads), ("blue", beads)] };
        basket.Neighbour = new Basket { Neighbour = basket };

        var copy = FileUtils.DeepClone(basket);
        // Changing the original after copying would show through wherever the copy still shared an
        // array or list.
        beads[0] = 9;
        basket.Sizes.Add(3);

        Assert.Equal([3, 4], copy.Yarns[0].Beads);
        Assert.Equal([1, 2], copy.Sizes);
        Assert.Same(copy.Yarns[0].Beads, copy.Yarns[1].Beads);
        Assert.Same(copy, copy.Neighbour!.Neighbour);
    }
}
