using System.Collections;
using System.Globalization;
using System.Text;
using System.Xml;

namespace Purlpaws;

public static partial class Helpers
{
    /// <summary>For data that people wrote: what is wrong ends the reading with a message to them.</summary>
    public static void ThrowOnCondition([DoesNotReturnIf(true)] bool condition, string message)
    {
        if (condition) throw new InvalidDataException($"Validation failed: {message}");
    }

    public static void ThrowOnEmpty([NotNull] string? text, string description) =>
        ThrowOnCondition(string.IsNullOrEmpty(text), $"{description} is empty");

    public static void ThrowOnNull([NotNull] object? obj, string objDescription) =>
        ThrowOnCondition(obj is null, $"{objDescription} is null");

    public static bool Compare(int a, int b, ComparisonOperator op) => op switch
    {
        ComparisonOperator.Less => a < b,
        ComparisonOperator.Greater => a > b,
        ComparisonOperator.Equal => a == b,
        ComparisonOperator.EqualLess => a <= b,
        ComparisonOperator.EqualGreater => a >= b,
        _ => false,
    };

    /// <summary>The quotient of two whole numbers, neither of them negative, rounded up.</summary>
    public static int CeilInt(int a, int b) => a / b + (a % b == 0 ? 0 : 1);

    /// <summary>The largest number, at least 0.</summary>
    public static int GetMaxValue(params ReadOnlySpan<int> dataArray)
    {
        int most = 0;
        foreach (int number in dataArray) most = Math.Max(most, number);
        return most;
    }

    public static int GetEnumMaxValue<T>() where T : struct, Enum =>
        Math.Max(0, Enum.GetValues<T>().Max(static value => Convert.ToInt32(value, CultureInfo.InvariantCulture)));

    /// <summary>The value of that name, in any case, or of that number; throws for any other text.</summary>
    public static T ParseEnum<T>(string value) where T : struct, Enum => Enum.Parse<T>(value, ignoreCase: true);

    /// <summary>The value of exactly that name; a number is no name.</summary>
    public static T ParseEnum<T>(string value, T defaultValue) where T : struct, Enum =>
        Array.IndexOf(Enum.GetNames<T>(), value) is >= 0 and var place ? Enum.GetValues<T>()[place] : defaultValue;

    /// <summary>
    /// Whether the two numbers share a bit. For enumerations, <see cref="Enum.HasFlag"/> wants all of them.
    /// </summary>
    public static bool HasFlag(this long thisValue, long value) => (thisValue & value) != 0;

    /// <summary>"hello World" is "hello_world".</summary>
    /// <param name="separators">What stands between the words; a blank unless given.</param>
    public static string ToLowerSnakeCase(this string str, params char[] separators) =>
        str.Rejoin("_", static word => word.ToLowerInvariant(), separators);

    /// <summary>"hello World" is "Hello_World".</summary>
    public static string ToUpperSnakeCase(this string str, params char[] separators) =>
        str.Rejoin("_", MakeFirstUpper, separators);

    /// <summary>"hello World" is "Hello World".</summary>
    public static string ToTitleCase(this string str, params char[] separators) =>
        str.Rejoin(" ", MakeFirstUpper, separators);

    /// <summary>The text with a capital at its start, and small letters after it.</summary>
    public static string MakeFirstUpper(this string str) =>
        str == "" ? "" : char.ToUpperInvariant(str[0]) + str[1..].ToLowerInvariant();

    static string Rejoin(this string str, string joint, Func<string, string> recase, char[] separators) =>
        string.Join(joint, str.Split(separators is [] ? [' '] : separators).Select(recase));

    public static string TrimPrefix(this string str, string prefix) =>
        str.StartsWith(prefix, StringComparison.Ordinal) ? str[prefix.Length..] : str;

    public static string TrimSuffix(this string str, string suffix) =>
        str.EndsWith(suffix, StringComparison.Ordinal) ? str[..^suffix.Length] : str;

    /// <summary>A part of the text, or as much of it as there is.</summary>
    public static string SafeSubstring(this string str, int startIndex, int length) =>
        startIndex >= str.Length ? "" : str.Substring(startIndex, Math.Min(length, str.Length - startIndex));

    /// <summary>The entries of a map as one text; <see cref="string.Join{T}(string,
    /// IEnumerable{T})"/> does it for lists.</summary>
    public static string ToString<TKey, TValue>(
        this IEnumerable<KeyValuePair<TKey, TValue>> dic, string delimiter, string kvDelimiter) =>
        string.Join(delimiter, dic.Select(entry => $"{entry.Key}{kvDelimiter}{entry.Value}"));

    /// <summary>The document's first line, which it gets now if it has none.</summary>
    public static XmlDeclaration GetOrCreateXmlDeclaration(this XmlDocument xmlDocument)
    {
        if (xmlDocument.FirstChild is XmlDeclaration present) return present;
        var declaration = xmlDocument.CreateXmlDeclaration("1.0", encoding: null, standalone: null);
        xmlDocument.PrependChild(declaration);
        return declaration;
    }

    /// <summary>Whether the settings leave the time open.</summary>
    public static bool IsUninited(this SerializableDateTime dateTime) => dateTime == default;

