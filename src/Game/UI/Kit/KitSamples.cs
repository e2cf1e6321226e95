/*
 * Lays out five sample popups that show the kit's controls in different states: buttons and
 * prices, numbers and times, tabs and switches, thumbnail strips, and a reward flight. Each sample
 * is a lambda, so nothing is built until it is run. Open turns a layout method into a template,
 * creates the popup from it and shows it. Explain, Fill and Fly then work on the live popup,
 * finding their targets by part name or type, so those names must match the layouts.
 */
using Purlpaws.Pooling;

namespace Purlpaws;

/// <summary>The parts of the kit in their states, a sheet for each family. The words are borrowed.</summary>
sealed class KitSamples : SampleSet
{
    const string Sheet = "Kit";

    static readonly string[] things =
        ["chips/red", "toy_bow", "chips/blue", "box_5", "chips/purple", "rainbow", "chips/yellow"];

    static Sprite Coin => Art.Get("ui/icon_coin");
    static Sprite Diamond => Art.Get("ui/icon_diamond");

    static Price Coins(int amount) => new(amount, PriceType.Coins);

    protected override Sample[] Samples =>
    [
        new(Sheet, "buttons", () => Open(Buttons)),
        new(Sheet, "numbers", () => Open(Numbers)),
        new(Sheet, "choices", () => Explain(Open(Choices))),
        new(Sheet, "thumbnails", () => Fill(Open(Thumbnails))),
        new(Sheet, "flight", () => Fly(Open(Reward))) { Seconds = 0.5 },
    ];

    /// <summary>
    /// The samples share one template name, so registering has to come right before Create.
    /// Closable gives each popup the cross that Explain points at, and fill runs before For, which
    /// finishes the window.
    /// </summary>
    static Node Open(Action<PopupWindow> fill)
    {
        Templates.Register(Sheet, () =>
        {
            var window = new PopupWindow(Sheet, "update/content/title") { Closable = true };
            fill(window);
            return window.For(new AnimatedUIBackable());
        });
        var popup = Create<AnimatedUIBackable>(Sheet);
        popup.Show();
        // Comes before the return because Motions.Fly measures its starting point when called, and
        // a panel still sliding in would give it a passing position.
        Play(0.5);
        return popup.Node;
    }

    static void Buttons(PopupWindow window)
    {
        window.AddMainButton("Alone", "pause/back", icon: "play");
        var row = window.AddRow("Pair", Theme.Space.Normal);
        row.AddPlainButton("Plain", "network/cancel");
        row.AddTextButton("Second", ButtonKind.Second, "knitting/timed/show");
        row.AddTextButton("Harmful", ButtonKind.Harm, "support/delete/confirm");
        row = window.AddRow("States", Theme.Space.Normal);
        row.AddMainButton("Disabled", "save/yes").Interactable = false;
        row.AddPlainButton("Badged", "pause/quit", icon: "quit").AddBadge().Show("!");

        row = window.AddRow("Icons", Theme.Space.Large);
        // Zip pairs kinds and icons by position and stops at the shorter list, so a kind beyond
        // the fourth would silently get no button. The badges are given 3, 120 or 0.
        foreach (var (kind, icon) in Enum.GetValues<ButtonKind>().Zip(["play", "gear", "replay", "back"]))
            row.AddIconButton(icon, kind, icon).AddBadge().Show(icon switch { "gear" => 3, "replay" => 120, _ => 0 });
        row.AddIconButton("lock", ButtonKind.Main, "lock").LooksDisabled = true;

        window.AddPriceButton("Worded", key: "update/app/confirm").Price.Init(Coins(1500));
        row = window.AddRow("Prices", Theme.Space.Normal);
        row.AddPriceButton("Reduced", ButtonKind.Second).Price.Init(Coins(1200), discount: 20);
        row.AddPriceButton("Diamonds", ButtonKind.Second).Price.Init(new Price(9, PriceType.Diamonds));
        window.Buttons.AddPriceButton("Free", ButtonKind.Second).Price.Init(Coins(0));
        var tooDear = window.Buttons.AddPriceButton("Too Dear");
        tooDear.Price.Init(Coins(25000));
        tooDear.Interactable = false;
    }

