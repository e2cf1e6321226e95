namespace Purlpaws;

/// <summary>Paths as documents have them, in which "Assets/" stands for the folder of the game's content.</summary>
public static class PathUtils
{
    const string Packed = "Assets/", Resources = Packed + "Resources/";

    public static string UnpackAssetsPath(string path) => path.Replace(Packed, Assets.Folder + "/");
    public static string PackAssetsPath(string path) => path.Replace(Assets.Folder + "/", Packed);

    /// <summary>The path by which a built-in asset is asked for.</summary>
    public static string Resourcify(string path) => path.TrimPrefix(Resources);
    public static string Unresourcify(string path) => Resources + path;

    public static string GetFileName(string path) => path[(path.LastIndexOf('/') + 1)..];

    public static string TrimExtension(string path) => path.TrimSuffix(Path.GetExtension(path));
}
