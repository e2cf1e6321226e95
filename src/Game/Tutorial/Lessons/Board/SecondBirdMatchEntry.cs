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

    Move? Match => FindHintMove(_firstCoord, _secondCoord, chips: 3);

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
        // Shown from the start: who doesn't know what to do may press nothing.
        var showing = StartRoutine(HintRoutine(ShowMatch));
        var press = AwaitPress();
        while (showHint && !press.IsDone) yield return null;
        EndWords();
        while (showHint) yield return null;

        showing.Stop();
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
        bird.IsTaught = true;
        bird.OnFlightStart += OnBirdFlyStart;
        bird.OnFlightComplete += Complete;
        UndoLater(() =>
        {
            bird.OnFlightStart -= OnBirdFlyStart;
            bird.OnFlightComplete -= Complete;
        });
    }

    void OnBirdFlyStart() => showHint = false;

    void ShowMatch()
    {
        if (Match is not { } move) return;
        // Beside the pet, and not on the words' paper, which is too low for a picture.
        Hud?.ShowHint(CatHintUI.CatHintType.SimpleBird, move);
        Session.ForceShowHint(move);
    }

    void HideOverlay()
    {
        _ui.Alive()?.HideAndDestroy();
        // The player may leave the bird alone for the rest of the level.
        IsWaiting = true;
    }
}
