using System.Collections;
using Sorrel.M3Helpers;

namespace Purlpaws;

/// <summary>
/// The button: blasts its row and column. Mixed with a flower or another button, it whirls around that and lights up.
/// </summary>
public sealed class CrossBomb : LineBomb
{
    // The steps of a mix, in seconds at a ChipDestroySpeed of 1.
    const float SpinTime = 0.45f, AfterStrike = 0.3f;

    /// <summary>How much of the whirl and of the light is seen before the next step begins.</summary>
    const float SpinShare = 0.85f, LightShare = 0.7f;

    public override Side[] sides => allArms;

    protected override float GravityHoldTime => Hold * Match3SettingsProxy.MultichipMatchSpeedKoef;

    public override ChipType GetChipType() => ChipType.CrossBomb;

    public override void Mix(MixFunction function, Chip secondary)
    {
        base.Mix(function, secondary);
        AnalyticHelper.LogFtue(secondary.chipType == ChipType.SimpleBomb
            ? FTUEEventType.switch_flower_button : FTUEEventType.switch_button_button);
    }

    protected override void StrikeArms(ChipCrushParams crushParams)
    {
        M3PowerupHelper.SpawnBumps(sides, Types.GetChipColor(chip.color), chip.Node.Position);
        M3PowerupHelper.DestroyEntries(sides, chip, crushParams, LightOf(NextCell));
    }

    protected override IEnumerator DestroyCross(Chip secondary, int2[] mixed)
    {
        float speed = Match3SettingsProxy.ChipDestroySpeed, spin = speed * SpinTime;
        AudioAssistant.Shot("mix_woosh");
        M3PowerupHelper.SpinChips2(chip, secondary, MixCenter, Session.swipeDirection, spin,
            swapFinalChips: secondary.chipType == ChipType.CrossBomb || secondary.slot!.coord == MixCenter);
        yield return Wait.Seconds(spin * SpinShare);
        yield return Wait.Seconds(chip.animator.PlayFor("light_all", Match3SettingsProxy.AnimationSpeed) * LightShare);

        chip.animator?.Play("Destroying");
        var bump = MakeBump(secondary);
        bump?[LineBombEffects.BumpClip]?.Speed = speed;
        bump?.Play(LineBombEffects.BumpClip);
        if (secondary.chipType is ChipType.SimpleBomb or ChipType.CrossBomb)
            Session.ShakeBoard(strength: 1, duration: 0.2f);
        var cross = FindCross(GetDoubleMixCoords(MixCenter, radius: 1), mixed);
        StrikeCross(cross, mixed, secondary.color, PushTime * speed);
        yield return Wait.Seconds(speed * AfterStrike);
    }
}
