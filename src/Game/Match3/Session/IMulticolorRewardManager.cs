namespace Purlpaws;

/// <summary>Pays the coins of quests about multicolour chips.</summary>
public interface IMulticolorRewardManager
{
    /// <summary>The cell where the last multicolour chip went off; the coins rise from there.</summary>
    int2 lastCoord { get; set; }
}
