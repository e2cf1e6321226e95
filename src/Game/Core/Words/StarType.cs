/*
 * Tells three stars apart by number; the default value is Any.
 */
namespace Purlpaws;

public enum StarType
{
    Any = 0,
    First = 1,
    Second = 2,
    Third = 3,
}
