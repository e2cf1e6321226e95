namespace Purlpaws;

/// <summary>
/// The hut of the fashion contest: here the player enters the pet's look, votes, shops, and collects the gifts of a week
/// that is over. It holds the rules; <see cref="FashionHutLobbyUI"/> is what the player sees.
/// </summary>
public sealed partial class FashionHut : PseudoScene
{
    public override string SceneName => Purlpaws.SceneName.FashionHut;
    public override EngineScene Level => EngineScene.Menu;

    public event Action? DataUpdated;

    public void UpdateData() => DataUpdated.SafeInvoke();
}
