namespace Purlpaws;

/// <summary>Shows on the map what yarn the player got back. The map registers itself as this.</summary>
public interface IYarnRewardPopup
{
    /// <summary>Shows the yarn that an update has given back. Without any, no popup opens.</summary>
    void ShowUpdateYarnRewardPopup(Dictionary<ChipColor, int> coils, Dictionary<string, int> patterns);
}
