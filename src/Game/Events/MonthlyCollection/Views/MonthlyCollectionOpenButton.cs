/*
 * Connects a button to the collection's window once the collection is ready; until then a press
 * does nothing here.
 */
using System.Collections;

namespace Purlpaws.MonthlyCollection.Views;

/// <summary>Lets the button beside it open the collection.</summary>
public sealed class MonthlyCollectionOpenButton : Component
{
    MonthlyCollectionLogic? _monthlyCollectionLogic;

    /// <summary>
    /// Init reads it once, so set it before the collection is ready; otherwise the button on the
    /// same node is used.
    /// </summary>
    public Button? _button { get; set; }

    protected override void OnStart() => StartRoutine(Init());

    protected override void OnDestroy() => _button?.Clicked -= Open;

    IEnumerator Init()
    {
        yield return CollectionReady.Wait();
        _monthlyCollectionLogic = CollectionReady.Logic;
        _button ??= Node.Get<Button>();
        _button?.Clicked += Open;
    }

    void Open() => _monthlyCollectionLogic?.ShowControllerWindow().Forget();
}
