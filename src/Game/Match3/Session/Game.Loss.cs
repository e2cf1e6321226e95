using System.Collections;

namespace Purlpaws;

// The show after a loss. It costs the player nothing but the streaks.
public sealed partial class Game
{
    void GameOnLose()
    {
        // The loss ends the streak.
        int streakProgress = StreakAtStake;
        RecordLoss();
        // A player who leaves the level gets no lose screen.
        if (Session.Verdict == ELevelResultName.abandon) return;
        _acceptInput = false;
        DeactivateCurtainMenu();
        SceneHelper.PlayMusicForScene(Scene.LoseScreen);
        StartRoutine(ShowLoseScreen(streakProgress));
    }

    IEnumerator ShowLoseScreen(int streakProgress)
    {
        var offer = _noMoreMovesUI;
        TryCancelNoMoreMoves();
        do yield return null;
        while (offer.IsAlive());

        if (Helpers.CreateInstance<GameLostUI>(GameLostUI.Template) is not { } screen)
        {
            QuitOnClick();
            yield break;
        }
        screen.crossOnClick = Once(() =>
        {
            screen.HideAndDestroy();
            QuitCor();
        });
        screen.replayOnClick += Once(ReplayOnClickFromLostPopup);
        AudioAssistant.Shot("YouLose");
        if (HidesCross) screen.HideCrossButton();
        screen.Activate();
        screen.HandleStreakLoseAnimation(streakProgress);
    }
}
