using Purlpaws.Tags;

namespace Purlpaws;

// From a click on the garment, or a spool dropped on it, to a coloured layer.
public sealed partial class Knitting
{
    public static bool drawDebug;

    /// <summary>Ends when the last click has been applied: a pattern can take frames to load.</summary>
    Task lastTap = Task.CompletedTask;

    /// <summary>The spool that is being dragged.</summary>
    KnittingButton? _currentButton;

    /// <summary>Called with the name of a layer that has taken a yarn, or lost it.</summary>
    public Action<string>? onColorSuccess { get; set; }

    public bool AllowKnitting => _currentMode == EScreenMode.Knitting && !isLeaving;
    public bool AllowScrolling => _currentMode != EScreenMode.FinishKnitting;

    static IKnittingCommand Command => KnittingCommandHolder.CurrentCommand;
    static Camera ControlCamera => Core.Get<CameraManager>()!.main;

    public bool CanDragKnitButton(KnittingButton button) => _currentButton == null || _currentButton == button;

    public void SetCurrentKnitButton(KnittingButton button)
    {
        EngineLog.Info($"Set current knit button: {button}");
        _currentButton = button;
    }

    public void ReleaseKnitButton(KnittingButton button)
    {
        EngineLog.Info($"Release knit button: {button}");
        if (_currentButton == button) _currentButton = null;
    }

    public void InitKnittingCommand(IKnittingCommand command)
    {
        KnittingCommandHolder.CurrentCommand = command;
        Trace($"SetKnittingCommand {command}");
    }

    public void ResetKnitting()
    {
        KnittingCommandHolder.Reset();
        _knittingUI.DeactivateButtons();
        Trace(nameof(ResetKnitting));
    }

    /// <summary>Undoes a preview.</summary>
    public void RollBackKnitting()
    {
        Trace($"Rollback command {Command}");
        Command.Reset();
        KnittingCommandHolder.Reset();
    }

    /// <summary>The point of the world under the pointer.</summary>
    public Vector2 GetTouchRay() => ControlCamera.ScreenToWorld(Input.Position);

    public void PreviewKnitting(Vector2 screenPoint, Vector2 offset) =>
        Command.Preview(GetItemPart(screenPoint, offset, out var pointer), pointer);

    public async Task<bool> TryApplyKnitting(Vector2 screenPoint, Vector2 offset)
    {
        var part = GetItemPart(screenPoint, offset, out var pointer);
        // The garment sways: it can have moved from under a pointer that previewed it and stood still since.
        if (part == null) Command.Reset();
        return await ApplyByHand(part, pointer);
    }

    /// <summary>
    /// The player has clicked a spool. A garment of one layer takes the yarn at once, or "Ready" would knit another one
    /// than was chosen. Of several layers the player has to click one, so they blink.
    /// </summary>
    public void OfferYarn()
    {
        if (Layers.ToList() is [var only]) InTurn(() => ApplyByHand(only, only.Node.Position));
        else foreach (var layer in Layers) _knittingUI.BlinkMissingPart(layer.partRenderer);
    }

    /// <summary>The topmost part at a point of the screen; a price tag stands for its part.</summary>
    public ItemPartView? GetItemPart(Vector2 screenPoint, Vector2 offset, out Vector2 pointer)
    {
        pointer = ControlCamera.ScreenToWorld(screenPoint) + offset;
        return Colliders.At(pointer)
            .Select(static hit => hit.Node.Get<ItemPartProxy>()?.itemPartView ?? hit.Node.Get<ItemPartView>())
            .FirstOrDefault(part => part != null && Parts.Contains(part));
    }

    public bool IsAllowFinishKnitting() => IsAllowFinishKnitting(out _);

    /// <param name="missing">The first layer without yarn.</param>
    public bool IsAllowFinishKnitting(out ItemPartView? missing)
    {
        missing = Layers.FirstOrDefault(static layer => !layer.IsColored || layer.currentColorType == ChipColor.Random);
        return missing == null && Layers.Any();
    }

