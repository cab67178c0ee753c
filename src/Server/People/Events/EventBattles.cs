using VL2.Gameplay.Modules.Mods;
using VL2.Managers.Multiplayer;
using VL2.ServerApi;
using static VL2.ServerApi.HistoryListTO;

namespace Server.People;

/// <summary>The conditions, prices and results of event battles.</summary>
internal static class EventBattles
{
    /// <summary>Whether the player can start a battle of this event with this hero now.</summary>
    public static bool CanPlayBattle(this CallContext context, int number, int hero)
        => context.FindPart<BattlePart>(number)?.CanFight() == true && context.FindPart<TrialsPart>(number)?.CanFight(hero) != false;

    /// <summary>The hero for the player's next battle in an event: the wanted hero, unless the rules only allow others.</summary>
    public static OwnedHero ChooseHeroFor(this CallContext context, int number, OwnedHero wanted)
        => context.FindPart<RulesPart>(number)?.ChooseHero(wanted) ?? wanted;

    /// <summary>The map of the player's next battle in an event; 0 for any.</summary>
    public static int FindNextMap(this CallContext context, int number) => context.FindPart<RulesPart>(number)?.nextMap ?? 0;

    /// <summary>The ways in which the player's next battle in an event can be won.</summary>
    public static ModType FindNextMode(this CallContext context, int number) => context.FindPart<RulesPart>(number)?.nextMode ?? ModType.Any;

    /// <summary>The id of the additional set of rules for the player's next battle in an event; 0 for none.</summary>
    public static int FindNextRules(this CallContext context, int number)
        => context.FindPart<RulesPart>(number)?.nextRules ?? context.FindPart<TournamentPart>(number)?.rulesOfToday ?? 0;

    /// <summary>The wanted boosters that the player can take into the battle.</summary>
    public static Matching.SkillChoice[] ChooseBoosters(this CallContext context, int number, int[]? requested)
        => context.FindPart<BoostersPart>(number)?.Choose(requested ?? []) ?? [];

    /// <summary>Called when an event battle has begun. Takes the tokens and the boosters that it uses up.</summary>
    /// <param name="idempotencyKey">An id of the payment, which is only made once for each id.</param>
    public static Task PayBattle(this GameServer server, long id, int number, Matching.SkillChoice[] boosters, string? idempotencyKey = null)
    {
        var isFree = server.economy.FindEvent(number)?.battle is not { tokens: > 0 };
        if (isFree && boosters.Length == 0) return Task.CompletedTask;
        return server.players.Change(id, Pay, idempotencyKey);

        void Pay(Person person)
        {
            var context = server.Begin(person);
            context.FindPart<BattlePart>(number)?.Pay();
            context.FindPart<BoostersPart>(number)?.Use(boosters);
        }
    }

    /// <summary>Called when a battle is over. After a defeat, gives back one of the boosters that the battle has used up.</summary>
    public static BattleDropTO.BoostersBurnTO? RefundBooster(this CallContext context, HistoryItem match, HistoryItem.Player ownResult)
        => context.FindPart<BoostersPart>(match.conditions)?.Refund(match.matchId, ownResult);

    /// <summary>Gives back another of the boosters that a lost battle has used up.</summary>
    public static BattleDropTO.BoostersBurnTO RefundAnotherBooster(this CallContext context, long match)
        => context.FindParts<BoostersPart>().Select(part => part.RefundAnother(match)).FirstOrDefault(end => end != null)
            ?? throw new RefusedException(ErrorCode.NOT_FOUND, "No booster was lost there");

    /// <summary>
    /// Called when a match counts as a victory or a defeat for a player. If it is a battle of an event, all parts of the event are told.
    /// </summary>
    public static void NoteEventBattle(this CallContext context, HistoryItem match, HistoryItem.Player ownResult, bool isFought)
    {
        if (context.FindEvent(match) is not { } occurrence) return;
        foreach (var part in EventPart.Of(context, occurrence)) part.OnBattle(match, ownResult, isFought);
    }
}
