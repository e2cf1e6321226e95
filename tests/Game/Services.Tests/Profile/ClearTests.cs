/*
 * Checks by reflection that Clear brings each listed part of a save back to the values of a newly
 * created one. One instance is filled with values that differ from the defaults and then cleared,
 * while a second stays untouched for comparison. Public instance fields are found by type, so a
 * field added to a part later is covered without a change here, as long as UsedValue can fill it.
 */
using System.Collections;
using System.Reflection;

namespace Purlpaws.Tests.Profile;

public class ClearTests
{
    /// <summary>
    /// Fields that <c>Clear</c> keeps: otherwise this device's user would be asked for a review too often.
    /// </summary>
    static readonly string[] kept = [nameof(CommonData.rateUsRequestedTime), nameof(CommonData.rateUsPresentedTime)];

    [Theory]
    [InlineData(typeof(CommonData))]
    [InlineData(typeof(ImportantData))]
    [InlineData(typeof(CharacterData))]
    [InlineData(typeof(MapProgressData))]
    [InlineData(typeof(QuestProgressData))]
    public void A_cleared_part_has_a_new_players_values(Type part)
    {
        object used = Activator.CreateInstance(part)!, fresh = Activator.CreateInstance(part)!;
        var fields = part.GetFields(BindingFlags.Public | BindingFlags.Instance)
            .Where(static field => !kept.Contains(field.Name)).ToList();
        foreach (var field in fields) field.SetValue(used, UsedValue(field.FieldType, field.GetValue(fresh)));

        part.GetMethod("Clear")!.Invoke(used, null);

        // A null string and an empty one count as equal. The name is compared too, so that a
        // failure tells which field it was.
        Assert.All(fields.Where(static field => field.FieldType.IsValueType || field.FieldType == typeof(string)),
            field => Assert.Equal((field.Name, field.GetValue(fresh) ?? ""), (field.Name, field.GetValue(used) ?? "")));
        // A collection may be null or empty after Clear; only a remaining element fails.
        Assert.All(fields.Where(static field => IsCollection(field.FieldType)),
            field => Assert.False((field.GetValue(used) as IEnumerable)?.Cast<object>().Any() == true, field.Name));
    }

    /// <summary>An array keeps its length.</summary>
    static bool IsCollection(Type type) =>
        type.IsAssignableTo(typeof(IEnumerable)) && !type.IsArray && type != typeof(string);

    /// <summary>
    /// A bool is turned round because its default may be either value; the other simple types get a
    /// fixed value.
    /// </summary>
    static object UsedValue(Type type, object? fresh) =>
        type == typeof(int) ? 77
        : type == typeof(float) ? 7.5f
        : type == typeof(bool) ? !(bool)fresh!
        : type == typeof(string) ? "used"
        : type == typeof(DateTime) ? new DateTime(2020, 2, 2)
        : type == typeof(TimeSpan) ? TimeSpan.FromHours(7)
        : type.IsEnum ? Enum.ToObject(type, 1)
        : SaveTypeTests.Filled(type);
}
