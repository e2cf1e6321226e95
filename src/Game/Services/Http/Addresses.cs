using System.Text;

namespace Purlpaws;

/// <summary>How addresses are written, and which of them lead to a server inside the game.</summary>
static class Addresses
{
    const string Punctuation = "-._~:/?#[]@!$&'()*+,;=";

    /// <summary>Escapes what may not stand in an address. What is escaped already stays as it is.</summary>
    public static string Escape(string url)
    {
        var escaped = new StringBuilder();
        int index = 0;
        foreach (var letter in url.EnumerateRunes())
        {
            bool isAllowed = letter.IsAscii && (Rune.IsLetterOrDigit(letter) || Punctuation.Contains(url[index]));
            if (isAllowed || Uri.IsHexEncoding(url, index)) escaped.Append(url[index]);
            else escaped.Append(Uri.EscapeDataString(letter.ToString()));
            index += letter.Utf16SequenceLength;
        }
        return escaped.ToString();
    }

    /// <summary>Keys and values are escaped one by one, so that none can change the rest of the query.</summary>
    public static string WithQuery(string url, IEnumerable<KeyValuePair<string, string>> query) =>
        url + "?" + string.Join('&',
            query.Select(static entry => $"{Uri.EscapeDataString(entry.Key)}={Uri.EscapeDataString(entry.Value)}"));

    /// <summary>Sends to a server inside the game if the address names one, else over the network.</summary>
    public static void Send(HttpRequest http)
    {
        if (ContentHost.Serves(http.Address)) http.SendTo(AskContentHost);
        else if (LocalBackend.Serves(http.Address)) http.SendTo(AskBackend);
        else http.Send();
    }

    public static bool IsOnThisMachine(string url) =>
        LocalBackend.Serves(url) || (Uri.TryCreate(url, UriKind.Absolute, out var address) && address.IsLoopback);

    static Task<Answer> AskBackend(HttpCall call)
    {
        var backend = LocalBackend.Open();
        return Tasks.InBackground(() => backend.Handle(call));
    }

    static Task<Answer> AskContentHost(HttpCall call)
    {
        var host = new ContentHost(Assets.Folder, Core.GetOrDefault<IDatedDocuments>());
        return Tasks.InBackground(() => host.Answer(call));
    }
}