    /// <summary>A pattern would double the garment's fashion power, which it does only once.</summary>
    public bool ShowDoubleFpSign() => !Belongings.WasItemKnittedWithPattern(KnittingItem)
        && CostedParts.Any(static part => SpecialCaseSettings.GivesBonus(part.currentPatternGUID));

    internal static void Trace(string line)
    {
        if (drawDebug) EngineLog.Info(line);
    }

    void KnitByTap()
    {
        if (!Input.WentDown || !AllowKnitting) return;
        // A click on a popup is not meant for the garment behind it.
        if (UIEvents.ElementAt(Input.Position) is { } element && !element.IsWithin(_knittingUI.itemRoot)) return;
        if (GetItemPart(Input.Position, Vector2.Zero, out _) == null) return;
        var place = Input.Position;
        InTurn(() =>
        {
            Trace("ApplyKnitting from input");
            return TryApplyKnitting(place, Vector2.Zero);
        });
    }

    void InTurn(Func<Task> tap)
    {
        (lastTap = After(lastTap)).Forget();

        async Task After(Task earlier)
        {
            if (!earlier.IsCompleted) await Tasks.Until(() => earlier.IsCompleted, _cts.Token);
            await tap();
        }
    }

    async Task<bool> ApplyByHand(ItemPartView? part, Vector2 pointer)
    {
        bool isApplied = await InternalApplyKnitting(part, pointer, resetButtons: true, swapText: true);
        Report.changedColor |= isApplied;
        return isApplied;
    }

    /// <summary>Applies the current command, and brings up to date all that depends on the colouring.</summary>
    /// <param name="pointer">Zero if it is not the player's doing.</param>
    /// <param name="swapText">The player needs the hint no longer.</param>
    async Task<bool> InternalApplyKnitting(ItemPartView? part, Vector2 pointer, bool resetButtons, bool swapText)
    {
        var command = Command;
        if (_isInTutorial && command is ClearCommand) return false;
        if (part?.partRenderer == null)
        {
            Trace("Knitting FAILED");
            CalculateTags();
            return false;
        }

        bool isApplied = await command.Apply(part, pointer);
        if (!part.IsAlive()) return false;
        Trace($"Knitting command {command} {(isApplied ? "Success" : "not completed!")}");
        if (_acceptInput)
        {
            AnswerTouch(part, isApplied);
            _knittingUI.PlayKnittingSound(isApplied ? command.SoundName : command.FailSoundName);
        }
        if (isApplied)
        {
            _knittingUI.PlaySpokesColorSelect();
            _knittingUI.CheckCompleteButton(IsAllowFinishKnitting());
            onColorSuccess?.Invoke(part.PartNameTrimmed);
        }

        if (resetButtons) FillKnittingButtons(updateCounters: false);
        if (swapText)
        {
            PlayerSave.Character.swappedYarn = true;
            SaveGameAssistant.Save(ESaveCaterogy.Character, force: false);
            _knittingUI.DisableColoriseText();
        }
        if (command is BaseKnittingCommand { PreviousColor: not ChipColor.Random } used
            && (used.PreviousColor, used.PreviousPatternGuid) != (part.currentColorType, part.currentPatternGUID))
            Onboarding?.TrackKnittingColorChange(command);
        _knittingUI.UpdateExtraPriceTag(CalculateCoilsDebtsPriceWithDiscount());
        _knittingUI.UpdateDoubleFp(ShowDoubleFpSign());
        CalculateTags();
        return isApplied;
    }

    void AnswerTouch(ItemPartView part, bool isApplied)
    {
        if (isApplied && part.IsColored) part.KnitIn(KnitInTime);
        (part.priceTag as KnittingPriceTag)?.TapWiggle();
        _knittingUI.OnTapPriceTag(isApplied);
    }

    void CalculateTags() => _knittingUI.AddTags(KnittingItem?.longClothTag ?? 0,
        Layers.Any(static layer => SpecialCaseSettings.GivesBonus(layer.currentPatternGUID)) ? ClothTags.Patterned : 0);
}
