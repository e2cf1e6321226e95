namespace Purlpaws;

/// <summary>What a knit button does to a part of a garment. It changes the look only; the yarn is paid later.</summary>
public interface IKnittingCommand
{
    /// <summary>A preview has landed on a new part, at that place of the world.</summary>
    Action<Vector2>? OnPreview { get; set; }

    Action<ItemPartView, Vector2>? OnFailedApply { get; set; }
    Action<Vector2>? OnApply { get; set; }
    string SoundName { get; }
    string FailSoundName { get; }

    /// <summary>Undoes the preview.</summary>
    void Reset();

    /// <param name="part">Null while the pointer is beside the garment.</param>
    void Preview(ItemPartView? part, Vector2 position);

    Task<bool> Apply(ItemPartView? part, Vector2 position);
}
