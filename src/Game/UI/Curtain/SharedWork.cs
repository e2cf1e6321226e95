namespace Purlpaws;

/// <summary>
/// Something made by others that every copy of the game holds. The page "Licences" names all, and <c>tools/Publish</c>
/// adds the whole texts. It refuses a game with a package that is missing here, or with one less than stands here.
/// </summary>
/// <param name="Terms">The licence's name, never translated. <c>tools/Publish/licences</c> has its text.</param>
/// <param name="Packages">
/// The packages it comes from: "SkiaSharp" also stands for "SkiaSharp.HarfBuzz". None for what lies in <c>content</c>.
/// </param>
internal sealed record SharedWork(string Name, string Terms, string Owner, params string[] Packages)
{
    public static readonly SharedWork[] All =
    [
        new(".NET", "MIT License", "© .NET Foundation and contributors",
            "runtimepack.Microsoft.NETCore.App.Runtime", "Microsoft.NET.StringTools", "System.Formats.Nrbf"),
        new("SDL 3", "zlib License", "© Sam Lantinga", "ppy.SDL3-CS"),
        new("yuv2rgb, in SDL", "BSD 3-Clause License", "© Adrien Descamps", "ppy.SDL3-CS"),
        new("ppy.SDL3-CS", "MIT License", "© ppy Pty Ltd", "ppy.SDL3-CS"),
        new("Skia", "BSD 3-Clause License", "© Google LLC", "SkiaSharp.NativeAssets"),
        new("HarfBuzz", "Old MIT License", "© the HarfBuzz authors", "HarfBuzzSharp.NativeAssets"),
        new("SkiaSharp, HarfBuzzSharp", "MIT License", "© Microsoft Corporation", "SkiaSharp", "HarfBuzzSharp"),
        new("Svg.Skia", "MIT License", "© Wiesław Šoltés",
            "Svg.Skia", "Svg.Animation", "Svg.Model", "Svg.SceneGraph", "ShimSkiaSharp"),
        new("SVG.NET", "Microsoft Public License", "© the SVG.NET contributors", "Svg.Custom"),
        new("ExCSS", "MIT License", "© Tyler Brinks", "ExCSS"),
        new("csFastFloat", "MIT License", "© Carl Verret", "csFastFloat"),
        new("NVorbis", "MIT License", "© Andrew Ward", "NVorbis"),
        new("NLayer", "MIT License", "© Mark Heath, Andrew Ward and contributors", "NLayer"),
        new("MessagePack", "MIT License", "© Yoshifumi Kawai and contributors", "MessagePack"),
        new("lz4net, in MessagePack", "BSD 2-Clause License", "© Milosz Krajewski", "MessagePack"),
        new("Sep", "MIT License", "© nietras", "Sep"),
        new("UUIDNext", "0BSD License", "© the UUIDNext authors", "UUIDNext"),
        new("Open Sans", "SIL Open Font License 1.1", "© The Open Sans Project Authors", "Uno.Fonts.OpenSans"),
        new("Uno.Fonts.OpenSans", "Apache License 2.0", "© Uno Platform Inc.", "Uno.Fonts.OpenSans"),
        new("Fluid R3 GM, the instruments", "MIT License", "© Frank Wen"),
    ];

    public bool ComesFrom(string package) =>
        Packages.Any(name => package == name || package.StartsWith(name + ".", StringComparison.Ordinal));
}
