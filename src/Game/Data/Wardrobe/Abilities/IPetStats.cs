namespace Purlpaws;

/// <summary>The player's pet, as prices and the board know it.</summary>
public interface IPetStats
{
    UserStats currentStats { get; }
}
