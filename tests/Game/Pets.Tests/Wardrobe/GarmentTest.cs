namespace Purlpaws.Tests.Meta;

/// <summary>A running game with its items, which tests name as the tables do: "hat_beret".</summary>
public abstract class GarmentTest : GameTest
{
    protected GarmentTest()
    {
        // In a level, where no change of scene takes a test's objects away.
        StartGame(level: "1");
        AwaitTurn();
    }

    protected static ItemDB Items => Core.Get<ItemDB>()!;

    protected static Item Named(string name) => Items.allItems.First(item => item.name == name);

    /// <param name="yarns">For each layer a colour, or the name of a pattern.</param>
    protected static InventoryItem Knitted(string name, params object[] yarns) => new(Named(name))
    {
        itemViewParams = new ItemViewParams
        {
            partParams = [.. yarns.Select(static (yarn, layer) => new ItemPartParams
            {
                itemPartName = $"layer_{layer}",
                color = yarn as ChipColor? ?? ChipColor.None,
                patternGUID = yarn is string pattern ? Named(pattern).guid : "",
            })],
        },
    };

    protected static ItemView NewView(string name, EItemPartViewMode mode)
    {
        var view = Done(ItemViewSettings.GetItemViewAsync(Named(name), forceInstantiate: true))!;
        view.Setup(Named(name), mode);
        return view;
    }

    protected static T Done<T>(Task<T> task)
    {
        Done((Task)task);
        return task.Result;
    }

    protected static void Done(Task task)
    {
        StepUntil(() => task.IsCompleted);
        task.GetAwaiter().GetResult();
    }
}
