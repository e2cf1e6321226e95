using SkiaSharp;

namespace Purlpaws.Engine;

/// <summary>
/// How something is painted: an effect's name ("plain", "grey", "flat", "tint", "pattern",
/// "blur", "add") and its values. Shared, or one drawable's own; <see cref="Copy"/> makes one's
/// own. A name that the effect lacks changes nothing.
/// </summary>
public sealed class Material
{
    readonly Effect effect;
    readonly Dictionary<string, Vector4> values;
    readonly Dictionary<string, Sprite?> textures = new();
    SKColorFilter? filter;
    SKPaint? layerPaint;

    public Material(string effect) : this(Engine.Effect.Named(effect)) { }

    Material(Effect effect)
    {
        this.effect = effect;
        values = new Dictionary<string, Vector4>(effect.Defaults);
        foreach (string texture in effect.Textures) textures[texture] = null;
    }

    public string Effect => effect.Name;

    /// <summary>Nothing is sorted by it: the parts of a figure have a <see cref="SkeletonSlot.Queue"/> each.</summary>
    public int Queue { get; set; } = 3000;

    public Material Copy()
    {
        var copy = new Material(effect) { Queue = Queue };
        foreach (var (name, value) in values) copy.values[name] = value;
        foreach (var (name, texture) in textures) copy.textures[name] = texture;
        return copy;
    }

    public bool Has(string name) => values.ContainsKey(name) || textures.ContainsKey(name);

    public float GetNumber(string name) => GetVector(name).X;
    public Vector4 GetVector(string name) => values.GetValueOrDefault(name);
    public Sprite? GetTexture(string name) => textures.GetValueOrDefault(name);

    public void Set(string name, float value) => Set(name, new Vector4(value, 0, 0, 0));
    public void Set(string name, Color value) => Set(name, new Vector4(value.R, value.G, value.B, value.A));

    public void Set(string name, Vector4 value)
    {
        if (!values.TryGetValue(name, out var old) || old == value) return;
        values[name] = value;
        // Not disposed: a paint may still hold it.
        filter = null;
        layerPaint = null;
    }

    public void SetTexture(string name, Sprite? texture)
    {
        if (textures.ContainsKey(name)) textures[name] = texture;
    }

    /// <summary>How often a texture is repeated over the picture, and where it begins.</summary>
    public void SetTiling(string texture, Vector2 scale, Vector2 offset) =>
        Set(texture + "Tiling", new Vector4(scale.X, scale.Y, offset.X, offset.Y));

    public (Vector2 Scale, Vector2 Offset) GetTiling(string texture)
    {
        var tiling = GetVector(texture + "Tiling");
        return (new Vector2(tiling.X, tiling.Y), new Vector2(tiling.Z, tiling.W));
    }

    internal SKBlendMode Blend => effect.Blend;
    internal bool IsPicture => effect.Passes.Length > 0;
    internal bool IsPlain => effect.Colours == null && effect.Blend == SKBlendMode.SrcOver;

    /// <summary>The change of colour; null for effects that make none.</summary>
    internal SKColorFilter? Filter
    {
        get
        {
            if (filter != null || effect.Colours == null) return filter;
            var code = effect.Compile(effect.Colours);
            using var uniforms = new SKRuntimeEffectUniforms(code);
            FillIn(uniforms);
            return filter = code.ToColorFilter(uniforms);
        }
    }

    /// <summary>
    /// The paint for things that can't use materials themselves: they are drawn on a layer of their own, which is then
    /// painted with this.
    /// </summary>
    internal SKPaint LayerPaint => layerPaint ??= new SKPaint { ColorFilter = Filter, BlendMode = Blend };

    internal bool HasLateTexture()
    {
        foreach (var texture in textures.Values)
            if (texture?.IsLate() == true) return true;
        return false;
    }

    /// <summary>Makes the textures as sharp as they are seen on a picture of that many pixels across.</summary>
    internal void SharpenTextures(float width, float mostStretch)
    {
        foreach (var (name, texture) in textures)
        {
            if (texture == null) continue;
            float stretch = width / Math.Max(GetTiling(name).Scale.X, 0.01f) / texture.Part.Width;
            if (stretch > mostStretch) texture.Sharpen(stretch);
        }
    }

    /// <summary>The picture that the effect makes of a sprite.</summary>
    /// <param name="place">Takes the square from (0, 0) to (1, 1) to where the picture stands.</param>
    internal SKShader ShaderFor(Sprite sprite, SKMatrix place, int pass = 0)
    {
        var code = effect.Compile(effect.Passes[Math.Clamp(pass, 0, effect.Passes.Length - 1)]);
        // Art gets its pixels when first asked, which ends all shaders of its sheet: so that comes before any is taken.
        foreach (var texture in textures.Values) _ = texture?.Part;
        using var uniforms = new SKRuntimeEffectUniforms(code);
        using var children = new SKRuntimeEffectChildren(code);
        FillIn(uniforms);
        if (uniforms.Contains("pixel")) uniforms["pixel"] = new SKPoint(1 / sprite.Part.Width, 1 / sprite.Part.Height);
        children["image"] = sprite.Shader;
        foreach (var (name, texture) in textures) children[name] = (texture ?? White).RepeatedShader;
        return code.ToShader(uniforms, children, place);
    }

    void FillIn(SKRuntimeEffectUniforms uniforms)
    {
        ReadOnlySpan<float> Parts(Vector4 value) => new[] { value.X, value.Y, value.Z, value.W };
        foreach (var (name, value) in values)
            if (uniforms.Contains(name)) uniforms[name] = Parts(value);
    }

    /// <summary>A white texture, used in place of one that isn't set.</summary>
    static Sprite White => white ??= MakeWhite();

    static Sprite? white;

    static Sprite MakeWhite()
    {
        using var surface = SKSurface.Create(new SKImageInfo(1, 1));
        surface.Canvas.Clear(SKColors.White);
        return new Sprite("white", surface.Snapshot());
    }
}
