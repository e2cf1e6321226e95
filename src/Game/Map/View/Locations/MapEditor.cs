using System.Globalization;

namespace Purlpaws;

/// <summary>
/// Puts a location's scenery into drawing order while its template is built, so that pieces can be added in any order.
/// Below "Location" stand groups, each named by the order of its first piece. A piece named "bg" lies behind all, and
/// names that begin with "#" are left alone.
/// </summary>
public static class MapEditor
{
    public const string Folder = "Location";

    const int UnnumberedOrder = 1000, BackgroundOrder = -1;

    public static void Sort(Node location)
    {
        foreach (var group in location.Find(Folder)?.Children ?? [])
        {
            int order = int.TryParse(group.Name, CultureInfo.InvariantCulture, out int named) ? named : UnnumberedOrder;
            foreach (var piece in group.Children.Where(IsSorted))
            {
                foreach (var drawn in piece.GetAllBelow<Drawable>(inactive: true))
                    if (IsSorted(drawn.Node)) drawn.SortingOrder = piece.Name == "bg" ? BackgroundOrder : order;
                piece.Layer = MapParts.Layer;
                order++;
            }
        }
    }

    static bool IsSorted(Node thing) => !thing.Name.StartsWith('#');
}
