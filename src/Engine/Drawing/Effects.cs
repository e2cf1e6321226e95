/*
 * Holds the fixed table of painting effects, each with shader sources, a blend mode, texture names
 * and default values. A Material finds its effect through Named, copies the defaults and later
 * hands one of the effect's sources to Compile. That compiles on first use and keeps the result in
 * the effect, so materials of the same effect share it.
 */
using SkiaSharp;

namespace Purlpaws.Engine;

/// <summary>
/// The ways of painting that materials choose from. An effect is either a change of colour, which suits everything that
/// is drawn, or a picture made anew from a sprite's, in one or more passes; there <c>at</c> runs from (0, 0), upper
/// left, to (1, 1) and <c>pixel</c> is the size of one pixel.
/// </summary>
sealed class Effect
{
    /// <summary>
    /// Has no main of its own: each pass appends one that sets the direction. The weights add up to
    /// 1 (0.2270 + 2 * 0.3162 + 2 * 0.0703), so an even area keeps its brightness.
    /// </summary>
    const string Blur = """
        uniform shader image;
        uniform float2 pixel;
        uniform float4 _Parameter;
        half4 blur(float2 at, float2 step) {
            half4 sum = image.eval(at) * 0.2270;
            sum += (image.eval(at + step * 1.3846) + image.eval(at - step * 1.3846)) * 0.3162;
            sum += (image.eval(at + step * 3.2308) + image.eval(at - step * 3.2308)) * 0.0703;
            return sum;
        }
        """;

    /// <summary>
    /// The plain entry has to stay first, as Named falls back to it. Colours arrive with alpha
    /// multiplied in and must leave that way: "flat" with _Color (1, 0, 0, 0.5) turns a pixel of
    /// alpha 0.5 into (0.25, 0, 0, 0.25).
    /// </summary>
    static readonly Effect[] all =
    [
        new("plain"),
        new("add") { Blend = SKBlendMode.Plus },
        new("grey")
        {
            Colours = "half4 main(half4 c) { return half4(half3(dot(c.rgb, half3(0.299, 0.587, 0.114))), c.a); }",
        },
        new("flat")
        {
            Colours = "uniform float4 _Color;"
                + "half4 main(half4 c) { return half4(half3(_Color.rgb), 1) * c.a * half(_Color.a); }",
            Defaults = { ["_Color"] = Vector4.One },
        },
        new("tint")
        {
            Colours = "uniform float4 _Color; uniform float4 _Lerp;"
                + "half4 main(half4 c) { return half4(mix(c.rgb, half3(_Color.rgb) * c.a, half(_Lerp.x)), c.a); }",
            Defaults = { ["_Color"] = Vector4.One, ["_Lerp"] = Vector4.Zero },
        },
        new("pattern")
        {
            Passes =
            [
                """
                uniform shader image;
                uniform shader _PatternTex;
                uniform float4 _PatternTexTiling;
                half4 main(float2 at) {
                    half4 cloth = image.eval(at);
                    half4 pattern = _PatternTex.eval(at * _PatternTexTiling.xy + _PatternTexTiling.zw);
                    return half4(cloth.rgb * pattern.rgb, cloth.a);
                }
                """,
            ],
            Textures = ["_PatternTex"],
            Defaults = { ["_PatternTexTiling"] = new Vector4(1, 1, 0, 0) },
        },
        new("blur")
        {
            Passes =
            [
                """
                uniform shader image;
                uniform float2 pixel;
                half4 main(float2 at) {
                    float2 near = pixel * 0.5;
                    return (image.eval(at + near) + image.eval(at - near)
                        + image.eval(at + float2(near.x, -near.y)) + image.eval(at + float2(-near.x, near.y))) * 0.25;
                }
                """,
                Blur + "half4 main(float2 at) { return blur(at, float2(0, pixel.y * _Parameter.x)); }",
                Blur + "half4 main(float2 at) { return blur(at, float2(pixel.x * _Parameter.x, 0)); }",
            ],
            Defaults = { ["_Parameter"] = Vector4.One },
        },
    ];

    readonly Dictionary<string, SKRuntimeEffect> compiled = new();

    Effect(string name) => Name = name;

    public static IReadOnlyList<Effect> All => all;

    public string Name { get; }
    public SKBlendMode Blend { get; private init; } = SKBlendMode.SrcOver;

    /// <summary>Turns one colour, with its alpha multiplied in, into another.</summary>
    public string? Colours { get; private init; }

    /// <summary>
    /// A source in here makes Material.IsPicture true. ShaderFor clamps its pass number to this
    /// array, so pass 5 of "blur" gives the third source.
    /// </summary>
    public string[] Passes { get; private init; } = [];
    public string[] Textures { get; private init; } = [];
    /// <summary>
    /// Material.Set ignores names without a default, so a new uniform needs an entry here to be
    /// settable. The pixel size is filled in by ShaderFor instead.
    /// </summary>
    public Dictionary<string, Vector4> Defaults { get; } = new();

    public static Effect Named(string name)
    {
        foreach (var effect in all)
            if (effect.Name == name) return effect;
        EngineLog.Error($"There is no effect '{name}'; it is painted plainly");
        return all[0];
    }

    public SKRuntimeEffect Compile(string code)
    {
        if (compiled.TryGetValue(code, out var effect)) return effect;
        // A colour filter's main takes a colour, a shader's a position, so comparing the source
        // with Colours decides how it is compiled.
        effect = code == Colours ? SKRuntimeEffect.CreateColorFilter(code, out string errors)
            : SKRuntimeEffect.CreateShader(code, out errors);
        // Thrown before anything is stored, so a broken source is compiled anew, and fails anew,
        // at the next call.
        if (effect == null) throw new InvalidOperationException($"The effect '{Name}' doesn't compile: {errors}");
        return compiled[code] = effect;
    }
}
