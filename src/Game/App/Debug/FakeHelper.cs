namespace Purlpaws;

/// <summary>A toolbar that lists what takes memory, and frees some.</summary>
public sealed class FakeHelper : Component
{
    /// <summary>Lists all art that is loaded and what hidden objects hold, not only what is in use.</summary>
    bool isRes;

    public required UIRect Toolbar { get; init; }

    IEnumerable<Drawable> Drawables => Nodes.Roots.SelectMany(root => root.GetAllBelow<Drawable>(inactive: isRes));

    IEnumerable<Sprite> Sprites => Drawables
        .Select(static drawn => drawn switch
        {
            Image image => image.Sprite,
            SpriteRenderer renderer => renderer.Sprite,
            RawImage raw => raw.Texture,
            _ => null,
        })
        .OfType<Sprite>().Union(isRes ? Art.Loaded : []);

    /// <summary>Sprites that are packed together share a texture, which is listed under the first of them.</summary>
    public void PrintAllTextures() => Print("texture", Sprites.DistinctBy(static sprite => sprite.Image));

    public void PrintAllSprites() => Print("Sprite", Sprites);

    public void PrintAllMaterials() => Print("Material", Drawables.Select(static drawn => drawn.Material)
        .OfType<Material>().Distinct().Select(static material => material.Effect));

    public static void GC() => System.GC.Collect();

    public static void ResUnload() => Assets.FreeUnused().Forget();

    public void switchT() => isRes = !isRes;

    protected override void OnCreate()
    {
        Toolbar.AddDebugButton("Textures", PrintAllTextures);
        Toolbar.AddDebugButton("Sprites", PrintAllSprites);
        Toolbar.AddDebugButton("Materials", PrintAllMaterials);
        Toolbar.AddDebugButton("In use / all", switchT);
        Toolbar.AddDebugButton("Collect garbage", GC);
        Toolbar.AddDebugButton("Free unused", ResUnload);
    }

    static void Print(string kind, IEnumerable<object> things)
    {
        foreach (object thing in things) EngineLog.Info($"{kind} name name: {thing}");
    }
}
