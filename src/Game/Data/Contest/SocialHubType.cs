namespace Purlpaws.SocialHub;

/// <summary>The places to visit outside the levels.</summary>
public enum SocialHubType
{
    None = 0,
    MainMenu = 1,
    FashionHut = 2,
    ReservedScreen = 3,
}
