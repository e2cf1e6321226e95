using System.Collections;

namespace Purlpaws;

/// <summary>
/// One use of a booster. It takes the board from the player, waits for a target if it needs one, pays, acts, and gives
/// the board back. However it ends, <see cref="OnDisable"/> tidies up.
/// </summary>
public abstract class IBoosterLogic : Component, IBackable, IHeldBooster
{
    protected const string DefaultAnimation = "field_use";

    /// <summary>How many seconds nothing may be busy before the board counts as quiet.</summary>
    protected const float QuietTime = 0.1f;

    int _stepIndex;

    /// <summary>The player has done a step of it, counted from 0.</summary>
    public event Action<IBoosterLogic, int>? onLogicUsage;

    /// <summary>Whether swipes are blocked until the booster has done its work or is put back.</summary>
    public bool turnOffController { get; init; } = true;

    public bool requiresSlotTarget { get; init; } = true;
    public string boosterItemName { get; init; } = "";

    /// <summary>The booster's figure, which is shown at the target.</summary>
    public Skeleton? skeletonAnimation { get; init; }
    public Particles? onUseParticles { get; init; }

    // Its clips; empty for none.
    public string animationPre { get; set; } = DefaultAnimation;
    public string animationLogic { get; init; } = DefaultAnimation;
    public string animationPost { get; init; } = DefaultAnimation;

    /// <summary>The booster has begun to act. Only <see cref="BoosterPaw"/> can still be put back then.</summary>
    public bool isInUse { get; private set; }

    /// <summary>This use is free, because a lesson asks for it.</summary>
    public bool InTutorial { get; set; }

    public BoosterButton? boosterButton { get; set; }

    public virtual bool CanBack => !isInUse;
    public bool CanBackMore => true;

    public virtual bool IsSlotTargetRequired => requiresSlotTarget;
    public virtual BoosterType boosterType => BoosterType.None;

    protected static SessionAssistant Session => Core.Get<SessionAssistant>()!;
    protected static FieldAssistant Board => Core.Get<FieldAssistant>()!;

    /// <summary>The cell under the pointer, unless a control or a popup lies over it.</summary>
    protected static Slot? SlotUnderPointer =>
        UIEvents.IsPointerOver ? null : Core.GetOrDefault<ControlAssistant>()?.GetSlotFromTouch();

    /// <summary>
    /// The cell that the player has tapped. A press counts when it goes down, and a finger also when it lifts.
    /// </summary>
    protected static Slot? TappedSlot =>
        Input.WentDown || Input.Touches is [{ Phase: TouchPhase.Ended }, ..] ? SlotUnderPointer : null;

    /// <summary>A new logic that isn't enabled yet; null and a logged error if there is none of that name.</summary>
    public static IBoosterLogic? Create(string name) =>
        ContentAssistant.GetItem<IBoosterLogic>(BoosterTemplates.PathOf(name), Vector2.Zero);

    public static void TurnController(bool on) => Core.Map<ControlAssistant>(input => input.Enabled = on);

    public void SetBoosterButon(BoosterButton button) => boosterButton = button;

    /// <summary>Becomes the one booster that is in the player's hand.</summary>
    public void Enable()
    {
        Core.Register(this);
        Core.Register<IHeldBooster>(this);
        Core.GetOrDefault<UIManager>()?.RegisterBackable(this);
        if (turnOffController) TurnController(false);
        StartRoutine(LogicRoutine());
    }

    /// <summary>Ends the use of the booster, and gives the board back to the player.</summary>
    public void Cancel()
    {
        Node.Active = false;
        if (Session.currentState == SessionAssistant.State.Booster) Session.ChangeState(SessionAssistant.State.Field);
    }

    public void Back() => Cancel();

    /// <summary>Puts the booster away, because another page of the interface is shown.</summary>
    public void Disable(string page)
    {
        Disable();
        Cancel();
    }

    public virtual void Disable() { }

    public virtual bool FilterTarget(Slot slot) => true;

    public Slot? GetSlotFromInput() => TappedSlot is { } slot && FilterTarget(slot) ? slot : null;

