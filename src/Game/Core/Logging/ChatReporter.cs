using System.Collections;

namespace Purlpaws.Report;

/// <summary>Posts crash reports to the team's chat. It is switched off until the settings say where to.</summary>
public sealed class ChatReporter : Reporter
{
    const float GiveUpAfter = 20;

    public override void Send(string message)
    {
        if (!Enabled) return;
        MainThread.Post(() =>
        {
            if (this.IsAlive()) StartRoutine(Post(message));
        });
    }

    protected override void OnCreate() => Enabled = ChatReporterSettings.HasAddressAndToken;

    // Nobody reads the answer: a report that fails must not lead to another one.
    static IEnumerator Post(string message)
    {
        using var request = HttpRequest.PostForm(ChatReporterSettings.Url,
        [
            new("token", ChatReporterSettings.Token),
            new("channel", ChatReporterSettings.Channel),
            new("username", ChatReporterSettings.Username),
            new("icon_url", ChatReporterSettings.IconUrl),
            new("text", message),
        ]);
        request.Send();
        double end = Time.Real + GiveUpAfter;
        while (!request.IsDone && Time.Real < end) yield return null;
    }
}

/// <summary>Where crash reports are posted. The game has neither an address nor a token of its own.</summary>
public sealed class ChatReporterSettings : ScriptableSettings<ChatReporterSettings>
{
    string url = "", token = "", channel = "purlpaws-exceptions", username = "purlpaws-bot", iconUrl = "";

    /// <summary>The whole address of the chat's method, which ends in "/api/chat.postMessage".</summary>
    public static string Url => GetInstance().url;
    public static string Token => GetInstance().token;
    public static string Channel => GetInstance().channel;
    public static string Username => GetInstance().username;
    public static string IconUrl => GetInstance().iconUrl;

    public static bool HasAddressAndToken => Url != "" && Token != "";
}
