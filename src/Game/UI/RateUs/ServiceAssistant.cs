using System.Collections;
using Purlpaws.Native;

namespace Purlpaws;

/// <summary>
/// The game's page in the stores, and the prompts of an interface that is made of <see cref="UIAssistant"/>'s pages.
/// The prompts come only while it is enabled, and nothing enables it.
/// </summary>
public sealed class ServiceAssistant : Component
{
    const string RatedKey = "Rated", LevelList = "LevelList";
    const int FirstLevelToAsk = 10;
    const float ChanceToAsk = 0.3f;

    public bool rate_it_showed { get; private set; }
    public bool daily_reward_showed { get; private set; }

    static UIAssistant? Pages => Core.GetOrDefault<UIAssistant>();

    public static string GetAppLink(bool native) => GetAppLink(NativeBridge.Platform, native);

    /// <summary>The game's link in a store. If the settings name none, the page that has the newest version.</summary>
    /// <param name="native">A link that opens the store's own app.</param>
    public static string GetAppLink(RuntimePlatform platform, bool native)
    {
        var (links, id) = platform == RuntimePlatform.Android
            ? (PlatformSettings.AndroidStore, PlatformSettings.ApplicationId)
            : (PlatformSettings.IosStore, ProjectParameters.IosAppID);
        string link = native && platform != RuntimePlatform.Other ? links.Native : links.Web;
        return link == "" ? ServerApi.StorePage : link.Replace("{0}", Uri.EscapeDataString(id));
    }

    public static void OpenAppLink()
    {
        if (GetAppLink(native: true) is { Length: > 0 } link) WebPage.Open(link);
    }

    public void RateIt()
    {
        OpenAppLink();
        NoThanks();
    }

    public void NoThanks()
    {
        Preferences.SetInt(RatedKey, 1);
        Later();
    }

    public void Later()
    {
        rate_it_showed = true;
        Pages?.ShowPage(LevelList);
    }

    public void DownloadUpdate()
    {
        OpenAppLink();
        Pages?.SetPanelVisible("NewVersion", false);
    }

    public void Quit() => Device.Quit();

    protected override void OnCreate()
    {
        Core.RegisterIfNotExist(this);
        Enabled = false;
        UIAssistant.onShowPage += LevelMapPopup;
        rate_it_showed = Preferences.GetInt(RatedKey) == 1;
    }

    protected override void OnDestroy()
    {
        UIAssistant.onShowPage -= LevelMapPopup;
        if (Core.GetOrDefault<ServiceAssistant>() == this) Core.Unregister(this);
    }

    void LevelMapPopup(string page)
    {
        if (Enabled) StartRoutine(LevelMapPopupRoutine(page));
    }

    IEnumerator LevelMapPopupRoutine(string page)
    {
        if (page != LevelList) yield break;
        yield return null;
        yield return Wait.While(static () => CPanel.uiAnimation > 0);
        if (Pages?.GetCurrentPage() != page) yield break;
        yield return null;

        if (Core.GetOrDefault<ProfileAssistant>() is not { } profile) yield break;
        if (!daily_reward_showed && profile.userProfile.persistedData.characterData.dailyReward < Device.Now)
        {
            daily_reward_showed = true;
            Pages?.ShowPage("SpinWheel");
        }
        else if (!rate_it_showed && profile.CurrentLevel >= FirstLevelToAsk
            && RandomSource.Shared.Next() <= ChanceToAsk)
        {
            Pages?.ShowPage("RateIt");
        }
    }
}
