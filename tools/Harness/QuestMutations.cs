/*
 * Measures how the quest reader copes with broken input. Run writes made-up quests to bytes, then
 * takes damaged copies from Of one at a time, each made by Damage from the same whole document. A
 * copy that reads is also written again; a serializer exception counts as a refusal only if
 * IsDeliberate accepts its inner exception, and anything else ends the run.
 */
using System.Diagnostics;
using MessagePack;
using Purlpaws.QuestFormat;

namespace Purlpaws.Tools;

/// <summary>Reads damaged copies of a quest document. Any failure but the reader's own refusal is thrown on.</summary>
public static class QuestMutations
{
    public sealed record Result(int Read, int Refused, long MostBytes, double LongestMilliseconds);

    /// <summary>Nil, and headers, most of which announce much.</summary>
    static readonly byte[] telling = [0xc0, 0x80, 0x92, 0x9f, 0xc6, 0xc9, 0xcf, 0xdb, 0xdc, 0xdd, 0xde, 0xdf];

    public static Result Run(int count, int seed)
    {
        byte[] whole = QuestDocument.Write(MadeUpQuests.Make(11));
        // The undamaged document must read without an exception, or the run stops before any copy
        // is tried.
        QuestDocument.Read(whole);
        var (refused, mostBytes, longest) = (0, 0L, 0.0);
        foreach (byte[] damaged in Of(whole, count, seed))
        {
            var (bytes, start) = (GC.GetAllocatedBytesForCurrentThread(), Stopwatch.GetTimestamp());
            try
            {
                // Whatever is accepted has to be whole enough to be walked through.
                if (QuestDocument.Read(damaged) is { } quests) QuestDocument.Write(quests);
            }
            catch (MessagePackSerializationException refusal) when (IsDeliberate(refusal.InnerException))
            {
                refused++;
            }
            // The counter adds up allocations on this thread, including memory already collected,
            // so the difference is a copy's total and not its peak.
            mostBytes = Math.Max(mostBytes, GC.GetAllocatedBytesForCurrentThread() - bytes);
            longest = Math.Max(longest, Stopwatch.GetElapsedTime(start).TotalMilliseconds);
        }
        return new(count - refused, refused, mostBytes, longest);
    }

    public static IEnumerable<byte[]> Of(byte[] whole, int count, int seed)
    {
        var chance = new Random(seed);
        // One random source serves all copies, so a larger count with the same seed extends the
        // same sequence.
        for (int i = 0; i < count; i++) yield return Damage(whole, chance);
    }

    // The serializer wraps whatever is thrown, a null reference or a lack of memory too.
    static bool IsDeliberate(Exception? cause) => cause is MessagePackSerializationException or EndOfStreamException
        or OverflowException or InvalidOperationException or ArgumentOutOfRangeException;

    static byte[] Damage(byte[] whole, Random chance)
    {
        var bytes = new List<byte>(whole);
        // Does one to three damages, but stops once nothing is left, since indexing an empty list
        // would throw.
        for (int left = chance.Next(1, 4); left > 0 && bytes.Count > 0; left--)
        {
            // The length is cut at the end: with 10 bytes and a start of 7, it is at most 3.
            int at = chance.Next(bytes.Count), length = Math.Min(chance.Next(1, 40), bytes.Count - at);
            switch (chance.Next(8))
            {
                case 0: bytes.RemoveRange(at, bytes.Count - at); break;
                case 1: bytes.RemoveRange(at, length); break;
                case 2: bytes.InsertRange(chance.Next(bytes.Count), bytes.GetRange(at, length)); break;
                case 3: bytes[at] = telling[chance.Next(telling.Length)]; break;
                case 4: bytes[at] = (byte)chance.Next(256); break;
                // Draws 5 to 7 land here, and flipping one bit always changes the byte.
                default: bytes[at] ^= (byte)(1 << chance.Next(8)); break;
            }
        }
        return [.. bytes];
    }
}
