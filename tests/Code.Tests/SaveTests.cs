/*
 * Looks through the fields of the game's types for any that hold the save or one of its parts,
 * since such a reference would still point to the old data after a synchronisation.
 */
using System.Reflection;
using Purlpaws.SaveData;

namespace Purlpaws.Tests;

public sealed class SaveTests
{
    // One owns the player's document, the other asks which of two it is to be.
    static readonly string[] excepted = ["UserProfile", "ResolveSaveDataUI"];

    [Fact]
    public void Nobody_keeps_a_part_of_the_save_which_a_synchronisation_replaces()
    {
        // The document itself and the types of its public fields; a field counts as a keeper only
        // if its type is exactly one of these.
        Type[] parts =
            [typeof(PersistedData), .. typeof(PersistedData).GetFields().Select(static part => part.FieldType)];
        // Names that begin with '<' belong to types such as those that hold a lambda's captured
        // variables.
        var keepers = from type in typeof(PersistedData).Assembly.GetTypes()
                      where type != typeof(PersistedData) && !excepted.Contains(type.Name) && !type.Name.StartsWith('<')
                      from field in type.GetFields(BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.Static
                          | BindingFlags.Instance | BindingFlags.DeclaredOnly)
                      where parts.Contains(field.FieldType)
                      select $"{type.Name}.{field.Name} keeps a part of the save: ask PlayerSave each time.";

        string complaints = string.Join('\n', keepers);
        Assert.True(complaints == "", complaints);
    }
}
