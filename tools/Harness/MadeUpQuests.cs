using System.Collections;
using System.Reflection;

namespace Purlpaws.Tools;

/// <summary>Quests for trying the document: every kind of record, with a value of its own in each member.</summary>
public static class MadeUpQuests
{
    /// <summary>
    /// Makes one of each kind of condition, and one more for each trigger. New kinds are found by themselves.
    /// </summary>
    public static List<ICondition> Conditions() =>
    [
        .. KindsOf<ICondition>().Select(static kind => (ICondition)Filled(kind)),
        .. KindsOf<ITrigger>().Select(static kind => new ConditionTrigger((ITrigger)Filled(kind), 5)),
    ];

    /// <summary>Each has five conditions and a reward; eleven have all kinds between them.</summary>
    public static List<Quest> Make(int count)
    {
        var (quests, conditions, rewards) = (new List<Quest>(), new Queue<ICondition>(), KindsOf<IReward>());
        for (int i = 0; i < count; i++)
        {
            var quest = (Quest)Filled(typeof(Quest));
            quest.guid = $"quest {i}";
            (quest.enableConditions, quest.disableConditions, quest.successConditions) = (Next(), Next(), Next());
            (quest.failureConditions, quest.repeatConditions) = (Next(), Next());
            quest.rewards = [(IReward)Filled(rewards[i % rewards.Length])];
            quests.Add(quest);
        }
        return quests;

        List<ICondition> Next()
        {
            if (conditions.Count == 0) conditions = new(Conditions());
            return [conditions.Dequeue()];
        }
    }

    /// <summary>
    /// The members that a record consists of: its public fields, and the properties that a designer sets.
    /// </summary>
    public static IEnumerable<(string Name, Type Type, Func<object, object?> Get, Action<object, object?> Set)>
        MembersOf(Type type)
    {
        string[] properties =
            ["guid", "targetProgress", "resetOnStop", "conditionA", "conditionB", "Key", "DefaultValue"];
        foreach (var field in type.GetFields(BindingFlags.Public | BindingFlags.Instance))
            if (field.Name != nameof(WinstreakRewardCollectTrigger.isMicro))
                yield return (field.Name, field.FieldType, field.GetValue, field.SetValue);
        foreach (var property in type.GetProperties())
            if (property.CanWrite && properties.Contains(property.Name))
                yield return (property.Name, property.PropertyType, property.GetValue, property.SetValue);
    }

    static Type[] KindsOf<T>() => [.. typeof(T).Assembly.GetExportedTypes()
        .Where(static type => type.IsAssignableTo(typeof(T)) && !type.IsAbstract).OrderBy(static type => type.Name)];

    static object Filled(Type type, string name = "")
    {
        int number = name.Sum(static letter => letter);
        if (type == typeof(int)) return number;
        if (type == typeof(bool)) return true;
        if (type == typeof(string)) return $"{name} ü";
        if (type == typeof(DateTime)) return new DateTime(2030, 1, 2, 3, 4, 5, 678, DateTimeKind.Utc);
        if (type == typeof(int2)) return new int2(3, 7);
        if (type == typeof(ChipIdentity)) return new ChipIdentity(ChipType.Bird, ChipColor.Red);
        if (type == typeof(BaseCondition.State)) return BaseCondition.State.None;
        if (type.IsEnum) return Enum.GetValues(type).Cast<object>().MaxBy(Convert.ToInt32)!;
        if (type == typeof(Dictionary<string, string>)) return new Dictionary<string, string> { ["knitLevel"] = "4" };
        if (type.IsInterface)
            return type == typeof(ITrigger) ? new ShareTrigger() : type == typeof(IReward) ? new ItemReward()
                : new ConditionLevels { targetProgress = number };

        object record = Activator.CreateInstance(type)!;
        if (record is IList list) list.Add(Filled(type.GenericTypeArguments[0], name));
        else foreach (var member in MembersOf(type)) member.Set(record, Filled(member.Type, member.Name));
        // Writing a random reward looks this one up in the configuration, which has no such key.
        if (record is ConfigItem item && name == nameof(RandomReward.AlternativeItem)) item.Key = "";
        return record;
    }
}
