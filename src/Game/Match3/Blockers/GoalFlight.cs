namespace Purlpaws;

/// <summary>Helps pieces that leave the board and fly to the icon of the level's goal.</summary>
static class GoalFlight
{
    /// <summary>The icon answers an arrival with a clip; null if there is no icon.</summary>
    public static TrackEntry? Greet(string clip)
    {
        if (M3Helper.GetTargetImageLoader()?.Figure is not { } figure) return null;
        figure.ClearAll();
        figure.TimeScale = 1;
        return figure.Play(clip);
    }

    /// <summary>Undoes <see cref="CameraHelper.SwitchFromBoardScreenToUIScreen"/> and all clips, for the next use of a
    /// pooled piece.</summary>
    public static void ReturnToBoard(Node piece, Skeleton art, string sortingLayer)
    {
        piece.SetLayerRecursively(Match3Scene.Layer);
        art.SortingLayer = sortingLayer;
        art.ClearAll();
        art.ToSetupPose();
    }
}
