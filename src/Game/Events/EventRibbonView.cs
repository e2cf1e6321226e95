namespace Purlpaws;

/// <summary>The way to a timed event from a screen's edge: its title, its time left, a badge for a reward.</summary>
// TODO(events): SetTitle, SetAnnounce and the ribbons that only the map has
public class EventRibbonView : Component
{
    static readonly LocalizedString _timerFinishedText = new() { localizationKey = "ui/fw_timer/finished_label" };

    bool _showFinishTextOnExpire = true;

    public event Action? OnRibbonClick;

    public required Button _button { get; init; }
    public required Badge _badge { get; init; }
    public required BaseTimer _timerInstance { get; init; }

    /// <param name="endTime">Null for an event that is over.</param>
    public void SetRibbonVisible(bool isVisible, DateTime? endTime,
        BaseTimer.TimerTimeType timeType = BaseTimer.TimerTimeType.Now, bool showFinishTextOnExpire = true)
    {
        _showFinishTextOnExpire = showFinishTextOnExpire;
        Node.Active = isVisible;
        if (!isVisible) return;
        if (endTime is { } end) _timerInstance.Setup(end, type: timeType);
        else ShowFinished();
    }

    public void ShowBadge() => _badge.Show("!");
    public void HideBadge() => _badge.Show("");

    /// <summary>Hidden until <see cref="SetRibbonVisible"/>.</summary>
    internal static EventRibbonView Add(IHasNode parent, string name, string title, string icon)
    {
        var tile = parent.AddButton(name, Art.Get("ui/tile"), new(440, 220));
        tile.Node.Active = false;
        tile.AddIcon("Icon", icon, 104).At(-136, 44);
        tile.AddPhrase("Title", title, Theme.Tab with { Size = 44 }, new(270, 110)).At(56, 44);
        var timer = tile.AddCountdown("Time").At(0, -52);
        timer.Node.LocalScale = new Vector2(0.76f);
        return tile.Node.Add(new EventRibbonView
        {
            _button = tile,
            _timerInstance = timer,
            _badge = tile.AddBadge(),
        });
    }

    protected override void OnCreate()
    {
        _button.Clicked += () => OnRibbonClick?.Invoke();
        _timerInstance.OnTimeExpired += ShowFinished;
    }

    void ShowFinished()
    {
        if (_showFinishTextOnExpire) _timerInstance.Setup(_timerFinishedText.value);
    }
}
