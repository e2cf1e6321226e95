using System.Collections;

namespace Purlpaws;

/// <summary>
/// The popup of the daily gift: five balls, one of them coloured for each day in a row. It knows nothing of rewards;
/// the <see cref="DailyRewardController"/> says what comes out of a ball, and when all is over.
/// </summary>
public sealed partial class DailyRewardUI : BaseUI, IBackable
{
    public const string Address = "ui-daily-reward";

    const float fadeInDuration = 0.75f, BallInterval = 0.1f, ClosingPause = 1, FlightTime = 0.5f;
    const string _disabledColor = "grey";
    const int PrizeOrder = 60;
    const float OpenableScale = 1.15f;

    static readonly string[] _ballIdleAnims = ["idle_1", "idle_2", "idle_3"];

    /// <summary>The shown prizes, in the order in which they came out.</summary>
    readonly List<Node> _items = [];

    int _dayID = 1, openable = 1;

    /// <summary>One ball, the button on it, and the day that it stands for.</summary>
    public sealed record Ball(Skeleton Figure, DailyRewardItemButton Button, TextProxy Day);

    public event Action? onBackClicked, onCollectAllClicked, onPrizeOpened;
    public event Action<int>? onCollectClicked;

    public required IReadOnlyList<Ball> _prizes { get; init; }
    public required Node itemsParent { get; init; }
    public required Node _itemsFlyEndPoint { get; init; }
    public required Panel Paper { get; init; }
    public required GiftCat Cat { get; init; }
    public required Skeleton _raysGraphic { get; init; }
    public required TextProxy dayText { get; init; }
    public required TextProxy prizeDescriptionText { get; init; }
    public required Button _collectAllButton { get; init; }
    public required CanvasGroup _collectAllButtonCanvas { get; init; }
    public required Particles _complitionParticles { get; init; }
    public required CanvasGroup[] fadeGroups { get; init; }

    public bool CanCollectAll => _collectAllButton.Interactable;

    // There is no way out without the prizes: going back takes them all.
    public bool CanBack => true;
    public bool CanBackMore => true;

    public static Task<Template?> PreloadCat(CancellationToken token) => GiftCat.Load(token);
    public void SetupCat(Template? cat) => Cat.Setup(cat);

    public void Back() => onBackClicked.SafeInvoke();

    /// <param name="prizes">How many balls can be opened.</param>
    public void SetDay(int day, int prizes) => (_dayID, openable) = (day, prizes);

    public int GetNextFreeButtonIndex() => _prizes.ToList().FindIndex(static ball => ball.Button.Interactable);

    public void SetAllActiveCollectButtonsInteractable(bool state)
    {
        foreach (var ball in _prizes.Take(openable)) ball.Button.Interactable = state;
    }

    public void DisableAndHideCollectAllButton()
    {
        if (!CanCollectAll) return;
        _collectAllButton.Interactable = false;
        // The paper closes when the button has gone, or the button would lie on the text above it.
        _collectAllButtonCanvas.FadeTo(0, fadeInDuration).Completed(Paper.CloseButtonsGap);
    }

    /// <summary>Opens the ball with that index, which has this item in it.</summary>
    public void Collect(Item item, int amount, int index)
    {
        if (index < 0) return;
        _prizes[index].Button.Interactable = false;
        StartRoutine(OpenBall(_prizes[index].Figure, item, amount));
    }

    protected override void OnShow(Action? cb, object?[] args)
    {
        SetupPrizes();
        StartRoutine(Appear());
        Cat.Appear();
        _collectAllButton.Clicked += () => onCollectAllClicked.SafeInvoke();
        dayText.Say("daily_gift/day", _dayID);
        prizeDescriptionText.Say("daily_gift/tomorrow", Math.Clamp(_dayID + 1, 2, _prizes.Count));

        base.OnShow(cb, args);
        AudioAssistant.Shot("daily_popup_appear");
    }

    protected override void OnHide(Action? cb, object?[] args) => StartRoutine(Close(() => base.OnHide(cb, args)));

    static string AnyOf(string[] clips) => clips[RandomSource.Shared.Range(0, clips.Length)];

    static void Idle(Skeleton ball) => ball.Play(AnyOf(_ballIdleAnims))?.Completed += _ => Idle(ball);

