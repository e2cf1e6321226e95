namespace Purlpaws;

/// <summary>What a visit to the voting screen is about.</summary>
public sealed class VotingScreenContext : SceneContext
{
    public enum AfterVotingAction
    {
        None = 0,
        SubmitCatForFashionWeek = 1,
        TakeRewardForVoting = 2,
        ResubmitCatForFashionWeek = 3,
    }

    public AfterVotingAction afterVotingAction;

    /// <summary>The nine looks to vote on; each three make a round.</summary>
    public CatLook[] looks = [];
}
