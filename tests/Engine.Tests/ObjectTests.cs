namespace Purlpaws.Tests;

public class ObjectTests
{
}
