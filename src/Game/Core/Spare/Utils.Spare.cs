using System.Collections;
using System.Security.Cryptography;

namespace Sorrel.Utils;

public static partial class Utils
{
    public static string StringReplaceAt(this string value, int index, char newchar) =>
        index < value.Length ? $"{value[..index]}{newchar}{value[(index + 1)..]}" : value;

#pragma warning disable RS0030 // A key must not follow from the seed.
    /// <summary>Letters and digits that nobody can guess.</summary>
    public static string GenerateKey(int length) =>
        RandomNumberGenerator.GetString("abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ1234567890", length);
#pragma warning restore RS0030

    /// <summary>A routine that tells whether the condition held in each of the next frames.</summary>
    public static IEnumerator StableForFrames(Func<bool> action, int frames, Action<bool> isStableCallback)
    {
        bool isStable = true;
        for (int i = 0; i < frames; i++)
        {
            yield return null;
            isStable &= action();
        }
        isStableCallback(isStable);
    }

    /// <summary>How long it is until the clock on the wall shows that time again.</summary>
    public static TimeSpan GetDelay(int hours, int minutes, int seconds)
    {
        var now = Device.Now;
        var today = now.Date + new TimeSpan(hours, minutes, seconds);
        return (today > now ? today : today.AddDays(1)) - now;
    }

    // The likes of Helpers.SetRendererSortingLayer reach all below the object as well.
    public static void ChangeSortingLayer(Node go, string layerName)
    {
        if (RendererOf(go) is { } renderer) renderer.SortingLayer = layerName;
    }

    public static void ChangeSortingOrder(Node go, int sortOrder)
    {
        if (RendererOf(go) is { } renderer) renderer.SortingOrder = sortOrder;
    }

    public static void ChangeSortingLayerAndOrder(Node go, string layerName, int order)
    {
        if (RendererOf(go) is { } renderer) (renderer.SortingLayer, renderer.SortingOrder) = (layerName, order);
    }

    static Drawable? RendererOf(Node go)
    {
        var renderer = go.Get<Drawable>();
        if (renderer == null) EngineLog.Warning($" There is no Renderer attached to: {go.Name}");
        return renderer;
    }
}
