/*
 * Checks how events reach their listeners: through the session and quest buses, through
 * subscription by name, and through ReactiveProperty. Handlers append a word to the shared list
 * `heard`, and the asserts compare it whole, so a missing, doubled or misplaced call shows up.
 * xUnit makes a new instance for each test, which is why the list starts empty. Problems with
 * names or subscribers are read from the log, because the code under test reports them there and
 * doesn't throw.
 */
namespace Purlpaws.Tests;

public class EventTests : GameTest
{
    /// <summary>
    /// Turns a callback into a word, so that listeners and plain delegates write to one list and
    /// their order can be compared.
    /// </summary>
    sealed class Follower(Action<string> hear) : IQuestEventBusListener
    {
        public void HandleQuestEnable(Quest quest) => hear("enabled");
        public void HandleQuestDisable(Quest quest) => hear("disabled");
        public void HandleQuestComplete(Quest quest) => hear("completed");
        public void HandleQuestFail(Quest quest) => hear("failed");
        public void HandleQuestRepeat(Quest quest) => hear("repeated");
        public void HandleQuestProgressUpdate(Quest quest) => hear("progress");
        public void HandleQuestManagerReady() => hear("ready");
    }

    readonly List<string> heard = new();

    [Fact]
    public void A_finished_level_lets_go_of_all_but_those_who_report_on_it()
    {
        var bus = new SessionEventBus();
        bus.onWin += () => heard.Add("win");
        bus.onMovesLeft += (moves, level) => heard.Add($"{moves} moves left in {level}");
        // Dispose drops the handler of onWin but keeps that of onMovesLeft, so only the second
        // call below leaves an entry.
        bus.Dispose();

        bus.Win();
        bus.MovesLeft(3, 12);
        Assert.Equal(["3 moves left in 12"], heard);
    }

    [Fact]
    public void Followers_of_quests_are_told_after_the_subscribers()
    {
        var bus = new QuestEventBus();
        bus.onQuestCompleted += _ => heard.Add("subscriber");
        bus.AddListener(new Follower(heard.Add));

        // Leaves no entry: neither the subscriber nor the follower takes it for the completion.
        // The quest may be null because no handler here reads it.
        bus.BeforeCompleteQuest(null!);
        bus.CompleteQuest(null!);
        Assert.Equal(["subscriber", "completed"], heard);
    }

    [Fact]
    public void Quest_data_subscribes_to_events_by_name()
    {
        // The bus type is known but no instance is registered yet, so this is logged and the
        // handler is not kept for later.
        EventReflection.Subscribe("SessionEventBus", "onWin", Count);
        Assert.Equal("Could not find existing instance of event bus named 'SessionEventBus'", Log[^1].Text);

        var bus = new SessionEventBus();
        Core.Register(bus);
        EventReflection.Subscribe("SessionEventBus", "onWin", Count);
        bus.Win();
        // This makes a new delegate, but delegates are equal when target and method are, so the
        // earlier subscription is found and the second win goes unheard.
        EventReflection.Unsubscribe("SessionEventBus", "onWin", Count);
        bus.Win();
        Assert.Equal(["counted"], heard);

        void Count() => heard.Add("counted");
    }

    [Theory]
    [InlineData("sessionEventBus", "onWin", "Could not find event bus named 'sessionEventBus'")]
    [InlineData("EventBus", "onWin", "Could not find event bus named 'EventBus'")]
    [InlineData("SessionEventBus", "onChipDestroy", "Could not find event 'onChipDestroy' in 'SessionEventBus'")]
    public void A_name_that_means_no_plain_event_is_an_error(string bus, string name, string error)
    {
        ExpectError(error);
        // With the bus registered, the errors can come only from the names. The first differs from
        // the class by nothing but the case of one letter.
        Core.Register(new SessionEventBus());
        EventReflection.Subscribe(bus, name, () => { });
        Assert.Equal((LogKind.Error, error), (Log[^1].Kind, Log[^1].Text));
    }

    [Fact]
    public void One_failing_subscriber_doesnt_keep_the_others_from_their_call()
    {
        ExpectError("spilt milk");
        Action<int>? subscribers = null;
        subscribers += value => heard.Add($"first {value}");
        subscribers += _ => throw new InvalidOperationException("spilt milk");
        subscribers += value => heard.Add($"last {value}");

        // Invoked directly, a multicast delegate stops at the first exception and "last 7" would
        // be lost. SafeInvoke goes on and logs the exception once.
        subscribers.SafeInvoke(7);
        Assert.Equal(["first 7", "last 7"], heard);
        Assert.Contains("spilt milk", Assert.Single(Log).Text);
    }

    [Fact]
    public void A_reactive_property_tells_every_value_and_late_subscribers_the_last_one()
    {
        var property = new ReactiveProperty<int>();
        property.ValueUpdated += value => heard.Add($"all {value}");
        property.ValueUpdatedSingleCall += value => heard.Add($"single {value}");
        property.SetValue(4);
        // The same value again reaches ValueUpdated but not ValueUpdatedSingleCall. Those who
        // subscribe afterwards are told 4 at once.
        property.SetValue(4);
        property.ValueUpdated += value => heard.Add($"late {value}");
        property.ValueUpdatedSingleCall += value => heard.Add($"late single {value}");
        property.Dispose();
        // After Dispose a new value is stored, but nobody hears of it.
        property.SetValue(5);

        Assert.Equal(["all 4", "single 4", "all 4", "late 4", "late single 4"], heard);
        Assert.Equal(5, property.Value);
    }

    [Fact]
    public void Who_wants_the_first_value_only_may_set_the_next()
    {
        var property = new ReactiveProperty<int>();
        // The handler sets the property from inside its own notification. If it were called for
        // the 2 as well, it would go on to 3 and never end.
        property.ValueUpdatedSingleCall += value => property.SetValue(value + 1);
        property.SetValue(1);
        Assert.Equal(2, property.Value);
    }
}
