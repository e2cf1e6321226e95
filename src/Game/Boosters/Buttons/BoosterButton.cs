/*
 * Decides what a tap on a booster means and keeps the button in step with the session. OnClick
 * either cancels the booster in hand, asks to buy one, calls a named operation, or takes the
 * booster up by creating its IBoosterLogic. TakeUp then shows the button as held, tells the
 * listeners and moves the session to its Booster state. Events of the session bus, heard only
 * while the component is enabled, switch the button on and off and refresh its count.
 */
using System.Collections;

namespace Purlpaws;

public enum BoosterButtonType
{
    /// <summary>The button puts its booster into the player's hand.</summary>
    Page = 0,

    /// <summary>Calls an operation by name on its own object, and does nothing else.</summary>
    Message = 1,
}

/// <summary>A booster at the foot of the board. A tap takes it up, puts it back, or asks to buy some.</summary>
public sealed partial class BoosterButton : Component
{
    /// <summary>
    /// The bus that OnEnable subscribed to, kept so that OnDisable leaves the same one; null while
    /// there is none.
    /// </summary>
    SessionEventBus? bus;
    /// <summary>
    /// The unscaled time of the latest take-up or put-back. It starts at minus infinity, so that a
    /// first tap can't pass for the second of a double press.
    /// </summary>
    double switchedAt = double.NegativeInfinity;

    public event Action<BoosterButton>? onActivate, onDeactivate;

    /// <summary>The player has done a step of the booster's use, counted from 0.</summary>
    public event Action<int>? onLogicUsage;

    public required BoosterType boosterType { get; init; }
    public required string itemGuid { get; init; }
    public BoosterButtonType type { get; init; }

    /// <summary>What a <see cref="BoosterButtonType.Message"/> button calls.</summary>
    public string value { get; init; } = "";

    public required Button button { get; init; }
    public required ItemCounter counter { get; init; }

    /// <summary>The patch that the counter lies on.</summary>
    public required Node _counterTransform { get; init; }

    public required TextProxy freeCounter { get; init; }

    /// <summary>
    /// True while the component is enabled. It doesn't mean that the booster is in hand; the
    /// manager's activeButton tells that.
    /// </summary>
    public bool active { get; private set; }

    /// <summary>The booster isn't locked.</summary>
    public bool IsAvailable { get; private set; } = true;

    /// <summary>A lesson gives the booster for free.</summary>
    public bool InTutorial { get; private set; }

    static SessionAssistant? Session => Core.GetOrDefault<SessionAssistant>();

    /// <summary>
    /// A booster can be taken up only on a board at rest: the session and the field are idle, no
    /// solution is waiting, no chip is busy, no basket is about to open, and the scene isn't a
    /// booster screen that refuses input.
    /// </summary>
    static bool IsBoardReady => Session is { currentState: SessionAssistant.State.Field } session
        && Core.Get<FieldAssistant>()?.currentState == FieldAssistant.State.Idle
        && !session.IsAnySolution() && Chip.busyList.Count == 0 && Basket.AboutToOpenCount == 0
        && Core.GetOrDefault<SceneManager>()?.CurrentScene is not IBoosterScreen { isAcceptInput: false };

    public void OnClick()
    {
        // The second press of a double click would undo the first.
        if (DoublePress.IsSecond(switchedAt)) return;
        // With a booster in hand, a tap on any of the buttons only tries to cancel that one.
        // Changing to another booster therefore takes two taps.
        if (Core.GetOrDefault<IBoosterLogic>() is { } held)
        {
            // Noted before Cancel, and just for a put-back on the same button, so that the second
            // press of a double click doesn't take the booster up again.
            if (held.boosterButton == this && held.CanBack) switchedAt = Time.Unscaled;
            // With a chip chosen, the paw puts itself back.
            if (!held.isInUse) held.Cancel();
            return;
        }
        if (!IsBoardReady) return;

        if (Core.Get<Inventory>()?.GetBooster(boosterType) is not { } booster)
        {
            EngineLog.Warning($"Booster '{boosterType}' is null!");
        }
        else if (booster.quantity < 1 && !InTutorial)
        {
            EngineLog.Info($"Not enough boosters of type '{boosterType}'. Please purchase some!");
            bus?.StartBoosterPurchase(booster.baseGUID);
        }
        else if (type == BoosterButtonType.Message)
        {
            // Neither a logic nor a change of state follows here, and the stock isn't reduced by
            // this class.
            Node.Call(value);
        }
        else
        {
            TakeUp();
        }
    }

