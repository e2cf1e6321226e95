/*
 * Checks how the views of items are loaded, shared, copied and given back, both by direct requests
 * through ItemViewSettings and by the queue of ItemViewLoader that serves the cells of a screen.
 * The constructor loads the host's catalog and then registers near and far views with an item for
 * each. Answers from the queue collect in one list, and Assets.Held shows whether the references
 * match the views that were really handed out.
 */
using Purlpaws.DLC;

namespace Purlpaws.Tests.Content;

/// <summary>Views "near0" to "near3" are on this machine; "far0" to "far3" lie in a bundle on the host.</summary>
public sealed class ItemViewTests : HostedContentTest
{
    readonly List<string> answers = new();
    readonly ItemDB items;

    public ItemViewTests()
    {
        PublishBundles(["far"]);
        UseHost();
        Resolver.SetInternalIdTransform();
        Assets.Initialize("*REMOTE_CATALOG_PATH*/catalog_1.json").Forget();
        var update = Assets.UpdateCatalogs(["MainCatalog"]);
        PlayUntil(() => update.IsDone);
        items = new Node("Items").Add(new ItemDB());
        for (int i = 0; i < 4; i++)
        {
            AddItem($"near{i}");
            // The label ties the view to the bundle on the host, so it cannot load until that
            // bundle has been fetched.
            AddItem($"far{i}", "far");
        }
    }

    [Fact]
    public void A_view_is_shared_or_copied_and_each_answer_holds_one_reference()
    {
        var shared = Finished(ItemViewSettings.GetItemViewAsync("item near0", forceInstantiate: false));
        Assert.Same(shared, Finished(ItemViewSettings.GetItemViewAsync("item near0", default, false)));
        var copy = Finished(ItemViewSettings.GetItemViewAsync("item near0", forceInstantiate: true));
        // A shared view is no node in the scene, so the copy is the single one found.
        Assert.Same(copy, Nodes.All<ItemView>().Single());
        Assert.NotSame(shared, copy);

        var cancelled = new CancellationToken(canceled: true);
        // A cancelled request gives null and no exception, and must not keep a reference.
        Assert.Null(Finished(ItemViewSettings.GetItemViewAsync("item near0", cancelled, forceInstantiate: true)));
        Assert.Null(Finished(ItemViewSettings.GetItemViewAsync("item near1", cancelled, forceInstantiate: false)));

        // Three references: two for the shared view and one for the copy. The two cancelled
        // requests add none, and "near1" never shows up.
        for (int held = 3; held > 0; held--)
        {
            Assert.Equal(["near0"], Assets.Held);
            items.UnloadAsset("item near0");
        }
        Assert.Empty(Assets.Held);
    }

    [Fact]
    public void A_picture_comes_from_the_first_part_that_is_meant_for_the_place()
    {
        ExpectError("Can't find item with given guid: lost");
        // The view has two parts for this mode, coin before heart, and the first one wins.
        Assert.Same(Art.Get("ui/icon_coin"),
            Finished(ItemViewSettings.GetItemViewSprite("item near0", EItemPartViewMode.UIView)));
        Assert.Null(Finished(ItemViewSettings.GetItemViewSprite("item near0", EItemPartViewMode.MapView)));
        Assert.True(ItemViewSettings.GetItemViewSprite("lost", EItemPartViewMode.UIView).IsFaulted);
    }

    [Fact]
    public void The_routine_calls_back_later_and_leaves_nothing_held()
    {
        ItemView? got = null;
        items.StartRoutine(ItemViewSettings.GetItemViewCor("item near0", view => got = view, forceInstantiate: true));
        // The callback must not run inside the call that starts the routine.
        Assert.Null(got);
        Play(0.1);
        Assert.Same(got, Nodes.All<ItemView>().Single());
        // The copy lives on although the reference to its asset has been given back.
        Assert.Empty(Assets.Held);
    }

