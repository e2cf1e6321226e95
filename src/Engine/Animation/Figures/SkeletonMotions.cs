/*
 * Holds the shared motions as JSON text and hands them out by name. The text is parsed once, at
 * the first Find, with the same rules as a figure's file. SkeletonReader.AddMotion is what turns
 * an entry into timelines: it stretches the times to the clip's length and the distances to the
 * figure's size.
 */
namespace Purlpaws.Engine;

/// <summary>
/// The movements that any figure can take by name, so that a piece with a dozen named clips needs a dozen short lines.
/// Written as clips are, with times from 0 to 1 of the length and distances for a figure 192 units tall.
/// </summary>
static class SkeletonMotions
{
    /// <summary>
    /// The name has to match in case too; an unknown one gives null, which AddMotion turns into a
    /// FormatException.
    /// </summary>
    public static SkeletonFile.MotionEntry? Find(string name) => all.Value.GetValueOrDefault(name);

    static readonly Lazy<Dictionary<string, SkeletonFile.MotionEntry>> all =
        new(() => SkeletonReader.Parse<Dictionary<string, SkeletonFile.MotionEntry>>(Text));

    /// <summary>
    /// Each key is a time, one or two values and perhaps an ease, which leads to that key from the
    /// one before. Before its first key a timeline keeps that key's value, so "vanish" stays opaque
    /// until 0.6 of 0.25 s, which is 0.15 s. For a figure of size 96, the 230 units of "drop"
    /// become 115. "still" has neither keys nor length, so it moves nothing and lasts 0 s unless
    /// the clip gives a length.
    /// </summary>
    const string Text = """
        {
          "still": {},
          "pop": { "length": 0.35,
            "scale": [[0, 0.2, 0.2], [0.5, 1.16, 1.16, "outQuad"], [0.76, 0.95, 0.95], [1, 1, 1]],
            "alpha": [[0, 0], [0.25, 1, "linear"]] },
          "vanish": { "length": 0.25,
            "scale": [[0, 1, 1], [0.3, 1.12, 1.12, "outQuad"], [1, 0, 0, "inQuad"]],
            "alpha": [[0.6, 1], [1, 0, "linear"]] },
          "fadeIn": { "length": 0.25, "alpha": [[0, 0], [1, 1, "linear"]] },
          "fadeOut": { "length": 0.25, "alpha": [[0, 1], [1, 0, "linear"]] },
          "squash": { "length": 0.32,
            "scale": [[0, 1, 1], [0.28, 1.16, 0.82, "outQuad"], [0.6, 0.94, 1.08], [0.82, 1.03, 0.97], [1, 1, 1]],
            "move": [[0, 0, 0], [0.28, 0, -15, "outQuad"], [0.6, 0, 7], [0.82, 0, -2], [1, 0, 0]] },
          "wiggle": { "length": 0.5,
            "turn": [[0, 0], [0.18, 10, "outQuad"], [0.42, -8], [0.65, 5], [0.84, -2], [1, 0]] },
          "shake": { "length": 0.35,
            "move": [[0, 0, 0], [0.14, -9, 0], [0.34, 9, 0], [0.54, -6, 0], [0.74, 4, 0], [1, 0, 0]] },
          "hop": { "length": 0.5,
            "move": [[0, 0, 0], [0.16, 0, -10, "outQuad"], [0.5, 0, 38, "outQuad"], [0.78, 0, 0, "inQuad"],
                     [0.86, 0, -9], [1, 0, 0]],
            "scale": [[0, 1, 1], [0.16, 1.12, 0.88, "outQuad"], [0.4, 0.93, 1.08], [0.78, 0.96, 1.05],
                      [0.86, 1.12, 0.89], [1, 1, 1]] },
          "breathe": { "length": 2.4,
            "scale": [[0, 1, 1], [0.5, 0.985, 1.03], [1, 1, 1]],
            "move": [[0, 0, 0], [0.5, 0, 2.5], [1, 0, 0]] },
          "spin": { "length": 1, "turn": [[0, 0], [1, -360, "linear"]] },
          "pulse": { "length": 0.6, "scale": [[0, 1, 1], [0.45, 1.1, 1.1], [1, 1, 1]] },
          "drop": { "length": 0.5,
            "move": [[0, 0, 230], [0.55, 0, 0, "inQuad"], [0.66, 0, -16, "outQuad"], [0.82, 0, 5], [1, 0, 0]],
            "scale": [[0, 0.94, 1.07], [0.55, 0.94, 1.07], [0.66, 1.18, 0.82, "outQuad"],
                      [0.82, 0.95, 1.06], [1, 1, 1]],
            "alpha": [[0, 0], [0.2, 1, "linear"]] },
          "burst": { "length": 0.3,
            "scale": [[0, 1, 1], [0.2, 0.86, 0.86, "outQuad"], [1, 1.5, 1.5, "outCubic"]],
            "alpha": [[0.35, 1], [1, 0, "linear"]] },
          "sway": { "length": 3, "turn": [[0, 0], [0.25, 4], [0.75, -4], [1, 0]] }
        }
        """;
}
