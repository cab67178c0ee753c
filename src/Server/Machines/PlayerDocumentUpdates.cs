using System.Text.Json.Serialization;
using Server.People;
using VL2.Managers.Multiplayer;
using VL2.ServerApi;
using static VL2.ServerApi.HistoryListTO;

namespace Server.Machines;

/// <summary>Changes players' documents at the start and at the end of matches: here, or at a server with a newer program.</summary>
internal sealed class PlayerDocumentUpdates
{
    private readonly GameServer server;

    public PlayerDocumentUpdates(GameServer server)
    {
        this.server = server;
        server.otherServers.Answer<BegunBattle, bool>(async battle =>
        {
            await Pay(battle, JSON.Deserialize<Matching.HeroChoice>(battle.hero)!);
            return true;
        });
        server.otherServers.Answer<EndedMatch, SettledMatch>(async ended =>
        {
            var match = JSON.Deserialize<HistoryItem>(ended.match)!;
            var drop = await Settle(ended.person, match);
            return new(JSON.Serialize(drop), JSON.Serialize(match.players![FindSeat(match, ended.person)]));
        });
    }

    /// <summary>Takes what a battle uses up: the price and the boosters of an event battle, and the levels that the hero has borrowed.</summary>
    /// <param name="idempotencyKey">The id of the payment, so that a repeated call doesn't take the price again.</param>
    public Task Pay(long person, Matching.HeroChoice hero, Matching.Result match, string idempotencyKey)
        => Pay(new(person, JSON.Serialize(hero), match.conditions, match.isShared) { idempotencyKey = idempotencyKey }, hero);

    private Task<bool> Pay(BegunBattle battle, Matching.HeroChoice hero) => server.newerServerForwarder.Do(async () =>
    {
        if (!battle.isShared) await server.ReturnLevels(battle.person, hero);
        if (battle.conditions != 0) await server.PayBattle(battle.person, battle.conditions, hero.boosters, battle.idempotencyKey);
        return true;
    }, newer => server.otherServers.Ask<BegunBattle, bool>(battle, newer.number));

    /// <inheritdoc cref="MatchRewards.Settle(GameServer, long, HistoryItem)"/>
    public Task<BattleDropTO> Settle(long person, HistoryItem match)
        => server.newerServerForwarder.Do(() => server.Settle(person, match), async newer =>
        {
            var settled = await server.otherServers.Ask<EndedMatch, SettledMatch>(new(person, JSON.Serialize(match)), newer.number);
            match.players![FindSeat(match, person)] = JSON.Deserialize<HistoryItem.Player>(settled.player)!;
            return JSON.Deserialize<BattleDropTO>(settled.drop) ?? new();
        });

    private static int FindSeat(HistoryItem match, long person) => Array.FindIndex(match.players!, player => player.userInfo!.userId == person);

    // Hero and match are written with JSON.Serialize, so that older and newer programs understand each other.
    /// <param name="conditions">The number of the event to which the battle belongs; 0 for none.</param>
    /// <param name="isShared">Whether other people fight in this battle, too. Then borrowed levels aren't used up.</param>
    private sealed record BegunBattle(long person, string hero, int conditions, bool isShared)
    {
        /// <summary>Null from older servers.</summary>
        [JsonPropertyName("press")] public string? idempotencyKey { get; init; }
    }

    private sealed record EndedMatch(long person, string match);

    /// <param name="player">The player's entry in the match, with their new ratings and gold.</param>
    private sealed record SettledMatch(string drop, string player);
}
