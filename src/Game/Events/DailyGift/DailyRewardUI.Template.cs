/*
 * Builds the daily gift popup in code and registers the recipe under its Address, which has to
 * happen before the controller asks for an instance. The recipe lays out the backdrop, the panel
 * with the pet and the tray of balls, then hands these parts to a DailyRewardUI, whose required
 * members tie the layout to its behaviour. DailyRewardDayUI is a separate component that takes no
 * part in this layout.
 */
namespace Purlpaws;

public sealed partial class DailyRewardUI
{
    const float BallPitch = 236;

    internal static void Register() => Templates.Register(Address, static () =>
    {
        var screen = Kit.NewScreen(Address);
        var all = screen.AddRect("All").Fill();
        all.AddCover("Backdrop").Color = PrizeBackdrop.Plum;
        var rays = all.AddPrizeLight().At(0, 380);

        var panel = all.AddPanel("Panel", "daily_gift/title");
        panel.Frame.AddSpeaker(panel.Frame).Pinned(Anchor.TopLeft, 34, -30);
        panel.Frame.At(0, -240).Width = 1400;
        var pet = panel.Frame.AddRect("Pet").Pinned(Anchor.Top).Scaled(1.2f).Node;
        // Moved before its siblings so that the pet lies behind the panel's other parts.
        pet.MoveFirst();
        // Empty here, as is Tomorrow below: OnShow fills in both once the day is known.
        var day = panel.AddText("Day", "", Theme.Heading with { Size = 84 });
        var tray = panel.AddInset("Tray", new(0, 380)).FullWidth();
        var tomorrow = panel.AddText("Tomorrow", "", Theme.Text);
        var collect = panel.Buttons.AddMainButton("Collect", "daily_gift/collect");
        // The controller plays UIButton itself, also when back collects the prizes. With the
        // button's own sound left on, a click would be heard twice.
        collect.Node.Get<ButtonClickSound>()!.Enabled = false;

        // There are as many balls as the controller can give prizes, so no prize lacks one. Items,
        // Away and Confetti hang from the screen and not from All, whose CanvasGroup fades at the
        // end: the prizes fly off during that fade and would pale with it.
        return screen.Node.Add(new DailyRewardUI
        {
            _prizes =
                [.. Enumerable.Range(0, DailyRewardController.MaxRewardsAmount).Select(day => AddBall(tray, day))],
            itemsParent = screen.AddRect("Items").Node,
            _itemsFlyEndPoint = screen.AddRect("Away").At(Anchor.Bottom, 0, -300).Node,
            _raysGraphic = rays,
            Paper = panel,
            Cat = pet.Add(new GiftCat()),
            dayText = day,
            prizeDescriptionText = tomorrow,
            _collectAllButton = collect,
            _collectAllButtonCanvas = collect.Node.Add(new CanvasGroup()),
            _complitionParticles = screen.AddRect("Confetti").Node.Add(new Particles(new()
            {
                Bursts = [new(0, 70)],
                Sprites = ["board/fx/confetti", "board/fx/thread", "board/fx/star"],
                Color = StartColor.AnyOf(
                    Theme.Colors.Reward, Theme.Colors.Lilac, Theme.Colors.Mint, Theme.Colors.Blush),
                Direction = (30, 150),
                Speed = (900, 2400),
                Drag = 1.6f,
                Gravity = new Vector2(0, -1200),
                Lifetime = (1.2f, 1.7f),
                Size = (50, 90),
                Spin = (-360, 360),
            })
            { PlaysByItself = false }),
            fadeGroups = [all.Node.Add(new CanvasGroup())],
        }).Node;
    });

    static Ball AddBall(IHasNode tray, int index)
    {
        // Centres the row on zero: with five balls, index 0 lies at -472, index 2 at 0 and index 4
        // at 472. Dividing by 2f keeps an even number of balls centred too.
        float x = (index - (DailyRewardController.MaxRewardsAmount - 1) / 2f) * BallPitch;
        // A little narrower than the pitch, which leaves a gap between the touch areas of
        // neighbours.
        var place = tray.AddElement($"Ball {index + 1}", new(BallPitch - Theme.Space.Small), new TouchArea()).At(x, 40)
            .Mirrored();
        // The figure gets a node below the button's, so it can be hidden, moved and enlarged
        // without changing the touch area.
        return new Ball(
            place.AddRect("Figure").Node.Add(new Skeleton { Data = SkeletonData.Get(BallSkeleton) }),
            place.Node.Add(new DailyRewardItemButton { Look = ControlLook.None }),
            tray.AddText("Label", "", Theme.Tab with { Color = Theme.Colors.Faded }, new(BallPitch, 80)).At(x, -120)
                .Mirrored());
    }
}

/// <summary>
/// The label of one day, with a tally of pins: bright for a day that has come, pale for one ahead. No screen has it
/// today.
/// </summary>
public sealed class DailyRewardDayUI : Component
{
    public enum Mode { Normal = 0, Future = 1 }

    public required TextProxy textDay { get; init; }
    public required IReadOnlyList<Image> sticks { get; init; }
    public required Sprite stickNormal { get; init; }
    public required Sprite stickFuture { get; init; }

    /// <summary>
    /// dayIdx counts from zero and is the last stick shown: 0 shows one, 2 shows three, and -1
    /// none. The mode changes the colour and the sprite but not the tally, and day goes into the
    /// text alone, so the caller has to keep the two in step.
    /// </summary>
    public void SetDay(int day, int dayIdx, Mode mode)
    {
        textDay.Say("daily_gift/day", day);
        textDay.color = mode == Mode.Future ? Theme.Colors.Faded : Theme.Colors.Ink;
        foreach (var (index, stick) in sticks.Index())
            (stick.Sprite, stick.Node.Active) = (mode == Mode.Future ? stickFuture : stickNormal, index <= dayIdx);
    }
}
