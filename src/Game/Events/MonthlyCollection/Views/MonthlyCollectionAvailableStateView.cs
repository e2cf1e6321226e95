using System.Collections;

namespace Purlpaws.MonthlyCollection.Views;

/// <summary>Shows one thing while there are tasks to do, and another when only the shop is left.</summary>
public sealed class MonthlyCollectionAvailableStateView : Component
{
    public required Node _availableObj { get; init; }
    public required Node _unavailableObj { get; init; }

    public void Init()
    {
        bool isAvailable = CollectionReady.Logic?.Model is { IsAvailable: true };
        (_availableObj.Active, _unavailableObj.Active) = (isAvailable, !isAvailable);
    }

    protected override void OnStart() => StartRoutine(WaitForCollection());

    IEnumerator WaitForCollection()
    {
        yield return Wait.For(static () => UnbiasedTime.Synced);
        yield return CollectionReady.Wait();
        Init();
    }
}
