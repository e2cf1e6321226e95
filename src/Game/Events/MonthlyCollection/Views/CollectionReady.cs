using System.Collections;

namespace Purlpaws.MonthlyCollection.Views;

/// <summary>For views that find the collection by themselves.</summary>
static class CollectionReady
{
    public static MonthlyCollectionLogic? Logic =>
        Core.GetOrDefault<MonthlyCollectionLogicInstaller>()?.CollectionLogic;

    public static IEnumerator Wait() =>
        Helpers.WaitForSubsystemCor<MonthlyCollectionLogicInstaller>(static installer => installer.IsInitialized);

    /// <summary>The same for views that show its texts.</summary>
    public static IEnumerator WaitWithTexts()
    {
        yield return Engine.Wait.For(static () => UnbiasedTime.Synced && Core.Exists<LocalizationAssistant>());
        yield return Wait();
    }
}