    public void Activate()
    {
        StartGlowing();
        onActivate?.Invoke(this);
    }

    public void Deactivate()
    {
        StopGlowing();
        onDeactivate?.Invoke(this);
    }

    public void SetFree()
    {
        ShowFree(true);
        freeCounter.Say("tutorial/booster_free");
    }

    public void RemoveFree() => ShowFree(false);

    /// <param name="delay">In real seconds.</param>
    public void EnableItemCounter(float delay) => Tweens.After(delay, () =>
    {
        counter.Enabled = true;
        counter.Refresh();
    }, Clock.Unscaled).LivingWith(this);

    protected override void OnCreate()
    {
        // Read before any flash can change it, as Flash swells the figure from this size.
        initialSkeletonScale = iconSkeleton.Node.LocalScale;
        imgRibbon.Node.Active = freeCounter.Node.Parent!.Active = false;
        hintGlow.Enabled = hintSprite.Enabled = false;
        button.Wired = OnClick;
        // The inventory may not be there yet, so the counter is bound by a routine that asks again
        // each frame.
        StartRoutine(BindCounter());
    }

    protected override void OnEnable()
    {
        active = true;
        if ((bus = Core.GetOrDefault<SessionEventBus>()) == null) return;
        bus.onStateChange += OnStateChange;
        bus.onMovesCountChange += OnMovesCountChange;
        bus.onBoosterPurchased += OnBoosterPurchased;
    }

    protected override void OnDisable()
    {
        active = false;
        if (bus == null) return;
        bus.onStateChange -= OnStateChange;
        bus.onMovesCountChange -= OnMovesCountChange;
        bus.onBoosterPurchased -= OnBoosterPurchased;
        bus = null;
    }

    void TakeUp()
    {
        // An unknown booster leaves the button and the session as they were, since nothing has
        // been changed up to here.
        if (IBoosterLogic.Create($"{boosterType}") is not { } logic) return;
        // The logic gets its lesson flag, its button and its listener before Enable, so that it
        // can use them as soon as it starts.
        logic.InTutorial = InTutorial;
        logic.SetBoosterButon(this);
        logic.onLogicUsage += OnLogicUsage;
        logic.Enable();
        switchedAt = Time.Unscaled;
        Activate();
        // OnStateChange passes over this state, so the button stays usable and a second tap can
        // put the booster back.
        Session?.ChangeState(SessionAssistant.State.Booster);
    }

    /// <summary>
    /// The badge and the counter take turns: one of them is hidden whenever the other is shown.
    /// InTutorial also lets OnClick through with a stock of 0.
    /// </summary>
    void ShowFree(bool isFree) =>
        (InTutorial, _counterTransform.Active, freeCounter.Node.Parent!.Active) = (isFree, !isFree, isFree);

    IEnumerator BindCounter()
    {
        while ((counter.invItem = Core.GetOrDefault<Inventory>()?.GetBooster(boosterType)) == null) yield return null;
        counter.Refresh();
    }

    void OnLogicUsage(IBoosterLogic logic, int step)
    {
        // The glow ends with the first step, but the manager's activeButton stays set until
        // Deactivate is called.
        StopGlowing();
        onLogicUsage?.Invoke(step);
        if (logic.boosterType == BoosterType.Pin) AnalyticHelper.LogFtue(FTUEEventType.apply_booster_pin);
        if (logic.boosterType == BoosterType.Basket) AnalyticHelper.LogFtue(FTUEEventType.apply_booster_basket);
    }

    void OnStateChange(SessionAssistant.State last, SessionAssistant.State now)
    {
        if (now == SessionAssistant.State.Booster) return;
        // Back in Field with 0 moves left the button stays off; in states other than Field and
        // Booster it is off whatever the moves.
        button.Interactable = now == SessionAssistant.State.Field && Session?.movesCount > 0;
        // Switched off, it destroys itself.
        if (!button.Interactable) Core.GetOrDefault<IBoosterLogic>()?.Node.Active = false;
    }

    void OnMovesCountChange(int moves)
    {
        if (Session is not { } session) return;
        // Running out of moves switches the button off in any state. Gained moves switch it on
        // only in Field; otherwise the next change of state decides.
        if (moves <= 0 || session.currentState == SessionAssistant.State.Field) button.Interactable = moves > 0;
    }

    void OnBoosterPurchased(string guid) => counter.Refresh();
}
