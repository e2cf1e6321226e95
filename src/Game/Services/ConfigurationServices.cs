using Purlpaws.DLC;

namespace Purlpaws;

/// <summary>The object that brings settings and content from outside; it lives as long as the game.</summary>
static class ConfigurationServices
{
    public static Node Build()
    {
        var node = new Node("Configuration");
        node.KeepAcrossScenes();
        node.Add<Client>();
        node.Add<Connection>();
        node.Add<Resolver>();
        node.Add<ConfigurationAssistent>();
        node.Add<GlobalConfigHolder>();
        node.Add<UpdateDetectionManager>();
        return node;
    }
}