    /// <summary>A length of time for the log: " 2d 3h ".</summary>
    public static string GetReadableString(this TimeSpan ts)
    {
        if (ts.TotalSeconds < 1) return " 0 seconds";
        return Part(ts.Days, "d") + Part(ts.Hours, "h ") + Part(ts.Minutes, "m ") + Part(ts.Seconds, "s ");

        static string Part(int count, string unit) => count > 0 ? $" {count}{unit}" : "";
    }

    /// <summary>Calls the action now if the service is there, also from a component that is switched off;
    /// else when it comes.</summary>
    public static void WaitForSubsystemImmediate<T>(this Component mb, Action<T> action) where T : class
    {
        if (Core.GetOrDefault<T>() is { } subsystem) action(subsystem);
        else mb.WaitForSubsystem(action);
    }

    /// <summary>Goes on with another routine when the condition holds.</summary>
    public static IEnumerator WaitForCor(Func<bool> condition, Func<IEnumerator> cb)
    {
        yield return WaitForCor(condition);
        yield return cb();
    }

    /// <summary>A routine that ends when the player touches the screen, wherever.</summary>
    public static IEnumerator WaitForTap() => WaitForCor(static () => Input.Held);

    /// <summary>A routine that does something with the elements of a list, one a frame.</summary>
    public static IEnumerator MapCor<T>(this IReadOnlyList<T> list, Action<T> action)
    {
        for (int i = 0, count = list.Count; i < count; i++)
        {
            action(list[i]);
            yield return null;
        }
    }

    /// <summary>
    /// A routine that does something with the elements of a list, with a pause of game time after each; with a delay of
    /// 0, all in a single frame.
    /// </summary>
    public static IEnumerator MapCor<T>(this IReadOnlyList<T> list, Action<T> action, float delay) =>
        list.MapCor(element =>
        {
            action(element);
            return true;
        }, delay);

    /// <summary>
    /// A routine that does something with the elements of a list, and pauses after those for which the function returns
    /// true.
    /// </summary>
    public static IEnumerator MapCor<T>(this IReadOnlyList<T> list, Func<T, bool> f, float delay)
    {
        for (int i = 0, count = list.Count; i < count; i++)
            if (f(list[i]) && delay > 0) yield return Wait.Seconds(delay);
    }

    /// <summary>Runs a routine for each element, one after the other.</summary>
    public static IEnumerator MapCor<T>(this IReadOnlyList<T> list, Func<T, IEnumerator> f)
    {
        for (int i = 0; i < list.Count; i++) yield return f(list[i]);
    }

    /// <summary>A rectangle with the same centre and another size.</summary>
    public static Area Scale(this Area rect, float sx, float sy) =>
        Area.Around(rect.Center, rect.Size * new Vector2(sx, sy));

    /// <summary>An angle in degrees as the same direction from 0 to below 360.</summary>
    public static float NormalizeAngle(float angle)
    {
        angle %= 360;
        return angle < 0 ? (angle + 360) % 360 : angle;
    }

    /// <summary>The pointer went down in this frame within that rectangle of the screen.</summary>
    public static bool OnClick(Area rect) =>
        Input.WentDown && rect.Contains(Input.Position) && Input.Position.X < rect.Right && Input.Position.Y < rect.Top;

    public static void SetCanvasSortingLayer(Node go, string layerName) => go.Get<Canvas>()?.SortingLayer = layerName;
    public static void SetCanvasSortingOrder(Node go, int order) => go.Get<Canvas>()?.SortingOrder = order;

    /// <summary>Hands a canvas to the camera that shows an object layer, with its figures just above it.</summary>
    public static void ChangeCanvasCameraAndLayer(Node go, string layerName, int sortOrder, string goLayer)
    {
        foreach (var child in go.Children)
        {
            SetCanvasLayerAndOrder(child, layerName, sortOrder);
            child.SetLayerRecursively(goLayer);
            foreach (var figure in child.GetAllBelow<Skeleton>())
                (figure.SortingLayer, figure.SortingOrder) = (layerName, sortOrder + 1);
        }
        SetCanvasLayerAndOrder(go, layerName, sortOrder);
    }

    /// <summary>A copy of a picture in which one colour has become another.</summary>
    /// <param name="threshold">By how much each channel of a pixel may differ from the reference.</param>
    /// <param name="ignoreAlpha">A pixel matches however transparent it is.</param>
    /// <param name="replaceAlpha">It takes the target's alpha as well.</param>
    public static Sprite ReplaceColor(Sprite texture, Color referenceColor, Color targetColor, float threshold,
        bool ignoreAlpha, bool replaceAlpha)
    {
        return texture.Recoloured(pixel =>
        {
            float alpha = MathF.Round(pixel.A * 100) / 100;
            bool matches = IsNear(pixel.R, referenceColor.R) && IsNear(pixel.G, referenceColor.G)
                && IsNear(pixel.B, referenceColor.B) && (ignoreAlpha || IsNear(alpha, referenceColor.A));
            return !matches ? pixel : replaceAlpha ? targetColor : targetColor.WithAlpha(alpha);
        });

        bool IsNear(float channel, float reference) => MathF.Abs(channel - reference) <= threshold;
    }

    /// <summary>Sets the material of what the object itself draws, if anything.</summary>
    public static void SetMaterial(Node go, Material? mat) => go.Get<Drawable>()?.Material = mat;
}
