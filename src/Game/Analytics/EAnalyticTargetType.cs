namespace Purlpaws.Analytic;

/// <summary>Goals as events name them; the numbers are those of <see cref="FieldTarget"/>.</summary>
public enum EAnalyticTargetType
{
    none = 0,
    pillow = 1,
    present = 2,
    color = 3,
    toys_diamond = 4,
    jam = 5,
    moth = 6,
    chameleon_count = 7,
    chameleon_colors = 8,
    owl = 9,
    cake = 10,
    bag = 11,
    bubbles = 12,
    eggs = 13,
}
