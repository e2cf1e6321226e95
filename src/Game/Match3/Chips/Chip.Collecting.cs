using System.Collections;

namespace Purlpaws;

// What the goal or the cat's plate wants flies there; everything else bursts where it lies.
public sealed partial class Chip
{
    const float FlightInterval = 0.035f, JumpTime = 0.31f;

    static int flights;
    bool isCollecting, hasCollected;

    /// <summary>
    /// The chip's place in its group: chips that take off together leave in threes, one behind the other.
    /// </summary>
    internal static int NextInLine() => flights++ % 3;

    public static void ResetTargetFlyIndex() => flights = 0;

    /// <summary>Counts the chip for the goal, once.</summary>
    public void CollectTarget(int count)
    {
        if (!canCollectTarget || hasCollected || !IsColored(color)) return;
        hasCollected = true;
        Core.Map<SessionAssistant>(session => session.CollectTarget(chipType, color, count));
    }

    /// <summary>Lets the chip fly to what wants it, counts it, and returns it to the pool.</summary>
    /// <param name="count">How many pieces of food it is worth on the plate.</param>
    /// <param name="cb">Called when it is over, just before the chip goes back.</param>
    public IEnumerator CollectAndDestroyChip(int count, Action? cb = null)
    {
        if (isCollecting) yield break;
        isCollecting = true;

        bool isFood = fishFlying = IsFoodColor(color);
        var plate = isFood ? IPlate.InPlay : null;
        if (plate != null) yield return FlyToPlate(plate, count);
        else if (LevelInPlay.Profile?.IsTargetColor(color) == true) yield return FlyToTarget(isFood);
        else if (!isFood) yield return Burst();
        CollectTarget(1);
        fishFlying = false;

        float speed = Match3SettingsProxy.AnimationSpeed + (chipType == ChipType.SimpleChip ? 5 : 0);
        var clip = animator?.Play("Destroying", timeScale: speed);
        Minimize();
        if (clip != null) yield return clip;
        cb?.Invoke();
        Release();
    }

    /// <summary>Four or more pieces of food become one big one, which flies to the plate.</summary>
    public void CollectManyFood(IReadOnlyList<Chip> chipsToAnimate, int count, Action? cb = null) =>
        StartRoutine(Merge([.. chipsToAnimate], count, cb));

    IEnumerator Burst()
    {
        SetRenderersLayer(DrawLayers.Chips, -1);
        float seconds = Prepare("MatchNoJump");
        if (BurstsAtOnce) Minimize();
        yield return Wait.Seconds(seconds);
        if (!BurstsAtOnce) Minimize();
        yield return Wait.Seconds(Match3SettingsProxy.FlyToUiKoef * JumpTime);
    }

    IEnumerator FlyToPlate(IPlate plate, int count)
    {
        yield return FlyToTarget(isFood: true, plate.incomingPoint);
        if (!plate.IsAlive()) yield break;
        AudioAssistant.Shot("Fish_inBowl");
        plate.CollectFish(count, animated: true);
    }

    /// <summary>Food flies faster than yarn and arrives smaller, and no fall waits for it.</summary>
    /// <param name="place">By default the goal's picture.</param>
    IEnumerator FlyToTarget(bool isFood, Node? place = null)
    {
        if (isFood) animator?.Play("JumpStart", timeScale: Match3SettingsProxy.AnimationSpeed);
        else Prepare("JumpStart");
        SetRenderersLayer(DrawLayers.GameUITop, 0);
        if (LevelInPlay.Number == 1) MatchThreadsEffect.Play(this);
        if (!isFood) yield return null;
        yield return Wait.Seconds(Match3SettingsProxy.FlyToUiKoef * JumpTime);
        // The chips that gather for a special have arrived.
        Tweens.Kill(Node, complete: true);
        if (MoveToScreen(place) is not { } end) yield break;

        float duration = isFood ? Match3SettingsProxy.FlyToUiKoef * 0.3f : Match3SettingsProxy.YarnFlyKoef * 0.6f;
        var (start, size) = (Node.Position, Node.LocalScale);
        new Sequence()
            .Append(Node.ScaleTo(size * 1.2f, duration * 0.2f))
            .Append(Node.ScaleTo(isFood ? size / 2 : size, duration * 0.8f).WithEase(Ease.InQuad))
            .LivingWith(Node);
        var bend = start + (end - start) / 1.75f + new Vector2(144, 0);
        yield return Node.MoveAlong([start, bend, end], duration).WithEase(Ease.InQuad)
            .After(FlightInterval * NextInLine());
    }

    /// <summary>Starts the clip and lets the board wait for it; the seconds until the chip is off.</summary>
    float Prepare(string animationName)
    {
        float seconds = 0.45f;
        if (animator?.Play(animationName, timeScale: Match3SettingsProxy.AnimationSpeed) is { } clip)
            seconds *= clip.Seconds();
        float pause = Match3SettingsProxy.ChipDestroySpeed * 0.35f + seconds;
        Core.Map<SessionAssistant>(session => session.DisableGravityForSecond(pause));
        return seconds;
    }

    /// <summary>Moves the chip from the board's view to that of the screens, where it looks the same.</summary>
    /// <returns>Where that place is, or by default the goal's picture; null if there is none.</returns>
    internal Vector2? MoveToScreen(Node? place = null)
    {
        if ((place ?? Core.GetOrDefault<ILevelScreen>()?.TargetImageFor(color)) is not { } target) return null;
        Node.SetParent(Slot.flights);
        CameraHelper.SwitchFromBoardScreenToUIScreen(Node);
        SetRenderersLayer(DrawLayers.UI, 0);
        return target.Position;
    }

    IEnumerator Merge(List<Chip> pieces, int count, Action? cb)
    {
        float speed = Match3SettingsProxy.FishAnimKoef;
        var cell = slot!;
        foreach (var piece in pieces)
        {
            piece.busy = true;
            if (piece == this || piece.slot == cell) continue;
            piece.BlockGravity();
            piece.Node.MoveTo(Node.Position, speed * 0.3f).WithEase(Ease.OutQuad)
                .Completed(() => piece.HideChip(collection: false));
        }

        SetRenderersLayer(DrawLayers.SlotFront, 10);
        AudioAssistant.Shot("Fish_match");
        string growing = count > 4 ? "tripple_size" : "double_size";
        var clip = animator?.Play(growing, timeScale: Match3SettingsProxy.AnimationSpeed);
        var inward = new Vector2(Inward(cell.coord.x, Slot.AllWidth), Inward(cell.coord.y, Slot.AllHeight));
        if (inward != Vector2.Zero)
        {
            float way = ProjectParameters.SlotOffset * (count > 4 ? 1.5f : 1);
            Node.MoveTo(Node.Position + inward * way, speed * 0.667f).WithEase(Ease.Linear);
        }
        destroying = true;
        ParentRemove();
        yield return clip;
        // The next clips begin at the plain size, so the object takes over what this one has grown.
        Node.LocalScale *= animator?.skeleton.Bone("root")?.Scale ?? Vector2.One;
        animator?.skeleton.ToSetupPose();

        int worth = count switch
        {
            < 4 => count,
            4 => ProjectParameters.MultiFishCount4,
            _ => ProjectParameters.MultiFishCount5,
        };
        CollectTarget(worth);
        yield return CollectAndDestroyChip(worth, cb);
    }

    /// <summary>A big piece at the edge moves in, so that all of it is seen.</summary>
    static int Inward(int place, int length) => place == 0 ? 1 : place == length - 1 ? -1 : 0;
}
