namespace Purlpaws;

// What the photo booth offers. Its settings list these, and it loads each picture when it shows it.

public sealed class CatMoodContentEntry
{
    public AssetReference? Thumb;
    public CatMood CatMood;
}

public sealed class EffectContentEntry
{
    public AssetReference? Thumb, Sprite;

    /// <summary>The effect follows the pet.</summary>
    public bool Bubble;
}

/// <summary>In one mode, the effect at the same index shows another picture.</summary>
public sealed class EffectOverrideEntry
{
    public AssetReference? referenceThumb, sprite;
    public PhotoController.ScreenMode modeOverrideFor;
}

public sealed class BackgroundContentEntry
{
    public AssetReference? Thumb, SkeletonAnimation;

    /// <summary>The name of the looped clip, without the "ipad_" or "iphone_" that it begins with.</summary>
    public string AnimationName = "";
}
