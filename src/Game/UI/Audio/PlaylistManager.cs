namespace Purlpaws;

/// <summary>Knows which music belongs to which screen.</summary>
public sealed class PlaylistManager : SingleCoreController
{
    const string Default = "default";

    Playlist[] _playlist = [];

    /// <summary>Plays the music of a screen; some leave on what plays.</summary>
    public void PlayMusicForScene(Scene scene)
    {
        switch (scene)
        {
            case Scene.CatScreen or Scene.Shop or Scene.Map:
                Play(scene, "map");
                break;
            case Scene.Knitting when Core.GetOrDefault<SceneController>()?.PrevScene is Scene.Splash or Scene.Game:
            case Scene.PreLevel when !PlayerSave.HasPet:
                Play(Scene.Map, "map");
                break;
            case Scene.PreLevel:
                Play(scene, "prelevel");
                break;
            case Scene.Game:
                Play(scene, "gamescreen");
                break;
            case Scene.FashionHut or Scene.FashionLeaders:
                Play(scene, "fashionweek");
                break;
            case Scene.WinScreen:
                Play(scene, "winscreen");
                break;
            case Scene.LoseScreen:
                Play(scene, "losescreen");
                break;
        }
    }

    public void Play(Scene scene, string listName, bool forceReload = false)
    {
        var playlist = GetPlaylist(scene, listName);
        if (playlist is { loopRandomSingleFile: true, loop.Length: > 1 })
            playlist = GetPlaylistCopyWithSingleLoopFile(playlist, GetSceneLoopIndexOverride(scene));
        Core.Get<MusicPlayer>()?.Play(playlist, reshuffle: true, forceReload);
    }

    /// <summary>Which file of a loop a screen insists on; less than 0 leaves it to chance, as all do so far.</summary>
    public static int GetSceneLoopIndexOverride(Scene scene) => -1;

    /// <summary>The first list of that name that is made for the screen, else the default one.</summary>
    public Playlist? GetPlaylist(Scene scene, string listName)
    {
        if (Array.Find(_playlist, list => list.listName == listName && list.relatedScenes.Contains(scene)) is { } own)
            return own;
        GameLogger.Error("No playlist '{0}' has {1} among its scenes", listName, scene);
        return Array.Find(_playlist, static list => list.listName == Default);
    }

    /// <param name="index">Less than 0: any.</param>
    public static Playlist GetPlaylistCopyWithSingleLoopFile(Playlist playlist, int index = -1)
    {
        if (playlist.loop.Length == 0) return playlist;
        if (index < 0) index = RandomSource.Shared.Range(0, playlist.loop.Length);
        return playlist with { loop = [playlist.loop[index]] };
    }

    /// <summary>Adds new lists, and what is new in those that are there.</summary>
    public void MergePlaylist(Playlist[] added)
    {
        var merged = _playlist.Select(own => added
            .Where(other => other.listName == own.listName)
            .Aggregate(own, static (list, other) => list.Merge(other)));
        var known = _playlist.Select(static own => own.listName).ToHashSet();
        _playlist = [.. merged, .. added.Where(other => !known.Contains(other.listName))];
    }

    protected override void OnRegister()
    {
        Node.KeepAcrossScenes();
        _playlist = MusicPlayerSettings.BuiltInList;
        foreach (var added in MusicPlayerSettings.AddedLists) MergePlaylist(added);
    }
}
