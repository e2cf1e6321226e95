namespace Purlpaws;

/// <summary>The two buttons beside a pet that stands to the vote.</summary>
public sealed class VotingSpotUI : Component
{
    string _currentCatGuid = "";

    public required Button _infoBtn { get; init; }
    public required Button _voteBtn { get; init; }

    /// <summary>Raised with the pet's GUID.</summary>
    public event Action<string>? OnVoteClick;

    public event Action? OnInfoClick;

    public void Setup(string petGuid) => _currentCatGuid = petGuid;

    protected override void OnCreate()
    {
        _voteBtn.Wired = () => OnVoteClick?.Invoke(_currentCatGuid);
        _infoBtn.Wired = () => OnInfoClick?.Invoke();
    }
}
