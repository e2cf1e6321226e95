using SocialHub.FashionHut;

namespace Purlpaws;

/// <summary>Sets up what shows other players' pets: the votes, the leaders, and the window about a look.</summary>
sealed class VotingSetup : Subsystem
{
    public override void RegisterTemplates()
    {
        VotingScreenUI.Register();
        VotingScreenCatSubmitUI.Register();
        VotingRewardUI.Register();
        FashionWeekResubmitWarningPopup.Register();
        WaitUntilDlcLoadingPopup.Register();
        FashionLeadersUI.Register();
        CatInfoWindow.Register();
    }

    public override void AddScreens(ScreenList screens)
    {
        screens.Add<VotingScreen>("Voting Screen");
        screens.Add<FashionLeaders>("Fashion Leaders");
    }
}
