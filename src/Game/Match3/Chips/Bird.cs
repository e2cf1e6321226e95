using System.Collections;

namespace Purlpaws;

/// <summary>Flies to a cell that matters and strikes it; a bomb that it is mixed with comes along. See
/// <c>Bird.Targets</c> for its choice, and <c>Bird.Mixes</c> for who flies with it.</summary>
public sealed partial class Bird : IBomb, IMixingLogic, IDistantBomb
{
    const float FlightTime = 0.4f, StrikePause = 0.2f;

    /// <summary>Birds that fly together leave one behind the other.</summary>
    const float NextFlight = 0.02f;

    /// <summary>How far a bird's way can swing out.</summary>
    const float Swing = 144;

    /// <summary>The type of the bomb that this bird, or the one that it accompanies, carries.</summary>
    ChipType cargoType = ChipType.None;

    /// <summary>The chip that the bird is mixed with. It waits until the bird picks it up.</summary>
    Chip? waitingCargo;

    Slot? target;

    /// <summary>Raised when the bird takes off, and when it has struck its target.</summary>
    public event Action? OnFlightStart, OnFlightComplete;

    protected override string CreationSound => "CreateBird";

    static float AnimationSpeed => MathF.Max(Match3SettingsProxy.AnimationSpeed, 0.1f);

    public override ChipType GetChipType() => ChipType.Bird;
    public override int GetPotencial() => Match3PotentialsMap.Bird;

    /// <summary>The player moves: all targets are free again.</summary>
    public static void ResetAllTakenTargets() => Slot.ForEach(static slot => slot.ResetTakenTarget());

    /// <summary>A bird can carry a chip of that type.</summary>
    public static bool IsSupportedDistantType(ChipType type) => Chip.IsPowerup(type) && type != ChipType.Bird;

    /// <summary>The points for striking the bird's target now.</summary>
    public float GetScore()
    {
        bool isOpen = target is { chip.isBlock: false, vineLocked: false, soapLocked: false };
        return M3Helper.GetBonusMultiplier() * (OwnScore + (isOpen ? WorthOf(target!.chip!.color) : 0));
    }

    /// <summary>Makes the bird fly to this cell and nowhere else.</summary>
    public void SetSlotToCrush(int2 coord) => target = Slot.GetSlot(coord) ?? target;

    public override void Release()
    {
        base.Release();
        if (waitingCargo is { } left) left.HideChip(collection: true);
        (target, waitingCargo, cargoType, IsTaught) = (null, null, ChipType.None, false);
    }

    public override IEnumerator Destroying(object? sender)
    {
        if (Survives()) yield break;
        var home = chip.slot;
        chip.busy = true;
        chip.BlockGravity();
        chip.SetRenderersLayer(DrawLayers.SlotFront, 300);
        chip.ParentRemove();
        AudioAssistant.Shot("BirdCrush");
        Core.Map<SessionEventBus>(static bus => bus.GameScreenEvent(GameScreenEventType.UseSpecialChip));

        target ??= GetSlotToCrush(home);
        var marked = Reserve();
        OnFlightStart.SafeInvoke();
        bool carries = cargoType != ChipType.None;
        float takeOff = chip.animator.PlayFor(carries ? "match_mix_start" : "fly_start", AnimationSpeed);
        if (waitingCargo != null) chip.Node.MoveTo(waitingCargo.Node.Position, takeOff).WithEase(Ease.InOutBack);
        yield return Wait.Seconds(takeOff);

        var cargo = PickUp();
        chip.animator?.Play(carries ? "match_mix_fly" : "fly", loop: true);
        if (target != null) yield return Wait.Seconds(Fly(chip, cargo?.chip, target.Node.Position));
        float landing = chip.animator.PlayFor(carries ? "match_mix_end" : "fly_finish", AnimationSpeed);
        yield return Wait.Seconds(0.7f * landing);

        // A ring may have taken off for its pyramid meanwhile.
        if (marked is { slot: not null }) marked.destroying = false;
        if (target != null) Land(target, isBombed: cargo != null);
        if (cargo != null) Session.ShakeBoard(strength: 0.7f, duration: 0.2f);
        cargo?.DistantExplode(target?.coord ?? int2.Null);
        yield return Wait.Seconds(StrikePause);

        OnFlightComplete.SafeInvoke();
        if (home != null) chip.TellDestroyed(home.coord);
        LogStep(FTUEEventType.destroy_bird);
        Leave();
    }

