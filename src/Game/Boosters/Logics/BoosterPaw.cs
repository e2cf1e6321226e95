using System.Collections;

namespace Purlpaws;

/// <summary>
/// Swaps two neighbours, whether or not they match, and costs no move. It is paid for only when they have changed
/// places; until then its own button or Escape puts it back.
/// </summary>
public sealed class BoosterPaw : IBoosterLogic
{
    const int MAX_NEIGHBOR_CELLS_DIST = 1;
    const float INPUT_DELAY = 0.1f, PawExitTime = 0.16f;

    /// <summary>The cells to which the first chip can go.</summary>
    readonly List<Slot> _swapSlotsTemp = new();

    /// <summary>What the hand has asked for: one chip, or by a drag also its new place. It can be ahead of the paw.
    /// </summary>
    readonly Queue<(Slot Chip, Slot? Place)> wishes = new();

    BoosterPawHint? _hintInstance;
    bool isSwapping;

    public required BorrowedPaw paw { get; init; }

    public override bool CanBack => !isSwapping;
    public override bool IsSlotTargetRequired => true;

    static bool IsClickStart => Input.WentDown || Input.Touches is [{ Phase: TouchPhase.Began }, ..];
    static bool IsClickEnd => Input.WentUp || Input.Touches is [{ Phase: TouchPhase.Ended }, ..];
    static bool IsClickHold => Input.Held || Input.Touches.Count > 0;

    bool IsBoosterCancelClick =>
        GetBoosterButtonClick() is { InTutorial: false } button && button.boosterType == boosterButton?.boosterType;

    public static bool CanSwap(Slot? from, Slot? to) => from?.chip is { } chip && to != null
        && Math.Abs(from.coord.x - to.coord.x) + Math.Abs(from.coord.y - to.coord.y) <= MAX_NEIGHBOR_CELLS_DIST
        && Board.IsIdleOrNoneState() && Session.CanSwapByPlayer(chip, to);

    public static IEnumerable<Slot> GetAvailableSwapSlots(Slot from) =>
        Utils.allSides.Select(side => from[side]).OfType<Slot>().Where(next => CanSwap(from, next));

    public override bool FilterTarget(Slot slot) => slot is
    {
        hasBlock: false,
        chip: { IsReleasing: false, busy: false, destroying: false, chipBlock: null or { isSwappable: true } },
    };

    protected override IEnumerator PreLogic()
    {
        Session.EventCounter();
        yield return null;
    }

    protected override IEnumerator Logic(Slot target)
    {
        // The player can choose while it loads.
        StartRoutine(paw.Load());
        _hintInstance = ContentAssistant.GetItem<BoosterPawHint>(BoosterPawHint.Template);
        yield return Session.WaitChipsStableTime(INPUT_DELAY);

        var first = target;
        Choose(first);
        // A level that is won or runs out of time meanwhile allows no more swaps.
        while (Session.iteraction && !Session.IsLevelReachedLimit())
        {
            yield return null;
            if (IsClickStart && IsBoosterCancelClick)
            {
                // Otherwise the end of this press would take the booster up again.
                while (IsClickHold && !IsClickEnd) yield return null;
                break;
            }
            if (!wishes.TryDequeue(out var wish) || !SessionAssistant.CanSwapToSlot(wish.Chip)) continue;
            bool isDrag = wish.Place != null;
            if (wish.Chip != first && (isDrag || !_swapSlotsTemp.Contains(wish.Chip))) Choose(first = wish.Chip);
            var second = wish.Place ?? wish.Chip;
            if (!_swapSlotsTemp.Contains(second)) continue;
            yield return Swap(first, second);
            break;
        }
        HideHints();
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        Core.Map<ControlAssistant>(hand =>
        {
            hand.tap += Tap;
            hand.swap += Drag;
        });
    }

    protected override void OnDisable()
    {
        Core.Map<ControlAssistant>(hand =>
        {
            hand.tap -= Tap;
            hand.swap -= Drag;
        });
        base.OnDisable();
    }

    protected override void OnDestroy() => _hintInstance.Alive()?.Node.Destroy();

    void Tap(Slot slot)
    {
        if (isInUse) wishes.Enqueue((slot, null));
    }

    void Drag(Chip chip, Side side, float speed)
    {
        if (isInUse) wishes.Enqueue((chip.slot!, chip.slot![side]));
    }

    static Vector2 GetSlotMiddlePos(Slot a, Slot b) => (a.Node.Position + b.Node.Position) / 2;

    void Choose(Slot first)
    {
        _swapSlotsTemp.Clear();
        _swapSlotsTemp.AddRange(GetAvailableSwapSlots(first));
        _hintInstance?.ShowHints(_swapSlotsTemp);
        _hintInstance?.HighlightChip(first);
    }

    IEnumerator Swap(Slot first, Slot second)
    {
        if (!CanSwap(first, second))
        {
            EngineLog.Info($"[{nameof(BoosterPaw)}] Can't swap slots: '{first.coord}' and '{second.coord}'");
            yield break;
        }
        isSwapping = true;
        if (Session.SwapSlots(first, second))
        {
            ReportStep();
            DecrementAmount();
        }
        HideHints();
        yield return paw.Paw?.PlayDragAnim(GetSlotMiddlePos(first, second), PawExitTime, timeScale: 1);
        EngineLog.Info($"[{nameof(BoosterPaw)}] Swap slots: '{first.coord}' and '{second.coord}'");
    }

    void HideHints()
    {
        _hintInstance?.HideHints();
        _hintInstance?.HideSlotHighlight();
    }

    /// <summary>The button under the pointer, unless the menu or a popup lies over it.</summary>
    static BoosterButton? GetBoosterButtonClick() =>
        UIEvents.ElementAt(Input.Position)?.GetAbove<BoosterButton>();
}
