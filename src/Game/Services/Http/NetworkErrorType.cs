namespace Purlpaws;

/// <summary>What players are told of a request that has failed.</summary>
public enum NetworkErrorType { NoConnection, Server, Unknown }
