/*
 * Lets the download of the second world fail and then succeed, and follows what the zeppelin and
 * the popup tell the player. The steps build on each other: the server cuts the bundle until the
 * mishap is lifted, and only then can a retry bring the zeppelin from missing through downloading
 * to available.
 */
using Purlpaws.Tests.Content;
using Purlpaws.Tests.Services;
using static Purlpaws.Tools.MapVisit;
using State = Purlpaws.ZeppelinController.State;

namespace Purlpaws.Tests.Maps;

public class WorldDownloadTests : HostedContentTest
{
    static Map TheMap => Core.Get<Map>()!;

    [Fact]
    public void The_next_world_is_fetched_near_the_end_and_its_zeppelin_tells_of_a_failure()
    {
        LeaveWorldsToTheHost();
        PublishBundles("world_2");
        // Only this bundle is cut off, so the game's other downloads go through.
        Server.Mishaps = static call => call.Address.EndsWith("world_2.bundle") ? Mishap.Cut : Mishap.None;
        var stage = StartGame();
        UseHost();
        PlayUntil(static () => Core.GetOrDefault<DLC.Resolver>() is { IsDownloadRequiredContent: true });
        stage.SkipToMap();
        ArriveAt(20);
        Assert.Equal(0, Told("PreloadWorld: 2"));

        // The player's level lies in a world that isn't there, so the top of the last one is shown.
        ArriveAt(41);
        Assert.Equal(1, TheMap.CurrentWorld!.index);
        var zeppelin = TheMap.GetInitedZeppelinButton(WorldType.Next)!;
        PlayUntil(() => Resolver.IsWorldRetryPending && zeppelin.state == State.Missing);
        // A failure in the background shows on the zeppelin alone; the popup needs a tap.
        Assert.Null(Nodes.First<NoConnectionPopup>());

        TheMap.OnMoveToNextWorld(zeppelin);
        Play(1.5);
        Assert.NotNull(Nodes.First<NoConnectionPopup>());

        // Whoever leaves the map meanwhile finds it as it was before the tap.
        ArriveAt(41);
        Assert.Null(Nodes.First<NoConnectionPopup>());
        zeppelin = TheMap.GetInitedZeppelinButton(WorldType.Next)!;
        TheMap.OnMoveToNextWorld(zeppelin);
        Play(1.5);
        // The mishap has to be lifted before the tap, or the retry would be cut off too.
        Server.Mishaps = static _ => Mishap.None;
        Tap(Nodes.First<NoConnectionPopup>()!.retryButton);
        Assert.Equal(State.Downloading, zeppelin.state);
        PlayUntil(() => zeppelin.state == State.Available);

        TheMap.OnMoveToNextWorld(zeppelin);
        StepUntil(static () => TheMap is { acceptInput: true, CurrentWorld.index: 2 });
    }
}
