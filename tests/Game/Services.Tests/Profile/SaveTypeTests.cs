/*
 * Checks by reflection that whatever type the save document contains can be copied, written and
 * read without loss. Reachable collects the types from a root, Filled builds an object of each
 * with a value in its fields, and Snapshot.Of copies it. AssertSharesNothing then compares the
 * object graphs, and the serialized texts of original, copy and reread object must be equal.
 * TimesAfter walks a filled document in the same way to find times that lie too far ahead. A new
 * member is covered without a change here, unless its type needs a case of its own in Filled.
 */
using System.Collections;
using System.Reflection;
using System.Runtime.CompilerServices;
using System.Text.Json;

namespace Purlpaws.Tests.Profile;

/// <summary>Whatever is added to the save document has to survive the way to the disk and to the backend.</summary>
public class SaveTypeTests : GameTest
{
    public class Gift { public List<string> tags = new(); }
    public sealed class Scarf : Gift { public int rows; }
    /// <summary>
    /// Copying the struct by value would still share its list, which is what makes this shape worth
    /// testing.
    /// </summary>
    public struct Basket { public List<int> balls; }

    /// <summary>The shapes that the save doesn't have yet.</summary>
    public sealed class Attic
    {
        public HashSet<string> seen = new();
        public Queue<Gift> waiting = new();
        public SortedDictionary<int, List<int>> byDay = new();
        public Gift gift = new();
        public Basket basket;
        public Basket? spare;
        public List<Basket> baskets = new();
        public Dictionary<string, Basket> byName = new();
        public List<int> Rows { get; init; } = new();
    }

    [Theory]
    [InlineData(typeof(PersistedData))]
    [InlineData(typeof(Attic))]
    public void Every_type_of_the_save_is_copied_whole_and_read_as_it_was_written(Type root)
    {
        UnbiasedTime.SyncWithLocalTime();
        foreach (var type in Reachable(root, []).Where(static type => IsOurs(type) && !type.IsAbstract))
        {
            object original = Filled(type), copy = Snapshot.Of(original);
            // Equal texts alone wouldn't reveal a list that both objects hold, so the references
            // are compared first.
            AssertSharesNothing(original, copy, type.Name);
            foreach (var settings in new[] { DotNetJsonParser.saveSettings, DotNetJsonParser.polymorficSettings })
            {
                string text = DotNetJsonParser.Serialize(original, settings: settings);
                object read = JsonSerializer.Deserialize(text, type, settings)!;
                Assert.Equal(text, DotNetJsonParser.Serialize(copy, settings: settings));
                Assert.Equal(text, DotNetJsonParser.Serialize(read, settings: settings));
            }
        }
    }

    [Fact]
    public void A_member_keeps_its_class_in_the_save_on_the_device()
    {
        var attic = Snapshot.Of(new Attic { gift = new Scarf { rows = 3 } });
        string text = DotNetJsonParser.Serialize(attic, settings: DotNetJsonParser.saveSettings);
        var read = DotNetJsonParser.Deserialize<Attic>(text, DotNetJsonParser.saveSettings)!;
        Assert.Equal(3, Assert.IsType<Scarf>(read.gift).rows);
    }

    [Fact]
    public void A_plain_object_can_be_a_record_of_the_save_and_no_other_class()
    {
        string text = DotNetJsonParser.PolySerialize(
            new List<object> { new InventoryItemData("wool", 2), 7, "silk", new Scarf() });
        var read = DotNetJsonParser.PolyDeserialize<List<object>>(text)!;

        Assert.Equal(2, Assert.IsType<InventoryItemData>(read[0]).quantity);
        Assert.Equal([7L, "silk"], read[1..3]);
        // Scarf is no record of the save, so its data stays raw JSON instead of becoming an
        // object. The next line shows that it is written back unchanged.
        Assert.IsType<JsonElement>(read[3]);
        Assert.Equal(text, DotNetJsonParser.PolySerialize(Snapshot.Of(read)));
    }

    [Fact]
    public void No_time_in_the_save_stays_further_ahead_than_it_can_lie()
    {
        StartGame();
        Stage.AwaitSave();
        var save = (PersistedData)Filled(typeof(PersistedData));
        var tomorrow = UnbiasedTime.Now.Date.AddDays(1);
        // Makes sure that the fixed date from Filled really lies ahead of the clock. Otherwise the
        // last check would pass without PutRight having done anything.
        Assert.NotEmpty(TimesAfter(tomorrow, save));
        SavedTimes.PutRight(save);
        // Times in paidAhead may lie further ahead, so they are kept out of the check.
        save.importantData.paidAhead.Clear();
        // A time that is still listed needs a line in SavedTimes.
        Assert.Empty(TimesAfter(tomorrow, save));
    }

