/*
 * Plays at random and reports what broke. Play alternates Act with pauses of varied length,
 * collects logged errors on the way, then lets the game rest and checks that it still responds.
 * All choices come from one RandomSource, so an added or removed draw changes the rest of a seed's
 * run.
 */
using Shell;

namespace Purlpaws.Tools;

/// <summary>
/// The same player in the real game: taps and swipes anywhere, back keys, and leaves for other screens at any moment.
/// </summary>
static class WildPlayer
{
    const int FramesToRest = 60 * 20;

    /// <returns>What went wrong; nothing if all is well.</returns>
    public static string Play(int actions, int seed)
    {
        var chance = new RandomSource(seed);
        var errors = new List<string>();
        using var stage = new Stage(540, 960);
        stage.Play(4);
        // Listens only after four seconds of play, so errors logged during the start aren't in the
        // result.
        EngineLog.Written += entry =>
        {
            if (entry.Kind >= LogKind.Error) errors.Add($"{entry.Text}\n{entry.StackTrace}");
        };
        for (int i = 0; i < actions; i++)
        {
            Act(chance);
            GameLoop.Step(chance.Range(0, 40));
        }
        // Twenty seconds at 60 frames each, so that a change of screen still under way isn't taken
        // for one that never ends.
        GameLoop.Step(FramesToRest);

        if (Core.Get<SceneManager>() is not { IsSceneFullyLoaded: true }) errors.Add("A change of screen never ends");
        if (!UIEvents.Enabled) errors.Add("Input is off");
        return string.Join('\n', errors.Distinct());
    }

    static void Act(RandomSource chance)
    {
        if (chance.Next() < 0.03f)
        {
            Input.FeedBack();
            return;
        }
        if (chance.Next() < 0.01f && Core.GetOrDefault<SceneManager>() is { IsSceneFullyLoaded: true } screens)
        {
            screens.LoadScene(SceneName.Map);
            return;
        }
        var from = new Vector2(chance.Next(), chance.Next()) * Screen.Size;
        // Half the gestures have no way and are taps; the others go up to 300 along each axis,
        // perhaps off the screen. A way of 200 is fed as four moves of 50, a frame apart.
        var way = chance.Next() < 0.5f ? Vector2.Zero : new Vector2(chance.Range(-1f, 1f), chance.Range(-1f, 1f)) * 300;
        Input.FeedPress(true, from);
        for (int step = 1; step <= 4; step++)
        {
            Input.FeedMove(from + way * step / 4);
            GameLoop.Step();
        }
        Input.FeedPress(false, from + way);
    }
}
