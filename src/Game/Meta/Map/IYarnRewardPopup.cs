namespace Purlpaws;

/// <summary>Shows on the map what yarn the player got back. The map registers itself as this.</summary>
public interface IYarnRewardPopup
{
    /// <summary>With nothing to show it doesn't come.</summary>
    void ShowUpdateYarnRewardPopup(Dictionary<ChipColor, int> coils, Dictionary<string, int> patterns);
}
