using System.Collections;

namespace Purlpaws;

/// <summary>
/// Lets the player play until a bird is made, and then hints at the match that sets it off. No cell is blocked. It ends
/// with the bird's flight, or when the level is left.
/// </summary>
public sealed class SecondBirdMatchEntry : BoardLesson
{
    bool isBirdMade, showHint;

    public required int2 _firstCoord { get; init; }
    public required int2 _secondCoord { get; init; }

    protected override bool CompletesItsQuest => true;

    protected override IEnumerator Teach()
    {
        IsWaiting = true;
        ListenForSpecials(OnBombGenerate);
        while (!isBirdMade) yield return null;
        yield return AwaitPlayersTurn();
        if (!showHint) yield break;

        // The lesson that made the bird has given the controls back meanwhile.
        BlockControlsButThePause();
        LiftHints();
        ListenForDestroyedChips(() => showHint = false);
        yield return ShowOverlay();
        Place(ShowText);
        var press = AwaitPress();
        while (showHint && !press.IsDone) yield return null;
        EndWords();
        var hinting = StartRoutine(HintRoutine(ShowHint));
        while (showHint) yield return null;

        hinting.Stop();
        Session.BlockHint = false;
        Hud?.SetupAfterHintTutorial();
        HideOverlay();
    }

    protected override void OnGameEnd()
    {
        showHint = false;
        IsWaiting = true;
    }

    protected override void OnGameExit() => Complete();

    void OnBombGenerate(int2 coord, ChipType type, ChipColor color, Chip chip)
    {
        if (type != ChipType.Bird || isBirdMade) return;
        (isBirdMade, showHint, IsWaiting) = (true, true, false);
        BlockControlsButThePause();
        if (chip.logic is not Bird bird) return;
        bird.OnFlightStart += OnBirdFlyStart;
        bird.OnFlightComplete += Complete;
        UndoLater(() =>
        {
            bird.OnFlightStart -= OnBirdFlyStart;
            bird.OnFlightComplete -= Complete;
        });
    }

    void OnBirdFlyStart() => showHint = false;

    void ShowHint()
    {
        if (FindHintMove(_firstCoord, _secondCoord, chips: 3) is not { } move) return;
        Hud?.ShowHint(CatHintUI.CatHintType.SimpleBird, move, isTutorial: true);
        Session.ForceShowHint(move);
    }

    void HideOverlay()
    {
        _ui.Alive()?.HideAndDestroy();
        // The player may leave the bird alone for the rest of the level.
        IsWaiting = true;
    }
}
