/*
 * Checks what DotNetJsonParser writes and leaves out, how it fills gaps when reading, and how its
 * Poly methods keep the class of a value. Home and Shelter provide the members for this, and their
 * initialisers are part of the expectations, since a value missing from the text has to come back
 * as the constructor made it.
 */
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Purlpaws.Tests;

public class JsonTests : GameTest
{
    public interface IPet;
    public sealed class Cat : IPet { public int lives = 9; }
    public sealed class Dog : IPet { public string trick = "sits"; }
    public sealed record Toy(string Name, int Squeaks = 1);

    /// <summary>
    /// Has an empty list, a null list and an enumeration both as a value and as a key, because
    /// these are written differently.
    /// </summary>
    public sealed class Home
    {
        public string address = "1 Yarn Lane";
        public ChipColor door = ChipColor.Red;
        public List<int> rooms = new();
        public List<int>? sheds;
        public Dictionary<ChipColor, int> cushions = new();
        public Toy toy = new("mouse");
        public Cat cat = new();
        [JsonIgnore(Condition = JsonIgnoreCondition.Never)] public List<string> guests = new();
    }

    public sealed class Shelter
    {
        public IPet? pet;
        public List<IPet> others = new();
    }

    [Fact]
    public void Empty_collections_are_left_out_and_come_back_as_they_were_made()
    {
        string json = DotNetJsonParser.Serialize(new Home { cushions = { [ChipColor.Pink] = 2 } });
        // The enumeration is a number as a value but a name as a key. The null list is written and
        // the empty `rooms` is not, while `guests` stays because its attribute forbids leaving it
        // out.
        Assert.StartsWith(
            """{"address":"1 Yarn Lane","door":1,"sheds":null,"cushions":{"Pink":2},"toy":{"Name":"mouse",""", json);
        Assert.EndsWith(""","guests":[]}""", json);

        var home = DotNetJsonParser.Deserialize<Home>(json)!;
        Assert.Empty(home.rooms);
        Assert.Null(home.sheds);
        Assert.Equal(2, home.cushions[ChipColor.Pink]);
        // The Poly form writes empty lists too.
        Assert.Contains("\"rooms\":[]", DotNetJsonParser.PolySerialize(home));
    }

    [Fact]
    public void A_text_says_only_what_differs()
    {
        // Case doesn't matter in "blue", the unknown `cellar` is skipped and the trailing comma is
        // allowed. Squeaks takes its constructor default of 1.
        var home = DotNetJsonParser.Deserialize<Home>(
            """{ "door": "blue", "rooms": [4], "cellar": 1, "toy": { "Name": "ball" }, }""")!;
        Assert.Equal(("1 Yarn Lane", ChipColor.Blue, new Toy("ball")), (home.address, home.door, home.toy));
        Assert.Equal([4], home.rooms);
        Assert.Null(DotNetJsonParser.Deserialize<Home>(""));
        Assert.Throws<JsonException>(() => DotNetJsonParser.Deserialize<Home>("""{"door":"bleu"}"""));
    }

    [Fact]
    public void Typed_texts_bring_back_the_class_but_only_one_that_fits()
    {
        var shelter = new Shelter { pet = new Cat { lives = 3 }, others = { new Dog() } };
        string json = DotNetJsonParser.PolySerialize(shelter);
        Assert.StartsWith("""{"pet":{"$type":"Purlpaws.Tests.JsonTests+Cat, Services.Tests","lives":3}""", json);

        var read = DotNetJsonParser.PolyDeserialize<Shelter>(json)!;
        Assert.Equal(3, Assert.IsType<Cat>(read.pet).lives);
        Assert.IsType<Dog>(read.others[0]);

        // Toy exists in the same assembly but is no IPet, so the name in the text must be checked
        // against the declared type.
        string forged = json.Replace("JsonTests+Cat", "JsonTests+Toy");
        Assert.Throws<JsonException>(() => DotNetJsonParser.PolyDeserialize<Shelter>(forged));
    }
}
