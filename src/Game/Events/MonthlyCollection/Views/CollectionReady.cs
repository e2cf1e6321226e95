using System.Collections;

namespace Purlpaws.MonthlyCollection.Views;

/// <summary>Lets a view wait until the monthly collection is ready.</summary>
static class CollectionReady
{
    public static MonthlyCollectionLogic? Logic =>
        Core.GetOrDefault<MonthlyCollectionLogicInstaller>()?.CollectionLogic;

    public static IEnumerator Wait() =>
        Helpers.WaitForSubsystemCor<MonthlyCollectionLogicInstaller>(static installer => installer.IsInitialized);

    /// <summary>Waits for the collection and for the texts, for views that show some.</summary>
    public static IEnumerator WaitWithTexts()
    {
        yield return Engine.Wait.For(static () => UnbiasedTime.Synced && Core.Exists<LocalizationAssistant>());
        yield return Wait();
    }
}
