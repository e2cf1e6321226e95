namespace Purlpaws;

/// <summary>The base of the screens that are places: the home, the fashion hut, the café.</summary>
public class SocialHubUI : BaseUI;

/// <summary>The hut's stage. The ball that rolls for a request never stays behind in it.</summary>
public sealed class FashionHutUI : SocialHubUI
{
    public Animator? _uiAnimator { get; init; }

    /// <summary>The parent of decorations.</summary>
    public Node? treeAttachable { get; init; }

    protected override void OnEnable() => NetworkActivityIndicator.SetupSpinnerParent(null, false);

    protected override void OnDisable() => NetworkActivityIndicator.SetupSpinnerParent(null, false);
}

/// <summary>A café that hasn't opened yet.</summary>
public sealed class ReservedScreenUI : SocialHubUI;

/// <summary>Names the pictures of the hubs.</summary>
public sealed class SocialHubArt : Component
{
    public Node? root { get; init; }
    public Node? catPlaceholder { get; init; }
    public Node? fashionHutRoot { get; init; }
    public Node? fashionHutHouse { get; init; }
    public Node? fashionHutGlowingDoor { get; init; }
    public Node? reservedScreenRoot { get; init; }
}
