using Purlpaws.Abilities;

namespace Purlpaws.Tools;

/// <summary>Takes a player into a level and out of it again, for whoever doesn't care about the board.</summary>
public static class LevelWay
{
    static SessionAssistant Session => Core.Get<SessionAssistant>()!;

    /// <summary>Goes from any screen to the popup with the goals, as a player who has come at least that far.</summary>
    public static GamePopupUI Open(int level, bool isUnlimited = false)
    {
        var profile = Core.Get<ProfileAssistant>()!;
        if (profile.CurrentLevel < level) profile.AddLevel(level - profile.CurrentLevel);
        Stage.AwaitSave().importantData.previousAvatarLevel = profile.CurrentLevel;
        StepUntil(static () => Core.Get<SceneManager>()!.IsSceneFullyLoaded);
        LevelsHelper.LoadLevelAndGoToGame(level, isUnlimited).Forget();
        StepUntil(static () => Core.Get<SceneManager>()!.IsInTransition);
        AwaitScreen(SceneName.Game);
        return Nodes.First<GamePopupUI>()!;
    }

    /// <summary>Takes a player from any screen into a level, up to the first move.</summary>
    public static void Enter(int level)
    {
        Open(level);
        AwaitTurn();
    }

    /// <summary>Gives the player fashion power, which opens abilities.</summary>
    public static void GainFashionPower(int amount)
    {
        Stage.AwaitSave().importantData.extraFp += amount;
        UserStats.Current.UpdateAbilities(initial: true);
    }

    /// <summary>Picks an ability with the mouse's wheel, after a turn to the row's left end.</summary>
    public static void Pick(CharacterPowerupUI row, AbilityType type)
    {
        Input.FeedMove(ScreenAreaOf(row._slider.Node).Center);
        foreach (int notches in (int[])[row.Cards.Count, -row.AbilitiesToShow.FindIndex(it => it.Type == type)])
        {
            GameLoop.Step();
            Input.FeedWheel(new Vector2(0, notches));
            Play(0.5);
        }
    }

    public static void SetGems(int amount)
    {
        var inventory = Core.Get<Inventory>()!;
        inventory.DecCount(inventory.DiamondsItem, inventory.DiamondsItem.quantity);
        inventory.IncCount(inventory.DiamondsItem, amount);
    }

    /// <summary>Gives the player a running streak of that many wins.</summary>
    public static void SetStreak(int wins)
    {
        var streaks = Core.Get<WinStreaksController>()!;
        StepUntil(() => streaks.ActiveStreaks.Count > 0);
        streaks.ActiveStreaks.ForEach(streak => streak.SetProgress(wins));
    }

    /// <summary>Takes all moves away; ends on the offer of more, with all its buttons there.</summary>
    public static NoMoreMovesUI RunOutOfMoves()
    {
        (Session.movesCount, Session.timeLeft) = (0, 0);
        return Await<NoMoreMovesUI>(seconds: 2);
    }

    /// <summary>Loses the level; ends on the lose screen, with its buttons working.</summary>
    public static GameLostUI Lose()
    {
        Session.GameLose();
        return Await<GameLostUI>(seconds: 1.1);
    }

    public static void LoseAndLeave()
    {
        Lose();
        PressBack();
        AwaitScreen(SceneName.Map);
    }

    /// <summary>Wins with that many stars in the next frame, without a feast.</summary>
    public static void Win(int stars)
    {
        var (level, session) = (Game.CurrentLevel!, Session);
        (session.movesCount, session.timeLeft) = (0, 0);
        session.score = new[] { level.firstStarScore, level.secondStarScore, level.thirdStarScore }[stars - 1];
        session.GameWin();
        GameLoop.Step();
        session.StopAllRoutines();
        session.StartRoutine(session.YouWin());
    }

    /// <summary>Meets a goal of yarn, points, boxes, thimbles or bubbles; feast and win follow by themselves.</summary>
    public static void ReachGoal()
    {
        const int plenty = 999;
        var session = Session;
        session.score = Math.Max(session.score, Game.CurrentLevel!.targetScore);
        for (int i = 0; i < session.countOfEachTargetCount.Count; i++)
            session.countOfEachTargetCount[i] = session.countOfEachTargetCount[i] with { count = 0 };
        session.currentBlocksCount = session.currentThimblesCount = session.currentBubbleCount = plenty;
    }

    /// <summary>Goes on from the win screen, as soon as that can be tapped.</summary>
    public static GameWinUI PressNext()
    {
        var screen = Await<GameWinUI>();
        StepUntil(() => CanTap(screen.nextButton.Node));
        Play(0.5);
        Tap(screen.nextButton);
        return screen;
    }

    /// <summary>Steps the game until a view of that type is there, and for some seconds more.</summary>
    public static T Await<T>(double seconds = 0) where T : BaseUI
    {
        StepUntil(static () => Nodes.First<T>() != null, awaited: $"a {typeof(T).Name} is shown");
        var view = Nodes.First<T>()!;
        Play(seconds);
        return view;
    }
}
