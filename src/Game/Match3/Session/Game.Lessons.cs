namespace Purlpaws;

// What lessons ask of the level's screen.
public sealed partial class Game
{
    /// <summary>After this level a new player names the pet.</summary>
    const int NamingLevel = 9;

    public BoosterButtonManager? GetBoosterManager() => _ui?.boosterManager;

    public void BlockBoosters() => GetBoosterManager()?.LockBoosters(CurrentLevelNumber - 1);
    public void UnblockBoosters() => GetBoosterManager()?.UnlockBoosters();

    /// <summary>The boosters and the pause stop working, or work again.</summary>
    public void BlockUnblockUI(bool block)
    {
        if (_ui == null) return;
        _ui.boosterManager.BlockUnblockBoosters(block, BoosterType.None);
        if (block) _curtainMenuUI?.BlockUi();
        else _curtainMenuUI?.UnBlockUi();
    }

    /// <summary>The pause works during a lesson, and lies over its veil.</summary>
    public void SetupCurtainForTutorial()
    {
        CurtainMenuUI.Current?.UnBlockUi();
        CurtainMenuUI.Current?.SetSortingLayer(DrawLayers.TutorialUI);
    }

    public void SetupCurtainAfterTutorial() => CurtainMenuUI.Current?.SetSortingLayer(DrawLayers.Popup);

    public void SetTargetSortingLayer(string layer) => _ui?.SetTargetSortingLayer(layer);
    public Vector2 GetTargetBarPos() => _ui?.GetTargetPos() ?? default;

    static bool CheckLevel6SpecialFtue() => !IsFtueCompleted && CurrentLevelNumber == NamingLevel;

    // TODO(tutorial): at the step ScrollMap, TutorialChooseCatNameUI comes first: it slides the currency bar in,
    // completes the first lessons and pays the start balance, and the back key is off meanwhile
    static void TryShowCatNameTutorial(Action onCompleted) => onCompleted.SafeInvoke();
}
