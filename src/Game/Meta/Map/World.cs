namespace Purlpaws;

/// <summary>One of the worlds that the player travels.</summary>
public sealed partial class World
{
    public string worldGUID = "";
}
