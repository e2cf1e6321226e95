using System.Net;
using System.Net.Sockets;

namespace Purlpaws;

public enum ADDRESSFAM { IPv4 = 0, IPv6 = 1 }

/// <summary>The machine's addresses, for the debug panel.</summary>
public static class IPManager
{
    /// <summary>
    /// The machine's address; several, or none, are written as "[a|b]". Null for IPv6 on a system without it.
    /// </summary>
    public static string? GetIP(ADDRESSFAM Addfam)
    {
        if (Addfam == ADDRESSFAM.IPv6 && !Socket.OSSupportsIPv6) return null;
        var family = Addfam == ADDRESSFAM.IPv4 ? AddressFamily.InterNetwork : AddressFamily.InterNetworkV6;
        IPAddress[] found = [.. Device.Addresses
            .Where(address => address.AddressFamily == family && !address.Equals(IPAddress.Loopback))];
        return found is [var only] ? $"{only}" : $"[{string.Join<IPAddress>('|', found)}]";
    }
}
