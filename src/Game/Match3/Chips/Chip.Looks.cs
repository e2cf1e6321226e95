namespace Purlpaws;

public sealed partial class Chip
{
    /// <summary>Plays its clips; null for chips that are never seen.</summary>
    public SpineChipAnimation? animator { get; private set; }

    /// <summary>What explosions shove: the part of it that is seen.</summary>
    public Node? rootArt { get; private set; }

    /// <summary>A special pops in when it is made.</summary>
    public bool playSpawnAnimations { get; set; } = true;

    /// <summary>The player holds it, or lets it go.</summary>
    public void Activate() => throw new NotImplementedException();
    public void Deactivate() => throw new NotImplementedException();

    public void SetGlow(bool isEnabled) => throw new NotImplementedException();

    /// <summary>Shows a hint until the board changes.</summary>
    public void Flashing(int eventCount) => throw new NotImplementedException();
    public void StopFlashing() => throw new NotImplementedException();

    /// <summary>Draws it among other things until it is back in the pool.</summary>
    public void SetRenderersLayer(string layerName, int orderDelta) => throw new NotImplementedException();

    /// <summary>Hidden above the board until it is about to enter it.</summary>
    public void HideRenderers() => throw new NotImplementedException();
    public void ShowRenderers() => throw new NotImplementedException();
    public bool ShouldRenderersBeVisible() => MathF.Abs(Node.LocalPosition.Y) < ProjectParameters.SlotOffset;
}
