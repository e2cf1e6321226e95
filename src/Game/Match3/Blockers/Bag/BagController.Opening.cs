/*
 * Plays the end of a bag. MoveScissorsRoutine runs Collect when no tape is left; it frees the cell
 * of the scissors, sends them onto the bag, waits for ShowReward and then puts a bomb where the
 * bag was. ShowReward runs Open alongside the rising rewards and waits for both. The isCrushing
 * flag set here makes MoveScissorsRoutine release the bag afterwards.
 */
using System.Collections;

namespace Purlpaws;

public sealed partial class BagController
{
    const int Score = 5000;

    // Seconds at the usual speed.
    const float AppearStartDelay = 0.6f, MoveUpTime = 0.55f, DelayDestroy = 0.15f, LastPause = 0.3f, NextReward = 0.03f;

    /// <summary>How far the rewards rise, and how large they are then.</summary>
    const float RiseHeight = 170, MoveUpScale = 0.6f;

    /// <summary>The share of the opening after which it pays.</summary>
    const float PayAt = 0.4f;

    /// <summary>The glint on the bag; <c>art</c> is the bag itself.</summary>
    public required Skeleton artFront { get; init; }

    /// <summary>The chips that rise out of the bag when it opens. They are only a show.</summary>
    public required IReadOnlyList<Skeleton> rewardEntries { get; init; }

    void ShowClosed()
    {
        foreach (var reward in rewardEntries)
        {
            // Fades run on the figure, moves and scaling on its node. Both are stopped first, or a
            // running tween would overwrite the values set next.
            Tweens.Kill(reward);
            Tweens.Kill(reward.Node);
            (reward.Alpha, reward.Node.LocalPosition, reward.Node.LocalScale) = (1, Vector2.Zero, Vector2.Zero);
        }
        artFront.Enabled = true;
        artFront.Play("idle", loop: true);
        art.Play("idle", loop: true);
    }

    IEnumerator Collect(Scissors cutter)
    {
        TellHit(isGone: true);
        isCrushing = true;
        // From here on idle snips and turns pass the scissors over; only the local reference still
        // guides their last walk.
        scissors = null;
        cutter.slot.block = null;
        SlotGravity.Reshading();
        cutter.StartRoutine(cutter.MoveRoutine(slot, withFX: false, cutter.FadeAway));
        foreach (var part in tapeParts) part.FadeAway();
        tapeParts.Clear();

        yield return ShowReward();

        ClearSlot();
        this.SpawnBomb();
        SlotGravity.Reshading();
        // Raised last, so the bag counts only once the show is over and the bomb is in place.
        Session.currentBagCount++;
    }

    IEnumerator ShowReward()
    {
        float speed = Match3SettingsProxy.ChipDestroySpeed;
        var opening = StartRoutine(Open());
        AudioAssistant.Shot("bag_open");
        yield return Wait.Seconds(AppearStartDelay * speed);

        Tween? last = null;
        foreach (var reward in rewardEntries)
        {
            last = Rise(reward);
            yield return Wait.Seconds(NextReward);
        }
        // The rewards start one after another and rise equally long, so the last to start is the
        // last to arrive.
        yield return last;
        // The fade outlasts the rise by 0.8 × 0.55 = 0.44 seconds if all speed factors are 1, and
        // this pause of 0.45 covers it.
        yield return Wait.Seconds((DelayDestroy + LastPause) * speed);
        yield return opening;
    }

    IEnumerator Open()
    {
        PoolManager.GetParticles("fx-open-bag", Node.Position);
        artFront.Enabled = false;
        float seconds = art.PlayFor("open", Match3SettingsProxy.AnimationSpeed);
        // An opening of 2 seconds pays after 0.8 and ends 1.2 later.
        yield return Wait.Seconds(PayAt * seconds);
        AddScore(Score);
        yield return Wait.Seconds((1 - PayAt) * seconds);
    }

    static Tween Rise(Skeleton reward)
    {
        float seconds = MoveUpTime * Match3SettingsProxy.FlyToUiKoef;
        reward.Play("ball_jump");
        reward.Node.ScaleTo(MoveUpScale, seconds);
        // When the rise ends, the fade is 1 / 1.8 = 0.56 through, and its easing has taken only
        // about a tenth of the alpha.
        reward.FadeTo(0, 1.8f * seconds).WithEase(Ease.InQuart);
        return reward.Node.MoveLocalYTo(RiseHeight, seconds).WithEase(Ease.OutCirc);
    }
}
