namespace Purlpaws;

/// <summary>The still picture of a pet, under the GUID of its item and that of its view.</summary>
public sealed record CatEntry(string guid, string viewGuid, Sprite spr);

public sealed class CatPreviewUIHelper : Component
{
    public required IReadOnlyList<CatEntry> catsView { get; init; }

    public Sprite? GetCatPreview(string itemGUID) =>
        catsView.FirstOrDefault(entry => entry.guid == itemGUID || entry.viewGuid == itemGUID)?.spr;
}
