/*
 * Runs the Register methods of the listed classes one after another. Nothing here finds such
 * classes by itself, so a new one needs its own line, or its templates stay unregistered as far as
 * this method goes.
 */
namespace Purlpaws;

/// <summary>All object templates: one line for each file that registers some.</summary>
static class GameTemplates
{
    public static void Register()
    {
        Pooling.BoardEffects.Register();
        ChipTemplates.Register();
        BlockerTemplates.Register();
        WallTemplates.Register();
        ChameleonTemplates.Register();
        NestTemplates.Register();
        ForceUpdateUI.Register();
        ResolveSaveDataUI.Register();
        BoardTemplates.Register();
        NetworkPopups.Register();
        HintUI.Register();
        LoadingSceneUI.Register();
        CatPaw.Register();
        GameUI.Register();
        GameScreenMenuUI.Register();
        CatHintTemplates.Register();
        CurrencyBubble.Register();
        TargetReachedUI.Register();
        ScoreBubble.Register();
    }
}
