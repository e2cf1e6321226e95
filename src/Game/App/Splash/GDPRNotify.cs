namespace Purlpaws;

/// <summary>
/// Asks whether the player's data may be used: granted from the start, as it stays in the player's own folders.
/// </summary>
public sealed class GDPRNotify : Component
{
    public static bool GDPRAccepted { get; } = true;

    /// <summary>The splash, which says when it is time to ask.</summary>
    public SplashScreen? _splash { get; init; }

    /// <summary>The question, for a build that has to ask it.</summary>
    public Canvas? _canvas { get; init; }

    protected override void OnCreate()
    {
        Node.KeepAcrossScenes();
        _splash?.ShowGDPR += ShowNotice;
    }

    protected override void OnDestroy() => _splash?.ShowGDPR -= ShowNotice;

    void ShowNotice()
    {
        if (!GDPRAccepted) _canvas?.Node.Active = true;
    }
}
