namespace Purlpaws.Pooling;

/// <summary>
/// Where pieces that come and go by the dozen are taken from and given back to: by the name of their object template.
/// Each one remembers where it belongs. Idle ones wait switched off and outlive the scenes.
/// </summary>
public static partial class PoolManager
{
    static readonly Dictionary<string, Pool<Node>> pools = new();
    static PoolKeeper? keeper;

    static PoolManager() => Statics.OnReset(pools.Clear);

    /// <summary>An idle piece or a new one, switched on and told <see cref="IPoolObject.OnGet"/>.
    /// Null and a logged error if there is no such template.</summary>
    public static T? Get<T>(string template, Node? parent = null) where T : class =>
        SwitchOn<T>(Take(template, parent));

    /// <summary>As <see cref="Get{T}(string, Node?)"/>,
    /// already standing at a place of the world when it wakes.</summary>
    public static T? Get<T>(string template, Vector2 position) where T : class
    {
        var node = Take(template, parent: null);
        if (node != null) node.Position = position;
        return SwitchOn<T>(node);
    }

    /// <summary>Switches a piece off, which ends its routines, and keeps it for the next one who asks, upright and in
    /// its own size. False, and nothing happens, if it is idle already or doesn't come from here; in the second case it
    /// is the caller's to destroy.</summary>
    public static bool Release(IHasNode piece)
    {
        var node = piece.Node;
        if (node.Get<Pooled>() is not { } pooled || !pooled.Home.ReleaseItem(node)) return false;

        Tweens.Kill(node);
        node.Active = false;
        node.SetParent(Keeper.Node, keepWorld: false);
        (node.LocalPosition, node.LocalRotation, node.LocalScale) = (Vector2.Zero, 0, Vector2.One);
        return true;
    }

    /// <summary>The end of a piece's life: it waits for the next, or is gone if it comes from no pool.</summary>
    public static void ReleaseOrDestroy(IHasNode piece)
    {
        if (piece.Node.Get<Pooled>() != null) Release(piece);
        else piece.Node.Destroy();
    }

    /// <summary>Makes sure that so many pieces are idle soon: a few are made in each frame.</summary>
    public static void Fill(string template, int count)
    {
        if (Templates.Exists(template)) Keeper.Order(template, count);
    }

    /// <summary>Throws all idle pieces away, so that new ones are made.</summary>
    public static void MakePools()
    {
        pools.Clear();
        keeper.Alive()?.Node.Destroy();
        keeper = null;
    }

    static Node? Take(string template, Node? parent)
    {
        var node = PoolOf(template).GetItem();
        node?.SetParent(parent, keepWorld: false);
        return node;
    }

    static T? SwitchOn<T>(Node? node) where T : class
    {
        if (node == null) return null;
        node.Active = true;
        if (node.Get<T>() is not { } piece)
        {
            GameLogger.Error("The piece '{0}' is no {1}", node.Name, typeof(T).Name);
            Release(node);
            return null;
        }
        (piece as IPoolObject)?.OnGet();
        return piece;
    }

    static Pool<Node> PoolOf(string template)
    {
        if (pools.TryGetValue(template, out var pool)) return pool;
        pool = new Pool<Node>(() => Make(template));
        pools.Add(template, pool);
        return pool;
    }

    static Node? Make(string template)
    {
        var node = ContentAssistant.GetItem(template);
        if (node == null) return null;
        node.Add(new Pooled { Home = PoolOf(template) });
        foreach (var part in node.GetAll<IPoolObject>()) part.OnMade();
        node.Active = false;
        return node;
    }

    static PoolKeeper Keeper =>
        keeper.Alive() ?? (keeper = new Node("ObjectPool", ContentAssistant.DontDestroyFolder).Add(new PoolKeeper()));

    /// <summary>Tells where a piece belongs.</summary>
    sealed class Pooled : Component
    {
        public required Pool<Node> Home { get; init; }
    }

    /// <summary>Idle pieces hang on its object. It makes those that will be needed,
    /// so that no frame has to make many.</summary>
    sealed class PoolKeeper : Component
    {
        const int PiecesPerFrame = 4;

        readonly Queue<(string Template, int Count)> orders = new();

        public void Order(string template, int count) => orders.Enqueue((template, count));

        protected override void OnFrame()
        {
            for (int made = 0; made < PiecesPerFrame && orders.TryPeek(out var order);)
            {
                if (PoolOf(order.Template).IdleCount < order.Count && Make(order.Template) is { } piece)
                {
                    Release(piece);
                    made++;
                }
                else
                {
                    orders.Dequeue();
                }
            }
        }
    }
}
