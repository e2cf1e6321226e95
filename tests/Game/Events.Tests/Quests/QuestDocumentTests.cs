/*
 * Pins down the MessagePack form of the quest document: which bytes are written, which departures
 * are tolerated and which are refused. Made-up quests go through QuestDocument.Write and Read,
 * while small cases are written as JSON and turned into bytes by the Read helper. QuestMutations
 * supplies damaged documents, first for the reader alone and then for a running game. Hex,
 * AssertRefused and AssertSame at the end do the comparing.
 */
using System.Collections;
using MessagePack;
using MessagePack.Resolvers;
using Purlpaws.QuestFormat;

namespace Purlpaws.Tests.Quests;

public class QuestDocumentTests : GameTest
{
    /// <summary>
    /// The record is the same whether the trigger is written as ITrigger or as BaseTrigger. The tag
    /// in front of it is what differs.
    /// </summary>
    const string ShareRecord = "82 a8 69 73 41 63 74 69 76 65 c2 a6 63 6f 6d 70 4f 70 02";

    /// <summary>
    /// The tests call MessagePackSerializer without options, so the game's resolver has to be
    /// installed before the first of them runs.
    /// </summary>
    public QuestDocumentTests() => AssetUtils.EnsureMessagePackCompositeResolver();

    [Fact]
    public void Every_kind_of_record_is_read_back_member_by_member()
    {
        var quests = MadeUpQuests.Make(11);
        AssertSame(quests, QuestDocument.Read(QuestDocument.Write(quests)), "quests");
    }

    [Fact]
    public void A_document_in_the_content_goes_before_the_rows()
    {
        using var content = new TemporaryContent();
        content.Copy("quests");
        // This must come before the file is written below, as it shows that the rows alone yield a
        // document.
        Assert.NotEmpty(QuestDocument.Read(QuestTables.GetNewestDocument())!);

        byte[] document = QuestDocument.Write(MadeUpQuests.Make(2));
        File.WriteAllBytes(Path.Combine(Assets.Folder, "quests", "all_quests"), document);
        Assert.Equal(document, QuestTables.GetNewestDocument());
        Assert.Equal(document, QuestTables.GetBuiltInDocument());
    }

    [Fact]
    public void Every_record_of_the_table_has_the_members_that_its_keys_name()
    {
        // The table also holds formatters that are not for records, and the loop passes over
        // those. A type added to the table or taken out of it needs a new number here.
        Assert.Equal(116, GeneratedResolverGetFormatterHelper.Table.Count);
        foreach (var type in GeneratedResolverGetFormatterHelper.Table.OfType<RecordFormatter>().Select(f => f.Type))
        {
            // Bytes are compared instead of objects: a key that the writer puts out and the reader
            // drops shows as soon as its default value is not zero.
            byte[] bytes = MessagePackSerializer.Serialize(type, Activator.CreateInstance(type));
            Assert.Equal(bytes, MessagePackSerializer.Serialize(type, MessagePackSerializer.Deserialize(type, bytes)));
        }
    }

    [Fact]
    public void A_reader_that_knows_nothing_of_quests_reads_the_document_whole()
    {
        var plain = new MessagePackSerializerOptions(ContractlessStandardResolver.Instance);
        byte[] document = QuestDocument.Write(MadeUpQuests.Make(11));
        object[] quests = Assert.IsType<object[]>(MessagePackSerializer.Deserialize<object>(document, plain));
        Assert.Equal("quest 10", Assert.IsType<Dictionary<object, object>>(quests[10])["guid"]);
        // Writing the plain objects again and comparing the JSON shows that nothing was lost on
        // the way, without a list of what a quest contains.
        Assert.Equal(MessagePackSerializer.ConvertToJson(document),
            MessagePackSerializer.ConvertToJson(MessagePackSerializer.Serialize<object>(quests, plain)));
    }

