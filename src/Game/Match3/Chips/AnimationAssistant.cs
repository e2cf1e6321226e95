namespace Purlpaws;

/// <summary>Shoves the chips around a blast, a match or a swap.</summary>
public static class AnimationAssistant
{
    /// <param name="animTime">Seconds for which all chips stand still.</param>
    public static void Explode(Vector2 center, float radius, float force, float animTime = 0)
    {
        foreach (var slot in Slot.allIndexed)
        {
            if (slot?.chip is not { rootArt: { } art } chip) continue;
            if (slot.slotGenerator is { } generator) generator.waitTime = MathF.Max(generator.waitTime, animTime);
            var away = art.Position - center;
            float nearness = 1 - away.Length() / radius;
            if (nearness > 0) chip.impulse += away * (force * nearness * nearness);
            chip.animTime = MathF.Max(chip.animTime, animTime);
        }
    }
}
