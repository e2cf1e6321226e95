using System.Collections;

namespace Purlpaws;

public sealed partial class Chip
{
    const float SelectedScale = 1.15f, SelectedLean = -6, SelectionTime = 0.2f;

    ChipEntrance? entrance;
    Routine? flashing;
    SpriteRenderer? glow;
    int orderShift;
    bool isHeld;

    /// <summary>Plays the chip's clips; null for chips that are never seen.</summary>
    public SpineChipAnimation? animator { get; private set; }

    /// <summary>The visible part of the chip, which explosions shove.</summary>
    public Node? rootArt { get; private set; }

    /// <summary>A special pops in when it is made.</summary>
    public bool playSpawnAnimations { get; set; } = true;

    /// <summary>The chip fades in when it is made. Set to false, it is fully there at once.</summary>
    public bool playSpawnAwake
    {
        get;
        set
        {
            field = value;
            if (!value) animator?.Complete("Awake");
        }
    } = true;

    /// <summary>Shows that the player holds the chip, or no longer does.</summary>
    public void Activate()
    {
        if (chipType == ChipType.Sugar) AnalyticHelper.LogFtue(FTUEEventType.tap_sugar);
        (logic as ITappable)?.Tap();
        Node.ScaleTo(SelectedScale, SelectionTime).WithEase(Ease.OutSine);
        rootArt?.TurnLocalTo(SelectedLean, SelectionTime).WithEase(Ease.OutBack);
        Hold(true);
    }

    public void Deactivate()
    {
        Node.ScaleTo(1, SelectionTime).WithEase(Ease.Linear);
        rootArt?.TurnLocalTo(0, SelectionTime).WithEase(Ease.OutBack);
        Hold(false);
    }

    /// <summary>Draws the chip that the player holds in front of its neighbours.</summary>
    void Hold(bool isOn)
    {
        if (isHeld == isOn || animator == null) return;
        isHeld = isOn;
        animator.skeleton.SortingOrder += isOn ? 1 : -1;
    }

    /// <summary>Switches a light behind the chip on or off.</summary>
    public void SetGlow(bool isEnabled)
    {
        if (glow == null && (!isEnabled || rootArt == null)) return;
        // As large as the cell and golden: anything less is lost between the chip and its light ground.
        glow ??= new Node("Glow", rootArt) { LocalScale = new(1.8f) }.Add(new SpriteRenderer
        {
            Sprite = Art.Get("board/fx/glow"), Color = Theme.Colors.Reward,
            SortingLayer = DrawLayers.Chips, SortingOrder = orderShift - 1,
        });
        glow.Enabled = isEnabled;
    }

    /// <summary>Shows a hint until the board changes.</summary>
    public void Flashing(int eventCount)
    {
        StopFlashing();
        if (animator != null) flashing = StartRoutine(Flash(animator, eventCount));
    }

    public void StopFlashing()
    {
        flashing?.Stop();
        flashing = null;
    }

    public void StopAnimations() => animator?.Stop();

    /// <summary>Hides the chip until someone fades it in, or until it is back in the pool.</summary>
    public void MakeTransparent()
    {
        animator?.Complete("Awake");
        animator?.skeleton.Alpha = 0;
    }

    /// <summary>Some part of the chip is on the board already, so that it has to be drawn.</summary>
    public bool ShouldRenderersBeVisible() => entrance?.IsReached ?? true;

    public void HideRenderers() => rootArt?.Active = false;
    public void ShowRenderers() => rootArt?.Active = true;

    /// <inheritdoc cref="ChipEntrance.Begin"/>
    internal void ComeInBy(Slot slot) => entrance?.Begin(slot);

    /// <summary>Draws the chip in another layer until it is back in the pool.</summary>
    public void SetRenderersLayer(string layerName, int orderDelta)
    {
        SortingLayers.MoveAll(Node, layerName);
        SortingLayers.ShiftOrderOfAll(Node, orderDelta);
        orderShift += orderDelta;
    }

    IEnumerator Flash(SpineChipAnimation animator, int eventCount)
    {
        animator.Play("Flashing", loop: true);
        animator.skeleton.SortingOrder++;
        try
        {
            while (session?.eventCount == eventCount) yield return null;
        }
        finally
        {
            animator.skeleton.SortingOrder--;
            animator.Complete("Flashing");
            animator.Play("Idle");
        }
    }

    /// <summary>Fades in, except for the plain chips of a new board. A special also pops in, a frame later: until then
    /// its maker can prevent it.</summary>
    void ShowUp()
    {
        if (animator == null) return;
        bool isBoardThere = Core.GetOrDefault<FieldAssistant>() is { loading: false };
        if (chipType != ChipType.SimpleChip || isBoardThere) animator.Play("Awake");
        if (IsPowerupOrMulti(chipType)) StartRoutine(PopIn(animator));
    }

    IEnumerator PopIn(SpineChipAnimation animator)
    {
        yield return null;
        if (destroying) yield break;
        if (!playSpawnAnimations)
        {
            animator.Play("Idle");
            yield break;
        }

        if (animator.PlayThenIdle("Appear") is not { } clip) yield break;
        (animator.skeleton.SortingLayer, animator.skeleton.SortingOrder) = (DrawLayers.SlotFront, 2);
        clip.Ended += _ =>
        {
            if (!destroying) (animator.skeleton.SortingLayer, animator.skeleton.SortingOrder) = (DrawLayers.Chips, 0);
        };
    }

    void ResetLooks()
    {
        flashing = null;
        playSpawnAnimations = playSpawnAwake = true;
        SetGlow(false);
        entrance?.End();
        ShowRenderers();
        impulse = Vector2.Zero;
        if (rootArt != null)
        {
            Tweens.Kill(rootArt);
            (rootArt.LocalPosition, rootArt.LocalRotation, rootArt.LocalScale) = (Vector2.Zero, 0, Vector2.One);
        }
        if (animator == null) return;
        StopAnimations();
        animator.ClearAndSetupToPose();
        animator.Complete("Awake");
        SetRenderersLayer(DrawLayers.Chips, -orderShift);
        animator.skeleton.SortingOrder = 0;
        isHeld = false;
        if (Node.Layer != Match3Scene.Layer) Node.SetLayerRecursively(Match3Scene.Layer);
    }
}
