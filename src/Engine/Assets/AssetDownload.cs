namespace Purlpaws.Engine;

/// <summary>Fetches one file of the content host: whole, or not at all.</summary>
static class AssetDownload
{
    /// <summary>Throws an <see cref="IOException"/> that says why, if the answer is refused, cut or too long.</summary>
    /// <param name="operation">Is told the progress, and ends the download when it is abandoned.</param>
    public static async Task<byte[]> Fetch(
        string address, long mostBytes, double longestStandstill, AssetOperation operation)
    {
        var body = new MemoryStream();
        using var request = new HttpRequest(HttpMethod.Get, address) { Receiver = Receive };
        Assets.EditRequest?.Invoke(request);
        request.Send();

        long reached = 0;
        double movedAt = Time.Real;
        while (!request.IsDone)
        {
            await Tasks.NextFrame(operation.Abandoned);
            operation.Fraction = request.DownloadProgress;
            if (request.ReceivedBytes != reached) (reached, movedAt) = (request.ReceivedBytes, Time.Real);
            else if (Time.Real - movedAt > longestStandstill) throw Failure("the answer stands still");
        }

        if (request.Status is not (0 or 200)) throw Failure($"the server answered with {request.Status}");
        if (request.Failure == HttpFailure.Data) throw Failure($"it is longer than {mostBytes} bytes");
        if (request.Failure != HttpFailure.None) throw Failure(request.Error);
        return body.ToArray();

        bool Receive(ReadOnlySpan<byte> piece)
        {
            if (body.Length + piece.Length > mostBytes) return false;
            body.Write(piece);
            return true;
        }

        IOException Failure(string reason) => new($"{request.Address} cannot be downloaded: {reason}");
    }
}
