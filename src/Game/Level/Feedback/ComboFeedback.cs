using System.Collections;

namespace Purlpaws;

/// <summary>Praises a swap that sets off a chain, once the board has come to rest.</summary>
public sealed partial class ComboFeedback : Component
{
    public sealed record TextStyle(string id, TextProxy text, ClipPlayer animation);

    const int MatchNeeded = 3;
    const float Quiet = 0.5f;

    public required TextStyle[] texts { get; init; }

    protected override void OnCreate() => Show(null);

    protected override void OnEnable() => StartRoutine(Watch());

    IEnumerator Watch()
    {
        while (!Core.Exists<SessionAssistant>()) yield return null;
        var session = Core.Get<SessionAssistant>()!;
        int swap = session.swapEvent, matches = session.matchCount;
        while (!session.IsTargetRoutineOver)
        {
            // A lesson's veil would lie over it, and it over what the pet does for a full plate.
            if (session.matchCount - matches >= MatchNeeded && !ILesson.IsAnyShown
                && session.currentState != SessionAssistant.State.Booster)
                yield return Praise(session);
            matches = session.matchCount;
            // The first match may be cleared in the frame in which the swap is counted.
            while (session.swapEvent <= swap)
            {
                matches = session.matchCount;
                yield return null;
            }
            swap = session.swapEvent;
            yield return null;
            yield return session.WaitChipsStableTime(Quiet);
        }
    }

    /// <summary>Shows a praise, which goes early when the player swaps again.</summary>
    IEnumerator Praise(SessionAssistant session)
    {
        if (ProjectParameters.Feedbacks is not { Count: > 0 } praises) yield break;
        var praise = praises[RandomSource.Shared.Range(0, praises.Count)];
        var style = Array.Find(texts, it => it.id == praise.textId);
        Show(style);
        AudioAssistant.Shot(praise.audioClipName);
        if (style == null) yield break;

        style.text.text = praise.text.value;
        int swap = session.swapEvent;
        style.animation.Play();
        while (style.animation.IsPlaying)
        {
            if (session.swapEvent > swap && !style.animation.Plays(Away)) style.animation.Play(Away);
            yield return null;
        }
        Show(null);
    }

    void Show(TextStyle? chosen)
    {
        foreach (var style in texts) style.text.Node.Active = style == chosen;
    }
}