    public float GetAnimationDuration(string name) => skeletonAnimation?.DurationOf(name) ?? 0;

    /// <summary>The chip of a cell, if a booster that works through chips can reach it.</summary>
    protected static Chip? ReachableChip(Slot slot) =>
        (slot.block is not { type: not BlockType.Branch } block || block.AllowsActivation())
        && slot.chip is { chipType: not ChipType.Sugar } chip
        && chip.chipBlock?.AllowsActivation() != false && chip.CanDestroy() ? chip : null;

    /// <summary>Pays for this use.</summary>
    protected void DecrementAmount()
    {
        if (!InTutorial) Spend();
        ItemCounter.RefreshAll();
    }

    protected void ReportStep() => onLogicUsage?.Invoke(this, _stepIndex++);

    /// <summary>Reports the use to the level's figures, the pet and the quests.</summary>
    protected void TellUse(GameScreenEventType moment)
    {
        Session.OnBoosterUse(boosterType, InTutorial);
        Core.Get<SessionEventBus>()?.GameScreenEvent(moment);
    }

    /// <returns>How long the clip lasts.</returns>
    protected float Play(string clip, bool loop = false)
    {
        skeletonAnimation?.Play(clip, loop);
        return GetAnimationDuration(clip);
    }

    protected virtual IEnumerator PreLogic()
    {
        Session.EventCounter();
        DecrementAmount();
        yield return null;
    }

    protected virtual IEnumerator PreLogic(Slot target)
    {
        Node.Position = target.Node.Position;
        if (skeletonAnimation != null && animationPre != "")
        {
            skeletonAnimation.Node.Active = true;
            yield return Wait.Seconds(GetAnimationDuration(animationPre));
        }
        yield return PreLogic();
    }

    protected virtual IEnumerator Logic()
    {
        yield return null;
    }

    protected virtual IEnumerator Logic(Slot target)
    {
        yield return null;
    }

    protected virtual IEnumerator PostLogic()
    {
        Session.EventCounter();
        yield return null;
    }

    protected virtual IEnumerator PostLogic(Slot target)
    {
        yield return PostLogic();
        if (skeletonAnimation == null || animationPost == "") yield break;
        yield return Wait.Seconds(GetAnimationDuration(animationPost));
        skeletonAnimation.Node.Active = false;
    }

    protected override void OnCreate() => UIAssistant.onShowPage += Disable;

    protected override void OnDisable()
    {
        if (Core.GetOrDefault<IBoosterLogic>() == this)
        {
            Core.Unregister(this);
            Core.Unregister<IHeldBooster>(this);
        }
        Core.GetOrDefault<UIManager>()?.UnRegisterBackable(this);
        if (turnOffController) TurnController(true);
        boosterButton.Alive()?.Deactivate();
        boosterButton = null;
        UIAssistant.onShowPage -= Disable;
        Node.Destroy();
    }

    IEnumerator LogicRoutine()
    {
        skeletonAnimation?.Node.Active = false;
        yield return IsSlotTargetRequired ? UseOnTarget() : Use();
        Cancel();
    }

    IEnumerator UseOnTarget()
    {
        Slot? target;
        while ((target = GetSlotFromInput()) == null)
        {
            // The level has turned out to be won, and waits for the booster to be put away.
            if (!Session.iteraction) yield break;
            yield return null;
        }
        ReportStep();
        isInUse = true;
        yield return PreLogic(target);
        yield return Logic(target);
        yield return PostLogic(target);
    }

    IEnumerator Use()
    {
        isInUse = true;
        yield return PreLogic();
        yield return Logic();
        yield return PostLogic();
    }

    void Spend()
    {
        if (boosterButton is not { boosterType: var type })
        {
            EngineLog.Error("Booster button is null!");
            return;
        }
        if (Core.Get<Inventory>() is not { } inventory || inventory.GetBooster(type) is not { } booster) return;
        inventory.DecCount(booster, 1);
        AnalyticCurrencyHelper.UpdateCurrency(AnalyticUpdateType.Increment, CurrencyType.Spent, type, 1);
        SaveGameAssistant.Save(ESaveCaterogy.Important, force: true);
    }
}
