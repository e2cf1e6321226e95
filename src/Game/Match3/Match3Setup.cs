namespace Purlpaws;

/// <summary>Sets up the board, all that lies on it, and the screen on which a level is played.</summary>
sealed class Match3Setup : Subsystem
{
    public override void RegisterTemplates()
    {
        BoardEffects.Register();
        BoardTemplates.Register();
        ChipTemplates.Register();
        LineBombEffects.Register();
        ChameleonTemplates.Register();
        BlockerTemplates.Register();
        WallTemplates.Register();
        NestTemplates.Register();
        FxBoosterHintSlot.Register();
        SUBooster.Register();
        SurveyPopup.Register();
    }

    public override void AddScreens(ScreenList screens) => screens.Add<Game>("Game");
}
