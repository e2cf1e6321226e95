namespace Purlpaws;

/// <summary>
/// Asks whether the game is to be closed. Its opener acts on the answer, and hides it. Nothing opens it today.
/// </summary>
public sealed class QuitGameUI : AnimatedUIBackable
{
    public const string TemplatePath = nameof(QuitGameUI);

    public Action? onCrossClick, onQuitClick;

    public required Button quitButton { get; init; }

    /// <summary>Does what the cross does, and says so.</summary>
    public required Button StayButton { get; init; }

    public override void Back() => onCrossClick?.Invoke();

    internal static void Register() => Templates.Register(TemplatePath, static () =>
    {
        var window = new PopupWindow(TemplatePath, "quit_game/title") { Closable = true };
        window.AddPet(PetMood.Calm);
        window.AddPhrase("Text", "quit_game/text", Theme.Text);
        return window.For(new QuitGameUI
        {
            quitButton = window.Buttons.AddPlainButton("Quit", "quit_game/quit"),
            StayButton = window.Buttons.AddMainButton("Stay", "quit_daily/stay"),
        });
    });

    protected override void OnCreate()
    {
        base.OnCreate();
        quitButton.Clicked += () => onQuitClick?.Invoke();
        StayButton.Clicked += Back;
    }
}

/// <summary>
/// Asks whether the player leaves or stays. Its opener acts on the answer, and hides it. Nothing opens it today.
/// </summary>
public sealed class DailyQuitPopup : AnimatedUIBackable
{
    int _defaultOrder;

    public event Action? onBackClicked, onLeaveButtonClick, onStayButtonClick;

    public required Button _leaveButton { get; init; }
    public required Button _stayButton { get; init; }

    /// <summary>The opener's bar, which is drawn with the popup while that shows.</summary>
    public CoinView? _coinView { get; set; }

    public override void Back() => onBackClicked.SafeInvoke();

    /// <summary>The order that the bar gets back.</summary>
    public void SetDefaultOrder(int order) => _defaultOrder = order;

    public void SetCoinViewOrder(int order) => _coinView.Alive()?.canvas.SortingOrder = order;

    public override void Show(Action? cb = null, params object?[] args)
    {
        base.Show(cb, args);
        SetCoinViewOrder(canvas!.SortingOrder);
    }

    public override void Hide(Action? cb = null, params object?[] args)
    {
        base.Hide(cb, args);
        SetCoinViewOrder(_defaultOrder);
    }

    internal static void Register() => Templates.Register(Footprint.DailyQuitPopup, static () =>
    {
        var window = new PopupWindow(Footprint.DailyQuitPopup, "quit_daily/title");
        window.AddPet(PetMood.Worried);
        window.AddPhrase("Text", "quit_daily/text", Theme.Text);
        return window.For(new DailyQuitPopup
        {
            _leaveButton = window.Buttons.AddPlainButton("Leave", "quit_daily/leave"),
            _stayButton = window.Buttons.AddMainButton("Stay", "quit_daily/stay"),
        });
    });

    protected override void OnCreate()
    {
        base.OnCreate();
        _leaveButton.Clicked += () => onLeaveButtonClick.SafeInvoke();
        _stayButton.Clicked += () => onStayButtonClick.SafeInvoke();
    }
}
