/*
 * Checks when a computer player sends an emotion, either after an event in the match or as an
 * answer to a person. Start gives the bot's hero a temper that assigns a different emotion to each
 * event, so the number in the recorded order tells which rule was applied. The tests cause an
 * event directly, play on for two seconds and compare all emotions sent so far, by either player.
 */
using VL2.Database;
using VL2.Gameplay;
using VL2.Gameplay.Host;
using VL2.Gameplay.Modules.AI;
using static VL2.Gameplay.Battle.Results;

namespace Simulation.Tests.Battles.AI;

/// <summary>The first player is a computer player, the second one a person. Each has two houses.</summary>
public class AIEmotionsTests
{
    /// <summary>
    /// The position in this array is the number that appears in the orders. The same objects go
    /// into the setup and the temper, so that each one can be matched to its number.
    /// </summary>
    private static readonly EmotionInfo[] emotions = [.. Enumerable.Range(0, 7).Select(_ => new EmotionInfo())];

    private readonly Battle battle = Start();

    private Player bot => battle.players.players[0];

    private Player person => battle.players.players[1];

    [Theory]
    [InlineData("conquest", 1)]
    [InlineData("loss", 2)]
    [InlineData("ruin", 3)]
    [InlineData("defence", 4)]
    [InlineData("victory", 5)]
    [InlineData("defeat", 6)]
    public void BotSendsEmotionAfterMatchEvent(string moment, int emotion)
    {
        Play(1);
        var points = battle.gameplay.points;
        switch (moment)
        {
            case "conquest": points[2].SetOwner(bot); break;
            case "loss": points[1].SetOwner(person); break;
            // Building 0 has level 2, so losing it counts as ruin, while building 1 stands for an
            // ordinary loss.
            case "ruin": points[0].SetOwner(person); break;
            // Sets the values of a fight with 60 lost defenders directly, which spares the test a
            // real attack.
            case "defence": (points[1].fight.values.attackTimer, points[1].fight.values.lostDefenders) = (0.5f, 60); break;
            case "victory": bot.Victory(); break;
            case "defeat": bot.Defeat(DefeatStatus.Surrender); break;
        }
        Play(2);
        // Exactly one emotion is expected, so a ruin must not be reported as a loss as well.
        Assert.Equal([$"{emotion}"], sent);
    }

    [Fact]
    public void BotAnswersEmotionThenPauses()
    {
        Play(1);
        for (var i = 0; i < 5; i++)
        {
            person.SendEmotion(1);
            Play(2);
        }
        // The person's five emotions are recorded too. Only the first gets the answer 0, and the
        // other four fall into the pause.
        Assert.Equal(["1", "0", "1", "1", "1", "1"], sent);
        Play(20);
        person.SendEmotion(2); // this emotion has no effect on it
        Play(2);
        person.SendEmotion(1);
        Play(2);
        // After 20 seconds the bot can answer again. Emotion 2 has no entry among its answers, so
        // only the following 1 gets a reply.
        Assert.Equal(["2", "1", "0"], sent[^3..]);
    }

    private List<string> sent => TestBots.GetOrders(battle, "SendEmotion_RPC");

    private void Play(float seconds)
    {
        for (var end = battle.time.GetBattleTime() + seconds; battle.time.GetBattleTime() < end;) battle.PlayFrame();
    }

    private static Battle Start()
    {
        var match = new TestMatch().Add(-500, 0, 1, 40, level: 2).Add(-500, 400, 1, 40).Add(500, 0, 2, 40).Add(500, 400, 2, 40);
        // The AI module is the only one this host provides; other slots stay empty.
        match.host.createModule = (slot, battle) => slot == ModuleSlot.AI ? new Module(battle) : null;
        var setup = match.CreateSetup() with { emotions = emotions };
        setup.matchingResult.connectedPlayers[0].isBot = true;
        setup.findHero(1, 1)!.temper = new()
        {
            liveliness = 1, conquest = emotions[1], loss = emotions[2], ruin = emotions[3], defence = emotions[4], victory = emotions[5],
            defeat = emotions[6],
            answers = [new() { to = emotions[1], emotion = emotions[0] }],
        };
        var battle = new Battle(setup, match.host);
        battle.Load();
        battle.Start();
        return battle;
    }
}
