namespace Purlpaws.Engine;

/// <summary>An object of the scene or anything that stands on one, so that both
/// can be built upon and placed alike.</summary>
public interface IHasNode
{
    Node Node { get; }
}
