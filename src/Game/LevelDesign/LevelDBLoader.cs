/*
 * Passes a loaded bundle on to be merged, and at cleanup unregisters itself only after the base
 * cleanup.
 */
namespace Purlpaws.DLC;

public sealed class LevelDBLoader() : DataBaseLoader<LevelDB, LevelProfileAsset>(Domain.Levels)
{
    public bool isDebug => false;

    protected override void LoadAssetBundle(AssetBundle bundle) => Merge(bundle);

    protected override void Cleanup()
    {
        base.Cleanup();
        UnregisterAndDestroy();
    }
}
