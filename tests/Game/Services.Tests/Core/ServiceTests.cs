namespace Purlpaws.Tests;

public class ServiceTests : GameTest
{
    class Service;
    sealed class Host : Component;
    sealed class Manager : SingleCoreController;

    interface IContract : ISingleCoreControllerContract;
    sealed class Contracted : SingleCoreController<IContract>, IContract;

    sealed class Listener : ICoreEventListener
    {
        public readonly List<string> Heard = new();
        public Action? OnRegister;

        public void HandleSubsystemRegister(Type type)
        {
            // The entry keeps what Core.Exists says during the call, so "+Service True" shows that
            // the service could already be found when the listener heard of it.
            Heard.Add($"+{type.Name} {Core.Exists(type)}");
            OnRegister?.Invoke();
        }

        public void HandleSubsystemUnregister(Type type) => Heard.Add($"-{type.Name} {Core.Exists(type)}");
    }

    IEnumerable<string> Errors => Log.Where(entry => entry.Kind == LogKind.Error).Select(entry => entry.Text);

    [Fact]
    public void The_first_service_of_a_type_stays()
    {
        ExpectError("already registered", "Type and reference mismatch", "Subsystem not found");
        var first = new Service();
        Core.Register(first);
        // With strict off, a duplicate is dropped without an error; the strict call below logs
        // one. Neither replaces the first service.
        Core.Register(new Service(), strict: false);
        Assert.Empty(Errors);

        Core.Register(new Service());
        // Another instance of the same type doesn't match the registered one, so this logs a
        // mismatch and removes nothing.
        Core.Unregister(new Service());
        Assert.Same(first, Core.Get<Service>());

        Core.Unregister(first);
        // GetOrDefault is silent about a missing service while Get logs it, which is why the list
        // below has a single "not found".
        Assert.Null(Core.GetOrDefault<Service>());
        Assert.Null(Core.Get<Service>());

        string name = typeof(Service).FullName!;
        Assert.Equal(
        [
            $"[Core] :: Subsystem already registered: {name}",
            "[Core] :: Type and reference mismatch",
            $"[Core] :: Subsystem not found {name}",
        ], Errors);
    }

    [Fact]
    public void Listeners_hear_of_services_once_the_change_is_made()
    {
        var early = new Listener();
        var late = new Listener();
        // The second listener joins in the middle of a notification. It misses that registration
        // and hears from the next change on, and being added again at the second registration
        // doesn't make it hear twice.
        early.OnRegister = () => Core.AddListener(late);
        Core.AddListener(early);

        var service = new Service();
        Core.Register(service);
        Core.Unregister(service);
        Core.Register(service);
        // Removal by type reaches neither listener: both lists end with the second registration.
        Core.Unregister<Service>();

        Assert.Equal(["+Service True", "-Service False", "+Service True"], early.Heard);
        Assert.Equal(["-Service False", "+Service True"], late.Heard);
    }

    [Fact]
    public void Waiting_ends_when_the_service_is_there_and_ready()
    {
        var host = new Node("host").Add(new Host());
        bool ready = false;
        var calls = new List<string>();
        host.WaitForSubsystem<Service>(_ => calls.Add("there"));
        host.WaitForSubsystem<Service>(_ => ready, _ => calls.Add("ready"));

        GameLoop.Step(3);
        Assert.Empty(calls);

        Core.Register(new Service());
        GameLoop.Step(3);
        // The second wait goes on, because its condition is still false although the service
        // exists.
        Assert.Equal(["there"], calls);

        ready = true;
        GameLoop.Step();
        Assert.Equal(["there", "ready"], calls);

        // With the service present the callback runs inside this call, before another frame.
        host.WaitForSubsystem<Service>(_ => calls.Add("at once"));
        Assert.Equal("at once", calls[^1]);
    }

    [Fact]
    public void A_second_manager_destroys_its_object_and_leaves_the_first_one_registered()
    {
        var first = new Node("first").Add(new Manager());
        var second = new Node("second");
        second.Add(new Manager());
        GameLoop.Step();

        Assert.False(second.IsAlive());
        // The end of the duplicate mustn't take the registration of the first with it.
        Assert.Same(first, Core.Get<Manager>());

        first.Node.Destroy();
        GameLoop.Step();
        Assert.False(Core.Exists<Manager>());
        Assert.Empty(Errors);
    }

    [Fact]
    public void A_manager_can_be_known_by_its_contract()
    {
        var manager = new Node("manager").Add(new Contracted());
        Assert.Same(manager, Core.Get<IContract>());
        Assert.False(Core.Exists<Contracted>());
    }

    [Fact]
    public void A_reset_forgets_objects_and_services_and_starts_the_scene_again()
    {
        Scenes.Register("start", () => new Node("fresh"));
        var kept = new Node("kept");
        // Even an object that outlives scene changes has to go in a reset.
        kept.KeepAcrossScenes();
        Core.Register(new Service());

        Helpers.ResetApp("start");
        Play(1);

        Assert.False(kept.IsAlive());
        Assert.False(Core.Exists<Service>());
        Assert.Equal(["fresh"], Nodes.Roots.Select(root => root.Name));
    }
}