    [Fact]
    public void The_bytes_are_those_that_stored_documents_have()
    {
        // A value behind an interface is a pair of tag and record. The type argument chooses the
        // table of tags, so the same trigger has tag 0x15 as ITrigger and 0x14 as BaseTrigger.
        Assert.Equal("92 15 " + ShareRecord, Hex<ITrigger>(new ShareTrigger()));
        Assert.Equal("92 14 " + ShareRecord, Hex<BaseTrigger>(new ShareTrigger()));
        Assert.StartsWith("92 01", Hex<ITrigger>(new BlockCrushTrigger()));
        Assert.StartsWith("92 13", Hex<BaseTrigger>(new BlockCrushTrigger()));
        Assert.StartsWith("92 11", Hex<ICondition>(new ConditionDynamicLevelNumber()));
        Assert.StartsWith("92 00", Hex<BaseCondition>(new ConditionDynamicLevelNumber()));
        Assert.StartsWith("de 00 15 a4 67 75 69 64", Hex(new Quest()));
        Assert.StartsWith("de 00 14", Hex(new Item()));
        Assert.StartsWith("84", Hex(new ItemDescription()));
        Assert.StartsWith("92 00 83", Hex<IReward>(new ItemReward()));
        Assert.Equal(("82 a1 78 03 a1 79 07", "c0"), (Hex(new int2(3, 7)), Hex(int2.Null)));
        Assert.Equal("cc 82", Hex(ClothColor.Red | ClothColor.Blue));
        Assert.Equal("92 a0 c0", Hex(new List<string?> { "", null }));
        // Whole numbers take the shortest form. Down to -32 one byte is enough, and -33 needs a
        // second.
        Assert.Equal("94 cd 01 00 ce 00 01 00 00 e0 d0 df", Hex(new List<int> { 256, 65536, -32, -33 }));
        // The local time is stored as UTC: one minute after the epoch is 60 seconds, or 3c.
        Assert.EndsWith("d6 ff 00 00 00 3c",
            Hex(new ConditionTimePassed.Data { startTime = DateTime.UnixEpoch.AddMinutes(1).ToLocalTime() }));
        Assert.Equal("c0", Hex<ICondition>(new Untagged()));
        string json = MessagePackSerializer.SerializeToJson(new ConditionLevels()).Replace('"', ' ');
        Assert.Equal("{ targetProgress :0, resetOnStop :false, resetOnRepeat :false, resetOnRepeatBases :null,"
            + " mode :0, state :0, compOp :5}", json);
    }

    [Fact]
    public void Keys_come_in_any_order_and_missing_ones_are_zero()
    {
        // A repeated key takes its last value, so the label is "b". Keys are matched by case, so
        // "Guid" leaves guid null, and the unknown "extra" is skipped with all it contains.
        var quest = Read<Quest>("""{"label":"a","Guid":"x","extra":{"a":[1,[{}]]},"name":"n","label":"b"}""");
        Assert.Equal((null, "n", "b", false), (quest.guid, quest.name, quest.label, quest.requireFullCompletion));
        Assert.Null(quest.enableConditions);

        var counter = Assert.IsType<ConditionTrigger>(Read<ICondition>("""[13,{"trigger":[4,{"isActive":true}]}]"""));
        var trigger = Assert.IsType<ChipDestroyTrigger>(counter.trigger);
        // A missing key gives the zero of its type and not the value that a new object would have.
        // A missing coord is therefore (0, 0), while a written null gives int2.Null.
        Assert.Equal((CompOp.Less, false), (counter.compOp, counter.allowProgressOverflow));
        // The record says that the trigger is active, yet it comes out inactive.
        Assert.Equal((false, CompOp.Less, new int2(0, 0)), (trigger.isActive, trigger.compOp, trigger.coord));
        Assert.Equal(int2.Null, Read<ChipDestroyTrigger>("""{"coord":null}""").coord);
        Assert.Null(Read<RandomReward>("""{"ItemGuid":"drawn"}""").ChosenItemGuid);
        Assert.Equal(3f, Read<Price>("""{"amount":3}""").amount);
    }

