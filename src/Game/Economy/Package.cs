namespace Purlpaws;

/// <summary>Something the shop sells.</summary>
public partial class Package
{
}
