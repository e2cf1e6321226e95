using System.Collections;

namespace Purlpaws;

/// <summary>Lets a clip end its own object: by the call "SelfDestroy".</summary>
public sealed class SelfDestroyer : Component
{
    public void SelfDestroy() => Node.Destroy();

    protected override void OnCall(string operation, object? with)
    {
        if (operation == nameof(SelfDestroy)) SelfDestroy();
    }
}

/// <summary>Ends an effect's object after the last spark.</summary>
public sealed class AutoDestructShuriken : Component
{
    const float SecondsBetweenLooks = 0.5f;

    /// <summary>Switches the object off instead of destroying it, so that it can be used again.</summary>
    public bool onlyDeactivate { get; init; }

    public bool autoStart { get; init; }

    /// <summary>Whether the parent is destroyed with the object.</summary>
    public bool hasParent { get; init; }

    protected override void OnEnable() => StartRoutine(Run());

    IEnumerator Run()
    {
        yield return Wait.EndOfFrame;
        var particles = Node.Get<Particles>();
        if (autoStart) particles?.Play();
        do yield return Wait.Seconds(SecondsBetweenLooks);
        while (particles?.IsRunning() == true);

        var thing = hasParent ? Node.Parent ?? Node : Node;
        if (onlyDeactivate) thing.Active = false;
        else thing.Destroy();
    }
}
