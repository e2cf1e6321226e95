namespace Purlpaws;

// The last few moves. Their number becomes the strongest thing on the screen, white on red, and only a light around
// its frame pulses.
public sealed partial class GameUI
{
    const float GlowTime = 0.6f, GlowAlpha = 0.5f;

    bool areMovesFew;

    /// <summary>The red cloth behind the number, with the light; clear while there are moves enough.</summary>
    public required CanvasGroup FewMoves { get; init; }

    /// <summary>The light around the red cloth, which pulses.</summary>
    public required CanvasGroup movesGroup { get; init; }

    public void AnimateMovesGlow()
    {
        CancelFiveMovesFlow();
        if (Core.GetOrDefault<SessionAssistant>()?.currentState == SessionAssistant.State.BonusGame) return;
        ShowFewMoves(true);
        AudioAssistant.Shot("few_moves");
        movesGroup.FadeTo(GlowAlpha, GlowTime).Loops(-1, yoyo: true);
    }

    public void CancelFiveMovesFlow()
    {
        Tweens.Kill(movesGroup);
        movesGroup.Alpha = 1;
        ShowFewMoves(false);
    }

    void ShowFewMoves(bool areFew)
    {
        areMovesFew = areFew;
        FewMoves.FadeTo(areFew ? 1 : 0, Theme.Motion.Quick);
        MovesLabel.Node.Get<TextProxy>()!.color = areFew ? Color.White : Theme.Colors.Ink;
    }
}
