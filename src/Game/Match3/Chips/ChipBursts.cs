namespace Purlpaws;

/// <summary>The yarn that flies about where plain chips burst.</summary>
static class ChipBursts
{
    /// <summary>
    /// When more chips than this burst together, only one of a few has light: more would hide the chips and slow down
    /// the picture.
    /// </summary>
    const int MostLights = 20, OneOf = 4;

    /// <summary>With light and without.</summary>
    static readonly Dictionary<ChipColor, (string Bright, string Plain)> effects =
        Types.chipColors.ToDictionary(static color => color, static color =>
        {
            string name = M3Helper.GetSimpleChipDestroyFxColorName(color);
            return ("fx-destroy-" + name, "fx-scraps-" + name);
        });

    static int together, toCome;

    /// <summary>Lets a chip burst after some seconds; false if its colour has nothing to show for it.</summary>
    public static bool Show(ChipColor color, Vector2 place, float delay)
    {
        if (!effects.TryGetValue(color, out var effect)) return false;
        together++;
        toCome++;
        Slot.CallLater(delay, () =>
        {
            bool hasLight = together <= MostLights || toCome % OneOf == 0;
            toCome--;
            if (toCome <= 0) Reset();
            PoolManager.GetParticles(hasLight ? effect.Bright : effect.Plain, place);
        });
        return true;
    }

    public static void Reset() => together = toCome = 0;
}
