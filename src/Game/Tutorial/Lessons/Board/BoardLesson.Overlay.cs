using System.Collections;

namespace Purlpaws;

// The overlay over the board. Cells are larger or smaller with each board and window, so a spotlight on them is
// authored in cells.
public abstract partial class BoardLesson
{
    Routine? placing;

    /// <summary>The overlay; null until <see cref="ShowOverlay"/>.</summary>
    protected TutorialUI? _ui { get; private set; }

    public TutorialUIParams _whiteCircleParams { get; init; } = TutorialUIParams.Pointer;
    public TutorialUIParams _textParams { get; init; } = new();
    public LocalizedString? _text { get; init; }

    /// <summary>The shape of the spotlight.</summary>
    public Sprite? _texture { get; init; }

    static Vector2 CellOnScreen => BoardCamera.WorldToScreen(new Vector2(ProjectParameters.SlotOffset))
        - BoardCamera.WorldToScreen(Vector2.Zero);

    static Camera BoardCamera => Core.Get<CameraManager>()!.board;

    /// <summary>Makes the overlay, with all its elements hidden, and waits until they can be placed.</summary>
    /// <param name="withBoard">It is drawn with the board, below the pet and its thoughts.</param>
    protected IEnumerator ShowOverlay(bool withBoard = false)
    {
        var overlay = _ui = CreateOverlay();
        if (withBoard) overlay.SetupForHint();
        overlay.SetBgRaycast(false);
        // A click on the words must not reach the boosters below them.
        overlay.panel.Node.Get<Drawable>()?.CatchesTouches = true;
        overlay.Activate();
        // This overlay is newer than the pause's button, and would lie over it.
        if (canPause) GameController.SetupCurtainForTutorial();
        StartRoutine(HintRoutine(LeaveIfInVain));
        while (!overlay.init) yield return null;
    }

    /// <summary>Places the elements now, and again when the window's shape or the reading direction changes.</summary>
    protected void Place(Action<TutorialUI> place)
    {
        placing?.Stop();
        placing = StartRoutine(Follow());

        IEnumerator Follow()
        {
            while (_ui.IsAlive())
            {
                var (size, isMirrored) = (Screen.Size, LocalizationAssistant.IsArabic);
                place(_ui);
                while (Screen.Size == size && LocalizationAssistant.IsArabic == isMirrored) yield return null;
                // The level and its cameras follow first.
                yield return Wait.Seconds(Theme.Motion.Quick);
            }
        }
    }

    protected void ShowText(TutorialUI ui) => ui.SetupNewText(_textParams, _text);

    /// <summary>
    /// Waits for a press on the level. One on the words' speaker or on the pause doesn't count, nor does one that was
    /// meant for the board, as the words appear: the player still needs them.
    /// </summary>
    protected AnyPress AwaitPress()
    {
        double shownSince = Time.Unscaled;
        return _ui!.Node.Add(new AnyPress { Ignores = IsForAnother });

        bool IsForAnother(Node? met) => Time.Unscaled - shownSince < DoublePress.Reaction
            || Cover.Topmost != null || met?.Get<Control>() != null
            && (met.IsWithin(_ui.panel.Node) || CurtainMenuUI.Current is { } menu && met.IsWithin(menu.Node));
    }

    /// <summary>Removes the text and the pointer, and leaves the rest of the overlay.</summary>
    protected void EndWords()
    {
        placing?.Stop();
        _ui.Alive()?.EndWords();
    }

    protected void Darken(TutorialUI ui, Action? done = null)
    {
        ui.SetupGradient(true, _texture);
        ui.ResetBackgroundFade();
        ui.AnimateBackground(TutorialUI.Dark, TutorialUI.DarkeningTime, done);
    }

    /// <param name="inCells">Its size, and its distance from the anchor.</param>
    /// <param name="anchor">A point of the board.</param>
    protected static void LightCells(TutorialUI ui, TutorialUIParams inCells, Vector2 anchor)
    {
        float cell = ProjectParameters.SlotOffset;
        ui.SetupMaskRect(inCells);
        ui.SetMaskRectPos(FromBoard(ui, anchor + inCells.anchoredPosition * cell));
        ui._maskRect.SizeDelta = inCells.sizeDelta * CellOnScreen;
    }

    /// <summary>Puts the pointer's ring round a cell.</summary>
    /// <param name="rotation">Where the paw comes from: at 0 from the lower right.</param>
    /// <param name="cells">The ring's size.</param>
    protected static void RingCell(TutorialUI ui, Vector2 middle, float rotation = 0, float cells = 1)
    {
        ui.SetupWhiteCircle(TutorialUIParams.Pointer with { rotation = rotation });
        ui.SetWhiteCirclePos(FromBoard(ui, middle));
        ui.WhiteCircle.Node.Rect!.SizeDelta = cells * CellOnScreen;
    }

    /// <summary>The pointer drags from one cell to the other, again and again.</summary>
    protected void ShowSwipe(TutorialUI ui, int2 from, int2 to)
    {
        var (start, end) = (FromBoard(ui, MiddleOf(from)), FromBoard(ui, MiddleOf(to)));
        Tweens.Kill(ui.WhiteCircle.Node);
        RingCell(ui, MiddleOf(from), TurnFor(from, to));
        TutorialHelper.MoveCircle(ui.WhiteCircle.Node, start, end);
    }

    /// <summary>The paw, which comes from the lower right at first, must not lie on the cell it swaps with.</summary>
    static float TurnFor(int2 from, int2 to) => to.y < from.y ? 90 : to.x > from.x ? -64 : 0;

    /// <summary>The middle of a cell on the board, which may also be a hole.</summary>
    protected static Vector2 MiddleOf(int2 cell) => Slot.GetAll() is [{ coord: var known } slot, ..]
        ? slot.Node.Position + new Vector2(cell.x - known.x, cell.y - known.y) * ProjectParameters.SlotOffset
        : default;

    /// <summary>The point of the overlay that covers a point of the board.</summary>
    protected static Vector2 FromBoard(TutorialUI ui, Vector2 point) =>
        Camera.Showing(ui.Node) is { } camera ? BoardCamera.CameraToCameraPoint(camera, point) : point;
}