    /// <summary>
    /// Text has to come before IEnumerable, being a sequence of characters itself. Map entries
    /// reach the last case, which walks their key and value fields. The document must be a tree, as
    /// a cycle would never end.
    /// </summary>
    static IEnumerable<string> TimesAfter(DateTime latest, object? value, string path = "save") => value switch
    {
        DateTime time => time > latest ? [path] : [],
        null or string or JsonElement => [],
        IEnumerable elements => elements.Cast<object>().SelectMany(element => TimesAfter(latest, element, path + "[]")),
        _ when value.GetType().IsPrimitive => [],
        _ => Fields(value.GetType())
            .SelectMany(field => TimesAfter(latest, field.GetValue(value), $"{path}.{field.Name}")),
    };

    static bool IsOurs(Type type) =>
        !type.IsEnum && !type.IsArray && type.Namespace?.StartsWith("System", StringComparison.Ordinal) != true;

    /// <summary>
    /// Reflection doesn't return the private fields of a base class, so each class gives only its
    /// own and the recursion adds those of its bases. Fields behind automatic properties are
    /// included, such as the one of Attic.Rows.
    /// </summary>
    static IEnumerable<FieldInfo> Fields(Type? type) => type == null ? [] : type
        .GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly)
        .Concat(Fields(type.BaseType));

    static IEnumerable<Type> Variants(Type type) => type.Assembly.GetTypes()
        .Where(other => other.IsAssignableTo(type) && !other.IsAbstract && !other.ContainsGenericParameters);

    static HashSet<Type> Reachable(Type type, HashSet<Type> found)
    {
        // The set is the result and also the brake: a type already in it isn't followed again, so
        // types that contain themselves come to an end.
        if (!found.Add(type)) return found;
        var next = type.IsArray ? [type.GetElementType()!]
            : IsOurs(type) ? Fields(type).Select(static field => field.FieldType).Concat(Variants(type))
            : type.GetGenericArguments();
        foreach (var other in next) Reachable(other, found);
        return found;
    }

    /// <summary>A value with something in every field and one element in every collection.</summary>
    internal static object Filled(Type type, int depth = 0)
    {
        // From this depth on, the fields of a record stay null or zero, which ends types that hold
        // themselves.
        const int deepest = 12;
        type = Nullable.GetUnderlyingType(type) ?? type;
        // The order matters: text is also an IEnumerable and must not be filled as a collection.
        // An object field gets text too, and further down a bool becomes true and an int 1.
        if (type == typeof(string) || type == typeof(object)) return "1";
        if (type.IsEnum) return Enum.ToObject(type, 1);
        if (type == typeof(DateTime)) return new DateTime(2026, 6, 1);
        if (type == typeof(JsonElement)) return JsonElement.Parse("{}");
        if (type.IsPrimitive) return Convert.ChangeType(1, type);
        if (type.IsAssignableTo(typeof(IEnumerable))) return FilledCollection(type, depth);
        if (!IsOurs(type)) return Activator.CreateInstance(type)!;

        // No constructor or initializer runs, so types without a parameterless constructor work
        // too, and what the loop skips stays null or zero. An abstract type is replaced by its
        // first concrete variant.
        object value = RuntimeHelpers.GetUninitializedObject(type.IsAbstract ? Variants(type).First() : type);
        foreach (var field in Fields(value.GetType()))
            if (depth < deepest && !field.FieldType.IsAssignableTo(typeof(Delegate)))
                field.SetValue(value, Filled(field.FieldType, depth + 1));
        return value;
    }

    static object FilledCollection(Type type, int depth)
    {
        if (type.IsArray)
        {
            var array = Array.CreateInstanceFromArrayType(type, 1);
            array.SetValue(Filled(type.GetElementType()!, depth + 1), 0);
            return array;
        }
        if (type.IsInterface)
        {
            var held = type.GetGenericArguments();
            type = (held.Length == 2 ? typeof(Dictionary<,>) : typeof(List<>)).MakeGenericType(held);
        }
        object collection = Activator.CreateInstance(type)!;
        // Fills a Dictionary<int, List<int>> by calling Add(1, [1]), for example. A collection
        // whose method has another name makes First throw and needs that name here.
        var add = type.GetMethods().First(static method => method.Name is "Add" or "Enqueue" or "Push");
        add.Invoke(collection, [.. add.GetParameters().Select(part => Filled(part.ParameterType, depth + 1))]);
        return collection;
    }

    static void AssertSharesNothing(object? original, object? copy, string path)
    {
        // Text, JsonElement and primitives can't be changed through a shared reference, so sharing
        // them does no harm.
        if (original is null or string or JsonElement || original.GetType().IsPrimitive) return;
        Assert.True(copy != null && !ReferenceEquals(original, copy), $"{path} is not copied");
        if (original is IEnumerable elements)
        {
            // Zip stops at the shorter side; a missing element shows in the compared texts
            // instead.
            foreach (var (first, second) in elements.Cast<object>().Zip(((IEnumerable)copy).Cast<object>()))
                AssertSharesNothing(first, second, path + "[]");
            return;
        }
        // A struct is boxed anew each time it is read, so the reference check can't catch it; what
        // it shares is found only through its fields.
        foreach (var field in Fields(original.GetType()))
            AssertSharesNothing(field.GetValue(original), field.GetValue(copy), $"{path}.{field.Name}");
    }
}