    static void Numbers(PopupWindow window)
    {
        var row = window.AddRow("Items", Theme.Space.Normal);
        // The index picks the picture and the value is the count: "chips/red" gets null, "toy_bow"
        // 1, "chips/blue" 25 and "box_5" 12000.
        foreach (var (index, count) in new int?[] { null, 1, 25, 12000 }.Index())
            row.AddItem("Item").Show(Thing(index), count);

        Helpers.CreateInstance<BaseTimer>(BaseTimer.RESOURCE_NAME, window.Node)?.UpdateCounters(new(2, 3, 30, 0));
        row = window.AddRow("Times", Theme.Space.Large);
        row.AddCountdown("Hours").UpdateCounters(TimeSpan.FromMinutes(185));
        row.AddCountdown("Over").UpdateCounters(TimeSpan.Zero);

        // Empty, barely begun (1 of 40 is 2.5%) and 60% full; the bar in the row below is
        // complete.
        foreach (int done in (int[])[0, 1, 24]) window.AddProgressBar("Bar").Show(done, 40);
        row = window.AddRow("Goal").FullWidth();
        row.AddProgressBar("Full").Show(40, 40);
        row.AddItem("Prize", 180).Show(Diamond, 3);
    }

    static void Choices(PopupWindow window)
    {
        window.AddTabs("Two", "save/local_game", "save/online_game");
        var tabs = window.AddTabs("Three", "save/level", "save/new_game", "save/online_game");
        tabs.SetSilently(1);
        tabs.Buttons[2].AddBadge().Show(2);

        var card = window.AddCard("Switches");
        AddSetting("music_on", "save/local_game").SetSilently(true);
        AddSetting("sound_on", "save/online_game");
        AddSetting("cloud", "save/new_game").Interactable = false;

        // Captures the card above, so it can be called only once that is assigned. The key names
        // the row as well as giving its words.
        SlideSwitch AddSetting(string icon, string key)
        {
            var row = card.AddRow(key).FullWidth();
            row.AddIcon("Icon", icon, 110);
            row.AddPhrase("Text", key, Theme.Text);
            row.AddGap();
            return row.AddSwitch("Switch");
        }
    }

    static void Explain(Node popup) => Tooltip.Show(popup.Part<Button>("Close"), "network/no_connection");

    static void Thumbnails(PopupWindow window)
    {
        window.AddNameField("Name", letters: 10, window.Backdrop).SetupText("Marmalade");
        for (int i = 0; i < 3; i++) window.AddThumbCarousel("Strip", Theme.Sizes.BodyWidth);
    }

    static void Fill(Node popup)
    {
        // One entry per strip that Thumbnails adds; a fourth strip would run past the end of this
        // array.
        Func<CarouselItemView>?[] kinds = [null, PoolManager.GetCatCarouselItem, PoolManager.GetLocationCarouselItem];
        foreach (var (row, strip) in popup.GetAllBelow<ThumbCarousel>().Index())
        {
            List<Thumb> thumbs = [.. Enumerable.Range(0, 6).Select(static i => new Thumb(() => Thing(i)))];
            thumbs[1].VisualStyle = ThumbVisualStyle.Locked;
            // Inserted after the locking, so the locked thumb stays at 1 and the later ones move
            // up by one, making seven. The strips are therefore handed thumbs 0, 3 and 6, which
            // show things 0, 2 and 5.
            thumbs.Insert(2, new Thumb());
            strip.Setup(thumbs, 1, 1, [thumbs[3 * row]], kinds[row]);
            strip.Appear(Theme.Motion.Quick);
        }
    }

    static void Reward(PopupWindow window)
    {
        window.AddTag("Coins", "coin");
        window.AddStillLife("Picture", "board/box_5");
        window.AddItem("Prize").Show(Coin, 100);
        window.Buttons.AddMainButton("Take", "network/ok");
    }

    static void Fly(Node popup) =>
        Motions.Fly(Coin, from: popup.Part<ItemTile>("Prize"), to: popup.Part<Stack>("Coins"), pieces: 7);

    /// <summary>
    /// Wraps round the list, so index 7 gives "chips/red" again; a negative index would throw.
    /// </summary>
    static Sprite Thing(int index) => Art.Get($"board/{things[index % things.Length]}");
}
