using System.Runtime.CompilerServices;

namespace Purlpaws;

public sealed partial class AchievementManager
{
    static AchievementsDB? Icons => Core.GetOrDefault<AchievementsDB>();

    /// <summary>
    /// Loads the icon of an achievement. Neither callback is called if it names no icon, or one that the database
    /// lacks.
    /// </summary>
    public void GetIcon(Quest master, Action<Sprite>? onSuccess, Action? onFailure = null)
    {
        if (IconUrlOf(master) is not { } url) return;
        GameLogger.Quests.Info("LoadIcon: {0}", url);
        LoadIcon().Forget();

        async Task LoadIcon()
        {
            if (IconsWith(url) is not { } icons) return;
            if (await icons.GetAssetByUriAsync(url) is { } sprite) onSuccess?.Invoke(sprite);
            else onFailure?.Invoke();
        }
    }

    public void GetIcon(string questGuid, Action<Sprite>? onSuccess, Action? onFailure = null)
    {
        if (Find(questGuid) is { } master) GetIcon(master, onSuccess, onFailure);
        else onFailure?.Invoke();
    }

    public bool IsIconLoaded(Quest master) => IsIconLoaded(master.PayloadText(ICON_URL_KEY) ?? "");

    public bool IsIconLoaded(string url) => isReady && Icons?.ContainsSpriteByUri(url) == true;

    /// <summary>
    /// Does nothing but check that the achievement names an icon: loads are short, so none is stopped.
    /// </summary>
    public void DropIcon(Quest master) => IconUrlOf(master);

    public void DropIcon(string questGuid)
    {
        if (Find(questGuid) is { } master) DropIcon(master);
    }

    /// <summary>The database, if it has that icon; else null, with a message.</summary>
    internal static AchievementsDB? IconsWith(string url)
    {
        if (Icons?.ContainsSpriteByUri(url) == true) return Icons;
        GameLogger.Quests.Error("[LoadIcon] there is no such icon {0}", url);
        return null;
    }

    string? IconUrlOf(Quest master, [CallerMemberName] string caller = "")
    {
        if (!isReady) return null;
        if (master.PayloadText(ICON_URL_KEY) is { Length: > 0 } url) return url;
        GameLogger.Quests.Error(
            "[{0}] Could not get '{1}' from quest '{2}' ({3})", caller, ICON_URL_KEY, master.description, master.guid);
        return null;
    }
}