    /// <summary>Strikes a cell without flying there.</summary>
    public void DistantExplode(int2 coord) => GoOffAt(coord, ExplodeAt);

    IEnumerator ExplodeAt(Slot slot)
    {
        chip.Node.Position = slot.Node.Position;
        chip.busy = true;
        chip.SetRenderersLayer(DrawLayers.SlotFront, 300);
        chip.animator?.Play("fly_finish", timeScale: AnimationSpeed);
        yield return Wait.Seconds(0.2f * Match3SettingsProxy.ChipDestroySpeed);
        StrikeObstacle(slot);
        yield return Wait.Seconds(StrikePause);
        Leave();
    }

    /// <summary>Reserves what the bird or its bomb will hit, so that nothing else aims at it.</summary>
    /// <returns>The chip that waits for the bird.</returns>
    Chip? Reserve()
    {
        if (target == null) return null;
        if (target.GetBlockLogic() is { } obstacle) obstacle.isTakenTarget = true;
        if (cargoType == ChipType.SimpleBomb) SimpleBomb.SetTakenTargetForExplosionAt(target.coord);
        else if (cargoType != ChipType.None) LineBomb.SetTakenTargetForExplosionAt(cargoType, target.coord);

        if (target is not { chip: { destroying: false } waiting, vineLocked: false, soapLocked: false }) return null;
        waiting.destroying = true;
        return waiting;
    }

    /// <summary>Turns the chip that the bird is mixed with into a bomb that flies along.</summary>
    IDistantBomb? PickUp()
    {
        if (waitingCargo is not { slot: { } slot } picked) return null;
        waitingCargo = null;
        var bomb = Board.GetDistantBomb(cargoType, chip.color, slot.coord);
        picked.Release();
        Session.EventCounter();
        if (bomb == null) return null;
        bomb.chip.playSpawnAnimations = bomb.chip.playSpawnAwake = false;
        bomb.chip.SetRenderersLayer(DrawLayers.SlotFront, 2);
        return bomb;
    }

    /// <summary>Sends the bird off, straight or in a bow; returns the seconds that it takes.</summary>
    static float Fly(Chip bird, Chip? cargo, Vector2 to)
    {
        var from = bird.Node.Position;
        float delay = NextFlight * Chip.NextInLine(), seconds = FlightTime * Match3SettingsProxy.BirdFlyKoef;
        if (Vector2.DistanceSquared(from, to) < 1) return delay;

        var between = (from + to) / 2 + new Vector2(RandomSource.Shared.Range(-1, 1) * Swing, 0);
        foreach (var flying in (Chip?[])[bird, cargo])
            flying?.Node.MoveAlong([from, between, to], seconds).After(delay).WithEase(Ease.InOutQuad);
        return delay + seconds;
    }

    void Land(Slot slot, bool isBombed)
    {
        if (slot.GetBlockLogic() is { } obstacle) obstacle.isTakenTarget = false;
        if (slot is { chip: { isBlock: false } struck, vineLocked: false, soapLocked: false })
        {
            slot.SetScore(GetScore());
            ShowStrike(slot);
            Board.ChipCrush(struck, chip);
        }
        else if (!isBombed)
        {
            StrikeObstacle(slot);
        }
    }

    void StrikeObstacle(Slot slot)
    {
        slot.SetScore(M3Helper.GetBonusMultiplier() * (OwnScore + (slot.chip == null ? 0 : WorthOf(slot.chip.color))));
        ShowStrike(slot);
        Board.BubbleCrush(slot.coord);
        Board.JellyCrush(slot.coord);
        Board.BlockCrush(slot.coord, beside: false, byUser: true, color: chip.color);
    }

    void ShowStrike(Slot slot)
    {
        AudioAssistant.Shot("BirdTakeChip");
        Session.EventCounter();
        PoolManager.GetParticles("fx-feathers", slot.Node.Position, Types.GetChipColorBright(chip.color));
        AnimationAssistant.Explode(slot.Node.Position, radius: 386, force: 3);
    }

    int OwnScore => chip.autoMatch ? 0 : WorthOfBomb(chip.color);
}
