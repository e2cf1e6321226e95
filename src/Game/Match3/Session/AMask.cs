namespace Purlpaws;

/// <summary>Shows a part of a screen only where it makes sense. It looks each time it is switched on.</summary>
public abstract class AMask : Component
{
    /// <summary>Shows or hides what hangs on its object, not the object itself.</summary>
    public bool recursive { get; init; } = true;

    /// <summary>The object is hidden when there is no current level.</summary>
    public bool relyOnLevelProfile { get; init; } = true;

    protected static LevelProfile Level => LevelInPlay.Profile!;

    public abstract bool CheckMaskingCondition();

    public void Refresh() =>
        SetVisible(!(relyOnLevelProfile && LevelInPlay.Profile == null) && CheckMaskingCondition());

    public void SetVisible(bool visible)
    {
        if (!recursive) Node.Active = visible;
        else
            foreach (var child in Node.Children) child.Active = visible;
    }

    protected override void OnEnable() => Refresh();
}

/// <summary>Something that knows itself whether it is to be seen.</summary>
public interface ICustomMask
{
    bool CheckMaskingCondition();
}

/// <summary>Lets an <see cref="ICustomMask"/> decide whether its object is shown.</summary>
public sealed class CustomMask : AMask
{
    public required Component controller { get; init; }

    public override bool CheckMaskingCondition() => controller is ICustomMask mask && mask.CheckMaskingCondition();
}