    [Fact]
    public void An_unknown_kind_leaves_an_empty_place_and_tag_0_has_tags_of_its_own()
    {
        // Six entries go in and six places come out, so the later ones keep their index. Tag 0
        // opens a second pair with the numbering of BaseCondition, where 18 and 0 have their own
        // meaning; 20 and -1 are unknown and leave null.
        var conditions = Read<List<ICondition?>>("""[[20,{"a":[1]}],null,[0,null],[0,[18,{}]],[0,[0,{}]],[-1,3]]""");
        Assert.Equal(
            [null, null, null, typeof(ConditionLevelNumberStarsDepended), typeof(ConditionDynamicLevelNumber), null],
            conditions.Select(condition => condition?.GetType()));
        Assert.IsType<ShareTrigger>(Read<ITrigger>("[0,[20,{}]]"));
        Assert.Null(Read<ITrigger>("[29,{}]"));
    }

    [Fact]
    public void The_children_of_an_Or_keep_their_targets_unless_its_own_is_another()
    {
        // A target of 7 agrees with conditionB, so the children keep 3 and 7. A target of 5 agrees
        // with neither child and is put into both.
        Assert.Equal((3, 7), Targets(own: 7));
        Assert.Equal((5, 5), Targets(own: 5));

        static (int, int) Targets(int own)
        {
            var either = Read<ConditionOr>($$"""
                {"targetProgress":{{own}},"conditionA":[4,{"targetProgress":3}],"conditionB":[4,{"targetProgress":7}]}
                """);
            return (either.conditionA!.targetProgress, either.conditionB!.targetProgress);
        }
    }

    /// <summary>
    /// The broken quest follows an empty one that can be read, and still no quest is returned.
    /// 5000000000 is refused because it lies above 2147483647, the largest value of a 32-bit
    /// integer.
    /// </summary>
    [Theory]
    [InlineData("""{"rewards":[[1]]}""",
        "Invalid Union data was detected. Type:global::Purlpaws.Quests.Rewards.IReward")]
    [InlineData("""{"enableConditions":[[1,{},3]]}""", "Type:global::Purlpaws.Quests.Conditions.ICondition")]
    [InlineData("""{"enableConditions":[[0,[1]]]}""", "Type:global::Purlpaws.Quests.Conditions.BaseCondition")]
    [InlineData("""{"enableConditions":[[13,{"trigger":[]}]]}""", "Purlpaws.EventSystem.Triggers.ITrigger")]
    [InlineData("""{"enableConditions":[[13,{"trigger":[13,{"first":null}]}]]}""", "typecode is null")]
    [InlineData("""{"questType":"Daily"}""", "Unexpected")]
    [InlineData("""{"questType":5000000000}""", "32-bit integer")]
    [InlineData("""{"rewards":{}}""", "Unexpected")]
    public void One_broken_quest_fails_the_whole_document(string quest, string reason) =>
        AssertRefused(MessagePackSerializer.ConvertFromJson($"[{{}},{quest}]"), reason);

    /// <summary>
    /// The conversion from JSON writes 0.5 as a 64-bit number, which a float member does not
    /// accept. A whole number such as 3 is accepted.
    /// </summary>
    [Fact]
    public void A_64_bit_float_is_refused() =>
        Assert.Throws<MessagePackSerializationException>(() => Read<Price>("""{"amount":0.5}"""));

    [Fact]
    public void Neither_deep_nesting_nor_a_huge_count_gets_out_of_hand()
    {
        // The million arrays lie under a key that the reader does not know. Skipping them must not
        // go one call deeper for each level, or the stack would run out.
        byte[] deepUnknown = [0x91, 0x81, 0xa1, 0x78, .. Enumerable.Repeat<byte>(0x91, 1_000_000), 0xc0];
        Assert.Single(QuestDocument.Read(deepUnknown)!);

        // These levels are known conditions, each inside the conditionA of the one before, so they
        // have to be built and not skipped. Here a limit on the depth must step in.
        byte[] either = [0x92, 11, 0x81, 0xaa, .. "conditionA"u8];
        AssertRefused([0x91, 0x81, 0xb0, .. "enableConditions"u8, 0x91,
            .. Enumerable.Repeat(either, 100_000).SelectMany(bytes => bytes), 0xc0], "nested too deeply");
        // The header promises 2147483647 quests and one byte follows. The reader has to run into
        // the end of the data before it sets aside room for that many.
        AssertRefused([0xdd, 0x7f, 0xff, 0xff, 0xff, 0xc0], "end of the stream");
    }

