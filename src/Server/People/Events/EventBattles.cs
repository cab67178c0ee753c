using VL2.Gameplay.Modules.Mods;
using VL2.Managers.Multiplayer;
using VL2.ServerApi;
using static VL2.ServerApi.HistoryListTO;

namespace Server.People;

/// <summary>What people need for the battles of events, and what these cost them.</summary>
internal static class EventBattles
{
    /// <summary>Whether the battle of an event goes on, and somebody has enough tokens for one. In trials the hero must have battles left.</summary>
    public static bool CanPlayBattle(this Turn turn, int number, int hero)
        => turn.FindPart<BattlePart>(number)?.CanFight() == true && turn.FindPart<TrialsPart>(number)?.CanFight(hero) != false;

    /// <summary>The hero who fights for somebody in an event. Not every battle there can be fought by everybody.</summary>
    public static OwnedHero ChooseHeroFor(this Turn turn, int number, OwnedHero wanted)
        => turn.FindPart<RulesPart>(number)?.ChooseHero(wanted) ?? wanted;

    /// <summary>The map of somebody's next battle in an event; 0 for any.</summary>
    public static int FindNextMap(this Turn turn, int number) => turn.FindPart<RulesPart>(number)?.nextMap ?? 0;

    /// <summary>The ways in which somebody's next battle in an event can be won.</summary>
    public static ModType FindNextMode(this Turn turn, int number) => turn.FindPart<RulesPart>(number)?.nextMode ?? ModType.Any;

    /// <summary>The rules of somebody's next battle in an event; 0 if all have the same.</summary>
    public static int FindNextRules(this Turn turn, int number)
        => turn.FindPart<RulesPart>(number)?.nextRules ?? turn.FindPart<TournamentPart>(number)?.rulesOfToday ?? 0;

    /// <summary>The boosters that somebody can take along, of those that they want.</summary>
    public static Matching.SkillChoice[] ChooseBoosters(this Turn turn, int number, int[]? wish)
        => turn.FindPart<BoostersPart>(number)?.Choose(wish ?? []) ?? [];

    /// <summary>A battle has begun. It takes its tokens, and the boosters that came along.</summary>
    /// <param name="press">Names the payment: with the same one nobody pays twice.</param>
    public static Task PayBattle(this GameServer server, long id, int number, Matching.SkillChoice[] boosters, string? press = null)
    {
        var isFree = server.economy.FindEvent(number)?.battle is not { tokens: > 0 };
        if (isFree && boosters.Length == 0) return Task.CompletedTask;
        return server.people.Change(id, Pay, press);

        void Pay(Person person)
        {
            var turn = server.Begin(person);
            turn.FindPart<BattlePart>(number)?.Pay();
            turn.FindPart<BoostersPart>(number)?.Use(boosters);
        }
    }

    /// <summary>A battle is over. One of the boosters that came along can be spared.</summary>
    public static BattleDropTO.BoostersBurnTO? SpareBooster(this Turn turn, HistoryItem match, HistoryItem.Player own)
        => turn.FindPart<BoostersPart>(match.conditions)?.Spare(match.matchId, own);

    /// <summary>One more of the boosters that the person's last battle has used up comes back.</summary>
    public static BattleDropTO.BoostersBurnTO SpareOneMoreBooster(this Turn turn, long match)
        => turn.FindParts<BoostersPart>().Select(part => part.SpareOneMore(match)).FirstOrDefault(end => end != null)
            ?? throw new Refusal(ErrorCode.NOT_FOUND, "No booster was lost there");

    /// <summary>Somebody has won or lost a battle, also by leaving it. If it belongs to an event, it is used up there.</summary>
    public static void NoteEventBattle(this Turn turn, HistoryItem match, HistoryItem.Player own, bool isFought)
    {
        if (turn.FindEvent(match) is not { } days) return;
        foreach (var part in EventPart.Of(turn, days)) part.Note(match, own, isFought);
    }
}
