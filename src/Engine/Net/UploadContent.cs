/*
 * Wraps another HTTP body and sends it on in pieces, adding each one to a count that Progress
 * divides by the body's length. The wrapper takes over the body's headers when built and disposes
 * the body along with itself.
 */
using System.Net;

namespace Purlpaws.Engine;

/// <summary>A body that tells how much of it has gone out.</summary>
sealed class UploadContent : HttpContent
{
    const int PieceSize = 16 * 1024;

    readonly HttpContent body;
    long sent;

    public UploadContent(HttpContent body)
    {
        this.body = body;
        foreach (var (name, value) in body.Headers.NonValidated) Headers.TryAddWithoutValidation(name, value);
    }

    /// <summary>The progress of the upload, from 0 to 1.</summary>
    public float Progress =>
        TryComputeLength(out long length) && length > 0 ? (float)Volatile.Read(ref sent) / length : 1;

    protected override async Task SerializeToStreamAsync(Stream stream, TransportContext? context)
    {
        await using var from = await body.ReadAsStreamAsync().ConfigureAwait(false);
        byte[] piece = new byte[PieceSize];
        int count;
        while ((count = await from.ReadAsync(piece).ConfigureAwait(false)) > 0)
        {
            await stream.WriteAsync(piece.AsMemory(0, count)).ConfigureAwait(false);
            // Counted only once the write has completed; the volatile write lets another thread
            // that polls Progress see the new value.
            Volatile.Write(ref sent, sent + count);
        }
    }

    protected override bool TryComputeLength(out long length)
    {
        // An unknown length returns false, on which Progress gives 1, as it does for an empty
        // body.
        length = body.Headers.ContentLength ?? 0;
        return body.Headers.ContentLength != null;
    }

    protected override void Dispose(bool disposing)
    {
        if (disposing) body.Dispose();
        base.Dispose(disposing);
    }
}
