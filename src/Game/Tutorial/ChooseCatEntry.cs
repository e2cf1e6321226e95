namespace Purlpaws;

/// <summary>A new player's choice and naming of a pet.</summary>
// TODO(tutorial): the rest of it
public sealed partial class ChooseCatEntry
{
    /// <summary>A pet's name has ASCII letters and digits only.</summary>
    public static char ValideteInput(string text, int place, char typed) =>
        char.IsAsciiLetterOrDigit(typed) ? typed : TextInput.Nothing;
}
