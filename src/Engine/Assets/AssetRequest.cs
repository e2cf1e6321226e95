namespace Purlpaws.Engine;

/// <summary>What an <see cref="AssetProvider"/> is asked for: the thing of one type at one location.</summary>
public sealed class AssetRequest : AssetOperation
{
    readonly List<AssetHandle<IBundleResource>> bundles = new();
    readonly AssetProvider provider;

    internal AssetRequest(AssetLocation location, Type type, AssetProvider provider) =>
        (Location, Type, this.provider) = (location, type, provider);

    public AssetLocation Location { get; }
    public Type Type { get; }

    /// <summary>The location's bundles, in its order; they are open before the provider is asked.</summary>
    public IEnumerable<IBundleResource> Dependencies =>
        bundles.Select(static bundle => bundle.Result).OfType<IBundleResource>();

    /// <summary>An asset is as far as its bundles are.</summary>
    public override float Fraction =>
        bundles.Count == 0 ? base.Fraction : bundles.Average(static bundle => bundle.Fraction);

    /// <summary>Runs through without a wait as long as the providers answer at once.</summary>
    internal async Task Start()
    {
        // If the asset can be had now, nobody waits for its newer version: that comes with the downloads.
        var needed = Assets.Exists(Type, Assets.IdOf(Location))
            ? Location.Dependencies.Select(static bundle => bundle.AtHand ?? bundle).ToList() : Location.Dependencies;
        bundles.AddRange(needed.Select(Assets.Load<IBundleResource>));
        foreach (var (bundle, location) in bundles.Zip(needed))
        {
            if (await bundle.Task != null) continue;
            Complete(null, succeeded: false,
                bundle.Error ?? new IOException($"'{Location}' needs the bundle '{location}', which cannot be opened"));
            return;
        }
        try
        {
            provider.Provide(this);
        }
        catch (Exception error)
        {
            Complete(null, succeeded: false, error);
        }
    }

    private protected override void LetGo()
    {
        Assets.Forget(this);
        if (Result is { } asset) provider.Release(Location, asset);
        foreach (var bundle in bundles) bundle.Release();
    }
}
