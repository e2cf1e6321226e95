namespace Purlpaws;

public sealed partial class Chip
{
    /// <summary>How much good it would do the level to destroy this chip now.</summary>
    public int GetPotencial(Chip? secondary = null) => throw new NotImplementedException();
}
