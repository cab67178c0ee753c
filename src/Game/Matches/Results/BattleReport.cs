using VL2.Database;
using VL2.Gameplay.Modules.Input;
using VL2.Gameplay.Story;
using VL2.Managers;
using VL2.Profiles;
using static VL2.Gameplay.Battle.Results;

namespace VL2.Matches;

/// <summary>Lets owners of servers know how battles end: so they see which maps, heroes and cards win.</summary>
internal static class BattleReport
{
    /// <summary>Tells which keys were used and how often, once for a match: an event for each press would be hundreds.</summary>
    public static void TellKeys(Hotkeys keys)
    {
        if (keys.mostUsed.Any()) AnalyticsManager.SendEvent("hotkey", keys.mostUsed.Select(use => ($"{use.Key}", $"{use.Value}")));
    }

    public static void Tell(PlayedMatch match, LocalStatus outcome)
    {
        if (match.me is not { isKnown: true } me) return;
        var hero = me.FindHero();
        var cards = me.skills?.Select(card => SkillsManager.GetSkill(card.clientId)) ?? hero.startSkills;
        AnalyticsManager.SendEvent("battle_end",
        [
            ("map", match.pack == null ? match.FindMap()?.name ?? "" : "own"), // players choose the names of theirs
            ("kind", $"{match.type}"), ("outcome", $"{outcome}"), ("seconds", $"{(int)match.GetSeconds()}"), ("hero", hero.name),
            .. cards.OfType<HeroEquipSkillHeader>().Select((card, slot) => ($"card_{slot + 1}", card.name)),
        ]);
    }
}