    void SetupPrizes()
    {
        foreach (var (index, (figure, button, day)) in _prizes.Index())
        {
            SetPrizeColour(figure, index < openable ? PrizeColours[index % PrizeColours.Length] : _disabledColor);
            (figure.Node.Active, button.Interactable) = (false, false);
            button.onPointerEnter += _ => onCollectClicked.SafeInvoke(index);
            day.Say("daily_gift/day", index + 1);
            // A ball that can be opened needs no date, and takes its room.
            day.Node.Active = index >= openable;
            if (index < openable) figure.At(0, -20).Scaled(OpenableScale);
        }
    }

    IEnumerator Appear()
    {
        (_collectAllButton.Interactable, _collectAllButtonCanvas.Alpha) = (false, 0);
        _raysGraphic.Play("rays_appear")?.Completed += _ => _raysGraphic.Play("rays_idle", loop: true);
        foreach (var group in fadeGroups) group.Alpha = 0;
        Fade(1);
        foreach (var (index, (figure, _, _)) in _prizes.Index())
        {
            figure.Node.Active = true;
            figure.Play("appear")?.Completed += _ =>
            {
                if (index < openable) Idle(figure);
                else figure.Play("static");
            };
            yield return Wait.Seconds(BallInterval);
        }
        yield return Wait.Seconds(fadeInDuration);
        SetAllActiveCollectButtonsInteractable(true);
        _collectAllButton.Interactable = true;
        _collectAllButtonCanvas.FadeTo(1, fadeInDuration);
    }

    IEnumerator OpenBall(Skeleton ball, Item item, int amount)
    {
        var prize = itemsParent.AddRect("Prize").Scaled(0).Node;
        _items.Add(prize);
        prize.AddText("Amount", "", Theme.Number with { Size = 64 }, new(200, 90)).At(0, -130)
            .Say("daily_gift/amount", amount);
        // The ball opens without a picture too: the popup waits for all of them.
        yield return ShowPrize(item, prize);

        ball.ClearAll();
        ball.ToSetupPose();
        Cat.React();
        var opening = ball.Play(GetBallOpenAnimationName());
        prize.Add(new BoneFollower { Skeleton = ball, Bone = "prize", ScaleFactor = 0.5f });
        Helpers.CreateInstance(SpecialPackPopupUI.BuyEffect, ball.Node);
        yield return opening;
        onPrizeOpened.SafeInvoke();
    }

    async Task ShowPrize(Item item, Node place)
    {
        const float size = 190;
        if (await ItemLease.Load(item, DestroyToken) is not { } view) return;
        SetupPrizeItem(item, view, PrizeOrder);
        var bounds = view.Bounds;
        view.Node.SetParent(place, keepWorld: false);
        view.SetScaleOffset(size / Math.Max(1, Math.Max(bounds.Width, bounds.Height)));
    }

    IEnumerator Close(Action done)
    {
        DisableAndHideCollectAllButton();
        yield return Wait.Seconds(ClosingPause);
        _complitionParticles.Play();
        AudioAssistant.Shot("Confetti");
        yield return Wait.Seconds(ClosingPause);

        Cat.Finish();
        _raysGraphic.Play("rays_disappear");
        var fading = Fade(0);
        foreach (var ball in _prizes.Skip(openable)) ball.Figure.Play("disappear");
        Tween? last = null;
        foreach (var prize in Enumerable.Reverse(_items))
        {
            prize.Get<BoneFollower>()?.Destroy();
            last = prize.MoveTo(_itemsFlyEndPoint.Position, FlightTime).WithEase(Ease.InBack);
            yield return Wait.Seconds(BallInterval);
        }
        yield return last;
        // Up to three prizes are gone sooner than the popup has faded.
        yield return fading;
        done();
    }

    Tween? Fade(float alpha)
    {
        Tween? last = null;
        foreach (var group in fadeGroups) last = group.FadeTo(alpha, fadeInDuration).WithEase(Ease.Linear);
        return last;
    }
}

/// <summary>A ball opens when it is pressed, or a held pointer slides onto it: not for a passing mouse.</summary>
public sealed class DailyRewardItemButton : Button
{
    public event Action<DailyRewardItemButton>? onPointerEnter;

    public override void OnPointerEnter(PointerEvent pointer)
    {
        if (Input.Held) Tell();
        base.OnPointerEnter(pointer);
    }

    public override void OnPointerDown(PointerEvent pointer)
    {
        Tell();
        base.OnPointerDown(pointer);
    }

    void Tell()
    {
        if (Interactable) onPointerEnter.SafeInvoke(this);
    }
}
