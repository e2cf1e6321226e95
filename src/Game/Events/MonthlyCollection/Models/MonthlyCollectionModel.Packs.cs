using Purlpaws.MonthlyCollection.Data;

namespace Purlpaws.MonthlyCollection.Models;

// Which collection it is. Those without monthly tasks have no time, and are passed over.
public sealed partial class MonthlyCollectionModel
{
    TasksPackData[] Packs => MonthlyCollectionConfig?.Collections ?? [];

    public TasksPackData? GetCurrentPack() => GetLatestPack(IsActual);

    public TasksPackData? GetPrevPack() =>
        GetLatestPack(month => Now >= month.StartTime.DateTime && Now >= month.CloseTime.DateTime);

    public TasksPackData? GetNextPack() =>
        Packs.Where(pack => pack.MontlyTasks is { } month && Now < month.StartTime.DateTime)
            .MinBy(static pack => pack.MontlyTasks!.StartTime.DateTime);

    /// <summary>The collection with that id is over, or is no longer in the document.</summary>
    public bool IsOver(string? id) =>
        Array.Find(Packs, pack => pack.Id == id)?.MontlyTasks is not { } month || Now >= month.CloseTime.DateTime;

    /// <summary>The collection's place in the document, from which its coupons have their colour.</summary>
    public int IndexOf(string? id) => Math.Max(Array.FindIndex(Packs, pack => pack.Id == id), DEFAULT_PACK_INDEX);

    /// <summary>A pack that starts no later than one before it in the document is never chosen.</summary>
    TasksPackData? GetLatestPack(Func<TasksCollectionData, bool> fits)
    {
        var (latest, found) = (DateTime.MinValue, default(TasksPackData));
        foreach (var pack in Packs)
        {
            if (pack.MontlyTasks is not { } month || month.StartTime.DateTime <= latest) continue;
            latest = month.StartTime.DateTime;
            if (fits(month)) found = pack;
        }
        return found;
    }

    bool IsActual(TasksCollectionData list) => list.StartTime.DateTime <= Now && Now < list.CloseTime.DateTime;
}