    [Fact]
    public void Damaged_documents_are_read_or_refused_in_bounded_memory()
    {
        AllowError("Cant find param with key");
        var result = QuestMutations.Run(count: 3000, seed: 2);
        // Both floors matter: if nearly all of the 3000 were refused, or nearly all read, the
        // damage would test one path alone. The ceiling is 1048576 bytes.
        Assert.True(result is { Read: > 300, Refused: > 300, MostBytes: < 1 << 20 }, $"{result}");
    }

    [Fact]
    public void The_running_game_takes_any_damaged_document_that_can_be_read()
    {
        // A quest that makes no sense may say so, as long as the others run on.
        AllowError("");
        StartGame().SkipToMap();
        var quests = Core.Get<QuestDB>()!;
        // The game's own quests are mixed in, so that the damage also reaches quests that are tied
        // to real levels and items.
        byte[] whole = QuestDocument.Write([.. MadeUpQuests.Make(11), .. quests.dataList.Take(20)]);
        foreach (byte[] damaged in QuestMutations.Of(whole, count: 250, seed: 3))
        {
            var failure = Record.Exception(() => quests.LoadDocument(damaged));
            // A refusal may come as one of these two exceptions. Any other means that the damage
            // got past the reader.
            Assert.True(failure is null or MessagePackSerializationException or InvalidDataException, $"{failure}");
            // Some damage shows only when the quests run, so after each load an event is raised
            // and the game goes one step further.
            Core.Get<ExternalEventBus>()!.Share();
            GameLoop.Step();
        }
    }

    [Fact]
    public void A_quest_whose_missing_keys_let_it_repeat_for_ever_is_stopped()
    {
        ExpectError("starts over without end");
        // The empty lists are fulfilled at once. The repeat condition lacks compOp, which reads as
        // Less, and a progress of 0 is already less than 1, so each round would start the next.
        var quest = Read<Quest>("""
            {"enableConditions":[],"successConditions":[],"repeatConditions":[[13,{"targetProgress":1}]],
            "resetOnRepeat":true}
            """);
        quest.StartEnableConditions();
        Assert.Equal(Quest.State.None, quest.state);
    }

    /// <summary>
    /// T is the declared type and not that of the value, and it decides whether a tag is written.
    /// </summary>
    static string Hex<T>(T value) => string.Join(' ', MessagePackSerializer.Serialize(value).Select(b => $"{b:x2}"));

    static T Read<T>(string json) => MessagePackSerializer.Deserialize<T>(MessagePackSerializer.ConvertFromJson(json));

    /// <summary>
    /// The serializer wraps the reason in an exception of its own, so the message to check is the
    /// inner one.
    /// </summary>
    static void AssertRefused(byte[] document, string reason) => Assert.Contains(reason,
        Assert.Throws<MessagePackSerializationException>(() => QuestDocument.Read(document)).InnerException!.Message);

    /// <summary>
    /// Walks both graphs side by side, comparing types first so that the casts below hold. Strings,
    /// value types and dictionaries are compared whole, lists by element and other objects by
    /// member. The path is part of the compared pairs, so a failure names its place, as in
    /// quests[3].name.
    /// </summary>
    static void AssertSame(object? written, object? read, string path)
    {
        Assert.Equal((path, written?.GetType()), (path, read?.GetType()));
        if (written is null or string or ValueType) Assert.Equal((path, written), (path, read));
        else if (written is IDictionary) Assert.Equal(written, read);
        else if (written is IList list)
        {
            Assert.Equal(list.Count, ((IList)read!).Count);
            for (int i = 0; i < list.Count; i++) AssertSame(list[i], ((IList)read)[i], $"{path}[{i}]");
        }
        else
            foreach (var member in MadeUpQuests.MembersOf(written.GetType()))
                AssertSame(member.Get(written), member.Get(read!), $"{path}.{member.Name}");
    }

    /// <summary>
    /// No tag belongs to this kind, so the writer puts null in its place.
    /// </summary>
    sealed class Untagged : BaseCondition;
}
