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
        var offer = _noMoreMovesUI.Alive();
        _noMoreMovesUI = null;
        // Its dark stays until the lose screen brings its own. Otherwise the board would light up between the two.
        offer?.Backdrop = null;
        offer?.Hide();
        do yield return null;
        while (offer is { IsComing: true });
        offer?.Node.Destroy();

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
        if (offer != null) screen.Backdrop?.SkipFade();
        screen.HandleStreakLoseAnimation(streakProgress);
    }
}
