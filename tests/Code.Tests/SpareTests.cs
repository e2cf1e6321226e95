using System.Reflection;

namespace Purlpaws.Tests;

public sealed class SpareTests
{
    // These look spare, and aren't.
    static readonly string[] excepted =
    [
        "ContentCheck.cs", // checks all content for the tools
        "DeliveryCheck.cs", // checks lists of files for the tools
        "TextCheck.cs", // checks texts for the tools
        "TimeEventBus.cs", // is found by its name if a quest asks for it
    ];

    [Fact]
    public void Files_that_the_game_never_uses_lie_in_Spare_folders_and_no_others_do()
    {
        Assembly program = Assembly.Load("Purlpaws"), game = Assembly.Load("Purlpaws.Game"),
            engine = Assembly.Load("Purlpaws.Engine");
        var living = new LivingCode(program, game, engine);

        var files = from assembly in new[] { game, engine }
                    let sources = new SourceFiles(assembly)
                    from type in assembly.GetTypes()
                    where !type.IsNested
                    from part in LivingCode.PartsOf(type)
                    from file in part is MethodBase method ? sources.Of(method) : sources.Of(type)
                    where !excepted.Contains(Path.GetFileName(file))
                    group part by file;
        var misplaced = from file in files
                        let used = file.Where(living.Contains).Select(static part => part.Name).ToList()
                        let isSpare = used.Count == 0
                        where isSpare != file.Key.Contains("/Spare/")
                        orderby file.Key
                        select isSpare ? $"Nothing uses {file.Key}: move it to its subsystem's Spare folder."
                            : $"The game uses {string.Join(", ", used)}: move it out of {file.Key}.";

        string complaints = string.Join('\n', misplaced);
        Assert.True(complaints == "", complaints);
    }
}
