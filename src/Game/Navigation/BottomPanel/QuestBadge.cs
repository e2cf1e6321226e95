/*
 * Shows a number on a tab and draws it in one of two looks, chosen by a single flag. SetCount
 * stores the flag, and UpdateBadge turns it into background, glow and animation. OnEnable repeats
 * that step, so a badge that comes back into view matches the flag last stored. AddTo builds the
 * parts and leaves them hidden until a count of at least 1 arrives.
 */
namespace Purlpaws;

/// <summary>The count on the Quest tab: calm for new quests, golden and restless for those that are done.</summary>
public sealed class QuestBadge : Component
{
    bool _isInCompleteQuestsMode;

    static Sprite _newQuestsBackground => Art.Get("ui/badge");
    static Sprite _completeQuestsBackground => Art.Get("ui/badge_gold");

    public required Badge Count { get; init; }
    public required Node _badgeGlow { get; init; }
    public required ClipPlayer _animation { get; init; }

    public void SetCount(int count, bool completeQuestsMode)
    {
        Count.Show(count);
        Node.Active = count >= 1;
        // A count of 0 leaves the flag as it was; the next count of 1 or more overwrites it before
        // the redraw below.
        if (!Node.Active) return;
        _isInCompleteQuestsMode = completeQuestsMode;
        UpdateBadge();
    }

    public void UpdateBadge()
    {
        Count.Node.Get<Image>()!.Sprite = _isInCompleteQuestsMode ? _completeQuestsBackground : _newQuestsBackground;
        _badgeGlow.Active = _isInCompleteQuestsMode;
        if (_isInCompleteQuestsMode) _animation.Play();
        else StopAnimation();
    }

    public void StopAnimation()
    {
        _animation.Stop();
        // The clip's keys at time 0 are scale 1 and turn 0, so a badge stopped at 0.15 s, at 1.25
        // and 10, returns to rest.
        _animation.Clips[0].ShowAt(0);
    }

    internal static QuestBadge AddTo(Node tab)
    {
        var holder = tab.AddRect("Quests", new(76)).At(Anchor.TopRight, -38, -14);
        var glow = holder.AddOrnament("Glow", "board/fx/glow", new(190));
        glow.Color = Theme.Colors.Reward;
        holder.Node.Active = false;
        return holder.Node.Add(new QuestBadge
        {
            Count = holder.AddBadge("Count").At(Anchor.Right),
            _badgeGlow = glow.Node,
            _animation = AddBeckoning(holder.Node),
        });
    }

    /// <summary>Lets a badge call for attention, with two hops and a rest, again and again.</summary>
    internal static ClipPlayer AddBeckoning(Node badge) => badge.Add(new ClipPlayer
    {
        PlaysByItself = false,
        Clips =
        {
            new Clip("beckon", 1.8f) { Loops = true }
                .Scale(badge, (0, 1), (0.15f, 1.25f), (0.3f, 1), (0.45f, 1.18f), (0.6f, 1))
                .Turn(badge, (0, 0), (0.15f, 10), (0.3f, 0), (0.45f, -8), (0.6f, 0)),
        },
    });

    protected override void OnEnable() => UpdateBadge();
}
