using Purlpaws;
using Shell;

namespace SocialHub.FashionHut;

/// <summary>For "fashionHut": the tab to open, and what the caller has asked the contest already.</summary>
public sealed class FashionHutSceneContext : SceneContext
{
    /// <summary>The running week has few entrants so far.</summary>
    public bool IsEarlyBirdStatus { get; init; }

    public WeekRewardsCollection? PreviousWeekRewards { get; init; }

    /// <summary>
    /// The tab to open, one of the lobby's; <see cref="FashionHutLobbyUI.HutTabs.None"/> is the entrance.
    /// </summary>
    public int EnterTab { get; init; } = (int)FashionHutLobbyUI.HutTabs.None;

    /// <summary>The hut asks the contest all the same.</summary>
    public bool DoStatusUpdateOnEnter { get; init; }
}
