namespace Purlpaws;

// A pattern is an item too; its view carries the material that a layer is painted with.
public sealed partial class ItemPartView
{
    public const string PatternTexture = "_PatternTex";

    /// <summary>
    /// Ends when the last pattern that any part has asked for is done: each waits for the one before.
    /// </summary>
    static Task patternLock = Task.CompletedTask;

    /// <summary>How large a print is on this part; on a narrow one it would be cut to pieces.</summary>
    public float PrintScale { get; init; } = 1;

    /// <summary>The GUID of the pattern whose view this part holds a reference of.</summary>
    string? _loadedPattern;

    static ItemPartView() => Statics.OnReset(static () => patternLock = Task.CompletedTask);

    /// <param name="patternGUID">Empty takes the pattern off.</param>
    public async Task SetPattern(string? patternGUID, bool forceBackLayer, bool isPreviewMode)
    {
        var (before, turn) = (patternLock, new TaskCompletionSource());
        patternLock = turn.Task;
        try
        {
            await before;
            var pattern = await LoadPattern(patternGUID ?? "");
            if (partRenderer == null) return;
            currentPatternGUID = pattern.Guid;
            SetPatternInternal(pattern, IsColored, isPreviewMode);
            if (forceBackLayer) backLayer?.SetPatternInternal(pattern, IsColored, isPreviewMode);
        }
        catch (Exception error) when (error is not OperationCanceledException)
        {
            EngineLog.Error($"The pattern {patternGUID} cannot be put on '{partName}': {error.Message}");
            throw;
        }
        finally
        {
            turn.SetResult();
        }
    }

    /// <summary>Shows another piece of its garment, in the same yarn.</summary>
    internal void ShowSprite(Sprite? sprite)
    {
        partRenderer?.Sprite = sprite;
        UpdateTiling(sprite, partRenderer?.Material);
    }

    async Task<Pattern> LoadPattern(string guid)
    {
        DestroyToken.ThrowIfCancellationRequested();
        var view = guid == "" ? null
            : await ItemViewSettings.GetItemViewAsync(guid, DestroyToken, forceInstantiate: false);
        if (view != null) HoldPattern(guid);
        DestroyToken.ThrowIfCancellationRequested();
        return new Pattern(guid, view?.GetItemPart(PartNames.PatternCloth)?.partRenderer?.Material,
            view?.GetItemPart(PartNames.PatternParticle)?.partRenderer?.Color ?? Color.White);
    }

    void HoldPattern(string guid)
    {
        string? earlier = _loadedPattern;
        _loadedPattern = guid;
        if (earlier != null) Unload(earlier);
        // Not in OnDestroy: a part that was never switched on gets none.
        else DestroyToken.Register(() => Unload(_loadedPattern));

        static void Unload(string pattern) => Core.GetOrDefault<ItemDB>()?.UnloadAsset(pattern);
    }

    void SetPatternInternal(Pattern pattern, bool isFrontColored, bool isPreviewMode)
    {
        currentPatternGUID = pattern.Guid;
        if (pattern.Guid != "")
        {
            Tint(Color.White, animate: false);
            priceTag?.SetBackColor(Color.White, isFrontColored, isPreviewMode);
            finishParticleColor = pattern.ParticleColor;
        }
        var plain = ItemViewSettings.DefaultSpriteMaterial;
        priceTag?.SetBackMaterial(pattern.Material ?? plain, isFrontColored, isPreviewMode, pattern.ParticleColor);
        partRenderer?.Material = pattern.Material?.Copy() ?? plain;
        UpdateTiling(partRenderer?.Sprite, partRenderer?.Material);
        ShowStitches();
    }

    /// <summary>
    /// Repeats the pattern at the part's scale, counted from the sprite's pivot. All layers of a garment share that
    /// point, so a pattern runs on from one to the next.
    /// </summary>
    void UpdateTiling(Sprite? sprite, Material? material)
    {
        if (sprite == null || material?.GetTexture(PatternTexture) is not { Size: var size }) return;
        var tile = size * PrintScale;
        var upperLeft = new Vector2(sprite.Bounds.Left, -sprite.Bounds.Top);
        material.SetTiling(PatternTexture, sprite.Size / tile, upperLeft / tile);
    }

    readonly record struct Pattern(string Guid, Material? Material, Color ParticleColor);
}
