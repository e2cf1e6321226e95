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
        foreach (var field in fields)
            if (UsedValue(field.FieldType, field.GetValue(fresh)) is { } value) field.SetValue(used, value);

        part.GetMethod("Clear")!.Invoke(used, null);

        Assert.All(fields.Where(static field => field.FieldType.IsValueType || field.FieldType == typeof(string)),
            field => Assert.Equal((field.Name, field.GetValue(fresh) ?? ""), (field.Name, field.GetValue(used) ?? "")));
    }

    static object? UsedValue(Type type, object? fresh) =>
        type == typeof(int) ? 77
        : type == typeof(float) ? 7.5f
        : type == typeof(bool) ? !(bool)fresh!
        : type == typeof(string) ? "used"
        : type == typeof(DateTime) ? new DateTime(2020, 2, 2)
        : type == typeof(TimeSpan) ? TimeSpan.FromHours(7)
        : type.IsEnum ? Enum.ToObject(type, 1)
        : null;
}
