namespace Purlpaws;

/// <summary>
/// A cell as far as its walls decide where chips can slide: a live one, or one of a level that isn't built.
/// </summary>
interface IWalledCell
{
    bool BlocksGravity(Side side);
}
