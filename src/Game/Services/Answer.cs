namespace Purlpaws;

/// <summary>What a server said to a request.</summary>
/// <param name="Status">As in HTTP; 0 if no answer came.</param>
/// <param name="Tag">Names this version of the body.</param>
sealed record Answer(int Status, byte[] Body, string Tag = "", string Error = "")
{
    /// <summary>Nobody said anything in time.</summary>
    public static readonly Answer None = new(0, []);

    public static Answer Of(HttpRequest http)
    {
        // An answer that broke off is none.
        int status = http.Failure == HttpFailure.Connection ? 0 : http.Status;
        return new Answer(status, http.Body, http.ResponseHeaders.GetValueOrDefault("ETag", ""), http.Error);
    }
}
