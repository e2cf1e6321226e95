using System.Collections;

namespace Purlpaws;

/// <summary>The paw of the pet on the level's screen, for as long as this component lives.</summary>
public sealed class BorrowedPaw : Component
{
    AssetHandle<Template>? handle;

    /// <summary>The paw; null until it is loaded, and always on a board without a screen or a pet.</summary>
    public CatPaw? Paw { get; private set; }

    /// <summary>Waits for the pet, and then for its paw.</summary>
    public IEnumerator Load()
    {
        GiveBack();
        // The screen is being built while its parts are created.
        yield return null;
        if (Core.GetOrDefault<ILevelScreen>() is not { } screen) yield break;
        while (screen.Pet?.catSpineView == null) yield return null;

        yield return handle = Assets.Load<Template>(screen.Pet.catSpineView.paw.Key);
        Paw = handle.Result?.Create().Get<CatPaw>();
    }

    protected override void OnDestroy() => GiveBack();

    void GiveBack()
    {
        if (handle is { IsValid: true }) handle.Release();
        Paw.Alive()?.Node.Destroy();
        (handle, Paw) = (null, null);
    }
}
