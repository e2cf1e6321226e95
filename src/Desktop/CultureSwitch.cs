/*
 * Makes number and date formats independent of the user's settings; CurrentUICulture stays
 * unchanged.
 */
using System.Globalization;

namespace Purlpaws.Desktop;

static class CultureSwitch
{
    public static void UseInvariant()
    {
        CultureInfo.DefaultThreadCurrentCulture = CultureInfo.InvariantCulture;
        CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
    }
}
