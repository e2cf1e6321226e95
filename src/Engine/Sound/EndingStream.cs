namespace Purlpaws.Engine;

/// <summary>A file for the decoder, which would ask for more for ever where a faulty one ends too soon.</summary>
sealed class EndingStream(string path) : FileStream(path, FileMode.Open, FileAccess.Read, FileShare.Read)
{
    const int MostEmptyReads = 1000;

    int emptyReads;

    public override int Read(byte[] buffer, int offset, int count)
    {
        int read = base.Read(buffer, offset, count);
        emptyReads = read > 0 || count == 0 ? 0 : emptyReads + 1;
        return emptyReads <= MostEmptyReads ? read : throw new EndOfStreamException("it breaks off");
    }
}
