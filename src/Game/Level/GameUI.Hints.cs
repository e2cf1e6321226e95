using System.Collections;
using CatHintType = Purlpaws.CatHintUI.CatHintType;

namespace Purlpaws;

// The pet's thoughts about the next move.
public sealed partial class GameUI
{
    const float EmotionDelay = 0.5f, ShownFor = 4.5f;

    /// <summary>The height that the pet's thoughts need above the board in a tall window.</summary>
    const float RoomForThoughts = 390;

    Routine? _hintRoutine;
    CatHintUI? hintUi;

    /// <summary>Whether hints disappear by themselves. They stay in the first levels, and during lessons.</summary>
    bool _autoHintDestroy = true;

    public required UIRect _hintAnchor { get; init; }

    /// <summary>A canvas over the board that is lifted with the hints. Nothing hangs on it today.</summary>
    public required Canvas boardCanvas { get; init; }

    public bool IsHintShown => hintUi.IsAlive();

    /// <summary>Thinks of a move, if the player's level still allows help of that kind.</summary>
    public void ShowHint(CatHintType type, Move move) => ShowHint(type, move, isTutorial: false);

    public void ShowHint(CatHintType type, Move move, bool isTutorial)
    {
        if (!IsHintAllowed(type, move)) return;
        DestroyHint();
        _hintRoutine = StartRoutine(Think(type, move, isTutorial));
        Core.Map<SessionEventBus>(bus => bus.onChipSwapInit += DestroyHint);
    }

    /// <summary>Lifts hints over the veil of a lesson, and keeps them there.</summary>
    public void SetupForHintTutorial() => SetupHints(DrawLayers.TutorialUI, autoDestroy: false);

    public void SetupAfterHintTutorial() => SetupHints(DrawLayers.GameUI, autoDestroy: true);

    void SetupHints(string layer, bool autoDestroy)
    {
        boardCanvas.SortingLayer = _hintAnchor.Node.Get<Canvas>()!.SortingLayer = layer;
        _autoHintDestroy = autoDestroy;
    }

    static bool IsHintAllowed(CatHintType type, Move move)
    {
        int level = Game.CurrentLevelNumber;
        if (level < ProjectParameters.MaxCatHintLevel)
            return type != CatHintType.FishCombo || level <= ProjectParameters.FishHintLevel;
        return type == CatHintType.Mix
            && !move.solution!.chips.Exists(static chip =>
                chip.chipType is ChipType.SimpleChip or ChipType.Thimble or ChipType.ExtraMoves);
    }

    IEnumerator Think(CatHintType type, Move move, bool isTutorial)
    {
        bool isFast = Game.CurrentLevelNumber <= ProjectParameters.MaxFastHintLevel;
        var cells = CellsOf(move);
        // A picture that belongs to a lesson's words comes with them.
        var words = isTutorial ? Nodes.First<TutorialUI>() : null;
        if (words is not { HasText: true }) words = null;
        if (words == null)
            yield return Wait.Seconds(
                isFast ? ProjectParameters.DelayBeforeFTUEThoughts : ProjectParameters.DelayBeforeThoughts);
        // Boosters and the pet's plate change the board without a swap.
        if (!cells.SequenceEqual(CellsOf(move))) yield break;
        if (isFast) _autoHintDestroy = false;

        if (Array.Find(CatHintTemplates.Entries, entry => entry.type == type) is { template: { } template })
            hintUi = words != null ? AddTo(words, template) : AddThought(template);
        if (hintUi.IsAlive())
        {
            hintUi.isTutorial = isTutorial;
            hintUi.Setup(move);
        }
        yield return Wait.Seconds(EmotionDelay);
        catView?.PlayEmoji(GameScreenEventType.Hint);
        if (!_autoHintDestroy) yield break;
        yield return Wait.Seconds(ShownFor);
        DestroyHint();
    }

    static CatHintUI? AddTo(TutorialUI words, string template)
    {
        string path = CatHintTemplates.PathOf(template, CatHintTemplates.Place.InWords);
        var place = words.panel.AddRect("Picture");
        var picture = Helpers.CreateInstance<CatHintUI>(path, place.Node);
        if (picture != null) words.ShowBeforeText(place, picture.Node.Rect!.Size);
        return picture;
    }

    /// <summary>
    /// Stands between the pet and the board in a tall window. A wide one has no room there: the pet moves aside for it.
    /// </summary>
    CatHintUI? AddThought(string template)
    {
        const float air = 8, tail = 28;
        string path = CatHintTemplates.PathOf(
            template, IsWide ? CatHintTemplates.Place.BesidePet : CatHintTemplates.Place.BelowPet);
        if (Helpers.CreateInstance<CatHintUI>(path, _hintAnchor.Node) is not { } thought) return null;

        float boardTop = Core.GetOrDefault<GameCamera>()?.BoardTop ?? Screen.Height;
        float board = (Screen.Height - boardTop) / Top.Node.LocalScale.Y;
        // From the frame at the pet's side to the pet, or from the shelf to the board.
        float gap = Top.Width / 2 - SideMargin - frameSize.X, way = gap - CatTail;
        var room = IsWide
            ? Area.Between(new(air - gap, -ShelfTop), new(CatMiddle - CatWidth / 2 + way - tail, -air))
            : Area.Between(new(-Top.Width / 2, air - board), new(Top.Width / 2, -TopHeight - tail));
        var size = thought.Node.Rect!.Size;
        float scale = Math.Min(1, Math.Min(room.Width / size.X, room.Height / size.Y));
        _hintAnchor.Node.LocalScale = new Vector2(scale);
        _hintAnchor.AnchoredPosition = IsWide ? new(room.Right - scale * size.X / 2, room.Center.Y) : room.Center;
        if (IsWide) MovePetAside(way);
        return thought;
    }

    void MovePetAside(float way) =>
        catRoot.Node.Parent!.Rect!.SlideXTo(way, Theme.Motion.Slow).WithEase(Ease.InOutSine);

    static List<Slot?> CellsOf(Move move) => move.solution?.chips.ConvertAll(static chip => chip.slot) ?? [];

    internal void DestroyHint()
    {
        Core.Map<SessionEventBus>(bus => bus.onChipSwapInit -= DestroyHint);
        _hintRoutine?.Stop();
        _hintRoutine = null;
        if (!hintUi.IsAlive()) return;
        var gone = hintUi.Node;
        hintUi = null;
        // On a lesson's paper, the picture would leave a gap beside the words: it goes with them.
        if (gone.GetAbove<TutorialUI>() != null) return;
        MovePetAside(0);
        gone.ScaleTo(0, Theme.Motion.Quick).WithEase(Theme.Motion.Go).Completed(() => gone.Destroy());
    }
}
