namespace Purlpaws;

/// <summary>What lies over the first screen while the game starts.</summary>
public interface ISplash
{
    /// <summary>It has been shown for its full time.</summary>
    bool SequenceWasComplete { get; }

    void DestroySplashScreen();
}
