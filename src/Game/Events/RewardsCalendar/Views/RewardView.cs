/*
 * Draws one day's box on the calendar's board and tells the board when it is clicked. Add builds
 * the box switched off and tinted, and notes its place, scale and sibling index. UpdateView gives
 * it a number and a skin and leaves it in its still pose; the animator then brings it to life once
 * its day has come. After a flight to the middle, RestorePosition puts it back where Add placed
 * it.
 */
using Purlpaws.RewardsCalendar.Data;
using Purlpaws.RewardsCalendar.Models;

namespace Purlpaws.RewardsCalendar.Views;

/// <summary>The box of one day, with its number. It is pale until its day has come.</summary>
public sealed class RewardView : Component
{
    internal const string BoxSkeleton = "calendar/box";

    const string _staticAnim = "reward_static", _enabledAnim = "reward_ready";

    (Vector2 Position, Vector2 Scale, int SiblingIndex) initial;

    public required CalendarRewardViewData _rewardViewData { get; init; }
    public required TextProxy _idText { get; init; }
    public required Skeleton _art { get; init; }

    public int ID => _rewardViewData.RewardId;
    public bool FlyToCenterOnColelct { get; init; } = true;
    public bool UsePaw { get; init; }
    public bool IsClaimable { get; private set; }

    /// <summary>
    /// Sibling index counts too, since the flight moves the box to the end of its siblings to draw
    /// it over the others.
    /// </summary>
    public void RestorePosition() => (Node.LocalPosition, Node.LocalScale, Node.SiblingIndex) = initial;

    public void SetData(CalendarReward calendarReward) => UpdateView(ID, calendarReward.skinId);

    /// <summary>
    /// Starts the still animation, so Activate must come after it, or the ready animation is
    /// replaced.
    /// </summary>
    public void UpdateView(int id, string? skin)
    {
        _idText.text = Kit.Digits(id);
        Dress(_art, skin);
        PlayAnim(_staticAnim, loop: false);
    }

    public void PlayAnim(string? name, bool loop)
    {
        // An empty name is passed over silently; a name the skeleton can't play is logged, and the
        // box stays as it is.
        if (!string.IsNullOrEmpty(name) && _art.Play(name, loop) == null)
            GameLogger.Error("Unable to play animation {0}", name);
    }

    public void Activate() => PlayAnim(_enabledAnim, loop: true);

    /// <summary>
    /// Dropping the tinted material shows the art in its own colours. IsClaimable is set here alone
    /// and never goes back to false.
    /// </summary>
    public void SwapToActiveMaterial() => (_art.Material, _idText.color, IsClaimable) = (null, Theme.Colors.Ink, true);

    /// <summary>A skin that the box doesn't have leaves it as it was.</summary>
    internal static void Dress(Skeleton box, string? skin)
    {
        box.Initialize();
        // A result other than null means failure here. The pose is reset in either case.
        if (box.TrySetSkin(skin ?? "") != null) GameLogger.Warn("Unable to set skin {0}", skin);
        box.ToSetupPose();
    }

    internal static void Add(IHasNode board, int day, Vector2 place, float size, Action<RewardView> clicked)
    {
        var box = board.AddElement($"Day {day}", new(230, 250), new TouchArea()).At(place.X, place.Y)
            .Scaled(size).Off();
        var pale = new Material("tint");
        pale.Set("_Color", Theme.Colors.Paper);
        pale.Set("_Lerp", 0.42f);
        var art = box.AddRect("Box").At(0, -22).Scaled(0.5f).Node
            .Add(new Skeleton { Data = SkeletonData.Get(BoxSkeleton), Material = pale });
        box.AddImage("Label", Art.Get("calendar/label"), new(104)).At(0, -40);
        var view = box.Node.Add(new RewardView
        {
            _rewardViewData = new(day),
            _art = art,
            _idText = box.AddText("Number", "", Theme.Tab with { Color = Theme.Colors.Faded }, new(80, 70)).At(0, -38),
            UsePaw = true,
            initial = (place, box.Node.LocalScale, box.Node.SiblingIndex),
        });
        box.Node.Add(new Button { Look = ControlLook.None, Wired = () => clicked(view) });
    }
}
