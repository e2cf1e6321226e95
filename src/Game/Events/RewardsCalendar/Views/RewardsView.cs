/*
 * Lays out the days on a grid, with a tile for the contents and a box in front of it for each day.
 * Add builds the nodes, and OnCreate then indexes boxes and tiles by day and hands both maps to
 * the animator. After that, Setup stores the state, Init fills the boxes from its model and leaves
 * the days hidden, and Show reveals them. The view and the animator work on the same box objects,
 * so a change by either shows in both.
 */
using Purlpaws.RewardsCalendar.Animations;
using Purlpaws.RewardsCalendar.Models;

namespace Purlpaws.RewardsCalendar.Views;

/// <summary>The board of the calendar: a place for each day, with its box or with what came out of it.</summary>
public sealed class RewardsView : Component
{
    /// <summary>The last one takes two places.</summary>
    public const int Days = 14;

    /// <summary>
    /// Fifteen places: thirteen single days and a last one of double width fill them exactly.
    /// </summary>
    const int Columns = 5, Rows = 3;

    static readonly Vector2 pitch = new(256, 300);
    static readonly TextStyle missed = Theme.Heading with { Color = Theme.Colors.Faded.WithAlpha(0.5f) };

    /// <summary>
    /// Empty until OnCreate has run; an Init before that would find no box and just warn for each
    /// reward.
    /// </summary>
    Dictionary<int, RewardView> _rewardViewsDict = [];
    RewardsCalendarState? _state;

    public required Node _rewardViewsParent { get; init; }
    public required RewardsCalendarAnimator _rewardsAnimator { get; init; }

    public void Setup(RewardsCalendarState? state) => _rewardsAnimator.UpdateState(_state = state);

    /// <summary>
    /// Needs a Setup with a model first; without one it logs an error and changes nothing.
    /// </summary>
    public void Init()
    {
        if (_state?.model is not { } model)
        {
            GameLogger.Error("Can't init {0}. Model is null", nameof(RewardsView));
            return;
        }
        foreach (var reward in model.rewards)
        {
            // A reward whose id has no box, such as 15, is logged and passed over, and the rest
            // are still filled.
            var view = _rewardViewsDict.GetValueOrDefault(reward.id);
            if (view == null) GameLogger.Warn("Unable to find rewardView with id {0}. Skipping", reward.id);
            view?.SetData(reward);
            view?.Node.Active = true;
        }
        _rewardsAnimator.UpdateRewardsVisibility();
        _rewardViewsParent.Active = false;
    }

    /// <summary>
    /// Unlike Init, this neither refills the boxes nor hides the days, so it suits a board that is
    /// already showing.
    /// </summary>
    public void UpdateState(RewardsCalendarState? state)
    {
        Setup(state);
        _rewardsAnimator.UpdateRewardsVisibility();
    }

    public void Show() => _rewardViewsParent.Active = true;

    /// <summary>
    /// The steps run in turn: the box starts to move once the paw's task has finished.
    /// </summary>
    public async Task PlayRewardClickAnimation()
    {
        await _rewardsAnimator.TryUsePaw();
        await _rewardsAnimator.MoveRewardBoxToCenter();
    }

    internal static RewardsView Add(IHasNode parent, RewardsCalendarAnimator animator, Action<RewardView> clicked)
    {
        var board = parent.AddRect("Board", pitch * new Vector2(Columns, Rows));
        var days = board.AddRect("Days");
        foreach (int day in Enumerable.Range(1, Days))
        {
            // The last day is two pitches wide, 512 before the gap is taken off, and one pitch
            // high.
            var size = pitch * new Vector2(day == Days ? 2 : 1, 1) - new Vector2(Theme.Space.Tiny);
            var place = days.AddInset($"Place {day}", size).At(PlaceOf(day).X, PlaceOf(day).Y);
            // A bare label, as the box in front of it has the same number, and the voice reads that.
            place.AddLabel("Day", Kit.Digits(day), missed, size);
            CalendarItemViewLoader.Add(place, day, size);
        }
        // After all places: a box that flies is in front of them.
        foreach (int day in Enumerable.Range(1, Days))
            RewardView.Add(days, day, PlaceOf(day), day == Days ? 1.22f : 1, clicked);
        days.WithMirroredParts();
        return board.Node.Add(new RewardsView { _rewardViewsParent = days.Node, _rewardsAnimator = animator });
    }

    /// <summary>
    /// Searches inactive nodes too, as tiles start off. Each ID must occur once per kind, because
    /// ToDictionary throws on a duplicate.
    /// </summary>
    protected override void OnCreate()
    {
        _rewardViewsDict =
            _rewardViewsParent.GetAllBelow<RewardView>(inactive: true).ToDictionary(static view => view.ID);
        var loaders = _rewardViewsParent.GetAllBelow<CalendarItemViewLoader>(inactive: true);
        _rewardsAnimator.Setup(_rewardViewsDict, loaders.ToDictionary(static loader => loader.ID));
        _rewardViewsParent.Active = false;
    }

    static Vector2 PlaceOf(int day)
    {
        // Days start at 1, so one is taken off before dividing: day 14 gives 13, which is row 2,
        // column 3.
        var (row, column) = Math.DivRem(day - 1, Columns);
        // Offsets are from the board's centre, with y upwards. Day 1 lands at (-512, 300); day 14
        // moves half a column right to the middle of its two places, at (384, -300).
        return pitch * new Vector2(column + (day == Days ? 0.5f : 0) - (Columns - 1) / 2f, (Rows - 1) / 2f - row);
    }
}

/// <summary>What came out of a day's box.</summary>
public sealed class CalendarItemViewLoader : SimpleItemViewLoader
{
    public required int ID { get; init; }

    internal static void Add(IHasNode place, int day, Vector2 size)
    {
        var tile = place.AddImage("Taken", Art.Get("ui/tile"), size).Off();
        var icon = tile.AddRect("Item").At(0, 26).AddImage("Icon", null, new(160));
        icon.KeepsShape = true;
        tile.AddIcon("Tick", "done", 76).At(Anchor.TopRight, -34, -34);
        tile.Node.Add(new CalendarItemViewLoader
        {
            ID = day,
            _icon = icon,
            _amountText = tile.AddText("Amount", "", Theme.Tab, new(200, 70)).At(0, -88).AsTimes(),
        });
    }
}
