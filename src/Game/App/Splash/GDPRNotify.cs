namespace Purlpaws;

/// <summary>Asks for the player's <see cref="Consent"/>.</summary>
public sealed class GDPRNotify : Component
{
    public static bool GDPRAccepted => Consent.IsGiven;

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
