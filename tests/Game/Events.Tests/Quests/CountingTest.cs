using System.Runtime.CompilerServices;
using Purlpaws.Tests.Match3.Blockers;

namespace Purlpaws.Tests.Quests;

/// <summary>Starts a list of triggers and conditions, each with the count that it should come to.</summary>
public abstract class CountingTest : BlockerTest
{
    readonly List<(int Line, ICondition Condition, int Count)> expected = new();

    protected void Expect(int count, ITrigger trigger, [CallerLineNumber] int line = 0) =>
        Expect(count, new ConditionTrigger(trigger, 1), line);

    protected void Expect(int count, ICondition condition, [CallerLineNumber] int line = 0)
    {
        expected.Add((line, condition, count));
        condition.Start();
    }

    /// <summary>Expects a progress of one of the game's own quests, which has to be running by itself.</summary>
    protected void Expect(int count, string quest, [CallerLineNumber] int line = 0) =>
        expected.Add((line, QuestStage.Named(quest).SuccessConditions[0], count));

    protected void AssertCounts() => Assert.Empty(expected.Where(one => one.Condition.currentProgress != one.Count)
        .Select(one => $"line {one.Line}: {one.Condition.currentProgress}, not {one.Count}"));
}
