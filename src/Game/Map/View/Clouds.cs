/*
 * Covers and uncovers the map by playing one of two clips of the cloud figure. Show and Hide start
 * a routine that waits for the clip before it calls back, while ShowImmediately jumps ahead in the
 * closing clip and calls back before it returns.
 */
using System.Collections;

namespace Purlpaws;

/// <summary>The curtain that hides the map while its world is changed or downloaded.</summary>
public sealed class Clouds : Component
{
    public const string Path = "MapClouds";

    const string Come = "clouds_come", Go = "clouds_go";
    const float ClosedAt = 1;

    public required Skeleton anim { get; init; }

    public bool IsLeaving { get; private set; }

    public void Show(Action? cb = null) => StartRoutine(Play(Come, cb));
    public void Hide(Action? cb = null) => StartRoutine(Play(Go, cb));

    public void ShowImmediately(Action? cb = null)
    {
        anim.Play(Come)?.Time = ClosedAt;
        cb?.Invoke();
    }

    public void HideAndDestroy(Action? cb = null)
    {
        // Set before the clip starts, so a curtain on its way out can be told from one that stays.
        IsLeaving = true;
        Hide(() =>
        {
            Node.Destroy();
            cb?.Invoke();
        });
    }

    internal static Node Build()
    {
        var root = MapParts.Root("Clouds");
        var figure = new Skeleton { Data = SkeletonData.Get("map/clouds"), SortingOrder = MapParts.CloudsOrder };
        figure.SortingLayer = DrawLayers.Map;
        return root.Add(new Clouds { anim = root.Add(figure) }).Node;
    }

    IEnumerator Play(string clip, Action? cb)
    {
        yield return anim.Play(clip);
        cb?.Invoke();
    }
}
