namespace Purlpaws;

/// <summary>What a lost level takes with it, a win streak or golden fishes: a picture beside a few words.</summary>
public sealed class StakeTag : Component
{
    public const string Streak = "win/rosette", Fish = "board/chips/golden_fish";

    const float FlyTime = 0.7f, FoldTime = 0.5f;

    public required Drawable Picture { get; init; }
    public required TextProxy Text { get; init; }

    public bool IsShown { get => Node.Active; set => Node.Active = value; }

    static int FishCaught => Core.GetOrDefault<SessionAssistant>()?.totalFishCollected ?? 0;

    public void ShowStreak(int wins) => Text.Say("lose/streak", wins);

    /// <summary>Says that the streak is over, in the middle of the place that its picture has left.</summary>
    public void ShowLoss()
    {
        Picture.Node.Parent!.Active = false;
        Text.Say("lose/streak_over");
    }

    /// <param name="isAtRisk">Says that they are about to be lost.</param>
    public void ShowFishes(bool isAtRisk)
    {
        CountFishes(isAtRisk);
        Swim(isAtRisk);
    }

    /// <summary>Folds the words up before they say that the fishes are about to be lost, and unfolds the former ones.
    /// </summary>
    public void TurnFishes(bool isAtRisk)
    {
        Swim(isAtRisk);
        Tweens.Kill(Text.Node);
        if (isAtRisk)
        {
            FoldTo(0).Completed(() =>
            {
                CountFishes(areAtRisk: true);
                Text.Node.LocalScale = Vector2.One;
            });
            return;
        }
        CountFishes(areAtRisk: false);
        Text.Node.LocalScale = Vector2.UnitY;
        FoldTo(1);
    }

    public void ShowFishComing()
    {
        if (Picture is not Skeleton fish) return;
        fish.Play("appear");
        fish.Queue("idle", loop: true);
    }

    /// <summary>The picture drifts off like a lost balloon.</summary>
    public Tween FlyAway()
    {
        Picture.Node.TurnLocalTo(-40, FlyTime).On(Clock.Unscaled);
        Picture.Node.Rect!.SlideTo(new Vector2(160, 420), FlyTime).WithEase(Ease.InBack).On(Clock.Unscaled);
        return Picture.FadeTo(0, FlyTime).WithEase(Ease.InQuint).On(Clock.Unscaled);
    }

    void CountFishes(bool areAtRisk) => Text.Say(areAtRisk ? "lose/fishes_at_risk" : "lose/fishes", FishCaught);
    void Swim(bool isAtRisk) => (Picture as Skeleton)?.Play(isAtRisk ? "idle_quit" : "idle", loop: true);

    Tween FoldTo(float width) =>
        Text.Node.ScaleTo(new Vector2(width, 1), FoldTime).WithEase(Ease.InOutSine).On(Clock.Unscaled);

    /// <summary>Adds a tag, which is hidden at first.</summary>
    internal static StakeTag AddTo(IHasNode column, string name, string art)
    {
        var row = column.AddRow(name);
        row.Node.Active = false;
        var place = row.AddRect("Place", new(Theme.Sizes.Touch));
        return row.Node.Add(new StakeTag
        {
            Picture = art == Fish ? AddFish(place) : place.AddOrnament("Picture", art, new(Theme.Sizes.Touch)),
            Text = row.AddText("Text", "", Theme.Heading),
        });
    }

    static Skeleton AddFish(IHasNode place)
    {
        var fish = new Skeleton { Data = SkeletonData.Get("win/golden_fish"), Clock = Clock.Unscaled };
        return place.AddElement("Picture", default, fish).Scaled(Theme.Sizes.Touch / Art.Get(Fish).Size.Y);
    }
}
