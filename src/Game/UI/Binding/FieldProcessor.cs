using System.Globalization;

namespace Shell;

/// <summary>Turns whatever is bound to a field into the type that the field shows.</summary>
public abstract class FieldProcessor<T>
{
    public abstract T Process(object value);
}

/// <param name="stringFormat">How numbers and dates are written, such as "N0"; empty for their usual form.</param>
public sealed class DefaultStringFieldProcessor(string stringFormat) : FieldProcessor<string>
{
    public override string Process(object value) => value switch
    {
        int or long or float or double or DateTime when stringFormat.Length > 0 =>
            ((IFormattable)value).ToString(stringFormat, CultureInfo.InvariantCulture),
        _ => Convert.ToString(value, CultureInfo.InvariantCulture) ?? "",
    };
}