    [Fact]
    public void Downloaded_views_start_five_frames_apart_and_go_with_the_screen()
    {
        var frames = new List<long>();
        for (int i = 0; i < 4; i++)
            ItemViewLoader.LoadItemView($"near{i}", _ => frames.Add(Time.Frame), null, false, false, "", default, []);
        Play(1);
        // Spreading the starts keeps a screen full of cells from building its views in a single
        // frame.
        Assert.Equal([0, 5, 10, 15], frames.Select(frame => frame - frames[0]));
        Assert.Equal(4, Assets.Held.Count());

        // Without arguments this drops all loads and gives back what they hold.
        ItemViewLoader.StopLoading();
        Assert.Empty(Assets.Held);
    }

    [Fact]
    public void A_cell_that_never_got_its_view_takes_none_from_another()
    {
        Ask("near0", "shown");
        // "shown" has its view before the others ask, so it is the one that could be robbed.
        Play(0.2);
        using var scrolledAway = new CancellationTokenSource();
        Ask("near0", "cancelled", token: scrolledAway.Token);
        Ask("near0", "later");
        Ask("near0", "stopped");
        scrolledAway.Cancel();
        ItemViewLoader.StopLoading("near0", "stopped");
        Play(0.5);
        // This cell was cancelled before its answer and owns no reference. Taking one off here
        // would free the view that "shown" still displays.
        ItemViewLoader.StopLoading("near0", "cancelled");
        ItemViewLoader.StopLoading("near0", "later");
        Assert.Equal(["shown", "later"], answers);
        Assert.Equal(["near0"], Assets.Held);

        ItemViewLoader.StopLoading("near0", "shown");
        Assert.Empty(Assets.Held);
    }

    [Fact]
    public void Views_that_wait_for_their_download_are_answered_once_unless_stopped_or_repeated()
    {
        Ask("far0", "repeated", answer: "first");
        // The same view and piece again: the newer request replaces the waiting one, so "first" is
        // never answered.
        Ask("far0", "repeated", answer: "second");
        Ask("far1", "stopped");
        Ask("far2", "kept");
        ItemViewLoader.StopLoading("far1", "stopped");
        // Waiting cells do not start the download themselves.
        Play(3);
        Assert.Empty(answers);

        // Another load brings the bundle, and with it the views that lie in it.
        Finished(AddressableHelper.GetResourceAsync<string>(new("new/far.txt")));
        Play(3);
        Assert.Equal(["kept", "second"], answers.Order());
        Assert.Equal(2, Nodes.All<ItemView>().Count());
        ItemViewLoader.StopLoading();
        // The text remains because the direct load holds it; the views are all given back.
        Assert.Equal(["new/far.txt"], Assets.Held);
    }

    [Fact]
    public void A_view_that_is_not_there_fails_and_holds_nobody_up()
    {
        ExpectError("The item view lost cannot be loaded");
        // Each failed request is answered, and the good one behind them still gets its turn.
        for (int i = 0; i < 3; i++) Ask("lost", "lost");
        Ask("near0", "found");
        Play(1);
        Assert.Equal(["failure", "failure", "failure", "found"], answers);
    }

    /// <summary>
    /// The piece stands for the cell that asks and is half of the key for StopLoading; it is also
    /// the logged answer unless another is given.
    /// </summary>
    void Ask(string view, string piece, string? answer = null, CancellationToken token = default) =>
        ItemViewLoader.LoadItemView(view, _ => answers.Add(answer ?? piece), _ => answers.Add("failure"),
            forceInstantiate: true, false, piece, token, ItemViewLoader.WardrobeDomains);

    T Finished<T>(Task<T> task)
    {
        PlayUntil(() => task.IsCompleted);
        return task.Result;
    }

    void AddItem(string view, params string[] labels)
    {
        items.Add(new ItemAsset { item = new Item { guid = $"item {view}", viewGuid = view } });
        Assets.Offer(view, () => new Template(view, BuildView), labels);
    }

    static Node BuildView()
    {
        var view = new Node("View");
        // The order matters: the picture test expects the coin because it is added first.
        foreach (string art in new[] { "ui/icon_coin", "ui/icon_heart" })
            ItemPartView.Add(view, "Part", EItemPartViewMode.UIView, Art.Get(art));
        return view.Add(new ItemView()).Node;
    }
}
