namespace Purlpaws;

/// <summary>The data that the hut's tabs show, read anew at each call.</summary>
public interface IFashionHutUiModel
{
    event Action? DataUpdated;

    /// <summary>The running week has few entrants so far.</summary>
    ReactiveProperty<bool> IsEarlyBirdState { get; }

    /// <summary>The stars that the player's look has won in the previous week.</summary>
    ReactiveProperty<float> ParticipatedCatStarsScore { get; }

    ReactiveProperty<WeekRewardsCollection?> RewardsForPreviousWeek { get; }
    IFashionWeekData? PreviousWeek { get; }
    IFashionWeekData? ActiveWeek { get; }
    IFashionWeekData? NextWeek { get; }

    /// <summary>The pet as it is dressed now.</summary>
    CatLook CatLook { get; }

    bool CatLookMatchRules { get; }
    bool UserParticipatedInActive { get; }
    bool CurrentCatLookAlreadyParticipatedInActive { get; }
    bool UserParticipatedInPreviousWeek { get; }
    bool CanClaimWeekReward { get; }

    /// <summary>When the player may enter another look, by the game's clock.</summary>
    DateTime ResubmitCooldownEndTime { get; }

    WeekRewardEntity? VotingRewards { get; }
    CatLook LastParticipatedCatLook { get; }
    bool IsShowingTutorialPopup { get; }

    /// <summary>The tab that is opened first, one of <see cref="FashionHutLobbyUI.HutTabs"/>.</summary>
    int EnterTab { get; }
}

/// <summary>What the hut needs of its screen.</summary>
public interface IFashionHutUI : IBackable
{
    event Action? OnExitClick;
    event Action? OnGoToWardrobeClick;
    event Action? OnGoToLeaderBoardsClick;
    event Action? OnRevoteClick;
    event Action? OnSubmitClick;
    event Action? OnClaimRewardClick;
    event Action? OnConditionClick;

    void SetupModel(IFashionHutUiModel model);
    void Show(Action? callback);
    void Destroy();
}
