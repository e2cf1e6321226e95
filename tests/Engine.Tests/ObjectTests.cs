/*
 * Checks the life of nodes and components: the order of callbacks, templates, scenes, parenting,
 * search and routines. A small component writes each of its callbacks into a list shared by the
 * test, and tests compare that list after steps of the game loop. Some effects come at once,
 * inside the call, and others only with the next step; the places where the tests step show which
 * is which.
 */
using System.Collections;

namespace Purlpaws.Tests;

public class ObjectTests : EngineTest
{
    readonly List<string> calls = new();

    /// <summary>
    /// Created and Frame let a test act from inside a callback. Frame takes the place of the
    /// "frame" line, while Created runs after "create" has been noted.
    /// </summary>
    sealed class Teller(List<string> calls, string name) : Component
    {
        public Action<Teller>? Created, Frame;

        protected override void OnCreate()
        {
            calls.Add(name + " create");
            Created?.Invoke(this);
        }

        protected override void OnEnable() => calls.Add(name + " enable");
        protected override void OnStart() => calls.Add(name + " start");
        protected override void OnDisable() => calls.Add(name + " disable");
        protected override void OnDestroy() => calls.Add(name + " destroy");

        protected override void OnFrame()
        {
            if (Frame == null) calls.Add(name + " frame");
            else Frame(this);
        }
    }

    Teller Tell(string name) => new(calls, name);

    string Calls()
    {
        string text = string.Join(", ", calls);
        calls.Clear();
        return text;
    }

    [Fact]
    public void A_component_lives_through_its_callbacks_in_order()
    {
        var node = new Node("cat");
        node.Add(Tell("a"));
        // Adding to an active node creates and enables at once, but the start waits for the first
        // step.
        Assert.Equal("a create, a enable", Calls());

        GameLoop.Step(2);
        Assert.Equal("a start, a frame, a frame", Calls());

        // Switching off and on repeats disable and enable, not start, and the step in between
        // brings no frame.
        node.Active = false;
        GameLoop.Step();
        node.Active = true;
        GameLoop.Step();
        Assert.Equal("a disable, a enable, a frame", Calls());

        // The node counts as dead from this call on, but its components hear of it only in the
        // next step.
        node.Destroy();
        Assert.False(node.IsAlive());
        Assert.Equal("", Calls());
        GameLoop.Step();
        Assert.Equal("a disable, a destroy", Calls());
    }

    [Fact]
    public void A_template_wakes_only_when_it_is_complete_parents_first()
    {
        Templates.Register("cat", () =>
        {
            var root = new Node("root");
            var child = new Node("child", root);
            // The child gets its component before the root does, yet the root must be created
            // first. That works because callbacks wait until the builder has returned; then all
            // are created before any is enabled.
            child.Add(Tell("child"));
            root.Add(Tell("root"));
            calls.Add("built");
            return root;
        });

        var made = Templates.Create("cat")!;
        Assert.Equal("built, root create, child create, root enable, child enable", Calls());
        Assert.Equal(2, made.GetAllBelow<Teller>().Count);

        // The builder runs here too, but nothing wakes, not even after a step.
        var inert = Templates.CreateInert("cat")!;
        GameLoop.Step();
        Assert.False(inert.ActiveInHierarchy);
        Assert.DoesNotContain("create", Calls());
        Assert.Null(Templates.Create("no such template"));
    }

    [Fact]
    public void What_is_destroyed_in_its_own_creation_never_starts()
    {
        var node = new Node("double");
        // The component was never enabled, so it gets no disable either, only its destroy.
        node.Add(new Teller(calls, "a") { Created = teller => teller.Node.Destroy() });
        GameLoop.Step(2);
        Assert.Equal("a create, a destroy", Calls());
    }

    [Fact]
    public void An_error_in_one_callback_leaves_the_others_alone()
    {
        new Node("bad").Add(new Teller(calls, "bad") { Frame = _ => throw new InvalidOperationException("moth") });
        new Node("good").Add(Tell("good"));
        GameLoop.Step();
        Assert.Contains("good frame", calls);
        Assert.Contains(Log, entry => entry.Kind == LogKind.Exception && entry.Text.Contains("moth"));
    }

    [Fact]
    public void Reparenting_keeps_the_place_in_the_world_or_the_one_below_the_parent()
    {
        // The child lies (0, 4) from the parent. Turned back by 90 that is (4, 0), and halved for
        // the scale (2, 0). When it leaves without keepWorld, this local place and the local
        // rotation of -90 become those in the world.
        var parent = new Node("parent") { LocalPosition = new(10, 0), LocalRotation = 90, LocalScale = new(2) };
        var child = new Node("child") { LocalPosition = new(10, 4) };

        child.SetParent(parent);
        Assert.Equal(new Vector2(2, 0), Round(child.LocalPosition));
        Assert.Equal(new Vector2(10, 4), Round(child.Position));

        child.SetParent(null, keepWorld: false);
        Assert.Equal(new Vector2(2, 0), Round(child.Position));
        Assert.Equal(-90, child.Rotation);

        static Vector2 Round(Vector2 v) => new(MathF.Round(v.X, 3) + 0f, MathF.Round(v.Y, 3) + 0f);
    }

    [Fact]
    public void Another_scene_replaces_all_but_kept_roots()
    {
        Scenes.Register("map", () => new Node("map").Add(Tell("map")));
        var kept = new Node("services");
        // Keeping a node inside a tree keeps its whole root.
        new Node("inner", kept).KeepAcrossScenes();
        var lost = new Node("level");

        var load = Scenes.LoadAsync("MAP");
        // The load finishes in this step. The new scene's components are created and enabled in
        // it, but not yet started.
        GameLoop.Step();

        Assert.True(load.IsCompletedSuccessfully);
        Assert.Equal("map", Scenes.Active, ignoreCase: true);
        Assert.True(kept.IsAlive());
        Assert.False(lost.IsAlive());
        Assert.Equal("map create, map enable", Calls());
    }

    [Fact]
    public void A_search_by_name_passes_over_what_is_off()
    {
        var root = new Node("level");
        // This node is on itself but stands below one that is off, which is enough to pass it
        // over.
        new Node("Slots", new Node("last level", root) { Active = false });
        var slots = new Node("Slots", new Node("board", root));
        Assert.Same(slots, Nodes.Named("Slots"));
        slots.Active = false;
        Assert.Null(Nodes.Named("Slots"));
    }

    /// <summary>
    /// The count reaches 1 inside StartRoutine, 3 after two steps and 5 after two more, because
    /// disabling the component alone doesn't stop it. Switching the node off does, and switching it
    /// on again doesn't bring the routine back. On a node that is off, a routine is done without
    /// running its first line.
    /// </summary>
    [Fact]
    public void Switching_an_object_off_ends_its_routines_for_good()
    {
        int steps = 0;
        var teller = new Node("a").Add(Tell("a"));
        teller.StartRoutine(Count());
        GameLoop.Step(2);
        teller.Enabled = false;
        GameLoop.Step(2);
        Assert.Equal(5, steps);

        teller.Node.Active = false;
        teller.Node.Active = true;
        GameLoop.Step(2);
        Assert.Equal(5, steps);

        teller.Node.Active = false;
        Assert.True(teller.StartRoutine(Count()).IsDone);
        Assert.Equal(5, steps);

        IEnumerator Count()
        {
            while (true)
            {
                steps++;
                yield return null;
            }
        }
    }
}
