/*
 * Supplies the pair of skeletons, back and front, that the win screen draws around the pet. Plain
 * art and the golden fish come straight from Named, while a hidden object or a duck goes through
 * the MiscDB. For that second way, Elements ties each GUID to a path and Register offers a
 * template under the same path, so both must be in place before For can find the art.
 */
namespace Purlpaws;

/// <summary>The win screen's art for a special goal. It lies in the <see cref="MiscDB"/>.</summary>
public class WinPopupBase : Component
{
    const string HiddenObjectPath = "HiddenObjectWinPopup", DuckPath = nameof(DuckWinPopup);

    public required SkeletonData Back { get; init; }
    public required SkeletonData Front { get; init; }

    internal static (SkeletonData Back, SkeletonData Front) Default => Named("");
    internal static (SkeletonData Back, SkeletonData Front) GoldenFish => Named("_fish");

    /// <summary>
    /// Each viewURI must equal the path that Register offers; renaming only one side breaks the
    /// link from GUID to template.
    /// </summary>
    internal static MiscDBElement[] Elements =>
        [Element(GuidHelper.HIDDEN_OBJECT_ASSET_GUID, HiddenObjectPath), Element(GuidHelper.DUCK_ASSET_GUID, DuckPath)];

    /// <summary>
    /// The art for a goal, behind and before the pet; null if the goal has art of its own, and that is missing.
    /// </summary>
    internal static (SkeletonData Back, SkeletonData Front)? For(FieldTarget? target) => target switch
    {
        FieldTarget.HiddenObject => Read<WinPopupBase>(GuidHelper.HIDDEN_OBJECT_ASSET_GUID),
        FieldTarget.Bubbles => Read<DuckWinPopup>(GuidHelper.DUCK_ASSET_GUID),
        _ => Default,
    };

    internal static void Register()
    {
        Offer(HiddenObjectPath,
            static () => new WinPopupBase { Back = Named("_socks").Back, Front = Named("_socks").Front });
        Offer(DuckPath, static () => new DuckWinPopup { Back = Named("_duck").Back, Front = Named("_duck").Front });

        static void Offer(string path, Func<WinPopupBase> art) =>
            Assets.Offer(path, () => new Template(path, () => new Node(path).Add(art()).Node));
    }

    static MiscDBElement Element(string guid, string path) =>
        new() { elementGuid = guid, elementName = path, viewURI = path };

    /// <summary>
    /// The ending goes on both names alike: "_duck" gives win/back_duck and win/front_duck.
    /// </summary>
    static (SkeletonData Back, SkeletonData Front) Named(string ending) =>
        (SkeletonData.Get($"win/back{ending}"), SkeletonData.Get($"win/front{ending}"));

    /// <summary>
    /// A missing database, prefab or component of type T all end in null, so the caller has one
    /// case to handle.
    /// </summary>
    static (SkeletonData, SkeletonData)? Read<T>(string guid) where T : WinPopupBase =>
        Core.GetOrDefault<MiscDB>()?.GetPrefabByGuid(guid)?.Original.Get<T>() is { } art ? (art.Back, art.Front) : null;
}

public sealed class DuckWinPopup : WinPopupBase;
