namespace Purlpaws;

/// <summary>A line of a file in the content folder.</summary>
readonly record struct Place(string File, int Line)
{
    public override string ToString() => $"{File}:{Line}";
}
