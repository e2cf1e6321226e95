namespace Purlpaws.Pooling;

/// <summary>A piece that is used again and again.</summary>
public interface IPoolObject : IHasNode
{
    /// <summary>Made by the pool, once in its life.</summary>
    void OnMade() { }

    /// <summary>Taken into use: all that a former life left behind is gone after this.</summary>
    void OnGet() { }

    /// <summary>Returns the object to its pool, see <see cref="PoolManager.Release"/>.</summary>
    void Release();
}
