namespace Purlpaws;

/// <summary>Shoves the chips around a blast, a match or a swap.</summary>
public static class AnimationAssistant
{
    /// <param name="animTime">Seconds for which all chips stand still.</param>
    public static void Explode(Vector2 center, float radius, float force, float animTime = 0) => throw new NotImplementedException();
}
