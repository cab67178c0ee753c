using VL2.Database;
using VL2.Gameplay;
using VL2.Gameplay.Host;
using VL2.Managers;
using VL2.Managers.Multiplayer;
using AI = VL2.Gameplay.Modules.AI;

namespace Tools.FirstBattles;

/// <summary>
/// How well a simulated player plays. The player is a computer player of the same difficulty as the opponents, but decides a little faster.
/// </summary>
/// <param name="paces">
/// How fast the player decides at each difficulty, as a multiple of the opponents' speed. The option "--ahead 0" shows how often such players win.
/// </param>
internal sealed record PlayerAbility(string name, IReadOnlyDictionary<AIComplexity, float> paces)
{
    public static readonly PlayerAbility[] all =
    [
        new("Players who win half of their matches against equal opponents", new Dictionary<AIComplexity, float>
        {
            [AIComplexity.Easy] = 1.03f, [AIComplexity.Normal] = 1.04f, [AIComplexity.Hard] = 1.1f, [AIComplexity.Expert] = 1.1f,
        }),
        new("Players who win two thirds of their matches against equal opponents", new Dictionary<AIComplexity, float>
        {
            [AIComplexity.Easy] = 1.2f, [AIComplexity.Normal] = 1.25f, [AIComplexity.Hard] = 1.9f, [AIComplexity.Expert] = 1.9f,
        }),
    ];

    /// <summary>Plays a match in which the player has this ability.</summary>
    /// <param name="fighter">The player, with the hero and everything else that they have in this match.</param>
    public Battle Play(MatchRecords records, Matching.Result match, Matching.UserInfo fighter)
    {
        var seats = Array.ConvertAll(match.connectedPlayers,
            seat => seat.isBot ? seat : new() { isBot = true, user = fighter, info = seat.info });
        var setup = records.Create(match with { connectedPlayers = seats },
            new() { emulator = true, mapId = match.mapId, aiComplexity = match.aiComplexity });
        return MatchRun.PlayBots(setup,
            (slot, battle) => slot == ModuleSlot.AI ? new UnequalPlayers(battle, fighter.id, paces[match.aiComplexity]) : null).battle;
    }
}

/// <summary>Computer players, one of whom decides faster than the others.</summary>
internal sealed class UnequalPlayers(Battle battle, long person, float pace) : AI.Module(battle)
{
    protected override void Update(AI.AIBase bot, float deltaTime)
        => base.Update(bot, bot.player.userInfo?.id == person ? pace * deltaTime : deltaTime);
}
