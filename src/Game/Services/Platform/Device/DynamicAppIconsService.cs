/*
 * Turns a pet's guid into an icon name and sends that name over the native bridge, where null
 * stands for the game's own icon. The settings asset, loaded at registration, decides whether the
 * service passes anything on. AppIconSwitcher does not look at that setting, so callers who should
 * respect it go through the service.
 */
using System.Collections;
using Purlpaws.Native;

namespace Purlpaws;

/// <summary>Gives the game the face of the player's pet as its icon.</summary>
public interface IDynamicAppIconsService : ISingleCoreControllerContract
{
    void ResetIcon();

    /// <returns>False if icons are switched off.</returns>
    bool SetIcon(string iconName);

    /// <returns>False if icons are switched off, or that pet has none.</returns>
    bool SetIconForItem(string guid);

    /// <summary>The icon changes at once, so there is nothing to wait for.</summary>
    IEnumerator SetIconForItemCoroutine(string guid, float timeout, float resolution);
}

public sealed class DynamicAppIconsService : SingleCoreController<IDynamicAppIconsService>, IDynamicAppIconsService
{
    public sealed record PetIconEntry(string guid, string? iconName);

    const string DebugCategory = "SurveyService";

    AlternativeAppIconsAsset? _iconAsset;

    public IReadOnlyList<PetIconEntry> iconsMap { get; init; } =
    [
        new(GuidHelper.TABBY_CAT_GUID, "bramble"), new(GuidHelper.BRIT_CAT_GUID, "pudding"),
        new(GuidHelper.CAT_RED_GUID, "paprika"), new(GuidHelper.BLACK_CAT_GUID, "licorice"),
        new(GuidHelper.BLACK_WHITE_CAT_GUID, "domino"), new(GuidHelper.WHITE_CAT_GUID, "meringue"),
        new(GuidHelper.EXOT_CAT_GUID, "dumpling"), new(GuidHelper.REX_CAT_GUID, "crinkle"),
        new(GuidHelper.SYAM_CAT_GUID, "velvet"), new(GuidHelper.CORGI_DOG_GUID, "crumpet"),
        new(GuidHelper.WHITE_DOG_GUID, "snowdrop"), new(GuidHelper.SHEPARD_DOG_GUID, "captain"),
    ];

    /// <summary>
    /// Also false until OnRegister has loaded the asset, so an earlier call changes nothing.
    /// </summary>
    bool IsEnabled => _iconAsset is { IconsEnabled: true };

    public void ResetIcon()
    {
        if (IsEnabled) AppIconSwitcher.ResetIcon();
    }

    public bool SetIcon(string iconName)
    {
        if (IsEnabled) AppIconSwitcher.SetIcon(iconName);
        // True means that icons are switched on; AppIconSwitcher may still have skipped a platform
        // other than Android.
        return IsEnabled;
    }

    public bool SetIconForItem(string guid)
    {
        if (!IsEnabled) return false;
        // An unknown guid and an entry without a name both give null here and end in the warning
        // below. If a guid is listed twice, the first entry counts.
        string? iconName = iconsMap.FirstOrDefault(entry => entry.guid == guid)?.iconName;
        if (!string.IsNullOrWhiteSpace(iconName)) return SetIcon(iconName);
        EngineLog.Warning("Can't find icon for item: " + guid);
        return false;
    }

    public IEnumerator SetIconForItemCoroutine(string guid, float timeout, float resolution)
    {
        // As this is an iterator, the icon changes only when the caller first advances it, and
        // that same step ends it. The result of SetIconForItem is dropped.
        SetIconForItem(guid);
        yield break;
    }

    protected override void OnRegister()
    {
        _iconAsset = AlternativeAppIconsAsset.Load();
        if (_iconAsset is not { IconsEnabled: true }) return;
        DebugPanel.AddDelegate("Reset Icon", DebugCategory, ResetIcon);
        foreach (var icon in _iconAsset.appIcons)
            if (icon.iconName != "") DebugPanel.AddDelegate(icon.iconName, DebugCategory, () => SetIcon(icon.iconName));
    }
}

public sealed class AlternativeAppIconsAsset : ScriptableSettings<AlternativeAppIconsAsset>
{
    public bool iOSEnabled, androidEnabled, androidCleanManifest;
    public int iconsVersion;
    public AppIconAsset[] appIcons = [];

    /// <summary>
    /// Decides for the desktop too, since its bridge reports Android as the platform.
    /// </summary>
    public bool IconsEnabled => androidEnabled;
}

public sealed record AppIconAsset(string iconName = "");

public static class AppIconSwitcher
{
    /// <param name="iconName">Null for the game's own icon.</param>
    public static void SetIcon(string? iconName)
    {
        if (NativeBridge.Platform == RuntimePlatform.Android) SetIconAndroid(iconName);
    }

    public static void ResetIcon() => SetIcon(null);

    /// <summary>
    /// A null name is passed on as an argument; the desktop's end then deletes the stored name and
    /// shows icon.png.
    /// </summary>
    static void SetIconAndroid(string? iconName) =>
        NativeBridge.CallStatic("AppIconSwitcher", "SetAppIcon", NativeBridge.CurrentActivity, iconName);
}
