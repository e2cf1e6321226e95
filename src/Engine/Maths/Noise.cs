namespace Purlpaws.Engine;

/// <summary>Smooth randomness over a plane; the same at every start of the game.</summary>
public static class Noise
{
    /// <summary>Perlin noise, about 0 to 1, and a half at all whole coordinates.</summary>
    public static float At(float x, float y)
    {
        int column = (int)MathF.Floor(x), row = (int)MathF.Floor(y);
        x -= column;
        y -= row;
        float below = Lerp(Slope(column, row, x, y), Slope(column + 1, row, x - 1, y), Fade(x));
        float above = Lerp(Slope(column, row + 1, x, y - 1), Slope(column + 1, row + 1, x - 1, y - 1), Fade(x));
        // Eight slopes of length 1 reach about 0.7 either way.
        return 0.5f + Lerp(below, above, Fade(y)) * 0.7f;
    }

    static float Slope(int column, int row, float x, float y)
    {
        const float diagonal = 0.70710678f;
        return (Hash(column, row) & 7) switch
        {
            0 => x,
            1 => -x,
            2 => y,
            3 => -y,
            4 => (x + y) * diagonal,
            5 => (x - y) * diagonal,
            6 => (y - x) * diagonal,
            _ => (-x - y) * diagonal,
        };
    }

    static uint Hash(int column, int row)
    {
        uint mixed = (uint)column * 0x9E3779B1 ^ (uint)row * 0x85EBCA77;
        mixed = (mixed ^ mixed >> 15) * 0xC2B2AE3D;
        return mixed ^ mixed >> 13;
    }

    static float Fade(float t) => t * t * t * (t * (t * 6 - 15) + 10);

    static float Lerp(float a, float b, float t) => a + (b - a) * t;
}
