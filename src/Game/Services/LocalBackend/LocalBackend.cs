using System.Collections.Concurrent;
using System.Text.Json;

namespace Purlpaws;

/// <summary>
/// The backend of a game that is given no other: it answers the game's requests from a folder. Several running games
/// can share that folder, as the devices of one player. It works on any thread and touches nothing of the game.
/// </summary>
public sealed partial class LocalBackend(string folder)
{
    /// <summary>The address at which it answers inside the game's own process.</summary>
    public const string Scheme = "backend:/";

    static readonly ConcurrentDictionary<(string Method, string Pattern), Route> routes = new();

    /// <summary>The folder of the backend; empty for one beside the player's data.</summary>
    public static string Folder { get; set; } = "";

    /// <summary>Called on the game's thread.</summary>
    public static LocalBackend Open() => new(Folder == "" ? Path.Combine(Folders.Data, "backend") : Folder)
    {
        EventTime = UnbiasedTime.PresumedServerTime,
    };

    /// <summary>The time in UTC by which the game looks its events up.</summary>
    internal DateTime EventTime { get; private init; }

    public static bool Serves(string url) => url.StartsWith(Scheme, StringComparison.Ordinal);

    /// <summary>A seed for what the backend makes up. It is the same at every start, unlike a hash code.</summary>
    internal static int SeedOf(string text) =>
        text.Aggregate(0, static (seed, letter) => unchecked(seed * 31 + letter));

    /// <summary>Adds a route for players who are logged in; without a valid token it is never called.</summary>
    /// <param name="pattern">A path such as "vote/{week}/count"; see <see cref="BackendCall.this[string]"/>.</param>
    public static void Map(string method, string pattern, Func<BackendCall, Answer> answer) =>
        routes[(method, pattern)] = new Route(Segments(pattern), answer, NeedsToken: true);

    /// <summary>Adds a route that anybody may ask.</summary>
    public static void MapPublic(string method, string pattern, Func<BackendCall, Answer> answer) =>
        routes[(method, pattern)] = new Route(Segments(pattern), answer, NeedsToken: false);

    /// <summary>Answers one request; whatever goes wrong is a status.</summary>
    /// <param name="call">Its address begins with <see cref="Scheme"/>, or with "/" behind a listener.</param>
    public Answer Handle(HttpCall call)
    {
        string[] address = (Serves(call.Address) ? call.Address[Scheme.Length..] : call.Address).Split('?', 2);
        string[] path = Array.ConvertAll(Segments(address[0]), Uri.UnescapeDataString);
        if (Find(call.Method, path) is not { } route) return Answer.Text(404, "There is no such route");

        var session = LocalTokens.ReadSession(call.Header("Authorization"));
        if (route.NeedsToken && session == null) return Answer.Text(401, "The token is missing, forged or too old");
        try
        {
            if (route.NeedsToken && IsStranger(session!.Player))
                return Answer.Text(507, "This folder knows only other players");
            var values = route.Values(path, query: address.ElementAtOrDefault(1) ?? "");
            return route.Answer(new BackendCall(this, call, values, session));
        }
        catch (Exception error)
        {
            return Answer.Text(error switch
            {
                JsonException or InvalidDataException or FormatException => 400,
                IOException or UnauthorizedAccessException => 507,
                _ => 500,
            }, error.Message);
        }
    }

    /// <summary>A fixed segment goes before a place for a value.</summary>
    static Route? Find(string method, string[] path) => routes
        .Where(entry => entry.Key.Method == method && entry.Value.Fits(path))
        .Select(static entry => entry.Value)
        .MinBy(static route => route.Pattern.Count(IsPlace));

    static string[] Segments(string path) => path.Split('/', StringSplitOptions.RemoveEmptyEntries);

    static bool IsPlace(string segment) => segment.StartsWith('{');

    sealed record Route(string[] Pattern, Func<BackendCall, Answer> Answer, bool NeedsToken)
    {
        public bool Fits(string[] path) =>
            path.Length == Pattern.Length && Pattern.Index().All(at => IsPlace(at.Item) || at.Item == path[at.Index]);

        public Dictionary<string, string> Values(string[] path, string query)
        {
            var values = new Dictionary<string, string>();
            foreach (string entry in query.Split('&'))
            {
                if (entry.Split('=', 2) is [var name, var value])
                    values[Uri.UnescapeDataString(name)] = Uri.UnescapeDataString(value);
            }
            foreach (var (index, segment) in Pattern.Index())
                if (IsPlace(segment)) values[segment[1..^1]] = path[index];
            return values;
        }
    }
}
