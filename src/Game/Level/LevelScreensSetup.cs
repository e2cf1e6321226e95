/*
 * Registers the templates of the HUD, popups, hints and score bubbles of a level, and the words
 * for its live labels, so that screens can be created from them by name.
 */
namespace Purlpaws;

/// <summary>Sets up the HUD and the popups around a level.</summary>
sealed class LevelScreensSetup : Subsystem
{
    public override void RegisterTemplates()
    {
        GameUI.Register();
        GameScreenMenuUI.Register();
        GamePopupUI.Register();
        AbilityTooltipUI.Register();
        NoMoreMovesUI.Register();
        MoreMoveBonusUI.Register();
        GameLostUI.Register();
        QuitLevelUI.Register();
        CatHintTemplates.Register();
        TargetReachedUI.Register();
        ScoreBubble.Register();
        LevelWords.Register();
    }
}
