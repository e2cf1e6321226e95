namespace Purlpaws.Engine;

/// <summary>What an element asks for on one axis: the least, what it likes best,
/// and its share of what is left over.</summary>
public readonly record struct LayoutSize(float Min, float Preferred, float Flexible);
