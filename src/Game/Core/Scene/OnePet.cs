namespace Purlpaws;

/// <summary>
/// The player has one pet, so it is in one place at a time: when it comes with a popup, it fades from wherever it was,
/// and it returns when the popup has gone.
/// </summary>
public sealed class OnePet : Component
{
    const float FadeTime = 0.15f;

    /// <summary>The views that want to show the pet, in the order in which they came.</summary>
    static readonly List<OnePet> present = new();

    static OnePet() => Statics.OnReset(present.Clear);

    /// <summary>The pet; null for something that lies where it sits.</summary>
    public CanvasGroup? Group { get; init; }

    /// <summary>All pets that were there before this one give way to it.</summary>
    public bool TakesTheStage { get; set; }

    protected override void OnEnable()
    {
        present.Add(this);
        Group?.Alpha = 1;
    }

    protected override void OnDisable() => present.Remove(this);

    protected override void OnFrame()
    {
        bool givesWay = present.FindLastIndex(static pet => pet.TakesTheStage) > present.IndexOf(this);
        Group?.Alpha = Math.Clamp(Group.Alpha + (givesWay ? -1 : 1) * Time.UnscaledDelta / FadeTime, 0, 1);
    }
}
