namespace Purlpaws;

public enum MapNavigationType { ScrollToSign = 0, ScrollToLevel = 1, ScrollToAvatar = 2, ScrollToTop = 3 }

/// <summary>Where to look after a jump to another world.</summary>
/// <param name="signGuid">The quest of a party's board.</param>
public record struct MapNavigationData(MapNavigationType navigationType, string signGuid = "", int levelNumber = 0);
