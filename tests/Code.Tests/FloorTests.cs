using System.Reflection;
using System.Text.RegularExpressions;

namespace Purlpaws.Tests;

public sealed class FloorTests
{
    // These look up, and the code would be worse if they didn't.
    static readonly string[] excepted =
    [
        "Core/Files/JsonObjects.cs names PersistedData", // a text may only make records of the save
        "Profile/SaveData/InventoryItemData.cs names Item", // a piece can be made of its kind
        "Content/GlobalConfig/IFashionWeekData.cs names CatCloth", // a week can ask for a garment as a pet wears it
        "Content/GlobalConfig/FashionWeekDto.cs names CatCloth",
        "Match3/Balance/Tracker/PlayerTracker.cs names LevelDB", // skill is measured by how hard the levels were
    ];

    // From the lowest up. They stand in the table of src/Game/README.md, of which the build leaves a copy here.
    static readonly string[] floors =
    [
        .. from row in File.ReadLines(Path.Combine(AppContext.BaseDirectory, "Floors.md"))
           where row.StartsWith("| `")
           select row.Split('`')[1],
    ];

    static readonly Assembly game = Assembly.Load("Purlpaws.Game");

    readonly SourceFiles sources = new(game);
    readonly Dictionary<MemberInfo, string?> files = [];

    [Fact]
    public void No_file_of_the_game_names_what_lies_on_a_floor_above_it()
    {
        var references = from type in game.GetTypes()
                         from member in References.MembersOf(type)
                         let file = FileOf(member)
                         // A set-up puts its subsystem together, from all floors.
                         where file != null && !file.EndsWith("Setup.cs")
                         from named in References.Of(member)
                         where LiesAbove(named, file)
                         select $"{file} names {NameOf(named, file)}";
        var lookingUp = references.ToHashSet();

        string complaints = string.Join('\n', [
            .. lookingUp.Except(excepted).Order().Select(static reference =>
                $"{reference}, which lies above it: tell it by an event, or ask by an interface."),
            .. excepted.Except(lookingUp)
                .Select(static reference => $"No longer true, take it off the list: {reference}."),
        ]);
        Assert.True(complaints == "", complaints);
    }

    /// <summary>Mostly the type's. A member stands for itself if only it lies above, not its whole type.</summary>
    string NameOf(MemberInfo named, string file) =>
        named is Type ? named.Name
        : LiesAbove(named.DeclaringType!, file) ? named.DeclaringType!.Name
        : $"{named.DeclaringType!.Name}.{named.Name}";

    bool LiesAbove(MemberInfo named, string file) => FileOf(named) is { } other && FloorOf(other) > FloorOf(file);

    static int FloorOf(string file)
    {
        int floor = Array.IndexOf(floors, file.Split('/')[0]);
        Assert.True(floor >= 0, $"{file} lies on none of the floors that src/Game/README.md lists.");
        return floor;
    }

    /// <summary>
    /// The file in src/Game that holds a member; null if it isn't the game's, or the compiler has added it.
    /// </summary>
    string? FileOf(MemberInfo member)
    {
        if (member.Module.Assembly != game) return null;
        if (!files.TryGetValue(member, out string? file)) files[member] = file = Find(member);
        return file;
    }

    string? Find(MemberInfo member)
    {
        // Who sets fields of several files lies as high as the highest of them.
        if (member is MethodBase { IsAbstract: false } method) return InGame(sources.Of(method)).MaxBy(FloorOf);
        var type = member as Type ?? member.DeclaringType!;
        // The symbols don't know where an enumeration lies that belongs to another type.
        if (type is { IsEnum: true, DeclaringType: { } owner }) return FileOf(owner);
        // A toolbox such as Helpers has no file of its name: only its members lie somewhere.
        var all = InGame(sources.Of(type)).ToList();
        return all.Count == 1 ? all[0] : all.Find(file => Path.GetFileNameWithoutExtension(file) == type.Name);
    }

    static IEnumerable<string> InGame(IEnumerable<string> files) =>
        files.Select(static file => file["src/Game/".Length..]);
}
